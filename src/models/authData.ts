import { DateTime } from '@/base/dateTime';
import { BaseModel } from './baseModel';
import { ItemSetting } from './itemSetting';
import { ItemMembership } from './membership';

/** Who may do what in one case, and what kind of case it is. */
export interface AuthData {
  modelName?: string;
  itemSetting?: ItemSetting | null;
  itemMemberships: ItemMembership[];
  /** When this device last changed the record. */
  updatedAt?: DateTime | null;
}

export const AuthData = BaseModel<AuthData>(
  {
    itemSetting: ItemSetting.fromJS,
    itemMemberships: ItemMembership.fromJSList,
    updatedAt: DateTime.fromAny,
  },
  { itemSetting: undefined, itemMemberships: [], updatedAt: new DateTime() },
  'AuthData',
);
