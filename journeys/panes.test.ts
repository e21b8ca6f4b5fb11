/*
 * Checks how the app divides a window between the tabs and what they lead to, and where the way
 * back goes when panes, dialogs and half-written messages lie over each other. Most tests log in
 * with a wide window, open things by link, by keyboard or through the device object in the page,
 * then go back, reload or resize and look at what is left. Two helpers build the states that
 * several tests start from: a begun message, and a dialog over a case. Later tests also hold back
 * an answer or write as another user through the test service.
 */
import type { Locator, Page } from 'playwright-core';
import { address, control } from './app';
import {
  button,
  goBack,
  historyFollows,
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
  startSolving,
  typeFirstAnswer,
} from './signIn';

const NARROW = { width: 390, height: 844 };
/**
 * Wrapped as login options, unlike the bare size above; setViewportSize therefore gets
 * DESKTOP.viewport.
 */
const DESKTOP = { viewport: { width: 1280, height: 800 } };

/**
 * The text that stands in the right pane when nothing is open there.
 */
const isEmpty = (page: Page) => shown(page, /^There's nothing here yet!/);

test('a wide window has the tabs on the left, and what they lead to on the right', async () => {
  const page = await logIn(MEMBER, '/', DESKTOP);
  await isHome(page);
  await isEmpty(page);
  const isAt = (tab: string) => page.getByRole('tab', { name: tab, selected: true }).waitFor();
  // Collects where each link led, since the address of a case is not known before it is opened.
  const addresses: string[] = [];
  for (const [link, tab] of [
    ['/o/case1', 'Training'],
    ['/o/case2', 'Impact'],
  ] as const) {
    await openLink(page, link);
    // The address must also be a new one, or that of the first case could pass for the second.
    await page.waitForURL((url) => /\/case\/\w+/.test(url.pathname) && !addresses.includes(url.pathname));
    addresses.push(new URL(page.url()).pathname);
    await page.getByRole('tab', { name: tab }).click();
    await page.waitForURL(`**/${tab.toLowerCase()}`);
  }

  // Back through both panes, in the order in which they changed.
  await goBack(page);
  // The steps were: first case, Training, second case, Impact. One step back undoes Impact, so
  // Training is selected beside the second case. Two more undo the second case and Training, which
  // leaves Home beside the first.
  await isAt('Training');
  await page.waitForURL(`**${addresses[1]}`);
  await goBack(page);
  await page.goBack();
  await isAt('Home');
  await page.waitForURL(`**${addresses[0]}`);
  await reload(page);
  await page.waitForURL(`**${addresses[0]}`);
  await shown(page, 'Palpitations after a long flight');
  // The content can be there while the splash still lies over it, so its end is awaited before
  // going back.
  await page.locator('#splash').waitFor({ state: 'hidden' });
  await goBack(page);
  await isEmpty(page);

  await openFromMenu(page, 'Dark mode');
  await page.getByRole('dialog', { name: 'Dark mode preferences' }).waitFor();
  await page.keyboard.press('Escape');
  // Closing the dialog has to return the focus to the button from which the menu was opened.
  await button(page, 'Menu').and(page.locator(':focus')).waitFor();

  await logOut(page);
});

test('a case that is opened by keyboard takes the keyboard to its pane, and gives it back', async () => {
  const page = await logIn(MEMBER, '/', DESKTOP);
  await isHome(page);
  // Tells by its left edge whether the focused element is in the right pane. Without any focus the
  // active element is the body, which begins at 0 and so counts as not beside.
  const isBeside = () => page.evaluate(() => (document.activeElement?.getBoundingClientRect().x ?? 0) >= 420);
  const open = async (title: string) => {
    const row = page.getByRole('link', { name: title });
    await row.press('Enter');
    await page.getByRole('heading', { name: title }).first().waitFor();
    // The focus may move later than the heading appears, hence the polling.
    await expect.poll(isBeside).toBe(true);
    return row;
  };
  await open('Tired, tanned and craving salt');
  const row = await open('Knee pain in a marathon runner');
  // One more Tab must stay in the pane and not fall back into the list.
  await page.keyboard.press('Tab');
  expect(await isBeside()).toBe(true);
  await button(page, 'Back').press('Enter');
  // The focus returns to the row of the second case, from which the open one came, and not to the
  // first.
  await row.and(page.locator(':focus')).waitFor();
});

/**
 * Leaves a wide window with an unsent text. The field is returned too, so that the tests can
 * compare its value after whatever they do.
 */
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
  // Cancel answers the question that the way back raised, and the text must be untouched. Below,
  // Okay gives the message up.
  await button(page, 'Cancel').click();
  expect(await message.inputValue()).toBe('Half a question');
  await button(page, 'Back').click();
  await button(page, 'Okay').click();
  // Detached means gone from the document; being merely covered or hidden would not be enough.
  await message.waitFor({ state: 'detached' });
});

test('a message that is being written waits below the cases that are opened beside it', async () => {
  const { page, message } = await beginMessage();
  for (const title of ['Tired, tanned and craving salt', 'Knee pain in a marathon runner']) {
    await page.getByRole('link', { name: title }).press('Enter');
    await page.getByRole('heading', { name: title }).first().waitFor();
  }
  // Two cases were opened, yet one press uncovers the message: they do not pile up over it.
  await button(page, 'Back').click();
  await message.and(page.locator(':visible')).waitFor();
  expect(await message.inputValue()).toBe('Half a question');
});

test('what another app shares opens over a dialog in which somebody types', async () => {
  const page = await logIn(MEMBER, '/', DESKTOP);
  await isHome(page);
  await page.evaluate(() => device?.navigate('DeactivateModal'));
  const name = page.getByRole('dialog').getByRole('textbox');
  await name.fill('Maya');
  await page.evaluate(() => device?.share([{ text: 'Look at this' }]));
  await shown(page, 'Look at this');
  await button(page, 'Close').click();
  await button(page, 'Okay').click();
  // A real click, which passes only if nothing lies over the field any longer.
  await name.click();
  expect(await name.inputValue()).toBe('Maya');
});

test('over a dialog in which somebody types, a case has its pages above it, and the way back below it', async () => {
  const question = { title: 'Diagnosis?', teachingPoints: [{ text: 'Aspirate the joint.' }] };
  const own = await control('cases', { title: 'A hot toe', creator_id: 7, questions: [question] });
  // Made without a creator and as a draft, this is the case that the member is refused; the one
  // above names user 7 as its creator.
  const strange = await control('cases', { title: 'A cold toe', item_type: 'CC', status: 'DR' });
  const page = await logIn(MEMBER, '/', DESKTOP);
  await isHome(page);
  await page.evaluate(() => device?.navigate('DeactivateModal'));
  const name = page.getByRole('dialog').getByRole('textbox');
  await name.fill('Maya');

  await openLink(page, `/o/${strange.hash}`);
  await shown(page, 'Case permission error');
  // Leaving the refused case must uncover the dialog, not close it. The click on the field right
  // after this proves it.
  await button(page, 'Go back').click();
  await name.click();
  await openLink(page, `/o/${own.hash}`);
  await button(page, 'View teaching point').press('Enter');
  await shown(page, '1 teaching point for this case');
  // The page with the teaching point lies uppermost, so the first press closes it and the second
  // the case. The two words merely name the rounds.
  for (const _ of ['the page', 'the case']) await button(page, 'Close').click();
  await name.click();
  expect(await name.inputValue()).toBe('Maya');
});

/**
 * The question about logging out is left unanswered, so the session goes on and the tests can
 * reload or go back under it.
 */
const openDialogOverCase = async () => {
  const page = await logIn(MEMBER, '/', DESKTOP);
  await isHome(page);
  await openLink(page, '/o/case1');
  await isAtCase(page);
  await page.evaluate(() => device?.navigate('LogoutModal'));
  const question = page.getByRole('dialog', { name: 'Log out?' });
  await question.waitFor();
  return { page, question };
};

test('a reload with a dialog over a case comes back to the case', async () => {
  const { page, question } = await openDialogOverCase();
  await reload(page);
  // Has to come before the check on the dialog: while the app is still starting there is no dialog
  // either, and the check would pass too early.
  await isAtCase(page);
  await question.waitFor({ state: 'detached' });
});

test('with one pane, the way back from a case leads to the tab from which it was opened, also after a reload', async () => {
  const page = await logIn(MEMBER);
  await isHome(page);
  await page.getByRole('tab', { name: 'Inbox' }).click();
  await page.getByText('Heart team, this week').filter({ visible: true }).click();
  await isAtCase(page);
  // A reload wipes what the page held in memory, so the way to the Inbox must be found from
  // something that outlasts it.
  await reload(page);
  await button(page, 'Back').click();
  await page.getByRole('tab', { name: 'Inbox', selected: true }).waitFor();
});

test('in a narrowed window the way back leads from the dialog to the case, and from there to the tabs', async () => {
  const { page, question } = await openDialogOverCase();
  // The window shrinks while the dialog is open, so the order of dialog, case and tabs has to
  // carry over to the one pane.
  await page.setViewportSize(NARROW);
  await goBack(page);
  await question.waitFor({ state: 'detached' });
  await button(page, 'Back').waitFor();
  // Counting does not wait, so the button of the case is awaited first. Tabs that are hidden are
  // not found by their role, which makes zero mean out of sight.
  expect(await page.getByRole('tablist').count()).toBe(0);
  await goBack(page);
  await isHome(page);
});

test('in a narrowed window the way back leaves what is seen, whatever was opened beside it since', async () => {
  const page = await logIn(MEMBER, '/', DESKTOP);
  await isHome(page);
  await openLink(page, '/o/case1');
  await isAtCase(page);
  await page.getByRole('tab', { name: 'Training' }).click();
  await page.getByText('The first hour').click();
  await page.waitForURL('**/pack/*');
  await page.setViewportSize(NARROW);
  // The pack was opened later, but the case is what shows in the narrow window. The way back
  // therefore goes from case to pack to the list of packs.
  await isAtCase(page);
  await goBack(page);
  await shown(page, /^Presentations in which the diagnosis/);
  await goBack(page);
  // Its tab may have gone out of sight: in the narrower window the list has moved by itself.
  await shown(page, 'Case packs');
  await page.setViewportSize(DESKTOP.viewport);
  // Wide again, the right pane is empty, because the first step back closed the case for good.
  await isEmpty(page);
});

test('in a narrowed window a new message lies over the tabs, and what it leads to over the message', async () => {
  const { page, message } = await beginMessage();
  await page.setViewportSize(NARROW);
  await page.getByRole('tablist').waitFor({ state: 'hidden' });
  // In the narrow window Escape raises the same question as the way back, and Cancel again keeps
  // the text.
  await page.keyboard.press('Escape');
  await button(page, 'Cancel').click();
  expect(await message.inputValue()).toBe('Half a question');

  await button(page, 'Ask').click();
  // Turns the message into a search, for which the same field is filled anew; the word hour finds
  // the pack named below.
  await page.getByText('Search', { exact: true }).last().click();
  await message.fill('hour');
  await page.getByText('The first hour').click();
  await page.waitForURL('**/pack/*');
  await page.getByText('Short of breath on the stairs').filter({ visible: true }).click();
  await isAtCase(page);
  // Message, pack and case now lie over each other. Two steps back uncover the pack and then the
  // message, and leaving that has to be confirmed.
  await goBack(page);
  await shown(page, /^Presentations in which the diagnosis/);
  await goBack(page);
  await button(page, 'Back').click();
  await button(page, 'Okay').click();
  await isHome(page);
});

test('the pages of the menu open during the first steps, when there is no pane for them', async () => {
  const page = await logIn(NEWCOMER, '/', DESKTOP);
  await shown(page, "What's your full name?");
  await button(page, 'Menu').click();
  await page.getByRole('link', { name: 'Terms' }).click();
  await page.getByTitle('Terms').waitFor();
});

test('after several cases the back button shows the one before, and a reload keeps tab and case', async () => {
  const page = await logIn(MEMBER, '/', DESKTOP);
  await isHome(page);
  // The row of the open case is the link that carries aria-current, so this tests the mark in the
  // list and not the pane.
  const isOpen = (title: string) =>
    page
      .locator('[aria-current]')
      .and(page.getByRole('link', { name: title }))
      .waitFor();
  const [first, second] = ['Tired, tanned and craving salt', 'Knee pain in a marathon runner'];
  // The open one may be pressed again.
  for (const title of [first, second, second]) {
    await page.getByRole('link', { name: title }).press('Enter');
    await isOpen(title);
    // The next step waits until the browser history has caught up, as the steps back below count
    // its entries.
    await historyFollows(page);
  }
  await goBack(page);
  // The second case was pressed twice, yet one step back shows the first: pressing the open case
  // adds no entry.
  await isOpen(first);
  await page.goForward();
  await isOpen(second);

  await page.getByRole('tab', { name: 'Training' }).click();
  await page.waitForURL('**/training');
  await reload(page);
  await page.getByRole('tab', { name: 'Training', selected: true }).waitFor();
  await page.getByRole('heading', { name: second }).first().waitFor();
  // After the reload a single press empties the pane, although two cases had been opened.
  await button(page, 'Back').click();
  await isEmpty(page);
});

test('a case that is deleted in the list is gone beside it, with what lies over it', async () => {
  const question = { title: 'Diagnosis?', teachingPoints: [{ text: 'Aspirate the joint.' }] };
  const { hash } = await control('cases', { title: 'A hot toe', creator_id: 7, questions: [question] });
  // The login goes straight to the case, so nothing was opened in the list before.
  const page = await logIn(MEMBER, `/o/${hash}`, DESKTOP);
  await button(page, 'View teaching point').press('Enter');
  await shown(page, '1 teaching point for this case');
  await page.getByRole('tab', { name: 'Inbox' }).click();
  await button(page, 'Actions: A hot toe').press('Enter');
  await page.getByRole('menuitem', { name: 'Delete' }).press('Enter');
  await button(page, 'Delete for me').press('Enter');
  // The empty pane needs both gone, the case and the teaching point over it.
  await isEmpty(page);
});

/**
 * Shared by the two tests below, which type its solution as their answer.
 */
const QUESTION = {
  title: 'Chest pain at night',
  findings: ['There is a rub.'],
  questions: [{ title: 'What does he have?', solution: 'Pericarditis' }],
};

test('a window that is turned, narrowed and widened keeps what is open and what is being written', async () => {
  const { hash } = await control('cases', QUESTION);
  await control('impact', { user_id: 7, net: 500 });
  const page = await logIn(MEMBER, '/', { viewport: { width: 1024, height: 768 }, hasTouch: true });
  await isHome(page);
  const resize = async (width: number, height: number) => {
    await page.setViewportSize({ width, height });
    // The tabs serve as the sign that the new layout has been drawn: they show from 1024 on, and
    // below that the open case hides them. Without the wait the next size could come before the
    // last one took effect.
    await page.getByRole('tablist').waitFor({ state: width >= 1024 ? 'visible' : 'hidden' });
  };
  /** Whoever types goes on typing, without a press into the field. */
  const writeOn = async (begun: string, rest: string) => {
    await page.keyboard.type(begun);
    // Looked up afresh whenever it is used, so the check at the end reads whatever has the focus
    // then. Had the focus moved during the resizing, begun and rest would not stand there
    // together, as in Pericard and itis.
    const field = page.locator(':focus');
    for (const [width, height] of [
      [768, 1024],
      [1024, 768],
      [390, 844],
      [1440, 900],
      [390, 844],
    ] as const)
      await resize(width, height);
    await page.keyboard.type(rest);
    expect(await field.inputValue()).toBe(begun + rest);
    // Typing ended at 390; the steps that follow begin with both panes again.
    await resize(1024, 768);
  };

  await openLink(page, `/o/${hash}`);
  await startSolving(page);
  await page.getByLabel('Entry 1').click();
  await writeOn('Pericard', 'itis');
  await button(page, 'Submit').click();
  await shown(page, 'Your scores');

  await page.getByRole('button', { name: /^Ask: AIs/ }).click();
  await page.getByPlaceholder("What's on your mind?").and(page.locator(':focus')).waitFor();
  await writeOn('Why does he have a fever', ' after a trip?');
  await button(page, 'Send').click();
  await button(page, 'Request experts').first().click();

  // The title is already filled in, and writeOn expects exactly what it typed. Clearing also
  // leaves the focus in the field, which writeOn needs.
  await page.getByPlaceholder('Enter item title').clear();
  await writeOn('Fever', ' after a trip');
  await button(page, 'Post').last().click();
  await shown(page, 'Hanna Sorel');
  await resize(390, 844);
  await button(page, 'Back').click();
  await isHome(page);
});

test('whoever reads stays at the same place while the window changes, and when the talk is opened over a message', async () => {
  const { hash } = await control('cases', { ...QUESTION, findings: ['There is a rub. '.repeat(80)] });
  // Eighty messages of uneven length: Day 41 has the added words once, Day 79 nineteen times. Row
  // heights differ, and change with the width, so a place kept as a mere distance would drift.
  const talk = Array.from({ length: 80 }, (_, at) => ({
    by: 7,
    text: `Day ${at} ${'of fever '.repeat(at % 20)}`,
  }));
  const ward = await control('cases', { title: 'Ward', item_type: 'D', creator_id: 7, talk });
  const page = await logIn(MEMBER, '/', DESKTOP);
  await isHome(page);
  const staysInView = async (text: RegExp, reach: (place: Locator) => Promise<unknown>) => {
    const place = page.getByText(text).filter({ visible: true }).first();
    // True if the top of the text lies below the upper 50 and above the lower 100 points, at a
    // height of 844 between 50 and 744. A text without a box counts as 0 and so as out of view.
    const isInView = async () => {
      const { y = 0 } = (await place.boundingBox()) ?? {};
      return y > 50 && y < Number(page.viewportSize()?.height) - 100;
    };
    await reach(place);
    await expect.poll(isInView).toBe(true);
    // The last size is the one at the start, so that the next call begins with two panes.
    for (const size of [{ width: 800, height: 1280 }, NARROW, DESKTOP.viewport]) {
      await page.setViewportSize(size);
      await historyFollows(page);
      await expect.poll(isInView).toBe(true);
    }
  };

  await openLink(page, `/o/${hash}`);
  await startSolving(page);
  await typeFirstAnswer(page, 'Pericarditis');
  await button(page, 'Submit').click();
  await shown(page, 'Your scores');
  await staysInView(/^Your scores/, (place) => place.evaluate((text) => text.scrollIntoView()));
  await openLink(page, `/o/${ward.hash}`);
  await shown(page, /^Day 79/);
  // The wheel scrolls what is under the mouse, here the talk on the right and not the list.
  await page.mouse.move(900, 400);
  await staysInView(/^Day 41/, async (place) => {
    // The count comes first because asking for the box of a missing element would wait for it,
    // while far messages may not be in the document yet. The limit of 100 leaves room above the 50
    // that isInView asks.
    const isReached = async () => (await place.count()) > 0 && ((await place.boundingBox())?.y ?? 0) > 100;
    for (; !(await isReached()); await historyFollows(page)) await page.mouse.wheel(0, -150);
  });
  // Does no scrolling: the talk that is opened over the message must by itself show the place that
  // was reached before.
  await staysInView(/^Day 41/, async () => {
    await page.getByRole('button', { name: /^Ask: AIs/ }).click();
    await page.getByPlaceholder("What's on your mind?").fill('Why the fever?');
    await openLink(page, `/o/${ward.hash}`);
  });
});

test('a case that may not be read is left by itself, also below a dialog that was opened meanwhile', async () => {
  const { hash, uuid } = await control('cases', { title: 'A cold toe', item_type: 'CC', status: 'DR' });
  const page = await logIn(MEMBER, '/', DESKTOP);
  await isHome(page);
  // Holds the answer for this one case until the release, which leaves time to open a dialog over
  // it. It has to be set before the link asks for the case.
  await control('fault', { match: `GET /api/v1/128/${uuid}/item_structure`, hold: true });
  await openLink(page, `/o/${hash}`);
  await isAtCase(page);
  await page.evaluate(() => device?.navigate('DarkModePreferencesModal'));
  const dialog = page.getByRole('dialog', { name: 'Dark mode preferences' });
  await dialog.waitFor();
  await control('release', {});
  await button(page, 'Go back').click();
  // Going back takes away the refused case underneath, and the dialog stays. The empty pane after
  // Escape shows that the case has gone.
  await dialog.waitFor();
  await page.keyboard.press('Escape');
  await isEmpty(page);
});

test('what a colleague writes into a case below a pack stays unread when another case takes its place', async () => {
  const talk = [{ by: 41, text: 'He is pale' }];
  const ward = await control('cases', {
    title: 'Ward',
    item_type: 'D',
    creator_id: 7,
    members: [[41, 'M']],
    talk,
  });
  const page = await logIn(MEMBER, '/', { viewport: { width: 768, height: 1024 } });
  await isHome(page);
  await page.getByRole('tab', { name: 'Training' }).click();
  await page.getByText('The first hour').click();
  await page.waitForURL('**/pack/*');
  // The address carries the identifier encoded, while the screen is given it decoded.
  const packIsrlStr = decodeURIComponent(new URL(page.url()).pathname.replace('/pack/', ''));
  await goBack(page);
  // Listening begins before the case is opened, since a response that came earlier would be
  // missed.
  const isRead = page.waitForResponse(/interaction\/read/);
  await openLink(page, `/o/${ward.hash}`);
  await shown(page, 'He is pale');
  await isRead;
  await page.evaluate((params) => device?.navigate('PackScreen', params), { packIsrlStr });
  await page.waitForURL('**/pack/*');

  const { auth_token } = await control('users', { id: 41, sign_in: true });
  // Sent with the token of user 41 while the browser belongs to the member, so that it is a
  // colleague's message.
  await fetch(address(`/api/v2/${ward.chat_uuid}/messages`), {
    method: 'POST',
    headers: { 'Auth-Token': auth_token },
    body: JSON.stringify({ data: { client_generated_id: crypto.randomUUID(), message: 'He is blue' } }),
  });
  // The case lies under the pack, so its text can be in the document without being visible. It
  // must have arrived there before the other case is opened, or the test would prove nothing.
  await page.getByText('He is blue').first().waitFor({ state: 'attached' });
  await page.getByText('Short of breath on the stairs').filter({ visible: true }).click();
  await isAtCase(page);
  await historyFollows(page);
  // Loads the page anew, so the mark cannot come from what the app still held in memory.
  await page.goto(address('/inbox'));
  const entry = page.getByTestId('InboxItem').filter({ hasText: 'Ward' });
  await entry.getByRole('img', { name: 'Unread' }).waitFor();
});
