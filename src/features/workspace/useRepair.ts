import { type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useSelector, useStore } from 'react-redux';
import { CVN_ERROR_CODE, isUnanswered, type ServiceError } from '@/base/apiErrors';
import { Currency } from '@/base/enums';
import { fill, t } from '@/base/strings';
import { getImpactNet } from '@/domain/economy/selectors';
import { orderActions, type Purchase } from '@/domain/orders/actions';
import { orderSelectors } from '@/domain/orders/selectors';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import type { CreditCardPaymentPromptProps } from '@/features/payments/CreditCardPaymentPrompt';
import { purchaseImpact } from '@/features/payments/purchaseImpact';
import type { CaseWorkspaceError } from '@/features/prompts/CaseWorkspaceContext';
import { CasePrompt } from '@/features/prompts/casePrompts';
import { createImpactXmlTag } from '@/models/markup/write';
import type { AppState } from '@/runtime/store/state';
import { useStateAndRef } from '@/ui/hooks/state';
import { Keyboard } from '@/ui/keyboard/CvnKeyboardProvider';
import { hideError, showFailure } from '@/ui/overlay/failures';
import type { PromptRouterHandle } from '@/ui/prompt/promptTypes';

const { MARKET_ERR_12: STALE_PRICE, MARKET_ERR_13: TOO_LITTLE_IMPACT } = CVN_ERROR_CODE;

export const goBack = (prompts: RefObject<PromptRouterHandle | null>, from?: CasePrompt) =>
  prompts.current?.switchToPrev({ useDefaultIfNone: false, from });

/** What Impact is being sold for. */
interface Sale {
  cost: number;
  goOn(): void;
}

/** Just what is lacking where a card can buy so little, else a choice of amounts. */
const amountToSell = (state: AppState, cost: number): CreditCardPaymentPromptProps => {
  const shortfall = cost - (getImpactNet(state) ?? 0);
  const minimum =
    orderSelectors.minCreditCardPurchase(state) / (orderSelectors.impactUsdExchange(state) || 1);
  if (shortfall > 0 && shortfall >= minimum) {
    return {
      subtitle: '',
      totalAmount: cost,
      defaultPaymentAmounts: null,
      canEditCustomAmount: false,
      useExistingBalance: true,
    };
  }
  return {
    subtitle: fill(t('purchase_impact_subtitle'), {
      '%impactCost': createImpactXmlTag({ amount: cost, noGradient: true }),
    }),
  };
};

const toastAfterPurchase = ({
  showToastOnHandled,
  toastDescOnHandled,
  retryActionOrFn,
}: CaseWorkspaceError) =>
  showToastOnHandled !== false &&
  (toastDescOnHandled ?? (retryActionOrFn && 'Impact purchase successful. Submitting request...'));

/** Holds the failures that are handed to the workspace, mends their cause, and runs the failed step again. */
export const useRepair = (prompts: RefObject<PromptRouterHandle | null>) => {
  const store = useStore<AppState>();
  const { IMPACT_PURCHASE } = useFeatureFlags();
  const [errors, setErrors] = useState<CaseWorkspaceError[]>();
  // A step is known by its cost. One that new prices did not help would otherwise be tried for ever.
  const repricedCost = useRef<number>(undefined);

  // A purchase may arrive when its card has been left and another order has opened one: it serves that order then.
  const [sale, setSale, saleNow] = useStateAndRef<Sale | undefined>(undefined);
  // It may also have been made although its answer was lost. The balance tells, and must not be filled twice.
  const [isInDoubt, setIsInDoubt] = useState(false);
  const isCovered = useSelector((state: AppState) => isInDoubt && sale && getImpactNet(state) >= sale.cost);
  const settleDoubt = useEffectEvent(() => {
    setIsInDoubt(false);
    if (prompts.current?.curPrompt !== CasePrompt.CREDIT_CARD) return;
    hideError();
    saleNow.current?.goOn();
  });
  useEffect(() => {
    if (isCovered) settleDoubt();
  }, [isCovered]);

  const retry = ({ retryActionOrFn: step }: CaseWorkspaceError) => {
    setErrors(undefined);
    if (typeof step === 'function') step();
    else if (step) store.dispatch(step);
  };

  const reprice = (error: CaseWorkspaceError) => {
    const cost = error.impactCost ?? 0;
    const hasFailedAgain = repricedCost.current === cost;
    repricedCost.current = hasFailedAgain ? undefined : cost;
    const giveUp = (first?: ServiceError) =>
      showFailure([{ title: error.title || first?.title, desc: error.desc || first?.desc }]);
    store.dispatch(
      orderActions.getOrderPricing({
        successCallback: () => (hasFailedAgain ? giveUp() : retry(error)),
        failureCallback: (failure) => giveUp(failure.errors[0]),
      }),
    );
  };

  const sellImpact = (error: CaseWorkspaceError) => {
    // Back in the order form, its terms may be changing or given up: nothing is ordered before Post is pressed again.
    const isWithdrawn = () =>
      error.dismissAllPromptsOnHandled &&
      prompts.current &&
      prompts.current.curPrompt !== CasePrompt.CREDIT_CARD;
    const cost = error.impactCost ?? 0;
    const goOn = () => {
      if (isWithdrawn()) return;
      setSale(undefined);
      retry(error);
      if (!error.dismissAllPromptsOnHandled) return goBack(prompts, CasePrompt.CREDIT_CARD);
      prompts.current?.resetHistory();
      prompts.current?.switchTo({});
    };
    const propOverrides: CreditCardPaymentPromptProps = {
      ...amountToSell(store.getState(), cost),
      title: t('purchase_impact_title'),
      selectedCurrency: Currency.IMPACT,
      cancelButtonText: t('back'),
      onCancel: () => {
        setErrors(undefined);
        goBack(prompts);
      },
      onSuccess: (purchase: Purchase) =>
        purchaseImpact(purchase, {
          successTitle: () => (isWithdrawn() ? undefined : toastAfterPurchase(error)),
          onSuccess: () => saleNow.current?.goOn(),
          onFailure: (errors) => isUnanswered(errors) && setIsInDoubt(true),
        }),
    };
    setSale({ cost, goOn });
    Keyboard.dismiss();
    prompts.current?.switchTo({ prompt: CasePrompt.CREDIT_CARD, propOverrides });
  };

  const examine = useEffectEvent((list: CaseWorkspaceError[], maySell: boolean) => {
    const stalePrice = list.find(({ code }) => code === STALE_PRICE);
    const shortfall = list.find(({ code }) => code === TOO_LITTLE_IMPACT);
    if (stalePrice) reprice(stalePrice);
    else if (shortfall && maySell) sellImpact(shortfall);
    else if (shortfall) showFailure([shortfall]);
  });
  useEffect(() => {
    if (errors) examine(errors, IMPACT_PURCHASE);
  }, [errors, IMPACT_PURCHASE]);

  return { errors, setErrors };
};
