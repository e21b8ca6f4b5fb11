/*
 * Draws the synthesis of a thread, coloured by its score, or a line on what is awaited while it
 * has no text. `useOrderProgress` joins the order in the store with the answers counted in the
 * chat's rows, and fetches the order again when that count moves. The number of AI answers still
 * due feeds both the waiting line and `useRefreshOnArrival`, which reloads a chat that seems to
 * lack some.
 */
import { useEffect, useRef, useState, useSyncExternalStore } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { t } from '@/base/strings';
import { chatActions } from '@/domain/chats/actions';
import { orderActions } from '@/domain/orders/actions';
import { orderSelectors } from '@/domain/orders/selectors';
import { type ChatItem, ChatItemContentType_Client } from '@/models/chatItem';
import { SYNTHESIS_TAG_MAX_SCORE } from '@/models/markup/tags';
import { OrderStatus } from '@/models/order';
import { QuestionSynthesis } from '@/models/synthesis';
import type { AppState } from '@/runtime/store/state';
import { useSyncedRef } from '@/ui/hooks/refs';
import { getColor } from '@/ui/score/scoreColor';
import { useTheme } from '@/ui/theme/useTheme';
import type { ChatHandle } from '../chatNode';
import type { ContentProps } from '../contentProps';
import { sizesOf } from '../itemStyles';
import { Waiting } from '../Waiting';
import { BodyText, ContentCard } from './ContentCard';
import { waitingLine } from './orderLines';
import { useQuestion } from './useQuestion';

const REFRESH_DELAY = 3000;

const isInsight = ({ contentType }: ChatItem) => contentType === ChatItemContentType_Client.INSIGHT;

/** Counts anew whenever the chat has new rows. Once it is told to stop, the last count stands. */
const useCountInChat = (
  chatRef: ContentProps['chatRef'],
  isCounting: boolean,
  count: (chat?: ChatHandle | null) => number,
) => {
  const [last, setLast] = useState(0);
  // The subscribing function is new at each render, so React subscribes anew and finds a `chatRef`
  // that was still empty the time before. The snapshot must be a plain number: an object made
  // afresh would look like a change at every check.
  const now = useSyncExternalStore(
    (listener) => chatRef?.current?.subscribe(listener) ?? (() => {}),
    () => (isCounting ? count(chatRef?.current) : last),
  );
  // Setting state while rendering makes React render again at once. It settles, since `now` then
  // equals `last`. If 2 were counted and counting stops, the snapshot gives the stored 2.
  if (now !== last) setLast(now);
  return now;
};

const useOrderProgress = (chatItem: ChatItem, chatRef: ContentProps['chatRef']) => {
  const dispatch = useDispatch();
  const orderId = chatItem.processedInstMsgData?.synthesisInstMsg?.data?.orderIsrl?.objectId;
  const order = useSelector((state: AppState) => orderSelectors.orderFromId(state, { id: orderId }));
  const isActive = order?.status === OrderStatus.ACTIVE;

  const awaitedMachines = useCountInChat(chatRef, isActive, (chat) => {
    const answers = chat?.getMostRecentThreadQuestionAndSynthesisSiblingsForChatItem({ chatItem })
      .questionChatItemNode?.children;
    // With 3 AIs desired and 2 answers below the question, 1 is awaited; with 4 answers the result
    // is 0, not -1. If the thread has no question node, all 3 are awaited.
    return Math.max(
      (order?.numMachinesDesired ?? 0) - (answers?.filter(({ data }) => isInsight(data)).length ?? 0),
      0,
    );
  });
  // Counts the answers of the whole chat, not just of this thread, and only while an active order
  // has asked for experts. Its one use is to set off the effect below.
  const insights = useCountInChat(
    chatRef,
    isActive && Boolean(order.numFulfilledOffersRequested),
    (chat) => chat?.getProcessedChatItems().filter(isInsight).length ?? 0,
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: each new answer in the chat may have moved the order on
  useEffect(() => {
    if (orderId) dispatch(orderActions.getOrder({ orderId }));
  }, [orderId, insights, dispatch]);
  return { order, awaitedMachines };
};

/** A synthesis that arrives before all its answers have, or by a push, means that the chat has missed something. */
const useRefreshOnArrival = (item: ChatItem, awaitedMachines: number) => {
  const dispatch = useDispatch();
  const [{ chatUuid, fromPushNotification }] = useState(item);
  const awaited = useSyncedRef(awaitedMachines);
  // Remembers whether there was text before. An item that starts out with its text, or has it
  // edited later, is no arrival.
  const before = useRef(item.message);
  useEffect(() => {
    const hasArrived = !before.current && item.message;
    before.current = item.message;
    if (!hasArrived || !chatUuid) return;
    const timer = setTimeout(() => {
      // Read through the ref after the delay, so answers that came in meanwhile count: 1 awaited
      // on arrival and 0 three seconds later means no refresh, unless a push brought the item.
      if (awaited.current > 0 || fromPushNotification) dispatch(chatActions.refreshChat({ chatUuid }));
    }, REFRESH_DELAY);
    return () => clearTimeout(timer);
  }, [item.message, chatUuid, fromPushNotification, awaited, dispatch]);
};

/** What all answers to a question come to; until that is written, whom it waits for. */
export const ChatItemMessageSynthesis = ({
  item,
  chatRef,
  contextIsrl,
  renderReducedSize: isReduced,
}: ContentProps) => {
  const theme = useTheme();
  const { order, awaitedMachines } = useOrderProgress(item, chatRef);
  // Called for its fetch; the question itself isn't drawn here.
  useQuestion(item, contextIsrl);
  useRefreshOnArrival(item, awaitedMachines);

  // -1 stands for no score, which leaves the card its default bar. A score of 0 is a real one and
  // gets a colour.
  const score = QuestionSynthesis.getScore({ text: item.message ?? undefined }) ?? -1;
  return (
    <ContentCard
      label={t('synthesis')}
      barColor={score >= 0 ? getColor(theme, score, SYNTHESIS_TAG_MAX_SCORE) : undefined}
      isReduced={isReduced}
    >
      {item.message ? (
        <BodyText isReduced={isReduced} enableMarkdownParsing>
          {item.message}
        </BodyText>
      ) : (
        <Waiting type={sizesOf(isReduced).body}>{waitingLine(order, awaitedMachines)}</Waiting>
      )}
    </ContentCard>
  );
};
