import { useIsFocused } from '@react-navigation/native';
import { type RefObject, useEffect, useEffectEvent, useState } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS } from '@/base/analytics';
import { BENEFIT_PROMPT, CME_REDEMPTION_PROMPT, REPORT_PROMPT } from '@/base/analyticsEvents';
import { ITEM_ENTER_METHOD } from '@/base/enums';
import { orderNeedsBenefit } from '@/domain/economy/selectors';
import { insightReportActions } from '@/domain/insights/actions';
import { insightReportSelectors } from '@/domain/insights/selectors';
import { orderSelectors } from '@/domain/orders/selectors';
import { useChatInSight } from '@/features/chat/useChatInSight';
import { CasePrompt } from '@/features/prompts/casePrompts';
import { SolveStep } from '@/models/solveStep';
import type { AppState } from '@/runtime/store/state';
import { CardPosition } from '@/ui/card/position';
import type { PromptRouterHandle } from '@/ui/prompt/promptTypes';
import type { CaseProps } from './caseRoute';
import { _getDefaultPrompt } from './caseRules';
import { type CaseFacts, useCaseTracking } from './useCaseFacts';

const { ANSWER, BENEFIT, CHAT, CME, NEXT, PACK, REPORT } = CasePrompt;

const useWhen = (holds: boolean, act: () => void) => {
  const run = useEffectEvent(act);
  useEffect(() => {
    if (holds) run();
  }, [holds]);
};

interface Host {
  router: RefObject<PromptRouterHandle | null>;
  facts: CaseFacts;
  /** The last answer is in, and the service has yet to confirm the solve. */
  isFinishing: boolean;
  isQuestionGone: boolean;
  onCmeShown(): void;
}

/** Which card comes first, which ones the store calls up, and what follows one that is pulled down. */
export const useCardRules = ({ itemIsrl, packIsrl, itemEnterMethod }: CaseProps, host: Host) => {
  const { router, facts, isFinishing, isQuestionGone } = host;
  const trackCase = useCaseTracking(itemIsrl);
  const needsBenefit = useSelector((state: AppState) =>
    orderNeedsBenefit(state, { order: orderSelectors.orderFromContextIsrl(state, { itemIsrl }) }),
  );
  const dispatch = useDispatch();
  const isFocused = useIsFocused();
  const isReporting = useSelector(insightReportSelectors.showReportPrompt);
  // What was asked for before this case opened is about an answer of the case below.
  const [isOfOther, setIsOfOther] = useState(isReporting);
  if (isOfOther && !isReporting) setIsOfOther(false);
  const [current, onPromptChange] = useState<string>();
  useChatInSight(itemIsrl, current === CHAT);

  const defaultPrompt = _getDefaultPrompt({
    ...facts,
    isQuestionGone,
    step: isFinishing ? SolveStep.SOLVE_COMPLETED : facts.step,
    awaitsBenefit: needsBenefit && facts.isCreatorMe,
    isSolverFromPack: facts.isSolver && (Boolean(packIsrl) || itemEnterMethod === ITEM_ENTER_METHOD.PACK),
  });

  const callUp = (prompt: CasePrompt, event: string, onDidShow?: () => void) => {
    // Without what an earlier switch to this card was about.
    router.current?.switchTo({ prompt, propOverrides: {}, onDidShow });
    trackCase(event, ANALYTICS_ACTION_EVENTS.TRIGGERED);
  };
  const isAt = (prompt: CasePrompt) => router.current?.history.at(-1) === prompt;
  const leave = (prompt: CasePrompt) => {
    if (!isAt(prompt)) return;
    router.current?.resetHistory();
    router.current?.switchToDefault();
  };
  useWhen(true, () => router.current?.switchToDefault());
  // Nothing is left to answer, for one because somebody has done so on another device.
  useWhen((facts.isSolved && !isFinishing) || isQuestionGone, () => leave(ANSWER));
  // There is something to answer: its author has worded it anew, or the solve was begun on another device.
  useWhen(defaultPrompt === ANSWER, () => (isAt(NEXT) || isAt(PACK)) && router.current?.switchToDefault());
  useWhen(!needsBenefit, () => leave(BENEFIT));
  useWhen(needsBenefit, () => facts.isCollaboratorOrHigher && callUp(BENEFIT, BENEFIT_PROMPT));
  useWhen(isOfOther, () => dispatch(insightReportActions.clearInsightReportAction()));
  useWhen(isReporting && !isOfOther, () => isFocused && callUp(REPORT, REPORT_PROMPT));
  useWhen(itemEnterMethod === ITEM_ENTER_METHOD.CME && facts.mayRedeemCme && facts.postSolve, () =>
    callUp(CME, CME_REDEMPTION_PROMPT, host.onCmeShown),
  );

  const onPositionChange = (position: CardPosition) => {
    const cards = router.current;
    // A solver pulls the card down to read the findings.
    const isReading = !facts.postSolve && !isFinishing && cards?.curPrompt === defaultPrompt;
    if (!cards || position !== CardPosition.Bottom || isReading) return;
    if (cards.prevPrompt) cards.switchToPrev();
    else if (cards.curPrompt !== defaultPrompt) cards.switchToDefault();
    else cards.switchTo({ prompt: defaultPrompt === NEXT ? CHAT : NEXT });
  };

  return { defaultPrompt, onPromptChange, onPositionChange };
};
