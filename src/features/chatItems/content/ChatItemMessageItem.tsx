/*
 * Draws a card for a linked case, with a button that opens it. `useLinkedCase` sends the requests
 * for the case's title, order, question and synthesis; the title comes back through a callback
 * into local state, the rest is read from the store by `Progress`. That part is drawn for
 * collaborators with the feature flag on, while the requests go out regardless. A reduced card has
 * no button.
 */
import { useEffect, useState } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { ITEM_ENTER_METHOD } from '@/base/enums';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { inboxActions } from '@/domain/inbox/actions';
import { insightActions } from '@/domain/insights/actions';
import { insightSelectors } from '@/domain/insights/selectors';
import { marketActions, orderActions } from '@/domain/orders/actions';
import { orderSelectors } from '@/domain/orders/selectors';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { openCase } from '@/navigation/openCase';
import type { AppState } from '@/runtime/store/state';
import { DEFAULT_HIT_SLOP } from '@/ui/dimensions';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_LARGE } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import type { ContentProps } from '../contentProps';
import { itemStyles, sizesOf } from '../itemStyles';
import { Waiting } from '../Waiting';
import { BodyText, CardLabel, ContentCard } from './ContentCard';
import { progressLines } from './orderLines';

/** Fetches what is known of the linked case, and gives its title. By ids: a reaction to the card changes none. */
const useLinkedCase = (itemIsrlStr: string, questionId?: number | null, orderId?: number | null) => {
  const dispatch = useDispatch();
  const [title, setTitle] = useState<string>();
  useEffect(() => {
    // The isrl travels as a string because strings compare by value: a new but equal isrl object
    // on the item would otherwise start all requests again. It is parsed back here, and a string
    // that yields no isrl sends nothing.
    const itemIsrl = isrlUtils.fromAny(itemIsrlStr);
    if (!itemIsrl) return;
    dispatch(inboxActions.getInboxItemTitle({ itemIsrl, successCallback: (found) => setTitle(found.title) }));
    // With an order id the order itself is fetched; without one, the request goes by the case.
    dispatch(
      orderId ? orderActions.getOrder({ orderId }) : marketActions.fetchOrderRequestAction(itemIsrlStr),
    );
    // The title and the order are wanted for a case without a question too, so this exit has to
    // come after them.
    if (!questionId) return;
    dispatch(insightActions.getQuestion({ questionId }));
    dispatch(insightActions.getQuestionSynthesis({ contextIsrl: itemIsrl, questionId }));
  }, [itemIsrlStr, questionId, orderId, dispatch]);
  return title;
};

interface ProgressProps {
  contextIsrl?: ISRL | null;
  questionId?: number | null;
  /** A question that reads the same isn't shown again. */
  title?: string | null;
  isReduced?: boolean;
}

const Progress = ({ contextIsrl, questionId, title, isReduced }: ProgressProps) => {
  const { pending } = useStyles(itemStyles);
  // Without a question id both selectors below are skipped and give undefined, so their sections
  // stay away.
  const of = questionId ? { contextIsrl, questionId } : undefined;
  const question = useSelector((state: AppState) => of && insightSelectors.questionForId(state, of)?.title);
  const synthesis = useSelector((state: AppState) => of && insightSelectors.synthesisForQuestion(state, of));
  // Looked up by the case and not by an order id, so the lines of progress need no id from the
  // instruction.
  const order = useSelector((state: AppState) => orderSelectors.orderFromContextIsrl(state, { contextIsrl }));
  // The date of the synthesis goes into the line on what is done; while there is no synthesis,
  // that line has no date.
  const { done, waiting } = progressLines(order, synthesis?.createdAt?.getPrettyTimeStringSimple());

  // Label and text stand or fall together, so an empty text leaves no lone label behind.
  const section = (label: string, text?: string | null) =>
    text ? (
      <>
        <CardLabel isReduced={isReduced}>{label}</CardLabel>
        <BodyText isReduced={isReduced}>{text}</BodyText>
      </>
    ) : null;
  return (
    <>
      {question !== title && section(t('question'), question)}
      {section(t('synthesis'), synthesis?.text)}
      {done && (
        <BodyText isReduced={isReduced} style={pending}>
          {done}
        </BodyText>
      )}
      {waiting && <Waiting type={sizesOf(isReduced).body}>{waiting}</Waiting>}
    </>
  );
};

/** A card that leads to another case. */
export const ChatItemMessageItem = ({ item, facts, flags, renderReducedSize: isReduced }: ContentProps) => {
  const styles = useStyles(getStyles);
  const { itemIsrl, itemInstMsg } = item.processedInstMsgData ?? {};
  const itemIsrlStr = isrlUtils.toString(itemIsrl);
  const questionId = itemInstMsg?.data?.questionIsrl?.objectId;
  const orderId = itemInstMsg?.data?.orderIsrl?.objectId;
  // Keeps the message of the first render, so that a later change to the item's message doesn't
  // alter the title shown while the case's own is unknown.
  const [firstMessage] = useState(item.message);
  // `||` rather than `??`: an empty title falls back to the message as well.
  const title = useLinkedCase(itemIsrlStr, questionId, orderId) || firstMessage;

  // `void` drops the result, as nothing here waits for the case to open.
  const open = () =>
    void openCase({ itemIsrlStr, itemEnterMethod: ITEM_ENTER_METHOD.CHAT_ITEM, refreshData: true });
  return (
    <>
      <ContentCard label={t('item')} isReduced={isReduced}>
        <BodyText isReduced={isReduced}>{title}</BodyText>
        {flags.CHAT_ITEM_MESSAGE_ITEM_SHOW_QUESTION_AND_SYNTHESIS && facts.isCollaborator && (
          <Progress contextIsrl={itemIsrl} questionId={questionId} title={title} isReduced={isReduced} />
        )}
      </ContentCard>
      {!isReduced && (
        <CvnPressableOpacity hitSlop={DEFAULT_HIT_SLOP} onPress={open} style={styles.pill}>
          <Text type={TextClass.p5} isBold style={styles.pillText}>
            {t(orderId ? 'view_expert_discussion' : 'view_full_item')}
          </Text>
        </CvnPressableOpacity>
      )}
    </>
  );
};

const getStyles = ({ colors }: Theme, isDark: boolean) => ({
  pill: {
    alignSelf: 'flex-end' as const,
    paddingHorizontal: spacingScale[3],
    paddingVertical: 5,
    // An unread row has the pill's own colour.
    borderWidth: 1,
    borderColor: colors.primaryBackground,
    borderRadius: BORDER_RADIUS_LARGE,
    backgroundColor: isDark ? colors.blueDarkest : colors.blueLightest,
  },
  pillText: { color: isDark ? colors.white : colors.blueDarker },
});
