import { isOutdated } from './updates.web';

const Updates = vi.hoisted(() => ({
  isEnabled: true,
  checkForUpdateAsync: async () => ({ isAvailable: true }),
  addUpdatesStateChangeListener: vi.fn((_listener: (event: object) => void) => ({ remove() {} })),
  fetchUpdateAsync: async () =>
    Updates.addUpdatesStateChangeListener.mock.lastCall?.[0]({ context: { downloadProgress: 0.4 } }),
}));
vi.mock('expo-updates', () => Updates);
vi.mock('expo', () => ({}));

test('a phone tells how far an update has come', async () => {
  // By its whole name, or the browser's file would be taken.
  const { syncUpdate } = await vi.importActual<typeof import('./updates')>('./updates.ts');
  const told: unknown[] = [];
  const tell = (news: unknown) => void told.push(news);
  await syncUpdate(null, { onStep: tell, onProgress: tell });
  expect(told).toEqual(['CHECKING_FOR_UPDATE', 'DOWNLOADING_PACKAGE', 0.4, 1, 'UPDATE_INSTALLED']);
});

test.each([
  ['a page whose own code is served no longer is outdated', '/main-2.js', true],
  ['a page that is just fetching more code is not', '/main-1.js', false],
])('%s', async (_, served, outdated) => {
  document.head.innerHTML = '<script src="/screen-1.js"></script>';
  document.body.innerHTML = '<script src="/main-1.js"></script>';
  vi.stubGlobal('fetch', async () => new Response(`<body><script src="${served}"></script>`));
  onTestFinished(() => {
    vi.unstubAllGlobals();
    document.head.innerHTML = '';
    document.body.innerHTML = '';
  });
  expect(await isOutdated()).toBe(outdated);
});
