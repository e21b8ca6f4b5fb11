import { useEffect, useRef, useState } from 'react';
import { type ChatItem, ChatItemContentType_Client } from '@/models/chatItem';
import { contextItemsOf, isReply, suggestContext } from './questionContext';
import type { ChatInputProps, Mode } from './types';

const idsOf = (items: ChatItem[]) => items.map(({ clientGeneratedId }) => clientGeneratedId).join();

/** The items that the next one refers to. They are the chat's to hold: the composer asks it for each change. */
export const useSelection = (
  { chatRef, chatBodyRef, chatItemsSelected = [], onCancelSelectedChatItems }: ChatInputProps,
  mode: Mode,
) => {
  const [showsContext, setShowsContext] = useState(false);
  const shown = showsContext ? chatItemsSelected : chatItemsSelected.filter(isReply);
  const target = chatItemsSelected.find(isReply)?.item;
  const isAsking = mode === ChatItemContentType_Client.QUESTION;

  useEffect(() => {
    chatBodyRef?.current?.setIsMultiselecting({
      isMultiselecting: isAsking && showsContext,
      unselectAllSelected: !isAsking,
    });
  }, [isAsking, showsContext, chatBodyRef]);

  const suggested = useRef('');
  /** Whoever comes back to a half-written question has chosen its context before. */
  const isReturn = useRef(chatItemsSelected.some((entry) => entry.isChosen));
  // biome-ignore lint/correctness/useExhaustiveDependencies: a newer copy of the target must not undo the user's choice
  useEffect(() => {
    const isChosen = isReturn.current;
    isReturn.current = false;
    if (isChosen || !isAsking || !target || !chatRef?.current) return;
    // Nor may a message that comes, and becomes the target, while the question is being written.
    const context = idsOf(contextItemsOf(chatItemsSelected));
    if (context && context !== suggested.current) return;
    const chatItems = suggestContext(target, chatRef.current);
    suggested.current = idsOf(chatItems);
    chatBodyRef?.current?.setMultiselectedChatItems({ chatItems });
  }, [isAsking, target?.clientGeneratedId, chatRef, chatBodyRef]);

  return {
    shown,
    showsContext,
    target,
    toggleContext: ({ isToggled }: { isToggled: boolean }) => setShowsContext(isToggled),
    remove: (chatItem: ChatItem) => {
      onCancelSelectedChatItems?.({ chatItems: [chatItem] });
      if (shown.length === 1) setTimeout(() => chatBodyRef?.current?.unselectAllChatItems());
      else chatBodyRef?.current?.unselectChatItem({ chatItem });
    },
  };
};
