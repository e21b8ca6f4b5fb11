import { useEffect, useState } from 'react';
import { AppState, type AppStateStatus } from 'react-native';
import { EVENT_CHANGE } from './platformEventNames';

/** The latest app state that the system reported; nothing before its first report. */
export const useAppStateStatus = (): AppStateStatus | undefined => {
  const [status, setStatus] = useState<AppStateStatus>();
  useEffect(() => {
    const subscription = AppState.addEventListener(EVENT_CHANGE, setStatus);
    return () => subscription?.remove();
  }, []);
  return status;
};
