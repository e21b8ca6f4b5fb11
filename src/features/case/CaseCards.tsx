/*
 * Binds each prompt name of a case to its component and options inside one `PromptRouter`. The
 * state lives with the caller: facts, solving and gift come in as hook results, and the caller's
 * ref is what the cards use to switch to one another. A press in the chat first updates the gift
 * state and may then open the report card for that answer. The height the router settles on is
 * reported upwards, where the page is fitted to it.
 */
import { useIsFocused } from '@react-navigation/native';
import type { RefObject } from 'react';
import { StyleSheet } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { t } from '@/base/strings';
import { itemSelectors } from '@/domain/access/selectors';
import { chatSelectors } from '@/domain/chats/selectors';
import { insightReportActions } from '@/domain/insights/actions';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { orderSelectors } from '@/domain/orders/selectors';
import { AnswerCardNotch } from '@/features/answering/offer/AnswerCardNotch';
import { SolveCaseAnswerPrompt } from '@/features/answering/SolveCaseAnswerPrompt';
import { ChatView } from '@/features/chat/ChatView';
import { ChatWidget } from '@/features/chat/ChatWidget';
import type { ChatViewProps } from '@/features/chat/chatViewProps';
import { ChatItemInteractionType } from '@/features/chatItems/interactions';
import { CmePrompt } from '@/features/cme/CmePrompt';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { CreditCardPaymentPrompt } from '@/features/payments/CreditCardPaymentPrompt';
import { GiftPrompt } from '@/features/payments/GiftPrompt';
import { CasePrompt } from '@/features/prompts/casePrompts';
import { InsightReportPrompt } from '@/features/reports/InsightReportPrompt';
import { ReportPrompt } from '@/features/reports/ReportPrompt';
import { BenefitPrompt } from '@/features/summary/BenefitPrompt';
import { NextCasePromptWithHome } from '@/features/summary/NextCasePromptWithHome';
import { PackPrompt } from '@/features/training/PackPrompt';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { SolveStep } from '@/models/solveStep';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { activeNavigationService } from '@/navigation/service';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import type { AppState } from '@/runtime/store/state';
import { ButtonClass } from '@/ui/button/buttonClasses';
import { CardViewNotch } from '@/ui/card/CardViewNotch';
import { CardPosition } from '@/ui/card/position';
import { useWindowHeight } from '@/ui/hooks/sizes';
import { Prompt, PromptRouter } from '@/ui/prompt/PromptRouter';
import type { CardOptions, PromptRouterHandle } from '@/ui/prompt/promptTypes';
import { useTheme } from '@/ui/theme/useTheme';
import type { CaseProps } from './caseRoute';
import { useCardRules } from './useCardRules';
import { CASE_BODY_SOURCE, type CaseFacts } from './useCaseFacts';
import type { useGift } from './useGift';
import type { useSolving } from './useSolving';

const styles = StyleSheet.create({
  flush: { paddingHorizontal: 0, paddingBottom: 0 },
  filling: { flexGrow: 1 },
  chat: { flexShrink: 1 },
});

/**
 * Kept outside the component, so the chat card gets the same options object on each render. The
 * null companion stands against the router's own, which is the button that opens this very chat.
 */
const CHAT_CARD: CardOptions = {
  notch: () => <CardViewNotch withDefaultNotch />,
  companion: null,
  initialCardPosition: CardPosition.Middle,
  hideOnCardPositionBottom: true,
  contentContainerStyle: [styles.flush, styles.filling],
};

/** Asks for the whole window, and takes what the card gives. */
const CardChat = (props: ChatViewProps) => (
  <ChatView {...props} autoFocus={false} style={[styles.chat, { height: useWindowHeight() }]} />
);

/**
 * A component of its own, so that a change in the number of new items renders the button again and
 * not all the cards. It is only rendered with a chat, so the selector has a uuid to work with.
 */
const ChatButton = ({ chatUuid, onPress }: { chatUuid: string; onPress(): void }) => (
  <ChatWidget
    newItemsCount={useSelector((state: AppState) => chatSelectors.newChatItemsCount(state, { chatUuid }))}
    onPress={onPress}
  />
);

/**
 * Follows the props of `InsightReportPrompt`, so both kinds of report share one set of callbacks.
 * `answerIsrl` is optional because it only arrives as an override when the chat opens the card.
 */
type AnswerReportProps = Parameters<typeof InsightReportPrompt>[0] & { answerIsrl?: ISRL };

/** Of an answer in the chat, or else of the one whose flag was pressed among the collective's. */
const AnswerReport = ({ answerIsrl, ...props }: AnswerReportProps) => {
  // Read before the branch, since a hook may not depend on which report is shown. The key below
  // starts the form afresh for another answer, so a reason chosen for one is not carried over to
  // the next.
  const isInView = useIsFocused();
  return answerIsrl ? (
    <ReportPrompt
      key={isrlUtils.toString(answerIsrl)}
      contextIsrl={answerIsrl}
      onCancel={props.onCancel}
      onSuccess={props.onSuccess}
    />
  ) : (
    <InsightReportPrompt {...props} isInView={isInView} />
  );
};

/**
 * Returning false lets this stand at the end of the CME card's `shouldShow`: the card stays closed
 * and the alert says why.
 */
const refuseCme = () => {
  CvnAlertModal.alert(t('cme_profile_modal_title'), t('cme_profile_modal_body'), [
    { title: t('cancel'), type: ButtonClass.secondary, onPress: CvnAlertModal.dismiss },
    {
      title: t('cme_edit_my_profile'),
      type: ButtonClass.primary,
      onPress: () => {
        // The alert goes first, so that it does not stay on top of the profile screen.
        CvnAlertModal.dismiss();
        void activeNavigationService.navigate(NAVIGATOR_ROUTE_NAMES.EDIT_PROFILE_SCREEN);
      },
    },
  ]);
  return false;
};

/**
 * `gift` and `solving` must be the results the caller itself uses. A second call of either hook
 * here would have its own state, and the menu and the cards would then disagree.
 */
interface Props {
  route: CaseProps;
  router: RefObject<PromptRouterHandle | null>;
  facts: CaseFacts;
  solving: ReturnType<typeof useSolving>;
  gift: ReturnType<typeof useGift>;
  onCmeShown(): void;
  onHeightFinishedChanging(height: number): void;
}

/** The cards at the bottom of a case, one at a time. */
export const CaseCards = ({
  route,
  router,
  facts,
  solving,
  gift,
  onCmeShown,
  onHeightFinishedChanging,
}: Props) => {
  const { itemIsrl, packIsrl, chatItemIdToNavigateTo } = route;
  const { isFinishing, isQuestionGone } = solving;
  // Decides two things below: without a question the answer card gets the plain notch in place of
  // the one with offers, and the pack card is told that there is none.
  const hasQuestion = Boolean(solving.promptProps.question);
  // Needed for the report card alone. It clears the insight report in `onWillHide` and not in its
  // callbacks, so this also happens when the card is left without cancelling or sending.
  const dispatch = useDispatch();
  const { secondaryBackground } = useTheme().colors;
  const { SOLVE_ANONYMITY } = useFeatureFlags({ itemIsrl });
  // Spread into the router ahead of the height callback and the companion, so those two win over
  // rules of the same name.
  const rules = useCardRules(route, { router, facts, isFinishing, isQuestionGone, onCmeShown });
  // An item without chats gives undefined. Then there is neither a chat card nor a button for it,
  // and a switch to CHAT has no prompt to find.
  const chatUuid = useSelector((state: AppState) => itemSelectors.chatUuidsForItem(state, { itemIsrl })[0]);
  const orderIsrl = useSelector(
    (state: AppState) => orderSelectors.orderFromContextIsrl(state, { itemIsrl })?.isrl,
  );
  // Passed through `Boolean`, so a missing value counts as not eligible. The alert comes second in
  // the `||` and is therefore not raised for someone who is eligible.
  const isEligibleForCme = useSelector(myUserSelectors.isEligibleForCme);

  // The bare uuid, which the benefit and report cards take where others take the whole ISRL.
  const topLevelItemId = itemIsrl.objectUuid;
  const goBack = () => router.current?.switchToPrev();
  const openChat = () => router.current?.switchTo({ prompt: CasePrompt.CHAT });
  // Shared by several cards. The answer card takes it only at GET_STARTED or with the
  // SOLVE_ANONYMITY flag; otherwise it spreads false, which adds no option.
  const withFoot = { bottomGrabHandleBackgroundColor: secondaryBackground };

  // The router's companion needs both a finished case and a chat: someone still solving gets no
  // chat button, even if the item already has a chat.
  return (
    <PromptRouter
      ref={router}
      {...rules}
      onHeightFinishedChanging={onHeightFinishedChanging}
      companion={facts.postSolve && chatUuid && <ChatButton chatUuid={chatUuid} onPress={openChat} />}
    >
      <Prompt
        name={CasePrompt.ANSWER}
        comp={<SolveCaseAnswerPrompt {...solving.promptProps} />}
        cardOptions={{
          // An offer is made for an answer.
          notch: () =>
            hasQuestion ? <AnswerCardNotch itemIsrl={itemIsrl} /> : <CardViewNotch withDefaultNotch />,
          cardMaxHeightMarginTop: 75,
          ...((facts.step === SolveStep.GET_STARTED || SOLVE_ANONYMITY) && withFoot),
        }}
      />
      <Prompt
        name={CasePrompt.BENEFIT}
        comp={<BenefitPrompt orderIsrl={orderIsrl} topLevelItemId={topLevelItemId} onSubmit={openChat} />}
        cardOptions={{ hideOnCardPositionBottom: true }}
      />
      {chatUuid && (
        <Prompt
          name={CasePrompt.CHAT}
          comp={
            <CardChat
              {...{ chatUuid, chatItemIdToNavigateTo }}
              contextIsrl={itemIsrl}
              onChatItemInteraction={(interaction) => {
                // The gift hook gets each interaction, whatever its type, and before any switch of
                // cards, so its state is set when a card opens.
                gift.onChatItemInteraction(interaction);
                // Chained with `?.` because an interaction may have no chat item, and a chat item
                // need not be an answer.
                const answerIsrl = interaction.chatItem?.processedInstMsgData?.insightIsrl;
                // A report needs both the type and an insight. The override reaches `AnswerReport`
                // as a prop, which then shows `ReportPrompt`; opened without it, the same card
                // reports what was flagged in the collective.
                if (interaction.interactionType === ChatItemInteractionType.REPORT && answerIsrl)
                  router.current?.switchTo({ prompt: CasePrompt.REPORT, propOverrides: { answerIsrl } });
              }}
            />
          }
          cardOptions={CHAT_CARD}
        />
      )}
      <Prompt
        name={CasePrompt.NEXT}
        comp={<NextCasePromptWithHome _containerName={CASE_BODY_SOURCE} />}
        cardOptions={{ isDraggable: true }}
      />
      <Prompt
        name={CasePrompt.PACK}
        comp={
          <PackPrompt
            {...{ itemIsrl, packIsrl, hasQuestion }}
            postSolve={facts.postSolve || isFinishing}
            onSubmit={() => router.current?.switchTo({ prompt: CasePrompt.ANSWER })}
          />
        }
      />
      <Prompt
        name={CasePrompt.REPORT}
        comp={AnswerReport}
        compProps={{
          topLevelItemId,
          onCancel: goBack,
          onSuccess: () => router.current?.switchToPrev({ from: CasePrompt.REPORT }),
        }}
        onWillHide={() => dispatch(insightReportActions.clearInsightReportAction())}
      />
      <Prompt
        name={CasePrompt.GIFT}
        // What was typed about one answer must not go with another.
        comp={<GiftPrompt key={isrlUtils.toString(gift.promptProps.contextIsrl)} {...gift.promptProps} />}
        cardOptions={{ ...withFoot, contentContainerStyle: styles.flush }}
      />
      <Prompt name={CasePrompt.CREDIT_CARD} comp={CreditCardPaymentPrompt} />
      <Prompt
        name={CasePrompt.CME}
        comp={
          facts.cmeCredit && (
            <CmePrompt
              cmeCredit={facts.cmeCredit}
              promptRouterRef={router}
              onCancel={goBack}
              onSuccess={() => router.current?.switchToPrev({ from: CasePrompt.CME, onDidShow: onCmeShown })}
            />
          )
        }
        cardOptions={{ ...withFoot, hideOnCardPositionBottom: true }}
        shouldShow={() => Boolean(isEligibleForCme) || refuseCme()}
      />
    </PromptRouter>
  );
};
