/*
 * Starts and ends the requests behind a case page, and joins strangers to open cases. One hook
 * loads on focus or on request, numbers its loads so that late answers can be told from current
 * ones, and cancels on leaving what it began. The other dispatches a bypass while one is due and
 * stops after a failure until a retry. Both use the detail panel's progress bar, so each must take
 * down what it puts up.
 */
import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';
import { useDispatch } from 'react-redux';
import type { ServiceError } from '@/base/apiErrors';
import { createUuid } from '@/base/device/uuid';
import { t } from '@/base/strings';
import { caseSummaryActions, solveActions } from '@/domain/solving/actions';
import { alertSolveFailure } from '@/features/answering/useSolveRequests';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import type { ISRL } from '@/models/isrl';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { dismissAll, getDetailPanel, hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import { useSyncedRef } from '@/ui/hooks/refs';
import type { CaseProps } from './caseRoute';
import type { CaseFacts } from './useCaseFacts';

/**
 * Only the first error is shown. With an empty list, or an error whose title or description is
 * empty, the general text takes its place.
 */
const alertLoadFailure = ([error]: ServiceError[], goBack: () => void) =>
  CvnAlertModal.alert(error?.title || t('case_load_error_title'), error?.desc || t('case_load_error_desc'), [
    {
      title: t('go_back'),
      onPress: () => {
        CvnAlertModal.dismiss();
        goBack();
      },
    },
  ]);

/** Loads what solving needs, and the summary once the case is solved and at each return to it. */
export const useCaseLoading = ({ itemIsrl, itemEnterMethod }: CaseProps, postSolve: boolean) => {
  const dispatch = useDispatch();
  const navigation = useNavigation();
  // One id for each kind of load, made at the first and reused by later ones. The exit actions
  // need the same id, so it must outlive the render that made it.
  const keys = useRef<{ solve?: string; summary?: string }>({});
  // True while a load that put up the progress bar has yet to end. It is a ref because the cleanup
  // has to read the value of that moment.
  const holdsProgressBar = useRef(false);
  const newest = useRef(0);
  const [refreshing, setRefreshing] = useState(false);
  const [loaded, setLoaded] = useState<'solve' | 'summary'>();

  const load = (refreshData: boolean) => {
    const kind = postSolve ? 'summary' : 'solve';
    const sagasUuid = keys.current[kind] ?? createUuid();
    keys.current[kind] = sagasUuid;
    // A refresh must not clear the flag of a first load that is still running, or leaving the
    // screen would keep its progress bar up.
    holdsProgressBar.current ||= !refreshData;
    newest.current += 1;
    // Say the first load is number 1 and a refresh becomes number 2. When 1 then fails, 1 is no
    // longer the newest, so there is no alert and the refresh sign stays until 2 ends.
    const own = newest.current;
    // One that hangs may be overtaken. Its failure, which comes later, must lead nobody out of the case.
    const isNewest = () => own === newest.current;
    setRefreshing(refreshData);
    if (!refreshData) dispatch(showProgressBar(getDetailPanel()));
    const entry = {
      ...{ sagasUuid, itemIsrl, refreshData },
      failureCallback: (errors: ServiceError[]) => isNewest() && alertLoadFailure(errors, navigation.goBack),
      // Runs for overtaken loads too: they still count as loaded and still clear the panel. Just
      // the refresh sign is left to the newest.
      alwaysCallback: () => {
        holdsProgressBar.current = false;
        if (isNewest()) setRefreshing(false);
        // A solve load that ends after the summary's must not turn the state back to 'solve'.
        setLoaded((before) => (before === 'summary' ? before : kind));
        dispatch(dismissAll(getDetailPanel()));
      },
    };
    dispatch(
      postSolve
        ? caseSummaryActions.enterCaseSummary({ ...entry, shouldGetNextRecommendations: !refreshData })
        : solveActions.enterSolveCase({ ...entry, itemEnterMethod }),
    );
  };

  // The function is made anew on each render. Reached through this ref, it need not be a
  // dependency of the focus effect, which would otherwise load again after each render.
  const latest = useSyncedRef({ load, loaded });
  useFocusEffect(
    useCallback(() => {
      // A summary loads at every focus, and also when the case becomes solved while in focus,
      // since postSolve changes the callback. For solving, one ended load is enough, even a failed
      // one.
      if (postSolve || !latest.current.loaded) latest.current.load(false);
    }, [postSolve, latest]),
  );

  // The effect does nothing but return its cleanup, which runs when the screen goes or the case
  // changes. A case solved on this screen may have begun both kinds of load, and then both are
  // exited.
  useEffect(
    () => () => {
      const { solve, summary } = keys.current;
      // A load that is cancelled calls nobody back, and the screen may go on as a workspace.
      if (holdsProgressBar.current) dispatch(hideProgressBar(getDetailPanel()));
      if (solve) dispatch(solveActions.exitSolveCase({ sagasUuid: solve, itemIsrl }));
      if (summary) dispatch(caseSummaryActions.exitCaseSummary({ sagasUuid: summary, itemIsrl }));
    },
    [dispatch, itemIsrl],
  );

  return { loaded, refreshing, refresh: () => load(true) };
};

/** An open case is not solved: a stranger joins it as a commenter. Tells whether that is still to come, or has failed. */
export const useAutomaticBypass = (itemIsrl: ISRL, { isOpen, hasMembership }: CaseFacts) => {
  const dispatch = useDispatch();
  const isDue = useFeatureFlags({ itemIsrl }).OPEN_ITEM_AUTO_BYPASS && isOpen && !hasMembership;
  const [hasFailed, setHasFailed] = useState(false);
  useEffect(() => {
    // The failure is a dependency of this effect, so without this check a failed attempt would
    // start the next at once. Retrying clears it, which runs the effect again.
    if (!isDue || hasFailed) return;
    dispatch(showProgressBar(getDetailPanel()));
    dispatch(
      solveActions.bypassSolveCase({
        itemIsrl,
        failureCallback: ({ errors }) => {
          alertSolveFailure('bypass', errors);
          setHasFailed(true);
        },
        alwaysCallback: () => dispatch(hideProgressBar(getDetailPanel())),
      }),
    );
  }, [dispatch, itemIsrl, isDue, hasFailed]);
  // Still true after a failure, because the stranger is no member yet. It turns false once the
  // store shows the membership, and a retry is offered only after a failure.
  return { isJoining: isDue, retryJoining: hasFailed ? () => setHasFailed(false) : undefined };
};
