import { startTestService } from '../../testing';
import { login } from './app';
import { createStorage } from './storing';

const service = await startTestService();
const send = fetch;
vi.stubGlobal('fetch', (path: string, options: RequestInit) => send(new URL(path, service.url), options));
const told = vi.fn();
vi.stubGlobal('window', { ReactNativeWebView: { postMessage: told } });
vi.stubGlobal('document', { getElementById: () => null });
afterAll(() => service.close());

test('a finding that two have changed holds back no other, and is left to be decided', async () => {
  const { note_uuid } = await service.control('POST', 'cases', {
    title: 'Fever',
    status: 'DR',
    creator_id: 7,
    findings: ['No fever', 'Allergies: none'],
  });
  login.token = await service.signIn({ id: 7 });
  const texts = async () => {
    const { result } = await service.call('GET', `/api/v1/${note_uuid}`, undefined, login.token);
    return result.value.findings.map(({ text }: { text: string }) => text);
  };
  const { load, store } = createStorage(note_uuid);
  const { value } = await load();
  if (!value) throw new Error('There is no note');
  const write = (...written: string[]) => ({
    ...value,
    findings: value.findings.map((one, place) => ({ ...one, text: written[place] ?? '' })),
  });
  const theirs = {
    page_id: 'theirs',
    revision: 1,
    before: value,
    after: write('No fever today', 'Allergies: none'),
  };
  await service.call('PUT', `/api/v1/${note_uuid}/value/`, theirs, login.token);

  store(write('No fever, but sweats', 'Allergies: none'));
  store(write('No fever, but sweats', 'Allergies: penicillin'));
  await vi.waitFor(async () => expect(await texts()).toEqual(['No fever today', 'Allergies: penicillin']));
  store(write('No fever, but sweats', 'Allergies: penicillin, latex'));
  await vi.waitFor(async () =>
    expect(await texts()).toEqual(['No fever today', 'Allergies: penicillin, latex']),
  );
  const { before, after } = JSON.parse(JSON.parse(told.mock.lastCall?.[0]).payload.unsaved);
  expect([before, after]).toMatchObject([
    write('No fever', 'Allergies: penicillin, latex'),
    write('No fever, but sweats', 'Allergies: penicillin, latex'),
  ]);
});
