import { BaseModel } from './baseModel';
import type { Incoming } from './incoming';
import { PreferenceItem, PreferenceItemFields } from './preference';

export interface NotificationPreferenceItem extends PreferenceItem {
  modality?: string | null;
  reason?: string | null;
}

export const NotificationPreferenceItem = BaseModel<NotificationPreferenceItem>(
  {},
  { ...PreferenceItemFields, modality: undefined, reason: undefined },
  'NotificationPreferenceItem',
);

export interface NotificationPreferenceItemGroup extends PreferenceItem {
  notificationPreferenceItems?: NotificationPreferenceItem[] | null;
  endedAt?: string | null;
}

export const NotificationPreferenceItemGroup = BaseModel<NotificationPreferenceItemGroup>(
  { notificationPreferenceItems: NotificationPreferenceItem.fromJSList },
  { ...PreferenceItemFields, notificationPreferenceItems: undefined, endedAt: undefined },
  'NotificationPreferenceItemGroup',
);

/** One switch of the notification settings. */
export interface NotificationPreference {
  modelName?: string;
  name?: string;
  /** Explains the switch. */
  subtext?: string;
  /** The preference items that it turns on and off together. */
  ids?: number[];
  enabled?: boolean;
}

export const NotificationPreference = {
  ...BaseModel<NotificationPreference>(
    {},
    { name: undefined, subtext: undefined, ids: undefined, enabled: undefined },
    'NotificationPreference',
  ),
  /** What the service is told: each item, on or off. Of two switches with the same item the later one decides. */
  transformNotificationPreferencesForUpdateApi: (
    preferences?: readonly NotificationPreference[] | null,
  ): Record<string, boolean> =>
    Object.fromEntries(
      (preferences ?? []).flatMap(({ ids, enabled }) => (ids ?? []).map((id) => [id, Boolean(enabled)])),
    ),
};

const MODEL_OF_TYPE: Record<string, { fromApiData: (data: Incoming) => PreferenceItem }> = {
  notification: NotificationPreferenceItem,
  notification_group: NotificationPreferenceItemGroup,
};

/** The record that the item's type, as the services spell it, calls for. */
export const createPreferenceItemFromApiData = (data: Incoming): PreferenceItem =>
  (MODEL_OF_TYPE[data.preference_type] ?? PreferenceItem).fromApiData(data);
