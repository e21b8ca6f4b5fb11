import { Keyboard } from 'react-native';
import { t } from '@/base/strings';
import { orderActions, type Posting, type PostingFailure } from '@/domain/orders/actions';
import type { CaseWorkspaceError } from '@/features/prompts/CaseWorkspaceContext';
import type { ISRL } from '@/models/isrl';
import { Item } from '@/models/item';
import { loggedIn } from '@/runtime/auth/selectors';
import { getDetailPanel, hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import { storeDispatch, storeState } from '@/runtime/store/handles';
import { showError, showFailure, showSuccess } from '@/ui/overlay/failures';
import type { ItemOrderProps } from './itemOrderProps';

/** The form as it was when Post was pressed: a retry may come after it has moved on, or has gone. */
interface Form extends Pick<ItemOrderProps, 'onItemCreated' | 'onOrderSuccess' | 'onErrors'> {
  /** Gives false when another posting runs. */
  lock(): boolean;
  unlock(): void;
  /** The form works on the new case from now on. */
  onMoved(itemIsrl?: ISRL): void;
  setWorkspaceErrors(errors: CaseWorkspaceError[]): void;
  /** Posts the same once more. */
  retry(): void;
}

const tellFailure = (posting: Posting, form: Form, { at, errors, preparedIsrl }: PostingFailure) => {
  // Of a text that was changed meanwhile, its author is being asked which one stays.
  if (at === 'saving' && errors.length === 0) return;
  const priced = errors.map((error) => ({ ...error, impactCost: posting.impactCost }));
  const repairable = (retryActionOrFn: () => void) =>
    priced.map((error) => ({
      ...error,
      retryActionOrFn,
      dismissAllPromptsOnHandled: true,
      showToastOnHandled: true,
    }));
  if (at === 'shortfall' && form.onErrors) return form.onErrors({ errors: repairable(form.retry) });
  showFailure(errors);
  if (at === 'balance' || at === 'newCase') form.onErrors?.({ errors: priced });
  if (at !== 'order') return;
  form.setWorkspaceErrors(repairable(() => void postOrder({ ...posting, preparedIsrl }, form)));
  Keyboard.dismiss();
};

/** Gives false when nothing was begun. */
export const postOrder = (posting: Posting, form: Form) => {
  if (!form.lock()) return false;
  const panel = getDetailPanel();
  let isTold = false;
  storeDispatch(showProgressBar(panel));
  storeDispatch(
    orderActions.postCase({
      ...posting,
      onItemCreated(created) {
        form.onItemCreated?.(created);
        form.onMoved(Item.isrl(created.item));
      },
      successCallback({ itemIsrl, wasFound }) {
        isTold = true;
        if (wasFound) showSuccess('', t('payment_found'));
        form.onOrderSuccess?.({ itemIsrl });
      },
      failureCallback(failure) {
        isTold = true;
        tellFailure(posting, form, failure);
      },
      alwaysCallback() {
        storeDispatch(hideProgressBar(panel));
        form.unlock();
        // Somebody has closed the form over an order that hangs, and opened it again.
        if (!isTold && loggedIn(storeState()))
          showError(t('item_order_busy_title'), t('item_order_busy_desc'));
      },
    }),
  );
  return true;
};
