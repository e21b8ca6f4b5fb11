import { useEffect } from 'react';
import { useSyncedRef } from '@/ui/hooks/refs';

/**
 * The browser's back button leaves what is drawn before the app, too. The entry is numbered as the app does it, which
 * takes it for its own, and keeps the address: it may hold the link that the app is to open.
 */
export const useHistoryStep = (onBack: () => void) => {
  const latest = useSyncedRef(onBack);
  useEffect(() => {
    const { state } = window.history;
    if (!state?.isAhead)
      window.history.pushState({ ...state, depth: (state?.depth ?? 0) + 1, isAhead: true }, '');
    const leave = () => latest.current();
    window.addEventListener('popstate', leave);
    return () => window.removeEventListener('popstate', leave);
  }, [latest]);
};
