/*
 * These tests play whole journeys in a browser against a service that they steer through control:
 * it makes cases and users, delays or releases requests, and hands out a log of the calls that it
 * received. A test makes its case first, logs somebody in at the link built from the case's hash,
 * and then presses and types as a person would. What the screen cannot show is read from the log,
 * mostly by polling, because a request may arrive long after the press that caused it. Small
 * helpers hold the steps that several journeys share, such as opening a menu entry or leaving a
 * case.
 */
import type { Page } from 'playwright-core';
import { address, control } from './app';
import { button, glimpsed, goBack, isAtCase, isHome, logIn, MEMBER, openLink, reload, shown } from './signIn';

const COLLEAGUE = '2015550112';

/**
 * The given fields are spread last and so win over the defaults: with status 'PUB' and creator_id
 * 43 the same helper makes a published case that belongs to somebody other than the member with id
 * 7. The tests build their links from the hash in the answer.
 */
const makeDraft = (fields?: object) =>
  control('cases', {
    title: 'Fever',
    item_type: 'CC',
    status: 'DR',
    creator_id: 7,
    findings: ['Five days of it.'],
    ...fields,
  });

const choose = (page: Page, entry: string) => page.getByRole('menuitem', { name: entry }).click();

const fromMenu = async (page: Page, entry: string) => {
  await button(page, 'More options').first().click();
  await choose(page, entry);
};

/**
 * The text is searched in the body as JSON.stringify writes it, so it needs the quotes and must
 * have no space after a colon, as in '"role":"M"}]'. Path and text must occur in the same call;
 * the path may be just a part of the real one.
 */
const hasSent = (path: string, text: string) =>
  expect
    .poll(async () => {
      const calls: { path?: string; body?: unknown }[] = await control('log');
      return calls.some((call) => call.path?.includes(path) && JSON.stringify(call.body).includes(text));
    })
    .toBe(true);

test('what is typed into the editor is there after going back in the middle of it', async () => {
  const { hash } = await makeDraft();
  const page = await logIn(MEMBER, `/o/${hash}`);
  await fromMenu(page, 'Edit item details');
  await page.getByLabel('Title').last().fill('Fever after a swim');

  // From here the first question gets no answer from the service, so its answer choice and the
  // second question are typed while the first is still on its way.
  await control('fault', { match: 'POST /api/v1/context/', hold: true });
  await page.getByPlaceholder('+ Add a question').click();
  await page.keyboard.type('What is the cause?');
  await page.keyboard.press('Enter');
  await page.getByPlaceholder('Add answer choice').click();
  await page.keyboard.type('Lake water');
  await page.getByText('+ Add a question').click();
  await page.keyboard.type('Which test comes first?');
  await goBack(page);
  await isHome(page);
  await control('release', {});
  // The case is opened anew only after the answer choice has reached the service; otherwise the
  // page could load the state from before it.
  await hasSent('/question/', 'Lake water');

  await page.goto(address(`/o/${hash}`));
  await fromMenu(page, 'Edit item details');
  await shown(page, 'Lake water');
  const questions = page.getByLabel('Enter question');
  await expect.poll(() => questions.count()).toBe(2);
  expect(await questions.first().inputValue()).toBe('What is the cause?');
  expect(await questions.last().inputValue()).toBe('Which test comes first?');
  expect(await page.getByLabel('Title').first().inputValue()).toBe('Fever after a swim');
});

test('tags that are entered one after the other on a slow line all stay', async () => {
  const { hash } = await makeDraft();
  const page = await logIn(MEMBER, `/o/${hash}`);
  await fromMenu(page, 'Edit item details');
  // Writes and reads are both held back, so all four tags are entered before a reply to any of
  // them can correct the list on the screen.
  for (const match of ['PUT /', 'POST /', 'GET /api/v1/128'])
    await control('fault', { match, hold: true, times: 50 });
  const field = page.getByPlaceholder('#Tags');
  for (const tag of ['LAKE', 'SWIM', 'ITCH', 'RASH']) {
    await field.fill(tag);
    await page.keyboard.press('Enter');
    // An empty field shows that the tag was taken. Without this wait the next fill could overwrite
    // a tag that was not entered yet.
    await expect.poll(() => field.inputValue()).toBe('');
  }
  await control('release', {});
  // Takes the longest list of tags in any logged call, counting calls without one as 0. If a later
  // request had left out an earlier tag, no list would reach five: the four typed here and the one
  // that the case already had. An empty log yields -Infinity, and the poll simply goes on.
  const longestList = async () => {
    const calls: { body?: { item_setting?: { tag_uuids?: string[] } } }[] = await control('log');
    return Math.max(...calls.map(({ body }) => body?.item_setting?.tag_uuids?.length ?? 0));
  };
  // With the one that tells the kind of case.
  await expect.poll(longestList).toBe(5);
});

test('a copied link lets a colleague in, whose role the creator then changes', async () => {
  await control('users', { id: 12, cvn_pilot_status: 'J' });
  const { hash } = await makeDraft();
  const creator = await logIn(MEMBER, `/o/${hash}?panes=2`, {
    viewport: { width: 1280, height: 800 },
    permissions: ['clipboard-read', 'clipboard-write'],
  });
  // The watch for the message starts before the press and is awaited after it, since the message
  // may be gone again soon.
  const copied = glimpsed(creator, 'Case link copied to clipboard!');
  await fromMenu(creator, 'Copy link');
  await copied;

  // The plain link is tried first and refused. This shows that it is the copied link, read from
  // the creator's clipboard below, that lets the colleague in.
  const colleague = await logIn(COLLEAGUE, `/o/${hash}`);
  await shown(colleague, 'Case permission error');
  await colleague.goto(await creator.evaluate(() => navigator.clipboard.readText()));
  await button(colleague, 'Members').click();
  await shown(colleague, 'your role needs to be manager or higher');

  await reload(creator);
  await button(creator, 'Members').click();
  await button(creator, 'Collaborator').click();
  await choose(creator, 'Manager');
  // And nothing else: the colleague may have hidden their name meanwhile.
  await hasSent('/members', '"role":"M"}]');
  // The colleague's page is asked to refresh in each round, until the new role shows in the
  // 'Contacts' heading that was out of reach before.
  await expect
    .poll(async () => {
      await button(colleague, 'Refresh').click();
      return colleague.getByRole('heading', { name: 'Contacts' }).count();
    })
    .toBe(1);
});

test('whoever removes themselves is out of the case, and not taken in again as its solver', async () => {
  const { hash } = await makeDraft({
    title: 'To be left',
    status: 'PUB',
    creator_id: 43,
    members: [[7, 'M']],
  });
  const page = await logIn(MEMBER, `/o/${hash}`);
  await button(page, 'Members').click();
  await button(page, 'Manager').click();
  // The wait is set up before the press, because a reply that came earlier would be missed. It is
  // awaited before the inbox is looked at, so that the removal is done by then.
  const left = page.waitForResponse((reply) => reply.request().method() === 'DELETE');
  await choose(page, 'Remove');
  await isHome(page);
  await left;
  await page.getByRole('tab', { name: 'Inbox' }).first().click();
  await shown(page, 'Heart team, this week');
  // The locator takes visible elements only, so a title that is still in the page but hidden
  // counts as detached, too.
  await page.getByText('To be left').filter({ visible: true }).waitFor({ state: 'detached' });
  const calls: { path?: string }[] = await control('log');
  expect(calls.filter(({ path }) => path?.endsWith('/join'))).toEqual([]);
});

/**
 * Leaves the report half written and returns its field as a locator, which is looked up anew at
 * each use. A caller can therefore wait for it to be hidden under another case and find it again
 * later.
 */
const beginReport = async (page: Page, text: string) => {
  await fromMenu(page, 'Report');
  await page.getByRole('radio', { name: 'Harmful' }).click();
  await button(page, 'Continue').click();
  const field = page.getByRole('textbox', { name: /^Provide further info/ });
  await field.fill(text);
  return field;
};

/**
 * Works only where the member's own role reads 'Manager', which is why the cases here are made
 * with members [[7, 'M']].
 */
const removeOneself = async (page: Page) => {
  await button(page, 'Members').press('Enter');
  await button(page, 'Manager').click();
  await choose(page, 'Remove');
};

test('whoever removes themselves from a case over a message that they write gets back to the message', async () => {
  const { hash } = await makeDraft({ status: 'PUB', creator_id: 43, members: [[7, 'M']] });
  const page = await logIn();
  await page.getByText('AIs + experts').click();
  const message = page.getByPlaceholder("What's on your mind?");
  await message.fill('Half a question');
  await openLink(page, `/o/${hash}`);
  await isAtCase(page);
  await removeOneself(page);
  await page.waitForURL(/new-item/);
  expect(await message.inputValue()).toBe('Half a question');
});

test('whoever removes themselves from a case does not find it below a message that they wrote there', async () => {
  const { hash } = await makeDraft({ status: 'PUB', creator_id: 43, members: [[7, 'M']] });
  const page = await logIn(MEMBER, `/o/${hash}`);
  await isAtCase(page);
  // The shared text opens a new message above the case, and the link then opens the same case
  // above that message. The case thus stands in the history twice, and removing oneself has to
  // take out both.
  await page.evaluate(() => device?.share([{ text: 'Look at this' }]));
  await page.waitForURL(/new-item/);
  await openLink(page, `/o/${hash}`);
  await isAtCase(page);
  await removeOneself(page);
  await page.waitForURL(/new-item/);
  await button(page, 'Close').click();
  await button(page, 'Okay').click();
  await isHome(page);
});

test('whoever removes themselves from a case over one in which they type gets back to that', async () => {
  // The lower case belongs to the member and stays open to them; the upper one belongs to user 43
  // and is the one that they leave.
  const [below, above] = [await makeDraft(), await makeDraft({ creator_id: 43, members: [[7, 'M']] })];
  const page = await logIn(MEMBER, `/o/${below.hash}`);
  const field = await beginReport(page, 'Too much potassium');
  await openLink(page, `/o/${above.hash}`);
  await field.waitFor({ state: 'hidden' });
  await removeOneself(page);
  await field.waitFor();
  expect(await field.inputValue()).toBe('Too much potassium');
});

test('a double press invites one person, and not the next in the list as well', async () => {
  const { hash } = await makeDraft();
  const page = await logIn(MEMBER, `/o/${hash}`);
  await button(page, 'Members').click();
  await page.getByText('Amara Diallo').last().dblclick();
  await button(page, 'Collaborator').click();
  await choose(page, 'Remove');
  // This holds only when no such button is left, so a second person invited by the double press
  // would make it fail.
  await button(page, 'Collaborator').waitFor({ state: 'detached' });
  await page.locator(':focus:not(body)').waitFor();
});

test.each([
  ['one pane', '', { width: 390, height: 844 }],
  ['two panes', '?panes=2', { width: 1280, height: 800 }],
])(
  'in %s "Request" places no order by a double press, and leads back to the case',
  async (_, query, viewport) => {
    const { hash } = await makeDraft({
      title: 'Fever after a swim',
      questions: [{ title: 'What is the cause?' }],
    });
    const page = await logIn(MEMBER, `/o/${hash}${query}`, { viewport });
    await fromMenu(page, 'Edit item details');
    await page.evaluate(() => device?.setFlags({ ITEM_ORDER_VIA_CREATE_EDIT: true }));
    // The second time the form is loaded already, and comes at once.
    await button(page, 'Request').click();
    await button(page, 'Cancel').click();
    // The delay is the time that the button is held down in each press, in milliseconds. The first
    // opening was cancelled, so this time the form can appear between the two presses, and the
    // second one could land on it.
    await button(page, 'Request').dblclick({ delay: 60 });
    // A press near the left end of the slider chooses its lowest number, which the order must then
    // carry as 1.
    await page.getByRole('slider').click({ position: { x: 10, y: 10 } });
    await button(page, 'Post').click();
    await hasSent('/order', '"num_fulfilled_offers_requested":1');
    await button(page, 'Published').waitFor();
  },
);

test('the members screen can be entered, used and left by keyboard alone', async () => {
  const { hash } = await makeDraft();
  const page = await logIn(MEMBER, `/o/${hash}`);
  const opener = button(page, 'Members');
  await opener.waitFor();
  await page.evaluate(() => device?.setPermission('contacts', 'denied'));
  await opener.press('Enter');
  await page.getByRole('link', { name: 'Go to settings' }).waitFor();
  // The search field is looked for inside the element that has the focus, so the focus must have
  // moved to something around the field and not have stayed on the page's body.
  await page.locator(':focus:not(body)').getByLabel('Search name').waitFor();
  await button(page, 'Done').press('Enter');
  // Leaving must give the focus back to the very button that opened the screen, or somebody
  // without a mouse would lose their place.
  await opener.and(page.locator(':focus')).waitFor();
});
