import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect } from 'react';
import { onceOutOfSight } from '@/navigation/sight';
import { useSyncedRef } from './refs';

/** For a window above all screens: it closes in its own way, if it has one, when its screen is covered or left. */
export const useEndWithScreen = (isOpen: boolean, close?: () => void) => {
  const screen = useContext(NavigationContext);
  const latest = useSyncedRef(close);
  const canClose = isOpen && close !== undefined;
  useEffect(
    () => (canClose ? onceOutOfSight(() => latest.current?.(), screen) : undefined),
    [canClose, latest, screen],
  );
};
