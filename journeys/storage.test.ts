/*
 * Breaks the browser's storage inside a real page and checks that signing in still works, and that
 * a lost database connection is replaced. A page is opened first, an init script is hung on it,
 * and only the following goto loads the app with the patch already in place.
 */
import { address, openApp } from './app';
import { button, isHome, MEMBER, shown, typeNumber, typeSentCode } from './signIn';

// The second entry of a row is source text run in the page. The first throws only for keys with
// one prefix and passes other writes on; the last returns a request that never reports success or
// failure.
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
  const page = await openApp('/ping');
  await page.addInitScript(() => {
    const { open } = IDBFactory.prototype;
    IDBFactory.prototype.open = function (...named) {
      const opening = open.apply(this, named);
      // A request's result can be read only once it has succeeded. Every successful open
      // overwrites the last, so window.connection is the newest one.
      opening.addEventListener('success', () => Object.assign(window, { connection: opening.result }));
      return opening;
    };
  });
  await page.goto(address());
  await button(page, 'Log in').click();
  await typeNumber(page, MEMBER);
  await typeSentCode(page, `+1${MEMBER}`);
  await isHome(page);
  const dropped = await page.evaluateHandle<IDBDatabase>('connection');
  await dropped.evaluate((connection) => {
    connection.close();
    // A connection closed by script fires no close event of its own, so it is sent by hand, as if
    // the browser had dropped it.
    connection.dispatchEvent(new Event('close'));
  });
  for (const name of ['Training', 'Impact', 'Profile']) await page.getByRole('tab', { name }).click();
  // The handle arrives in the page as the same object, so the wait ends only when a new open has
  // succeeded.
  await page.waitForFunction((old) => Reflect.get(window, 'connection') !== old, dropped);
});
