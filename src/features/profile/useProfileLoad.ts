import { useEffect } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import type { ServiceError } from '@/base/apiErrors';
import { DEFAULT_TRANSITION_ANIMATION_DURATION } from '@/base/constants';
import { profileActions } from '@/domain/profile/actions';
import { profileSelectors } from '@/domain/profile/selectors';
import { isOffline as selectIsOffline } from '@/runtime/store/connectivity';
import type { AppState } from '@/runtime/store/state';
import { useSyncedRef } from '@/ui/hooks/refs';
import { useOnReconnect } from '@/ui/hooks/useOnReconnect';
import { useOnReturn } from '@/ui/hooks/useOnReturn';

/** Fetches what a profile shows and gives the counts. A failure is told once the screen has slid in, if it is still there. */
export const useProfileLoad = (userId?: number, onFailure?: (error?: ServiceError) => void) => {
  const dispatch = useDispatch();
  const tell = useSyncedRef(onFailure);

  useEffect(() => {
    let isOpen = true;
    const failureCallback = ({ errors }: { errors?: ServiceError[] }) => {
      setTimeout(() => isOpen && tell.current?.(errors?.[0]), DEFAULT_TRANSITION_ANIMATION_DURATION);
    };
    dispatch(profileActions.getInfoForProfile({ userId, failureCallback }));
    return () => {
      isOpen = false;
      dispatch(profileActions.cancelProfileLoad());
    };
  }, [dispatch, userId, tell]);

  const stats = useSelector((state: AppState) => profileSelectors.getBasicStats(state, { userId }));
  // Where there is no network, these counts fail without a word. On a bad one they may hang.
  const isOffline = useSelector(selectIsOffline);
  const fetchStats = () =>
    isOffline || (userId && dispatch(profileActions.getBasicStats(userId, Boolean(stats))));
  useOnReconnect(() => stats || fetchStats());
  // A tab's page stays while its owner posts and answers.
  useOnReturn(fetchStats);
  return stats;
};
