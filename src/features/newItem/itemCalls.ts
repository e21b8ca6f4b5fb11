/*
 * Turns callback-style item requests into promises and shows a progress bar while they run. Each
 * exported function builds its request from the three callbacks that `withProgress` hands it, then
 * takes the item out of the answer. A failed request resolves to `undefined` instead of rejecting,
 * so callers test the result and need no `catch`.
 */
import type { Dispatch } from '@reduxjs/toolkit';
import type { ServiceError } from '@/base/apiErrors';
import { type StringKey, t } from '@/base/strings';
import { itemActions } from '@/domain/items/actions';
import type { Agent } from '@/models/agent';
import type { ISRL } from '@/models/isrl';
import type { Item } from '@/models/item';
import { getDetailPanel, hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import { showError } from '@/ui/overlay/failures';

/** Gives nothing where the call has failed, which the user has then been told. */
const withProgress = <Result>(
  dispatch: Dispatch,
  [title, desc]: [StringKey, StringKey],
  request: (callbacks: {
    successCallback(result: Result): void;
    failureCallback(failure: { errors: ServiceError[] }): void;
    alwaysCallback(): void;
  }) => Parameters<Dispatch>[0],
) =>
  new Promise<Result | undefined>((resolve) => {
    dispatch(showProgressBar(getDetailPanel()));
    dispatch(
      request({
        successCallback: resolve,
        // Only the first error is shown. An empty list leaves `error` undefined, and then, as with
        // an empty title or text, the generic strings step in.
        failureCallback: ({ errors: [error] }) => showError(error?.title || t(title), error?.desc || t(desc)),
        alwaysCallback: () => {
          dispatch(hideProgressBar(getDetailPanel()));
          // Settles the promise after a failure. Where `successCallback` has already resolved it,
          // this changes nothing, as a promise keeps its first result.
          resolve(undefined);
        },
      }),
    );
  });

interface Wanted {
  recipients: readonly Agent[];
  createIfNone: boolean;
  title?: string;
}

export const getOrCreateItemWithProgress = async (dispatch: Dispatch, wanted: Wanted) => {
  const { recipients, createIfNone, title } = wanted;
  const answer = await withProgress<{ item: Item | null }>(
    dispatch,
    ['start_new_item_generic_error_title', 'start_new_item_generic_error_desc'],
    (callbacks) =>
      itemActions.getOrCreateItem({
        ...callbacks,
        collaboratingAgentIsrls: recipients.map(({ isrl }) => isrl),
        createIfNone,
        autoAddDefaultAgents: true,
        initialNoteData: title ? { title } : undefined,
      }),
  );
  // A null item becomes `undefined` as well, so callers can't tell "none found" from a failed
  // call.
  return answer?.item ?? undefined;
};

export const getItemWithProgress = async (dispatch: Dispatch, itemIsrl: ISRL) => {
  const answer = await withProgress<{ item: Item }>(
    dispatch,
    ['get_item_generic_error_title', 'get_item_generic_error_desc'],
    (callbacks) => itemActions.getItem({ ...callbacks, itemIsrl }),
  );
  return answer?.item;
};
