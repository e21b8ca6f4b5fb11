/*
 * Puts the composer for questions, messages and searches through its ways in and out: asking,
 * sharing from another app, choosing recipients, leaving, reloading and being refused. A recurring
 * check is that a draft outlives what interrupts it, until it is sent or knowingly discarded.
 * control steers the service from outside the page: it seeds cases, makes requests fail, wait or
 * lag, lets held ones go, and hands back the log from which calls picks what was really posted.
 * Several tests run once per entry of LAYOUTS.
 */
import type { Page } from 'playwright-core';
import { isrlUtils } from '@/models/isrl';
import { control } from './app';
import { seriousFaults } from './axe';
import {
  button,
  glimpsed,
  goBack,
  isAtCase,
  isHome,
  isWrittenDown,
  logIn,
  MEMBER,
  openLink,
  readOn,
  reload,
  shown,
} from './signIn';

const QUESTION = 'Best first test for a wombat bite?';
const PROMPT = "What's on your mind?";
/** The class of who stands in an address book only. */
const CONTACT = 57;
const REFUSAL = [{ title: 'Not now', desc: 'Try again later.' }];
/**
 * An entry fills the parameters of a test: the name for its title, the path that sets the number
 * of panes, and the viewport. The const assertion keeps them tuples, which lets signedIn take
 * LAYOUTS[0][2] as its default size.
 */
const LAYOUTS = [
  ['one pane', '/', { width: 390, height: 844 }],
  ['two panes', '/?panes=2', { width: 1280, height: 800 }],
] as const;

const signedIn = async (path = '/', viewport: { width: number; height: number } = LAYOUTS[0][2]) => {
  const page = await logIn(MEMBER, path, { viewport });
  await isHome(page);
  return page;
};

/**
 * Screens underneath may stay in the page with boxes of the same name, so the last visible one is
 * taken as the one on top. exact matters for short names: To would otherwise match any name that
 * contains those letters, whatever their case.
 */
const field = (page: Page, name: string) =>
  page.getByRole('textbox', { name, exact: true }).filter({ visible: true }).last();

const typeQuestion = async (page: Page) => {
  await page.getByRole('button', { name: /^Ask: AIs/ }).click();
  // Keys go to whatever has the focus, so typing must wait for the box to have it.
  await field(page, PROMPT).and(page.locator(':focus')).waitFor();
  await page.keyboard.type(QUESTION);
};

const addPhoto = async (page: Page) => {
  const chooser = page.waitForEvent('filechooser');
  await button(page, 'Add media').last().click();
  await (await chooser).setFiles('service/seed/media/img/ecg_original.jpg');
  await expect.poll(() => button(page, 'Send').last().isEnabled()).toBe(true);
};

const calls = async (method: string, ending: string) => {
  const log: { method: string; path?: string }[] = await control('log');
  // Entries without a path drop out, because undefined is falsy. The path has to end just so: one
  // with a query behind /messages is not counted.
  return log.filter((call) => call.method === method && call.path?.endsWith(ending));
};

const isAnswered = (page: Page) => button(page, 'Request experts').first().waitFor();

test.each(LAYOUTS)(
  'in %s a question outlives a wish to leave and a refusal, and is asked once',
  async (_, path, viewport) => {
    const page = await signedIn(path, viewport);
    await typeQuestion(page);
    // The feed beside it becomes reachable by keyboard once it has been measured.
    await expect.poll(() => seriousFaults(page)).toEqual([]);
    await button(page, 'Close').last().click();
    await shown(page, 'Your current message will be discarded.');
    await button(page, 'Cancel').click();

    // The refusal hits a GET that sending needs, so nothing has been posted yet when it shows, and
    // the text must still be in the box for the next try.
    await control('fault', { match: 'GET /api/v1/', errors: REFUSAL });
    const refused = glimpsed(page, 'Try again later.');
    await button(page, 'Send').click();
    await refused;
    expect(await field(page, PROMPT).inputValue()).toBe(QUESTION);

    await button(page, 'Send').dblclick();
    await isAnswered(page);
    // The count covers the refused try and both clicks of the double one: three presses, one
    // message.
    expect(await calls('POST', '/messages')).toHaveLength(1);
    await isAtCase(page);
    await reload(page);
    await isAnswered(page);
  },
);

test.each(LAYOUTS)('in %s a search leads to the places of the app that fit it', async (_, path, viewport) => {
  const page = await signedIn(path, viewport);
  const search = async (text: string) => {
    // Beside the tabs it stays open.
    if (!(await field(page, PROMPT).isVisible())) {
      await page.getByRole('button', { name: /^Ask: AIs/ }).click();
      // With two panes the box opens for asking and has to be switched to searching; in one pane
      // the words go straight in.
      if (path !== '/') {
        await button(page, 'Ask').click();
        await page.getByRole('menuitem', { name: 'Search' }).click();
      }
    }
    await field(page, PROMPT).fill(text);
  };
  for (const place of ['Training', 'Impact', 'Profile']) {
    await search(place.slice(0, 2));
    // Under a mouse it would move away as what was found comes in below.
    await button(page, place).press('Enter');
    await page.getByRole('tab', { name: place, selected: true }).waitFor();
  }
  await search('se');
  await button(page, 'Settings').press('Enter');
  await shown(page, 'Case recommendations');
});

test('a question and its photo outlive what takes their screen away unasked, until they are given up or sent', async () => {
  const { hash, isrl } = await control('cases', { title: 'Ward', item_type: 'D', creator_id: 7 });
  const page = await signedIn();
  await typeQuestion(page);
  await addPhoto(page);
  const photo = button(page, 'Remove attachment');
  await photo.waitFor();
  // Opening a link takes the composer away without the question that Close asks, so the draft must
  // be there on return.
  await openLink(page, `/o/${hash}`);
  await isAtCase(page);
  await page.evaluate((itemIsrlStr) => device?.navigate('CaseScreen', { itemIsrlStr }), isrl);
  await button(page, 'Back').click();
  await isHome(page);
  const ask = page.getByRole('button', { name: /^Ask: AIs/ });
  await ask.click();
  await expect.poll(() => field(page, PROMPT).inputValue()).toBe(QUESTION);
  await photo.waitFor();

  // From here the draft goes on purpose: Okay discards it, and further down a successful send
  // clears it, so both times the box must open empty.
  await button(page, 'Close').last().click();
  await button(page, 'Okay').click();
  await ask.click();
  await expect.poll(() => field(page, PROMPT).inputValue()).toBe('');
  await photo.waitFor({ state: 'hidden' });

  await field(page, PROMPT).fill(QUESTION);
  await button(page, 'Send').click();
  await isAnswered(page);
  await button(page, 'Back').click();
  await ask.click();
  await expect.poll(() => field(page, PROMPT).inputValue()).toBe('');
});

test('a question and its photo wait while a similar case or a person is looked at', async () => {
  await control('cases', { title: 'Kofi Mensah asks', item_type: 'D', creator_id: 7 });
  const page = await signedIn();
  const ask = page.getByRole('button', { name: /^Ask: AIs/ });
  await ask.click();
  await field(page, PROMPT).fill('Kofi Mensah');
  await addPhoto(page);
  // The first pattern meets the case by its title, the second the person; its $ keeps it from
  // matching Kofi Mensah asks.
  for (const look of [/^Kofi Mensah asks/, /^Kofi( Mensah)?$/]) {
    await page.getByRole('button', { name: look }).last().click();
    await isAtCase(page);
    await goBack(page);
    await isHome(page);
    await ask.click();
    await expect.poll(() => field(page, PROMPT).inputValue()).toBe('Kofi Mensah');
    await button(page, 'Remove attachment').waitFor();
  }
});

/**
 * Pairs of a title and a way to leave while the message is still held. The reload ends the app in
 * the middle of the request; the other way closes the composer first and then releases the
 * request, whose refusal shows up after the author has left.
 */
const SENDING: [string, (page: Page) => Promise<unknown>][] = [
  ['the app ends', reload],
  [
    'its author leaves it, and is refused',
    async (page) => {
      await button(page, 'Close').last().click();
      await control('release', {});
      await shown(page, 'Not now');
    },
  ],
];

test.each(SENDING)('a new message that is on its way as %s waits for the next composer', async (_, leave) => {
  const page = await signedIn();
  const write = () =>
    page.evaluate(() =>
      device?.navigate('NewItemScreenModal', { chatInputDefaultChatItemContentType: 'MESSAGE' }),
    );
  await write();
  // This button is there once Dmitri is a recipient, so waiting for it again later shows that he
  // came back with the draft.
  const toDmitri = page.getByRole('button', { name: /^Remove Dmitri/ });
  await page.getByRole('button', { name: /^Dmitri/ }).click();
  await toDmitri.waitFor();
  await field(page, 'Start new message thread').fill('The film of bed 4');
  await addPhoto(page);
  await isWrittenDown(page);
  // hold keeps the request open until release, and errors decides that it then fails. The progress
  // bar shows that sending has begun; leaving earlier would test nothing but an ordinary draft.
  await control('fault', { match: 'GET /api/v1/', hold: true, errors: [{ title: 'Not now' }] });
  await button(page, 'Send').last().click();
  await page.getByRole('progressbar').first().waitFor();
  await leave(page);
  // The reload has not lifted the hold, which could stall later requests; in the other case it has
  // been lifted already.
  await control('release', {});
  await write();
  await toDmitri.waitFor();
  await button(page, 'Remove attachment').waitFor();
  expect(await field(page, 'Start new message thread').inputValue()).toBe('The film of bed 4');
});

test('the X and the way back ask before they throw a message away', async () => {
  const page = await signedIn();
  await page.evaluate(() => device?.navigate('NewItemScreenModal', {}));
  await field(page, PROMPT).last().fill(QUESTION);
  // One way is the app's own button, the other the browser's Back. Cancel must leave the text
  // whole, as the second round begins with what the first has left.
  for (const leave of [() => button(page, 'Close').last().click(), () => page.goBack()]) {
    await leave();
    await shown(page, 'Your current message will be discarded.');
    await button(page, 'Cancel').click();
    expect(await field(page, PROMPT).last().inputValue()).toBe(QUESTION);
  }
});

test('with too little Impact the card is asked for, and the question goes out after paying', async () => {
  await control('impact', { user_id: 7, net: 0 });
  const page = await signedIn();
  await typeQuestion(page);
  await page.keyboard.press('Enter');
  await page.getByLabel('Card number').fill('4242424242424242');
  await page.getByLabel('MM/YY').fill('1299');
  await page.getByLabel('CVC').fill('123');
  await page.getByRole('button', { name: /^Confirm/ }).click();
  // Nothing is sent a second time here: paying alone has to let the waiting question go.
  await isAnswered(page);
});

const receiveText = async (page: Page, text: string) => {
  await page.evaluate((shared) => device?.share([{ text: shared }]), text);
  // Ends with the focus in To, on which choose relies, as it types without clicking a field first.
  await field(page, 'To').and(page.locator(':focus')).waitFor();
};

test.each(LAYOUTS)(
  'in %s whoever has no account is suggested, but not addressed',
  async (_, path, viewport) => {
    const page = await signedIn(path, viewport);
    // The real answer is fetched and passed on with a stranger put in front, whose class is
    // CONTACT. This has to be set up before the composer asks for suggestions.
    await page.route('**/collaborators/suggested?*', async (route) => {
      const response = await route.fetch();
      const { result, ...rest } = await response.json();
      const isrl = isrlUtils.create({ version: 1, serviceId: 0, classId: CONTACT, objectId: 5 });
      const stranger = { isrl: isrlUtils.toString(isrl), full_name: 'Nina Berg' };
      await route.fulfill({ response, json: { ...rest, result: [stranger, ...result] } });
    });
    await receiveText(page, 'K <3.5');
    const told = glimpsed(page, 'Inviting non-system contacts has not yet been implemented.');
    await page.getByText('Nina').first().click();
    await told;
    await readOn(page);
    // The wait below is strict and would throw on two matches, so it also proves that the stranger
    // was not added.
    await page.getByText('Kofi').first().click();
    // There is one recipient.
    await page.getByRole('button', { name: /^Remove/ }).waitFor();
  },
);

test('a text from another app outlives a reload', async () => {
  const [, path, viewport] = LAYOUTS[1];
  const page = await signedIn(path, viewport);
  await receiveText(page, 'K <3.5 since Monday');
  await isWrittenDown(page);
  await reload(page);
  await page.getByRole('button', { name: /^Ask: AIs/ }).click();
  await expect.poll(() => page.getByTestId('Input').last().inputValue()).toBe('K <3.5 since Monday');
});

test('what another app shares while a message is on its way is another message', async () => {
  const page = await signedIn();
  await receiveText(page, 'The film of bed 4');
  await page.keyboard.press('Tab');
  await field(page, 'Start new message thread').focus();
  // Nobody is chosen in To, and the held request is given no errors, so after the release the
  // message goes through and becomes an item titled with its text.
  await control('fault', { match: 'GET /api/v1/', hold: true });
  await button(page, 'Send').last().click();
  await page.getByRole('progressbar').first().waitFor();
  await page.evaluate(() => device?.share([{ text: 'K 6.9 in bed 7' }]));
  await control('release', {});
  await isAtCase(page);
  const posted = { body: { data: { message: 'The film of bed 4' } } };
  // An array must match in length too, so the second text must not have been posted.
  await expect.poll(() => calls('POST', '/messages')).toMatchObject([posted]);
  await expect.poll(() => field(page, 'Title').inputValue()).toBe('The film of bed 4');
  await page.evaluate(() =>
    device?.navigate('NewItemScreenModal', { chatInputDefaultChatItemContentType: 'MESSAGE' }),
  );
  await expect.poll(() => page.getByTestId('Input').last().inputValue()).toBe('K 6.9 in bed 7');
});

/**
 * Types into whatever has the focus, so To must have it. The wait for the Remove button confirms
 * the choice before the caller goes on to send.
 */
const choose = async (page: Page, name: string) => {
  await page.keyboard.type(name);
  // The inbox beside it, and the items below, may name the same person.
  await page.getByRole('heading', { name: 'Suggested' }).locator('+ *').getByText(name).click();
  await page.getByRole('button', { name: new RegExp(`^Remove .*${name}`) }).waitFor();
};

/**
 * count is the total posted since the test began, not the number of this call: three sends pass 1,
 * 2 and 3.
 */
const send = async (page: Page, count: number) => {
  await button(page, 'Send').last().click();
  await expect.poll(() => calls('POST', '/messages')).toHaveLength(count);
  await isAtCase(page);
};

test.each(LAYOUTS)(
  'in %s a message goes to whoever was chosen last, though an earlier lookup answers later',
  async (_, path, viewport) => {
    const page = await signedIn(path, viewport);
    await receiveText(page, 'For Kofi');
    await choose(page, 'Kofi');
    await send(page, 1);
    const withKofi = page.url();
    await button(page, 'Back').last().click();

    await receiveText(page, 'For Amara');
    await control('fault', { match: 'GET /api/v1/', delay_ms: 3000 });
    const lateLookup = page.waitForRequest(/collaborating_agents/);
    await choose(page, 'Kofi');
    await page.keyboard.press('Backspace');
    await page.keyboard.press('Backspace');
    await choose(page, 'Amara');
    // The outdated answer has to be in before sending; otherwise it would have no chance to
    // overwrite the choice of Amara, and the test would prove nothing.
    await (await lateLookup).response();
    await send(page, 2);
    expect(page.url()).not.toBe(withKofi);
    await shown(page, 'For Amara');
    await button(page, 'Back').last().click();

    await receiveText(page, 'For Kofi again');
    await choose(page, 'Kofi');
    await send(page, 3);
    // The same recipient leads to the same conversation, which shows that comparing addresses is a
    // fair sign of who gets a message.
    expect(page.url()).toBe(withKofi);
  },
);

test('an item is found by its title: to write into it, or to open it', async () => {
  // The paw message is the first of 61, and the 60 behind it push it out of view, so opening the
  // search hit must lead to the message itself.
  const { isrl } = await control('cases', {
    title: 'Quokka bite',
    item_type: 'CC',
    status: 'DR',
    creator_id: 7,
    talk: ['The paw was dirty', ...Array(60).fill('No fever')].map((text) => ({ by: 7, text })),
  });
  const page = await signedIn();
  await receiveText(page, 'A swab was taken');
  await page.keyboard.type('quokka');
  await page
    .getByRole('button', { name: /Quokka bite/ })
    .last()
    .click();
  await button(page, 'More options').last().click();
  await page.getByRole('menuitem', { name: 'View full item' }).click();
  await shown(page, 'Your current message will be discarded.');
  await button(page, 'Cancel').click();
  await send(page, 1);
  // The address carries the isrl encoded. Finding it there shows that the text went into the
  // existing item and not into a new one.
  expect(decodeURIComponent(page.url())).toContain(isrl);
  await button(page, 'Back').last().click();

  await page.getByRole('button', { name: /^Ask: AIs/ }).click();
  await field(page, PROMPT).fill('swab was');
  await shown(page, 'My items');
  const hit = (name: RegExp) => page.getByRole('button', { name }).last();
  await hit(/^A swab was taken/).waitFor();
  await field(page, PROMPT).fill('paw was');
  await hit(/^The paw was dirty/).click();
  await isAtCase(page);
  // It stands far above the newest ones.
  await page.getByTestId('ChatRow').filter({ hasText: 'The paw was dirty' }).waitFor();
});

test('a link that is shared inside the app reaches somebody without a conversation', async () => {
  const page = await signedIn();
  await page.evaluate(() =>
    device?.navigate('NewItemScreenModal', {
      mode: 'SHARE',
      chatInputDefaultChatItemContentType: 'MESSAGE',
      defaultInputText: 'https://journal.example/pneumonia',
      attachedItemLink: 'https://journal.example/pneumonia',
    }),
  );
  await field(page, 'To').and(page.locator(':focus')).waitFor();
  await choose(page, 'Dmitri');
  await choose(page, 'Amara');
  await button(page, 'Send').click();
  // Two recipients make one post, not one each.
  await expect.poll(() => calls('POST', '/messages')).toHaveLength(1);
  await field(page, 'To').waitFor({ state: 'hidden' });
});

test('the words of a search become the title of a new case', async () => {
  // A case that fits already exists, and a new one must still be offered beside it.
  await control('cases', { title: 'Quokka bite' });
  const page = await signedIn();
  await page.evaluate(() =>
    device?.navigate('NewItemScreenModal', { chatInputDefaultChatItemContentType: 'SEARCH' }),
  );
  await field(page, PROMPT).and(page.locator(':focus')).waitFor();
  await page.keyboard.type('Quokka', { delay: 20 });
  await page.getByRole('button', { name: /Create new$/ }).click();
  await expect.poll(() => field(page, 'Title').inputValue()).toBe('Quokka');
});
