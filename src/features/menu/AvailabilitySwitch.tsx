/*
 * Shows the user's availability as a labelled switch and sends changes off as an update of the
 * user. The value comes from the store and is not copied into local state, so the store decides
 * what is shown. The label and the switch share one handler, which tracks the change, checks the
 * notifications when turning on, and then dispatches the update.
 */
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { SIDEBAR_MENU_AVAILABILITY_STATUS } from '@/base/analyticsEvents';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { myUserActions } from '@/domain/myUser/actions';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { notificationReminderActions } from '@/domain/reminders/actions';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { CvnSwitch } from '@/ui/widgets/CvnSwitch';

/** Whether the user is offered cases. */
export const AvailabilitySwitch = ({ analyticsLocation }: { analyticsLocation: string }) => {
  const dispatch = useDispatch();
  // An availability that is not set counts as off.
  const isAvailable = Boolean(useSelector(myUserSelectors.availableNow));

  const change = (next: boolean) => {
    track(SIDEBAR_MENU_AVAILABILITY_STATUS, ANALYTICS_ACTION_EVENTS.CLICKED, {
      new_availability: next,
      source: analyticsLocation,
    });
    // Turning off skips this check; the update below is sent either way.
    if (next) {
      const reminder = {
        title: t('notifications_title'),
        body: t('notifications_subtitle'),
        source: 'cvnPilotStatusSidebar',
      };
      dispatch(notificationReminderActions.checkOSNotificationsEnabled(reminder));
    }
    dispatch(myUserActions.updateUser({ userDict: { available_now: next } }));
  };

  // The switch carries the same text as its accessible name, so the label is hidden from screen
  // readers. Pressing it asks for the opposite of the value shown.
  return (
    <View style={styles.row}>
      <Text type={TextClass.p4} style={styles.label} onPress={() => change(!isAvailable)} aria-hidden>
        {t('side_menu_case_routing')}
      </Text>
      <CvnSwitch aria-label={t('side_menu_case_routing')} value={isAvailable} onValueChange={change} />
    </View>
  );
};

const styles = StyleSheet.create({
  row: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacingScale.standard,
    marginTop: spacingScale.standard,
  },
  label: { flex: 1 },
});
