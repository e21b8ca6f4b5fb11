import type { ServiceError } from '@/base/apiErrors';
import { fill, t } from '@/base/strings';
import { impactSummaryActions } from '@/domain/economy/actions';
import { getImpactNet } from '@/domain/economy/selectors';
import { orderActions, type Purchase } from '@/domain/orders/actions';
import { createImpactXmlTag } from '@/models/markup/write';
import { loggedIn } from '@/runtime/auth/selectors';
import { getDetailPanel, hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import { StoreSingletons, storeDispatch } from '@/runtime/store/handles';
import { hideError, showError, showFailure, showSuccess } from '@/ui/overlay/failures';

interface Options {
  /** By then the balance holds what was bought. */
  onSuccess?(): void;
  onFailure?(errors: ServiceError[]): void;
  onEnd?(): void;
  /** In place of the toast that tells the new balance; false for none. */
  successTitle?(): string | false | undefined;
}

const state = () => StoreSingletons.store?.getState() ?? {};
const knownBalance = () => getImpactNet(state());

/** Where it is as before, the service has only answered an earlier try, whose answer was lost. */
const tellBalance = (before: number) => {
  const amount = knownBalance();
  const message = amount === before ? 'purchase_impact_found_message' : 'purchase_impact_success_message';
  showSuccess('', fill(t(message), { '%impact': createImpactXmlTag({ amount }) }));
};

/** Buys what the card prompt has handed back, and tells the user how it went. */
export const purchaseImpact = (
  purchase: Purchase,
  { onSuccess, onFailure, onEnd, successTitle }: Options = {},
) => {
  const panel = getDetailPanel();
  const before = knownBalance();
  hideError();
  storeDispatch(showProgressBar(panel));
  let isAnswered = false;
  storeDispatch(
    orderActions.purchaseImpact({
      ...purchase,
      successCallback: () => {
        isAnswered = true;
        const title = successTitle?.();
        if (title) showSuccess('', title);
        const tell = () => title === undefined && tellBalance(before);
        storeDispatch(impactSummaryActions.incrementImpactSummaryData(purchase.amount));
        storeDispatch(
          impactSummaryActions.getImpactSummaryData({ successCallback: tell, failureCallback: tell }),
        );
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
        if (!isAnswered && loggedIn(state()))
          showError(t('purchase_impact_busy_title'), t('purchase_impact_busy_desc'));
        onEnd?.();
      },
    }),
  );
};
