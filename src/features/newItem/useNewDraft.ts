import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { useStore } from 'react-redux';
import { createUuid } from '@/base/device/uuid';
import { NewItemMode } from '@/base/enums';
import { chatActions } from '@/domain/chats/actions';
import { chatSelectors } from '@/domain/chats/selectors';
import { NEW_MESSAGE_PREFIX } from '@/domain/chats/state';
import { clearMediaMap } from '@/domain/media/actions';
import type { Addressee } from '@/models/chat';
import { ChatItemContentType_Client } from '@/models/chatItem';
import { loggedIn } from '@/runtime/auth/selectors';
import type { AppState } from '@/runtime/store/state';
import type { NewItemParams } from './newItemRoute';

const { QUESTION, SEARCH } = ChatItemContentType_Client;

/** Those of the composers that are open. */
const inUse = new Set<string>();

/** In a pane, a composer that begins with a question is also the way to everything else. */
const findInterrupted = (state: AppState, mode: ChatItemContentType_Client | undefined, isInPane: boolean) =>
  Object.entries(chatSelectors.getChatState(state)).find(
    ([key, { draftChatItemContentType: written }]) =>
      key.startsWith(NEW_MESSAGE_PREFIX) &&
      !inUse.has(key) &&
      chatSelectors.holdsDraft(state, { chatUuid: key }) &&
      (written === mode || (isInPane && mode === QUESTION && written !== SEARCH)),
  );

interface Draft {
  uuid: string;
  message: string;
  mode?: ChatItemContentType_Client;
  addressee?: Addressee;
  /** Nobody else goes on with it, and nothing ends it, until it is known to have arrived or not. */
  isOnItsWay?: boolean;
  hasArrived?: boolean;
  /** Its author was asked, if there was anything to lose. */
  isGivenUp?: boolean;
  /** Its composer is gone: it waits for the next one, or ends. */
  leave(): void;
}

/**
 * The draft of a new message, which goes when that is sent or given up. What was being written when something else
 * took the composer away, such as a reload or a look at a similar case, is gone on with in the next one.
 */
export const useNewDraft = ({
  mode: purpose,
  defaultInputText,
  sharedFile,
  chatInputDefaultChatItemContentType,
}: NewItemParams) => {
  const store = useStore<AppState>();
  const navigation = useNavigation();
  const { key, name } = useRoute();
  const [draft] = useState((): Draft => {
    const leave = () => {
      // A logout leaves nothing on its way.
      if (draft.isOnItsWay && loggedIn(store.getState())) return;
      inUse.delete(draft.uuid);
      const of = { chatUuid: draft.uuid };
      const isRemoved = !navigation.getState()?.routes.some((route) => route.key === key);
      const isSearch = chatSelectors.draftChatItemContentType(store.getState(), of) === SEARCH;
      const isOver = draft.hasArrived || (isRemoved && (draft.isGivenUp || isSearch));
      if (!isOver && chatSelectors.holdsDraft(store.getState(), of)) return;
      store.dispatch(chatActions.deleteChatData(draft.uuid));
      store.dispatch(clearMediaMap(draft.uuid));
    };
    const mode = chatInputDefaultChatItemContentType;
    // A shared photo may be of another patient than the message that was interrupted.
    const isShared = Boolean(defaultInputText || sharedFile);
    const interrupted = !isShared && findInterrupted(store.getState(), mode, name === 'NewItemScreen');
    if (!interrupted)
      return { uuid: NEW_MESSAGE_PREFIX + createUuid(), message: defaultInputText ?? '', mode, leave };
    const [uuid, { draftChatMessage, draftChatItemContentType, draftChoices }] = interrupted;
    return {
      uuid,
      message: draftChatMessage ?? '',
      mode: draftChatItemContentType ?? mode,
      addressee: draftChoices?.addressee,
      leave,
    };
  });
  useEffect(() => {
    const of = { chatUuid: draft.uuid };
    const { message, mode } = draft;
    const isKept = Boolean(chatSelectors.getChatState(store.getState())[draft.uuid]);
    // What another app has shared stands nowhere else. A link from inside the app is easily had again.
    if (message && !isKept && purpose !== NewItemMode.SHARE)
      store.dispatch(chatActions.updateDraft({ ...of, message, chatItemContentType: mode ?? null }));
    inUse.add(draft.uuid);
    return draft.leave;
  }, [store, draft, purpose]);
  return draft;
};

export type NewDraft = ReturnType<typeof useNewDraft>;
