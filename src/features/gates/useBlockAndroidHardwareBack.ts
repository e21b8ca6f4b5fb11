import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback } from 'react';
import { BackHandler } from 'react-native';

/** While the screen is focused, the back button goes back within the app, but never leaves it. */
export const useBlockAndroidHardwareBack = (isActive = true) => {
  const navigation = useNavigation();
  useFocusEffect(
    useCallback(() => {
      if (!isActive) return;
      const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
        if (navigation.canGoBack()) navigation.goBack();
        return true;
      });
      return () => subscription.remove();
    }, [isActive, navigation]),
  );
};
