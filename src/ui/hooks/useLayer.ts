import { useEffect } from 'react';
import { BackHandler } from 'react-native';
import { LayerLevel, type LayerOptions } from './layers';
import { useSyncedRef } from './refs';

/** Gives the topmost of the open layers the keyboard: Escape and, with a container, the focus. */
export const useLayer = ({ isActive = true, level = LayerLevel.SCREEN, onEscape }: LayerOptions) => {
  const latest = useSyncedRef(onEscape);
  const handlesBack = isActive && (onEscape !== undefined || level !== LayerLevel.SCREEN);
  useEffect(() => {
    if (!handlesBack) return;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      latest.current?.();
      return true;
    });
    return () => subscription.remove();
  }, [handlesBack, latest]);
};
