/*
 * Plays the solving of cases from opening to summary, and what can go wrong between: failing or
 * hanging calls, reloads, a second device, packs, surveys of partners and dragged terms. Most
 * tests make a case through `control`, sign in and open it by link or by `device`; `start` bundles
 * these steps up to the running countdown. Faults are set right before the step that should meet
 * them, so that earlier calls pass. What the service received is read from its log or counted from
 * the page's requests.
 */
import type { Page } from 'playwright-core';
import { address, control } from './app';
import {
  button,
  drag,
  goBack,
  isHome,
  isWrittenDown,
  logIn,
  MEMBER,
  openLink,
  reload,
  shown,
  startSolving,
  typeFirstAnswer,
} from './signIn';

/**
 * The base of most cases here. Tests spread other fields over it, and a field given later replaces
 * the whole earlier one: new `questions` take the place of both of these. The texts awaited below,
 * such as "1 of 2" and "3 total", follow from its two questions and three findings.
 */
const CHEST_PAIN = {
  title: 'Chest pain at night',
  findings: ['It eases when he sits up.', 'He had a cold last week.', 'There is a rub.'],
  questions: [
    { title: 'What does he have?', solution: 'Pericarditis', ask_for_rationale: true },
    { title: 'What do you give?', options: ['Colchicine', 'Heparin'], solution: 'Colchicine' },
  ],
  offer: { amount: 25, time_to_fulfill: 600 },
};

const PHONE = { width: 390, height: 844 };
const DESK = { width: 1280, height: 800 };

/**
 * The window is compared by identity, so only `DESK` itself asks for two panes; an equal object
 * made elsewhere would not.
 */
const signIn = async (viewport = PHONE) => {
  const page = await logIn(MEMBER, viewport === DESK ? '/?panes=2' : '/', { viewport });
  await isHome(page);
  return page;
};

/**
 * The case is made before the login. What `control` returned is passed on beside the page, so that
 * tests can name the case in faults and links.
 */
const start = async (fields: object = {}) => {
  const made = await control('cases', { ...CHEST_PAIN, ...fields });
  const page = await signIn();
  await openLink(page, `/o/${made.hash}`);
  await shown(page, 'IMPACT');
  await startSolving(page);
  await page.getByRole('timer').waitFor();
  return { page, ...made };
};

/**
 * Reads what is there at this moment, and gives an empty list where there is nothing. Callers
 * first wait for something on the same screen, or poll.
 */
const terms = (page: Page) => page.getByTestId('EditableListInputItemPressableText').allTextContents();
const explanation = (page: Page) => page.getByTestId('ExplanationTextInput');

/**
 * Without the pause, the reload could come before the last entries are on the disk, and the test
 * would blame the app for its own haste.
 */
const reloadAfterPause = async (page: Page) => {
  await isWrittenDown(page);
  await reload(page);
};

test.each([
  ['one pane', PHONE],
  ['two panes', DESK],
])('a case is solved from Home to its summary in %s, and a reload loses nothing', async (_, viewport) => {
  await control('cases', CHEST_PAIN);
  const page = await signIn(viewport);
  await page.getByRole('tab', { name: 'Home' }).click();
  await page.getByText(CHEST_PAIN.title).filter({ visible: true }).first().click();
  await shown(page, '1 of 2. Solve this case!');
  // Anchored at both ends, so that no other text that contains 25 counts as the reward.
  const reward = /^25$/;
  await shown(page, reward);
  await startSolving(page);
  await shown(page, reward);

  await page.getByLabel('Entry 1').click();
  await page.keyboard.type('pericardi');
  await page.getByRole('option', { name: 'Pericarditis' }).click();
  // Typed without a further press, so choosing the option must have moved the cursor on to the
  // next entry. The line break ends this term.
  await page.keyboard.type('K <3.5\n');
  // A double press may reveal one finding only: after the reload the third is still offered, and
  // its text is absent.
  await button(page, 'Reveal 2nd finding (3 total)').dblclick();
  await shown(page, 'He had a cold last week.');
  // Left without Enter, as an entry that was not ended has to survive the reload too.
  await page.getByLabel('Entry 3').fill('Reflux');

  await reloadAfterPause(page);
  await button(page, 'Reveal 3rd finding (3 total)').waitFor();
  expect(await terms(page)).toEqual(['Pericarditis', 'K <3.5', 'Reflux']);
  expect(await page.getByText('There is a rub.').count()).toBe(0);
  await button(page, 'Reveal 3rd finding (3 total)').click();
  await explanation(page).fill('Positional pain and a rub.');

  await reloadAfterPause(page);
  expect(await explanation(page).inputValue()).toBe('Positional pain and a rub.');
  await button(page, 'Submit').click();
  await shown(page, '2 of 2. What do you give?');
  // The terms are now the options of the second question, and nothing of the first answer is among
  // them.
  expect(await terms(page)).toEqual(['Colchicine', 'Heparin']);

  // Reloaded between two answers: the second question has to come back, and not the first.
  await reloadAfterPause(page);
  await page.getByRole('checkbox', { name: 'Colchicine' }).click();
  await button(page, 'Submit').click();
  await shown(page, 'Your scores');
  await shown(page, 'Collective synthesis');
  await button(page, 'Skip').click();
  await button(page, 'Solve another case').waitFor();
  if (viewport === DESK) await shown(page, '1 solver');
});

test('a case that could not be loaded says so, and opens when it is tried again', async () => {
  const { isrl } = await control('cases', CHEST_PAIN);
  const page = await signIn();
  // Repeated many times, so that no call of the app's own slips through before the button is
  // awaited.
  await control('fault', { match: 'GET /api/v1/', errors: [{ title: 'Not now' }], times: 99 });
  await page.evaluate((itemIsrlStr) => device?.navigate('CaseScreen', { itemIsrlStr }), isrl);
  await button(page, 'Try again').waitFor();
  // Replaces the fault by one that matches nothing, so that the next try gets its answer.
  await control('fault', {});
  await button(page, 'Try again').click();
  await shown(page, 'IMPACT');
});

test('a new case that could not be loaded is not made a second time', async () => {
  const page = await signIn();
  let made = 0;
  page.on('request', (call) => {
    // The exact path counts only the making of a case; calls to addresses below it, and a query,
    // make no difference.
    if (call.method() === 'POST' && new URL(call.url()).pathname === '/api/v1/') made += 1;
  });
  await control('fault', { match: 'GET /api/v1/context/', errors: [{ title: 'Not now' }] });
  await page.evaluate(() => device?.navigate('CaseScreen', { createNewItem: true }));
  await button(page, 'Try again').click();
  await page.getByPlaceholder('Start new message thread').waitFor();
  // Counted once the thread is open, when a second creation by the new try would have shown.
  expect(made).toBe(1);
});

test('an open case that could not be joined says so, and opens when it is tried again', async () => {
  const { hash } = await control('cases', { ...CHEST_PAIN, item_type: 'CC', status: 'O' });
  const page = await signIn();
  await control('fault', { match: 'POST /api/v1/128/', errors: [{ title: 'Not now' }] });
  await openLink(page, `/o/${hash}`);
  await shown(page, 'Not now');
  // Closing the message leaves the case unjoined, and the screen behind it still offers another
  // try.
  await button(page, 'Okay').click();
  await button(page, 'Try again').click();
  await shown(page, 'There is a rub.');
});

test('a case whose loading hangs opens at the second try', async () => {
  const { uuid, isrl } = await control('cases', CHEST_PAIN);
  const page = await signIn();
  const open = () =>
    page.evaluate((itemIsrlStr) => device?.navigate('CaseScreen', { itemIsrlStr }), isrl as string);
  await control('fault', { match: `GET /api/v1/128/${uuid}`, hang: true });
  // Listening starts before the case is opened. The test goes back only when the call is out, so
  // that the second opening meets one that is still pending.
  const hanging = page.waitForRequest((request) => request.url().includes(uuid));
  await open();
  await hanging;
  await button(page, 'Back').click();
  await isHome(page);
  await open();
  await shown(page, 'IMPACT');
  // A browser that has the second call stand behind the first sends it after 20 s, however fast the machine is.
  const waits = await page.evaluate(
    (id) =>
      (performance.getEntriesByType('resource') as PerformanceResourceTiming[])
        .filter(({ name }) => name.includes(id))
        .map(({ startTime, requestStart }) => requestStart - startTime),
    uuid as string,
  );
  // The time between asking for a resource and sending the request, in milliseconds. The limit
  // lies below the 20 s of a queued call, with room for a slow machine.
  expect(Math.max(...waits)).toBeLessThan(15_000);
});

/**
 * With a single finding and a single question, the first Submit already ends the case.
 */
const ONE_STEP = { findings: ['There is a rub.'], questions: [CHEST_PAIN.questions[0]] };

test('a refused finish brings the answer back; a slow one does not', async () => {
  const { page, isrl } = await start(ONE_STEP);
  // The fault names this case, so that no other call is hit.
  const finish = `POST /api/v1/context/${isrl}/finalize`;
  await typeFirstAnswer(page, 'Pericarditis');
  await explanation(page).fill('A rub.');
  await control('fault', { match: finish, errors: [{ level: 'error' }] });
  await button(page, 'Submit').click();
  await shown(page, 'Unable to submit solve');
  await button(page, 'Okay').click();
  await explanation(page).waitFor();
  // Both parts of the answer have to come back, the term and its explanation.
  expect([await terms(page), await explanation(page).inputValue()]).toEqual([['Pericarditis'], 'A rub.']);

  // The same call now gets no answer at all, and the summary has to come regardless.
  await control('fault', { match: finish, hang: true });
  await button(page, 'Submit').click();
  await button(page, 'Skip').click();
  await button(page, 'Solve another case').waitFor();
});

test('an answer that is on its way as the page is loaded anew arrives all the same', async () => {
  const { page } = await start(ONE_STEP);
  await typeFirstAnswer(page, 'Pericarditis');
  await control('fault', { match: 'POST /api/v1/question_insight/', hang: true });
  const sent = page.waitForRequest(/\/question_insight\//);
  await button(page, 'Submit').click();
  // The page is replaced only once the call is out. As that call hangs, the page had no answer to
  // it when it went.
  await sent;
  await reload(page);
  await shown(page, 'Your scores');
});

test('a case that was solved on another device asks for no answer any more', async () => {
  const { page, hash } = await start(ONE_STEP);
  // A second login of the same member plays the other device. It need not press Start, as the
  // first page has done so for this case.
  const other = await signIn();
  await openLink(other, `/o/${hash}`);
  await typeFirstAnswer(other, 'Pericarditis');
  await button(other, 'Submit').click();
  await shown(other, 'Your scores');
  // The log shows that a refresh has reached the service, even when its answer never comes.
  const reads = async () =>
    (await control('log')).filter(({ path }: { path?: string }) => path?.endsWith('/item_structure')).length;
  const before = await reads();
  await control('fault', { match: 'GET /api/v1/128/', hang: true });
  await button(page, 'Refresh').click();
  await expect.poll(reads).toBeGreaterThan(before);
  // Nobody has to wait for a call that hangs.
  await button(page, 'Refresh').click();
  // The second refresh has to bring the result while the first one is still hanging.
  await button(page, 'Solve another case').waitFor();
});

test('a case of a pack counts for it, also after a reload, and its credit is redeemed once', async () => {
  await control('cases', { ...CHEST_PAIN, ...ONE_STEP, pack: 'Hearts', givesCme: true, members: [[7, 'S']] });
  const page = await signIn();
  await page.getByRole('tab', { name: 'Training' }).click();
  for (const text of ['Hearts', CHEST_PAIN.title])
    await page.getByText(text, { exact: true }).filter({ visible: true }).first().click();
  // Waits for the case's address, as the reload would otherwise load an earlier place.
  await page.waitForURL(/\/case\//);
  await reload(page);
  await button(page, 'Solve').click();
  // Set after the reload, in the page that goes on to show the credit.
  await page.evaluate('device.setFlags({ CME: true })');
  await typeFirstAnswer(page, 'Pericarditis');
  await button(page, 'Submit').click();
  await shown(page, '100% complete');

  let redemptions = 0;
  page.on('request', (call) => {
    if (call.method() === 'POST' && call.url().includes('/cme_credit/')) redemptions += 1;
  });
  await button(page, 'Redeem').click();
  // A double press must not spend twice; the count at the end has to be 1.
  await page.getByRole('button', { name: /^Spend/ }).dblclick();
  await shown(page, 'Email my CME certificate');
  await button(page, 'Return to pack').click();
  await shown(page, '1 of 1 CASE COMPLETED');
  expect(redemptions).toBe(1);
});

test('whoever solves from a pack is led back to it when the only question is taken back, and comes back when it is worded anew', async () => {
  const { isrl } = await control('cases', {
    ...CHEST_PAIN,
    ...ONE_STEP,
    pack: 'Hearts',
    members: [[7, 'S']],
  });
  // Another user signs in through the service alone. The token lets the test reword the question
  // without a second page.
  const { auth_token } = await control('users', { id: 43, sign_in: true });
  const headers = { 'auth-token': auth_token, 'content-type': 'application/json' };
  const { result } = await (await fetch(address(`/api/v1/context/${isrl}/`), { headers })).json();
  const page = await signIn();
  // Changes the title behind the page's back, then refreshes so that the page learns of it. An
  // empty title takes the question back.
  const word = async (title: string) => {
    const body = JSON.stringify({ question_dict: { title } });
    const path = `/api/v1/question/${result.question_insights[0].question_id}/`;
    await fetch(address(path), { method: 'PUT', headers, body });
    await button(page, 'Refresh').click();
  };
  // Opened as if from the pack, which is what makes the way back lead there.
  await page.evaluate(
    (itemIsrlStr) => device?.navigate('CaseScreen', { itemIsrlStr, itemEnterMethod: 'pack' }),
    isrl,
  );
  // The first turn takes the question away before the solving has begun, the second while an
  // answer is awaited. Pressing Solve at the end of the first turn leads to the state that the
  // second one needs.
  for (const [next, title] of [
    ['Solve', 'What is it?'],
    ['Submit', 'And now?'],
  ] as const) {
    await button(page, next).waitFor();
    await word('');
    await button(page, 'Return to pack').waitFor();
    // A question that was taken back is no completed case, so the way to the pack must come
    // without that message.
    expect(await page.getByText('Case completed!').count()).toBe(0);
    await word(title);
    await button(page, next).waitFor();
    if (next === 'Solve') await button(page, next).click();
  }
});

test('after a partner’s survey the correct answer is in view', async () => {
  const { hash } = await control('cases', { ...CHEST_PAIN, ...ONE_STEP, pack: 'Zenlo study' });
  // A small window, in which the answer is in view only if the page has scrolled to it.
  const page = await signIn({ width: 320, height: 568 });
  await openLink(page, `/o/${hash}`);
  await button(page, 'Okay').click();
  await startSolving(page);
  await typeFirstAnswer(page, 'Pericarditis');
  await button(page, 'Submit').click();
  await page.frameLocator('iframe').getByText('your 1 answer').waitFor();
  await goBack(page);
  const heading = page.getByRole('heading', { name: 'The correct answer is:' });
  // Polled, as the heading moves while the page scrolls. Its upper edge has to end in the top 200
  // of the window's 568 pixels.
  await expect.poll(async () => (await heading.boundingBox())?.y).toBeLessThan(200);
});

test('a partner’s survey on another site opens in a tab of its own, beside the correct answer', async () => {
  const { hash } = await control('cases', { ...CHEST_PAIN, ...ONE_STEP, pack: 'Zenlo study' });
  const page = await signIn(DESK);
  // Set on the context, since the survey opens in another page, which a route of this page would
  // not cover.
  await page.context().route('http://others.example/**', (route) => route.fulfill({ body: 'Survey' }));
  // Lets the real answer through and changes only the survey's address in it, so that the survey
  // appears to lie on another site.
  await page.route('**/v1/pack?*', async (route) => {
    const response = await route.fetch();
    const text = await response.text();
    const body = text.replaceAll(address('/partner/survey'), 'http://others.example/survey');
    await route.fulfill({ response, body });
  });
  await openLink(page, `/o/${hash}`);
  await button(page, 'Okay').click();
  await startSolving(page);
  await typeFirstAnswer(page, 'Pericarditis');
  // Awaited from before the press, as the tab may open at once.
  const opening = page.waitForEvent('popup');
  await button(page, 'Submit').click();
  await shown(await opening, 'Survey');
  await page.getByRole('heading', { name: 'The correct answer is:' }).waitFor();
});

const ASKED = { title: 'What would you tell him?', answers: [{ by: 40, terms: ['Rest for a week'] }] };

test('a community case shows its question, and takes a reply to the collective’s answer', async () => {
  const questions = [{ ...ASKED, isFreeText: true, synthesis: 'Most advise rest.' }];
  const { page, isrl } = await start({ item_type: 'CC', daysAgo: 1, questions });
  for (const text of [ASKED.title, 'Most advise rest.']) await shown(page, text);
  const reply = page.getByPlaceholder('Please respond with your thoughts on the above...');
  await reply.fill('No sport either');
  // Three words are typed and seven are missing, so ten are needed. The next text has eleven.
  await shown(page, '7 words min remaining');
  await reply.fill('No sport either until the markers have been normal for weeks');
  // Holds the end of the solving back, so that the chat can be seen before the responses of others
  // are in it.
  await control('fault', { match: `POST /api/v1/context/${isrl}/finalize`, hold: true });
  await button(page, 'Submit').click();
  // The chat opens at once, and has yet to tell what others think.
  await shown(page, 'Hide responses');
  await control('release', {});
  for (const text of ['Rest for a week', 'Most advise rest.']) await shown(page, text);
});

test('an invited solver who passes reads the responses, can report one, and is offered nothing any more', async () => {
  const made = await control('cases', {
    ...CHEST_PAIN,
    item_type: 'CC',
    panelSize: 2,
    members: [[7, 'S']],
    questions: [ASKED],
  });
  const page = await signIn();
  // One answer was given in advance, for a panel of two.
  await shown(page, '1 of 2 responses');
  await openLink(page, `/o/${made.hash}`);
  await shown(page, 'IMPACT');
  await button(page, 'View responses').click();
  await shown(page, 'Rest for a week');
  // Narrows the search to the row of this response, as other rows may have a menu of the same
  // name.
  const response = page.getByTestId('ChatRow').filter({ hasText: 'Rest for a week' });
  await response.getByRole('button', { name: 'More actions' }).click();
  await page.getByRole('menuitem', { name: 'Report' }).click();
  await page.getByRole('radio', { name: 'Harmful' }).click();
  await button(page, 'Continue').click();
  await page.getByRole('textbox', { name: /^Provide further info/ }).fill('He had a stroke');
  await button(page, 'Submit report').click();
  // Exactly one report with one subject is expected. The line after the poll makes sure that this
  // is the response, and not the case as a whole.
  const report = { about: [expect.any(String)], explanation: 'He had a stroke' };
  await expect.poll(() => control('reports')).toMatchObject([report]);
  expect((await control('reports'))[0].about).not.toEqual([made.isrl]);
  await button(page, 'Submit report').waitFor({ state: 'hidden' });
  await button(page, 'Back').click();
  await button(page, 'Respond').waitFor();
});

test('terms are dragged into order and swiped away', async () => {
  const { page } = await start();
  await page.getByLabel('Entry 1').click();
  await page.keyboard.type('One\nTwo\nThree\n');
  const pull = async (name: string, dx: number, dy: number) => {
    const handle = page.getByLabel(name);
    // Hovering scrolls the handle into view, so its place is measured only afterwards.
    await handle.hover();
    const { x = 0, y = 0 } = (await handle.boundingBox()) ?? {};
    await drag(page, x, y, dx, dy);
  };
  // Far enough down to pass both other terms, so One ends up last. The small step sideways must
  // not count as a swipe.
  await pull('Position of One', 15, 90);
  await expect.poll(() => terms(page)).toEqual(['Two', 'Three', 'One']);
  // Mostly sideways, and to the left: this removes the term instead of moving it.
  await pull('Edit Three', -300, 5);
  await expect.poll(() => terms(page)).toEqual(['Two', 'One']);
  await page.getByLabel('Delete Two').press('Enter');
  // After a deletion by the keyboard the focus has to move to the term that is left, and not fall
  // back to the body.
  await page.locator(':focus:not(body)').getByText('One').waitFor();
});

/**
 * The few fields of React's internal nodes that are read below. `alternate` is the same node in
 * the other of the two trees between which React switches.
 */
interface Fiber {
  flags: number;
  child: Fiber | null;
  sibling: Fiber | null;
  alternate: Fiber | null;
  stateNode: unknown;
}

/** Runs in the page, as React's tools do: notes of each component that is drawn whether it lies in the notch. */
const watchDrawing = () => {
  const drawn: boolean[] = [];
  // A component has no element of its own, so this goes down the first children until one is
  // found. A component that draws no element gives null, and counts as outside the notch.
  const elementOf = (fiber: Fiber | null): Element | null =>
    fiber && (fiber.stateNode instanceof Element ? fiber.stateNode : elementOf(fiber.child));
  const visit = (first: Fiber | null) => {
    for (let fiber = first; fiber; fiber = fiber.sibling) {
      // React sets the lowest bit on a component that did work in this rendering.
      const hasWorked = fiber.flags & 1;
      if (hasWorked) drawn.push(Boolean(elementOf(fiber)?.closest('[data-testid=Notch]')));
      // The same child as in the other tree means that React skipped everything below. Going in
      // would find marks left from an earlier rendering. On the first drawing there is no other
      // tree, and all is visited.
      if (fiber.child !== fiber.alternate?.child) visit(fiber.child);
    }
  };
  const onCommitFiberRoot = (_: number, root: { current: Fiber }) => visit(root.current);
  // React looks for this hook while it loads, and calls it after each commit. `drawn` goes onto
  // the window too, so that the test can read and empty it.
  Object.assign(window, {
    drawn,
    __REACT_DEVTOOLS_GLOBAL_HOOK__: { supportsFiber: true, inject: () => 1, onCommitFiberRoot },
  });
};

test('a tick of the countdown draws the notch and nothing else', async () => {
  const { page } = await start({ offer: { amount: 25, time_to_fulfill: 55 } });
  // Only runs in documents loaded from now on, before their own scripts, hence the reload.
  await page.addInitScript(watchDrawing);
  await reload(page);
  const duringNextTick = async () => {
    const before = await page.getByRole('timer').textContent();
    // Emptied in place, as the hook keeps writing to this same array; a new one would stay empty.
    await page.evaluate('drawn.length = 0');
    await page
      .getByRole('timer')
      .filter({ hasNotText: before ?? '' })
      .waitFor();
    // Reduced to the distinct values: [true] means that all drawn components lay in the notch, a
    // false among them that something else was drawn, and an empty list that nothing was.
    return [...new Set((await page.evaluate('drawn')) as boolean[])];
  };
  // The first ticks may fall together with answers to the entry's calls.
  await expect.poll(duringNextTick).toEqual([true]);
});
