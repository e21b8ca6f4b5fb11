/*
 * Opens dialogs from the menu, after a login or by navigation, and checks what closes them, what
 * they save and what returns after a reload. `dialog` finds one by its name, and because the
 * locator is looked up anew at each use it serves for a second opening as well. Where a dialog
 * must stay away, `comeBack` first reloads and gives the app time to show it. Requests and console
 * messages are awaited from before the action that causes them.
 */
import type { Page } from 'playwright-core';
import { isrlText } from '../service/isrl';
import { address, control } from './app';
import {
  button,
  goBack,
  HOLDS_OLD_TERMS,
  isHome,
  isWelcomed,
  logIn,
  MEMBER,
  openFromMenu,
  reload,
  shown,
  signUp,
  WAITING,
} from './signIn';

const INVITED = '2015550112';

const dialog = (page: Page, name: string) => page.getByRole('dialog', { name });

/** The mode is the device's: it is written again once the user's own data has been wiped. */
const isKept = (page: Page) =>
  page.waitForEvent('console', (message) => /Kept state written .*APP_INFO_PERSISTED/.test(message.text()));

/** A reload after which the app has read the account anew, and has had time to act on it. */
const comeBack = async (page: Page) => {
  // The wait for the account starts together with the reload, since its answer may arrive before
  // `reload` returns.
  await Promise.all([page.waitForResponse(/\/users\/-1/), reload(page)]);
  await shown(page, 'RISE TOGETHER.');
  // Absence cannot be waited for: a dialog that is about to open needs this half second, or a
  // count of 0 would prove nothing.
  await page.waitForTimeout(500);
};

test('logging out is asked for, and holds after a reload', async () => {
  const page = await logIn();
  await openFromMenu(page, 'Log out');
  const question = dialog(page, 'Log out?');
  await question.getByRole('button', { name: 'Cancel' }).click();
  // The menu is opened a second time below, so the first question has to be gone, or its buttons
  // could be taken for those of the next.
  await question.waitFor({ state: 'detached' });
  await shown(page, 'RISE TOGETHER.');

  await openFromMenu(page, 'Log out');
  await question.getByRole('button', { name: 'Log out' }).click();
  await isWelcomed(page);
  await reload(page);
  await isWelcomed(page);
});

test('dark mode comes at once, and holds after a logout and a reload', async () => {
  // Read from the root element, so it tells the colour of the page itself and not that of a dialog
  // over it.
  const colour = () => page.evaluate(() => getComputedStyle(document.documentElement).backgroundColor);
  const page = await logIn();
  const light = await colour();
  await openFromMenu(page, 'Dark mode');
  await dialog(page, 'Dark mode preferences').getByRole('radio', { name: 'Dark' }).press('Space');
  await expect.poll(colour).not.toBe(light);
  // Finds background pictures whose address lacks "darkest", that is, those still in their light
  // form; none may be left.
  const lightPictures = page.locator('img[src*="background_abstract"]:not([src*="darkest"])');
  await expect.poll(() => lightPictures.count()).toBe(0);
  const dark = await colour();
  await page.keyboard.press('Escape');
  await openFromMenu(page, 'Log out');
  // The log is watched from before the click, and the reload waits for it: a reload before the
  // mode has been written again would come up without it.
  await Promise.all([
    isKept(page),
    dialog(page, 'Log out?').getByRole('button', { name: 'Log out' }).click(),
  ]);
  await isWelcomed(page);
  await reload(page);
  await isWelcomed(page);
  await expect.poll(colour).toBe(dark);
});

test('the waitlist tells the position anew, and only a logout leads out of it', async () => {
  const page = await logIn(WAITING);
  const waitlist = dialog(page, "We've hit our limit!");
  await waitlist.getByText('120').waitFor();
  // The position changes at the service while the page still shows 120, so 95 can only appear by
  // asking again.
  await control('users', { id: 11, waitlist_pos: 95 });
  await waitlist.getByRole('button', { name: 'Refresh' }).click();
  await waitlist.getByText('95').waitFor();
  // Escape, the back button and a click outside must all fail to close the waitlist. After half a
  // second for a late reaction, its own button still has to be there.
  await page.keyboard.press('Escape');
  await goBack(page);
  await page.mouse.click(5, 5);
  await page.waitForTimeout(500);
  await waitlist.getByRole('button', { name: 'Log out' }).click();
  await isWelcomed(page);
});

test('new terms stay until they are accepted, and come back when that did not arrive', async () => {
  const page = await logIn(HOLDS_OLD_TERMS);
  const terms = dialog(page, "We've updated our Terms of Service and Privacy Policy");
  // Clicking waits for the dialog, so this also serves after the reload, where it proves that the
  // terms have come back.
  const accept = async () => {
    await terms.getByRole('checkbox').click();
    await terms.getByRole('button', { name: 'Confirm' }).click();
    await terms.waitFor({ state: 'detached' });
  };
  await terms.waitFor();
  await page.keyboard.press('Escape');
  await goBack(page);
  // The first acceptance is refused. The dialog closes all the same, and the error tells the user;
  // since the service has stored nothing, the terms return with the reload.
  await control('fault', {
    match: 'PUT /apps/cases/api/v2/users',
    errors: [{ title: 'Closed for a moment' }],
  });
  await accept();
  await shown(page, 'Closed for a moment');

  await reload(page);
  await accept();
  // The second acceptance did arrive, so the account that is read anew no longer asks for the
  // terms.
  await comeBack(page);
  expect(await terms.count()).toBe(0);
});

test('a newcomer is welcomed once', async () => {
  const page = await signUp();
  // The field must already have the focus before it is filled, which shows that a newcomer can
  // type without clicking, and that Enter leads on to the next field.
  await page.getByPlaceholder('Robin Doe').and(page.locator(':focus')).fill('Ada Lovelace');
  await page.keyboard.press('Enter');
  await page.getByPlaceholder('example.com').and(page.locator(':focus')).fill('ada@example.org');
  await page.keyboard.press('Enter');
  await shown(page, 'Are you a medical professional or trainee?');
  // Without `exact`, "No" would match any text that contains these letters, such as "now".
  await page.getByText('No', { exact: true }).click();
  await button(page, 'Continue').click();
  await shown(page, 'STEP 4 / 5');
  await button(page, 'Skip').click();
  await button(page, 'Skip for now').click();

  const welcome = dialog(page, 'Getting started');
  await welcome.getByText(/You've received.*50.Impact from the system to start!/).waitFor();
  // Neither a click outside nor Escape may end the welcome, because the button below still has to
  // be found in it.
  await page.mouse.click(5, 5);
  await page.keyboard.press('Escape');
  await welcome.getByRole('button', { name: "Let's go!" }).click();
  await welcome.waitFor({ state: 'detached' });
  await comeBack(page);
  expect(await welcome.count()).toBe(0);
});

test('notification preferences are saved when their dialog closes', async () => {
  const page = await logIn();
  const preferences = dialog(page, 'Notification preferences');
  const first = preferences.getByRole('checkbox').first();
  await openFromMenu(page, 'Notifications');
  // The test does not rely on how the preference starts: it remembers the state and expects the
  // opposite at the end.
  const wasOn = await first.isChecked();
  await first.click();
  // Nothing is sent until the dialog closes, so the wait is set up just before Escape.
  const saved = page.waitForResponse(
    (response) => response.request().method() === 'PUT' && /toggleable-preferences/.test(response.url()),
  );
  await page.keyboard.press('Escape');
  await saved;
  await comeBack(page);
  await openFromMenu(page, 'Notifications');
  await first.waitFor();
  expect(await first.isChecked()).toBe(!wasOn);
});

test('the browser’s back button leaves a dialog in its own way, which may be to save or to ask', async () => {
  const page = await logIn();
  // Each entry comes with a name that must occur in the body of the request, which tells the
  // saving of this dialog from other traffic.
  for (const [entry, field] of [
    ['Notifications', 'pi_ids_to_toggle_map'],
    ['Case recommendations', 'tag_uuids'],
  ] as const) {
    await openFromMenu(page, entry);
    await page.getByRole('checkbox').first().click();
    const saved = page.waitForRequest((request) => Boolean(request.postData()?.includes(field)));
    await goBack(page);
    await saved;
    // The next round opens the menu again and takes the first checkbox on the page, so no earlier
    // dialog may be left.
    await page.getByRole('dialog').waitFor({ state: 'detached' });
  }

  await page.getByText('AIs + experts').click();
  const message = page.getByPlaceholder("What's on your mind?");
  await message.fill('Half a question');
  await button(page, 'Send').waitFor();
  // Going back leaves the composer only once it has its own entry in the history.
  await page.waitForURL(/new-item/);
  await goBack(page);
  // Cancel keeps the composer with its text; the second time, Okay gives the text up and the
  // composer closes.
  await button(page, 'Cancel').click();
  expect(await message.inputValue()).toBe('Half a question');
  await goBack(page);
  await button(page, 'Okay').click();
  await message.waitFor({ state: 'detached' });
});

test('who accepts the invitation to the pilot is thanked, and goes home', async () => {
  const page = await logIn(INVITED);
  const invitation = dialog(page, 'Welcome to the Pilot Program');
  // As at a zoom of 400 %: the conditions can still be read.
  await page.setViewportSize({ width: 320, height: 256 });
  // The trial click scrolls the conditions into view and checks that nothing covers them, without
  // clicking.
  await invitation.getByText(/^Participation in this Pilot/).click({ trial: true });
  // Joining before the box is ticked brings up a message instead of the thanks; after "Ok" the
  // invitation is still open and can be completed.
  await invitation.getByRole('button', { name: 'Join' }).click();
  await button(page, 'Ok').click();
  await invitation.getByRole('checkbox').click();
  await invitation.getByRole('button', { name: 'Join' }).click();
  const thanks = dialog(page, 'Thanks for joining the Pilot!');
  await thanks.getByRole('button', { name: 'Continue' }).click();
  await thanks.waitFor({ state: 'detached' });
  await page.getByRole('tab', { name: 'Home', selected: true }).waitFor();
});

test('a page that was opened from the menu, and a dialog that focuses its field, give the focus back', async () => {
  const page = await logIn();
  // Back means that the menu button, from which the journey began, has the focus again.
  const isBack = () => button(page, 'Menu').and(page.locator(':focus')).waitFor();
  await button(page, 'Menu').press('Enter');
  await page.getByRole('link', { name: /Terms/ }).press('Enter');
  // It fills the screen.
  await expect.poll(async () => (await page.locator('iframe').boundingBox())?.height).toBeGreaterThan(500);
  await page.keyboard.press('Escape');
  await isBack();

  // Navigating from code clicks nothing, so the focus is still on the menu button from the step
  // before, and that is where Cancel must return it.
  await page.evaluate(() => device?.navigate('DeactivateModal'));
  await dialog(page, 'Delete account?').locator('input:focus').waitFor();
  await button(page, 'Cancel').press('Enter');
  await isBack();
});

test('in two panes the note of a question opens over both', async () => {
  const { isrl, chat_uuid, note_uuid } = await control('cases', {
    title: 'Ward',
    item_type: 'D',
    creator_id: 7,
    findings: ['Pallor since May.'],
  });
  const { auth_token } = await control('users', { id: 7, sign_in: true });
  // `note_isrl` ties the question to the note that was made with the case; its finding is the text
  // looked for at the end.
  const data = {
    question: { title: 'Why so pale?' },
    order: { expected_price: 2, num_machines_desired: 1 },
    note_isrl: isrlText('note', note_uuid),
  };
  // The question goes straight to the service as user 7, so the page finds it in the chat when it
  // opens.
  await fetch(address(`/api/v2/${chat_uuid}/messages?`), {
    method: 'POST',
    headers: { 'Auth-Token': auth_token },
    body: JSON.stringify({
      data: {
        client_generated_id: crypto.randomUUID(),
        message: 'Why so pale?',
        instruction_messages: [{ instruction_type: 'SHOW_QUESTION', data }],
      },
    }),
  });
  const page = await logIn(MEMBER, `/case/${encodeURIComponent(isrl)}`, {
    viewport: { width: 1280, height: 800 },
  });
  const more = page
    .getByTestId('ChatRow')
    .filter({ hasText: 'Why so pale?' })
    .locator('[aria-haspopup="menu"]');
  await more.press('Enter');
  // Until the menu has slid in and taken the focus, no key reaches its entries.
  await page.locator('[role="menu"]:focus-within').waitFor();
  await page.getByRole('menuitem', { name: 'Show contextual items' }).press('Enter');
  // The tabs belong to the panes beneath, so their disappearance shows that the note covers both.
  await page.getByRole('tablist').waitFor({ state: 'hidden' });
  await shown(page, 'Pallor since May.');
  await page.keyboard.press('Escape');
  await isHome(page);
  // The entry that opened the note went away with its menu, so the focus has to land on the button
  // that opened the menu.
  await more.and(page.locator(':focus')).waitFor();
});

test.each([
  [390, 'Notifications', 'Notification preferences'],
  [1280, 'Dark mode', 'Dark mode preferences'],
] as const)(
  '%i points wide, a double press on "%s" opens a dialog that stays',
  async (width, entry, title) => {
    const page = await logIn(MEMBER, '/', { viewport: { width, height: 844 } });
    await isHome(page);
    await button(page, 'Menu').click();
    // The second press can fall on the dialog that the first one opened, or on the area around it,
    // and must not close it.
    await button(page, entry).dblclick();
    await dialog(page, title).waitFor();
    // What it was opened over can still be seen around it.
    await page.getByTestId('NavInbox').waitFor();
    // A single click in the corner, once the dialog stands, does close it.
    await page.mouse.click(5, 5);
    await dialog(page, title).waitFor({ state: 'detached' });
  },
);
