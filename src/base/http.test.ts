/*
 * Tests the calls to the services against a replaced `fetch`, so that no request goes out.
 * `answerWith` sets what comes back, and `sent` reads what the last call handed to `fetch`.
 * `keyOf` builds on both for calls that must not be carried out twice, and returns the key they
 * were sent under.
 */
import { deleteRequest, get, post, postOnce, postRelative } from './http';
import { apiUrl, rootUrl, VERSION } from './settings';
import { clearAndReinitializeStorage, STORAGE_KEYS, storage } from './storage';

/**
 * Each call gets a new `Response`, because a body can be read only once.
 */
const answerWith = (body: string, status = 200) =>
  vi.spyOn(globalThis, 'fetch').mockImplementation(async () => new Response(body, { status }));

const sent = () => {
  const [url, options] = vi.mocked(fetch).mock.lastCall ?? [];
  return { url, ...options, headers: options?.headers as Record<string, string> };
};

// The tests share one storage, so a token left in it would show up in the next one's headers.
afterEach(async () => {
  vi.restoreAllMocks();
  vi.useRealTimers();
  vi.unstubAllEnvs();
  await clearAndReinitializeStorage();
});

test('a post sends its body as it was written, to an address with a lone question mark', async () => {
  answerWith('{"result":{"user_id":1}}');
  // Only the keys of the answer change their spelling: `user_id` arrives as `userId`, while
  // `someKey` leaves as it is.
  expect(await postRelative('/x/', { someKey: 1 }, 'v3', true)).toEqual({ result: { userId: 1 } });
  expect(sent()).toMatchObject({ url: `${apiUrl}/v3/x/?`, method: 'POST', body: '{"someKey":1}' });
  expect(sent().headers['Content-Type']).toBe('application/json');
});

test('parameters travel in the spelling of the services', async () => {
  answerWith('{}');
  await get(`${rootUrl}/x`, { pageSize: 2, filter: { fromDate: null } }, true);
  // Nested values differ by method: `get` sends the filter as JSON, `{"from_date":null}`, with its
  // null kept, while `deleteRequest` writes brackets, `filter[x]=1`.
  expect(sent().url).toBe(`${rootUrl}/x?page_size=2&filter=%7B%22from_date%22%3Anull%7D`);
  await deleteRequest(`${rootUrl}/x`, { filter: { x: 1 } });
  expect(sent()).toMatchObject({ url: `${rootUrl}/x?filter%5Bx%5D=1`, method: 'DELETE', body: undefined });
});

test('a service that breaks down says why, but refuses nothing; a body that is no JSON is none', async () => {
  answerWith('{"errors":[{"code":"CVN-ERR-6"}]}', 500);
  // `isUnsure` is added because of the status: with a 500, the error doesn't settle whether the
  // call took effect.
  expect(await get(rootUrl)).toEqual({ errors: [{ code: 'CVN-ERR-6', isUnsure: true }] });
  answerWith('<html>Bad gateway</html>', 502);
  expect(await get(rootUrl)).toBeNull();
  vi.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('Failed to fetch'));
  await expect(get(rootUrl)).rejects.toThrow('Failed to fetch');
});

test('token and device are named to the services, and to nobody else', async () => {
  answerWith('{}');
  await get(`${rootUrl}/x`);
  expect(sent().headers).toMatchObject({ 'app-version': VERSION, 'os-type': 'A', app: 'CS' });
  expect(sent().headers).not.toHaveProperty('Auth-Token');

  storage.setString(STORAGE_KEYS.AUTH_TOKEN, 'token-1');
  storage.setString(STORAGE_KEYS.DEVICE_ID, 'device-1');
  await get(`${rootUrl}/x`);
  expect(sent().headers).toMatchObject({ 'Auth-Token': 'token-1', device_id: 'device-1' });

  await get('https://elsewhere.example/x');
  expect(JSON.stringify(sent().headers)).not.toMatch(/token-1|device-1/);
});

// An address parser reads `%2e%2E` as two dots and a backslash as a slash, and it drops tabs, so
// these rows climb out of the path or, with `?` and `#`, end it early.
test.each(['../x', '%2e%2E/x', '..\\x', '.\t./x', '..', 'x?create_if_none=true', 'x#'])(
  'no identifier leads a call elsewhere: %j',
  async (id) => {
    answerWith('{}');
    await expect(get(`${rootUrl}/api/v1/${id}`)).rejects.toThrow();
    expect(fetch).not.toHaveBeenCalled();
  },
);

test('the verification code belongs to the minute', async () => {
  answerWith('{}');
  // Only `Date` is faked. The two times lie one second apart, but in different minutes.
  vi.useFakeTimers({ now: new Date('2024-05-06T10:20:59Z'), toFake: ['Date'] });
  await post(rootUrl, {}, false, true);
  expect(sent().headers['mobile-verification']).toBe('67326aa16b02f06ebb39140c31a09354');
  vi.setSystemTime(new Date('2024-05-06T10:21:00Z'));
  await post(rootUrl, {}, false, true);
  expect(sent().headers['mobile-verification']).not.toBe('67326aa16b02f06ebb39140c31a09354');
});

const keyOf = async (amount: number) => {
  await postOnce(rootUrl, { amount }).catch(() => undefined);
  return sent().headers['Idempotency-Key'];
};
const REFUSED = '{"result":null,"errors":[{"title":"No"}]}';

// The last column is true where the answer leaves open whether the call took effect; the next try
// must then carry the same key. The same refusal is final with status 200, but not with 502.
test.each([
  ['was carried out', '{"result":{}}', 200, false],
  ['was refused', REFUSED, 200, false],
  ['was refused by a gateway', REFUSED, 502, true],
  ['met the login page of a hotspot', '<html>', 200, true],
  ['was answered with nothing', '{"result":null,"errors":[]}', 200, true],
])('what %s is asked for anew under the same key: %s, %i, %s', async (_, body, status, isSame) => {
  answerWith(body, status);
  const first = await keyOf(5);
  expect((await keyOf(5)) === first).toBe(isSame);
});

test("a lost answer keeps its key for ten minutes, also over refusals of later tries and a change of the device's clock", async () => {
  vi.useFakeTimers({ now: 0, toFake: ['Date', 'performance'] });
  // Only the first call is lost; all later ones are refused.
  answerWith(REFUSED).mockRejectedValueOnce(new TypeError('Failed to fetch'));
  const first = await keyOf(5);
  expect(await keyOf(6)).not.toBe(first);
  expect([await keyOf(5), await keyOf(5)]).toEqual([first, first]);
  // Moves `Date` by an hour but not `performance`; the eleven minutes below move both and pass the
  // limit.
  vi.setSystemTime(60 * 60_000);
  expect(await keyOf(5)).toBe(first);
  vi.advanceTimersByTime(11 * 60_000);
  expect(await keyOf(5)).not.toBe(first);
});

test('an answer that comes after the next try has begun leaves the key to that one', async () => {
  let answerFirst: (response: Response) => void = () => undefined;
  const first = new Promise<Response>((resolve) => {
    answerFirst = resolve;
  });
  answerWith('{}').mockReturnValueOnce(first).mockRejectedValueOnce(new TypeError('Failed to fetch'));
  const hanging = postOnce(rootUrl, { amount: 5 });
  // The first call has to reach `fetch` before the second begins, or the one-time answers could go
  // to the wrong calls.
  await vi.waitFor(() => expect(fetch).toHaveBeenCalledOnce());
  const second = keyOf(5);
  await vi.waitFor(() => expect(fetch).toHaveBeenCalledTimes(2));
  answerFirst(new Response('{"result":{}}'));
  await hanging;
  // The late success belongs to the first try; the second one's answer was lost, so its key must
  // stay.
  expect(await keyOf(5)).toBe(await second);
});

test.each([
  ['within the service is followed', '/y', ['/x', '/y']],
  ['to another origin is not', 'https://elsewhere.example/y', ['/x']],
])('a redirect %s', async (_, location, paths) => {
  vi.stubGlobal('location', undefined);
  answerWith('{}').mockResolvedValueOnce(new Response(null, { status: 302, headers: { location } }));
  await get(`${rootUrl}/x`).catch(() => undefined);
  // The hook above takes back stubbed environment variables, but not stubbed globals.
  vi.unstubAllGlobals();
  const calls = vi
    .mocked(fetch)
    .mock.calls.map(([url, options]) => [new URL(`${url}`).pathname, options?.redirect]);
  // `'manual'` keeps `fetch` from following by itself, so that the target's origin can be looked
  // at first.
  expect(calls).toEqual(paths.map((path) => [path, 'manual']));
});

test.each([
  ['https://service.example', 'token-1'],
  ['http://service.example', undefined],
])('a released build that calls %s gives the token %s', async (root, token) => {
  // Settings are read as the modules load, so the variables have to be set before the reset and
  // the new imports.
  vi.stubEnv('EXPO_PUBLIC_ENV', 'prod');
  vi.stubEnv('EXPO_PUBLIC_ROOT_URL', root);
  vi.resetModules();
  // The newly loaded `http` uses a new storage module as well; a token put into the one imported
  // at the top wouldn't reach it.
  (await import('./storage')).storage.setString(STORAGE_KEYS.AUTH_TOKEN, 'token-1');
  answerWith('{}');
  await (await import('./http')).get(`${root}/x`);
  expect(sent().headers['Auth-Token']).toBe(token);
});
