import { address, openApp } from './app';
import { button, isHome, logIn, MEMBER, shown, typeNumber, typeSentCode } from './signIn';

test.each([
  [
    'is full',
    "Storage.prototype.setItem = new Proxy(Storage.prototype.setItem, { apply(set, self, [name, text]) { if (name.startsWith('corvana:')) throw new Error('full'); set.call(self, name, text); } })",
  ],
  ['is refused', "indexedDB.open = () => { throw new Error('refused'); }"],
  ['never opens', 'indexedDB.open = () => ({})'],
])('when the storage %s, that is said, and a member gets in all the same', async (_, breakStorage) => {
  const page = await openApp('/ping');
  await page.addInitScript(breakStorage);
  await page.goto(address());
  await shown(page, 'Nothing can be kept on this device');
  await button(page, 'Log in').click();
  await typeNumber(page, MEMBER);
  await typeSentCode(page, `+1${MEMBER}`);
  await isHome(page);
});

test('when the browser has dropped the database, what comes later is kept again', async () => {
  const page = await logIn();
  await isHome(page);
  const isThere = () =>
    page.evaluate(async () => (await indexedDB.databases()).some(({ name }) => name === 'corvana'));
  await vi.waitFor(async () => expect(await isThere()).toBe(true), { timeout: 10_000 });
  const browser = await page.context().newCDPSession(page);
  const { origin } = new URL(address());
  await browser.send('Storage.clearDataForOrigin', { origin, storageTypes: 'indexeddb' });
  await page.getByRole('tab', { name: 'Training' }).click();
  await vi.waitFor(async () => expect(await isThere()).toBe(true), { timeout: 10_000 });
});
