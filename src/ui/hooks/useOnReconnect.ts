import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { useSelector } from 'react-redux';
import { isOffline as selectIsOffline } from '@/runtime/store/connectivity';
import { useStableCallback } from './useStableCallback';

/** Once the network is back after a loss; on a hidden screen when that is next seen. */
export const useOnReconnect = (onReconnect: () => void) => {
  const isOffline = useSelector(selectIsOffline);
  const isFocused = useIsFocused();
  const wasLost = useRef(false);
  const tell = useStableCallback(onReconnect);
  useEffect(() => {
    if (isOffline) wasLost.current = true;
    if (isOffline || !isFocused || !wasLost.current) return;
    wasLost.current = false;
    tell();
  }, [isOffline, isFocused, tell]);
};
