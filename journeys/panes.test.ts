import type { Locator, Page } from 'playwright-core';
import {
  button,
  goBack,
  isAtCase,
  isHome,
  logIn,
  logOut,
  MEMBER,
  NEWCOMER,
  openFromMenu,
  openLink,
  reload,
  shown,
} from './signIn';

const DESKTOP = { viewport: { width: 1280, height: 800 } };

const isEmpty = (page: Page) => shown(page, /^There's nothing here yet!/);

test('a wide window has the tabs on the left, and what they lead to on the right', async () => {
  const page = await logIn(MEMBER, '/', DESKTOP);
  await isHome(page);
  await isEmpty(page);
  const isAt = (tab: string) => page.getByRole('tab', { name: tab, selected: true }).waitFor();
  const addresses: string[] = [];
  for (const [link, tab] of [
    ['/o/case1', 'Training'],
    ['/o/case2', 'Impact'],
  ] as const) {
    await openLink(page, link);
    await page.waitForURL((url) => /\/case\/\w+/.test(url.pathname) && !addresses.includes(url.pathname));
    addresses.push(new URL(page.url()).pathname);
    await page.getByRole('tab', { name: tab }).click();
    await page.waitForURL(`**/${tab.toLowerCase()}`);
  }

  // Back through both panes, in the order in which they changed.
  await goBack(page);
  await isAt('Training');
  await page.waitForURL(`**${addresses[1]}`);
  await goBack(page);
  await page.goBack();
  await isAt('Home');
  await page.waitForURL(`**${addresses[0]}`);
  await reload(page);
  await page.waitForURL(`**${addresses[0]}`);
  await shown(page, 'Palpitations after a long flight');
  await page.locator('#splash').waitFor({ state: 'hidden' });
  await goBack(page);
  await isEmpty(page);

  await openFromMenu(page, 'Dark mode');
  await page.getByRole('dialog', { name: 'Dark mode preferences' }).waitFor();
  await page.keyboard.press('Escape');
  await button(page, 'Menu').and(page.locator(':focus')).waitFor();

  await logOut(page);
});

test('a case that is opened by keyboard takes the keyboard to its pane, and gives it back', async () => {
  const page = await logIn(MEMBER, '/', DESKTOP);
  await isHome(page);
  const isBeside = () => page.evaluate(() => (document.activeElement?.getBoundingClientRect().x ?? 0) >= 420);
  const open = async (title: string) => {
    const row = page.getByRole('link', { name: title });
    await row.press('Enter');
    await page.getByRole('heading', { name: title }).first().waitFor();
    await expect.poll(isBeside).toBe(true);
    return row;
  };
  await open('Tired, tanned and craving salt');
  const row = await open('Knee pain in a marathon runner');
  await page.keyboard.press('Tab');
  expect(await isBeside()).toBe(true);
  await button(page, 'Back').press('Enter');
  await row.and(page.locator(':focus')).waitFor();
});

const beginMessage = async () => {
  const page = await logIn(MEMBER, '/', DESKTOP);
  await isHome(page);
  await page.getByText('AIs + experts').click();
  const message = page.getByPlaceholder("What's on your mind?");
  await message.fill('Half a question');
  await button(page, 'Send').waitFor();
  return { page, message };
};

test('the way back does not throw away a message unasked', async () => {
  const { page, message } = await beginMessage();
  await page.waitForURL('**/new-item');
  await goBack(page);
  await button(page, 'Cancel').click();
  expect(await message.inputValue()).toBe('Half a question');
  await button(page, 'Back').click();
  await button(page, 'Okay').click();
  await message.waitFor({ state: 'detached' });
});

test('a message that is being written waits below the cases that are opened beside it', async () => {
  const { page, message } = await beginMessage();
  for (const title of ['Tired, tanned and craving salt', 'Knee pain in a marathon runner']) {
    await page.getByRole('link', { name: title }).press('Enter');
    await page.getByRole('heading', { name: title }).first().waitFor();
  }
  await button(page, 'Back').click();
  await message.and(page.locator(':visible')).waitFor();
  expect(await message.inputValue()).toBe('Half a question');
});

test('a reload with a dialog over a case comes back to the case', async () => {
  const page = await logIn(MEMBER, '/', DESKTOP);
  await isHome(page);
  await openLink(page, '/o/case1');
  await isAtCase(page);
  await page.evaluate(() => device?.navigate('LogoutModal'));
  const question = page.getByRole('dialog', { name: 'Log out?' });
  await question.waitFor();
  await reload(page);
  await isAtCase(page);
  await question.waitFor({ state: 'detached' });
});

test('the pages of the menu open during the first steps, when there is no pane for them', async () => {
  const page = await logIn(NEWCOMER, '/', DESKTOP);
  await shown(page, "What's your full name?");
  await button(page, 'Menu').click();
  await page.getByRole('link', { name: 'Terms' }).click();
  await page.getByTitle('Terms').waitFor();
});

test('nothing gets out of reach in a window that is narrowed after the start', async () => {
  const page = await logIn(MEMBER, '/', DESKTOP);
  await isHome(page);
  const isInView = (control: Locator, width: number) =>
    expect
      .poll(async () => {
        const box = await control.boundingBox();
        return box && box.x >= 0 && box.x + box.width <= width;
      })
      .toBe(true);
  for (const width of [640, 360]) {
    await page.setViewportSize({ width, height: 600 });
    for (const tab of await page.getByRole('tab').all()) await isInView(tab, width);
  }
  await openLink(page, '/o/case1');
  await isInView(button(page, 'Back'), 360);
  for (const width of [1280, 500, 360]) await page.setViewportSize({ width, height: 600 });
  await isInView(button(page, 'Back'), 360);
  await button(page, 'Back').click();
  await isInView(page.getByRole('tab').first(), 360);
});
