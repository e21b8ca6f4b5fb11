import { useEffect, useState } from 'react';
import type { AppStateStatus } from 'react-native';
import { onAppStateChange } from '@/base/device/appState';

/** The latest app state that the device reported; nothing before its first report. */
export const useAppStateStatus = (): AppStateStatus | undefined => {
  const [status, setStatus] = useState<AppStateStatus>();
  useEffect(() => onAppStateChange((state) => setStatus(state as AppStateStatus)), []);
  return status;
};
