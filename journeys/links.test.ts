/*
 * Opens the app through links and shares, before and after the sign-in, and checks which screen
 * comes up and what lies beneath it. Going back and forward is part of nearly every check, since a
 * link must fit into the history without being followed twice. Where nothing is supposed to
 * happen, a test pauses for a moment and then looks at the screen again.
 */
import type { Page } from 'playwright-core';
import { address, control, openApp } from './app';
import {
  button,
  goBack,
  isAtCase,
  isHome,
  isWelcomed,
  logIn,
  logOut,
  MEMBER,
  openLink,
  reload,
  shown,
  typeNumber,
  typeSentCode,
} from './signIn';

/**
 * Carries parameters on purpose: the first test checks that the value `lets-in` doesn't turn up
 * among the counted events.
 */
const CASE = '/o/case1?ciid=5&et=lets-in';

/** The names of the events that were counted, with all that is known of them. */
const counted = (page: Page) => page.evaluate(() => JSON.stringify(device?.analytics));

test('a link to a case opens it, and back leads to where one was', async () => {
  const page = await logIn();
  await isHome(page);
  await page.getByRole('tab', { name: 'Training' }).click();
  await openLink(page, CASE);
  await isAtCase(page);
  await goBack(page);
  await page.getByRole('tab', { name: 'Training', selected: true }).waitFor();
  await page.goForward();
  await isAtCase(page);
  expect(await counted(page)).toContain('app_open_via_url_triggered');
  expect(await counted(page)).not.toContain('lets-in');
});

test('a link that leads nowhere says so, and leaves the screen as it was', async () => {
  const page = await logIn();
  await isHome(page);
  await openLink(page, '/o/nothing');
  await shown(page, 'Error loading URL');
  await button(page, 'Okay').click();
  await page.getByRole('tab', { name: 'Home', selected: true }).waitFor();
  await openLink(page, '/elsewhere/demo/page');
  // There is nothing to wait for when a link is ignored. The pause gives a wrong change of screen
  // the time to show.
  await page.waitForTimeout(300);
  await page.getByRole('tab', { name: 'Home', selected: true }).waitFor();
});

test('a readable link opened before the sign-in leads to its case once, with the tabs beneath', async () => {
  const page = await logIn(MEMBER, `/chest-pain${CASE}`);
  await isAtCase(page);
  await goBack(page);
  await isHome(page);
  expect(await counted(page)).not.toMatch(/welcome_screen_viewed/);

  await logOut(page);
  // The history still holds the case. Going forward to it after the logout must end at the welcome
  // screen, and the next login at home, not at the case.
  await page.goForward();
  await isWelcomed(page);
  await button(page, 'Log in').click();
  await typeNumber(page, MEMBER);
  await typeSentCode(page, `+1${MEMBER}`);
  await isHome(page);
});

test('a link that waits for the login outlasts a reload, and is followed once', async () => {
  const page = await openApp(CASE);
  await button(page, 'Log in').click();
  await typeNumber(page, MEMBER);
  await page.getByLabel('Digit 1 of 6').waitFor();
  // Reloads in the middle of the login, so the link has to be kept somewhere that outlasts the
  // page.
  await reload(page);
  await button(page, 'Log in').click();
  await typeNumber(page, MEMBER);
  await typeSentCode(page, `+1${MEMBER}`);
  await isAtCase(page);
  await goBack(page);
  await isHome(page);
  // By now the link has been used. A second reload must not bring the case back, which the address
  // is checked for after a pause.
  await reload(page);
  await isHome(page);
  await page.waitForTimeout(300);
  expect(page.url()).not.toContain('/case/');
});

test("a case's own address is followed after the sign-in, with the tabs beneath", async () => {
  const { isrl } = await control('cases', { title: 'Ward', item_type: 'D', creator_id: 7 });
  const page = await logIn(MEMBER, `/case/${encodeURIComponent(isrl)}`);
  await isAtCase(page);
  await goBack(page);
  await isHome(page);
});

test('a link leaves alone the message that is being written above a case, and the case too', async () => {
  const { hash, chat_uuid } = await control('cases', {
    title: 'Ward',
    item_type: 'D',
    creator_id: 7,
    members: [{ user_id: 12, role: 'COL' }],
  });
  const page = await logIn();
  await isHome(page);
  await openLink(page, `/o/${hash}`);
  await isAtCase(page);
  await page.evaluate(() => device?.share([{ text: 'Look at this' }]));
  await page.waitForURL(/new-item/);
  // First another case, then the very one beneath the message. Both must open above the message,
  // and closing them must lead back to its unchanged text.
  for (const path of ['/o/case2', `/o/${hash}`]) {
    await openLink(page, path);
    await isAtCase(page);
    await button(page, 'Close').click();
    await shown(page, 'Look at this');
    await page.waitForURL(/new-item/);
  }
  await button(page, 'Close').click();
  // Confirms that the message is to be thrown away.
  await button(page, 'Okay').click();
  await isAtCase(page);
  const { auth_token } = await control('users', { id: 12, sign_in: true });
  // The case beneath has been covered several times. A message from its other member shows that it
  // still receives news.
  await fetch(address(`/api/v2/${chat_uuid}/messages?`), {
    method: 'POST',
    headers: { 'Auth-Token': auth_token },
    body: JSON.stringify({ data: { client_generated_id: crypto.randomUUID(), message: 'Potassium 7.1' } }),
  });
  await shown(page, 'Potassium 7.1');
});

test('pages of others open in a tab of their own, which learns nothing of this one', async () => {
  // One address belongs to somebody else and one to the app itself. The first must open a tab, the
  // second a frame within the page.
  const talk = [{ by: 7, text: `See http://others.example/dosing.pdf and ${address('/terms')}` }];
  const { hash } = await control('cases', { title: 'Ward', item_type: 'D', creator_id: 7, talk });
  const page = await logIn();
  // Set on the context because the new tab is a page of its own, which a route on `page` wouldn't
  // cover.
  await page.context().route('http://others.example/**', (route) => route.fulfill({ body: 'Dosing' }));
  await isHome(page);
  await openLink(page, `/o/${hash}`);
  // Listens before the click, or the tab could open unnoticed.
  const opening = page.waitForEvent('popup');
  await page.getByRole('link', { name: 'others.example' }).click();
  const tab = await opening;
  await shown(tab, 'Dosing');
  expect(await tab.evaluate(() => [window.opener, document.referrer])).toEqual([null, '']);
  await page.getByRole('link', { name: '/terms' }).click();
  await page.frameLocator('iframe').getByRole('heading').first().waitFor();
});

test('what another app shares waits until somebody is signed in', async () => {
  const page = await logIn();
  await isHome(page);
  // An empty share comes first and must not get in the way of the real one that follows.
  await page.evaluate(() => device?.share([]));
  await page.evaluate(() => device?.share([{ text: 'Look at this' }]));
  // Its address is there before its screen, which alone can keep the message.
  await shown(page, 'Look at this');
  await goBack(page);
  // What was shared is a message already, and is not thrown away unasked.
  await button(page, 'Okay').click();
  await isHome(page);
});

test('a required update leaves nothing else to open', async () => {
  // Two entries, so that exactly two bullets are expected below.
  await control('version', { version: '99.4.0', change_log: ['Faster answers', 'Larger pictures'] });
  const page = await openApp();
  await shown(page, 'App update required!');
  await shown(page, 'This version adds:');
  expect(await page.getByText('•', { exact: true }).count()).toBe(2);
  // Tries the two ways past the notice, a link and Escape. Afterwards its heading must still
  // stand, with "Update" as the only visible button.
  await openLink(page, CASE);
  await page.keyboard.press('Escape');
  await page.waitForTimeout(500);
  await page.getByRole('heading', { name: 'Corvana update' }).waitFor();
  const buttons = page.getByRole('button').filter({ visible: true });
  expect(await buttons.allInnerTexts()).toEqual(['Update']);
});
