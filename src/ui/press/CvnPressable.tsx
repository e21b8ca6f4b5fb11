import type { KeyboardEvent, ReactNode, Ref } from 'react';
import {
  type Insets,
  Platform,
  Pressable,
  type PressableProps,
  type StyleProp,
  type View,
  type ViewStyle,
} from 'react-native';
import { hitArea } from './hitArea';

export interface CvnPressableProps extends Omit<PressableProps, 'children' | 'hitSlop' | 'style'> {
  children?: ReactNode;
  hitSlop?: Insets;
  ref?: Ref<View>;
  style?: StyleProp<ViewStyle>;
}

interface BaseProps extends CvnPressableProps {
  pressedStyle?: ViewStyle;
}

const isSet = (slop: Insets) => Object.values(slop).some((size) => size > 0);

/** A browser follows its own links with this key, but not what is only drawn as one. */
const followedByEnter = {
  onKeyDown: (event: KeyboardEvent<HTMLElement>) => {
    if (event.key !== 'Enter' || event.target !== event.currentTarget) return;
    event.preventDefault();
    event.currentTarget.click();
  },
};

/** All pressables of the app: they differ only in what shows while they are pressed. */
export const BasePressable = ({ children, hitSlop, pressedStyle, style, ...rest }: BaseProps) => {
  // One that only keeps touches from what lies behind it is no stop for the keyboard or a screen reader.
  // VoiceOver would take it for one, and would not look for the controls within.
  const isControl = Boolean(rest.onPress || rest.onLongPress);
  return (
    <Pressable
      role={isControl ? 'button' : undefined}
      focusable={isControl}
      {...(!isControl && { tabIndex: -1 as const, accessible: false })}
      {...(rest.role === 'link' && Platform.OS === 'web' && followedByEnter)}
      {...rest}
      hitSlop={hitSlop}
      style={pressedStyle ? ({ pressed }) => [style, pressed && pressedStyle] : style}
    >
      {hitSlop && isSet(hitSlop) && hitArea(hitSlop)}
      {children}
    </Pressable>
  );
};

export const CvnPressable = (props: CvnPressableProps) => <BasePressable {...props} />;
