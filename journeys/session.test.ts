/*
 * Checks what outlasts a page: the place, the login and unsent text survive a reload, while an
 * ended login or a logout has to leave no login behind. Faults set through `control` make calls
 * fail or hang, and changes to the page's own storage functions show when something is written or
 * deleted. A fault has to be set before the step whose call it should meet.
 */
import { control } from './app';
import {
  button,
  isHome,
  isWelcomed,
  logIn,
  MEMBER,
  openFromMenu,
  openLogin,
  reload,
  shown,
  typeNumber,
  typeSentCode,
} from './signIn';

test('a reload comes back to the same place, without the welcome pages', async () => {
  const page = await logIn();
  await isHome(page);
  await page.getByRole('tab', { name: 'Impact' }).click();
  await page.waitForURL('**/impact');
  await reload(page);
  await page.getByRole('tab', { name: 'Impact', selected: true }).waitFor();
  // Read in the page as loaded anew; the login before the reload had passed the welcome page.
  const views = await page.evaluate(() => device?.analytics.map(({ name }) => name));
  expect(views).not.toContain('welcome_screen_viewed');
});

test('a login holds though nothing more is written from the moment in which the tabs show', async () => {
  const page = await openLogin();
  // From the moment a tab list is in the document each `put` throws, so the login must have been
  // stored before. The change lives in this page only, and the reload undoes it. It is a
  // `function`, since `this` has to be the object store.
  await page.evaluate(() => {
    const { put } = IDBObjectStore.prototype;
    IDBObjectStore.prototype.put = function (...entry) {
      if (document.querySelector('[role="tablist"]')) throw new Error('The page is gone.');
      return put.apply(this, entry);
    };
  });
  await typeSentCode(page, `+1${MEMBER}`);
  await isHome(page);
  await reload(page);
  await page.getByRole('tab', { name: 'Profile' }).click();
  await shown(page, 'Maya Lindqvist');
});

test('a login that the service has ended leads back to the start, once that is read, and what was written is kept', async () => {
  const { isrl } = await control('cases', { title: 'Fever', item_type: 'CC', status: 'DR', creator_id: 7 });
  const page = await logIn();
  await isHome(page);
  const field = page.getByTestId('Input').filter({ visible: true });
  const openCase = () =>
    page.evaluate((itemIsrlStr) => device?.navigate('CaseScreen', { itemIsrlStr }), isrl);
  await openCase();
  await field.fill('Half a sentence');
  // Set after the case was opened and written in, so that the reload is what meets the ended
  // login.
  await control('fault', {
    match: 'GET /apps/cases/api/v2/users/-1',
    errors: [{ code: 'CVN-ERR-21', title: 'Signed out elsewhere', desc: 'Please log in again.' }],
  });
  await reload(page);
  await shown(page, 'Signed out elsewhere');
  await shown(page, /What you have written is kept/);
  // Neither Escape nor a press beside the message may close it: Okay has to be there still.
  await page.keyboard.press('Escape');
  await page.mouse.click(5, 5);
  await button(page, 'Okay').click();
  await isWelcomed(page);
  // A second reload shows that the login is really gone, and not only hidden by the message.
  await reload(page);
  await isWelcomed(page);

  await button(page, 'Log in').click();
  await typeNumber(page, MEMBER);
  await typeSentCode(page, `+1${MEMBER}`);
  await isHome(page);
  await openCase();
  await expect.poll(() => field.inputValue()).toBe('Half a sentence');
});

test('on a line that hangs, a logout removes the login at the press and the database soon after', async () => {
  const page = await logIn();
  await isHome(page);
  await page.evaluate(() => {
    // Says when the database is deleted, which a mere clearing would not.
    indexedDB.open('corvana').onsuccess = ({ target }) => {
      const database: IDBDatabase = (target as IDBOpenDBRequest).result;
      // The browser sends this event to open connections when somebody wants to delete the
      // database, and the deletion waits until they are closed.
      database.onversionchange = () => {
        database.close();
        document.body.dataset.deleted = '';
      };
    };
  });
  await control('fault', { match: 'POST /apps/cases/api/v2/devices', hang: true });
  await openFromMenu(page, 'Log out');
  // The menu's entry has the same name, so the last match is taken for the confirmation.
  await button(page, 'Log out').last().click();
  // Read once, without polling, as the token has to be gone at the press even though a call hangs.
  expect(await page.evaluate(() => localStorage.getItem('corvana:AUTH_TOKEN'))).toBeNull();
  await isWelcomed(page);
  await page.locator('body[data-deleted]').waitFor({ state: 'attached' });

  const told = async () =>
    (await control('log')).find(({ path }: { path?: string }) => path?.includes('logout'));
  await expect.poll(told).toMatchObject({ user_id: 7 });
});
