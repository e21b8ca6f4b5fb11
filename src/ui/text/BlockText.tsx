import { Text as NativeText, type TextProps } from 'react-native';

/** The view that holds a whole text. */
export const BlockText = (props: TextProps) => <NativeText {...props} />;
