import { useFocusEffect } from '@react-navigation/native';
import { useRef } from 'react';
import { onAppStateChange } from '@/base/device/appState';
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

/** Also when the whole app comes back with the screen in view: a phone keeps it for days. */
export const useOnAnyReturn = (onReturn: () => void) => {
  useOnReturn(onReturn);
  const tell = useStableCallback(onReturn);
  useFocusEffect(useStableCallback(() => onAppStateChange((state) => state === 'active' && tell())));
};
