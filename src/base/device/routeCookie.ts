import { Platform } from 'react-native';

/**
 * The cookie by which the load balancer keeps one client on one server. The network stack of iOS forgets it
 * between the requests of a realtime connection, so the client has to bring it along.
 */
export const fetchRouteCookie = async (address: string): Promise<string | null> => {
  if (Platform.OS !== 'ios') return null;
  const response = await fetch(address, { credentials: 'include' }).catch(() => null);
  const cookie = /(?:^|,\s*)route=([^;,]+)[^,]*;\s*path=([^;,]+)/i.exec(
    response?.headers.get('set-cookie') ?? '',
  );
  return cookie ? `route=${cookie[1]};path=${cookie[2]}` : null;
};
