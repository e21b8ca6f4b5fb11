import { ClassId } from '@/base/enums';
import { isReply } from '@/features/composer/questionContext';
import {
  type ChatItem,
  ChatItemContentType_Client,
  ChatItemStatus,
  ChatItemType,
  isUnderWay,
} from '@/models/chatItem';
import { type ChatItemSelection, ChatItemSelectionReason } from '@/models/chatItemSelection';
import { inOrder, type TreeNode } from './chatTree';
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

const isMessage = ({ item }: TreeNode) => item.contentType === MESSAGE;

/** Below it, people go on with what they said before. */
const isAnswerOfAi = ({ contentType, createdByIsrl }: ChatItem) =>
  contentType !== MESSAGE && createdByIsrl?.classId === ClassId.MACHINE;

const newestOf = (arrivals: readonly TreeNode[]) =>
  arrivals
    .filter(({ item, place }) => place >= 0 && isNormal(item) && !isAnswerOfAi(item))
    .sort(inOrder)
    .at(-1);

/**
 * A message that has just come becomes the one to answer, unless the user is busy with another. Whoever looked away
 * meanwhile, or reads further up, must not go on answering what was the newest before.
 */
export const followConversation = (session: ChatSession) => {
  const { tree, state, surroundings, body } = session;
  // What was here before is no news when it is confirmed, edited or shown again.
  tree.takeArrivals();

  return session.onRowsChange(() => {
    const arrivals = tree.takeArrivals();
    if (!surroundings.current.flags.CHAT_AUTO_THREAD_UNREAD) return;
    // What a load brings has no status, and may be years old.
    const news = arrivals.filter(
      ({ item }) => item.status !== ChatItemStatus.NONE || item.fromPushNotification,
    );
    const latest = newestOf(news.filter(isMessage));
    const target = state.get().chatItemsSelected.find(isReply);

    // Otherwise, behind it stands what the user has just written there, and goes on with.
    if (latest?.isLastThreadSibling) {
      const lastBefore = threadSiblingsOf(latest).findLast((node) => !node.hidden && !news.includes(node));
      const continuesThread =
        target?.reason === REPLY_AUTO && lastBefore !== undefined && lastBefore === tree.find(target.item);
      const isOwn = isUnderWay(latest.item);
      const isBusy = session.isWriting() || (target?.isChosen && !isOwn);
      if (continuesThread || (!isBusy && (isOwn || body.current?.isItemIndexViewable(0))))
        return setReplyTarget(session, latest.data);
    }

    const newest = newestOf(arrivals);
    if (!newest || !target || target.isChosen || session.isWriting()) return;
    const answered = tree.find(target.item);
    if (answered && inOrder(answered, newest) < 0) setReplyTarget(session, undefined);
  });
};
