// Steps that several journeys share.
import type { BrowserContextOptions, Locator, Page } from 'playwright-core';
import { address, control, openApp } from './app';

export const NEWCOMER = '2015550123';
/** Has a complete profile. */
export const MEMBER = '2015550107';
export const HOLDS_OLD_TERMS = '2015550110';
export const WAITING = '2015550111';

/** Earlier screens stay in the page behind the one that is shown. */
export const button = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true });

export const shown = (page: Page, text: string | RegExp) =>
  page.getByText(text).filter({ visible: true }).first().waitFor();

/**
 * For what goes again by itself. The page watches for it from before the step that brings it, as a test on a busy
 * machine may look only when it has gone.
 */
export const glimpsed = (page: Page, text: string) =>
  page.waitForFunction((sought) => document.body.textContent.includes(sought), text);

export const sentCode = async (identifier: string): Promise<string> =>
  (await control(`code?identifier=${encodeURIComponent(identifier)}`)).code;

export const wrong = (code: string) => code.slice(0, 5) + ((Number(code[5]) + 1) % 10);

/** Types where the cursor stands, as people do. */
export const typeCode = async (page: Page, code: string) => {
  await page.getByLabel('Digit 1 of 6').and(page.locator(':focus')).waitFor();
  await page.keyboard.type(code);
};

/** The code is there as soon as the screen asks for it. */
export const typeSentCode = async (page: Page, identifier: string) => {
  await page.getByLabel('Digit 1 of 6').waitFor();
  await typeCode(page, await sentCode(identifier));
};

export const typeNumber = async (page: Page, number: string) => {
  await page.getByLabel('Phone number').fill(number);
  await page.keyboard.press('Enter');
};

/** By the keyboard: a press by the mouse may come while the form still slides in under it. */
export const agree = (page: Page) => page.getByRole('checkbox').press('Space');

export const signUp = async (number = NEWCOMER) => {
  const page = await openApp();
  await button(page, 'Sign up').click();
  await agree(page);
  await typeNumber(page, number);
  await typeSentCode(page, `+1${number}`);
  return page;
};

/** Leaves the form to be sent. */
export const fillInFromAbroad = async (page: Page) => {
  await button(page, 'Sign up').click();
  await agree(page);
  await page.getByLabel('Country: United States').click();
  await page.getByText('United Kingdom').click();
  await page.getByLabel('Phone number').fill('7400123456');
  await page.getByLabel('Email address').fill('ada@example.org');
};

export const openLogin = async (number = MEMBER, path = '/', options: BrowserContextOptions = {}) => {
  const page = await openApp(path, options);
  await button(page, 'Log in').click();
  await typeNumber(page, number);
  return page;
};

/** Where it leads depends on who signs in, and with what the app was opened. */
export const logIn = async (...how: Parameters<typeof openLogin>) => {
  const page = await openLogin(...how);
  await typeSentCode(page, `+1${how[0] ?? MEMBER}`);
  return page;
};

export const isHome = (page: Page) => page.getByRole('tablist').waitFor();

export const isWelcomed = (page: Page) => shown(page, 'Obtain the best answers using multiple AIs + experts');

/** The scrolling that brings it into view moves the bars, and with them the page away from under a mouse. */
export const pressAfterScrolling = (control: Locator) => control.press('Enter');

/** By the mouse. The first movement comes along with the press: whoever rests before it holds, which means something else. */
export const drag = async (page: Page, x: number, y: number, dx: number, dy = 0) => {
  const mouse = await page.context().newCDPSession(page);
  const tell = (type: 'mousePressed' | 'mouseMoved' | 'mouseReleased', share: number) =>
    mouse.send('Input.dispatchMouseEvent', {
      type,
      x: x + share * dx,
      y: y + share * dy,
      button: 'left',
      buttons: 1,
      clickCount: 1,
    });
  await Promise.all([tell('mousePressed', 0), tell('mouseMoved', 20 / Math.hypot(dx, dy))]);
  for (const share of [0.4, 0.6, 0.8, 1]) await tell('mouseMoved', share);
  await tell('mouseReleased', 1);
};

/** A press on anything else does nothing until the start is over, for as long as the bar shows. */
export const startSolving = async (page: Page) => {
  await button(page, 'Start').click();
  await expect.poll(() => page.getByRole('progressbar').filter({ visible: true }).count()).toBe(0);
};

export const openFromMenu = async (page: Page, entry: string) => {
  await button(page, 'Menu').click();
  await button(page, entry).click();
};

export const logOut = async (page: Page) => {
  await openFromMenu(page, 'Log out');
  await button(page, 'Log out').last().click();
  await isWelcomed(page);
};

/** Opens a link as if another app had handed it over. */
export const openLink = (page: Page, path: string) =>
  page.evaluate((url) => device?.openLink(url), address(path));

export const isAtCase = (page: Page) => page.waitForURL(/\/case\/\w+/);

/**
 * The browser's history follows the app a moment later, and knows a menu once that has faded in. A step that comes sooner
 * starts from an earlier screen, and may leave the app; two cases that are opened sooner count as one step. The page
 * itself counts the moment, in frames and pauses, as a busy machine makes each of them longer.
 */
export const historyFollows = (page: Page) =>
  page.evaluate(async () => {
    for (let pause = 0; pause < 4; pause += 1)
      await new Promise((done) => requestAnimationFrame(() => setTimeout(done, 50)));
  });

/** A press right after another one counts as its second half; whoever reads what the first one showed is slower. */
export const readOn = (page: Page) => page.evaluate(() => new Promise((done) => setTimeout(done, 400)));

/**
 * What is entered is gathered for a moment, put into the store, gathered again and written to the disk, which nothing
 * shows. The page itself counts these pauses one after another, as a busy machine makes each of them longer.
 */
export const isWrittenDown = (page: Page) =>
  page.evaluate(async () => {
    for (let pause = 0; pause < 3; pause += 1) await new Promise((done) => setTimeout(done, 500));
  });

export const goBack = async (page: Page) => {
  await historyFollows(page);
  await page.goBack();
};

export const reload = async (page: Page) => {
  await historyFollows(page);
  await page.reload();
};

/** Right after the login the browser's history still steps back, which would break the visit off. */
export const visitFromTabs = async (page: Page, path: string) => {
  await page.waitForURL(({ pathname }) => ['/home', '/inbox'].includes(pathname));
  await historyFollows(page);
  await page.goto(address(path));
};

/** A press waits until the card has slid in; filling alone would scroll it under the next press. */
export const typeFirstAnswer = async (page: Page, text: string) => {
  await page.getByLabel('Entry 1').click();
  await page.getByLabel('Entry 1').fill(text);
};
