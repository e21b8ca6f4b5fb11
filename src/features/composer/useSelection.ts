import { useEffect, useRef, useState } from 'react';
import { type ChatItem, ChatItemContentType_Client } from '@/models/chatItem';
import { contextItemsOf, isReply, suggestContext } from './questionContext';
import type { ChatInputProps } from './types';
import type { Writing } from './useWriting';

const { QUESTION } = ChatItemContentType_Client;

const idsOf = (items: ChatItem[]) => items.map(({ clientGeneratedId }) => clientGeneratedId).join();

/** The items that the next one refers to. They are the chat's to hold: the composer asks it for each change. */
export const useSelection = (
  { chatRef, chatBodyRef, chatItemsSelected = [], newestMessage, onCancelSelectedChatItems }: ChatInputProps,
  { held, heldRef, askedAbout }: Pick<Writing, 'held' | 'heldRef' | 'askedAbout'>,
) => {
  const [showsContext, setShowsContext] = useState(false);
  const shown = showsContext ? chatItemsSelected : chatItemsSelected.filter(isReply);
  const { item: target, isChosen } = chatItemsSelected.find(isReply) ?? {};
  const isAsking = held.chatItemContentType === QUESTION;

  useEffect(() => {
    chatBodyRef?.current?.setIsMultiselecting({
      isMultiselecting: isAsking && showsContext,
      unselectAllSelected: !isAsking,
    });
  }, [isAsking, showsContext, chatBodyRef]);

  /** Whoever asks without answering anybody asks about the message above, and not about one that comes meanwhile. */
  const above = useRef<ChatItem>(undefined);
  if (!isAsking || !held.message) above.current = newestMessage;
  const about = target ?? above.current;

  /** Whoever has changed it, has chosen it. Before the chat is loaded, nobody can tell. */
  const suggested = useRef<string | null>('');
  const [numSent, setNumSent] = useState(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a newer copy of the target must not undo the user's choice
  useEffect(() => {
    // What comes back from the draft is held one drawing before it shows.
    const isQuestion = heldRef.current.chatItemContentType === QUESTION;
    if (!isQuestion || askedAbout.current !== (target?.clientGeneratedId ?? null))
      askedAbout.current = undefined;
    const context = idsOf(contextItemsOf(chatItemsSelected));
    // A message that comes may take the place of the target while the question is being written.
    const isOpen = context === (isChosen ? '' : suggested.current);
    if (!isQuestion || (!target && !context)) suggested.current = '';
    // Whoever has closed the card of the target asks about nothing.
    if (!isAsking || !about || !chatRef?.current || !(target || isOpen)) return;
    const chatItems = suggestContext(about, chatRef.current);
    suggested.current = idsOf(chatItems) || null;
    if (isOpen && askedAbout.current === undefined)
      chatBodyRef?.current?.setMultiselectedChatItems({ chatItems });
  }, [isAsking, target?.clientGeneratedId, about?.clientGeneratedId, numSent, chatRef, chatBodyRef]);

  return {
    shown,
    showsContext,
    target,
    /** For what is written next. It may be about the same target. */
    startOver: () => {
      chatBodyRef?.current?.unselectAllChatItems();
      suggested.current = '';
      askedAbout.current = undefined;
      setNumSent((count) => count + 1);
    },
    toggleContext: ({ isToggled }: { isToggled: boolean }) => setShowsContext(isToggled),
    remove: (chatItem: ChatItem) => {
      onCancelSelectedChatItems?.({ chatItems: [chatItem] });
      if (shown.length === 1) setTimeout(() => chatBodyRef?.current?.unselectAllChatItems());
      else chatBodyRef?.current?.unselectChatItem({ chatItem });
    },
  };
};
