import { useNavigation, usePreventRemove } from '@react-navigation/native';
import { useEffect } from 'react';
import { useDispatch } from 'react-redux';
import { authActions } from '@/runtime/auth/actions';
import { useSyncedRef } from '@/ui/hooks/refs';

const stay = () => {};

/** Whoever leaves the screen gives up this attempt to sign in; while `isBusy`, the screen stays. */
export const useLeaving = (isBusy: boolean, onLeave?: () => void) => {
  const dispatch = useDispatch();
  const navigation = useNavigation();
  const latest = useSyncedRef({ isBusy, onLeave });
  usePreventRemove(isBusy, stay);
  useEffect(
    () =>
      navigation.addListener('beforeRemove', () => {
        if (latest.current.isBusy) return;
        latest.current.onLeave?.();
        dispatch(authActions.cancel());
      }),
    [navigation, dispatch, latest],
  );
};
