import { useFocusEffect } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { useDispatch } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { HOME } from '@/base/analyticsEvents';
import { homeActions } from '@/domain/home/actions';
import { useFeed } from '@/features/feeds/useFeed';
import { dismissAll, hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import { useOnReturn } from '@/ui/hooks/useOnReturn';
import { useStableCallback } from '@/ui/hooks/useStableCallback';

/**
 * Fetches all at first, on a pull, and on a return as long as there is no list; else a return fetches the
 * recommendations. Nobody has to wait for a call that hangs: the newest takes over.
 */
export const useHomeData = (feedName: string) => {
  const dispatch = useDispatch();
  const { items } = useFeed(feedName);
  const [isPulled, setIsPulled] = useState(false);
  const running = useRef(0);
  const fetchedName = useRef(feedName);

  const refresh = useStableCallback(() => {
    running.current += 1;
    dispatch(showProgressBar());
    const alwaysCallback = () => {
      running.current -= 1;
      if (running.current > 0) return dispatch(hideProgressBar());
      dispatch(dismissAll());
      setIsPulled(false);
    };
    dispatch(homeActions.refreshHomeData({ getImpactSummary: false, alwaysCallback }));
  });

  useEffect(refresh, [refresh]);

  useEffect(() => {
    if (fetchedName.current !== feedName) dispatch(homeActions.getHomeProjectFeed());
    fetchedName.current = feedName;
  }, [feedName, dispatch]);

  useFocusEffect(useStableCallback(() => track(HOME, ANALYTICS_ACTION_EVENTS.VIEWED)));

  // A turn later, so that the tab is drawn first.
  useOnReturn(() =>
    setTimeout(() => (items ? dispatch(homeActions.getHomeRecommendationsFeed()) : refresh())),
  );

  const pull = () => {
    setIsPulled(true);
    refresh();
  };
  return { isPulled, pull };
};
