/*
 * Drives the app in a real browser through its lists: the inbox above all, then the training tab
 * with its packs and the community list. Where a test needs cases or failures of its own, it asks
 * the service for them through `control`; then it acts on the page and waits for what should show.
 * A fault has to be set before the step that is to meet it, and after the steps that still need a
 * good answer. `openInbox` and `row` share one title, while the later tests number their cases and
 * compare where rows stand before and after an interruption.
 */
import type { Locator, Page } from 'playwright-core';
import { address, control } from './app';
import {
  button,
  drag,
  glimpsed,
  goBack,
  historyFollows,
  isHome,
  logIn,
  MEMBER,
  pressAfterScrolling,
  reload,
  shown,
} from './signIn';

/**
 * `row` finds its row by this text, so a test that uses `row` needs a case of this title, either
 * from `openInbox` or made by the test itself.
 */
const TITLE = 'Handover for Friday';
const ROOT = '/apps/cases/api/v3';

/**
 * Looks only at what is visible, so a copy that stays in the document on a hidden screen doesn't
 * satisfy a wait. Waiting for `hidden` is also fulfilled once nothing matches any more.
 */
const row = (page: Page) => page.getByTestId('InboxItem').filter({ hasText: TITLE, visible: true });

/**
 * Makes the case before the login, so that the first fetch of the list can already hold it, and
 * returns once its row is visible. Any path other than `/` gets a wide window, which the paths
 * with two panes need.
 */
const openInbox = async (path = '/') => {
  await control('cases', { title: TITLE, item_type: 'D', members: [{ user_id: 7, role: 'COM' }] });
  const page = await logIn(MEMBER, path, path === '/' ? {} : { viewport: { width: 1280, height: 800 } });
  await isHome(page);
  await page.getByTestId('NavInbox').click();
  await row(page).waitFor();
  return page;
};

/**
 * Picks the last "Filter" button in the document and closes the dialog with Escape. It doesn't
 * wait until the dialog is gone; a test that depends on this has to wait for it itself.
 */
const filterBy = async (page: Page, option: string) => {
  await button(page, 'Filter').last().click();
  await page.getByRole('dialog').getByText(option, { exact: true }).click();
  await page.keyboard.press('Escape');
};

/** As a colleague who has a part in the case. */
const writeIn = async (chat?: string) => {
  // User 9 must be the creator or a member of the case, which the tests arrange. The message goes
  // straight from the test process to the service, so the page learns of it only through its own
  // connection.
  const { auth_token } = await control('users', { id: 9, sign_in: true });
  await fetch(address(`/api/v2/${chat}/messages?`), {
    method: 'POST',
    headers: { 'Auth-Token': auth_token },
    body: JSON.stringify({ data: { client_generated_id: 'a', message: 'Please look' } }),
  });
};

/**
 * `way` is signed: the test passes 90 to uncover "Read" and -130 to uncover "Archive". A row whose
 * corner is at 0, 200 is seized at 190, 260.
 */
const swipe = async (page: Page, way: number) => {
  // Hovering scrolls the row into view and waits until it stands still. Measured earlier, the box
  // could be out of date by the time the drag begins.
  await row(page).hover({ position: { x: 190, y: 60 } });
  const { x = 0, y = 0 } = (await row(page).boundingBox()) ?? {};
  await drag(page, x + 190, y + 60, way);
};

test.each(['/', '/?panes=2'])(
  'swiping reads and archives, and an undo brings the row back (%s)',
  async (path) => {
    const page = await openInbox(path);
    await swipe(page, 90);
    await button(page, 'Read').click();
    await row(page).getByRole('img', { name: 'Unread' }).waitFor({ state: 'hidden' });
    // The second swipe may only begin when no button of this name is left from the first one.
    await button(page, 'Unread').waitFor({ state: 'hidden' });
    await swipe(page, -130);
    await button(page, 'Archive').click();
    await row(page).waitFor({ state: 'hidden' });
    await button(page, 'Undo').click();
    await row(page).waitFor();
  },
);

test('the keyboard deletes too; a failure is told and taken back, also while the list cannot be fetched', async () => {
  const page = await openInbox();
  // Set only now, because `openInbox` needs the service to work. From here on the deletion is
  // answered with an error instead of being done.
  await control('fault', {
    match: `POST ${ROOT}/interact/inbox/interaction/delete`,
    errors: [{ title: 'Not now' }],
  });
  // With the feed dropped, the row can't come back through a new fetch. It has to be restored from
  // what the app itself still holds.
  await control('fault', { match: `GET ${ROOT}/data/visualizations/users/7/feed`, drop: true, times: 9 });
  await button(page, `Actions: ${TITLE}`).press('Enter');
  await page.getByRole('menuitem', { name: 'Delete' }).press('Enter');
  // Makes sure that the confirmation is up before its own "Delete" is pressed.
  await button(page, 'Cancel').waitFor();
  await button(page, 'Delete').press('Enter');
  await shown(page, 'Not now');
  await row(page).waitFor();
});

test('a case that is deleted for all leaves a colleague’s list too; one that is deleted for oneself stays there', async () => {
  // User 7 creates both cases and user 41 belongs to both, so each of the two would find both in
  // the inbox if nothing were deleted.
  const discussion = { item_type: 'D', creator_id: 7, members: [{ user_id: 41, role: 'COM' }] };
  for (const title of ['Bed 1', TITLE]) await control('cases', { title, ...discussion });
  const page = await logIn();
  await isHome(page);
  await page.getByTestId('NavInbox').click();
  for (const [title, choice] of [
    [TITLE, 'Delete for all'],
    ['Bed 1', 'Delete for me'],
  ] as const) {
    await button(page, `Actions: ${title}`).press('Enter');
    await page.getByRole('menuitem', { name: 'Delete' }).press('Enter');
    // The wait starts before the key is pressed, or a quick answer could be missed. It is awaited
    // before the next turn, so both deletions are answered by the time the colleague logs in.
    const isDeleted = page.waitForResponse(/inbox\/interaction\/delete/);
    await button(page, choice).press('Enter');
    await isDeleted;
  }
  const colleague = await logIn('2015550141');
  await isHome(colleague);
  await colleague.getByTestId('NavInbox').click();
  // This has to come first: `count` doesn't wait, and would also give 0 for a list that hasn't
  // loaded yet. Once "Bed 1" is there, the missing row means something.
  await colleague.getByTestId('InboxItem').getByText('Bed 1').waitFor();
  expect(await row(colleague).count()).toBe(0);
});

test('rows that could not be marked together are unread again, also while the list cannot be fetched', async () => {
  const page = await openInbox();
  await control('fault', {
    match: `POST ${ROOT}/interact/inbox/interaction/read`,
    errors: [{ title: 'Not now' }],
  });
  // Keeps a fresh feed from repairing the mark, so the row can only turn unread again if the app
  // takes back its own change.
  await control('fault', { match: `GET ${ROOT}/data/visualizations/users/7/feed`, drop: true, times: 9 });
  await button(page, `Actions: ${TITLE}`).press('Enter');
  await page.getByRole('menuitem', { name: 'Select' }).press('Enter');
  await button(page, 'Mark selected as read').click();
  await shown(page, 'Not now');
  // Ends the choosing, so that the row is looked at in its ordinary form.
  await button(page, 'Cancel').click();
  await row(page).getByRole('img', { name: 'Unread' }).waitFor();
});

test('whoever chooses rows by the keyboard reaches the card for them, also after scrolling', async () => {
  // Made before `openInbox` adds its case. With the newest on top, that case comes first and Bed
  // 19 to Bed 6 follow, so fifteen rows stand above "Bed 5" and the list has to scroll to reach
  // it.
  for (let count = 0; count < 20; count += 1)
    await control('cases', { title: `Bed ${count}`, item_type: 'D', members: [{ user_id: 7, role: 'COM' }] });
  const page = await openInbox();
  await button(page, `Actions: ${TITLE}`).press('Enter');
  await page.getByRole('menuitem', { name: 'Select' }).press('Enter');
  // Requires the focus to be on this row's own checkbox after "Select", not merely that the
  // checkbox exists. The Tab presses below start from there.
  await page.getByRole('checkbox', { name: TITLE }).and(page.locator(':focus')).waitFor();
  const bed = page.getByRole('checkbox', { name: 'Bed 5', exact: true });
  // Looks before it presses, so a control that already has the focus costs no key. It has no limit
  // of its own: if the control can't be reached, the test runs into its timeout.
  const goTo = async (control: Locator, key: string) => {
    while ((await control.and(page.locator(':focus')).count()) === 0) await page.keyboard.press(key);
  };
  await goTo(bed, 'Tab');
  await page.keyboard.press('Space');
  await shown(page, '2 of ');
  // Going backwards shows that the card comes before the rows in the order of the Tab key, and is
  // still there after the list has scrolled.
  await goTo(button(page, 'Mark selected as read'), 'Shift+Tab');
  await page.keyboard.press('Enter');
  await row(page).getByRole('img', { name: 'Unread' }).waitFor({ state: 'hidden' });
});

test('rows that are being chosen are let go with their tab, and with other filters', async () => {
  const page = await openInbox();
  const markSelected = button(page, 'Mark selected as read');
  // Waits for the card, since the later check that it is hidden would prove nothing if it had
  // never appeared.
  const choose = async () => {
    await button(page, `Actions: ${TITLE}`).press('Enter');
    await page.getByRole('menuitem', { name: 'Select' }).press('Enter');
    await markSelected.waitFor();
  };
  await choose();
  await page.getByTestId('NavProfile').click();
  await page.getByTestId('NavInbox').click();
  await markSelected.waitFor({ state: 'hidden' });
  await choose();
  await filterBy(page, 'Unread');
  await markSelected.waitFor({ state: 'hidden' });
});

test('a solve shows in its pack, which was searched for the case', async () => {
  // Both cases share the pack and the question, so the pack holds two cases and solving one of
  // them gives "1 of 2".
  const inPack = {
    pack: 'Night shift',
    questions: [{ title: 'Which?', options: ['Rest', 'Heparin'], solution: 'Rest' }],
  };
  await control('cases', { ...inPack, title: 'Sore calf', members: [{ user_id: 7 }] });
  await control('cases', { ...inPack, title: 'Stiff neck' });
  const page = await logIn(MEMBER, '/?panes=2', { viewport: { width: 1280, height: 800 } });
  await page.getByTestId('NavTraining').click();
  // The pack is known from the list, and can be used although its newest copy doesn't come.
  const newestCopy = /\/pack\/[^/]+\/?$/;
  // Catches the call for a single pack only: an address that ends in `/pack/ab12` matches, while
  // one that ends in `/pack` goes through, so the list of packs still loads.
  await page.route(newestCopy, (call) => call.fulfill({ json: { errors: [{ title: 'Not now' }] } }));
  await pressAfterScrolling(page.getByRole('link', { name: inPack.pack }));
  await button(page, 'Okay').click();
  // The dialog above is the sign that the failed answer has arrived. Taking the route away before
  // that could let the very call through that is meant to fail.
  await page.unroute(newestCopy);
  await shown(page, 'Stiff neck');
  await page.getByPlaceholder('Search via title').fill('calf');
  await page.getByText('Stiff neck').filter({ visible: true }).waitFor({ state: 'hidden' });
  await page.getByText('Sore calf').filter({ visible: true }).click();
  await button(page, 'Solve').click();
  await page.getByRole('checkbox', { name: 'Rest' }).click();
  await button(page, 'Submit').click();
  await shown(page, 'Case completed!');
  await shown(page, '1 of 2 CASES COMPLETED');
  await filterBy(page, 'Not solved');
  // Both conditions have to hold together. The search for "calf" still shuts out "Stiff neck", and
  // the filter shuts out "Sore calf", which has just been solved. If either were lost, a case
  // would show.
  await shown(page, 'No matching feed items.');
});

test('the rows of the last run are there before the service answers', async () => {
  const page = await openInbox();
  // The first run has loaded the list by now. After the reload the feed gives no answer, so the
  // row can only come from what the browser kept.
  await control('fault', { match: `GET ${ROOT}/data/visualizations/users/7/feed`, drop: true, times: 9 });
  await reload(page);
  await row(page).waitFor();
});

test('an upright screen, which shows more than one page, gets the next one, also after a lost call', async () => {
  // At 75 points a row, 25 rows take up 1875 of the 2560 points of this screen. Nobody can scroll
  // such a list, so the next page has to be fetched without it.
  for (let count = 0; count < 25; count += 1)
    await control('cases', { title: `Bed ${count}`, item_type: 'D', members: [{ user_id: 7, role: 'COM' }] });
  const page = await logIn(MEMBER, '/', { viewport: { width: 1440, height: 2560 } });
  await isHome(page);
  // Only the first call for a further page is lost. "Bed 0", the oldest case and so the last row,
  // shows that the app asked again by itself.
  await page.route(/offset=/, (call) => call.abort(), { times: 1 });
  await page.getByTestId('NavInbox').click();
  await glimpsed(page, 'This could not be loaded.');
  await shown(page, 'Bed 0');
  await filterBy(page, 'Unread');
  // The dialog has to be gone first, so that the check below looks at the filtered list, which
  // must reach its last row as well.
  await page.getByRole('dialog').waitFor({ state: 'hidden' });
  await shown(page, 'Bed 0');
});

test('the community list keeps its place while a case is open', async () => {
  const page = await logIn();
  await isHome(page);
  await page.getByTestId('NavHome').click();
  const card = page.getByTestId('FeedItem').nth(5);
  await card.scrollIntoViewIfNeeded();
  const title = `${await card.getByRole('link').first().getAttribute('aria-label')}`;
  await pressAfterScrolling(card.getByRole('link').first());
  await page.waitForURL(/\/case\//);
  await goBack(page);
  await page.getByRole('link', { name: title }).waitFor();
  // A missing box gives -1, which fails the first check below instead of passing unnoticed. The
  // title must lie between 0 and 844, within the height of the screen.
  const { y = -1 } = (await page.getByTestId('FeedItem').getByText(title).first().boundingBox()) ?? {};
  expect(y).toBeGreaterThan(0);
  expect(y).toBeLessThan(844);
});

test('a list goes on while the browser is never idle, as it is while somebody scrolls', async () => {
  for (let count = 0; count < 40; count += 1) await control('cases', { title: `Round ${count}` });
  const page = await logIn();
  await isHome(page);
  await page.addInitScript(() => {
    // Takes the callback and never runs it, as a browser does that finds no idle moment. Init
    // scripts take effect with the next load, hence the reload below.
    window.requestIdleCallback = () => 0;
  });
  await reload(page);
  await page.getByTestId('NavHome').click();
  await page.getByTestId('FeedItem').first().hover();
  const title = page.getByTestId('FeedItem').getByText('Round 9', { exact: true });
  // Each poll scrolls once and then counts, so the list is pushed on until the title has been
  // rendered or the poll gives up.
  const scrollOn = async () => {
    await page.mouse.wheel(0, 500);
    return title.count();
  };
  await expect.poll(scrollOn).toBe(1);
});

test('a list that glides on while its screen is hidden is there afterwards', async () => {
  for (let count = 0; count < 40; count += 1) await control('cases', { title: `Round ${count}` });
  const page = await logIn();
  await isHome(page);
  await page.getByTestId('NavHome').click();
  // Without `exact`, this would also match "Round 20" to "Round 29".
  const title = page.getByTestId('FeedItem').getByText('Round 2', { exact: true });
  await page.getByTestId('FeedItem').first().hover();
  while ((await title.count()) === 0) await page.mouse.wheel(0, 500);
  await pressAfterScrolling(page.getByRole('link', { name: 'Round 2', exact: true }));
  await page.waitForURL(/\/case\//);
  await title.waitFor({ state: 'hidden' });
  // The row is hidden by now but still in the document. Every element from it up to the root gets
  // a scroll event, as if the list were still gliding behind the open case.
  await title.evaluate((element) => {
    for (let box: Element | null = element; box; box = box.parentElement)
      box.dispatchEvent(new Event('scroll'));
  });
  await goBack(page);
  await title.waitFor();
  // Rows out of view go a moment later.
  await page.waitForTimeout(500);
  // `isVisible` answers at once without waiting, so this tells whether the row is still there
  // after the pause, not whether it comes back at some time.
  expect(await title.isVisible()).toBe(true);
});

test('a list keeps its place though its next page arrives while a case is open', async () => {
  for (let count = 0; count < 70; count += 1)
    await control('cases', { title: `Bed ${count}`, item_type: 'D', members: [{ user_id: 7, role: 'COM' }] });
  const page = await logIn();
  await isHome(page);
  // Replaced by the real resolver when the route below is reached. The test awaits `isAsked`
  // before it calls this; called earlier, it would do nothing and the page would stay held back.
  let answer = () => {};
  const isAsked = new Promise<void>((asked) => {
    void page.route(/offset=57/, async (call) => {
      asked();
      await new Promise<void>((resolve) => {
        answer = resolve;
      });
      await call.continue();
    });
  });
  await page.getByTestId('NavInbox').click();
  // With the newest on top, "Bed 15" is the 55th of 70 rows, just before the page that starts at
  // offset 57. Scrolling to it makes the app ask for that page.
  const title = page.getByTestId('InboxItem').getByText('Bed 15', { exact: true });
  await page.getByTestId('InboxItem').first().hover();
  while ((await title.count()) === 0) await page.mouse.wheel(0, 200);
  await title.scrollIntoViewIfNeeded();
  await isAsked;
  await page.mouse.wheel(0, 200);
  await historyFollows(page);
  const place = await title.boundingBox();
  await page.getByRole('link', { name: 'Bed 15', exact: true }).press('Enter');
  await page.waitForURL(/\/case\//);
  // The listener is set before the call is let go, and the answer is awaited while the case still
  // covers the list. Only then does going back test what the title says.
  const hasArrived = page.waitForResponse(/offset=57/);
  answer();
  await hasArrived;
  await goBack(page);
  await title.waitFor();
  await historyFollows(page);
  expect((await title.boundingBox())?.y).toBe(place?.y);
});

/** Where the rows in view stand, by their titles. */
const placesInView = (page: Page): Promise<Record<string, number>> =>
  page
    .locator('[aria-label^=Bed]')
    .evaluateAll((rows) =>
      Object.fromEntries(
        rows
          .map((row) => [row.ariaLabel, Math.round(row.getBoundingClientRect().top)] as const)
          .filter(([, top]) => top > 0 && top < innerHeight - 150),
      ),
    );

/**
 * The height of a row in the inbox, used as the step for scrolling and to find the rows that stand
 * near the lower edge.
 */
const ROW = 75;

/**
 * Begins to listen as soon as it is called and resolves with the response. Call it before the step
 * that triggers the fetch, and await it afterwards.
 */
const isRenewed = (page: Page) => page.waitForResponse(/users\/7\/feed/);

/**
 * Listens only after `meanwhile` is done, so that no earlier answer is taken for the one that
 * follows the return to the app.
 */
const leaveApp = async (page: Page, meanwhile: () => Promise<unknown>) => {
  await page.evaluate(() => device?.setAppState('background'));
  await meanwhile();
  const renewed = isRenewed(page);
  await page.evaluate(() => device?.setAppState('active'));
  await renewed;
};

/**
 * Only the browser is offline. What `meanwhile` does runs in the test process and still reaches
 * the service, so the page has news to catch up on.
 */
const loseLine = async (page: Page, meanwhile: () => Promise<unknown>) => {
  await page.context().setOffline(true);
  await meanwhile();
  const renewed = isRenewed(page);
  await page.context().setOffline(false);
  await renewed;
};

// Each entry has a path, a description and what happens. The last one may return how far it
// scrolled the list itself; the others return nothing, which counts as 0.
test.each([
  ['/', 'colleagues write while the line is gone', loseLine],
  ['/?panes=2', 'colleagues write while the line is gone', loseLine],
  ['/', 'colleagues write while another app is open', leaveApp],
  [
    '/',
    'cases are marked as read',
    async (page: Page) => {
      await button(page, 'Actions: Bed 27').press('Enter');
      await page.getByRole('menuitem', { name: 'Select' }).press('Enter');
      // This entry leaves `meanwhile` aside: the list is renewed because of the marking, and
      // nobody writes.
      const renewed = isRenewed(page);
      await button(page, 'Mark selected as read').click();
      await renewed;
      await button(page, 'Cancel').click();
    },
  ],
  [
    '/',
    'colleagues write while a case is answered, and then the next page comes',
    async (page: Page, meanwhile: () => Promise<unknown>) => {
      await page.getByRole('link', { name: 'Bed 26', exact: true }).press('Enter');
      await page.getByTestId('Input').filter({ visible: true }).fill('Seen');
      await button(page, 'Send').click();
      await page.getByTestId('ChatRow').getByText('Seen').waitFor();
      await meanwhile();
      await goBack(page);
      // Wheel events go to whatever lies under the mouse, so it has to be over the list again
      // after the visit to the case.
      await page.getByTestId('InboxItem').getByText('Bed 23', { exact: true }).hover();
      let isLonger = false;
      void page.waitForResponse(/offset=/).then(() => {
        isLonger = true;
      });
      let scrolled = 0;
      // Scrolls row by row until the next page has come, and adds up the way. After three turns it
      // returns 225, and a row that stood at 300 is expected at 75.
      for (; !isLonger; scrolled += ROW) {
        await page.mouse.wheel(0, ROW);
        await historyFollows(page);
      }
      return scrolled;
    },
  ],
])('in %s what is in view keeps its place, and opens when pressed: %s', async (path, _, happen) => {
  // The position in this array is the number in the title, so the cases have to be made one after
  // another.
  const cases: { chat_uuid: string; isrl: string }[] = [];
  const discussion = { item_type: 'D', creator_id: 9, members: [{ user_id: 7, role: 'COM' }] };
  for (let count = 0; count < 70; count += 1)
    cases.push(await control('cases', { title: `Bed ${count}`, ...discussion }));
  const page = await logIn(MEMBER, path, path === '/' ? {} : { viewport: { width: 1280, height: 844 } });
  await isHome(page);
  await page.getByTestId('NavInbox').click();
  await page.getByTestId('InboxItem').first().hover();
  const title = page.getByTestId('InboxItem').getByText('Bed 25', { exact: true });
  while ((await title.count()) === 0) await page.mouse.wheel(0, 200);
  await title.evaluate((element) => element.scrollIntoView({ block: 'center' }));
  await historyFollows(page);

  const before = await placesInView(page);
  const scrolled =
    (await happen(page, async () => {
      // Bed 60 stands far above the view, Bed 2 far below it, and Bed 23 just two rows under the
      // centred Bed 25. A new message in any of them must not shift what is in view.
      for (const bed of [2, 60, 23]) await writeIn(cases[bed]?.chat_uuid);
      // These titles don't begin with "Bed", so `placesInView` leaves them out while they still
      // push the list down from above.
      for (let count = 0; count < 20; count += 1) await control('cases', { title: 'Ward', ...discussion });
    })) ?? 0;
  await historyFollows(page);
  const places = Object.entries(before).map(([name, top]) => [name, top - scrolled] as const);
  // Rows that were scrolled out at the top are no longer expected. `toMatchObject` allows further
  // rows, which may have come into view from below.
  expect(await placesInView(page)).toMatchObject(Object.fromEntries(places.filter(([, top]) => top > 0)));
  const [name = '', top = 0] = places.at(-1) ?? [];
  await page.mouse.click(200, top + 30);
  // For "Bed 27", `slice(4)` leaves "27", and the address must end with the `isrl` of `cases[27]`.
  // This shows that a press reaches the row that is seen there, not one that has moved.
  await page.waitForURL(({ pathname }) => pathname.endsWith(`${cases[Number(name.slice(4))]?.isrl}`));
});

test('cases whose rows lie behind the bars come up with their news', async () => {
  const discussion = { item_type: 'D', creator_id: 9, members: [{ user_id: 7, role: 'COM' }] };
  const chats: Record<string, string> = {};
  for (let count = 0; count < 14; count += 1) {
    const title = `Bed ${count}`;
    chats[title] = (await control('cases', { title, ...discussion })).chat_uuid;
  }
  const page = await logIn();
  await isHome(page);
  await page.getByTestId('NavInbox').click();
  await page.getByRole('link', { name: 'Bed 0', exact: true }).waitFor();
  // The bars leave 12 points of the upper one, and nothing of the other.
  const hidden = await page.locator('[aria-label^=Bed]').evaluateAll(
    (rows, height) =>
      rows
        .filter((row) => {
          const { top } = row.getBoundingClientRect();
          // In a window 844 high, rows with a top from 694 up to just below 844 are taken. The
          // height is passed in because this function runs in the browser, where `ROW` doesn't
          // exist.
          return top >= innerHeight - 2 * height && top < innerHeight;
        })
        .map(({ ariaLabel }) => `${ariaLabel}`),
    ROW,
  );
  // Guards the setup: if the layout changed, the test would otherwise go on with other rows than
  // the two it is about.
  expect(hidden).toHaveLength(2);
  await leaveApp(page, async () => {
    for (const title of hidden) await writeIn(chats[title]);
  });
  // The messages were written from the upper row to the lower one, so the lower case has the
  // newest and must be first. Hence the reversed order.
  for (const [at, title] of hidden.reverse().entries())
    await page.getByTestId('InboxItem').nth(at).getByText(title, { exact: true }).waitFor();
});

test('the case with the newest message stands on top once a filter is taken away', async () => {
  const discussion = { item_type: 'D', creator_id: 7, members: [{ user_id: 9, role: 'COM' }] };
  const { chat_uuid } = await control('cases', { title: 'Bed 1', ...discussion });
  await control('cases', { title: 'Bed 2', ...discussion });
  const page = await logIn();
  await isHome(page);
  await page.getByTestId('NavInbox').click();
  const first = page.getByTestId('InboxItem').first();
  await first.getByText('Bed 2').waitFor();
  await writeIn(chat_uuid);
  await filterBy(page, 'Unread');
  await page.getByTestId('InboxItem').getByText('Bed 2').waitFor({ state: 'hidden' });
  await button(page, 'Remove: Unread').click();
  // Has to come before the last check. While the filter still holds, "Bed 1" would be the first
  // row anyway.
  await page.getByTestId('InboxItem').getByText('Bed 2').waitFor();
  await first.getByText('Bed 1').waitFor();
});

test('whoever comes back to the training page needn’t wait for the calls that hang', async () => {
  const page = await logIn();
  await isHome(page);
  await control('fault', { match: `GET ${ROOT}/data/visualizations/project/feed`, hang: true });
  // Two calls hang, enough for the first visit and the first return. "The first hour" is therefore
  // looked for only after the second return.
  await control('fault', { match: 'GET /cases/api/v1/pack', hang: true, times: 2 });
  await page.getByTestId('NavTraining').click();
  await page.getByText('Feeling adventurous?').waitFor();
  for (const found of ['Ines Okafor', 'The first hour']) {
    await page.getByTestId('NavInbox').click();
    await page.getByTestId('NavTraining').click();
    await shown(page, found);
  }
});

test('whoever comes back to the community list needn’t wait for the calls that hang, either', async () => {
  const page = await logIn();
  await page.getByTestId('NavHome').click();
  const entry = 'Knee pain in a marathon runner';
  await shown(page, entry);
  // Set after the entry has been seen once, so that the calls that hang are those after the
  // reload.
  await control('fault', { match: `GET ${ROOT}/data/visualizations/project/feed`, hang: true, times: 2 });
  await reload(page);
  await shown(page, 'Community');
  await page.getByTestId('NavInbox').click();
  await page.getByTestId('NavHome').click();
  await shown(page, entry);
});

test('whoever comes back to the inbox needn’t wait for the calls that hang, either', async () => {
  await control('cases', { title: TITLE, item_type: 'D', members: [{ user_id: 7, role: 'COM' }] });
  // The start fetches the inbox, too.
  await control('fault', { match: `GET ${ROOT}/data/visualizations/users/7/feed`, hang: true, times: 2 });
  const page = await logIn();
  await isHome(page);
  const request = page.waitForRequest(/users\/7\/feed/);
  await page.getByTestId('NavInbox').click();
  // Makes sure that the second call has been made, and hangs, before the tab is left. Otherwise
  // the return could meet the fault instead of an answer.
  await request;
  await page.getByTestId('NavHome').click();
  await page.getByTestId('NavInbox').click();
  await row(page).waitFor();
});

test('whoever left the cases of today finds those of the new day after midnight', async () => {
  const page = await logIn();
  await isHome(page);
  // The date is formatted in the test process, so that process and the browser have to agree on
  // the time zone.
  const sees = (time: number) =>
    shown(page, new Date(time).toLocaleDateString('en-US', { dateStyle: 'medium' }));
  const now = Date.now();
  await page.getByTestId('NavTraining').click();
  await sees(now);
  const tomorrow = now + 24 * 60 * 60 * 1000;
  // The app corrects the device's clock by the date of each answer, and would take back the new day, or add another.
  await page.route('**/api/**', async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, headers: { ...response.headers(), date: '' } });
  });
  // Changes what the clock says without firing timers, so the app has to notice the new day when
  // the tab is opened again.
  await page.clock.setSystemTime(tomorrow);
  await page.getByTestId('NavHome').click();
  await page.getByTestId('NavTraining').click();
  await sees(tomorrow);
});
