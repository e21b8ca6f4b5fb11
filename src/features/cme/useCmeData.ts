import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { useDispatch } from 'react-redux';
import { cmeActions } from '@/domain/cme/actions';
import { dismissAll, getDetailPanel, hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import { useRunning } from '@/ui/hooks/useRunning';
import { useStableCallback } from '@/ui/hooks/useStableCallback';

/** Fetches the tallies and the list each time that they come into view, and the list when its filters change. */
export const useCmeData = (feedName: string) => {
  const dispatch = useDispatch();
  const isFocused = useIsFocused();
  const [isPulled = false, beginPull] = useRunning();
  const [hasFailed, setHasFailed] = useState(false);

  /** Shows the progress bar, and gives what hides it again. */
  const progress = useStableCallback(() => {
    dispatch(showProgressBar(getDetailPanel()));
    return () => void dispatch(hideProgressBar(getDetailPanel()));
  });

  useEffect(() => {
    if (!isFocused) return;
    const failureCallback = () => setHasFailed(true);
    dispatch(cmeActions.getUserCmeSummary({ failureCallback, alwaysCallback: progress() }));
    return () => void dispatch(dismissAll(getDetailPanel()));
  }, [isFocused, dispatch, progress]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the workflow reads the filters behind the name itself
  useEffect(() => {
    if (isFocused) dispatch(cmeActions.getCurrentCmeFeed({ alwaysCallback: progress() }));
  }, [isFocused, feedName, dispatch, progress]);

  useEffect(() => () => void dispatch(cmeActions.setFeedFilters({ feedFilters: null })), [dispatch]);

  const pull = () => {
    const hide = progress();
    const endPull = beginPull(true);
    const end = () => {
      hide();
      endPull();
    };
    dispatch(
      cmeActions.getUserCmeSummary({
        alwaysCallback: () => dispatch(cmeActions.getCurrentCmeFeed({ alwaysCallback: end })),
      }),
    );
  };
  return { isPulled, pull, hasFailed };
};
