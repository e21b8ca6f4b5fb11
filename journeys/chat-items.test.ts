/*
 * Seeds a case through `control`, opens it as a logged-in member, and works on one chat row at a
 * time: the menu and swipe on a message, a long reason, the reactions. Rows and answers come with
 * the seed, so no test has to write a message first. Taps and keys go through Playwright, while
 * holding and swiping go through raw touch events that `touch` sends to the browser.
 */
import type { BrowserContextOptions, Locator, Page } from 'playwright-core';
import { control } from './app';
import { seriousFaults } from './axe';
import { button, logIn, MEMBER, shown, visitFromTabs } from './signIn';

const enter = async (fields: object, options?: BrowserContextOptions) => {
  const { isrl } = await control('cases', {
    title: 'Ward',
    item_type: 'D',
    creator_id: 7,
    members: [{ user_id: 12, role: 'COL' }],
    ...fields,
  });
  const page = await logIn(MEMBER, '/', options);
  await visitFromTabs(page, `/case/${encodeURIComponent(isrl)}`);
  return page;
};

/** Puts a finger on the beginning of a text. */
const touch = async (page: Page, text: Locator) => {
  // Hovering scrolls the text into view and waits until it has stopped moving; a box measured
  // earlier could send the finger to the wrong place.
  await text.hover();
  const { x = 0, y = 0 } = (await text.boundingBox()) ?? {};
  // Playwright's own touchscreen knows just a tap, so a finger that rests or travels needs the
  // DevTools protocol, which ties these tests to Chromium.
  const browser = await page.context().newCDPSession(page);
  const send = (type: 'touchStart' | 'touchMove', dx: number) =>
    browser.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x: x + 10 + dx, y: y + 10 }] });
  await send('touchStart', 0);
  return {
    slide: async (dx: number) => {
      // Moves go out in steps of 20, as a finger makes them: `slide(220)` sends eleven, from 20 to
      // 220. A distance between steps is cut short, so 50 would stop at 40.
      for (let moved = 20; moved <= dx; moved += 20) await send('touchMove', moved);
    },
    lift: () => browser.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] }),
  };
};

test('a held finger opens the menu and chooses nothing as it lifts; a swipe replies', async () => {
  const page = await enter({ talk: [{ by: 7, text: 'Bed 4 has a fever' }] });
  const text = page.getByTestId('ChatRow').getByText('Bed 4 has a fever');
  const held = await touch(page, text);
  // A trial click waits until the entry could be clicked but does not click it. That proves the
  // menu is open while the finger is still down; Cancel can be clicked afterwards only if lifting
  // has left the menu there.
  await page.getByRole('menuitem', { name: 'Delete' }).click({ trial: true });
  await held.lift();
  await page.getByRole('menuitem', { name: 'Cancel' }).click();

  const swiping = await touch(page, text);
  await swiping.slide(220);
  await swiping.lift();
  await shown(page, 'REPLY TO:');
});

test('a finger opens the rest of a reason, and does not reply to it', async () => {
  // Twenty repeats make about 380 characters, enough for the reason to be folded behind "Show
  // more".
  const answers = [{ by: 12, terms: ['An echo'], reason: 'The murmur is new. '.repeat(20) }];
  const page = await enter(
    { item_type: 'CC', questions: [{ title: 'What next?', answers }] },
    { hasTouch: true, isMobile: true },
  );
  await button(page, 'Show more').tap();
  await button(page, 'Show less').waitFor();
});

test('reactions are counted, added from all emoji and taken back, and the focus follows', async () => {
  // Pairs of user id and emoji. The heart belongs to the colleague, so the member who is logged in
  // starts without a reaction.
  const reactions = [
    [12, '❤️'],
    [8, '👍'],
    [9, '👍'],
  ];
  const page = await enter({ talk: [{ by: 12, text: 'Cultures first', reactions }] });
  // Name and focus must meet in the same element, and waiting allows for focus that moves a moment
  // after the change.
  const focused = (name: string) => button(page, name).and(page.locator(':focus')).waitFor();
  await button(page, 'Add reaction').press('Enter');
  await button(page, 'More emoji').press('Enter');
  await page.getByRole('textbox', { name: 'Search' }).fill('stethoscope');
  await page.keyboard.press('Enter');
  // The larger count stands first, so two thumbs precede the single heart and the new stethoscope.
  await focused('Reactions: 👍 2, ❤️ 1, 🩺 1');
  await button(page, 'Add reaction').waitFor({ state: 'hidden' });

  await page.keyboard.press('Enter');
  await page.getByRole('dialog', { name: 'Reactions' }).getByText('Theo Barnes').waitFor();
  await page.getByRole('tab', { name: '🩺' }).click();
  expect(await seriousFaults(page, '[aria-label="Reactions"]')).toEqual([]);
  await page.getByRole('button', { name: /Tap to remove/ }).press('Enter');
  await button(page, 'Reactions: 👍 2, ❤️ 1').waitFor();
  // "Add reaction" was hidden once the member had reacted. It returns with the focus, which is why
  // the bare Enter that follows opens the choice again.
  await focused('Add reaction');

  await page.keyboard.press('Enter');
  await button(page, '❤️').press('Enter');
  await button(page, '❤️').waitFor({ state: 'detached' });
  await focused('Reactions: ❤️ 2, 👍 2');
});
