/*
 * Carries a redemption from the press to its outcome. redeem sends the survey's answers with the
 * credit and the price known here; success goes to the caller, while a failure fetches the credit
 * again and then either offers Impact for sale or shows the errors. The purchase is a detour
 * through the prompt router that leads back to the previous prompt, whether it succeeds or is
 * cancelled. It does not redeem anything by itself, so the user has to press again afterwards.
 */
import { type RefObject, useRef } from 'react';
import { useDispatch } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { CME_REDEMPTION_COMPLETED } from '@/base/analyticsEvents';
import { CVN_ERROR_CODE, type ServiceError } from '@/base/apiErrors';
import { Currency } from '@/base/enums';
import { precisionRound } from '@/base/numbers';
import { fill, t } from '@/base/strings';
import { type CmeAnswers, cmeActions } from '@/domain/cme/actions';
import type { Purchase } from '@/domain/orders/actions';
import { formatCount } from '@/features/feeds/entryRules';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { purchaseImpact } from '@/features/payments/purchaseImpact';
import { CasePrompt } from '@/features/prompts/casePrompts';
import type { CmeCredit } from '@/models/cme';
import { getDetailPanel, hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import { hideError, showFailure } from '@/ui/overlay/failures';
import type { PromptRouterHandle } from '@/ui/prompt/promptTypes';

export interface RedemptionProps {
  cmeCredit: CmeCredit;
  onSuccess?(): void;
  promptRouterRef: RefObject<PromptRouterHandle | null>;
}

/** Pays for a credit in Impact, and leads to buying some where there is too little. */
export const useRedemption = ({ cmeCredit, onSuccess, promptRouterRef: router }: RedemptionProps) => {
  const dispatch = useDispatch();
  const { IMPACT_PURCHASE } = useFeatureFlags();
  // A ref and not state, because it changes at once: a second press that comes before the next
  // render already finds it true and returns. alwaysCallback releases it again.
  const isSending = useRef(false);
  // Undefined for a credit without an order. It is sent as it is in expectedPrice, while the
  // purchase subtitle falls back to 0.
  const price = cmeCredit.order?.price;

  const goBack = () => router.current?.switchToPrev();
  const offerPurchase = () =>
    router.current?.switchTo({
      prompt: CasePrompt.CREDIT_CARD,
      propOverrides: {
        subtitle: fill(t('purchase_bulk_impact_subtitle'), {
          '%d': formatCount(cmeCredit.credits),
          '%s': precisionRound({ number: price ?? 0 }),
        }),
        currency: Currency.USD,
        selectedCurrency: Currency.IMPACT,
        onCancel: goBack,
        onSuccess: (purchase: Purchase) =>
          purchaseImpact(purchase, {
            onSuccess: () => router.current?.switchToPrev({ from: CasePrompt.CREDIT_CARD }),
          }),
      },
    });

  const onFailure = ({ errors }: { errors: ServiceError[] }) => {
    // It may have gone through, and only its answer been lost; or the price is another one by now.
    dispatch(cmeActions.getCmeCredit({ contextIsrl: cmeCredit.contextIsrl }));
    // One such code among several errors is enough.
    const isShort = errors.some(({ code }) => code === CVN_ERROR_CODE.CME_ERR_7);
    // Read when the failure arrives, as the user may have moved to another prompt in the meantime,
    // which the offer would replace. With the flag on and the code present but another prompt up,
    // the errors are shown instead.
    const isStillHere = router.current?.curPrompt === CasePrompt.CME;
    if (IMPACT_PURCHASE && isShort && isStillHere) offerPurchase();
    else showFailure(errors);
  };

  const redeem = (answers: CmeAnswers) => {
    if (isSending.current) return;
    isSending.current = true;
    hideError();
    dispatch(showProgressBar(getDetailPanel()));
    track(CME_REDEMPTION_COMPLETED, ANALYTICS_ACTION_EVENTS.TRIGGERED);
    dispatch(
      cmeActions.submitCmeSurvey({
        ...answers,
        contextIsrl: cmeCredit.contextIsrl,
        cmeCredit,
        expectedPrice: price,
        currency: Currency.IMPACT,
        successCallback: onSuccess,
        failureCallback: onFailure,
        alwaysCallback: () => {
          isSending.current = false;
          dispatch(hideProgressBar(getDetailPanel()));
        },
      }),
    );
  };

  return { price, redeem, offerPurchase };
};
