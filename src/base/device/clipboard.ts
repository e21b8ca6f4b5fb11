import * as Clipboard from 'expo-clipboard';

export const writeToClipboard = async (text: string): Promise<void> => {
  await Clipboard.setStringAsync(text);
};
