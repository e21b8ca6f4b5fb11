import { File, Paths } from 'expo-file-system';
import { clearSharedPayloads, getResolvedSharedPayloadsAsync, getSharedPayloads } from 'expo-sharing';
import { AppState, Linking } from 'react-native';
import { emitDeviceEvent } from './events';
import { createUuid } from './uuid';

let isTaking = false;

/** Its name may be a patient's, and addresses go out with messages. */
const copyWithoutName = async (address: string) => {
  const file = new File(address);
  const copy = new File(Paths.cache, createUuid() + file.extension);
  await file.copy(copy);
  return copy.uri;
};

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
    const filePath = file?.contentUri && (await copyWithoutName(file.contentUri));
    emitDeviceEvent('share', [{ text, weblink, filePath, mimeType: file?.contentMimeType }]);
  } finally {
    clearSharedPayloads();
    isTaking = false;
  }
};

/**
 * Looks for what another app has handed over: now, at each return to the app, and with the link by which the system tells
 * of it, as an app beside this one on the screen may share too. Returns how to stop.
 */
export const watchForShares = (onFailure: (error: unknown) => void) => {
  const look = () => takeShared().catch(onFailure);
  look();
  const subscriptions = [
    AppState.addEventListener('change', (state) => state === 'active' && look()),
    Linking.addEventListener('url', look),
  ];
  return () => {
    for (const subscription of subscriptions) subscription.remove();
  };
};
