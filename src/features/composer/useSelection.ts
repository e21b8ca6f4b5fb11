import { useEffect, useRef, useState } from 'react';
import { type ChatItem, ChatItemContentType_Client } from '@/models/chatItem';
import { contextItemsOf, isReply, suggestContext } from './questionContext';
import type { ChatInputProps } from './types';
import type { Writing } from './useWriting';

const idsOf = (items: ChatItem[]) => items.map(({ clientGeneratedId }) => clientGeneratedId).join();

/** The items that the next one refers to. They are the chat's to hold: the composer asks it for each change. */
export const useSelection = (
  { chatRef, chatBodyRef, chatItemsSelected = [], onCancelSelectedChatItems }: ChatInputProps,
  { held, draft }: Pick<Writing, 'held' | 'draft'>,
) => {
  const [showsContext, setShowsContext] = useState(false);
  const shown = showsContext ? chatItemsSelected : chatItemsSelected.filter(isReply);
  const target = chatItemsSelected.find(isReply)?.item;
  const isAsking = held.chatItemContentType === ChatItemContentType_Client.QUESTION;

  useEffect(() => {
    chatBodyRef?.current?.setIsMultiselecting({
      isMultiselecting: isAsking && showsContext,
      unselectAllSelected: !isAsking,
    });
  }, [isAsking, showsContext, chatBodyRef]);

  /** A question about the target that has been kept comes back with the context that its author left. */
  const isKept = () => {
    const { chatItemContentType, choices } = draft.read();
    const keptTarget = choices?.selection?.find(isReply)?.item;
    return (
      chatItemContentType === ChatItemContentType_Client.QUESTION &&
      keptTarget?.clientGeneratedId === target?.clientGeneratedId
    );
  };

  const suggested = useRef('');
  const [numSent, setNumSent] = useState(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a newer copy of the target must not undo the user's choice
  useEffect(() => {
    if (!isAsking || !target || !chatRef?.current || isKept()) return;
    // Nor may a message that comes, and becomes the target, while the question is being written.
    const context = idsOf(contextItemsOf(chatItemsSelected));
    if (context && context !== suggested.current) return;
    const chatItems = suggestContext(target, chatRef.current);
    suggested.current = idsOf(chatItems);
    chatBodyRef?.current?.setMultiselectedChatItems({ chatItems });
  }, [isAsking, target?.clientGeneratedId, numSent, chatRef, chatBodyRef]);

  return {
    shown,
    showsContext,
    target,
    /** For what is written next. It may be about the same target. */
    startOver: () => {
      chatBodyRef?.current?.unselectAllChatItems();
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
