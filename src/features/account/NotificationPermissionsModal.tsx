/*
 * Shows a reminder about notifications whose texts come from the route parameters, with a way to
 * the device settings and a way to skip. Both answers close the dialog and store whether the user
 * wants to see such a reminder again.
 */
import { useState } from 'react';
import { useDispatch } from 'react-redux';
import { openSettings } from '@/base/platform';
import { t } from '@/base/strings';
import { type NotificationReminder, notificationReminderActions } from '@/domain/reminders/actions';
import { QuestionDialog } from '@/ui/dialog/QuestionDialog';
import { type DialogRoute, useClosing } from '@/ui/dialog/useClosing';
import { TextClass } from '@/ui/text/textClasses';
import { TickRow } from '@/ui/widgets/TickRow';
import { dialogStyles } from './dialogStyles';

declare module '@/navigation/params' {
  interface RouteParams {
    PermissionsModal: NotificationReminder;
  }
}

/** Tells that the device holds something back, and leads to where that can be changed. */
export const NotificationPermissionsModal = ({ navigation, route }: DialogRoute<NotificationReminder>) => {
  const dispatch = useDispatch();
  const [isUnwanted, setIsUnwanted] = useState(false);
  const close = useClosing(navigation);
  // Without parameters the texts are empty. Without a source there is nothing to attach the choice
  // to, so the tick row is left out.
  const { title = '', body = '', source } = route?.params ?? {};
  // Runs on either answer, with the tick as it stands then, so false is passed on too. Ticking
  // alone stores nothing.
  const remember = () => dispatch(notificationReminderActions.setDoNotShowReminder(source, isUnwanted));

  return (
    <QuestionDialog
      title={title}
      paragraphs={[body]}
      accept={{
        title: t('notifications_go_to_settings'),
        onPress: () => {
          // Not waited for: the dialog closes whether or not the settings have opened yet.
          void openSettings();
          close(remember);
        },
      }}
      decline={{ title: t('skip_for_now'), onPress: () => close(remember) }}
    >
      {source ? (
        <TickRow
          isOn={isUnwanted}
          title={t('do_not_ask_again')}
          titleType={TextClass.p4}
          onPress={() => setIsUnwanted(!isUnwanted)}
          style={dialogStyles.row}
        />
      ) : null}
    </QuestionDialog>
  );
};
