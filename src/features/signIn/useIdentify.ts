import type { UnknownAction } from '@reduxjs/toolkit';
import { useDispatch } from 'react-redux';
import { type FailureFirst, onFailure } from '@/runtime/callbacks';
import { useStateAndRef } from '@/ui/hooks/state';
import { Keyboard } from '@/ui/keyboard/CvnKeyboardProvider';
import { hideError, showFailure } from '@/ui/overlay/failures';
import { useLeaving } from './useLeaving';

/** Asks for a code, one request at a time. What was typed stays, whatever becomes of the request. */
export const useIdentify = () => {
  const dispatch = useDispatch();
  const [isBusy, setIsBusy, isBusyRef] = useStateAndRef(false);
  useLeaving(isBusy);

  const identify = (createAction: (...callbacks: FailureFirst<unknown>) => UnknownAction) => {
    if (isBusyRef.current) return;
    hideError();
    setIsBusy(true);
    dispatch(
      createAction(onFailure(showFailure), undefined, () => {
        setIsBusy(false);
        Keyboard.dismiss();
      }),
    );
  };
  return { isBusy, identify };
};
