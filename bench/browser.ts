import { type Browser, chromium, type Page } from 'playwright-core';
import { findChromium } from '../scripts/tools.mjs';
import { startService } from '../service/main';

const PHONE = { width: 390, height: 844 };

const LAUNCH = {
  executablePath: findChromium(),
  args: ['--disable-gpu', '--no-first-run', '--disable-background-networking', '--js-flags=--expose-gc'],
};

export const openBrowser = () => chromium.launch(LAUNCH);

/** Runs in each page before its own code. Its functions wait for what a person would see. */
const watchPage = `
  globalThis.__name = (value) => value;
  const isSeen = (wanted) => {
    const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
    while (texts.nextNode()) {
      const text = texts.currentNode;
      if (!new RegExp(wanted).test(text.data)) continue;
      const { left, top, width, height } = text.parentElement.getBoundingClientRect();
      const shown = document.elementFromPoint(left + width / 2, top + height / 2);
      if (shown && (text.parentElement.contains(shown) || shown.contains(text) && shown !== document.body)) return true;
    }
    return false;
  };
  globalThis.timeOf = (wanted) => new Promise((resolve) => {
    const look = () => {
      if (document.body && isSeen(wanted)) resolve(performance.now());
      else requestAnimationFrame(look);
    };
    look();
  });
`;

/** A browser profile of its own, with nothing cached and nothing stored. */
export const openProfile = async (browser: Browser) => {
  const context = await browser.newContext({ viewport: PHONE, locale: 'en-US' });
  await context.addInitScript(watchPage);
  return context;
};

/** As people have it: on the disk, where a browser also keeps compiled code. It goes when it is closed. */
export const openProfileOnDisk = async () => {
  const context = await chromium.launchPersistentContext('', { ...LAUNCH, viewport: PHONE, locale: 'en-US' });
  await context.addInitScript(watchPage);
  return context;
};

/** A page of somebody who has never been there. Whoever measures the loading itself can't wait for its end. */
export const openPage = async (
  browser: Browser,
  url: string,
  waitUntil: 'load' | 'commit' = 'load',
): Promise<Page> => {
  const page = await (await openProfile(browser)).newPage();
  await page.goto(url, { waitUntil });
  return page;
};

export const closePage = (page: Page) => page.context().close();

/** When the text can be seen, in milliseconds since the page was asked for. */
export const timeOf = (page: Page, wanted: string): Promise<number> =>
  page.evaluate(
    (text) => (globalThis as unknown as { timeOf(text: string): Promise<number> }).timeOf(text),
    wanted,
  );

export const serve = (staticDir: string) => startService({ port: 0, staticDir });

export type Service = Awaited<ReturnType<typeof serve>>;

export const control = async ({ url }: Service, path: string, body?: object) => {
  const response = await fetch(`${url}/control/${path}`, {
    method: body ? 'POST' : 'GET',
    headers: { 'content-type': 'application/json' },
    body: body && JSON.stringify(body),
  });
  return response.json();
};
