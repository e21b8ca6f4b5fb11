/*
 * Leaves things half-written all over the app, such as answers, orders, reports and gifts, and has
 * `comesBackWhole` check that they are whole again after each way out. For an entry of `PLACES`,
 * `make` creates a case of its own in the service, `open` gets that case and goes to the form, and
 * `fill` writes into it. `holds` lists what must stand there afterwards. Where `sends` is given,
 * it names the button, a way to read what arrived, and what that should be, so that a draft is not
 * only shown again but also sent as it was written.
 */
import type { Page } from 'playwright-core';
import { address, control } from './app';
import { button, startSolving } from './signIn';
import { type Case, comesBackWhole, IN_A_SCREEN, makeCase, type Place, pressUnless } from './waysOut';

/**
 * Several chats can be in the page at once. The last input on view is taken as the one in use.
 */
const field = (page: Page) => page.getByTestId('Input').filter({ visible: true }).last();
/**
 * The text may be any part of the row, so it has to be one that no other row on the page shares.
 */
const row = (page: Page, text: string) => page.getByTestId('ChatRow').filter({ hasText: text }).first();

const addPicture = async (page: Page) => {
  // Waits for the chooser before the press that opens it, as the event could otherwise pass
  // unheard.
  const chooser = page.waitForEvent('filechooser');
  await button(page, 'Add media').last().click();
  await (await chooser).setFiles('service/seed/media/img/ecg_original.jpg');
};

/** With an answer of the AIs. */
const makeAsked = async () => {
  const made = await makeCase({ title: 'Fever', item_type: 'CC', status: 'DR' });
  // The question is posted straight to the service as user 7, which needs a token of that user.
  // The page is not involved, so the case is complete before it is opened.
  const { auth_token } = await control('users', { id: 7, sign_in: true });
  const title = 'Which fever is it?';
  const data = { question: { title }, order: { expected_price: 2, num_machines_desired: 1 } };
  const instruction_messages = [{ instruction_type: 'SHOW_QUESTION', data }];
  // This is also a call to `/messages`. Whoever looks up what was sent there later has to take the
  // last such call, as `sentTo` does.
  await fetch(address(`/api/v2/${made.chat_uuid}/messages?`), {
    method: 'POST',
    headers: { 'Auth-Token': auth_token },
    body: JSON.stringify({
      data: { client_generated_id: crypto.randomUUID(), message: title, instruction_messages },
    }),
  });
  return made;
};

/**
 * Two messages that differ only in the bed let an answer show which one it belongs to. An answer
 * that came back without its quote, or with the wrong one, would be noticed.
 */
const makeWard = () =>
  makeCase({
    title: 'Ward',
    item_type: 'D',
    members: [[41, 'COL']],
    talk: [
      { by: 41, text: 'Stop heparin in bed 4?' },
      { by: 41, text: 'Give heparin in bed 7?' },
    ],
  });

/**
 * The function runs in the browser, so the case is handed over as an argument instead of being
 * taken from the surrounding code.
 */
const openCase = (page: Page, { isrl }: Case) =>
  page.evaluate((itemIsrlStr) => device?.navigate('CaseScreen', { itemIsrlStr }), isrl);

const openFromMenu = async (page: Page, made: Case, entry: string) => {
  await openCase(page, made);
  await button(page, 'More options').first().click();
  await page.getByRole('menuitem', { name: entry }).click();
};

/** The last that somebody has told the service there. */
const sentTo = async (end: string) =>
  (await control('log')).findLast(
    ({ method, path }: Record<string, string>) => method !== 'GET' && path?.endsWith(end),
  )?.body;

/** What others read together with the answer, and how many pictures each has. */
const readThread = async ({ chat_uuid }: Case): Promise<[string, number][]> => {
  // Signs in as user 41, who wrote the messages in the ward, and so reads the answer from the
  // other side.
  const { auth_token } = await control('users', { id: 41, sign_in: true });
  const answer = await fetch(address(`/api/v2/${chat_uuid}/messages?limit=9`), {
    headers: { 'Auth-Token': auth_token },
  });
  const { result }: { result: { message: string; parent_id?: number; media?: object }[] } =
    await answer.json();
  // Finds the answer by its words. Any place that is checked with `readThread` has to send exactly
  // this text.
  const own = result.find(({ message }) => message === 'Yes, at once');
  // The answer and the message it belongs to share a `parent_id`, so the filter keeps both and
  // drops the one about bed 7. Each is cut down to its text and the number of its pictures, as in
  // "Yes, at once" with 1, and sorting makes the result independent of the order in the service's
  // answer.
  return result
    .filter(({ parent_id }) => parent_id === own?.parent_id)
    .map(({ message, media }): [string, number] => [message, Object.keys(media ?? {}).length])
    .sort();
};

const helpful = (page: Page) => page.getByRole('textbox', { name: /helpful/ });

/** Its card leaves the chat in use. */
const BESIDE_A_CHAT: Place['but'] = {
  'a press beside, at a desk': 'stays',
  Escape: 'stays',
  'a press beside': 'stays',
};

const PLACES: Place[] = [
  {
    place: 'an answer in a chat',
    make: makeWard,
    open: openCase,
    fill: async (page) => {
      // "Reply" comes first, so the quote is part of the draft and has to come back together with
      // the text and the picture.
      await row(page, 'Stop heparin in bed 4?').getByRole('button', { name: 'Reply' }).click();
      await field(page).fill('Yes, at once');
      await addPicture(page);
    },
    holds: ['Ward', expect.stringContaining('in bed 4?'), 'Yes, at once', 'Remove attachment'],
    but: { ...IN_A_SCREEN, Escape: 'stays' },
    sends: [
      'Send',
      readThread,
      [
        ['Stop heparin in bed 4?', 0],
        ['Yes, at once', 1],
      ],
    ],
  },
  {
    place: 'a follow-up to the AIs',
    make: makeAsked,
    open: openCase,
    fill: async (page) => {
      await button(page, 'Ask follow-up').last().click();
      await field(page).fill('And with a GFR of 20?');
      // The button's name begins with the number of AIs, which may be any digit before the change.
      // Home then takes the slider to its lowest value, so "1 AIs" is held and
      // `num_machines_desired: 1` is sent.
      await page
        .getByRole('button', { name: /^\d AIs/ })
        .last()
        .click();
      await page.getByRole('slider').last().press('Home');
      await button(page, 'Continue').last().click();
    },
    holds: ['Fever', expect.stringContaining('Synthesis'), 'And with a GFR of 20?', '1 AIs'],
    but: { ...IN_A_SCREEN, Escape: 'stays' },
    sends: [
      'Send',
      async () => (await sentTo('/messages')).data.instruction_messages?.[0].data,
      {
        selected_chat_item_ids: [expect.any(Number), expect.any(Number)],
        order: { num_machines_desired: 1 },
      },
    ],
  },
  {
    place: 'a correction of a message',
    // Written by user 7, not by 41 as in the ward, as the menu of this message has to offer
    // "Edit".
    make: () => makeCase({ title: 'Ward', item_type: 'D', talk: [{ by: 7, text: 'Bed 4 has a fever' }] }),
    open: openCase,
    fill: async (page) => {
      await row(page, 'Bed 4 has a fever').getByRole('button', { name: 'More actions' }).click();
      await page.getByRole('menuitem', { name: 'Edit', exact: true }).click();
      // The input is the same kind of field as for a new message. Waiting for "Save edit" makes
      // sure that the text goes into the correction.
      await button(page, 'Save edit').waitFor();
      await field(page).fill('Bed 4 has a fever of 39');
      await addPicture(page);
    },
    holds: ['Ward', 'Bed 4 has a fever of 39', 'Remove attachment'],
    // Escape puts it aside, until "Edit" is pressed again.
    but: IN_A_SCREEN,
  },
  {
    place: '"Ask"',
    open: (page) => page.getByRole('button', { name: /^Ask: AIs/ }).click(),
    // No case is made for this one, as it is opened from a button and not from within a chat.
    fill: async (page) => {
      await field(page).fill('Best first test?');
      await addPicture(page);
    },
    holds: ['Best first test?', 'Remove attachment', '3 AIs'],
    but: {
      back: 'asks',
      "the browser's back": 'asks',
      'a press beside, at a desk': 'asks',
      'a press beside': 'asks',
      Escape: 'asks',
    },
  },
  {
    place: 'a new message',
    make: makeWard,
    // Goes straight to the screen with the field for the recipient open, so that the choice of a
    // recipient is part of the draft.
    open: (page) =>
      page.evaluate(() =>
        device?.navigate('NewItemScreenModal', {
          chatInputDefaultChatItemContentType: 'MESSAGE',
          defaultShowSearchCreateToField: true,
        }),
      ),
    fill: async (page) => {
      // The recipient has to be chosen before anything else: only then is there a chat with a row
      // to reply to. "Ward" may also stand elsewhere in the page, so the last match is pressed.
      await page.getByRole('textbox', { name: 'To', exact: true }).click();
      await page.keyboard.type('Ward');
      await page.getByText('Ward', { exact: true }).last().click();
      await row(page, 'Stop heparin in bed 4?').getByRole('button', { name: 'Reply' }).click();
      // No picture is added here, so `readThread` is expected to count 0 for the answer, and not 1
      // as in the chat.
      await field(page).fill('Yes, at once');
    },
    holds: ['Remove Kofi Mensah', expect.stringContaining('in bed 4?'), 'Yes, at once'],
    sends: [
      'Send',
      readThread,
      [
        ['Stop heparin in bed 4?', 0],
        ['Yes, at once', 0],
      ],
    ],
    but: {
      ...IN_A_SCREEN,
      'a case in the list beside it': 'no such way',
      // It leads to the search for somebody else.
      back: 'no such way',
      "the browser's back": 'asks',
      Escape: 'asks',
    },
  },
  {
    place: 'an answer to a case',
    // The case belongs to user 43 and asks for a rationale, which gives the solver a field for the
    // explanation besides the one for the answer.
    make: () =>
      makeCase({
        title: 'Chest pain',
        item_type: 'CC',
        creator_id: 43,
        questions: [{ title: 'What is it?', ask_for_rationale: true }],
      }),
    open: openCase,
    fill: async (page) => {
      await startSolving(page);
      await page.getByLabel('Entry 1').click();
      await page.getByLabel('Entry 1').fill('Pericarditis');
      await page.getByTestId('ExplanationTextInput').fill('A rub.');
      // The switch is part of the draft as well: `holds` names its label next to the texts.
      await page.getByRole('switch').last().click();
    },
    holds: ['Pericarditis', '1', 'A rub.', 'Hide my name and photo for this response.'],
    but: IN_A_SCREEN,
  },
  {
    place: 'a case',
    // The finding is there from the start, so the test can tell an addition to the note from a
    // note that was written anew.
    make: () => makeCase({ title: 'Fever', item_type: 'CC', status: 'DR', findings: ['Five days of it'] }),
    open: (page, made) => openFromMenu(page, made, 'Edit item details'),
    fill: async (page) => {
      await page.getByLabel('Title').last().fill('Fever after a swim');
      await page.getByPlaceholder('+ Add a question').click();
      // The line break at the end presses Enter. After it, the question has a place for answer
      // choices.
      await page.keyboard.type('What is the cause?\n');
      await page.getByPlaceholder('Add answer choice').click();
      await page.keyboard.type('Lake water');
      // The note is edited in a frame of its own, which locators of the page do not reach into. A
      // click on the text puts the caret there, End moves it behind the last word, and the typed
      // part follows: "Five days of it, and rigors".
      const note = page.frameLocator('iframe[title="Note editor"]');
      await note.getByText('Five days of it').click();
      await page.keyboard.press('End');
      await page.keyboard.type(', and rigors');
      await page.getByPlaceholder('#Tags').fill('SWIM');
    },
    holds: [
      'Fever after a swim',
      'Fever after a swim',
      'Insight case',
      'SWIM',
      expect.stringContaining('Five days of it, and rigors'),
      'What is the cause?',
      'Lake water',
      '1',
    ],
    but: IN_A_SCREEN,
  },
  {
    place: 'an order',
    make: makeAsked,
    open: async (page, made) => {
      await openCase(page, made);
      await button(page, 'Request experts').last().click();
    },
    // Each change can be found again in what is sent. Home gives 1 for
    // `num_fulfilled_offers_requested`, the offer of 77 becomes `expected_price`, and the switch
    // makes the memberships anonymous. They go out in two calls, to `/members` and to `/order`, so
    // both are looked up.
    fill: async (page) => {
      await page.getByPlaceholder('Enter item title').fill('Fever after a swim');
      await page.getByRole('slider').press('Home');
      await page.getByLabel('Impact offer per expert:').fill('77');
      await page.getByRole('switch').last().click();
      await page.getByPlaceholder('#Tags').last().fill('SWIM');
    },
    holds: ['Fever', 'Fever after a swim', 'SWIM', '1', '77', 'Hide my name and photo.'],
    sends: [
      'Post',
      async () => [await sentTo('/members'), await sentTo('/order')],
      [
        { item_memberships: [{ is_anonymous: true }, { is_anonymous: true }] },
        { order_parameters: { expected_price: 77, num_fulfilled_offers_requested: 1 } },
      ],
    ],
  },
  {
    place: 'a report',
    make: () => makeCase({ title: 'Fever', item_type: 'CC', status: 'DR' }),
    open: async (page, made) => {
      await openFromMenu(page, made, 'Report');
      const next = button(page, 'Continue');
      // The report may open at the choice of a reason or at its last page, and `isVisible` and
      // `isEnabled` do not wait. One of the two buttons therefore has to be there before they are
      // asked.
      await next.or(button(page, 'Submit report')).waitFor();
      // "Continue" is pressed only if it can be. Otherwise the page is left as it is, for `fill`
      // to choose a reason on.
      if ((await next.isVisible()) && (await next.isEnabled())) await next.click();
    },
    fill: async (page) => {
      // "Harmful" is sent as the reason "H", and the words from the next page go along as the
      // explanation.
      await page.getByRole('radio', { name: 'Harmful' }).click();
      await button(page, 'Continue').click();
      await page.getByRole('textbox', { name: /^Provide further info/ }).fill('Too much potassium');
    },
    holds: ['Fever', 'Too much potassium'],
    sends: ['Submit report', () => sentTo('/report'), { reason: 'H', explanation: 'Too much potassium' }],
  },
  {
    place: 'a gift',
    // The case comes with an answer by user 40 in it, so nobody has to solve it in the browser
    // first.
    make: () =>
      makeCase({
        title: 'Fever',
        item_type: 'CC',
        questions: [{ title: 'What is it?', answers: [{ by: 40, terms: ['Influenza'] }] }],
      }),
    open: async (page, made) => {
      await openCase(page, made);
      await button(page, 'Gift').click();
    },
    fill: async (page) => {
      // The amount, the message and the switch each have an entry in `holds`, so losing one of
      // them is enough to fail.
      await page.getByRole('radio', { name: '5' }).click();
      await page.getByRole('textbox', { name: 'Add message' }).fill('Thank you');
      await page.getByRole('switch').last().click();
    },
    holds: ['Fever', '5', 'Thank you', 'Send gift anonymously?'],
    but: BESIDE_A_CHAT,
  },
  {
    place: 'what helped',
    make: () =>
      makeCase({
        title: 'Fever',
        item_type: 'CC',
        panelSize: 1,
        questions: [{ title: 'What is it?', answers: [{ by: 40, terms: ['Influenza'] }] }],
      }),
    open: async (page, made) => {
      await openCase(page, made);
      // The box for the words and the "Yes" button are both handed over, as the case may already
      // show the box.
      await pressUnless(helpful(page), button(page, 'Yes'));
    },
    fill: (page) => helpful(page).fill('The dose'),
    holds: ['Fever', 'The dose'],
    but: BESIDE_A_CHAT,
  },
];

// Each entry becomes a test of its own, named after its `place`. They share no case, as each
// `make` creates a new one.
test.each(PLACES)('$place comes back whole, whichever way leads out of it', comesBackWhole);
