import { emitDeviceEvent } from './events';

export const writeToClipboard = async (text: string): Promise<void> => {
  emitDeviceEvent('clipboard', text);
  // Missing on pages that came unprotected from another machine; the caller tells of it then.
  await navigator.clipboard.writeText(text);
};
