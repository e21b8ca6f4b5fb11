import { createUuid } from '@/base/device/uuid';
import { BaseModel, type Converters, type ModelOptions } from './baseModel';
import type { Incoming } from './incoming';

/** Any text with an id: the lowest level of all named things. */
export interface IContent {
  modelName?: string;
  id?: string;
  text?: string;
  clientGeneratedUuid?: string;
}
export type Content = IContent;

export const ContentFields: IContent = { id: undefined, text: undefined, clientGeneratedUuid: undefined };
export const ContentFieldConstructors: Converters<IContent> = {};

/** The first of the fields that holds a text; the services have many names for the same thing. */
export const firstFilled = (data: Incoming, fields: readonly string[]): string | undefined =>
  fields.map((field) => data[field]).find(Boolean);

const TEXT_FIELDS = [
  'text',
  'name',
  'title',
  'previewString',
  'preview_string',
  'semanticString',
  'semantic_string',
] as const;

export const preProcess = <Data extends Incoming<IContent>>(data: Data): Data => ({
  ...data,
  clientGeneratedUuid: data.clientGeneratedUuid || data.client_generated_uuid || createUuid(),
  // An empty text is a text too, when there is no better one.
  text:
    firstFilled(data, TEXT_FIELDS) ?? TEXT_FIELDS.map((field) => data[field]).find((text) => text != null),
});

export const postProcess = <Fields>(content: Fields): Fields => content;

export const ContentBase = <Fields extends IContent>(
  converters: Converters<Fields>,
  defaults: Omit<Fields, keyof IContent> & Partial<IContent>,
  modelName: string,
  steps?: ModelOptions<Fields>,
) =>
  BaseModel<Fields>(
    { ...ContentFieldConstructors, ...converters } as Converters<Fields>,
    { ...ContentFields, ...defaults } as unknown as Fields,
    modelName,
    { preProcess, postProcess, ...steps },
  );

export const Content = ContentBase<IContent>({}, {}, 'Content');
