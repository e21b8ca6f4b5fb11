import { useEffect, useMemo, useRef, useState } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import type { ServiceError } from '@/base/apiErrors';
import { getToday } from '@/base/dates';
import { LoadingStatus } from '@/base/enums';
import { getVlms, packActions } from '@/domain/packs/actions';
import { packSelectors } from '@/domain/packs/selectors';
import { trainingSelectors } from '@/domain/packs/trainingSelectors';
import { dismissAll, hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import { isOffline as selectIsOffline } from '@/runtime/store/connectivity';
import type { AppState } from '@/runtime/store/state';
import { useOnReturn } from '@/ui/hooks/useOnReturn';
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
  const [refreshedDay, setRefreshedDay] = useState<Date | undefined>(day);
  const [refreshesPacks, setRefreshesPacks] = useState(true);
  const [havePacksFailed, setHavePacksFailed] = useState(false);
  const [isPulled, setIsPulled] = useState(false);
  const running = useRef(0);

  const refresh = useStableCallback((failureCallback?: typeof tell) => {
    const ending = (show: () => void) => () => {
      running.current -= 1;
      dispatch(running.current > 0 ? hideProgressBar() : dismissAll());
      setIsPulled(false);
      show();
    };
    running.current += 2;
    setRefreshedDay(day);
    setRefreshesPacks(true);
    setHavePacksFailed(false);
    dispatch(showProgressBar());
    dispatch(
      getVlms({ ...range, failureCallback, alwaysCallback: ending(() => setRefreshedDay(undefined)) }),
    );
    dispatch(
      packActions.getPacks({
        failureCallback: (failure) => {
          setHavePacksFailed(true);
          failureCallback?.(failure);
        },
        alwaysCallback: ending(() => setRefreshesPacks(false)),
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
  useOnReturn(() => (shownCases && shownCategories && !lacksPacks) || isOffline || refresh());

  return {
    day,
    setDay,
    cases: shownCases,
    hasFailed: !cases && status === LoadingStatus.DONE_FAILURE,
    categories: shownCategories,
    lacksPacks,
    isPulled,
    pull: () => {
      setIsPulled(true);
      refresh(tell);
    },
  };
};
