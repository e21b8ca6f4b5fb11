import { createUuid } from '@/base/device/uuid';
import { BaseModel } from './baseModel';
import type { Incoming } from './incoming';

/** An ontology search hit as a term of an answer. */
export interface RidadSemantic {
  modelName?: string;
  clientGeneratedUuid?: string;
  /** Where to post when the hit is chosen. */
  loggingUrl: string;
  name: string;
  ontologicalJson?: Incoming | null;
  previewString: string;
}

/** The services' names of a hit's fields. */
export const API_FIELDS = {
  DESCRIPTION_UUID: 'uuid',
  LOGGING_URL: 'logging_url',
  MANIFOLD_COORDINATE_UUID: 'manifold_coordinate_uuid',
  NAME: 'text',
  REF_COMPONENT: 'referenced_component_uuid',
  PREVIEW_STRING: 'name',
} as const;

const INPUT_TEMPLATE_UUID = '8506e3dd-ed39-4fd1-8dbc-0ae92cbc7f7c';
const CIRCUMSTANCE = { lowerBound: 0, upperBound: 1, measure: '57e1643b-da06-5684-a2ef-044727c25b81' };

const descriptionOf = (hit: Incoming): string =>
  hit.content?.semantic_content?.description_data?.[API_FIELDS.NAME] || '';

const getOntologicalJson = (hit: Incoming): Incoming | null => {
  if (!hit.content) return hit.ontological_json;
  const semantic = hit.content.semantic_content;
  if (!semantic) return {};
  return {
    narrative: descriptionOf(hit),
    topic: semantic[API_FIELDS.REF_COMPONENT] || '',
    topicDescription: semantic[API_FIELDS.DESCRIPTION_UUID] || '',
    // The services read the key in this spelling.
    manifoldCordinateUuid: semantic[API_FIELDS.MANIFOLD_COORDINATE_UUID] || '',
    inputTemplateUuid: INPUT_TEMPLATE_UUID,
    circumstance: { ...CIRCUMSTANCE },
  };
};

const fromSearchResponse = (hit?: Incoming | null): RidadSemantic | null => {
  if (!hit) return null;
  const name = descriptionOf(hit);
  return {
    name,
    previewString: hit.preview?.[API_FIELDS.PREVIEW_STRING] || name,
    ontologicalJson: getOntologicalJson(hit),
    loggingUrl: hit[API_FIELDS.LOGGING_URL],
  };
};

/** A stored term. Its ontology data keeps the keys it was stored with, so no key is converted. */
const fromApiData = (data?: Incoming | null): RidadSemantic | null =>
  data
    ? {
        name: data.name,
        previewString: data.preview_string,
        ontologicalJson: getOntologicalJson(data),
        loggingUrl: data[API_FIELDS.LOGGING_URL],
      }
    : null;

const present = <Item>(item: Item | null): item is Item => item !== null;

export const RidadSemantic = {
  ...BaseModel<RidadSemantic>(
    {},
    { clientGeneratedUuid: undefined, loggingUrl: '', name: '', ontologicalJson: null, previewString: '' },
    'RidadSemantic',
    {
      preProcess: (data) => ({ ...data, clientGeneratedUuid: data.clientGeneratedUuid || createUuid() }),
    },
  ),
  getOntologicalJson,
  fromSearchResponse,
  fromSearchResponseList: (hits: Incoming[]): RidadSemantic[] => hits.map(fromSearchResponse).filter(present),
  fromApiData,
  fromApiDataList: (list?: (Incoming | null | undefined)[] | null): RidadSemantic[] =>
    (list ?? []).map(fromApiData).filter(present),
};
