import { View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import {
  DARK_MODE_PREFERENCES_MODAL_AUTO,
  DARK_MODE_PREFERENCES_MODAL_DARK,
  DARK_MODE_PREFERENCES_MODAL_LIGHT,
} from '@/base/analyticsEvents';
import { t } from '@/base/strings';
import { appInfoActions, DarkMode } from '@/runtime/appInfo/actions';
import { DARK_MODE_TO_NAME, DARK_MODE_TO_SUBTEXT } from '@/runtime/appInfo/darkMode';
import { darkMode } from '@/runtime/appInfo/persistedSelectors';
import { CvnOverlay } from '@/ui/dialog/CvnOverlay';
import { DialogHeader } from '@/ui/dialog/DialogHeader';
import { overlayBox } from '@/ui/dialog/overlayBox';
import { type DialogRoute, useClosing } from '@/ui/dialog/useClosing';
import { TickRow } from '@/ui/widgets/TickRow';

interface Listener {
  onDismiss?(): void;
}

declare module '@/navigation/params' {
  interface RouteParams {
    DarkModePreferencesModal: Listener | null;
  }
}

const objectOf: Record<DarkMode, string> = {
  [DarkMode.AUTO]: DARK_MODE_PREFERENCES_MODAL_AUTO,
  [DarkMode.DARK]: DARK_MODE_PREFERENCES_MODAL_DARK,
  [DarkMode.LIGHT]: DARK_MODE_PREFERENCES_MODAL_LIGHT,
};

/** Chooses the colours of the app. Each choice holds at once. */
export const DarkModePreferencesModal = ({
  navigation,
  route,
  onDismiss,
}: DialogRoute<Listener> & Listener) => {
  const dispatch = useDispatch();
  const current = useSelector(darkMode);
  const close = useClosing(navigation);
  const dismiss = () => close(onDismiss, route?.params?.onDismiss);
  const title = t('dark_mode_preferences_modal_title');

  return (
    <CvnOverlay aria-label={title} onBackdropPress={dismiss} overlayStyle={overlayBox}>
      <DialogHeader title={title} onClose={dismiss} />
      <View role="radiogroup" aria-label={title}>
        {Object.values(DarkMode).map((mode) => (
          <TickRow
            key={mode}
            role="radio"
            isOn={mode === current}
            title={DARK_MODE_TO_NAME[mode]}
            subtext={DARK_MODE_TO_SUBTEXT[mode]}
            onPress={() => {
              dispatch(appInfoActions.setDarkMode(mode));
              track(objectOf[mode], ANALYTICS_ACTION_EVENTS.CLICKED);
            }}
          />
        ))}
      </View>
    </CvnOverlay>
  );
};
