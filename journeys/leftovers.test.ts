/*
 * Takes the same tour through the app twice on one page, from login to logout, and compares what
 * is still running after each. The first tour gives the measure, so what the app starts once and
 * keeps doesn't count as a leftover.
 */
import type { Page, WebSocket } from 'playwright-core';
import { countWhatRuns } from '../bench/running';
import { control, openApp } from './app';
import { button, isAtCase, isHome, logOut, MEMBER, openLink, typeNumber, typeSentCode } from './signIn';

const TABS = ['NavHome', 'NavTraining', 'NavImpact', 'NavProfile', 'NavInbox'];

/** Through what has clocks, countdowns and live news, and out again. */
const tour = async (page: Page, hashes: string[]) => {
  await button(page, 'Log in').click();
  await typeNumber(page, MEMBER);
  await typeSentCode(page, `+1${MEMBER}`);
  await isHome(page);
  for (const tab of TABS) await page.getByTestId(tab).click();
  for (const hash of hashes) {
    await openLink(page, `/o/${hash}`);
    await isAtCase(page);
    // The two cases differ: one offers "Start", the other shows its messages. Either is proof that
    // the screen is up.
    await button(page, 'Start').or(page.getByText('Message 3.')).filter({ visible: true }).first().waitFor();
    await button(page, 'Back').first().click();
    await isHome(page);
  }
  await logOut(page);
};

test('after a tour and a logout nothing of it goes on', async () => {
  const page = await openApp();
  const sockets: WebSocket[] = [];
  page.on('websocket', (socket) => sockets.push(socket));
  // Init scripts run from the next load on, hence the reload. The listener for sockets is set
  // before it, so that none is missed.
  await page.addInitScript(countWhatRuns);
  await page.reload();
  const questions = [{ title: 'What is it?', solution: 'Pericarditis' }];
  const cases = [
    await control('cases', { title: 'Chest pain', questions }),
    await control('cases', { title: 'Ward', item_type: 'D', creator_id: 7, messages: 3 }),
  ];
  const hashes = cases.map(({ hash }) => hash);
  const running = () => page.evaluate<Record<string, number>>('running()');

  await tour(page, hashes);
  await expect.poll(() => sockets.filter((socket) => !socket.isClosed())).toEqual([]);
  const first = await running();
  await tour(page, hashes);
  await expect.poll(() => sockets.filter((socket) => !socket.isClosed())).toEqual([]);
  // Names only what has grown: 3 after the first tour and 4 after the second is reported, while 3
  // and 3 is not.
  const more = async () =>
    Object.entries(await running()).filter(([name, count]) => count > (first[name] ?? 0));
  await expect.poll(more).toEqual([]);
});
