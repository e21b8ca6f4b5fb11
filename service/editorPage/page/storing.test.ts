/*
 * Tests the storage against a running test service, with one person's changes arriving between
 * another's load and save. The browser's globals are replaced, and messages to the app are
 * recorded.
 */
import { startTestService } from '../../testing';
import { login } from './app';
import { createStorage } from './storing';

const service = await startTestService();
/**
 * Kept before the stub replaces it, which would otherwise call itself.
 */
const send = fetch;
vi.stubGlobal('fetch', (path: string, options: RequestInit) => send(new URL(path, service.url), options));
const told = vi.fn();
vi.stubGlobal('window', { ReactNativeWebView: { postMessage: told } });
vi.stubGlobal('document', { getElementById: () => null });
afterAll(() => service.close());

// An empty title still counts as a text that both can change.
test.each([
  ['a text', 'Fever'],
  ['a missing title', ''],
])('%s that two have changed holds back no other, and is left to be decided', async (_, title) => {
  const { note_uuid } = await service.control('POST', 'cases', {
    title,
    status: 'DR',
    creator_id: 7,
    findings: ['No rash', 'Allergies: none'],
  });
  login.token = await service.signIn({ id: 7 });
  const { load, store } = createStorage(note_uuid);
  const { value } = await load();
  if (!value) throw new Error('There is no note');
  const write = (title: string, ...texts: string[]) => ({
    title,
    findings: value.findings.map((one, place) => ({ ...one, text: texts[place] ?? '' })),
  });
  const holds = (...texts: [string, ...string[]]) =>
    vi.waitFor(async () => {
      const { result } = await service.call('GET', `/api/v1/${note_uuid}`, undefined, login.token);
      expect(result.value).toMatchObject(write(...texts));
    });
  const theirs = { before: value, after: write('Fever at night', 'No rash today', 'Allergies: none') };
  const call = { page_id: 'theirs', revision: 1, ...theirs };
  // This is stored first, so the page's own changes start from an outdated value.
  await service.call('PUT', `/api/v1/${note_uuid}/value/`, call, login.token);

  store(write('High fever', 'No rash, but sweats', 'Allergies: none'));
  // The call before is still under way, so this one is only left with the app and sent later.
  store(write('High fever', 'No rash, but sweats', 'Allergies: penicillin'));
  // The title and the first finding clash and stay theirs, while the second was changed by one
  // side only and goes through.
  await holds('Fever at night', 'No rash today', 'Allergies: penicillin');
  // Whoever comes back to the app finds their own.
  expect(await load()).not.toHaveProperty('value');
  store(write('High fever', 'No rash, but sweats', 'Allergies: penicillin, latex'));
  await holds('Fever at night', 'No rash today', 'Allergies: penicillin, latex');
  await vi.waitFor(() => {
    // The part before has the stored allergies but the old clashing texts, so the app can still
    // tell what was changed here.
    const { before, after } = JSON.parse(JSON.parse(told.mock.lastCall?.[0]).payload.unsaved);
    expect([before, after]).toMatchObject([
      write(title, 'No rash', 'Allergies: penicillin, latex'),
      write('High fever', 'No rash, but sweats', 'Allergies: penicillin, latex'),
    ]);
  });
});
