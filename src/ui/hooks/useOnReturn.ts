import { useFocusEffect } from '@react-navigation/native';
import { useRef } from 'react';
import { onLeavingBeside } from '@/navigation/beside';
import { useStableCallback } from './useStableCallback';

/** Each time that the screen comes back into view, or what was open beside it is left; not when it is first shown. */
export const useOnReturn = (onReturn: () => void) => {
  const wasShown = useRef(false);
  const tell = useStableCallback(onReturn);
  useFocusEffect(
    useStableCallback(() => {
      if (wasShown.current) tell();
      wasShown.current = true;
      return onLeavingBeside(tell);
    }),
  );
};
