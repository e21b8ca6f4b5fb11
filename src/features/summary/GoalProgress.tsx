/*
 * Shows the user's active goal moving forward after a solved case, and opens the goals modal when
 * pressed. The goal as it stood at mount is kept beside the live one: the slider follows the live
 * value, while the text shows the old one until the move is over. Everything hangs on isSettled,
 * which ends both the animation and the old text.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { goalSelectors } from '@/domain/economy/selectors';
import { GoalCard } from '@/features/goals/GoalCard';
import { STAR_THUMB_SIZE } from '@/features/goals/goalSliderStyles';
import { generateGoalTextElement } from '@/features/goals/goalText';
import { SliderButton } from '@/features/goals/SliderButton';
import type { GoalDefinition } from '@/models/goal';
import { MainNavigationService } from '@/navigation/service';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { useTheme } from '@/ui/theme/useTheme';
import { type OfCase, useOfCase } from './hooks';

const ANIMATION = { duration: 750 };

/**
 * A goal without progress or criteria counts as 0, so the slider gets a number either way.
 */
const progressOf = (goal?: GoalDefinition | null) => goal?.activeGoalProgress?.progress ?? 0;
const amountOf = (goal?: GoalDefinition | null) => goal?.completionCriteria?.amount ?? 0;

const Star = () => {
  const { blue, white } = useTheme().colors;
  return (
    <SliderButton
      aria-hidden
      text="★"
      textStyle={styles.starText}
      style={[styles.star, { backgroundColor: blue, borderColor: white }]}
    />
  );
};

/** The weekly goal moves on by the case just solved. Its text waits for the star, so that both tell the same. */
export const GoalProgress = ({ contextIsrl }: OfCase) => {
  const theme = useTheme();
  const goal = useSelector(goalSelectors.activeGoalDefinition);
  const showGoals = useOfCase(itemSettingSelectors.showGoals, { contextIsrl });
  const isSolver = useOfCase(itemSettingSelectors.isSolver, { contextIsrl });
  // Read once, at mount. If goals are not shown or the user is no solver at that moment, nothing
  // appears later either, even when the settings change.
  const [before] = useState(showGoals && isSolver ? goal : undefined);
  // A goal already completed at mount has nowhere to move, so it starts out settled.
  const [isSettled, setIsSettled] = useState(Boolean(before?.activeGoalProgress?.completed));

  // News of the goal without a step: nothing is going to move.
  const [last, setLast] = useState(goal);
  // Compared while rendering, so the new state applies before anything is painted. The guard stops
  // the loop, since last equals goal on the next pass.
  if (goal !== last) {
    setLast(goal);
    // Going from 3 to 3 settles at once, as no animation would end to do it. Going from 3 to 4
    // leaves that to onAnimationComplete.
    if (last && progressOf(last) === progressOf(goal)) setIsSettled(true);
  }

  if (!before || !goal) return null;
  return (
    <CvnPressableOpacity
      onPress={() => MainNavigationService.navigate('GoalsModal', { source: 'AnswerSolutionCard' })}
      style={styles.goal}
    >
      <GoalCard
        goalIsSet
        sliderValue={progressOf(goal)}
        sliderMaxValue={amountOf(goal)}
        animateTransitions={!isSettled}
        animationConfig={ANIMATION}
        onAnimationComplete={() => setIsSettled(true)}
        thumbComponent={Star}
        thumbStyle={styles.star}
        textElement={
          isSettled ? null : generateGoalTextElement(progressOf(before), amountOf(before), true, theme)
        }
      />
    </CvnPressableOpacity>
  );
};

const styles = StyleSheet.create({
  goal: { marginTop: spacingScale.small },
  starText: { fontSize: 20 },
  star: { width: STAR_THUMB_SIZE, height: STAR_THUMB_SIZE },
});
