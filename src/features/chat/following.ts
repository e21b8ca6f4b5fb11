import { onAppStateChange } from '@/base/device/appState';
import { AppStateStatusEnum } from '@/base/platform';
import { chatActions } from '@/domain/chats/actions';
import { DEFAULT_CHAT_ITEMS_LIMIT } from '@/domain/chats/query';
import { chatSelectors } from '@/domain/chats/selectors';
import type { ChatItem } from '@/models/chatItem';
import { ConnectionState } from '@/runtime/socket/connectionState';
import { connectionStatus } from '@/runtime/socket/selectors';
import type { AppState } from '@/runtime/store/state';
import { createChatLoader } from './chatLoader';
import { followConversation, setReplyTarget } from './replyTargets';
import type { ChatSession } from './session';

/** Keeps the session up with the store, and the store with the service. Gives how to stop that. */
export const followChat = (session: ChatSession) => {
  const { store, state, chatUuid, select } = session;
  const loader = createChatLoader(session);

  const watch = <Value>(
    selector: (appState: AppState, of: { chatUuid: string }) => Value,
    onChange: (now: Value, before: Value) => void,
  ) => {
    let known = select(selector);
    return store.subscribe(() => {
      const before = known;
      known = select(selector);
      if (known !== before) onChange(known, before);
    });
  };

  // The rows stay where they are meanwhile, and so does what is being typed, with the item that it answers. Whoever has
  // chosen that item is about to type, or looks for a picture in another app.
  const reload = () => {
    const isChosen = state.get().chatItemsSelected.some((entry) => entry.isChosen);
    if (!isChosen && !session.isWriting()) setReplyTarget(session, undefined);
    void loader.load({ reinitialize: true });
  };

  // Rows built anew for each of many pages would cost the square of their number. Older pages wait until the
  // list has doubled, or the load is over; whatever else happens meanwhile shows at once.
  let takenUp = 0;
  const takeUpItems = (now: ChatItem[], before: ChatItem[]) => {
    const isPage = loader.isLoading() && now.length - before.length >= DEFAULT_CHAT_ITEMS_LIMIT;
    if (isPage && now.length < 2 * takenUp) return;
    takenUp = now.length;
    session.takeUpItems(loader.isComplete());
  };

  let wasRefreshing = false;
  const stops = [
    watch(chatSelectors.chatItems, takeUpItems),
    watch(chatSelectors.renderKey, (renderKey) => {
      if (renderKey) reload();
    }),
    watch(chatSelectors.latestRefreshNeeded, (now, before) => {
      // A load from the beginning brings the time of the very request that it meets.
      if (now && before && now > before && !loader.isStartingOver()) reload();
    }),
    watch(connectionStatus, (status) => {
      if (status === ConnectionState.CONNECTED && loader.hasFailed()) void loader.load();
    }),
    onAppStateChange((appState) => {
      if (appState === AppStateStatusEnum.ACTIVE) void loader.load();
    }),
    state.subscribe(() => {
      const isAsked = state.get().refreshing && !wasRefreshing;
      wasRefreshing = state.get().refreshing;
      if (isAsked) reload();
    }),
    followConversation(session),
  ];
  session.takeUpItems(false);
  void loader.load();

  return () => {
    for (const stop of stops) stop();
    loader.stop();
    store.dispatch(chatActions.resetAgentIsTyping(chatUuid));
  };
};
