/*
 * Walks through the app with the keyboard alone and checks on the way that assistive technology
 * can follow. `tabTo` presses Tab until the focused element bears the wanted name, `press` adds
 * Enter, and `isFocused` polls until the app itself has moved the focus. All three rest on
 * `nameOfFocused`, so they depend on the names of controls and not on their place. `isAccessible`
 * polls too, because a screen may need a moment before it has no serious faults.
 */
import type { Page } from 'playwright-core';
import { control, openApp } from './app';
import { seriousFaults } from './axe';
import {
  agree,
  button,
  goBack,
  isHome,
  isWelcomed,
  logIn,
  MEMBER,
  NEWCOMER,
  sentCode,
  shown,
  typeNumber,
  wrong,
} from './signIn';

const nameOfFocused = (page: Page) =>
  page.evaluate(() => {
    // The label wins over the text, as a control may have both. Digits, fields and icons are found
    // by their label, plain headings by what they say.
    const focused = document.activeElement as HTMLElement | null;
    return focused?.getAttribute('aria-label') ?? focused?.textContent;
  });

/** Goes to a control as people without a mouse do. */
const tabTo = async (page: Page, name: string) => {
  // The control has to exist before the first Tab. Otherwise the forty presses could be used up on
  // a screen that is still loading.
  await button(page, name)
    .or(page.getByLabel(name, { exact: true }))
    .first()
    .waitFor();
  // Presses before it looks, so a control that already has the focus is found only after a full
  // round. Where the focus is known to be right, the tests press Enter directly.
  for (let count = 0; count < 40; count += 1) {
    await page.keyboard.press('Tab');
    if ((await nameOfFocused(page)) === name) return;
  }
  throw new Error(`The Tab key does not lead to "${name}"`);
};

const press = async (page: Page, name: string) => {
  await tabTo(page, name);
  await page.keyboard.press('Enter');
};

const isFocused = (page: Page, name: string) => expect.poll(() => nameOfFocused(page)).toBe(name);

/** What scrolls becomes a stop once it has been measured. */
const isAccessible = (page: Page) => expect.poll(() => seriousFaults(page)).toEqual([]);

test('the keyboard alone leads in, through dialogs and the menu, and out again', async () => {
  const page = await openApp();
  await isWelcomed(page);
  await isAccessible(page);
  await press(page, 'Log in');
  await isFocused(page, 'Phone number');
  await isAccessible(page);
  await page.keyboard.type(MEMBER);
  await page.keyboard.press('Enter');

  await isFocused(page, 'Digit 1 of 6');
  const code = await sentCode(`+1${MEMBER}`);
  // A wrong code comes first, to see that the dialog takes the focus and that closing it gives the
  // focus back to the first digit.
  await page.keyboard.type(wrong(code));
  await isFocused(page, 'Okay');
  await isAccessible(page);
  await page.keyboard.press('Enter');
  await isFocused(page, 'Digit 1 of 6');
  // Slower than the pause after which a complete code is sent.
  await page.keyboard.type(code, { delay: 400 });

  await isHome(page);
  await isAccessible(page);
  await press(page, 'Menu');
  await press(page, 'Dark mode');
  await isFocused(page, 'Dark mode preferences');
  // From the first choice the arrow goes round to the last one, which must then be both focused
  // and checked.
  await page.getByRole('radio').first().press('ArrowUp');
  await page.getByRole('radio').last().and(page.locator(':focus[aria-checked="true"]')).waitFor();
  await isAccessible(page);
  await page.keyboard.press('Escape');
  await isFocused(page, 'Menu');
  await page.keyboard.press('Enter');
  await press(page, 'Log out');
  await isFocused(page, 'Log out?');
  await press(page, 'Log out');
  await isWelcomed(page);
});

test('every tab and every entry of the menu is open to assistive technology', async () => {
  const page = await logIn();
  await isHome(page);
  const check = async (message: string) => {
    // Dialogs and pages fade in, on a busy machine for longer: what is found is looked at again.
    await page.waitForTimeout(500);
    await expect.poll(() => seriousFaults(page), { message }).toEqual([]);
  };
  for (const tab of await page.getByRole('tab').all()) {
    await tab.press('Enter');
    await check(await tab.innerText());
  }
  for (const entry of ['Notifications', 'Send us feedback', 'About']) {
    await page.getByRole('button', { name: 'Menu' }).filter({ visible: true }).press('Enter');
    await check('Menu');
    await page.getByText(entry, { exact: true }).click();
    await check(entry);
    if (entry === 'About') await page.frameLocator('iframe').getByText('About Corvana').waitFor();
    await goBack(page);
  }
  await shown(page, 'RISE TOGETHER.');
});

test('the specialties are one stop, and keep the focus when one is chosen or dropped', async () => {
  // Without an affiliation the sign-up counts as unfinished, so the login ends at step 5. One step
  // back are the specialties.
  await control('users', { id: 7, current_affiliation: null });
  const page = await logIn();
  await shown(page, 'STEP 5 / 7');
  await button(page, 'Back').click();
  const pills = page.getByRole('toolbar');
  await pills.getByRole('button').nth(10).waitFor();
  // One step back from the text field enters the toolbar, and the arrow then moves within it. At
  // the end a single Tab must lead out to the field again, although the toolbar has more than ten
  // buttons.
  await page.getByRole('textbox').press('Shift+Tab');
  await page.keyboard.press('ArrowLeft');
  // Remembered before Enter, because a chosen specialty is then offered under "Remove" and its
  // name.
  const name = await nameOfFocused(page);
  await page.keyboard.press('Enter');
  await button(page, `Remove ${name}`).press('Enter');
  await button(page, `Remove ${name}`).waitFor({ state: 'detached' });
  await pills.locator(':focus').waitFor();
  await page.keyboard.press('Tab');
  await page.getByRole('textbox').and(page.locator(':focus')).waitFor();
});

test('in a very small window the way in is open to assistive technology', async () => {
  const page = await openApp('/', { viewport: { width: 320, height: 400 } });
  await button(page, 'Sign up').click();
  await agree(page);
  await isAccessible(page);
  await typeNumber(page, NEWCOMER);
  await isFocused(page, 'Digit 1 of 6');
  await isAccessible(page);
});

test.each([
  ['slides in', 'no-preference'],
  ['is there at once', 'reduce'],
] as const)('an amount is bought by keyboard in a card that %s', async (_, reducedMotion) => {
  const page = await logIn(MEMBER, '/', { reducedMotion });
  await page.getByRole('tab', { name: 'Profile' }).press('Enter');
  await button(page, 'PURCHASE').press('Enter');
  await isFocused(page, 'Purchase additional Impact');
  // The page beneath the card must not be offered to assistive technology while the card is open.
  expect(await button(page, 'About Impact').count()).toBe(0);
  await isAccessible(page);

  // Going back from the heading must lead round to the last control of the card, and Tab from
  // there to the first amounts. The focus thus stays within the card.
  await page.keyboard.press('Shift+Tab');
  await isFocused(page, 'Confirm ($10)');
  for (const name of ['100', '200']) {
    await page.keyboard.press('Tab');
    await isFocused(page, name);
  }
  // Chooses 200, the amount that has the focus, which raises the price on the button from $10 to
  // $20.
  await page.keyboard.press('Space');
  for (const [name, text] of [
    ['Card number', '4242424242424242'],
    ['MM/YY', '1299'],
    ['CVC', '123'],
  ] as const) {
    await tabTo(page, name);
    await page.keyboard.type(text);
  }
  await press(page, 'Confirm ($20)');
  await shown(page, /Your Impact purchase was successful/);
  await isFocused(page, 'PURCHASE');
});

test('the focus stays near a control that is disabled or covered by its own doing', async () => {
  const page = await logIn();
  // A browser falls back to the body when the focused element disappears, so this tells that the
  // focus has been lost.
  const isLost = () => page.evaluate(() => document.activeElement === document.body);
  await page.getByRole('tab', { name: 'Training' }).press('Enter');
  await button(page, 'Previous day').press('Enter');
  await button(page, 'Next day').press('Enter');
  // Back at today, "Next day" can't be pressed any further. The focus must be on an element that
  // contains the button, not on the button itself.
  await page.locator(':focus').getByRole('button', { name: 'Next day' }).waitFor();

  await page.getByRole('link', { name: /The first hour/ }).press('Enter');
  await page.getByPlaceholder('Search via title').waitFor();
  await expect.poll(isLost).toBe(false);
  await page.keyboard.press('Tab');
  await isFocused(page, 'Back');
});
