/*
 * Makes the session for a chat and ties it to the component's lifetime. Whatever may change
 * between renders goes into the `surroundings` ref, so the session reads current values without
 * being made anew; a different store or chat uuid does give a new one. The effects then follow the
 * chat, scroll to a wanted item, and rebuild the rows when the flags or the right to comment
 * change, since a changed ref alone would not do that.
 */
import { useContext, useEffect, useMemo, useRef } from 'react';
import { useSelector, useStore } from 'react-redux';
import { itemSelectors } from '@/domain/access/selectors';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { hashForTopLevelItem } from '@/domain/shortLinks/selectors';
import type { ChatInputHandle } from '@/features/composer/types';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { CaseWorkspaceContext } from '@/features/prompts/CaseWorkspaceContext';
import { useGetItemShareUrl } from '@/features/sharing/useGetItemShareUrl';
import type { AppState } from '@/runtime/store/state';
import { useChangeEffect, useSyncedRef } from '@/ui/hooks/refs';
import { useIsKeyboardShowing } from '@/ui/keyboard/useIsKeyboardShowing';
import type { BodyHandle, ChatViewProps } from './chatViewProps';
import { followChat } from './following';
import { scrollOnceLoaded } from './scrolling';
import { createChatSession } from './session';

/** The session of the chat on show: loaded, and kept up to date for as long as it shows. */
export const useChatSession = (host: ChatViewProps) => {
  const { contextIsrl: itemIsrl, customDraftUuid, chatItemIdToNavigateTo } = host;
  const chatUuid = host.chatUuid ?? '';
  const store = useStore<AppState>();
  const flags = useFeatureFlags();
  const itemHash = useSelector((state: AppState) => hashForTopLevelItem(state, { itemIsrl }));
  const allowedToComment = useSelector(
    (state: AppState) => Boolean(customDraftUuid) || itemSelectors.allowedToComment(state, { itemIsrl }),
  );
  // The hooks inside this object run on each render in this order, so none of them may become
  // conditional.
  const surroundings = useSyncedRef({
    host,
    flags,
    allowedToComment,
    userIsrl: useSelector(myUserSelectors.isrl),
    workspace: useContext(CaseWorkspaceContext),
    keyboardAnimationDuration: useIsKeyboardShowing().keyboardAnimationDuration,
    ...useGetItemShareUrl({ itemIsrl, itemHash }),
  });
  const body = useRef<BodyHandle>(null);
  const input = useRef<ChatInputHandle>(null);
  const session = useMemo(
    () => createChatSession({ store, chatUuid, surroundings, body, input }),
    [store, chatUuid, surroundings],
  );

  // `followChat` returns its own stop function, which serves as the cleanup when the session
  // changes or the component goes.
  useEffect(() => followChat(session), [session]);
  // Comes after following, as effects run in the order they are written.
  useEffect(
    () => (chatItemIdToNavigateTo ? scrollOnceLoaded(session, chatItemIdToNavigateTo) : undefined),
    [session, chatItemIdToNavigateTo],
  );
  useChangeEffect(flags, session.rebuildRows);
  useChangeEffect(allowedToComment, session.rebuildRows);
  return session;
};
