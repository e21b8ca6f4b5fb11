import { useState } from 'react';
import {
  type KeyboardAvoidingViewProps,
  Platform,
  KeyboardAvoidingView as PlatformKeyboardAvoidingView,
  StyleSheet,
  View,
} from 'react-native';
import { useWindowHeight } from '@/ui/hooks/sizes';
import { commonStyles } from '@/ui/theme/commonStyles';

/** On Android all screens end above the keyboard already. */
export const KeyboardAvoidingView = (props: KeyboardAvoidingViewProps) =>
  Platform.OS === 'ios' && props.enabled !== false ? <LiftedView {...props} /> : props.children;

const LiftedView = ({ keyboardVerticalOffset, children, ...rest }: KeyboardAvoidingViewProps) => {
  const windowHeight = useWindowHeight();
  const [parentHeight, setParentHeight] = useState(0);
  // How far below the window's top the parent begins, as long as it reaches down to the window's bottom.
  const parentTop = parentHeight > 0 ? windowHeight - parentHeight : 0;

  return (
    <>
      <View
        style={[commonStyles.fullAbsolute, styles.behind]}
        onLayout={({ nativeEvent }) => setParentHeight(nativeEvent.layout.height)}
      />
      <PlatformKeyboardAvoidingView
        behavior="padding"
        keyboardVerticalOffset={keyboardVerticalOffset ?? (parentTop >= 0 ? parentTop : undefined)}
        {...rest}
      >
        {children}
      </PlatformKeyboardAvoidingView>
    </>
  );
};

const styles = StyleSheet.create({ behind: { zIndex: -1, pointerEvents: 'none' } });
