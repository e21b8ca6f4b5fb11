import { startService } from './main';
import type { JsonRecord } from './shape';

type Method = 'GET' | 'POST' | 'PUT' | 'DELETE';

/** A service of its own for one test file, on a free port. */
export async function startTestService() {
  const { url, close, getState } = await startService({ port: 0 });

  const send = async (method: Method, path: string, body?: unknown, headers: Record<string, string> = {}) => {
    const response = await fetch(url + path, {
      method,
      headers: { 'Content-Type': 'application/json', ...headers },
      body: body === undefined || method === 'GET' ? undefined : JSON.stringify(body),
    });
    return await response.json();
  };

  return {
    url,
    close,
    /** The service's own records, for tests of what it holds in the end. */
    getState,
    /** `control('POST', 'fault', { match: 'GET /ping', drop: true })` */
    control: (method: 'GET' | 'POST', command: string, body: JsonRecord = {}) =>
      send(method, `/control/${command}`, body),
    /** The login token of a seeded user (7: a professional, 8: a consumer, 9: staff), or of a changed or new one. */
    async signIn(user: JsonRecord): Promise<string> {
      return (await send('POST', '/control/users', { ...user, sign_in: true })).auth_token;
    },
    /** A call as the app makes it. */
    call: (method: Method, path: string, body?: unknown, token?: string) =>
      send(
        method,
        method === 'GET' || method === 'DELETE' ? path : `${path}?`,
        body,
        token ? { 'Auth-Token': token } : {},
      ),
  };
}
