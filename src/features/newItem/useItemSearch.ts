/*
 * Runs a search whenever the query changes and turns its answer into titled sections for a list.
 * An answer fills the sections at once and then sets off a second request, for the members of the
 * items found. Those member answers are merged into one map keyed by the item's isrl string, which
 * is how a row later finds its members.
 */
import { useEffect, useState } from 'react';
import { useDispatch } from 'react-redux';
import { type StringKey, t } from '@/base/strings';
import { agentActions, type MembersOfItems } from '@/domain/agents/actions';
import { type ItemSearch, searchActions } from '@/domain/search/actions';
import type { AlgoliaItemResult, ItemHit } from '@/domain/search/results';
import { isrlUtils } from '@/models/isrl';

const HITS_PER_SECTION = 5;

const TITLES: Record<string, StringKey | undefined> = {
  chats: 'my_items',
  items_full: 'my_inbox',
  items_limited: 'public_feed',
  chats_open: 'public_items',
  packs: 'packs',
};

export const titleOf = ({ index }: AlgoliaItemResult) => {
  // An index missing from the table is shown under its own name, and a result without an index
  // gets an empty title.
  const key = TITLES[index ?? ''];
  return key ? t(key) : (index ?? '');
};

export const keyOf = ({ isrl, id }: ItemHit) => `${isrlUtils.toString(isrl)}:${id}`;

/**
 * The result sets that have hits, and the members of their items. Without a query there are none; while a search is
 * under way, and after a failed one, those of the last answer stay. `scope` must stay the same object.
 */
export const useItemSearch = (
  query: string | undefined,
  scope: Pick<ItemSearch, 'filters' | 'indexFilters'>,
) => {
  const dispatch = useDispatch();
  const [sections, setSections] = useState<AlgoliaItemResult[]>([]);
  const [members, setMembers] = useState<MembersOfItems>({});

  useEffect(() => {
    // Only undefined clears the sections; an empty string still goes out as a search.
    if (query === undefined) return setSections([]);
    let isLatest = true;
    const show = ({ result }: { result: AlgoliaItemResult[] }) => {
      // The cleanup clears this flag when the query changes or the screen goes, so a slow answer
      // to "ab" cannot replace that to "abc".
      if (!isLatest) return;
      setSections(result.filter(({ hits }) => hits.length > 0));
      // Packs stay among the sections, but no members are asked for them.
      const itemIsrls = result.flatMap(({ index, hits }) =>
        index === 'packs' ? [] : hits.map(({ isrl }) => isrl),
      );
      if (itemIsrls.length === 0) return;
      dispatch(
        agentActions.getMemberDictsForItemIsrl({
          itemIsrls,
          successCallback: (answer) => setMembers((known) => ({ ...known, ...answer.result })),
        }),
      );
    };
    dispatch(searchActions.searchItem({ ...scope, query, limit: HITS_PER_SECTION, successCallback: show }));
    return () => {
      isLatest = false;
    };
  }, [dispatch, query, scope]);

  return { sections, membersOf: ({ isrl }: ItemHit) => members[isrlUtils.toString(isrl)] };
};
