import type { UnknownAction } from '@reduxjs/toolkit';
import type { FeedFilters } from '@/models/feedFilters';
import type { InboxItemInteraction } from '@/models/inboxItemInteraction';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import { inboxActions } from './actions';

type Interaction = InboxItemInteraction | null | undefined;

/** The entries themselves are a feed like any other. */
interface InboxState {
  currentFeedFilters?: FeedFilters;
  itemIsrlStrToInteraction: Record<string, Interaction>;
}

declare module '@/runtime/store/state' {
  interface AppState {
    INBOX?: InboxState;
  }
}

export const INITIAL_STATE: InboxState = { itemIsrlStrToInteraction: {} };

const withInteraction = (
  state: InboxState,
  itemIsrl: AnyIsrl,
  change: (held: Interaction) => Interaction,
) => {
  const key = isrlUtils.toString(itemIsrl);
  const held = state.itemIsrlStrToInteraction;
  return key ? { ...state, itemIsrlStrToInteraction: { ...held, [key]: change(held[key]) } } : state;
};

export const inboxReducer = (state = INITIAL_STATE, action: UnknownAction): InboxState => {
  if (inboxActions.setCurrentInboxFeedFilters.match(action)) {
    return { ...state, currentFeedFilters: action.payload.feedFilters };
  }
  if (inboxActions.setInboxItemInteraction.match(action)) {
    return withInteraction(state, action.payload.itemIsrl, () => action.payload.interaction);
  }
  if (inboxActions.setInboxItemLastReadAt.match(action)) {
    const { itemIsrl, readAt } = action.payload;
    return withInteraction(state, itemIsrl, (held) => ({ ...held, readAt }));
  }
  return state;
};
