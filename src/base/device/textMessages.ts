import { requireOptionalNativeModule } from 'expo';
import { emitDeviceEvent } from './events';

interface TextMessages {
  addListener(event: 'onMessage', listener: (message: { text: string }) => void): { remove(): void };
}

/** In `modules/`, for Android only: an iPhone offers codes above its keyboard by itself. */
const textMessages = requireOptionalNativeModule<TextMessages>('TextMessages');

/** For whoever waits for a code: as one comes, the system asks whether the app may read that message. Returns how to stop. */
export const watchTextMessages = () => {
  const subscription = textMessages?.addListener('onMessage', ({ text }) => emitDeviceEvent('sms', text));
  return () => subscription?.remove();
};
