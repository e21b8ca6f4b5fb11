// The built app in a real browser, against a local service of its own: one pair per test file.
import { resolve } from 'node:path';
import { type Browser, type BrowserContextOptions, chromium, type Page } from 'playwright-core';
import { findChromium } from '../scripts/tools.mjs';
import { startService } from '../service/main';

const PHONE = { width: 390, height: 844 };

let browser: Browser;
let service: Awaited<ReturnType<typeof startService>>;
const open: Page[] = [];

beforeAll(async () => {
  const staticDir = resolve(process.env.WEB_BUILD ?? 'dist/web');
  service = await startService({ port: 0, host: '127.0.0.1', staticDir });
  browser = await chromium.launch({
    executablePath: findChromium(),
    args: [
      '--disable-gpu',
      '--no-first-run',
      '--disable-background-networking',
      '--disable-component-update',
    ],
  });
});

afterEach(async ({ task }) => {
  const pages = open.splice(0);
  if (task.result?.state === 'fail') {
    const name = task.name.replace(/\W+/g, '-').slice(0, 80);
    for (const [index, page] of pages.entries()) {
      await page.screenshot({ path: `dist/results/${name}-${index}.png` }).catch(() => {});
    }
  }
  await Promise.all(
    pages.map(async (page) => {
      // A call that a route still holds would fail by the closing, and with it the whole run.
      await page.unrouteAll({ behavior: 'ignoreErrors' });
      await page.context().close();
    }),
  );
  await control('reset', {});
});

afterAll(async () => {
  await browser?.close();
  await service?.close();
});

/** Asks or tells the local service something that no member of the app could. */
export const control = async (path: string, body?: unknown) => {
  const response = await fetch(`${service.url}/control/${path}`, {
    method: body === undefined ? 'GET' : 'POST',
    ...(body !== undefined && {
      body: JSON.stringify(body),
      headers: { 'content-type': 'application/json' },
    }),
  });
  return response.json();
};

export const address = (path = '/') => service.url + path;

/**
 * Opens the app as somebody who has never been there, unless given a context to come back to. What slides in stands there
 * at once: on a busy machine it stops on its way, and moves on between the pressing and the letting go.
 */
export const openApp = async (path = '/', options: BrowserContextOptions = {}): Promise<Page> => {
  const context = await browser.newContext({
    viewport: PHONE,
    locale: 'en-US',
    reducedMotion: 'reduce',
    ...options,
  });
  const page = await context.newPage();
  open.push(page);
  await page.goto(address(path));
  return page;
};
