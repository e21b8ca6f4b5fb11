// Steps of somebody who is signed in.
import { setTimeout as wait } from 'node:timers/promises';
import type { Browser, BrowserContext, Locator, Page } from 'playwright-core';
import { control, openProfile, type Service } from './browser';
import { installProbe, type Sight } from './probe';
import { MEMBER, timeOfCalls, typeCode } from './signIn';

const MEMBER_ID = 7;
export const COLLEAGUE_ID = 12;
/** As many as the app keeps. */
export const KEPT_CASES = 128;

export interface MadeCase {
  title: string;
  isrl: string;
  chat_uuid: string;
}

export const testId = (id: string) => `[data-testid="${id}"]`;
export const inside = (id: string) => `${testId(id)} *`;

export const ROWS_OF_CASES = `${testId('InboxItem')}, ${testId('FeedItem')}`;

/** Earlier screens stay in the page behind the one that is shown. */
export const button = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true });

export const makeCase = async (service: Service, title: string, fields: object): Promise<MadeCase> => ({
  ...(await control(service, 'cases', { title, ...fields })),
  title,
});

export const makeCases = async (service: Service, name: string, count: number, fields: object) => {
  const made: MadeCase[] = [];
  for (let number = 1; number <= count; number += 1)
    made.push(await makeCase(service, `${name} ${number}.`, fields));
  return made;
};

export const discussion = (messages: number) => ({
  item_type: 'D',
  creator_id: MEMBER_ID,
  members: [{ user_id: COLLEAGUE_ID, role: 'COL' }],
  messages,
});

export const newestOf = (messages: number): Sight => ({
  text: `Message ${messages}.`,
  at: inside('ChatRow'),
});

export const addProbe = async (profile: BrowserContext) => {
  await profile.grantPermissions(['notifications']);
  await profile.addInitScript(installProbe);
  // The browser's own list of calls ends at 250.
  await profile.addInitScript(() => performance.setResourceTimingBufferSize(100_000));
  profile.setDefaultTimeout(60_000);
  return profile;
};

export const openProbedPage = async (browser: Browser) =>
  (await addProbe(await openProfile(browser))).newPage();

export const signIn = async (page: Page, service: Service) => {
  await page.goto(service.url);
  await button(page, 'Log in').click();
  await page.keyboard.type(await typeCode(service, page, MEMBER));
  await page.getByRole('tablist').waitFor();
  return page;
};

export const openSignedIn = async (browser: Browser, service: Service) =>
  signIn(await openProbedPage(browser), service);

export const see = (page: Page, sight: Sight) => page.evaluate((wanted) => probe.timeOf(wanted), sight);

export const isSeen = (page: Page, sight: Sight) => page.evaluate((wanted) => probe.isSeen(wanted), sight);

/** Asks seldom, so that the asking adds next to nothing to the page's work. */
export const until = async (what: string, holds: () => Promise<boolean>) => {
  const end = Date.now() + 120_000;
  while (!(await holds())) {
    if (Date.now() > end) throw new Error(`Waited in vain until ${what}.`);
    await wait(100);
  }
};

/** Gives the time at which it was asked for. */
export const openCase = (page: Page, { isrl }: MadeCase) =>
  page.evaluate((itemIsrlStr) => {
    const now = performance.now();
    device?.navigate('CaseScreen', { itemIsrlStr });
    return now;
  }, isrl);

export const leaveCase = async (page: Page) => {
  await page.waitForURL(/\/case\//);
  await page.goBack();
  // Not the tab bar, which makes room in a list that was scrolled.
  await page.locator(ROWS_OF_CASES).filter({ visible: true }).first().waitFor();
};

/** Without the items that only hold a thread together. */
export const messagesHeld = (page: Page, { chat_uuid }: MadeCase) =>
  page.evaluate(
    (uuid) =>
      probe
        .store()
        .getState()
        .CHATS?.[uuid]?.items.filter(({ message }) => message).length ?? 0,
    chat_uuid,
  );

export const loadChat = async (page: Page, made: MadeCase, messages: number) => {
  await openCase(page, made);
  await until(`${messages} messages are held`, async () => (await messagesHeld(page, made)) >= messages);
};

/** From a press to the first frame with its result; the part of that with calls under way; placeholders on the way. */
export const press = async (target: Locator, result: Sight) => {
  const page = target.page();
  await target.hover();
  if (await isSeen(page, result)) throw new Error(`"${result.text}" showed before the press.`);
  const watch = await page.evaluateHandle((sight) => {
    let placeholders = 0;
    const count = () => {
      const shown = [...document.querySelectorAll('[aria-busy=true]')].filter((one) => one.checkVisibility());
      placeholders = Math.max(placeholders, shown.length);
    };
    const pressed = new Promise<Event>((resolve) =>
      addEventListener('pointerup', resolve, { capture: true, once: true }),
    );
    return {
      ended: pressed.then(async ({ timeStamp }) => ({
        from: timeStamp,
        to: await probe.timeOf(sight, count),
        placeholders,
      })),
    };
  }, result);
  await page.mouse.down();
  await page.mouse.up();
  const { from, to, placeholders } = await watch.evaluate(({ ended }) => ended);
  return { time: to - from, calls: await timeOfCalls(page, from, to), placeholders };
};
