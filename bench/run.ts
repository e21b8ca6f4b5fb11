// tsx bench/run.ts [GROUP…]: measures what is built already; all groups unless some are named.
import type { Browser } from 'playwright-core';
import { closePage, openBrowser, openPage, serve } from './browser';
import { reportChat } from './chat';
import { reportFeeds } from './feeds';
import { measureFirstScreen } from './firstScreen';
import { APP, EMPTY, INSIDE } from './folders';
import type { Measurements } from './inside/main';
import { reportLeftovers } from './leftovers';
import { report, reportConditions, reportFault, reportRatio } from './report';
import { measureWayIn, PAUSE, SLOW_NETWORK } from './signIn';
import { reportSolving } from './solving';
import { reportStart } from './start';

/**
 * The times are held against an empty app, so the limits are ratios: if that takes 200 ms, the
 * first screen may take 300 ms and the answer to the press 800 ms.
 */
const reportFirstScreen = async (browser: Browser) => {
  const { app, empty } = await measureFirstScreen(browser, APP, EMPTY);
  reportConditions('Signed-out start', 'first visit, no latency, no slowing');
  reportRatio('First screen drawn, against an empty app', app.time, empty.time, 1.5);
  reportRatio('"Log in" pressed at once, until the phone field can be typed in', app.answer, empty.time, 4);
  report('JavaScript of the first screen, against an empty app', app.size / empty.size, 2, 'times');
};

const reportInside = async (browser: Browser) => {
  const service = await serve(INSIDE);
  // Opens a new page for each measurement, so that what one holds in memory does not weigh on the
  // next.
  const measure = async <Name extends keyof Measurements>(name: Name) => {
    const page = await openPage(browser, service.url);
    // Passed as text because main.ts puts the measurements on the page's window, out of this
    // module's reach. Playwright awaits the promise of an async one.
    const result = await page.evaluate(`measurements.${name}()`);
    await closePage(page);
    return result as Awaited<ReturnType<Measurements[Name]>>;
  };

  const { newMessage, wholeState } = await measure('persistence');
  report('New message among 25,600', newMessage, 16.7, 'ms');
  report('New message, against writing the whole state', newMessage / wholeState, 0.1, 'times');

  for (const { form, time, growth } of await measure('parsing')) {
    report(`Parsing 20,000 characters ${form}`, time, 5, 'ms');
    // Both sides parse equally many characters, the short texts four times as often. Cost in step
    // with length gives 1; cost growing with its square would give about 4 and fail.
    report('  a character in it, against one in a quarter of the text', growth, 2, 'times');
  }

  for (const { form, time } of await measure('hostileTexts')) {
    report(`Reading 20,000 characters of ${form}`, time, 16.7, 'ms');
  }

  const { encoding, seen } = await measure('identifiers');
  report('Text of a known identifier, against encoding it', seen / encoding, 1 / 20, 'times');

  const { messages, plainTexts } = await measure('messages');
  report('Drawing 200 messages, against 200 plain texts', messages / plainTexts, 3, 'times');

  const { rows, drawnAtFirst, drawnAgain, ofUser, isShown, isExact } = await measure('directory');
  // Few rows are also drawn again when none was there, or the change never showed.
  const isSound = drawnAtFirst === rows && isShown && isExact;
  // NaN is not at most anything, so an unsound measurement prints a failed line instead of passing
  // with 0 rows.
  report('Rows drawn again for one changed user', isSound ? drawnAgain : Number.NaN, ofUser, 'rows');
  await service.close();
};

const reportWayIn = async (browser: Browser) => {
  const { signIn, step } = await measureWayIn(browser, APP);
  report(
    `From the last digit of the code to the tabs, against its calls (${SLOW_NETWORK.latency} ms added to each)`,
    signIn.time / signIn.calls,
    2,
    'times',
  );
  report(
    `  the app’s own part of it, besides the pause of ${PAUSE} ms in which a digit can be corrected`,
    signIn.own - PAUSE,
    250,
    'ms',
  );
  report('From a press to the next first step, besides its call', step.own, 100, 'ms');
};

/**
 * The keys are the names taken on the command line, and their order is that of a full run.
 */
const GROUPS: Record<string, (browser: Browser) => Promise<void>> = {
  firstScreen: reportFirstScreen,
  inside: reportInside,
  signIn: reportWayIn,
  solving: reportSolving,
  feeds: reportFeeds,
  start: reportStart,
  leftovers: reportLeftovers,
  chat: reportChat,
};

/**
 * One group after another, each in a new browser, so that they don't compete for the processor.
 */
const run = async (names: string[]) => {
  for (const name of names) {
    const group = GROUPS[name];
    // Ends the run: with inside, foo and chat named, inside is measured, foo is reported and chat
    // is not reached.
    if (!group) return reportFault(name, `no such group; there are ${Object.keys(GROUPS).join(', ')}`);
    const browser = await openBrowser();
    // A fault sets the exit code to 1, but the browser is still closed and the next group still
    // measured.
    await group(browser).catch((error) => reportFault(name, error));
    await browser.close();
  }
};

/**
 * Drops the paths of node and the script. The exit below passes no code, so a 1 set by a failed
 * line stands.
 */
const named = process.argv.slice(2);
// A group that broke off has left its service open.
void run(named.length > 0 ? named : Object.keys(GROUPS)).then(() => process.exit());
