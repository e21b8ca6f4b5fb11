import type { UnknownAction } from '@reduxjs/toolkit';
import { useDispatch } from 'react-redux';
import { useStateAndRef } from '@/ui/hooks/state';
import { Keyboard } from '@/ui/keyboard/CvnKeyboardProvider';
import { hideError, showFailure } from '@/ui/overlay/failures';
import { useLeaving } from './useLeaving';

type Callbacks = [failure: typeof showFailure, success: undefined, always: () => void];

/** Asks for a code, one request at a time. What was typed stays, whatever becomes of the request. */
export const useIdentify = () => {
  const dispatch = useDispatch();
  const [isBusy, setIsBusy, isBusyRef] = useStateAndRef(false);
  useLeaving(isBusy);

  const identify = (createAction: (...callbacks: Callbacks) => UnknownAction) => {
    if (isBusyRef.current) return;
    hideError();
    setIsBusy(true);
    dispatch(
      createAction(showFailure, undefined, () => {
        setIsBusy(false);
        Keyboard.dismiss();
      }),
    );
  };
  return { isBusy, identify };
};
