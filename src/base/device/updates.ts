import * as Updates from 'expo-updates';

/** Names the script update that was installed over the air; none when the app runs as it was shipped. */
export const fetchUpdateLabel = async (): Promise<string | null> =>
  Updates.isEmbeddedLaunch ? null : Updates.updateId;
