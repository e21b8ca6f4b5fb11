import { useIsFocused } from '@react-navigation/native';
import { startTransition, useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { didFinishLaunch } from '@/runtime/appInfo/selectors';
import { leadsAboveTabs } from './openingPlace';

/** In milliseconds. Until then the screen above them has the device to itself. */
const SETTLING = 600;

/**
 * Whether the tabs still wait to be drawn, because the launch leads on to a screen above them. They are drawn once
 * that one stands, so that they are there for the way back.
 */
export const useLaterTabs = () => {
  const [isLater, setIsLater] = useState(leadsAboveTabs);
  const hasLaunched = useSelector(didFinishLaunch);
  const isInView = useIsFocused();
  useEffect(() => {
    if (!isLater || !hasLaunched) return;
    const timer = setTimeout(() => startTransition(() => setIsLater(false)), isInView ? 0 : SETTLING);
    return () => clearTimeout(timer);
  }, [isLater, hasLaunched, isInView]);
  return isLater;
};
