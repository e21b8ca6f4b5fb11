import { reloadAppAsync } from 'expo';
import * as Updates from 'expo-updates';

/** Names the script update that was installed over the air; none when the app runs as it was shipped. */
export const fetchUpdateLabel = async (): Promise<string | null> =>
  Updates.isEmbeddedLaunch ? null : Updates.updateId;

export interface InstalledUpdate {
  /** The version of the app that it was built for. */
  appVersion: string;
  label: string;
}

export const fetchInstalledUpdate = async (): Promise<InstalledUpdate | null> => {
  const label = await fetchUpdateLabel();
  return label ? { appVersion: Updates.runtimeVersion ?? '', label } : null;
};

type UpdateStep =
  'CHECKING_FOR_UPDATE' | 'UP_TO_DATE' | 'DOWNLOADING_PACKAGE' | 'UPDATE_INSTALLED' | 'UNKNOWN_ERROR';

export interface UpdateListeners {
  onStep(step: UpdateStep): void;
  /** From 0 to 1. Nobody tells how large an update is. */
  onProgress(share: number): void;
}

/** Fetches a newer script, which runs from the next start on. The key names the line of updates to follow. */
export const syncUpdate = async (
  deploymentKey: string | null | undefined,
  { onStep, onProgress }: UpdateListeners,
): Promise<void> => {
  if (!Updates.isEnabled) return;
  try {
    if (deploymentKey) Updates.setUpdateRequestHeadersOverride({ 'expo-channel-name': deploymentKey });
    onStep('CHECKING_FOR_UPDATE');
    const { isAvailable } = await Updates.checkForUpdateAsync();
    if (!isAvailable) return onStep('UP_TO_DATE');
    onStep('DOWNLOADING_PACKAGE');
    const download = Updates.addUpdatesStateChangeListener(({ context }) =>
      onProgress(context.downloadProgress),
    );
    await Updates.fetchUpdateAsync().finally(() => download.remove());
    onProgress(1);
    onStep('UPDATE_INSTALLED');
  } catch (error) {
    onStep('UNKNOWN_ERROR');
    throw error;
  }
};

/** Whether the code that this start still lacks is gone. What was installed is all here. */
export const isOutdated = async () => false;

/** Begins anew, as if the app had been closed and opened. */
export const restartApp = () => (__DEV__ ? reloadAppAsync() : Updates.reloadAsync());
