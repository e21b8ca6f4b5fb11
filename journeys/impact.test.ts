/*
 * Drives the app through orders of experts, card purchases, the figures and ranking, and a weekly
 * goal, and compares what the page shows with what the service logged. The tests set balances,
 * cases and faults through control, act in the page, and then read the log back, often through
 * called and posted. Requests are made to fail, hang or repeat, and the number of logged calls
 * tells whether something was sent once or twice. A fault has to be set before the step that sets
 * off the request it is meant for.
 */
import type { BrowserContextOptions, Page } from 'playwright-core';
import { address, control } from './app';
import { seriousFaults } from './axe';
import { button, isHome, logIn, MEMBER, openLink, pressAfterScrolling, reload, shown } from './signIn';

interface Call {
  method?: string;
  path?: string;
  headers: Record<string, string>;
}

/**
 * The end of the path is compared, so '/order' also finds calls to '/impact/order'. The calls keep
 * the order of the log, and the array is empty when none match.
 */
const called = async (by: string, end: string): Promise<Call[]> =>
  (await control('log')).filter(({ method, path }: Call) => method === by && path?.endsWith(end));
const posted = (end: string) => called('POST', end);

const signedIn = async (options?: BrowserContextOptions) => {
  const page = await logIn(MEMBER, '/', options);
  await isHome(page);
  return page;
};

const fillInCard = async (page: Page) => {
  await page.getByLabel('Card number').fill('4242424242424242');
  await page.getByLabel('MM/YY').fill('1299');
  await page.getByLabel('CVC').fill('123');
};

const openPurchase = async (page: Page) => {
  await page.getByRole('tab', { name: /Profile/ }).click();
  await page.getByRole('button', { name: /purchase/i }).click();
};

/** One of the member's own, in which an AI has been asked, after whatever else was said. */
const openAskedCase = async (page: Page, status = 'DR', ...said: string[]) => {
  const fields = { title: 'Fever after a trip', item_type: 'CC', creator_id: 7, questions: [] };
  const { chat_uuid, isrl } = await control('cases', { ...fields, status });
  // The token lets this process post to the chat as member 7, without going through the page.
  const { auth_token } = await control('users', { id: 7, sign_in: true });
  const title = 'What is the likeliest cause of this fever?';
  const data = { question: { title }, order: { expected_price: 2, num_machines_desired: 1 } };
  const instruction_messages = [{ instruction_type: 'SHOW_QUESTION', data }];
  // The messages are sent one after another, so that whatever is in said comes before the
  // question. Each gets a fresh client_generated_id.
  for (const message of [...said.map((message) => ({ message })), { message: title, instruction_messages }])
    await fetch(address(`/api/v2/${chat_uuid}/messages?`), {
      method: 'POST',
      headers: { 'Auth-Token': auth_token },
      body: JSON.stringify({ data: { client_generated_id: crypto.randomUUID(), ...message } }),
    });
  // The callback runs in the page, where isrl would be unknown, so it is passed as an argument.
  // The function is returned so that a test can open the same case again later.
  const open = () =>
    page.evaluate((itemIsrlStr) => device?.navigate('CaseScreen', { itemIsrlStr }), isrl as string);
  await open();
  return open;
};

test.each([
  ['one pane', { width: 390, height: 844 }],
  ['two panes', { width: 1280, height: 800 }],
])(
  'in %s experts are ordered with the shortfall paid by card, once, and they answer',
  async (_, viewport) => {
    const page = await signedIn({ viewport });
    // Without them, the form would begin with a lower offer.
    await expect.poll(() => called('GET', '/order/pricing')).not.toEqual([]);
    await openAskedCase(page, 'DR', 'He is a friend of mine.');
    const form = page.getByRole('dialog', { name: 'Request experts' });
    const post = () => form.getByRole('button', { name: 'Post' }).click();
    const answer = (name: string) => page.getByRole('alertdialog').getByRole('button', { name }).click();

    // What else was said is shared only by whoever agrees, and an order that is refused can be made later.
    await control('impact', { user_id: 7, net: 500 });
    // The 500 set above cover this order, whose expected price is 135, so no card form comes
    // between and the refusal is the one set here.
    await control('fault', { match: 'POST /market', errors: [{ title: 'Closed' }] });
    await button(page, 'Request experts').click();
    await post();
    await answer('Cancel');
    expect(await posted('/order')).toEqual([]);
    await post();
    await answer('Post');
    await shown(page, 'Closed');
    await form.getByRole('button', { name: 'Cancel' }).click();

    // With 30 left and two experts at 90, there are 60 short. That is the $6 on the card button
    // and the '6.00' in the log.
    await control('impact', { user_id: 7, net: 30 });
    await button(page, 'Request experts').click();

    // By mouse to one expert, by keyboard on to two.
    const slider = page.getByRole('slider');
    await slider.click({ position: { x: 10, y: 10 } });
    await shown(page, 'Outperforms 80% of all experts!');
    await slider.press('ArrowRight');
    await shown(page, '2 experts');
    expect(await seriousFaults(page)).toEqual([]);

    // In a low window the form scrolls, but what Post costs, and who will read, stays in sight.
    await page.setViewportSize({ ...viewport, height: 480 });
    await page.getByPlaceholder('Enter item title').click();
    for (const words of ['Total Impact:', 'Once posted, everybody can read this conversation.']) {
      // Takes the point 5 pixels inside the label's corner and asks which element is topmost
      // there. It has to be the label or something within it, so a label that is covered fails.
      // One that is scrolled out of the window gives null, and contains(null) is false.
      const isInSight = () =>
        page.getByText(words).evaluate((label) => {
          const { x, y } = label.getBoundingClientRect();
          return label.contains(document.elementFromPoint(x + 5, y + 5));
        });
      await expect.poll(isInSight).toBe(true);
    }
    // A finger that begins on the slider scrolls it, too, and orders no more experts.
    await slider.hover();
    const { x = 0, y = 0, width = 0 } = (await slider.boundingBox()) ?? {};
    const finger = await page.context().newCDPSession(page);
    // The finger goes down near the right end of the slider and then moves up by 40 and 80 pixels.
    // touchEnd has no distance, so its list of points is empty, as a lifted finger needs. Had the
    // slider taken the touch as a choice, the number would no longer be 2 and the last order
    // checked below would differ.
    for (const [type, ...way] of [
      ['touchStart', 0],
      ['touchMove', 40],
      ['touchMove', 80],
      ['touchEnd'],
    ] as const) {
      const touchPoints = way.map((up) => ({ x: x + width - 25, y: y + 10 - up }));
      await finger.send('Input.dispatchTouchEvent', { type, touchPoints });
    }
    await expect.poll(async () => (await slider.boundingBox())?.y).toBeLessThan(y);
    await post();
    await answer('Post');

    await fillInCard(page);
    expect(await seriousFaults(page)).toEqual([]);
    await button(page, 'Confirm ($6)').dblclick();
    await shown(page, 'Hanna Sorel');

    // In order of arrival these are the refused order at 135, the purchase of the missing 60, and
    // the order for two experts at 90. The purchase is listed because its path ends in '/order',
    // too. toMatchObject also compares the length of the array, so a second payment from the
    // double click would fail here.
    expect(await posted('/order')).toMatchObject([
      { body: { order_parameters: { expected_price: 135 } } },
      { body: { amount: 60, expected_price: '6.00' } },
      { body: { order_parameters: { expected_price: 90, num_fulfilled_offers_requested: 2 } } },
    ]);
    // Two neighbouring groups of the number, with or without a space between them, would mean that
    // the card number had reached the service. The last four digits alone are let through.
    expect(JSON.stringify(await control('log'))).not.toMatch(/4242 ?4242/);

    // Neither that question nor a gift lies over the field in which an answer to them is written.
    const question = page.getByText('Were any of the insights helpful to you?');
    await question.waitFor();
    const expert = page.getByTestId('ChatRow').filter({ hasText: 'Hanna Sorel' });
    // In the low window it may lie above those that are drawn.
    await page.mouse.move(viewport.width - 200, 200);
    // Each try turns the wheel 100 pixels up and looks again, since a row that is not drawn yet
    // cannot be scrolled to by its locator.
    await expect.poll(() => page.mouse.wheel(0, -100).then(() => expert.isVisible())).toBe(true);
    await expert.getByRole('button', { name: 'Gift' }).press('Enter');
    // Waits until the focus is on something that holds the radio buttons. The choice of a gift is
    // then known to be open, so its disappearance after Reply means something.
    await page
      .locator(':focus')
      .filter({ has: page.getByRole('radio', { name: '5' }) })
      .waitFor();
    await expert.getByRole('button', { name: 'Reply' }).press('Enter');
    await button(page, 'Gift!').waitFor({ state: 'hidden' });
    expect(await question.filter({ visible: true }).count()).toBe(0);
  },
);

test('a question of a published case gets a case of its own, which takes nobody away from what they went on to', async () => {
  const page = await signedIn();
  const openAgain = await openAskedCase(page, 'APPR');
  await control('impact', { user_id: 7, net: 500 });
  await button(page, 'Request experts').click();
  // Holding the answer leaves time to go back home while the order is still under way. It is
  // released once home is shown.
  await control('fault', { match: 'POST /market', hold: true });
  for (const name of ['Post', 'Okay']) await button(page, name).click();
  await expect.poll(() => posted('/order')).toHaveLength(1);
  await button(page, 'Back').click();
  await isHome(page);
  await control('release', {});
  // The way to the new case is sent right before that would open.
  await expect.poll(() => posted('/messages')).toHaveLength(2);

  await openAgain();
  await button(page, 'View expert discussion').waitFor();
  await button(page, 'Request experts').waitFor({ state: 'hidden' });
  await button(page, 'Back').click();
  await isHome(page);
});

test('a purchase whose answer is lost, and which the browser sends again by itself, is told as made', async () => {
  const page = await signedIn();
  await control('impact', { user_id: 7, net: 30 });
  await openPurchase(page);
  await fillInCard(page);
  // Whether the browser does so depends on the age of the connection.
  await page.route('**/impact/order*', (call) => call.fetch().then(() => call.continue()));
  await button(page, 'Confirm ($10)').click();
  await shown(page, /Your Impact purchase was successful.*130/);
  // The route sends the purchase to the service, drops the answer and lets the request go out
  // again, so one press makes two posts. The total of 130, and not 230, shows that the 100 were
  // credited once.
  expect(await posted('/impact/order')).toHaveLength(2);
});

test('a purchase that hangs is paid once, although the app is started anew before it is tried again', async () => {
  const page = await signedIn();
  await control('impact', { user_id: 7, net: 30 });
  await openPurchase(page);
  await fillInCard(page);
  // Its answer is lost for good: a browser would ask again by itself over a connection that broke.
  await page.route('**/impact/order*', (call) => void call.fetch(), { times: 1 });
  // The route above sends this request on but does not settle it, so the page goes on waiting. Its
  // `times: 1` leaves later purchases alone.
  await button(page, 'Confirm ($10)').click();
  // The service must have the purchase before the reload, or there would be no earlier one to find
  // afterwards.
  await expect.poll(async () => (await posted('/impact/order')).length).toBe(1);
  await reload(page);
  await isHome(page);
  await openPurchase(page);
  await shown(page, 'VISA: **** **** **** 4242');
  await shown(page, '130');
  await button(page, 'Confirm ($10)').click();
  // The 130 are the 30 set at the start and the 100 of the purchase that hung, and they were shown
  // before this press. The count of one post below shows that the press sent no second purchase.
  await shown(page, /Your earlier purchase went through.*130/);
  expect(await posted('/impact/order')).toHaveLength(1);
});

test('the Impact tab tells the figures in words, and always shows where the member stands', async () => {
  const { earned } = await control('impact', { user_id: 7, net: -120 });
  const errors = [{ title: 'Not now' }];
  // The launch asks for them as well as the tab, and may come later.
  await control('fault', { match: 'GET /economy/api/v2/impact/agent/summary', errors, times: 2 });
  const page = await signedIn();
  await page.getByRole('tab', { name: /Impact/ }).click();
  await shown(page, /\(me\)$/);
  await shown(page, 'This could not be loaded.');
  await button(page, 'Try again').click();
  const chart = page.getByRole('img', { name: /Impact over the last 52 weeks/ });
  await chart.waitFor();
  await shown(page, earned.toLocaleString('en-US'));
  expect(await seriousFaults(page)).toEqual([]);

  const rows = page.getByRole('tabpanel').getByRole('button', { name: /^\d+\./ });
  for (const name of ['THIS MONTH', 'ALL TIME']) {
    await page.getByRole('tab', { name }).click();
    await page.getByRole('tab', { name, selected: true }).waitFor();
  }
  await pressAfterScrolling(button(page, 'Show more'));
  await rows.nth(9).waitFor();
  // On the way up the tabs come back.
  await chart.scrollIntoViewIfNeeded();
  const { sum } = await control('impact', { user_id: 7, net: 4000 });
  await page.getByRole('tab', { name: /Profile/ }).click();
  await shown(page, '4,000');
  await page.getByRole('tab', { name: /Impact/ }).click();
  await rows.filter({ hasText: sum.toLocaleString('en-US') }).waitFor();
  // The ranking came anew by itself, and is as long as before.
  await rows.nth(9).waitFor();
});

/** The seed has none in a week that has only just begun. */
const bookThisWeek = () => control('impact', { user_id: 7, net: 4000 });

test('the figures, ranking, counts and transactions that hang on one visit, or change after it, are there on the next', async () => {
  await bookThisWeek();
  // A high number of times makes repeated attempts hang as well, so that a retry cannot fill in
  // the figures during the first visit.
  const hang = (match: string) => control('fault', { match, hang: true, times: 99 });
  await hang('GET /economy');
  const page = await signedIn();
  const tab = (name: RegExp) => page.getByRole('tab', { name }).click();
  await tab(/Impact/);
  await shown(page, 'Community leaderboard');
  await tab(/Home/);
  await control('fault', {});
  await tab(/Impact/);
  await page.getByRole('img', { name: /Impact over the last 52 weeks/ }).waitFor();
  await shown(page, /\(me\)$/);

  await hang('GET /market/api/v1/agent');
  await hang('GET /economy/api/v1/transaction');
  await tab(/Profile/);
  await shown(page, 'Loading...');
  await control('fault', {});
  await tab(/Home/);
  await tab(/Profile/);
  await shown(page, 'Show transactions');
  await page.getByRole('button', { name: /^\d+ Helped/ }).waitFor();

  // parseInt reads the digits at the front and stops at the word, so "3 Created" gives 3. After
  // one more case the button must then say "4 Created".
  const count = Number.parseInt(await page.getByRole('button', { name: /Created$/ }).innerText(), 10);
  await control('cases', { title: 'Fever', creator_id: 7 });
  await control('impact', { user_id: 12, net: 9000 });
  await tab(/Impact/);
  // The `s` flag lets the dot match line breaks, which may stand between the rank and the name.
  await page.getByRole('button', { name: /^1\..*Samuel Ortega/s }).waitFor();
  await control('impact', { user_id: 7, net: 5000 });
  await tab(/Profile/);
  await shown(page, '5,000');
  await page.getByRole('button', { name: `${count + 1} Created` }).waitFor();
  await control('impact', { user_id: 7, net: 6000 });
  // No tab is pressed here, so the change of the app's state alone has to bring the new balance.
  await page.evaluate(() => device?.setAppState('active'));
  await shown(page, '6,000');
});

test('a weekly goal is dragged, saved, and there when the dialog opens again', async () => {
  const page = await signedIn();
  const { hash } = await control('cases', { title: 'A hot toe', questions: [{ title: 'Diagnosis?' }] });
  await openLink(page, `/o/${hash}`);
  const open = (card: RegExp) => page.getByRole('button', { name: card }).click();
  await open(/set your weekly/i);
  const slider = page.getByRole('dialog').getByRole('slider');
  await slider.hover();
  await page.mouse.down();
  // The steps send moves in between, so that the slider sees a drag and not a single jump.
  await page.mouse.move(389, 100, { steps: 4 });
  await page.mouse.up();
  await expect.poll(() => slider.getAttribute('aria-valuenow')).toBe('7');
  expect(await seriousFaults(page)).toEqual([]);
  await page.getByRole('checkbox').uncheck();
  await button(page, 'Save goal').click();
  await slider.waitFor({ state: 'detached' });
  await expect.poll(async () => JSON.stringify(await control('log'))).toContain('create_goal_definition');

  // The slider starts from what is stored when the dialog opens; "Cancel" shows that the service's answer is.
  await open(/7 cases/i);
  await button(page, 'Cancel').click();
  await slider.waitFor({ state: 'detached' });
  await open(/7 cases/i);
  expect(await slider.getAttribute('aria-valuenow')).toBe('7');
});

test('a week whose transactions could not be fetched is not called empty, and is fetched by a press', async () => {
  await bookThisWeek();
  const page = await signedIn();
  // fulfill answers with status 200 unless told otherwise, so the failure stands in the body
  // alone. Code that looked just at the status would take the week for an empty one.
  await page.route(/\/transaction\/agent\//, (route) =>
    route.fulfill({ json: { errors: [{ code: 'DOWN' }] } }),
  );
  // The wait begins before the press, because one begun after it could miss a quick response.
  const refused = page.waitForResponse(/\/transaction\/agent\//);
  await page.getByRole('tab', { name: /Profile/ }).click();
  await refused;
  await shown(page, 'Show transactions');
  await page.unrouteAll();
  await pressAfterScrolling(button(page, 'Show transactions'));
  await shown(page, 'My Transactions');
});
