import { useNavigation } from '@react-navigation/native';
import { type RefObject, useEffect, useRef } from 'react';
import { useSelector } from 'react-redux';
import { ClassId } from '@/base/enums';
import { fill, t } from '@/base/strings';
import { userForId } from '@/domain/agents/selectors';
import { ItemOrderPrompt } from '@/features/ordering/ItemOrderPrompt';
import type { ItemOrderProps } from '@/features/ordering/itemOrderProps';
import { CreditCardPaymentPrompt } from '@/features/payments/CreditCardPaymentPrompt';
import { GiftPrompt, type GiftPromptProps, giftPromptStyles } from '@/features/payments/GiftPrompt';
import type { CaseWorkspaceValue } from '@/features/prompts/CaseWorkspaceContext';
import { CasePrompt } from '@/features/prompts/casePrompts';
import { ReportPrompt } from '@/features/reports/ReportPrompt';
import { BenefitPrompt } from '@/features/summary/BenefitPrompt';
import { type AnyIsrl, type ISRL, isrlUtils } from '@/models/isrl';
import { openCase } from '@/navigation/openCase';
import type { AppState } from '@/runtime/store/state';
import { Prompt, PromptRouter } from '@/ui/prompt/PromptRouter';
import type { PromptRouterHandle } from '@/ui/prompt/promptTypes';
import { useTheme } from '@/ui/theme/useTheme';
import { goBack } from './useRepair';
import type { useBenefitQuestion } from './workspaceEffects';

/** What the gift and the report are about. */
export type Aims = Partial<
  Record<'GIFT' | 'REPORT', { contextIsrl?: ISRL | null; gifteeIsrl?: ISRL | null }>
>;

interface Props extends Pick<CaseWorkspaceValue, 'setErrors'> {
  itemIsrl: ISRL;
  prompts: RefObject<PromptRouterHandle | null>;
  benefit: ReturnType<typeof useBenefitQuestion>;
  aims: Aims;
}

const FLUSH = { paddingHorizontal: 0, paddingBottom: 0 };

// The cards stay mounted while they are in the history: what was typed about one answer must not go with another.
const AnswerGift = (props: GiftPromptProps) => {
  const userId = isrlUtils.fromAny(props.gifteeIsrl)?.objectId;
  const name = useSelector((state: AppState) => userForId(state, { userId })?.fullName);
  const isForAnswer = isrlUtils.fromAny(props.contextIsrl)?.classId === ClassId.INSIGHT;
  return (
    <GiftPrompt
      key={isrlUtils.toString(props.contextIsrl)}
      {...props}
      title={t('insight_gift_prompt_title')}
      subtitle={isForAnswer ? fill(t('insight_gift_prompt_subtitle'), { '%s': name || t('anonymous') }) : ''}
      cancelButtonText={t('cancel')}
    />
  );
};

const Report = (props: Parameters<typeof ReportPrompt>[0]) => (
  <ReportPrompt key={isrlUtils.toString(props.contextIsrl)} {...props} />
);

/** By the time of a late answer, its sender may be ordering for another question. */
const Order = ({ asked, onOrderSuccess, ...props }: ItemOrderProps & { asked: RefObject<AnyIsrl> }) => {
  const { questionIsrl } = props;
  useEffect(() => {
    asked.current = questionIsrl;
  }, [asked, questionIsrl]);
  const succeed: typeof onOrderSuccess = (ordered) => {
    if (isrlUtils.isEqual(asked.current, questionIsrl)) onOrderSuccess?.(ordered);
  };
  return <ItemOrderPrompt key={isrlUtils.toString(questionIsrl)} {...props} onOrderSuccess={succeed} />;
};

/** The cards of the workspace. Whoever opens one says what it is about. */
export const WorkspacePrompts = ({ itemIsrl, prompts, setErrors, benefit, aims }: Props) => {
  const theme = useTheme();
  const navigation = useNavigation();
  const asked = useRef<AnyIsrl>(undefined);
  const back = () => goBack(prompts);
  const backFrom = (prompt: CasePrompt) => () => goBack(prompts, prompt);
  const overBackdrop = {
    backgroundOverlayColor: theme.colors.backgroundOverlay,
    onBackgroundOverlayPress: back,
  };

  const openOrdered = (ordered: AnyIsrl) => {
    goBack(prompts, CasePrompt.ITEM_ORDER);
    // Whoever got tired of waiting is at something else by now, and finds the new case in the thread.
    if (isrlUtils.isEqual(ordered, itemIsrl) || !navigation.isFocused()) return;
    void openCase({
      createNewItem: false,
      itemIsrlStr: isrlUtils.toString(ordered) || null,
      refreshData: true,
    });
  };

  return (
    <PromptRouter ref={prompts}>
      <Prompt
        name={CasePrompt.ITEM_ORDER}
        comp={Order}
        compProps={{
          asked,
          onCancel: back,
          onErrors: ({ errors }) => setErrors(errors),
          onOrderSuccess: ({ itemIsrl: ordered }) => openOrdered(ordered),
        }}
        cardOptions={{
          ...overBackdrop,
          'aria-label': t('request_experts'),
          contentContainerStyle: FLUSH,
          bottomGrabHandleBackgroundColor: theme.colors.primaryBackground,
        }}
      />
      <Prompt
        name={CasePrompt.BENEFIT}
        comp={BenefitPrompt}
        compProps={{
          orderIsrl: benefit.orderIsrl,
          topLevelItemId: itemIsrl.objectUuid,
          onSubmit: () => {
            benefit.onSubmit();
            goBack(prompts, CasePrompt.BENEFIT);
          },
        }}
        onDidHide={benefit.onDidHide}
        // The answers can be read above it first.
        cardOptions={{ hideOnCardPositionBottom: true }}
      />
      <Prompt
        name={CasePrompt.CREDIT_CARD}
        comp={CreditCardPaymentPrompt}
        cardOptions={{ ...overBackdrop, 'aria-label': t('credit_card_payment_prompt_title') }}
      />
      <Prompt
        name={CasePrompt.REPORT}
        comp={Report}
        compProps={{ ...aims.REPORT, onCancel: back, onSuccess: backFrom(CasePrompt.REPORT) }}
        cardOptions={{ ...overBackdrop, 'aria-label': t('report') }}
      />
      <Prompt
        name={CasePrompt.GIFT}
        comp={AnswerGift}
        compProps={{
          ...aims.GIFT,
          itemIsrl,
          onCancel: back,
          onSuccess: backFrom(CasePrompt.GIFT),
          onFailure: ({ amount, errors }) =>
            setErrors(errors.map((error) => ({ ...error, impactCost: amount }))),
        }}
        cardOptions={{
          contentContainerStyle: FLUSH,
          bottomGrabHandleBackgroundColor: giftPromptStyles(theme).anonymityRow.backgroundColor,
        }}
      />
    </PromptRouter>
  );
};
