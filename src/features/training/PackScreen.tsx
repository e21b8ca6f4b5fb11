/*
 * Fetches the pack named by the route and shows it as soon as the store holds it. The request
 * writes nothing into this component: the pack comes back through the selector, which also
 * supplies the navigation title. A copy that is already held is therefore visible while the fresh
 * one loads. The effect ties progress bar, request and error dialog to one packIsrl and clears
 * them up when that changes or the screen unmounts.
 */
import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useEffect, useLayoutEffect } from 'react';
import { useSelector, useStore } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { PACK } from '@/base/analyticsEvents';
import { t } from '@/base/strings';
import { packActions } from '@/domain/packs/actions';
import { packSelectors } from '@/domain/packs/selectors';
import { useAppConsumerGate } from '@/features/flags/pilotGate';
import type { RouteParams } from '@/navigation/params';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { dismissAll, hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import type { AppState } from '@/runtime/store/state';
import { BackgroundScreen } from '@/ui/background/BackgroundScreen';
import { ButtonClass } from '@/ui/button/buttonClasses';
import { useStableCallback } from '@/ui/hooks/useStableCallback';
import { PackView } from './PackView';

export const PackScreen = ({ route }: { route: { params?: RouteParams['PackScreen'] } }) => {
  const { dispatch, getState } = useStore<AppState>();
  const navigation = useNavigation();
  // Missing route params become an empty string here, so the selector, the request and the key
  // below all get a string.
  const packIsrl = `${route.params?.packIsrlStr ?? ''}`;
  const pack = useSelector((state: AppState) => packSelectors.getPack(state, { packIsrl }));
  const title = pack?.title ?? '';
  useAppConsumerGate();
  // Runs again when the pack arrives, since the title is empty until then.
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title]);
  useFocusEffect(useStableCallback(() => track(PACK, ANALYTICS_ACTION_EVENTS.VIEWED, { packIsrl })));

  useEffect(() => {
    // Belongs to one run of the effect. The cleanup sets it to false, so a failure that comes in
    // late for an earlier pack opens no dialog and moves no screen.
    let isShown = true;
    // Asks the store at the moment of the press and not the pack of the render that started the
    // request, since one may have arrived in between. With a held pack only the dialog closes;
    // without one the screen goes back, if there is somewhere to go.
    const leave = () => {
      CvnAlertModal.dismiss();
      // On a bad line the copy that is held will do.
      const isHeld = packSelectors.getPack(getState(), { packIsrl });
      if (isShown && !isHeld && navigation.canGoBack()) navigation.goBack();
    };
    dispatch(showProgressBar());
    dispatch(
      packActions.getPack({
        packIsrl,
        failureCallback: ({ errors }) => {
          const { title: problem, desc } = errors?.[0] ?? {};
          if (!isShown) return;
          CvnAlertModal.alert(
            problem || t('pack_nav_generic_error_title'),
            desc || t('pack_nav_generic_error_desc'),
            [{ title: t('okay'), type: ButtonClass.primary, onPress: leave }],
          );
        },
        alwaysCallback: () => dispatch(hideProgressBar()),
      }),
    );
    return () => {
      isShown = false;
      dispatch(dismissAll());
    };
  }, [packIsrl, dispatch, getState, navigation]);

  // The key remounts the view for another pack. PackView takes its filters from the pack once, on
  // mounting, and would otherwise keep those of the previous pack.
  return <BackgroundScreen>{pack && <PackView key={packIsrl} pack={pack} />}</BackgroundScreen>;
};
