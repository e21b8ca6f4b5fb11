import { useFocusEffect } from '@react-navigation/native';
import { useRef } from 'react';
import { useStableCallback } from './useStableCallback';

/** Each time that the screen comes back into view; not when it is first shown. */
export const useOnReturn = (onReturn: () => void) => {
  const wasShown = useRef(false);
  useFocusEffect(
    useStableCallback(() => {
      if (wasShown.current) onReturn();
      wasShown.current = true;
    }),
  );
};
