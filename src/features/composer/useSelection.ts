import { useEffect, useState } from 'react';
import { type ChatItem, ChatItemContentType_Client } from '@/models/chatItem';
import { isReply, suggestContext } from './questionContext';
import type { ChatInputProps, Mode } from './types';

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
    if (!isAsking)
      chatBodyRef?.current?.setIsMultiselecting({ isMultiselecting: false, unselectAllSelected: true });
  }, [isAsking, chatBodyRef]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a newer copy of the target must not undo the user's choice
  useEffect(() => {
    if (!isAsking || !target || !chatRef?.current) return;
    chatBodyRef?.current?.setMultiselectedChatItems({ chatItems: suggestContext(target, chatRef.current) });
  }, [isAsking, target?.clientGeneratedId, chatRef, chatBodyRef]);

  return {
    shown,
    target,
    toggleContext: ({ isToggled }: { isToggled: boolean }) => {
      chatBodyRef?.current?.setIsMultiselecting({ isMultiselecting: isToggled });
      setShowsContext(isToggled);
    },
    remove: (chatItem: ChatItem) => {
      onCancelSelectedChatItems?.({ chatItems: [chatItem] });
      if (shown.length === 1) setTimeout(() => chatBodyRef?.current?.unselectAllChatItems());
      else chatBodyRef?.current?.unselectChatItem({ chatItem });
    },
  };
};
