import { isOutdated } from './updates.web';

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
