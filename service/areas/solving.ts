import { type Area, del, post, put } from '../router';
import type { JsonRecord } from '../shape';
import { caseFor } from './cases/rights';
import { plainId } from './tags';

interface FilterPreference {
  id: number;
  all_cases: boolean;
  tag_uuids: string[];
}

declare module '../state' {
  interface State {
    /** Question id → votes that two answers of the community mean the same. */
    mergeVotes: Map<string, JsonRecord[]>;
    /** User id → the specialties whose cases are recommended. */
    filterPreferences: Map<number, FilterPreference>;
  }
}

export const solving: Area = {
  seed(state) {
    state.mergeVotes = new Map();
    state.filterPreferences = new Map();
  },
  routes: [
    post(
      '/api/v1/question/{id}/merge_votes/',
      { body: { merge_vote_dicts: 'records' } },
      ({ state, me, params, body }) => {
        const before = state.mergeVotes.get(params.id) ?? [];
        const votes = body.merge_vote_dicts.map((vote, index) => ({
          ...vote,
          id: before.length + index + 1,
          question_id: Number(params.id),
          created_by_isrl: me.isrl,
        }));
        state.mergeVotes.set(params.id, [...before, ...votes]);
        return [...before, ...votes];
      },
    ),
    // Takes the user's own answers to a case back.
    del('/api/v1/context/{isrl}/', {}, ({ state, me, params }) => {
      caseFor(state, me, params.isrl);
      return true;
    }),
    put(
      '/api/v1/filter-preference/',
      { body: { filter_preference_dict: 'record?' } },
      ({ state, me, body: { filter_preference_dict: change } }) => {
        const before = state.filterPreferences.get(me.id) ?? { id: me.id, all_cases: true, tag_uuids: [] };
        const ids = change?.tag_uuids;
        const preference = Array.isArray(ids)
          ? { ...before, all_cases: ids.length === 0, tag_uuids: ids.map((id) => plainId(`${id}`)) }
          : before;
        state.filterPreferences.set(me.id, preference);
        return preference;
      },
    ),
  ],
};
