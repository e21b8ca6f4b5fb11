import { createCaseActions } from '@/domain/cases/actions';
import type { ISRL } from '@/models/isrl';
import { storeDispatch } from '@/runtime/store/handles';
import { showFailure } from '@/ui/overlay/failures';

/** Sends what was written for the case. What doesn't get through stays on the device, and is sent later. */
export const saveCase = (itemIsrl: ISRL) =>
  storeDispatch(
    createCaseActions.saveCase({ itemIsrl, failureCallback: ({ errors }) => showFailure(errors) }),
  );
