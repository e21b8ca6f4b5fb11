/*
 * Lists the notification preferences and lets users switch them in groups. A user record holds the
 * items that are on, in one list per preference type; an item in no list is off. Reading derives
 * each switch from those lists, and writing edits them item by item.
 */
import { type Area, get, put, TopLevel, V2, V3 } from '../router';
import { PREFERENCE_ITEMS, SWITCHES } from '../seed/preferences';
import { ownUser, type User } from './users';

export interface PreferenceItem {
  id: number;
  object_id: number;
  preference_type: 'notification' | 'notification_group';
  name: string;
  description: string;
}

/**
 * The body shape for toggling: each known item id may come with a boolean or be left out.
 */
const TOGGLES = Object.fromEntries(PREFERENCE_ITEMS.map(({ id }) => [id, 'boolean?' as const]));

const isOn = (user: User, item: PreferenceItem) =>
  (user.preferences[item.preference_type] ?? []).some(({ id }) => id === item.id);

function setItem(user: User, item: PreferenceItem, on: boolean) {
  // Taking the item out first keeps it in the list at most once, even when it is switched on
  // twice.
  const others = (user.preferences[item.preference_type] ?? []).filter(({ id }) => id !== item.id);
  user.preferences[item.preference_type] = on ? [...others, item] : others;
}

export const preferences: Area = {
  routes: [
    get(`${V2}/preference-items.json`, {}, () => new TopLevel({ preference_items: PREFERENCE_ITEMS })),
    get(`${V3}/users/{id}/toggleable-preferences`, {}, (call) => {
      const user = ownUser(call);
      // One item suffices: a switch with ids 1 and 2 is enabled when just 2 is on.
      return SWITCHES.map((entry) => ({
        ...entry,
        enabled: PREFERENCE_ITEMS.some((item) => entry.ids.includes(item.id) && isOn(user, item)),
      }));
    }),
    put(`${V3}/users/{id}/toggleable-preferences`, { body: { pi_ids_to_toggle_map: TOGGLES } }, (call) => {
      const user = ownUser(call);
      for (const item of PREFERENCE_ITEMS) {
        const on = call.body.pi_ids_to_toggle_map[item.id];
        // An id left out keeps its setting, while false must get through to switch the item off.
        if (on !== undefined) setItem(user, item, on);
      }
      return true;
    }),
  ],
};
