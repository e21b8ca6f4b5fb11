import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { useStore } from 'react-redux';
import { createUuid } from '@/base/device/uuid';
import { chatActions } from '@/domain/chats/actions';
import { chatSelectors } from '@/domain/chats/selectors';
import { NEW_MESSAGE_PREFIX } from '@/domain/chats/state';
import { ChatItemContentType_Client } from '@/models/chatItem';
import type { AppState } from '@/runtime/store/state';
import type { NewItemParams } from './newItemRoute';

const { QUESTION, SEARCH } = ChatItemContentType_Client;

/** Those of the composers that are open. */
const inUse = new Set<string>();

/** In a pane, a composer that begins with a question is also the way to everything else. */
const findInterrupted = (state: AppState, mode: ChatItemContentType_Client | undefined, isInPane: boolean) =>
  Object.entries(chatSelectors.getChatState(state)).find(
    ([key, { draftChatMessage, draftChatItemContentType: written }]) =>
      key.startsWith(NEW_MESSAGE_PREFIX) &&
      !inUse.has(key) &&
      draftChatMessage &&
      (written === mode || (isInPane && mode === QUESTION && written !== SEARCH)),
  );

/**
 * The draft of a new message, which goes with the screen. What was being written when the app itself ended, by a
 * reload or because another tab took it over, is gone on with in the next composer.
 */
export const useNewDraft = ({ defaultInputText, chatInputDefaultChatItemContentType }: NewItemParams) => {
  const store = useStore<AppState>();
  const navigation = useNavigation();
  const { key, name } = useRoute();
  const [draft] = useState(() => {
    const mode = chatInputDefaultChatItemContentType;
    const interrupted =
      !defaultInputText && findInterrupted(store.getState(), mode, name === 'NewItemScreen');
    if (!interrupted)
      return { uuid: NEW_MESSAGE_PREFIX + createUuid(), message: defaultInputText ?? '', mode };
    const [uuid, { draftChatMessage, draftChatItemContentType }] = interrupted;
    return { uuid, message: draftChatMessage ?? '', mode: draftChatItemContentType ?? mode };
  });
  useEffect(() => {
    inUse.add(draft.uuid);
    return () => {
      inUse.delete(draft.uuid);
      const hasAppEnded = navigation.getState()?.routes.some((route) => route.key === key);
      if (!hasAppEnded) store.dispatch(chatActions.deleteChatData(draft.uuid));
    };
  }, [store, navigation, key, draft]);
  return draft;
};

export type NewDraft = ReturnType<typeof useNewDraft>;
