import { useFocusEffect } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { useDispatch } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { HOME } from '@/base/analyticsEvents';
import { homeActions } from '@/domain/home/actions';
import { useOnReturn } from '@/features/feeds/useOnReturn';
import { dismissAll, showProgressBar } from '@/runtime/progress/actions';
import { useStableCallback } from '@/ui/hooks/useStableCallback';

/** Fetches all at first and on a pull, the recommendations on each return, and the list when its filters change. */
export const useHomeData = (feedName: string) => {
  const dispatch = useDispatch();
  const [isPulled, setIsPulled] = useState(false);
  const isRefreshing = useRef(false);
  const fetchedName = useRef(feedName);

  const refresh = useStableCallback(() => {
    isRefreshing.current = true;
    dispatch(showProgressBar());
    const alwaysCallback = () => {
      dispatch(dismissAll());
      setIsPulled(false);
      isRefreshing.current = false;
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
    setTimeout(() => isRefreshing.current || dispatch(homeActions.getHomeRecommendationsFeed())),
  );

  const pull = () => {
    if (isRefreshing.current) return;
    setIsPulled(true);
    refresh();
  };
  return { isPulled, pull };
};
