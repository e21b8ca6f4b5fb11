import { chatSelectors } from '@/domain/chats/selectors';
import { type ChatItem, ChatItemContentType_Client, ChatItemStatus, ChatItemType } from '@/models/chatItem';
import { type ChatItemSelection, ChatItemSelectionReason } from '@/models/chatItemSelection';
import type { TreeNode } from './chatTree';
import type { ChatSession } from './session';
import { latestNode } from './treeQueries';

const { MULTISELECT, REPLY_AUTO, REPLY_NESTED, REPLY_THREADED } = ChatItemSelectionReason;

/** What was ticked as the context of a question stays. */
export const setReplyTarget = ({ state }: ChatSession, item: ChatItem | undefined) => {
  const context = state.get().chatItemsSelected.filter(({ reason }) => reason === MULTISELECT);
  state.set({ chatItemsSelected: item ? [{ item, reason: REPLY_AUTO }, ...context] : context });
};

export const setContext = ({ state }: ChatSession, chatItems: ChatItem[]) =>
  state.set({
    chatItemsSelected: [
      ...state.get().chatItemsSelected.filter(({ reason }) => reason !== MULTISELECT),
      ...chatItems.map((item) => ({ item, reason: MULTISELECT })),
    ],
  });

export const unselect = ({ state }: ChatSession, chatItems: ChatItem[] = []) => {
  const gone = new Set(chatItems.map(({ clientGeneratedId }) => clientGeneratedId));
  state.set({
    chatItemsSelected: state.get().chatItemsSelected.filter(({ item }) => !gone.has(item.clientGeneratedId)),
  });
};

/** A plain reply continues the thread when it answers that thread's last item, and is nested otherwise. */
export const resolveTarget = (
  { tree }: ChatSession,
  selected: readonly ChatItemSelection[],
): { sibling?: ChatItem; parent?: ChatItem } => {
  const [threaded, nested, plain] = [REPLY_THREADED, REPLY_NESTED, REPLY_AUTO].map(
    (wanted) => selected.find(({ reason }) => reason === wanted)?.item,
  );
  const continuesThread = plain && tree.find(plain)?.isLastThreadSibling;
  const sibling = threaded ?? (continuesThread ? plain : undefined);
  return sibling ? { sibling } : { parent: nested ?? plain };
};

/** A message that has just come becomes the one to answer, unless the user is busy elsewhere. */
export const followConversation = (session: ChatSession, isLoading: () => boolean) => {
  const { tree, state, surroundings, body, input, select } = session;
  let previous: TreeNode | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const autoThreadUnread = (wasAtNewest: boolean) => {
    const latest = latestNode(tree);
    if (!latest) return;
    const before = previous;
    previous = latest;
    const loadedAt = select(chatSelectors.chatItemsLastRetrievedAt);
    const { contentType, chatItemType, parentId } = latest.data;
    const isNews =
      (!loadedAt || loadedAt < latest.sortDate) &&
      (!before || before === latest || before.sortDate < latest.sortDate);
    if (!isNews || contentType !== ChatItemContentType_Client.MESSAGE || chatItemType !== ChatItemType.NORMAL)
      return;

    const target = state.get().chatItemsSelected[0]?.item;
    const isInSameConversation = target && (target.parentId ?? null) === (parentId ?? null);
    if (isInSameConversation || (wasAtNewest && !input.current?.getValue()))
      setReplyTarget(session, latest.data);
  };

  const stop = session.onRowsChange(() => {
    if (!surroundings.current.flags.CHAT_AUTO_THREAD_UNREAD) return;
    const wasAtNewest = body.current?.isItemIndexViewable(0) ?? false;
    clearTimeout(timer);
    // In the same drawing as its row, unless a load has yet to note its time, or the composer to let go of its text.
    const hasArrived = select(chatSelectors.chatItems).at(-1)?.status === ChatItemStatus.DELIVERED;
    if (hasArrived && !isLoading()) autoThreadUnread(wasAtNewest);
    else timer = setTimeout(() => autoThreadUnread(wasAtNewest));
  });
  return () => {
    stop();
    clearTimeout(timer);
  };
};
