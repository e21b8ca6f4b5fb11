import { found } from '../refusal';
import { type Area, get, put, TopLevel } from '../router';
import { PREFERENCE_ITEMS, SWITCHES } from '../seed/preferences';
import { ownUser, type User } from './users';

export interface PreferenceItem {
  id: number;
  object_id: number;
  preference_type: 'notification' | 'notification_group';
  name: string;
  description: string;
}

const V2 = '/apps/cases/api/v2';
const V3 = '/apps/cases/api/v3';

const isOn = (user: User, item: PreferenceItem) =>
  (user.preferences[item.preference_type] ?? []).some(({ id }) => id === item.id);

function setItem(user: User, item: PreferenceItem, on: boolean) {
  const others = (user.preferences[item.preference_type] ?? []).filter(({ id }) => id !== item.id);
  user.preferences[item.preference_type] = on ? [...others, item] : others;
}

export const preferences: Area = {
  routes: [
    get(`${V2}/preference-items.json`, {}, () => new TopLevel({ preference_items: PREFERENCE_ITEMS })),
    get(`${V3}/users/{id}/toggleable-preferences`, {}, (call) => {
      const user = ownUser(call);
      return SWITCHES.map((entry) => ({
        ...entry,
        enabled: PREFERENCE_ITEMS.some((item) => entry.ids.includes(item.id) && isOn(user, item)),
      }));
    }),
    put(`${V3}/users/{id}/toggleable-preferences`, { body: { pi_ids_to_toggle_map: 'record' } }, (call) => {
      const user = ownUser(call);
      const changes = Object.entries(call.body.pi_ids_to_toggle_map).map(
        ([id, on]) =>
          [
            found(
              PREFERENCE_ITEMS.find((item) => `${item.id}` === id),
              `Preference ${id}`,
            ),
            on === true,
          ] as const,
      );
      for (const [item, on] of changes) setItem(user, item, on);
      return true;
    }),
  ],
};
