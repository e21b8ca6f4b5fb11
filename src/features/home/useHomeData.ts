import { useFocusEffect } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { useDispatch } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { HOME } from '@/base/analyticsEvents';
import { homeActions } from '@/domain/home/actions';
import { useFeed } from '@/features/feeds/useFeed';
import { hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import { useOnReturn } from '@/ui/hooks/useOnReturn';
import { useRunning } from '@/ui/hooks/useRunning';
import { useStableCallback } from '@/ui/hooks/useStableCallback';

/**
 * Fetches all at first, on a pull, and on a return as long as there is no list; else a return fetches the
 * recommendations. Nobody has to wait for a call that hangs: the newest takes over.
 */
export const useHomeData = (feedName: string) => {
  const dispatch = useDispatch();
  const { items } = useFeed(feedName);
  const [isPulled = false, beginPull] = useRunning();
  const fetchedName = useRef(feedName);

  const refresh = useStableCallback((endPull?: () => void) => {
    dispatch(showProgressBar());
    const alwaysCallback = () => {
      dispatch(hideProgressBar());
      endPull?.();
    };
    dispatch(homeActions.refreshHomeData({ getImpactSummary: false, alwaysCallback }));
  });

  useEffect(() => refresh(), [refresh]);

  useEffect(() => {
    if (fetchedName.current !== feedName) dispatch(homeActions.getHomeProjectFeed());
    fetchedName.current = feedName;
  }, [feedName, dispatch]);

  useFocusEffect(useStableCallback(() => track(HOME, ANALYTICS_ACTION_EVENTS.VIEWED)));

  // A turn later, so that the tab is drawn first.
  useOnReturn(() =>
    setTimeout(() => (items ? dispatch(homeActions.getHomeRecommendationsFeed()) : refresh())),
  );

  return { isPulled, pull: () => refresh(beginPull(true)) };
};
