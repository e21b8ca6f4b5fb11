/*
 * Loads the notification preferences on opening, shows them as tick rows and sends the full list
 * back when the dialog goes away. The user's switches are kept in local state and laid over the
 * list from the store, so a late or repeated answer from the service does not undo them. Closing
 * by the header or the backdrop saves, and so does unmounting with switches not yet sent. Failures
 * are reported after the dialog has closed.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import type { ServiceError } from '@/base/apiErrors';
import { DEFAULT_TRANSITION_ANIMATION_DURATION } from '@/base/constants';
import { spacingScale } from '@/base/spacing';
import { type StringKey, t } from '@/base/strings';
import { myUserActions } from '@/domain/myUser/actions';
import { myUserSelectors } from '@/domain/myUser/selectors';
import type { NotificationPreference } from '@/models/notificationPreference';
import { onFailure } from '@/runtime/callbacks';
import { CvnOverlay } from '@/ui/dialog/CvnOverlay';
import { DialogHeader } from '@/ui/dialog/DialogHeader';
import { DialogText } from '@/ui/dialog/DialogText';
import { overlayBox } from '@/ui/dialog/overlayBox';
import { type DialogRoute, useClosing } from '@/ui/dialog/useClosing';
import { alertFailure } from '@/ui/overlay/failures';
import { ShimmerBar } from '@/ui/progress/ShimmerBar';
import { BORDER_RADIUS_SMALL } from '@/ui/theme/borders';
import { TickRow } from '@/ui/widgets/TickRow';

interface Listener {
  onDismiss?(): void;
}

declare module '@/navigation/params' {
  interface RouteParams {
    NotificationPreferencesModal: Listener | null;
  }
}

// By then this dialog is gone, and the next one does not seem to be part of it.
const showLater = (title: StringKey) => (errors: ServiceError[]) => {
  // Takes the title now and the errors later, so that the result can be passed on as a failure
  // callback. The wait is as long as the standard transition.
  setTimeout(() => alertFailure(errors, t(title)), DEFAULT_TRANSITION_ANIMATION_DURATION);
};

/** A list of what the user is told about, saved when the dialog closes. */
export const NotificationPreferencesModal = ({
  navigation,
  route,
  onDismiss,
}: DialogRoute<Listener> & Listener) => {
  const dispatch = useDispatch();
  /** What the user has switched. All others show what the service has, whenever that arrives. */
  const [choices, setChoices] = useState<Record<string, boolean>>({});
  // The user's choice wins if there is one. When the service has true and the choice is false, ??
  // keeps the false, where || would fall back to true. A preference without a name is looked up
  // under the empty string, the same key that toggle writes.
  const preferences = useSelector(myUserSelectors.notificationPreferences).map((one) => ({
    ...one,
    enabled: choices[one.name ?? ''] ?? one.enabled,
  }));
  const [isLoading, setIsLoading] = useState(true);
  const close = useClosing(navigation);
  const title = t('notification_preferences_modal_title');
  // Puts an optional step ahead of the two listeners, one from the props and one from the route
  // parameters. Each of the three may be missing.
  const dismiss = (before?: () => void) => close(before, onDismiss, route?.params?.onDismiss);

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each opening
  useEffect(() => {
    // A failed load closes the dialog, since there is nothing to switch, and the error is shown
    // afterwards.
    dispatch(
      myUserActions.getNotificationPreferences(
        undefined,
        onFailure((errors) => dismiss(() => showLater('notification_preferences_get_failure_title')(errors))),
        () => setIsLoading(false),
      ),
    );
  }, []);

  const save = () => {
    // Before loading has ended the list may be empty or out of date, and sending it could
    // overwrite what the service holds.
    if (isLoading || preferences.length === 0) return;
    const tellFailure = onFailure(showLater('notification_preferences_update_failure_title'));
    // Sends every preference with the choices laid over it, not just the switched ones.
    dispatch(myUserActions.updateNotificationPreferences(preferences, undefined, tellFailure));
  };
  // A ref and not state, because it has to be readable during unmounting and a change to it needs
  // no new render.
  const isUnsaved = useRef(false);
  const saveAndDismiss = () => {
    // Cleared before closing. Otherwise the unmount that follows would find it still set and save
    // a second time.
    isUnsaved.current = false;
    dismiss(save);
  };
  // A link that leads elsewhere takes the dialog away.
  const leave = useEffectEvent(() => isUnsaved.current && save());
  // Does nothing on mounting; only the cleanup matters. Through the effect event it sees the
  // latest choices although the dependency list is empty.
  useEffect(() => () => void leave(), []);

  // The row passes the value it shows, which already includes earlier choices. One shown as on is
  // stored as false, and the next press stores true. The entry stays even when it equals the
  // service's value again.
  const toggle = ({ name = '', enabled }: NotificationPreference) => {
    isUnsaved.current = true;
    setChoices({ ...choices, [name]: !enabled });
  };

  return (
    <CvnOverlay aria-label={title} onBackdropPress={saveAndDismiss} overlayStyle={overlayBox}>
      <DialogHeader title={title} onClose={saveAndDismiss} />
      {isLoading ? (
        <View role="status" aria-label={t('loading')} style={styles.waiting}>
          <ShimmerBar style={styles.bar} />
          <ShimmerBar style={styles.bar} />
          <ShimmerBar style={styles.bar} />
        </View>
      ) : (
        <DialogText>
          {preferences.map((one) => (
            <TickRow
              key={one.name}
              isOn={Boolean(one.enabled)}
              title={one.name}
              subtext={one.subtext}
              onPress={() => toggle(one)}
            />
          ))}
        </DialogText>
      )}
    </CvnOverlay>
  );
};

const styles = StyleSheet.create({
  waiting: { gap: spacingScale.standard, paddingVertical: spacingScale[3] },
  bar: { height: 24, borderRadius: BORDER_RADIUS_SMALL },
});
