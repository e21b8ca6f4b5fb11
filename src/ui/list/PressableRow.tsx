import { StyleSheet } from 'react-native';
import { noOutline } from '@/ui/motion/webStyles';
import { AROUND_CONTROLS } from '@/ui/press/aroundControls';
import type { CvnPressableProps } from '@/ui/press/CvnPressable';
import { CvnPressableHighlight } from '@/ui/press/CvnPressableHighlight';
import { Tickable } from '@/ui/press/Tickable';
import { commonStyles } from '@/ui/theme/commonStyles';

export interface PressableRowProps extends Omit<CvnPressableProps, 'onPress'> {
  /** What the keyboard and screen readers meet in place of the whole row. */
  label: string;
  /** With it the row is a box to tick. */
  isTicked?: boolean;
  onPress?(): void;
}

/** A row or card that is pressed anywhere, though it has controls of its own. */
export const PressableRow = ({ label, isTicked, onPress, children, style, ...rest }: PressableRowProps) => (
  <CvnPressableHighlight {...rest} {...AROUND_CONTROLS} onPress={onPress} style={[noOutline, style]}>
    {onPress && !rest.disabled && (
      <Tickable
        isOn={isTicked}
        role={isTicked === undefined ? 'link' : 'checkbox'}
        aria-label={label}
        onPress={onPress}
        style={styles.stop}
      />
    )}
    {children}
  </CvnPressableHighlight>
);

const styles = StyleSheet.create({
  stop: { ...commonStyles.fullAbsolute, margin: 2, pointerEvents: 'none' },
});
