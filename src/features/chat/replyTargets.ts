import { isReply } from '@/features/composer/questionContext';
import {
  type ChatItem,
  ChatItemContentType_Client,
  ChatItemStatus,
  ChatItemType,
  isUnderWay,
} from '@/models/chatItem';
import { type ChatItemSelection, ChatItemSelectionReason } from '@/models/chatItemSelection';
import { inOrder } from './chatTree';
import type { ChatSession } from './session';
import { threadSiblingsOf } from './treeQueries';

const { MESSAGE } = ChatItemContentType_Client;
const { NORMAL } = ChatItemType;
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

/**
 * A plain reply continues the thread when it answers that thread's last item, and is nested otherwise. One to a message
 * that nobody chose always goes on at the end: nested, it could come to stand above what its author wrote before.
 */
export const resolveTarget = (
  { tree }: ChatSession,
  selected: readonly ChatItemSelection[],
): { sibling?: ChatItem; parent?: ChatItem } => {
  const [threaded, nested, plain] = [REPLY_THREADED, REPLY_NESTED, REPLY_AUTO].map((wanted) =>
    selected.find(({ reason }) => reason === wanted),
  );
  const isLast = plain && tree.find(plain.item)?.isLastThreadSibling;
  const continuesThread = isLast || (!plain?.isChosen && !nested);
  const sibling = threaded ?? (continuesThread ? plain : undefined);
  return sibling ? { sibling: sibling.item } : { parent: (nested ?? plain)?.item };
};

/** The service fills in what kind an own item is. */
const isNormal = ({ chatItemType = NORMAL }: ChatItem) => chatItemType === NORMAL;

/** A message that has just come becomes the one to answer, unless the user is busy with another. */
export const followConversation = (session: ChatSession) => {
  const { tree, state, surroundings, body } = session;
  // What was here before is no news when it is confirmed, edited or shown again.
  tree.takeArrivals();

  return session.onRowsChange(() => {
    // What a load brings has no status, and may be years old.
    const news = tree
      .takeArrivals()
      .filter(({ item }) => item.status !== ChatItemStatus.NONE || item.fromPushNotification);
    const latest = news
      .filter(({ item, place }) => place >= 0 && item.contentType === MESSAGE && isNormal(item))
      .sort(inOrder)
      .at(-1);
    // Behind it stands what the user has just written there, and goes on with.
    if (!surroundings.current.flags.CHAT_AUTO_THREAD_UNREAD || !latest?.isLastThreadSibling) return;

    const target = state.get().chatItemsSelected.find(isReply);
    const lastBefore = threadSiblingsOf(latest).findLast((node) => !node.hidden && !news.includes(node));
    const continuesThread =
      target?.reason === REPLY_AUTO && lastBefore !== undefined && lastBefore === tree.find(target.item);
    const isOwn = isUnderWay(latest.item);
    const isBusy = session.isWriting() || (target?.isChosen && !isOwn);
    if (continuesThread || (!isBusy && (isOwn || body.current?.isItemIndexViewable(0))))
      setReplyTarget(session, latest.data);
  });
};
