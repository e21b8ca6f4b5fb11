import { clearSharedPayloads, getResolvedSharedPayloadsAsync, getSharedPayloads } from 'expo-sharing';
import { AppState } from 'react-native';
import { emitDeviceEvent } from './events';

let isTaking = false;

const takeShared = async () => {
  if (isTaking) return;
  const shared = getSharedPayloads();
  if (shared.length === 0) return;
  isTaking = true;
  try {
    const [text, weblink] = ['text', 'url'].map(
      (kind) => shared.find(({ shareType }) => shareType === kind)?.value,
    );
    // Resolving copies a file into the app's reach; for a link it would ask the network.
    const [file] = text || weblink ? [] : await getResolvedSharedPayloadsAsync();
    emitDeviceEvent('share', [
      { text, weblink, filePath: file?.contentUri, mimeType: file?.contentMimeType },
    ]);
  } finally {
    clearSharedPayloads();
    isTaking = false;
  }
};

/** Looks for what another app has handed over, now and at each return to the app. Returns how to stop. */
export const watchForShares = (onFailure: (error: unknown) => void) => {
  const look = () => takeShared().catch(onFailure);
  look();
  const subscription = AppState.addEventListener('change', (state) => state === 'active' && look());
  return () => subscription.remove();
};
