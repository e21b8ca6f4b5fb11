import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect } from 'react';
import { Platform } from 'react-native';
import { useSyncedRef } from './refs';

/** Screens that come without a transition report none, and in a browser none ever does. */
const LONGEST_TRANSITION = Platform.OS === 'web' ? 0 : 700;

interface TransitionEndEvent {
  data?: { closing?: boolean };
}

type Subscribe = (type: string, listener: (event: TransitionEndEvent) => void) => () => void;

/** Calls back once, when the enclosing screen has moved into view after the component was mounted. */
export const useTransitionEnd = (callback: () => void) => {
  const navigation = useContext(NavigationContext);
  const latest = useSyncedRef(callback);

  useEffect(() => {
    const finish = () => {
      clearTimeout(timer);
      unsubscribe?.();
      latest.current();
    };
    const timer = setTimeout(finish, navigation ? LONGEST_TRANSITION : 0);
    // The event belongs to the stack; the context knows only what all navigators share.
    const unsubscribe = (navigation?.addListener as Subscribe | undefined)?.('transitionEnd', (event) => {
      if (!event.data?.closing) finish();
    });
    return () => {
      clearTimeout(timer);
      unsubscribe?.();
    };
  }, [navigation, latest]);
};
