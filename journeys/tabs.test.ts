/*
 * Checks that of two tabs in one browser context only one runs the app, and that unfinished text
 * moves along with it. Opening a second tab takes the app over and leaves a notice in the first,
 * from which it can be taken back. Both tabs share the context's storage, so a draft must be
 * written down before the other tab opens.
 */
import type { Page } from 'playwright-core';
import { address, control } from './app';
import {
  button,
  isHome,
  isWelcomed,
  isWrittenDown,
  logIn,
  logOut,
  pressAfterScrolling,
  shown,
} from './signIn';

const ELSEWHERE = 'Corvana is open in another tab.';

/**
 * A page of the same context shares cookies and storage with the first. A new context would be a
 * separate browser profile, and the tabs would not compete.
 */
const openBeside = async (page: Page) => {
  const other = await page.context().newPage();
  await other.goto(address());
  return other;
};

/**
 * Connects less disconnects gives those still open: two connects and one disconnect make 1.
 */
const openConnections = async () => {
  const log: { event?: string }[] = await control('log');
  const count = (name: string) => log.filter(({ event }) => event === name).length;
  return count('connect') - count('disconnect');
};

test('only one tab is live, and it is not disturbed by the one that has left', async () => {
  const first = await logIn();
  await isHome(first);
  await first.evaluate(() => device?.setAppState('active'));
  await expect.poll(openConnections).toBe(1);
  const second = await openBeside(first);
  await shown(first, ELSEWHERE);
  await isHome(second);
  // Zero means that the first tab's connection has ended, and that the second, never set active
  // here, has opened none.
  await expect.poll(openConnections).toBe(0);

  await logOut(second);
  await shown(first, ELSEWHERE);
  // The session ended in the other tab, so taking the app back leads to the welcome screen and not
  // to home.
  await button(first, 'Use here').click();
  await isWelcomed(first);
  await shown(second, ELSEWHERE);
});

test('a tab that does not answer loses the app all the same', async () => {
  const first = await logIn();
  await isHome(first);
  const debug = await first.context().newCDPSession(first);
  await debug.send('Debugger.enable');
  // The listener is set before the pause is caused, or the event could pass unheard.
  const frozen = new Promise((resolve) => debug.once('Debugger.paused', resolve));
  // In a task of its own, as browsers do it: in the middle of a write it would keep the database from every tab.
  await first.evaluate('void setTimeout(() => { debugger; })');
  await frozen;
  const second = await openBeside(first);
  await isHome(second);
  // Turning the debugger off lets the frozen tab run again, and only then can it show that it lost
  // the app.
  await debug.send('Debugger.disable');
  await shown(first, ELSEWHERE);
});

test('a message that is being written is gone on with in another tab, and after a reload', async () => {
  const compose = async (page: Page) => {
    await isHome(page);
    await page.getByText('AIs + experts').click();
    const message = page.getByPlaceholder("What's on your mind?");
    await message.waitFor();
    return message;
  };
  const first = await logIn();
  await (await compose(first)).fill('Half a question');
  await button(first, 'Send').waitFor();
  // Without this wait the second tab could open before the draft is stored, and find nothing.
  await isWrittenDown(first);
  const second = await openBeside(first);
  await shown(first, ELSEWHERE);
  const message = await compose(second);
  expect(await message.inputValue()).toBe('Half a question');
  await second.reload();
  expect(await (await compose(second)).inputValue()).toBe('Half a question');

  // Escape asks first, and Okay gives the draft up. The field being empty afterwards shows that
  // the stored copy went too.
  await second.keyboard.press('Escape');
  await button(second, 'Okay').click();
  expect(await (await compose(second)).inputValue()).toBe('');
});

test('what is half written in a profile is gone on with in another tab, until it is given up', async () => {
  const about = (page: Page) => page.getByRole('textbox', { name: 'About me' });
  const openProfile = async (page: Page) => {
    await isHome(page);
    await page.getByRole('tab', { name: /Profile/ }).click();
    await pressAfterScrolling(button(page, 'Edit'));
  };
  const openAbout = (page: Page) => page.getByRole('link', { name: /^About me/ }).press('Enter');
  const first = await logIn();
  await openProfile(first);
  await openAbout(first);
  await about(first).fill('On nights');
  const second = await openBeside(first);
  await openProfile(second);
  // The link to the field is not pressed in this tab: the unfinished edit has to come up by itself
  // with the profile.
  await about(second).waitFor();
  expect(await about(second).inputValue()).toBe('On nights');
  await button(second, 'Cancel').click();
  await openAbout(second);
  // After Cancel the field holds the profile's own text again, not 'On nights'.
  expect(await about(second).inputValue()).toMatch(/^Heart failure/);
});
