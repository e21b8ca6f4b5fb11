import { emitDeviceEvent } from './events';

export const writeToClipboard = async (text: string): Promise<void> => {
  emitDeviceEvent('clipboard', text);
  await navigator.clipboard?.writeText(text);
};
