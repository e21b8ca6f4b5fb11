import { toSnake } from '@/base/keyCase';
import { BaseModel } from './baseModel';

/** One setting that a user can switch for one object, such as a notification. */
export interface PreferenceItem {
  modelName?: string;
  id: number;
  description?: string | null;
  name?: string | null;
  objectId: number;
  /** In snake case, as the services send it. */
  preferenceType?: string | null;
}

export const PreferenceItemFields: PreferenceItem = {
  id: -1,
  description: undefined,
  name: undefined,
  objectId: -1,
  preferenceType: undefined,
};

export const PreferenceItem = {
  ...BaseModel<PreferenceItem>({}, PreferenceItemFields, 'PreferenceItem'),
  /** `type` comes in camel case, the form in which a user's preferences are keyed. */
  isTargetPreferenceItem: (item: PreferenceItem, objectId: number, type: string): boolean =>
    item.objectId === objectId && item.preferenceType === toSnake(type),
};
