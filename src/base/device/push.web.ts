import { onDeviceEvent, type PushArrival } from './events';

/** Nobody pushes to a page; the simulated device plays the messages. Returns how to stop the listening. */
export const onPush = (listener: (arrival: PushArrival) => void) => onDeviceEvent('push', listener);

/** Where messages for this device have to be sent to; nothing where none can arrive. */
export const fetchPushToken = async (): Promise<string | null> => null;

export const stopPushes = async (): Promise<void> => {};
