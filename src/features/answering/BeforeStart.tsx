/*
 * Renders what the answer card shows until the solver has started: the weekly goal, two buttons
 * and an invitation to share. The item's settings in the store and the kind of case decide which
 * way out is offered. All decisions go to the caller through onStart, onBypass and onSkip; the one
 * navigation done here is to the goals.
 */
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { t } from '@/base/strings';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { goalSelectors } from '@/domain/economy/selectors';
import { GoalCard } from '@/features/goals/GoalCard';
import { ShareBar } from '@/features/sharing/ShareBar';
import type { ISRL } from '@/models/isrl';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import type { AppState } from '@/runtime/store/state';
import { Button } from '@/ui/button/Button';
import { ButtonClass } from '@/ui/button/buttonClasses';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useStyles } from '@/ui/theme/useTheme';
import { answerStyles } from './answerStyles';
import { ANSWER_PROMPT_SOURCE } from './useSolveRequests';

const openGoals = () =>
  MainNavigationService.navigate(NAVIGATOR_ROUTE_NAMES.GOALS_MODAL, { source: ANSWER_PROMPT_SOURCE });

/**
 * Without an active goal the card shows a progress of 0 out of 2, and goalIsSet tells it that
 * these numbers are placeholders.
 */
const WeeklyGoal = () => {
  const goal = useSelector(goalSelectors.activeGoalDefinition);
  return (
    <CvnPressableOpacity onPress={openGoals}>
      <GoalCard
        sliderValue={goal?.activeGoalProgress?.progress ?? 0}
        sliderMaxValue={goal?.completionCriteria?.amount ?? 2}
        goalIsSet={Boolean(goal)}
      />
    </CvnPressableOpacity>
  );
};

interface Props {
  itemIsrl: ISRL;
  isTrainingCase: boolean;
  /**
   * Adds the share bar under the share text, which itself shows in other cases too.
   */
  isInsightCase: boolean;
  /** Left out where there is nothing to answer. */
  onStart?(): void;
  /**
   * Called in place of onSkip when the case is open or is no training case.
   */
  onBypass(): void;
  /**
   * Called for a training case that is not open.
   */
  onSkip(): void;
}

/** The way into a case, the way past it, and the plea to pass it on. */
export const BeforeStart = ({
  itemIsrl,
  isTrainingCase,
  isInsightCase,
  onStart,
  onBypass,
  onSkip,
}: Props) => {
  const styles = useStyles(answerStyles);
  const isOpen = useSelector((state: AppState) => itemSettingSelectors.isOpen(state, { itemIsrl }));
  // Decides both the title and the handler of the first button, so the two must keep using the
  // same value. A training case that is not open gives false and offers "skip"; the same case once
  // open, or an insight case, gives true and offers "bypass".
  const mayLook = isOpen || !isTrainingCase;

  // Start takes three parts of the row and the way out two. Without onStart the way out is the
  // row's one button.
  return (
    <>
      {isTrainingCase && <WeeklyGoal />}
      <View style={styles.buttons}>
        <Button
          type={ButtonClass.tertiary}
          title={t(mayLook ? 'bypass_case' : 'skip_case')}
          onPress={mayLook ? onBypass : onSkip}
          containerStyle={styles.wide}
          outerStyle={styles.wayOut}
          innerStyle={styles.wayOutFace}
        />
        {onStart && (
          <Button
            title={t('start')}
            onPress={onStart}
            containerStyle={styles.wide}
            outerStyle={styles.start}
          />
        )}
      </View>
      <View style={styles.foot}>
        <Text type={TextClass.p3} isBold>
          {t('solve_case_share_title')}
        </Text>
        <Text type={TextClass.p4}>{t('solve_case_share_subtitle')}</Text>
        {isInsightCase && (
          <ShareBar itemIsrl={itemIsrl} style={styles.shareBar} contentContainerStyle={styles.listRow} />
        )}
      </View>
    </>
  );
};
