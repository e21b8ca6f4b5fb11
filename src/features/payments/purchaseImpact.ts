import type { ServiceError } from '@/base/apiErrors';
import { fill, type StringKey, t } from '@/base/strings';
import { impactSummaryActions } from '@/domain/economy/actions';
import { getImpactTotals } from '@/domain/economy/selectors';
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

const knownTotals = () => getImpactTotals(StoreSingletons.store?.getState() ?? {});

const tellBalance = (message: StringKey) =>
  fill(t(message), { '%impact': createImpactXmlTag({ amount: knownTotals()?.net ?? 0 }) });

/** Buys what the card prompt has handed back, and tells the user how it went. */
export const purchaseImpact = (
  purchase: Purchase,
  { onSuccess, onFailure, onEnd, successTitle }: Options = {},
) => {
  const panel = getDetailPanel();
  hideError();
  storeDispatch(showProgressBar(panel));
  storeDispatch(
    orderActions.purchaseImpact({
      ...purchase,
      successCallback: () => {
        const before = knownTotals();
        storeDispatch(impactSummaryActions.incrementImpactSummaryData(purchase.amount));
        // The balance already held what was bought: this is the lost answer to an earlier try.
        const isOld = before !== undefined && before === knownTotals();
        storeDispatch(impactSummaryActions.getImpactSummaryData());
        const title = successTitle?.();
        if (title !== false)
          showSuccess(
            '',
            title ?? tellBalance(isOld ? 'purchase_impact_found_message' : 'purchase_impact_success_message'),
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
