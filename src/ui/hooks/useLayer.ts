import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect } from 'react';
import { BackHandler } from 'react-native';
import { isInSight } from '@/navigation/sight';
import { LayerLevel, type LayerOptions } from './layers';
import { useSyncedRef } from './refs';

/** Gives the topmost of the open layers the keyboard: Escape and, with a container, the focus. */
export const useLayer = ({ isActive = true, level = LayerLevel.SCREEN, onEscape }: LayerOptions) => {
  const navigation = useContext(NavigationContext);
  const latest = useSyncedRef(onEscape);
  const handlesBack = isActive && (onEscape !== undefined || level !== LayerLevel.SCREEN);
  useEffect(() => {
    if (!handlesBack) return;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      // Under another screen it is out of sight, and the button is for that one.
      if (navigation && !isInSight(navigation)) return false;
      latest.current?.();
      return true;
    });
    return () => subscription.remove();
  }, [handlesBack, latest, navigation]);
};
