import type { Code } from '@/base/enums';
import type { Converters } from './baseModel';
import { ContentBase, firstFilled } from './content';
import {
  EntityName,
  EntityNameFields,
  preProcess as entityNamePreProcess,
  type IEntityName,
} from './entityName';
import type { Incoming } from './incoming';

export const TagType = { SPECIALTY: 'SP', FEATURE: 'FT', UNKNOWN: 'UN' } as const;
export type TagType = Code<typeof TagType>;

/** A label of a case. */
export interface Tag extends IEntityName {
  /** The tag above this one: specialties sit under medicine. */
  parentId?: string;
  name?: string;
  icon?: string;
  hideByDefault: boolean;
  spotlight: boolean;
}

export const TagFields: Omit<Tag, keyof IEntityName> & Pick<Tag, 'type'> = {
  parentId: undefined,
  name: undefined,
  type: undefined,
  icon: undefined,
  hideByDefault: false,
  spotlight: false,
};
export const TagFieldConstructors: Converters<Tag> = {};

export const preProcess = <Data extends Incoming<Tag>>(data: Data): Data => {
  const named = entityNamePreProcess(data);
  const text = data.name || named.text;
  return { ...named, name: text, text };
};

export { postProcess } from './content';

export const Tag = {
  ...EntityName,
  ...ContentBase<Tag>(TagFieldConstructors, { ...EntityNameFields, ...TagFields }, 'Tag', { preProcess }),
};

/** A medical specialty. */
export interface Specialty extends Tag {
  title?: string;
  manifoldUuid?: string;
}

const ID_FIELDS = ['id', 'valueUuid', 'value_uuid', 'conceptUuid', 'concept_uuid'] as const;
const MANIFOLD_FIELDS = [
  'manifoldUuid',
  'manifold_uuid',
  'manifoldCoordinateUuid',
  'manifold_coordinate_uuid',
] as const;

const preProcessSpecialty = (data: Incoming<Specialty>): Incoming<Specialty> => {
  const tag = preProcess(data);
  return {
    ...tag,
    id: firstFilled(tag, ID_FIELDS),
    title: tag.text,
    type: tag.type || TagType.SPECIALTY,
    manifoldUuid: firstFilled(tag, MANIFOLD_FIELDS),
  };
};

export const Specialty = {
  ...Tag,
  ...ContentBase<Specialty>(
    TagFieldConstructors as Converters<Specialty>,
    { ...EntityNameFields, ...TagFields, title: undefined, manifoldUuid: undefined },
    'Specialty',
    { preProcess: preProcessSpecialty },
  ),
};
