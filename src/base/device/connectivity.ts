import { addEventListener, fetch } from '@react-native-community/netinfo';

let isConnected: boolean | null = null;

/** What the device said last. Null until it has said anything. */
export const lastKnownIsConnected = () => isConnected;

export const fetchIsConnected = async () => {
  isConnected = (await fetch()).isConnected;
  return isConnected;
};

/** Tells of every change, and of the present state at once. Returns how to stop it. */
export const watchIsConnected = (listener: (isConnected: boolean) => void) =>
  addEventListener((state) => {
    isConnected = state.isConnected;
    if (isConnected !== null) listener(isConnected);
  });
