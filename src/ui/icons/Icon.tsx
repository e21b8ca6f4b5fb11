/*
 * Draws an icon by its type, bare or, when `onPress` is given, centred in a square that can be
 * pressed. A named size sets the edges of both drawing and square, and an exact number can replace
 * either one independently. Finding the picture is left to `IconBase`; if it has none, the square
 * is still there and still works.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { type StringKey, t } from '@/base/strings';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { useTheme } from '@/ui/theme/useTheme';
import { IconBase } from './IconBase';
import { IconType } from './iconTypes';
import type { DrawingProps } from './PathDrawing';

export { IconType };

export const SIZES = {
  TINY: 'TINY',
  SMALL: 'SMALL',
  MEDIUM: 'MEDIUM',
  BIG: 'BIG',
  LARGE: 'LARGE',
} as const;
/**
 * Shares its name with the object above, so one import serves as value and as type, and callers
 * may write plain 'LARGE'.
 */
export type SIZES = (typeof SIZES)[keyof typeof SIZES];

/** The edge of the drawing. */
export const ICON_SIZE: Record<SIZES, number> = { TINY: 6, SMALL: 12, MEDIUM: 18, BIG: 24, LARGE: 64 };
/** The edge of the square that can be pressed. */
export const TOUCHABLE_SIZE: Record<SIZES, number> = { TINY: 12, SMALL: 24, MEDIUM: 36, BIG: 48, LARGE: 80 };

/** What a screen reader calls an icon that can be pressed, where the caller says nothing better. */
const spokenNames = new Map<IconType | undefined, StringKey>([
  ['CHEVRON_LEFT', 'back'],
  ['CLOSE', 'close'],
  ['COPY', 'copy'],
  ['EDIT', 'edit'],
  ['GIFT', 'gift'],
  ['INVITE', 'invite'],
  ['PLUS', 'add'],
  ['REFRESH', 'refresh'],
  ['REPLY', 'reply'],
  ['SEARCH', 'search'],
  ['SHARE', 'share'],
  ['TRASH', 'delete'],
  ['UNDO', 'undo'],
]);

/**
 * Props not named here travel on to the drawing unchanged, such as `strokeWidth` or `viewBox`.
 */
export interface IconProps extends Omit<DrawingProps, 'color' | 'onPress' | 'style'> {
  type?: IconType;
  color?: string;
  size?: SIZES;
  /** An exact edge of the drawing, in place of that of the size. */
  iconSize?: number;
  touchableSize?: number;
  onPress?: () => void;
  testID?: string;
  /** Of the square that can be pressed. */
  style?: StyleProp<ViewStyle>;
}

export const Icon = ({
  type,
  color,
  size = SIZES.MEDIUM,
  iconSize,
  touchableSize,
  onPress,
  testID,
  style,
  'aria-label': label,
  ...attributes
}: IconProps) => {
  const { primaryIcon } = useTheme().colors;
  // With `||`, an empty colour and an edge of 0 fall back too. Both keys come after the spread, so
  // nothing in `attributes` can override them.
  const drawingProps = { ...attributes, color: color || primaryIcon, size: iconSize || ICON_SIZE[size] };
  if (!onPress) {
    if (!type) return null;
    // A bare icon is decoration unless it has a label; then it is announced as an image.
    const spoken = label ? { role: 'img' as const, 'aria-label': label } : { 'aria-hidden': true };
    return <IconBase {...drawingProps} {...spoken} type={type} testID={testID} />;
  }
  // Doesn't follow `iconSize`: a drawing of 64 at the default size still gets a square of 36.
  const edge = touchableSize || TOUCHABLE_SIZE[size];
  const spokenName = spokenNames.get(type);
  return (
    <CvnPressableOpacity
      aria-label={label ?? (spokenName && t(spokenName))}
      onPress={onPress}
      style={[{ width: edge, height: edge }, style]}
      testID={testID}
    >
      <View style={styles.holder}>{type && <IconBase {...drawingProps} type={type} aria-hidden />}</View>
    </CvnPressableOpacity>
  );
};

/**
 * The full height gives `justifyContent` the room to centre the drawing vertically.
 */
const styles = StyleSheet.create({
  holder: { height: '100%', alignSelf: 'center', justifyContent: 'center' },
});
