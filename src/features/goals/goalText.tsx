/*
 * Turns progress and target into one upper-case line, bold while no goal is set.
 */
import { fill, t } from '@/base/strings';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import type { Theme } from '@/ui/theme/themes';

const wordsFor = (remaining: number, goalIsSet: boolean) => {
  // Comes first, since without a goal 0 of 0 would count as completed.
  if (!goalIsSet) return t('goals_set_goal');
  if (remaining <= 0) return t('goals_completed');
  // 4 of 5 leaves 1 and takes the singular. The no-break space keeps the phrases together.
  return `${fill(t(remaining === 1 ? 'num_case' : 'num_cases'), { '%d': remaining })}\u00A0${t('goals_to_complete')}`;
};

/** How far the user is from this week's goal. */
export const generateGoalTextElement = (
  progress: number,
  target: number,
  goalIsSet: boolean,
  theme: Theme,
) => (
  <Text type={TextClass.p5} isBold={!goalIsSet} style={{ color: theme.colors.primaryText }}>
    {wordsFor(target - progress, goalIsSet).toUpperCase()}
  </Text>
);
