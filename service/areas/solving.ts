/*
 * Keeps one filter preference per user in memory and lets the caller replace the tags in it. The
 * PUT route starts from the stored record or a default, then stores and returns the result.
 */
import { type Area, put } from '../router';
import { plainId } from './tags';

interface FilterPreference {
  id: number;
  all_cases: boolean;
  tag_uuids: string[];
}

declare module '../state' {
  interface State {
    /** User id → the specialties whose cases are recommended. */
    filterPreferences: Map<number, FilterPreference>;
  }
}

export const solving: Area = {
  seed(state) {
    state.filterPreferences = new Map();
  },
  routes: [
    put(
      '/api/v1/filter-preference/',
      { body: { filter_preference_dict: 'record?' } },
      ({ state, me, body: { filter_preference_dict: change } }) => {
        const before = state.filterPreferences.get(me.id) ?? { id: me.id, all_cases: true, tag_uuids: [] };
        const ids = change?.tag_uuids;
        // An empty list stands for all cases: `[]` gives `all_cases: true`, `['AB-1']` gives false
        // and `['ab1']`. Without a list the preference stays as it was.
        const preference = Array.isArray(ids)
          ? { ...before, all_cases: ids.length === 0, tag_uuids: ids.map((id) => plainId(`${id}`)) }
          : before;
        state.filterPreferences.set(me.id, preference);
        return preference;
      },
    ),
  ],
};
