/*
 * Walks through the profile pages in a browser: somebody else's profile, the purchase of Impact,
 * and the editing of one's own fields. Data is prepared through control, the pages are driven by
 * role and label, and the outcome is read from the screen or from the log of calls that the
 * service keeps. Several tests run once with one pane and once with two. Where the keyboard stands
 * after a dialog closes is checked throughout, as are reloads.
 */
import type { Locator, Page } from 'playwright-core';
import { address, control } from './app';
import { seriousFaults } from './axe';
import {
  button,
  goBack,
  isHome,
  logIn,
  MEMBER,
  openFromMenu,
  pressAfterScrolling,
  reload,
  shown,
  typeSentCode,
  visitFromTabs,
} from './signIn';

/**
 * The first part fills the %s in the test names. The size of the first entry is also what signedIn
 * uses by default.
 */
const LAYOUTS = [
  ['one pane', { width: 390, height: 844 }],
  ['two panes', { width: 1280, height: 800 }],
] as const;

const signedIn = async (viewport: { width: number; height: number } = LAYOUTS[0][1]) => {
  const page = await logIn(MEMBER, '/', { viewport });
  await isHome(page);
  return page;
};

/**
 * Compares the end of the path, so the caller gives just the tail. The log covers earlier calls
 * too; whoever wants the new ones has to compare with a count taken before.
 */
const calls = async (method: string, end: string) =>
  (await control('log')).filter(
    (call: Record<string, string>) => call.method === method && call.path?.endsWith(end),
  );

/**
 * Waits for the focus, which may move some time after a dialog has gone.
 */
const hasFocus = (page: Page, control: Locator) => control.and(page.locator(':focus')).waitFor();
const row = (page: Page, name: string) => page.getByRole('link', { name }).filter({ visible: true });
const heading = (page: Page, name: string) =>
  page.getByRole('heading', { name, exact: true }).filter({ visible: true });

const openEditing = async (page: Page) => {
  await page.getByRole('tab', { name: /Profile/ }).click();
  await pressAfterScrolling(button(page, 'Edit'));
  await shown(page, 'Public info');
};

test.each(LAYOUTS)(
  'in %s a profile opens from a chat, which is where it was afterwards',
  async (_, viewport) => {
    const members = [{ user_id: 41, role: 'COL' }];
    const { isrl, chat_uuid } = await control('cases', {
      title: 'Ward',
      item_type: 'D',
      creator_id: 7,
      members,
    });
    // Even numbers come from user 41 and odd ones from user 7, so Bed 16 is the colleague's and
    // carries the link to that profile. Each message is awaited, which keeps them in order.
    for (let count = 0; count < 30; count += 1) {
      const { auth_token } = await control('users', { id: count % 2 ? 7 : 41, sign_in: true });
      await fetch(address(`/api/v2/${chat_uuid}/messages?`), {
        method: 'POST',
        headers: { 'Auth-Token': auth_token },
        body: JSON.stringify({
          data: { client_generated_id: crypto.randomUUID(), message: `Bed ${count}.` },
        }),
      });
    }
    const page = await signedIn(viewport);
    await visitFromTabs(page, `/case/${encodeURIComponent(isrl)}`);
    const message = page.getByTestId('ChatRow').filter({ hasText: 'Bed 16.' });
    await message.scrollIntoViewIfNeeded();

    // Rounded, so that fractions of a point do not count as movement.
    const place = async () => Math.round((await message.boundingBox())?.y ?? Number.NaN);
    for (const opener of [
      message.getByRole('link', { name: /^Kofi/ }),
      message.locator('button[aria-hidden]').first(),
    ]) {
      // Focusing may scroll the chat, so it comes before the place is measured.
      await opener.focus();
      const before = await place();
      await page.keyboard.press('Enter');
      await page.getByRole('button', { name: /^\d+ Helped$/ }).waitFor();
      expect(await heading(page, 'Impact').count()).toBe(0);
      await page.waitForURL(/\/person\/41/);
      await goBack(page);
      await hasFocus(page, opener);
      await expect.poll(place).toBe(before);
    }
  },
);

test("somebody else's profile survives a reload, is refreshed, and says when there is nobody", async () => {
  const page = await signedIn();
  await visitFromTabs(page, '/person/41');
  for (const fact of ['Riverbend Teaching Hospital', 'Attending']) await shown(page, fact);
  await button(page, 'Send Impact').click();
  await shown(page, 'Feature in progress');
  await button(page, 'Okay').click();
  await hasFocus(page, button(page, 'Send Impact'));
  expect(await seriousFaults(page)).toEqual([]);

  // Changed behind the page's back, so the new text can appear only if the button really fetches.
  await control('users', { id: 41, about: 'Back from leave.' });
  await button(page, 'Refresh').last().click();
  await shown(page, 'Back from leave.');

  await page.goto(address('/person/987654'));
  // The address was loaded directly, yet the way out still has to end at home.
  await button(page, 'Go back').click();
  await isHome(page);
});

test.each(LAYOUTS)(
  "in %s one's own profile shows the weeks, and Impact is bought once",
  async (_, viewport) => {
    // With the 100 that are bought below this makes the 130 in the message of success.
    await control('impact', { user_id: 7, net: 30 });
    const page = await signedIn(viewport);
    await page.getByRole('tab', { name: /Profile/ }).click();
    await button(page, 'PURCHASE').click();
    await page.getByRole('tablist').waitFor({ state: 'hidden' });
    await button(page, 'Cancel').click();
    await hasFocus(page, button(page, 'PURCHASE'));
    await isHome(page);
    expect(await seriousFaults(page)).toEqual([]);

    // The page is there already, and the menu's entry works all the same.
    await openFromMenu(page, 'Purchase more Impact');
    await page.getByLabel('Card number').fill('4242424242424242');
    await page.getByLabel('MM/YY').fill('1299');
    await page.getByLabel('CVC').fill('123');
    // The count before the payment. Two more are expected later: one reading before paying and one
    // for the unfolded list.
    const fetched = await calls('GET', '/transaction/agent/');
    // The second press of the double click must not order again, so exactly one order may be in
    // the log.
    await button(page, 'Confirm ($10)').dblclick();
    await shown(page, /Your Impact purchase was successful.*130/);
    expect(await calls('POST', '/order')).toHaveLength(1);
    await isHome(page);

    await pressAfterScrolling(button(page, 'Show transactions'));
    const latest = page.getByText(/^Impact purchase/i).first();
    // Puts the mouse over the list, where the wheel turns later on.
    await latest.hover();
    // What was spent would stand in brackets.
    expect(await latest.locator('..').textContent()).toMatch(/100$/);
    // Before the payment the books are read. While the list is fetched nothing unfolds, so a chart that is merely
    // renewed must not fetch it again.
    expect(await calls('GET', '/transaction/agent/')).toHaveLength(fetched.length + 2);
    // Adds up how far the list and everything around it are scrolled. The sum reaches 0 only when
    // the page is at its top as well, not just the list.
    const scrolled = async () => {
      await page.mouse.wheel(0, -100);
      return latest.evaluate((element) => {
        let sum = 0;
        for (let at: Element | null = element; at; at = at.parentElement) sum += at.scrollTop;
        return sum;
      });
    };
    // Where the transactions end, the page scrolls on.
    await expect.poll(scrolled).toBe(0);
  },
);

test.each(LAYOUTS)('in %s every field is edited, and is still there after a reload', async (_, viewport) => {
  const page = await signedIn(viewport);
  await openEditing(page);
  expect(await seriousFaults(page)).toEqual([]);

  await row(page, 'Name').press('Enter');
  await hasFocus(page, page.getByRole('textbox', { name: 'Name' }));
  await page.keyboard.press('Escape');
  await hasFocus(page, row(page, 'Name'));
  await row(page, 'Use case').press('Enter');
  await hasFocus(page, page.getByRole('dialog', { name: 'Edit use case' }));
  await page.keyboard.press('Escape');
  await hasFocus(page, row(page, 'Use case'));

  // Types the first five letters, as in Saint, and picks the suggestion by its full text.
  const choose = async (field: string, text: string) => {
    await page.getByLabel(field, { exact: true }).fill(text.slice(0, 5));
    await page.getByText(text, { exact: true }).filter({ visible: true }).last().click();
  };
  // The result is what the row must show afterwards. It may be just the beginning, as with Saint
  // Orla, because names are matched by a part of them.
  const changes: [field: string, result: string, change: () => Promise<void>][] = [
    ['Name', 'Maya Berg', () => page.getByRole('textbox', { name: 'Name' }).fill('Maya Berg')],
    ['About me', 'On nights.', () => page.getByRole('textbox', { name: 'About me' }).fill('On nights.')],
    ['Primary institution', 'Saint Orla', () => choose('Primary institution', 'Saint Orla Medical Center')],
    ['Role', 'Fellow', () => choose('Role', 'Fellow')],
    [
      'Expertise areas',
      'Cardiology, Internal medicine, Dermatology',
      () => page.getByText('Dermatology').filter({ visible: true }).last().click(),
    ],
  ];
  for (const [field, result, change] of changes) {
    await row(page, `${field}:`).press('Enter');
    await change();
    await button(page, 'Save').click();
    // Waits for the new value and for the focus on its row at once, before the next field is
    // opened.
    await hasFocus(page, row(page, `${field}: ${result}`));
  }

  // The number is typed without its country code, but the sent code and the row go by the full
  // form with +1.
  const identifiers = [
    ['Phone number', '2015550199', '+12015550199'],
    ['Email address', 'maya@ward.example', 'maya@ward.example'],
  ] as const;
  for (const [field, typed, identifier] of identifiers) {
    await row(page, field).press('Enter');
    await page.getByRole('textbox', { name: field }).fill(typed);
    await button(page, 'Continue').click();
    await typeSentCode(page, identifier);
    await hasFocus(page, row(page, `${field}: ${identifier}`));
  }

  // Awaited from before the press, as the event could otherwise pass unseen.
  const chooser = page.waitForEvent('filechooser');
  await button(page, 'Change your profile photo').click();
  await (await chooser).setFiles('public/icon.png');
  // The reload below would cut off an upload that is still running, so the log is watched until
  // the new address of the photo appears.
  await expect.poll(async () => JSON.stringify(await control('log'))).toContain('updated_photo_url');

  await reload(page);
  await openEditing(page);
  await row(page, 'Name: Maya Berg').waitFor();
  await row(page, 'Email address: maya@ward.example').waitFor();
  await row(page, 'Delete account').press('Enter');
  await button(page, 'Cancel').click();
  await hasFocus(page, row(page, 'Delete account'));

  // Another use case has other tabs, with which the app begins anew.
  await row(page, 'Use case').press('Enter');
  await page.getByRole('radio', { name: /^I am looking/ }).click();
  await button(page, 'Save').click();
  await isHome(page);
  await openEditing(page);
  await row(page, 'Use case: I am looking').waitFor();
  // Counted after the new use case has shown, since a count does not wait for the page.
  expect(await row(page, 'Role:').count()).toBe(0);
});

test('a verification email counts as sent only when the service took it', async () => {
  await control('users', { id: 7, emails: [{ email: 'maya@ward.example', primary: true, verified: false }] });
  const page = await signedIn();
  await openEditing(page);
  // Fails the first request only: the same press succeeds right afterwards.
  await control('fault', {
    match: 'POST /apps/cases/api/v2/users/7/verify/email',
    errors: [{ title: 'Mail is down' }],
  });
  await button(page, 'Resend verification email').click();
  await shown(page, 'Mail is down');
  await button(page, 'Resend verification email').click();
  await shown(page, 'Verification email sent.');
  // The button stands with the email row, and pressing it must not open the field for editing.
  expect(await page.getByRole('textbox', { name: 'Email address' }).count()).toBe(0);
});
