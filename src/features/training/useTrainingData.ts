import { useEffect, useMemo, useState } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import type { ServiceError } from '@/base/apiErrors';
import { getToday } from '@/base/dates';
import { LoadingStatus } from '@/base/enums';
import { getVlms, packActions } from '@/domain/packs/actions';
import { packSelectors } from '@/domain/packs/selectors';
import { trainingSelectors } from '@/domain/packs/trainingSelectors';
import { hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import { isOffline as selectIsOffline } from '@/runtime/store/connectivity';
import type { AppState } from '@/runtime/store/state';
import { useOnReturn } from '@/ui/hooks/useOnReturn';
import { useRunning } from '@/ui/hooks/useRunning';
import { useStableCallback } from '@/ui/hooks/useStableCallback';
import { alertFailure } from '@/ui/overlay/failures';
import { useAppStateStatus } from '@/ui/theme/useAppStateStatus';
import { rangeOfDay } from './trainingDays';

const tell = ({ errors }: { errors?: ServiceError[] }) => alertFailure(errors);

/** Whoever was at today's cases, and comes back after midnight, is at those of the new day. */
const useDay = () => {
  const [today, setToday] = useState(() => getToday({ useUtc: false }));
  const [day, setDay] = useState(today);
  const followToday = useStableCallback(() => {
    const now = getToday({ useUtc: false });
    if (now <= today) return;
    setToday(now);
    if (Number(day) === Number(today)) setDay(now);
  });
  const appState = useAppStateStatus();
  // biome-ignore lint/correctness/useExhaustiveDependencies: whenever the app comes back
  useEffect(followToday, [appState, followToday]);
  useOnReturn(followToday);
  return [day, setDay] as const;
};

/** The cases of the day that is shown, and the packs. Each is unset while placeholders stand for it. */
export const useTrainingData = () => {
  const dispatch = useDispatch();
  const [day, setDay] = useDay();
  const range = useMemo(() => rangeOfDay(day), [day]);
  const cases = useSelector((state: AppState) => trainingSelectors.getVlmsForDateRange(state, range));
  const status = useSelector((state: AppState) => trainingSelectors.getVlmStatusForDateRange(state, range));
  const categories = useSelector(packSelectors.getPackCategories);
  const isOffline = useSelector(selectIsOffline);
  const [refreshedDay, beginCases] = useRunning(day);
  const [refreshesPacks, beginPacks] = useRunning(true);
  const [havePacksFailed, setHavePacksFailed] = useState(false);
  const [isPulled = false, beginPull] = useRunning();

  const refresh = useStableCallback((failureCallback?: typeof tell, endPull?: () => void) => {
    const endCases = beginCases(day);
    const endPacks = beginPacks(true);
    const ending = (end: () => void) => () => {
      dispatch(hideProgressBar());
      endPull?.();
      end();
    };
    setHavePacksFailed(false);
    dispatch(showProgressBar());
    dispatch(getVlms({ ...range, failureCallback, alwaysCallback: ending(endCases) }));
    dispatch(showProgressBar());
    dispatch(
      packActions.getPacks({
        failureCallback: (failure) => {
          setHavePacksFailed(true);
          failureCallback?.(failure);
        },
        alwaysCallback: ending(endPacks),
      }),
    );
  });
  useEffect(() => refresh(tell), [refresh]);

  const fetchUnlessHeld = useStableCallback(() => {
    if (refreshedDay !== day && !cases?.length) dispatch(getVlms({ ...range, failureCallback: tell }));
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each day that is stepped to
  useEffect(fetchUnlessHeld, [day, fetchUnlessHeld]);

  const shownCases = refreshedDay === day ? undefined : cases;
  const shownCategories = refreshesPacks ? undefined : categories;
  const lacksPacks = havePacksFailed && categories.length === 0;
  // Nobody has to wait for a call that hangs, or to pull after one that failed. The page itself says what is missing.
  useOnReturn(() => {
    if (isOffline) return;
    // A pack's case may have been solved elsewhere.
    if (shownCases && shownCategories && !lacksPacks) dispatch(packActions.getPacks());
    else refresh();
  });

  return {
    day,
    setDay,
    cases: shownCases,
    hasFailed: !cases && status === LoadingStatus.DONE_FAILURE,
    categories: shownCategories,
    lacksPacks,
    isPulled,
    pull: () => refresh(tell, beginPull(true)),
  };
};
