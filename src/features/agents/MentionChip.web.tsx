import type { KeyboardEvent, PointerEvent, SyntheticEvent } from 'react';
// @ts-expect-error The toolkit's browser form has it; the shared types don't tell.
import { unstable_createElement as createElement, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { DEFAULT_HIT_SLOP_SIZE } from '@/ui/dimensions';
import { keepPress } from '@/ui/press/keepPress';
import { TEXT_BOLDNESS, TextClass, textClassStyles } from '@/ui/text/textClasses';
import { BORDER_RADIUS_SMALL } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { stylesFor, useTheme } from '@/ui/theme/useTheme';
import type { MentionChipProps } from './MentionChip';

const PRESSED_OPACITY = '0.6';

const showPress = ({ currentTarget }: SyntheticEvent<HTMLElement>) => {
  currentTarget.style.opacity = PRESSED_OPACITY;
};
const endPress = ({ currentTarget }: SyntheticEvent<HTMLElement>) => {
  currentTarget.style.opacity = '';
};

const pressHandlers = {
  ...keepPress,
  onPointerDown: (event: PointerEvent<HTMLElement>) => {
    if (event.button === 0) showPress(event);
  },
  onPointerUp: endPress,
  onPointerLeave: endPress,
  onPointerCancel: endPress,
  onKeyDown: (event: KeyboardEvent<HTMLElement>) => {
    if (event.key !== 'Enter' && event.key !== ' ') return;
    event.stopPropagation();
    showPress(event);
  },
  onKeyUp: endPress,
  onBlur: endPress,
};

/**
 * One bare element, as long chats hold hundreds of mentions and the toolkit's pressable and text cost several
 * times as much. Its clear border takes the touches next to it.
 */
export const MentionChip = ({
  children,
  disabled,
  onPress,
  style,
  textStyle,
  textClass = TextClass.p1,
}: MentionChipProps) => {
  const theme = useTheme();
  const click = (event: SyntheticEvent) => {
    event.stopPropagation();
    onPress();
  };
  return createElement('button', {
    children,
    role: 'button',
    // What follows a name in another script is neither turned round nor mixed up with it, such as a dose.
    dir: 'auto',
    tabIndex: disabled ? -1 : 0,
    style: [
      textClassStyles(theme, textClass, TEXT_BOLDNESS.DEMI_BOLD),
      stylesFor(theme, chipStyles).chip,
      style,
      textStyle,
    ],
    ...(disabled ? { 'aria-disabled': true, pointerEvents: 'none' } : { ...pressHandlers, onClick: click }),
  });
};

const chipStyles = ({ colors }: Theme) => ({
  chip: {
    WebkitBackgroundClip: 'padding-box',
    backgroundColor: colors.secondaryBackgroundHighlighted,
    borderColor: 'transparent',
    borderRadius: BORDER_RADIUS_SMALL + DEFAULT_HIT_SLOP_SIZE,
    borderStyle: 'solid',
    borderWidth: DEFAULT_HIT_SLOP_SIZE,
    boxSizing: 'border-box',
    cursor: 'pointer',
    display: 'inline-block',
    margin: -DEFAULT_HIT_SLOP_SIZE,
    maxWidth: `calc(100% + ${2 * DEFAULT_HIT_SLOP_SIZE}px)`,
    outlineOffset: -DEFAULT_HIT_SLOP_SIZE,
    overflow: 'clip',
    paddingHorizontal: spacingScale[1],
    paddingVertical: 0,
    position: 'relative',
    textAlign: 'start',
    textOverflow: 'ellipsis',
    touchAction: 'manipulation',
    whiteSpace: 'nowrap',
    // As links, it keeps its own touches from the small buttons beside a text.
    zIndex: 2,
  } as unknown as ViewStyle,
});
