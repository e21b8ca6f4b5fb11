import { StyleSheet } from 'react-native';
import { useHasAppeared } from '@/ui/hooks/useHasAppeared';
import { noOutline } from '@/ui/motion/webStyles';
import { AROUND_CONTROLS } from '@/ui/press/aroundControls';
import type { CvnPressableProps } from '@/ui/press/CvnPressable';
import { CvnPressableHighlight } from '@/ui/press/CvnPressableHighlight';
import { Tickable } from '@/ui/press/Tickable';
import { commonStyles } from '@/ui/theme/commonStyles';
import { useTheme } from '@/ui/theme/useTheme';

export interface PressableRowProps extends Omit<CvnPressableProps, 'onPress'> {
  /** What the keyboard and screen readers meet in place of the whole row. */
  label: string;
  /** With it the row is a box to tick. */
  isTicked?: boolean;
  /** What it leads to is open beside the list. */
  isCurrent?: boolean;
  onPress?(): void;
}

/** A row or card that is pressed anywhere, though it has controls of its own. */
export const PressableRow = ({
  label,
  isTicked,
  isCurrent,
  onPress,
  children,
  style,
  ...rest
}: PressableRowProps) => {
  const { inputBackground } = useTheme().colors;
  const hasAppeared = useHasAppeared();
  const marked = isCurrent && { backgroundColor: inputBackground };
  return (
    <CvnPressableHighlight
      {...rest}
      {...AROUND_CONTROLS}
      onPress={onPress}
      style={[noOutline, style, marked]}
    >
      {hasAppeared && onPress && !rest.disabled && (
        <Tickable
          isOn={isTicked}
          role={isTicked === undefined ? 'link' : 'checkbox'}
          aria-label={label}
          aria-current={isCurrent || undefined}
          onPress={onPress}
          style={styles.stop}
        />
      )}
      {children}
    </CvnPressableHighlight>
  );
};

const styles = StyleSheet.create({
  stop: { ...commonStyles.fullAbsolute, margin: 2, pointerEvents: 'none' },
});
