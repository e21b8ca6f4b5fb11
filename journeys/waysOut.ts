// Wherever somebody types or chooses, and whichever way leads out of there: what comes back is what was there.
import type { Locator, Page } from 'playwright-core';
import { control } from './app';
import {
  button,
  goBack,
  historyFollows,
  isHome,
  isWrittenDown,
  logIn,
  MEMBER,
  openLink,
  reload,
} from './signIn';

const PHONE = { width: 390, height: 844 };
const DESK = { width: 1280, height: 800 };

export type Case = Record<'uuid' | 'isrl' | 'hash' | 'chat_uuid', string>;

/** All that somebody has typed and chosen in what is in view, in the order in which it stands there. */
const readHeld = (page: Page) =>
  page.evaluate(() => {
    const isInView = (element: Element) => {
      const { x, y, width, height } = element.getBoundingClientRect();
      const isThere = width * height > 0 && x < innerWidth && y < innerHeight;
      return isThere && element.checkVisibility({ visibilityProperty: true });
    };
    const nameOf = (element: Element) => element.ariaLabel ?? element.textContent;
    const read = (element: Element) => {
      const { value, checked } = element as HTMLInputElement;
      if (element.matches('iframe'))
        return (element as HTMLIFrameElement).contentDocument?.querySelector('[contenteditable]')
          ?.textContent;
      if (element.matches('input:not([type=checkbox]), textarea')) return value;
      if (element.matches('[role=slider]')) return element.ariaValueText ?? element.ariaValueNow;
      if (element.matches('input, [role=radio], [role=checkbox]'))
        return checked || element.ariaChecked === 'true' ? nameOf(element) : '';
      const name = nameOf(element) ?? '';
      if (name === 'Remove from selection') return element.parentElement?.textContent;
      return /^(Remove|Delete) |^\d+ AIs/.test(name) ? name.replace(/^Delete /, '') : '';
    };
    const controls =
      'input, textarea, button, iframe, [role=button], [role=radio], [role=checkbox], [role=slider]';
    return [...document.querySelectorAll(controls)]
      .filter((one) => isInView(one) && one.ariaLabel !== 'Card height')
      .flatMap((one) => read(one) || []);
  });

/** Somebody looks at it, and goes back. What they had typed may have waited below it, or made way. */
const visit = async (page: Page, open: () => Promise<unknown>) => {
  await historyFollows(page);
  await open();
  const title = page.getByRole('heading', { name: 'Another case' }).filter({ visible: true }).first();
  await title.click({ trial: true });
  await button(page, 'Back').or(button(page, 'Close')).last().click();
  await title.waitFor({ state: 'hidden' });
  await historyFollows(page);
  return true;
};

const WAYS_OUT = {
  'a press beside, at a desk': (page: Page) => page.mouse.click(1275, 150),
  'a case in the list beside it': (page: Page) =>
    visit(page, async () => {
      await page.getByRole('tab', { name: 'Inbox' }).click();
      await page.getByText('Another case').filter({ visible: true }).click();
    }),
  /** Whoever wrote at a desk goes on with a phone's width: the number of panes is settled as the page loads. */
  'a reload': async (page: Page) => {
    await isWrittenDown(page);
    await page.setViewportSize(PHONE);
    await reload(page);
    await page.locator('#splash').waitFor({ state: 'hidden' });
    return true;
  },
  back: (page: Page) => button(page, 'Back').or(button(page, 'Close')).last().click(),
  "the browser's back": goBack,
  Escape: (page: Page) => page.keyboard.press('Escape'),
  'a press beside': (page: Page) => page.mouse.click(5, 150),
  'another case': (page: Page, { uuid, isrl }: Case) =>
    visit(page, async () => {
      const instruction = {
        instruction_type: 'SHOW_CASE_DEFAULT_PAGE',
        top_level_item_id: uuid,
        item_isrl: isrl,
      };
      const message = {
        data: { instruction_message: JSON.stringify(instruction) },
        notification: { title: 'New answer', body: 'From a colleague' },
      };
      await page.evaluate((sent) => device?.push(sent), message);
      await page.getByText('From a colleague').click();
    }),
  'a link from outside': (page: Page, { hash }: Case) => visit(page, () => openLink(page, `/o/${hash}`)),
};

type WayOut = keyof typeof WAYS_OUT;

/** What a way out does, unless it leads away. */
type Exceptions = Partial<Record<WayOut, 'stays' | 'asks' | 'no such way'>>;

/** Where no card lies over anything that one could press instead. */
export const IN_A_SCREEN: Exceptions = {
  'a press beside, at a desk': 'no such way',
  'a press beside': 'no such way',
  Escape: 'no such way',
};

export interface Place {
  place: string;
  make?(): Promise<Case>;
  enter?(): Promise<Page>;
  open(page: Page, made: Case): Promise<unknown>;
  fill(page: Page): Promise<unknown>;
  /** Typed as well, and never kept. */
  secret?(page: Page): Promise<unknown>;
  /** All that is typed and chosen then, next to what has stood there before. */
  holds: unknown[];
  but?: Exceptions;
  /** The button that sends it in the end, what the service has got then, and what it should have got. */
  sends?: [button: string, got: (made: Case) => Promise<unknown>, expected: object];
}

export const makeCase = (fields: object): Promise<Case> => control('cases', { creator_id: 7, ...fields });

/** What was interrupted may be open again by itself. */
export const pressUnless = async (part: Locator, opener: Locator) => {
  await part.or(opener).first().waitFor();
  if (!(await part.isVisible())) await opener.press('Enter');
};

const atHome = async () => {
  const page = await logIn(MEMBER, '/', { viewport: DESK });
  await isHome(page);
  return page;
};

/** Leaves it by each way in turn, and comes back. */
export const comesBackWhole = async ({
  make,
  enter = atHome,
  open,
  fill,
  secret,
  holds,
  but = {},
  sends,
}: Place) => {
  const other = await makeCase({
    title: 'Another case',
    creator_id: 43,
    item_type: 'D',
    members: [[7, 'S']],
  });
  const made = (await make?.()) as Case;
  const page = await enter();
  const read = () => readHeld(page);
  await open(page, made);
  await fill(page);
  await expect.poll(read).toEqual(holds);
  await secret?.(page);
  for (const [way, leave] of Object.entries(WAYS_OUT) as [WayOut, (typeof WAYS_OUT)[WayOut]][]) {
    const exception = but[way];
    if (exception === 'no such way') continue;
    // What has just opened still grows, and would move away under a press.
    await historyFollows(page);
    const before = await read();
    const mayBeBack = await leave(page, other);
    if (exception === 'asks') await button(page, 'Cancel').last().click();
    if (!exception) {
      if (!mayBeBack) await expect.poll(read, { message: `${way} leads away` }).not.toEqual(before);
      if (String(await read()) !== String(before)) await open(page, made);
    }
    await expect.poll(read, { message: way }).toEqual(holds);
  }
  if (!sends) return;
  const [name, got, expected] = sends;
  await button(page, name).last().click();
  await expect.poll(() => got(made)).toMatchObject(expected);
};
