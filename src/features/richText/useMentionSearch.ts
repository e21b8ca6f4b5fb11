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
  return ({ query, successCallback }) => {
    const state = store.getState();
    const members = memberSelectors.itemMembers(state, { contextIsrl }).flatMap((member) => member ?? []);
    const found = suffixSearch({ agents: members.some(isAi) ? members : [AI, ...members], query });
    const others = found.filter(({ isrl }) => !isrlUtils.isEqual(isrl, myUserSelectors.isrl(state)));
    successCallback({ result: sortAgents({ agents: others }).slice(0, MAX_SUGGESTIONS) });
  };
};
