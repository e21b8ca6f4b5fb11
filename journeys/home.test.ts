import type { Page } from 'playwright-core';
import { control, openApp } from './app';
import { button, MEMBER, openLogin, sentCode, shown, typeCode } from './signIn';

const MEMBER_ID = 7;

const logIn = async (member: object = {}) => {
  await control('users', { id: MEMBER_ID, ...member });
  const page = await openLogin();
  await typeCode(page, await sentCode(`+1${MEMBER}`));
  await page.getByRole('tablist').waitFor();
  return page;
};

const openMenu = async (page: Page) => {
  await button(page, 'Menu').click();
  await button(page, 'Dark mode').waitFor();
};

const tabs = (page: Page) => page.getByRole('tab').filter({ visible: true });

test('a professional finds everything in the menu, and logs out after a second thought', async () => {
  const page = await logIn();
  expect(await tabs(page).count()).toBe(5);
  await openMenu(page);
  for (const name of ['Case recommendations', 'Report an issue', 'Purchase more Impact', 'Submit a VLM case'])
    await button(page, name).waitFor();
  await shown(page, 'Maya Lindqvist');

  await button(page, 'Log out').click();
  await shown(page, 'Are you sure you want to log out of Corvana?');
  await button(page, 'Cancel').click();
  await openMenu(page);
  await button(page, 'Log out').click();
  await button(page, 'Log out').last().click();
  await button(page, 'Log in').waitFor();
  await page.reload();
  await button(page, 'Log in').waitFor();
});

test('a consumer has three tabs and a shorter menu, which closes in all the usual ways', async () => {
  const page = await logIn({ community: 'O' });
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
  const page = await logIn({ tutorials_completed: {} });
  const hint = page.getByText('Private to you unless you share');
  await hint.waitFor();
  await openMenu(page);
  await hint.waitFor({ state: 'hidden' });
  await page.keyboard.press('Escape');
  await hint.waitFor();
  await button(page, 'Close').click();
  await hint.waitFor({ state: 'hidden' });
  await page.reload();
  await page.getByRole('tablist').waitFor();
  await page.waitForTimeout(1000);
  expect(await hint.count()).toBe(0);
});

test('in a wide window the menu hangs from the right pane', async () => {
  const page = await openApp('/', { viewport: { width: 1280, height: 800 } });
  await button(page, 'Log in').click();
  await page.getByLabel('Phone number').fill(MEMBER);
  await page.keyboard.press('Enter');
  await typeCode(page, await sentCode(`+1${MEMBER}`));
  await shown(page, /^There's nothing here yet!/);
  await openMenu(page);
  await button(page, 'Log out').click();
  await shown(page, 'Are you sure you want to log out of Corvana?');
});
