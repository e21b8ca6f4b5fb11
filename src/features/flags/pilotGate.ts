import { NavigationContext, type NavigationProp, type ParamListBase } from '@react-navigation/native';
import { useContext, useEffect } from 'react';
import { t } from '@/base/strings';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { useSyncedRef } from '@/ui/hooks/refs';
import { CvnToast, ToastType } from '@/ui/overlay/CvnToast';
import { useFeatureFlags } from './useFeatureFlags';

interface Outcomes {
  /** True when the caller has seen to what follows. */
  onRequest?(): unknown;
  /** True when the caller has seen to what follows, which else is leaving the screen. */
  onCancel?(): unknown;
}

interface Options extends Outcomes {
  /** Of the screen that is reserved for pilot testers. */
  navigation: Pick<NavigationProp<ParamListBase>, 'canGoBack' | 'goBack'>;
}

/** Offers to join the pilot programme in place of what only its members may use. */
export const showRequestPilotModal = ({ navigation, onRequest, onCancel }: Options) => {
  MainNavigationService.navigate(NAVIGATOR_ROUTE_NAMES.REQUEST_PILOT_MODAL, {
    onCancel: () => {
      if (!onCancel?.() && navigation.canGoBack()) navigation.goBack();
    },
    onRequest: () => {
      if (onRequest?.()) return;
      new CvnToast({
        type: ToastType.SUCCESS,
        title: t('request_pilot_thanks_title'),
        desc: t('request_pilot_thanks_body'),
      }).show();
    },
  });
};

/** Closes a screen to consumers: decided once, when the screen opens. */
export const useAppConsumerGate = (outcomes: Outcomes = {}) => {
  const navigation = useContext(NavigationContext);
  const atStart = useSyncedRef({ isConsumer: useFeatureFlags().APP_CONSUMER, navigation, ...outcomes });
  useEffect(() => {
    const { isConsumer, navigation: screen, ...rest } = atStart.current;
    if (isConsumer && screen) showRequestPilotModal({ navigation: screen, ...rest });
  }, [atStart]);
};
