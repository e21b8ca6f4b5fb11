import { useDispatch } from 'react-redux';
import { NOTIFICATION_PREFERENCE_OBJECT_IDS, PREFERENCE_TYPE } from '@/base/enums';
import { openSettings } from '@/base/platform';
import { captureException } from '@/base/reports';
import { t } from '@/base/strings';
import { myUserActions } from '@/domain/myUser/actions';
import { areNotificationsRefused } from '@/domain/reminders/areNotificationsRefused';
import { TutorialKey, tutorialActions } from '@/domain/tutorial/actions';
import { QuestionDialog } from '@/ui/dialog/QuestionDialog';
import { type DialogRoute, useClosing } from '@/ui/dialog/useClosing';

interface Listeners {
  onConfirm?(): void;
  onSkip?(): void;
}

const openSettingsWhereRefused = async () => {
  try {
    if (await areNotificationsRefused()) await openSettings();
  } catch (error) {
    captureException(error, { level: 'warning' });
  }
};

/** Offers, once, a push notification for each new report. */
export const VlmNotificationModal = ({ navigation, onConfirm, onSkip }: DialogRoute & Listeners) => {
  const dispatch = useDispatch();
  const close = useClosing(navigation);

  const answer = (isWanted: boolean) => async () => {
    dispatch(tutorialActions.setTutorialViewed(TutorialKey.HAS_SHOWN_VLM_NOTIFICATION_MODAL, true));
    if (isWanted) await openSettingsWhereRefused();
    dispatch(
      myUserActions.changeUserNotificationPreferenceMap(
        NOTIFICATION_PREFERENCE_OBJECT_IDS.MORNING_REPORT_PUSH,
        isWanted,
        PREFERENCE_TYPE.NOTIFICATION_GROUP,
      ),
    );
  };

  return (
    <QuestionDialog
      title={t('vlm_stay_up_to_date')}
      paragraphs={[t('vlm_be_notified_1'), t('vlm_be_notified_2')]}
      accept={{ title: t('yes'), onPress: () => close(onConfirm, answer(true)) }}
      decline={{ title: t('skip_for_now'), onPress: () => close(onSkip, answer(false)) }}
    />
  );
};
