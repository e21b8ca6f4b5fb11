/*
 * Draws one pane's progress from the store. A count of running work wins over a fixed fraction;
 * with neither, an empty view of the same height remains. Running work gives a moving stripe, or a
 * still bar over the full width when motion is reduced, while a fraction fills that share of the
 * track.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { t } from '@/base/strings';
import { PanelEnum } from '@/runtime/progress/actions';
import type { AppState } from '@/runtime/store/state';
import { colorWithAlpha } from '@/ui/colors';
import { isMotionReduced } from '@/ui/motion/driver';
import { TestId } from '@/ui/testId';
import { useTheme } from '@/ui/theme/useTheme';
import { ProgressStripe } from './ProgressStripe';

interface Props {
  height?: number;
  panel?: PanelEnum;
}

/** The thin bar across the top of a pane. Keeps its place while there is nothing to show. */
export const LinearProgressBar = ({ height = 2, panel = PanelEnum.MAIN }: Props) => {
  const isIndeterminate = useSelector(
    (state: AppState) => (state.PROGRESS?.[panel]?.progressBarCounter ?? 0) > 0,
  );
  // Used as a fraction: 0.5 is announced as 50 and drawn 50% wide.
  const fixed = useSelector((state: AppState) => state.PROGRESS?.[panel]?.fixedProgressPercent ?? 0);
  const { blue } = useTheme().colors;

  // The placeholder has no progressbar role, so assistive technology finds a bar only while there
  // is progress to tell.
  if (!isIndeterminate && fixed <= 0) return <View testID={TestId.PROGRESS_BAR} style={{ height }} />;
  const isMoving = isIndeterminate && !isMotionReduced();
  return (
    <View
      testID={TestId.PROGRESS_BAR}
      role="progressbar"
      aria-label={t('loading')}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={isIndeterminate ? undefined : Math.round(100 * fixed)}
      style={[styles.track, { height, backgroundColor: colorWithAlpha(blue, 0.3) }]}
    >
      {isMoving ? (
        <ProgressStripe color={blue} />
      ) : (
        <View
          style={[
            styles.filled,
            { backgroundColor: blue, width: isIndeterminate ? '100%' : `${100 * fixed}%` },
          ]}
        />
      )}
    </View>
  );
};

const styles = StyleSheet.create({ track: { overflow: 'hidden' }, filled: { height: '100%' } });
