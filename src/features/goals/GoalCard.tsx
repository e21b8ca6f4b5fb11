/*
 * Shows progress towards the weekly goal as an icon, a line of text and a slider without a change
 * handler. The solved count is capped once, and both the text and the track use the capped value.
 * The optional thumb's width decides how far the track is inset and how far it is pulled to the
 * left.
 */
import type { ComponentType, ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { Icon, IconType } from '@/ui/icons/Icon';
import { Slider } from '@/ui/slider/Slider';
import { useTheme } from '@/ui/theme/useTheme';
import { GoalIcon } from './GoalIcon';
import { GOAL_CARD_PADDING, goalSliderStyles, STAR_THUMB_SIZE } from './goalSliderStyles';
import { generateGoalTextElement } from './goalText';

const DEFAULT_ANIMATION_DURATION = 150;

interface Props {
  /** Cases solved this week. */
  sliderValue?: number;
  /** The target. */
  sliderMaxValue?: number;
  /**
   * When false, the generated text invites the user to set a goal, whatever the numbers are.
   */
  goalIsSet?: boolean;
  /** In place of the text that the numbers give. */
  textElement?: ReactNode;
  thumbComponent?: ComponentType | null;
  /**
   * Its width must be a number, because the track's offset is calculated from it.
   */
  thumbStyle?: StyleProp<ViewStyle>;
  animateTransitions?: boolean;
  /**
   * Has an effect only together with `animateTransitions`. Without a duration, 150 is used.
   */
  animationConfig?: { duration?: number } | null;
  onAnimationComplete?(): void;
  style?: StyleProp<ViewStyle>;
}

/** The weekly goal as a line of text over a track. Its host makes it pressable, and gives it its width. */
export const GoalCard = ({
  sliderValue = 0,
  sliderMaxValue = 0,
  goalIsSet = false,
  textElement,
  thumbComponent: Thumb,
  thumbStyle,
  animateTransitions = false,
  animationConfig,
  onAnimationComplete,
  style,
}: Props) => {
  const theme = useTheme();
  // Cases beyond the target do not count: 9 solved of 5 gives 5, which leaves 0 to solve and a
  // full track.
  const value = Math.min(sliderValue, sliderMaxValue);
  // Half the thumb's width: 28 gives 14. Without a thumb or a width it is 0.
  const offset = Thumb ? Number(StyleSheet.flatten(thumbStyle)?.width ?? 0) / 2 : 0;
  // What the offset exceeds half the track's height by: 14 - 13 / 2 = 7.5. It becomes a negative
  // left margin. A thumb narrower than the track is high gives 0, not a positive margin.
  const overhang = Math.max(offset - goalSliderStyles.trackStyle.height / 2, 0);

  return (
    <View style={[styles.card, style]}>
      <GoalIcon width={55} height={55} />
      <View style={styles.column}>
        <View style={styles.text}>
          {textElement ?? generateGoalTextElement(value, sliderMaxValue, goalIsSet, theme)}
        </View>
        <Slider
          {...goalSliderStyles}
          aria-label={t('goals_weekly_goal')}
          value={Math.max(value, 0)}
          maximumValue={Math.max(sliderMaxValue, 0)}
          trackOffset={offset}
          thumb={
            Thumb && (
              <View style={thumbStyle}>
                <Thumb />
              </View>
            )
          }
          animationDuration={
            animateTransitions ? (animationConfig?.duration ?? DEFAULT_ANIMATION_DURATION) : undefined
          }
          onAnimationComplete={onAnimationComplete}
          style={[styles.track, { marginLeft: -overhang, marginRight: offset ? 0 : STAR_THUMB_SIZE / 2 }]}
        />
      </View>
      <Icon type={IconType.CHEVRON_RIGHT} color={theme.colors.blue} />
    </View>
  );
};

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'stretch',
    paddingHorizontal: GOAL_CARD_PADDING,
  },
  column: { flex: 1, paddingLeft: spacingScale[2] },
  text: { marginLeft: spacingScale[0], paddingTop: spacingScale[1] },
  track: { height: 30 },
});
