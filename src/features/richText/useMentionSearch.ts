/*
 * Answers the autocomplete of mentions from the members held in the store. A query is answered at
 * once, and again whenever the member list changes, until the next query or the unmount ends that
 * subscription.
 */
import { useEffect, useRef } from 'react';
import { useStore } from 'react-redux';
import { memberSelectors } from '@/domain/access/members';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { Agent } from '@/models/agent';
import { sortAgents, suffixSearch } from '@/models/agentSearch';
import { CVN_AI_AGENT_ISRL } from '@/models/fixedAgents';
import { type ISRL, isrlUtils } from '@/models/isrl';
import type { AppState } from '@/runtime/store/state';
import type { FetchAutocompleteResults } from '@/ui/input/useTriggeredSuggestions';

const MAX_SUGGESTIONS = 5;

/**
 * Stands in for the AI where the members do not include it, so that it can be found in any case.
 */
const AI = Agent.fromJS({
  id: 1,
  isrl: CVN_AI_AGENT_ISRL,
  firstName: 'CVn',
  lastName: 'AI',
  fullName: 'CVn AI',
});

export const isAi = ({ isrl }: Agent) => isrlUtils.isEqual(isrl, CVN_AI_AGENT_ISRL);

/** Who can be mentioned in a case: the other members, and the AI. */
export const useMentionSearch = (contextIsrl?: ISRL | null): FetchAutocompleteResults<Agent> => {
  const store = useStore<AppState>();
  const stopWaiting = useRef<() => void>(undefined);
  // Without this, the last query's subscription would outlive the field and go on calling its
  // callback.
  useEffect(() => () => stopWaiting.current?.(), []);

  return ({ query, successCallback }) => {
    const membersNow = () => memberSelectors.itemMembers(store.getState(), { contextIsrl });
    const answer = () => {
      const members = membersNow().flatMap((member) => member ?? []);
      const myIsrl = myUserSelectors.isrl(store.getState());
      const found = suffixSearch({ agents: members.some(isAi) ? members : [AI, ...members], query });
      // Leaving out the user comes before the cut to five, so the user never takes up one of the
      // places.
      const others = found.filter(({ isrl }) => !isrlUtils.isEqual(isrl, myIsrl));
      successCallback({ result: sortAgents({ agents: others }).slice(0, MAX_SUGGESTIONS) });
    };
    answer();

    // Somebody who types at once is ahead of the members, and would be offered nobody until the next key.
    let known = membersNow();
    // Only the latest query may stay subscribed: an earlier one would answer with suggestions for
    // letters that have changed since.
    stopWaiting.current?.();
    // The store calls this after any action. Comparing the lists by identity keeps unrelated
    // changes from repeating the search.
    stopWaiting.current = store.subscribe(() => {
      if (known === membersNow()) return;
      known = membersNow();
      answer();
    });
  };
};
