import { useEffect, useRef, useState } from 'react';
import { Appearance, type AppStateStatus } from 'react-native';
import { DEFAULT_TRANSITION_ANIMATION_DURATION } from '@/base/constants';
import { useAppStateStatus } from './useAppStateStatus';

/**
 * The system's colour scheme. While an app goes to the background the system draws it in both schemes
 * for its preview and reports each, so reports are dropped until the app state has settled; what changed
 * meanwhile is read once the app is active again.
 */
export const useColorScheme = () => {
  const [scheme, setScheme] = useState(Appearance.getColorScheme);
  const appState = useAppStateStatus();
  const lastSeen = useRef<AppStateStatus>(undefined);
  const lastSettled = useRef<AppStateStatus>(undefined);

  useEffect(() => {
    if (!appState) return;
    lastSeen.current = appState;
    setTimeout(() => {
      lastSettled.current = appState;
      if (appState === 'active') setScheme(Appearance.getColorScheme());
    }, DEFAULT_TRANSITION_ANIMATION_DURATION);
  }, [appState]);

  useEffect(() => {
    const subscription = Appearance.addChangeListener(() => {
      if (lastSeen.current === lastSettled.current) setScheme(Appearance.getColorScheme());
    });
    return () => subscription.remove();
  }, []);

  return scheme;
};
