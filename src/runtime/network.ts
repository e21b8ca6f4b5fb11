import { fetchIsConnected } from '@/base/device/connectivity';

/** Nothing while the device does not know yet. */
export const isNetworkAvailable = () => fetchIsConnected();

export const NetworkUtils = { isNetworkAvailable };
