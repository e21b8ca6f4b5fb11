import { Text as NativeText, TextInput, type TextProps } from 'react-native';
import { useThemeAndThemeOptionIsDark } from '@/ui/theme/useTheme';

/** iOS selects words only in text inputs; elsewhere it copies a text as a whole. */
export const BlockText = ({ children, ...rest }: TextProps) => {
  const { theme, isDark } = useThemeAndThemeOptionIsDark();
  if (!rest.selectable) return <NativeText {...rest}>{children}</NativeText>;
  return (
    <TextInput
      multiline
      editable={false}
      scrollEnabled={false}
      // A swipe over it is for the row around it.
      rejectResponderTermination={false}
      selectionColor={isDark ? theme.colors.blueLighter : theme.colors.blue}
      testID={rest.testID}
      onLayout={rest.onLayout}
      style={[{ paddingVertical: 0, paddingTop: 0, paddingBottom: 0 }, rest.style]}
    >
      {children}
    </TextInput>
  );
};
