/*
 * Lets the user choose a weekly number of cases and whether to be reminded. Changes are held in a
 * kept form, and fields that are not held show the stored goal and preference. Saving writes the
 * goal if needed, ends the form, closes the dialog and only then deals with the reminder.
 * Cancelling ends the form without writing, while a press on the backdrop closes the dialog and
 * leaves the form as it is.
 */
import { useEffect } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { GOALS_DIALOG, GOALS_TARGET } from '@/base/analyticsEvents';
import { NOTIFICATION_PREFERENCE_OBJECT_IDS, PREFERENCE_TYPE } from '@/base/enums';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { goalActions } from '@/domain/economy/actions';
import { goalSelectors } from '@/domain/economy/selectors';
import { myUserActions } from '@/domain/myUser/actions';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { areNotificationsRefused } from '@/domain/reminders/areNotificationsRefused';
import { shouldNotShowReminder } from '@/domain/reminders/selectors';
import { TutorialKey, tutorialActions } from '@/domain/tutorial/actions';
import { tutorialSelectors } from '@/domain/tutorial/selectors';
import { GoalTimePeriod, GoalType } from '@/models/goal';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import type { AppState } from '@/runtime/store/state';
import { CvnOverlay } from '@/ui/dialog/CvnOverlay';
import { overlayBox } from '@/ui/dialog/overlayBox';
import { PrimarySecondaryCTARow } from '@/ui/dialog/PrimarySecondaryCTARow';
import { type DialogRoute, useClosing } from '@/ui/dialog/useClosing';
import { LARGE_HIT_SLOP_SIZE } from '@/ui/dimensions';
import { useStateAndRef } from '@/ui/hooks/state';
import { ICON_SIZE, Icon, IconType } from '@/ui/icons/Icon';
import { useKeptForm } from '@/ui/input/useKeptForm';
import { showFailure } from '@/ui/overlay/failures';
import { Slider } from '@/ui/slider/Slider';
import { Text } from '@/ui/text/Text';
import { TEXT_BOLDNESS, TextClass, textClassStyles } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { TickRow } from '@/ui/widgets/TickRow';
import { GoalIcon } from './GoalIcon';
import { goalSliderStyles } from './goalSliderStyles';
import { SliderButton } from './SliderButton';

/**
 * The slider starts at 1, so a goal of no cases cannot be chosen.
 */
const MIN_SLIDER_VAL = 1;
const MAX_SLIDER_VAL = 7;
const DEFAULT_GOAL_SLIDER_VALUE = 4;
/**
 * Sets both the thumb's size and, halved to 26, the track's offset. The two must change together.
 */
const THUMB_SIZE = 52;

const { GOALS_MODAL, PERMISSIONS } = NAVIGATOR_ROUTE_NAMES;

interface Params {
  /**
   * Reported with the analytics event for viewing the dialog.
   */
  source?: string;
  onDismiss?(): void;
}

/**
 * Adds this dialog's parameters to the navigation's route types by declaration merging.
 */
declare module '@/navigation/params' {
  interface RouteParams {
    GoalsModal: Params;
  }
}

/** Writes the goal and the wish for reminders. */
const useSaving = () => {
  const dispatch = useDispatch();
  const goal = useSelector(goalSelectors.activeGoalDefinition);
  const isrl = useSelector(myUserSelectors.isrl);
  // Whether the notification prompt is to be left out for this dialog.
  const isPromptUnwanted = useSelector((state: AppState) => shouldNotShowReminder(state, GOALS_MODAL));

  // An existing goal keeps its other fields and gets a new amount. Without one, a goal for solved
  // cases per calendar week is created, with its progress at 0.
  const saveGoal = (amount: number) => {
    // The dialog has closed by then.
    const tellFailure = () => showFailure(undefined, t('goals_unsaved'));
    dispatch(
      goal
        ? goalActions.updateGoalDefinition({ ...goal, completionCriteria: { amount } }, tellFailure)
        : goalActions.createGoalDefinition(
            isrl,
            GoalType.CASE_SOLVES,
            { amount },
            GoalTimePeriod.CALENDAR_WEEK,
            { amount: 0 },
            tellFailure,
          ),
    );
    // `goal` is the value from the last render, so the previous target is still the old one after
    // the dispatch. With no goal it is 0.
    track(GOALS_TARGET, ANALYTICS_ACTION_EVENTS.UPDATED, {
      previous_target: goal?.completionCriteria?.amount ?? 0,
      new_target: amount,
    });
  };

  // The device is asked only if reminders are wanted and the prompt is not unwanted. A check that
  // fails counts as not refused, so no prompt opens. The preference is stored in every case, even
  // if the prompt has been opened.
  const saveReminder = async (isWanted: boolean) => {
    if (isWanted && !isPromptUnwanted && (await areNotificationsRefused().catch(() => false))) {
      // By now the dialog is closing, so this goes through the main navigation service and not
      // through the dialog's own `navigation`.
      MainNavigationService.navigate(PERMISSIONS, {
        title: t('notifications_title'),
        body: t('notifications_subtitle'),
        source: GOALS_MODAL,
      });
    }
    dispatch(
      myUserActions.changeUserNotificationPreferenceMap(
        NOTIFICATION_PREFERENCE_OBJECT_IDS.GOALS_REMINDER_PUSH,
        isWanted,
        PREFERENCE_TYPE.NOTIFICATION_GROUP,
      ),
    );
  };

  return { goal, saveGoal, saveReminder };
};

/** How many cases a week, and whether to be reminded of them. */
export const SetGoalModal = ({
  navigation,
  route,
  onDismiss,
}: DialogRoute<Params> & Pick<Params, 'onDismiss'>) => {
  const theme = useTheme();
  const dispatch = useDispatch();
  const { goal, saveGoal, saveReminder } = useSaving();
  const hasBeenShown = useSelector(tutorialSelectors.hasShownSetGoalsModal);
  const isReminded = useSelector(goalSelectors.isGoalsReminderPushAllowed);
  // `held` has just the fields changed here, and the defaults below fill in the rest. The amount
  // uses `||`, so a stored 0 becomes 4 like a missing one.
  const form = useKeptForm<{ amount: number; wantsReminder: boolean }>('weekly goal');
  // What nobody has changed here follows the service.
  const {
    amount = goal?.completionCriteria?.amount || DEFAULT_GOAL_SLIDER_VALUE,
    wantsReminder = isReminded,
  } = form.held;
  // The state hides the overlay. The ref lets a handler see at once that the dialog has been
  // dismissed, before the next render.
  const [isVisible, setIsVisible, isVisibleNow] = useStateAndRef(true);
  const close = useClosing(navigation);
  // The route is optional, as the dialog can also be rendered directly with its own `onDismiss`.
  const { source, onDismiss: onRouteDismiss } = route?.params ?? {};

  useEffect(() => {
    track(GOALS_DIALOG, ANALYTICS_ACTION_EVENTS.VIEWED, { source });
  }, [source]);

  // Does not end the form, so `cancel` and `save` must do that themselves before they call it.
  const dismiss = () => {
    setIsVisible(false);
    // The flag is written only while it is unset, so later closings dispatch nothing for it.
    if (!hasBeenShown)
      dispatch(tutorialActions.setTutorialViewed(TutorialKey.HAS_SHOWN_SET_GOALS_MODAL, true));
    // Both callbacks are handed over, the one from the props and the one from the route.
    close(onDismiss, onRouteDismiss);
  };

  const cancel = () => {
    form.end();
    dismiss();
  };

  const save = () => {
    // A second press while the dialog is closing would otherwise save twice.
    if (!isVisibleNow.current) return;
    // An untouched goal of 5 is not written again. With no goal or an amount of 0, the 4 on
    // display is saved even if untouched. `held` must be read before `form.end()`.
    if (form.held.amount !== undefined || !goal?.completionCriteria?.amount) saveGoal(amount);
    form.end();
    dismiss();
    // Not awaited, so the dialog closes without waiting for the permission check. `wantsReminder`
    // is this render's value and is not affected by the end of the form.
    void saveReminder(wantsReminder);
  };

  return (
    <CvnOverlay
      aria-label={t('goals_set_goal_title')}
      isVisible={isVisible}
      onBackdropPress={dismiss}
      overlayStyle={[overlayBox, styles.box]}
    >
      <ScrollView bounces={false} contentContainerStyle={styles.content}>
        <GoalIcon width={85} height={85} style={styles.icon} />
        <Text type={TextClass.p2} isBold role="heading" style={styles.centred}>
          {t('goals_set_goal_title')}
        </Text>
        <Text type={TextClass.p3} style={styles.centred}>
          {t('goals_how_many_cases')}
        </Text>
        <Slider
          {...goalSliderStyles}
          aria-label={t('goals_how_many_cases')}
          value={amount}
          minimumValue={MIN_SLIDER_VAL}
          maximumValue={MAX_SLIDER_VAL}
          onValueChange={(value) => form.hold({ amount: value })}
          trackOffset={THUMB_SIZE / 2}
          thumb={
            <SliderButton
              text={amount}
              showInnerCircle
              textStyle={textClassStyles(theme, TextClass.h5, TEXT_BOLDNESS.BOLD)}
              outsideButtonStyle={styles.thumb}
              insideButtonStyle={styles.thumbCore}
            />
          }
          style={styles.slider}
        />
        <TickRow
          isOn={wantsReminder}
          title={t('goals_notify_me')}
          onPress={() => form.hold({ wantsReminder: !wantsReminder })}
        />
        <PrimarySecondaryCTARow
          secondaryProps={{ title: t(goal ? 'cancel' : 'skip') }}
          onSecondaryPress={cancel}
          primaryProps={{ title: t('goals_save_weekly_goal') }}
          onPrimaryPress={save}
        />
      </ScrollView>
      <Icon
        type={IconType.CLOSE}
        color={theme.colors.blue}
        touchableSize={ICON_SIZE.MEDIUM + 2 * LARGE_HIT_SLOP_SIZE}
        onPress={cancel}
        style={styles.close}
      />
    </CvnOverlay>
  );
};

const styles = StyleSheet.create({
  // The padding scrolls with the content, so that shadows are not cut off.
  box: { padding: 0 },
  content: { padding: spacingScale.standard, gap: spacingScale[2] },
  icon: { alignSelf: 'center' },
  centred: { textAlign: 'center' },
  slider: { height: 65 },
  thumb: { width: THUMB_SIZE, height: THUMB_SIZE },
  thumbCore: { width: 38, height: 38 },
  close: { position: 'absolute', top: spacingScale[1], right: spacingScale[1] },
});
