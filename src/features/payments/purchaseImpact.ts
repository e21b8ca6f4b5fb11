import type { ServiceError } from '@/base/apiErrors';
import { fill, t } from '@/base/strings';
import { impactSummaryActions } from '@/domain/economy/actions';
import { getImpactNet, getImpactTotals } from '@/domain/economy/selectors';
import { orderActions, type Purchase } from '@/domain/orders/actions';
import { createImpactXmlTag } from '@/models/markup/write';
import { loggedIn } from '@/runtime/auth/selectors';
import { getDetailPanel, hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import { storeDispatch, storeState } from '@/runtime/store/handles';
import { hideError, showError, showFailure, showSuccess } from '@/ui/overlay/failures';

interface Options {
  /** By then the balance holds what was bought. */
  onSuccess?(): void;
  onFailure?(errors: ServiceError[]): void;
  onEnd?(): void;
  /** In place of the toast that tells the new balance; false for none. */
  successTitle?(): string | false | undefined;
}

const knownBalance = () => getImpactNet(storeState());

const tellBalance = (wasFound?: boolean) => {
  const message = wasFound ? 'purchase_impact_found_message' : 'purchase_impact_success_message';
  showSuccess('', fill(t(message), { '%impact': createImpactXmlTag({ amount: knownBalance() }) }));
};

/** Buys what the card prompt has handed back, and tells the user how it went. */
export const purchaseImpact = (
  purchase: Purchase,
  { onSuccess, onFailure, onEnd, successTitle }: Options = {},
) => {
  const panel = getDetailPanel();
  hideError();
  storeDispatch(showProgressBar(panel));
  let isAnswered = false;
  storeDispatch(
    orderActions.purchaseImpact({
      ...purchase,
      successCallback: ({ wasFound }) => {
        isAnswered = true;
        purchase.onPaid?.();
        const title = successTitle?.();
        if (title) showSuccess('', title);
        if (!wasFound) storeDispatch(impactSummaryActions.incrementImpactSummaryData(purchase.amount));
        const tell = () => title === undefined && tellBalance(wasFound);
        // Whoever hears nothing for long would buy once more: only what the service alone knows is waited for.
        const mustAsk = wasFound || !getImpactTotals(storeState());
        const whenKnown = mustAsk && { successCallback: tell, failureCallback: tell };
        storeDispatch(impactSummaryActions.getImpactSummaryData({ ...whenKnown }));
        if (!mustAsk) tell();
        onSuccess?.();
      },
      failureCallback: ({ errors }) => {
        isAnswered = true;
        showFailure(errors);
        onFailure?.(errors);
      },
      alwaysCallback: () => {
        storeDispatch(hideProgressBar(panel));
        // Only one purchase is made at a time, so that nobody pays for a second one by pressing again.
        if (!isAnswered && loggedIn(storeState()))
          showError(t('purchase_impact_busy_title'), t('purchase_impact_busy_desc'));
        onEnd?.();
      },
    }),
  );
};
