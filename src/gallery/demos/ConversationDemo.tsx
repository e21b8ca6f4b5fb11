import { useEffect } from 'react';
import { ChatBody } from '@/features/chat/ChatBody';
import { useChatSession } from '@/features/chat/useChatSession';
import type { OnMediaPress } from '@/features/chatItems/chatItemProps';
import type { ChatRow } from '@/features/chatItems/chatNode';
import type { ISRL } from '@/models/isrl';

interface Props {
  chatUuid: string;
  contextIsrl: ISRL;
  /** The newest first. They show as they are, where a real chat would sort and merge them. */
  chatItemsProcessed: readonly ChatRow[];
  onChatItemMediaPress: OnMediaPress;
}

/** The list of a chat without its composer. */
export const ConversationDemo = ({ chatUuid, chatItemsProcessed: rows, ...body }: Props) => {
  const session = useChatSession({ chatUuid, contextIsrl: body.contextIsrl });
  useEffect(
    () => session.state.set({ rows, numChatItemsToShow: rows.length, isFirstLoad: false }),
    [session, rows],
  );
  return <ChatBody session={session} {...body} />;
};
