import type { Page } from 'playwright-core';
import { address, control } from './app';
import { button, isHome, isWelcomed, logIn, logOut, shown } from './signIn';

const ELSEWHERE = 'Corvana is open in another tab.';

const openBeside = async (page: Page) => {
  const other = await page.context().newPage();
  await other.goto(address());
  return other;
};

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
  await expect.poll(openConnections).toBe(0);

  await logOut(second);
  await shown(first, ELSEWHERE);
  await button(first, 'Use here').click();
  await isWelcomed(first);
  await shown(second, ELSEWHERE);
});

test('a tab that does not answer loses the app all the same', async () => {
  const first = await logIn();
  await isHome(first);
  const debug = await first.context().newCDPSession(first);
  await debug.send('Debugger.enable');
  await debug.send('Debugger.pause');
  const second = await openBeside(first);
  await isHome(second);
  await debug.send('Debugger.disable');
  await shown(first, ELSEWHERE);
});
