import type { ServiceError } from '@/base/apiErrors';
import { fill, t } from '@/base/strings';
import { impactSummaryActions } from '@/domain/economy/actions';
import { getImpactNet } from '@/domain/economy/selectors';
import { orderActions, type Purchase } from '@/domain/orders/actions';
import { createImpactXmlTag } from '@/models/markup/write';
import { getDetailPanel, hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import { StoreSingletons, storeDispatch } from '@/runtime/store/handles';
import { hideError, showFailure, showSuccess } from '@/ui/overlay/failures';

interface Options {
  /** By then the balance holds what was bought. */
  onSuccess?(): void;
  onFailure?(errors: ServiceError[]): void;
  onEnd?(): void;
  /** In place of the toast that tells the new balance; false for none. */
  successTitle?(): string | false | undefined;
}

const knownBalance = () => getImpactNet(StoreSingletons.store?.getState() ?? {});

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
  storeDispatch(
    orderActions.purchaseImpact({
      ...purchase,
      successCallback: () => {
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
        showFailure(errors);
        onFailure?.(errors);
      },
      alwaysCallback: () => {
        storeDispatch(hideProgressBar(panel));
        onEnd?.();
      },
    }),
  );
};
