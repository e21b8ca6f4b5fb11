import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { useStore } from 'react-redux';
import { createUuid } from '@/base/device/uuid';
import { chatActions } from '@/domain/chats/actions';
import { chatSelectors } from '@/domain/chats/selectors';
import type { AppState } from '@/runtime/store/state';
import type { NewItemParams } from './newItemRoute';

const PREFIX = 'draft-';

/** Those of the composers that are open. */
const inUse = new Set<string>();

const findInterrupted = (state: AppState, mode: NewItemParams['chatInputDefaultChatItemContentType']) =>
  Object.entries(chatSelectors.getChatState(state)).find(
    ([key, { draftChatMessage, draftChatItemContentType }]) =>
      key.startsWith(PREFIX) && !inUse.has(key) && draftChatMessage && draftChatItemContentType === mode,
  )?.[0];

/**
 * The key of the new message's draft, which goes with the screen. What was being written when the app itself ended,
 * by a reload or because another tab took it over, is gone on with in the next composer.
 */
export const useDraftUuid = (params: NewItemParams) => {
  const store = useStore<AppState>();
  const navigation = useNavigation();
  const { key } = useRoute();
  const [draftUuid] = useState(() => {
    const interrupted = params.defaultInputText
      ? undefined
      : findInterrupted(store.getState(), params.chatInputDefaultChatItemContentType);
    return interrupted ?? PREFIX + createUuid();
  });
  useEffect(() => {
    inUse.add(draftUuid);
    return () => {
      inUse.delete(draftUuid);
      const hasAppEnded = navigation.getState()?.routes.some((route) => route.key === key);
      if (!hasAppEnded) store.dispatch(chatActions.deleteChatData(draftUuid));
    };
  }, [store, navigation, key, draftUuid]);
  return draftUuid;
};
