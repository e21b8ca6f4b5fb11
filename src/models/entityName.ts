/*
 * Models the name of an ontology concept on top of the content model, and translates it to and
 * from insight elements and semantic search hits. In both of those the ids travel inside
 * ontologicalJson, written by toOntologicalJson and read back by idsOf, while the text and the
 * client's uuid are carried over beside it. EntityNameBase lets wider models reuse the fields and
 * operations.
 */
import type { Converters, ModelOptions } from './baseModel';
import { Content, ContentBase, preProcess as contentPreProcess, firstFilled, type IContent } from './content';
import type { Incoming } from './incoming';
import { InsightElement } from './insight';
import { RidadSemantic } from './semantic';

export const ENTITY_NAME_MODEL_NAME = 'EntityName';

/** The name of an ontology concept: what answer lists are made of. */
export interface IEntityName extends IContent {
  /** The concept itself; `id` names this description of it. */
  conceptId?: string;
  language?: string;
  type?: string;
  status?: string;
}
export type EntityName = IEntityName;

export const EntityNameFields: Omit<IEntityName, keyof IContent> = {
  conceptId: undefined,
  language: undefined,
  type: undefined,
  status: undefined,
};
export const EntityNameFieldConstructors: Converters<IEntityName> = {};

const CONCEPT_ID_FIELDS = ['conceptId', 'concept_id', 'conceptUuid', 'concept_uuid'] as const;

/**
 * The content step settles the text and the uuid; conceptId is then set from the first filled
 * spelling, or to undefined if none is filled.
 */
export const preProcess = <Data extends Incoming<IEntityName>>(data: Data): Data => ({
  ...contentPreProcess(data),
  conceptId: firstFilled(data, CONCEPT_ID_FIELDS),
});

export { postProcess } from './content';

type MaybeName = Partial<IEntityName> | null | undefined;

/**
 * Writes each id under two keys, so that readers of either pair find it: id also as
 * topicDescription, conceptId also as topic.
 */
const toOntologicalJson = ({ id, conceptId }: Partial<IEntityName>) => ({
  id,
  conceptId,
  topic: conceptId,
  topicDescription: id,
});

/**
 * The counterpart of toOntologicalJson. It also accepts JSON that has only the topic keys: {
 * topic: 'c1', topicDescription: 'd1' } gives conceptId 'c1' and id 'd1'.
 */
const idsOf = (json?: Incoming | null) => ({
  id: json?.id || json?.topicDescription,
  conceptId: json?.conceptId || json?.topic,
});

/**
 * These refer to EntityName, which is defined further down; that works because they use it only
 * when called, after the module has loaded.
 */
const entityNameOperations = {
  /** The key by which lists of names are freed of duplicates. */
  identifier: (name: MaybeName): string | undefined => name?.id || name?.text,
  fromInsightElement: (element?: Partial<InsightElement> | null): IEntityName | undefined =>
    element
      ? EntityName.fromJS({
          ...idsOf(element.ontologicalJson),
          text: element.title,
          clientGeneratedUuid: element.clientGeneratedUuid,
        })
      : undefined,
  // The uuid is handed on so that the element keeps the identity of the name; the content step
  // makes up a new one where it is missing.
  toInsightElement: (name: MaybeName): InsightElement | undefined =>
    name
      ? InsightElement.fromJS({
          title: name.text,
          clientGeneratedUuid: name.clientGeneratedUuid,
          ontologicalJson: toOntologicalJson(name),
        })
      : undefined,
  fromSemantic: (hit?: (Partial<RidadSemantic> & { title?: string }) | null): IEntityName | undefined =>
    hit
      ? EntityName.fromJS({
          ...idsOf(hit.ontologicalJson),
          text: hit.name || hit.previewString || hit.title,
          clientGeneratedUuid: hit.clientGeneratedUuid,
        })
      : undefined,
  toSemantic: (name: MaybeName): RidadSemantic | undefined =>
    name
      ? RidadSemantic.fromJS({
          name: name.text,
          clientGeneratedUuid: name.clientGeneratedUuid,
          ontologicalJson: toOntologicalJson(name),
        })
      : undefined,
};

/**
 * Later spreads win, so the model built for Fields replaces Content's operations of the same name.
 * A preProcess in steps replaces the one here entirely, so it has to call that one itself to keep
 * conceptId and text filled. The conversions still build a plain EntityName, even on a wider
 * model.
 */
export const EntityNameBase = <Fields extends IEntityName>(
  converters: Converters<Fields>,
  defaults: Omit<Fields, keyof IEntityName> & Partial<IEntityName>,
  modelName: string,
  steps?: ModelOptions<Fields>,
) => ({
  ...Content,
  ...ContentBase<Fields>(
    { ...EntityNameFieldConstructors, ...converters } as Converters<Fields>,
    { ...EntityNameFields, ...defaults } as unknown as Fields,
    modelName,
    { preProcess, ...steps },
  ),
  ...entityNameOperations,
});

export const EntityName = EntityNameBase<IEntityName>({}, {}, ENTITY_NAME_MODEL_NAME);
