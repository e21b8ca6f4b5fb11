import { Text as NativeText, type TextProps } from 'react-native';
import { PressableText } from './PressableText';

/** The view that holds a whole text. */
export const BlockText = (props: TextProps) => {
  const isPressable = props.onPress || props.onLongPress || props.onPressIn || props.onPressOut;
  return isPressable ? <PressableText {...props} /> : <NativeText {...props} />;
};
