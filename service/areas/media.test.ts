// @vitest-environment node
import { startTestService } from '../testing';

const service = await startTestService();
afterAll(() => service.close());

test('an upload asks for the token and stays out of caches; as a profile photo it is open', async () => {
  const token = await service.signIn({ id: 7 });
  const { result } = await service.call('POST', '/api/v1/upload/', { file: 'AAAA', name: 'a.png' }, token);
  const load = async (query = '') => Object.fromEntries((await fetch(result.original + query)).headers);
  const picture = { 'content-type': 'image/png', 'cache-control': 'no-store' };

  expect(await load()).not.toMatchObject(picture);
  expect(await load('?auth_token=guessed')).not.toMatchObject(picture);
  expect(await load(`?auth_token=${token}`)).toMatchObject(picture);
  await service.call(
    'PUT',
    '/apps/cases/api/v2/users/7',
    { user: { updated_photo_url: result.original } },
    token,
  );
  expect(await load()).toMatchObject(picture);
});
