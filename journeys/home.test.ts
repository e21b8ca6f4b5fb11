/*
 * Checks what a professional and a consumer find in the tabs and the menu, and how the menu, the
 * privacy hint and the tab bar behave. Some tests first alter member 7 in the service, which has
 * to happen before logIn so that the page loads with the altered member. The small helpers for the
 * menu and the tabs keep no state, so a test depends just on its own page and on the member it set
 * up.
 */
import type { Page } from 'playwright-core';
import { control } from './app';
import { button, goBack, isHome, isWrittenDown, logIn, reload, shown } from './signIn';

/** Who signs in unless told otherwise. */
const change = (member: object) => control('users', { id: 7, ...member });

/**
 * Waiting for an entry means that the menu has been drawn. The counts of zero read after it can
 * then mean "absent" and not "not there yet".
 */
const openMenu = async (page: Page) => {
  await button(page, 'Menu').click();
  await button(page, 'Dark mode').waitFor();
};

const tabs = (page: Page) => page.getByRole('tab').filter({ visible: true });

test('a professional finds everything in the tabs and the menu', async () => {
  const page = await logIn();
  await isHome(page);
  expect(await tabs(page).count()).toBe(5);
  await openMenu(page);
  for (const name of ['Case recommendations', 'Report an issue', 'Purchase more Impact', 'Submit a VLM case'])
    await button(page, name).waitFor();
  await shown(page, 'Maya Lindqvist');
});

test('a consumer has three tabs and a shorter menu, which closes in all the usual ways', async () => {
  await change({ community: 'O' });
  const page = await logIn();
  await isHome(page);
  expect(await tabs(page).count()).toBe(3);
  await openMenu(page);
  expect(await button(page, 'Case recommendations').count()).toBe(0);
  expect(await button(page, 'Submit a VLM case').count()).toBe(0);

  const isClosed = () => button(page, 'Dark mode').waitFor({ state: 'hidden' });
  // The focus stays inside, also at the end of the menu.
  const last = page.getByRole('link', { name: 'Privacy' });
  await last.focus();
  await page.keyboard.press('Tab');
  expect(await page.evaluate(() => document.activeElement?.getAttribute('aria-label'))).toMatch(/^Profile: /);
  await page.keyboard.press('Escape');
  await isClosed();
  expect(await button(page, 'Menu').evaluate((element) => element === document.activeElement)).toBe(true);
  await openMenu(page);
  await page.mouse.click(10, 400);
  await isClosed();
});

test('the hint about privacy goes for good with its cross', async () => {
  await change({ tutorials_completed: {} });
  const page = await logIn();
  const hint = page.getByText('Private to you unless you share');
  await hint.waitFor();
  for (const cover of [() => openMenu(page), () => button(page, 'Filter').click()]) {
    await cover();
    await hint.waitFor({ state: 'hidden' });
    await goBack(page);
    await hint.waitFor();
  }
  await button(page, 'Close').click();
  await hint.waitFor({ state: 'hidden' });
  await isWrittenDown(page);
  await reload(page);
  await isHome(page);
  // An absence cannot be waited for, so the hint gets a second in which to come back before it is
  // counted.
  await page.waitForTimeout(1000);
  expect(await hint.count()).toBe(0);
});

test('the tab bar leads to something new', async () => {
  const page = await logIn();
  await button(page, 'Ask: AIs + experts').click();
  await page.waitForURL(/new-item/);
  await goBack(page);
  await isHome(page);
});
