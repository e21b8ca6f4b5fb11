/*
 * Chooses which public cases to recommend to a user, and in what order. The candidates are all
 * public cases, less those ruled out by the user's taste, by a missing gain or by a lack of open
 * questions; the rest are ranked. The taste, one record per user made at first use, holds the
 * chosen specialties, the skipped and listed cases and the numbers given out. The route for the
 * next recommendations and recommendForList share the ranking but treat its length differently.
 */
import { type Area, get, put } from '../router';
import { readFields } from '../shape';
import type { State } from '../state';
import { type Case, isCommunity, isTraining } from './cases/records';
import { caseOfIsrl } from './cases/rights';
import { hasFreePlace, orderOfCase } from './economy/orders';
import { insightStatusOf, isLive, openQuestionsOf } from './insights/records';
import { instructionFor } from './links';
import { gainOf } from './offers';
import { plainId } from './tags';
import type { User } from './users';

interface Taste {
  /** The specialties that the user has chosen; none stands for all. */
  tagIds: string[];
  /**
   * Holds the case objects themselves, so a copy of a case would not count as skipped.
   */
  skipped: Set<Case>;
  listed: Case[];
  /** Each case that was ever recommended has a number. */
  ids: Map<Case, number>;
}

declare module '../state' {
  interface State {
    /** By user. */
    tastes: Map<number, Taste>;
  }
}

const MOST = 10;

/**
 * The object returned is the stored one, so callers change the taste simply by writing to it.
 */
function tasteOf(state: State, { id }: User): Taste {
  const taste = state.tastes.get(id) ?? { tagIds: [], skipped: new Set(), listed: [], ids: new Map() };
  state.tastes.set(id, taste);
  return taste;
}

/**
 * Falls back to the time of creation, so that a case without a publishing time can be sorted too.
 */
export const publishedAt = (item: Case) => item.published_at ?? item.created_at;

const isPublic = (item: Case) =>
  item.audience === 'PUB' &&
  ['PUB', 'APPR', 'O', 'CL'].includes(item.status) &&
  (isTraining(item) || isCommunity(item));

/** All that its solvers were asked has been deleted. */
const isTakenBack = (state: State, { uuid }: Case) => {
  // Asides do not count. A case that was never asked anything is not taken back; one with two
  // questions is, once neither is live.
  const asked = [...(state.questionsOfCase.get(uuid) ?? [])].filter(({ is_aside }) => !is_aside);
  return asked.length > 0 && !asked.some(isLive);
};

/** What everybody may find and solve, the newest first. */
export const publicCases = (state: State): Case[] =>
  [...state.cases.values()]
    .filter((item) => isPublic(item) && !isTakenBack(state, item))
    .reverse()
    .sort((a, b) => publishedAt(b).localeCompare(publishedAt(a)));

/**
 * Every condition must hold. The tags of the case are made plain before the comparison because the
 * chosen ones are stored that way, and one shared tag is enough.
 */
export function isRecommended(state: State, user: User, item: Case): boolean {
  const { tagIds, skipped } = tasteOf(state, user);
  return (
    isPublic(item) &&
    !skipped.has(item) &&
    gainOf(state, user, item) !== undefined &&
    (tagIds.length === 0 || item.tag_ids.some((id) => tagIds.includes(plainId(id)))) &&
    openQuestionsOf(state, item.uuid).length > 0
  );
}

/** The newest training case leads, as the one to begin with; colleagues who wait for an answer come before the others. */
function recommendedTo(state: State, user: User): Case[] {
  const cases = publicCases(state).filter((item) => isRecommended(state, user, item));
  const newest = cases.find(isTraining);
  // The newest training case ranks 2, a case whose order has a free place 1, and the rest 0. The
  // sort is stable, so within a rank the newest stay first.
  const rankOf = (item: Case) => (item === newest ? 2 : Number(hasFreePlace(orderOfCase(state, item.uuid))));
  return cases.sort((a, b) => rankOf(b) - rankOf(a));
}

/** The cases for the user's list. One alone is asked for to fill a gap in it, so it is none of those shown last. */
export function recommendForList(state: State, user: User, limit?: number): Case[] {
  const taste = tasteOf(state, user);
  const fillsGap = limit === 1;
  const cases = recommendedTo(state, user).filter((item) => !fillsGap || !taste.listed.includes(item));
  // Filling a gap adds to what is listed, while any other call replaces it: with A and B listed
  // and C next in rank, a limit of 1 leaves A, B and C listed. The returned array is not cut to
  // the limit.
  taste.listed = [...(fillsGap ? taste.listed : []), ...cases.slice(0, limit)];
  return cases;
}

/**
 * Numbers start at 1 for each user and are not taken back, so the size plus one is free for a new
 * case, and a known case keeps its number.
 */
export function recommendationId(state: State, user: User, item: Case): number {
  const { ids } = tasteOf(state, user);
  const id = ids.get(item) ?? ids.size + 1;
  ids.set(item, id);
  return id;
}

export const recommendations: Area = {
  seed(state) {
    state.tastes = new Map();
  },
  routes: [
    get(
      '/api/v1/get-next-recommendations/',
      { query: { skip: 'boolean', current_item_isrl: 'text?', current_id: 'number?' } },
      ({ state, me, query }) => {
        const current = query.current_item_isrl ? caseOfIsrl(state, query.current_item_isrl) : undefined;
        // Recorded before the list is made, so the skip counts at once and in later calls. Without
        // it, the current case is left out of this one answer only.
        if (current && query.skip) tasteOf(state, me).skipped.add(current);
        return recommendedTo(state, me)
          .filter((item) => item !== current)
          .slice(0, MOST)
          .map((item) => ({
            id: recommendationId(state, me, item),
            item_info_id: item.uuid,
            agent_info_id: me.id,
            status: insightStatusOf(state, item.uuid, me.id) ? 'ST' : 'NV',
            instruction_message: instructionFor(item),
          }));
      },
    ),
    put(
      '/api/v1/filter-preference/',
      { body: { filter_preference_dict: 'record?' } },
      ({ state, me, body }) => {
        const taste = tasteOf(state, me);
        const change = body.filter_preference_dict;
        // Without a change the call just reports the present choice; an empty list of tags opens
        // the recommendations to all specialties again.
        if (change)
          taste.tagIds = readFields({ tag_uuids: 'texts' }, change, 'preference').tag_uuids.map(plainId);
        return { id: me.id, all_cases: taste.tagIds.length === 0, tag_uuids: taste.tagIds };
      },
    ),
  ],
};
