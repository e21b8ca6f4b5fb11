// @vitest-environment node
import { startTestService } from '../testing';

/**
 * One service runs for all tests here, so uploads and users carry over from one test to the next.
 */
const service = await startTestService();
afterAll(() => service.close());

test('an upload asks for the token and stays out of caches; as a profile photo it is open', async () => {
  const token = await service.signIn({ id: 7 });
  const { result } = await service.call('POST', '/api/v1/upload/', { file: 'AAAA', name: 'a.png' }, token);
  // Sends no headers of its own, so only a token in the address can open the file.
  const load = async (query = '') => Object.fromEntries((await fetch(result.original + query)).headers);
  const picture = { 'content-type': 'image/png', 'cache-control': 'no-store' };

  expect(await load()).not.toMatchObject(picture);
  expect(await load('?auth_token=guessed')).not.toMatchObject(picture);
  expect(await load(`?auth_token=${token}`)).toMatchObject(picture);
  const makeOwnPhoto = (own: string) =>
    service.call('PUT', '/apps/cases/api/v2/users/-1', { user: { updated_photo_url: result.original } }, own);
  // User 12 did not upload the file, so using it as a photo must not open it. Only the owner's own
  // request, further down, does.
  await makeOwnPhoto(await service.signIn({ id: 12 }));
  expect(await load()).not.toMatchObject(picture);
  await makeOwnPhoto(token);
  expect(await load()).toMatchObject(picture);
});

// The file has 6 bytes, at positions 0 to 5. An end beyond them is cut to 5, a start at 6 is
// answered with 416, and a request for several ranges gets the whole file with 200.
test.each([
  ['bytes=0-1', 206, 'bytes 0-1/6', 'ab'],
  ['bytes=4-', 206, 'bytes 4-5/6', 'ef'],
  ['bytes=-2', 206, 'bytes 4-5/6', 'ef'],
  ['bytes=3-99', 206, 'bytes 3-5/6', 'def'],
  ['bytes=6-', 416, 'bytes */6', ''],
  ['bytes=0-1,3-4', 200, null, 'abcdef'],
])('a player that asks for %s gets that part', async (range, ...expected) => {
  const token = await service.signIn({ id: 7 });
  const { result } = await service.call(
    'POST',
    '/api/v1/upload/',
    { file: btoa('abcdef'), name: 'a.mp4' },
    token,
  );
  const response = await fetch(result.original, { headers: { range, 'auth-token': token } });
  expect([response.status, response.headers.get('content-range'), await response.text()]).toEqual(expected);
});
