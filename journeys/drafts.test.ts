/*
 * Leaves half-written messages in different ways and checks that text, picture, recipient and
 * settings are there on return. Tests in a case run at two widths and with each of `WAYS`; they
 * then send the draft and read from the service, with `messagesOnce`, what has arrived. Outside a
 * case, a new question must outlast a look elsewhere, and a new message a sending that fails. Most
 * leave only after `isWrittenDown`, because a draft that has not been stored yet could not come
 * back.
 */
import type { BrowserContextOptions, Page } from 'playwright-core';
import { address, control } from './app';
import { button, goBack, isAtCase, isHome, isWrittenDown, logIn, MEMBER, reload, shown } from './signIn';

const PICTURE = 'service/seed/media/img/ecg_original.jpg';

const PHONE: BrowserContextOptions = { hasTouch: true, isMobile: true };
const WIDTHS: [string, string, BrowserContextOptions][] = [
  ['a phone', '/', PHONE],
  ['a desk', '/?panes=2', { viewport: { width: 1280, height: 800 } }],
];

const WARD = { item_type: 'D', creator_id: 7, members: [{ user_id: 12, role: 'COL' }] };

/**
 * Screens underneath can keep their own composer, so the last visible one is taken as the one in
 * front.
 */
const field = (page: Page) => page.getByTestId('Input').filter({ visible: true }).last();

/**
 * Navigates inside the running app, without loading the page anew, so that leaving a case and a
 * reload remain two separate trials.
 */
const open = (page: Page, { isrl }: { isrl: string }) =>
  page.evaluate((itemIsrlStr) => device?.navigate('CaseScreen', { itemIsrlStr }), isrl);

const pickPicture = async (page: Page) => {
  const chooser = page.waitForEvent('filechooser');
  await button(page, 'Add media').last().click();
  await (await chooser).setFiles(PICTURE);
  // Choosing a file does not make it ready at once; the message can go only when Send is enabled.
  await expect.poll(() => button(page, 'Send').last().isEnabled()).toBe(true);
};

interface Message {
  id: number;
  message: string;
  parent_id: number | null;
  media: object;
  instruction_messages: { data: { order: object; selected_chat_item_ids: number[] } }[];
}

/** What the service holds of a chat, once that text has arrived there. */
const messagesOnce = async ({ chat_uuid }: { chat_uuid: string }, text: string) => {
  const { auth_token } = await control('users', { id: 12, sign_in: true });
  const headers = { 'Auth-Token': auth_token };
  const read = async (): Promise<Message[]> =>
    (await (await fetch(address(`/api/v2/${chat_uuid}/messages?limit=200`), { headers })).json()).result;
  const find = (messages: Message[], beginning: string) =>
    messages.find(({ message }) => message?.startsWith(beginning));
  // Polling stops when the text has arrived, and then the list is read once more. The returned
  // lookup works on that one reading, so messages that come later are not in it.
  await expect.poll(async () => find(await read(), text)).toBeTruthy();
  const messages = await read();
  return (beginning: string) => find(messages, beginning);
};

/** Each ends the screen on which something is half written, and leads to a new one. */
const WAYS: [string, (page: Page, chat: { isrl: string }) => Promise<unknown>][] = [
  [
    'a look at another case',
    async (page, chat) => {
      await goBack(page);
      await isHome(page);
      await open(
        page,
        await control('cases', { ...WARD, title: 'Bed 9', talk: [{ by: 12, text: 'Any news?' }] }),
      );
      // The other case has to be really on screen before going back, or its visit would put
      // nothing to the test.
      await shown(page, 'Any news?');
      await goBack(page);
      await isHome(page);
      await open(page, chat);
    },
  ],
  ['a reload', reload],
];

// Two widths, two ways of leaving and two tests make eight runs.
describe.each(WIDTHS)('on %s', (_, path, options) => {
  const enter = async (fields: object) => {
    const page = await logIn(MEMBER, path, options);
    await isHome(page);
    const chat = await control('cases', { ...WARD, title: 'Ward', ...fields });
    await open(page, chat);
    await field(page).waitFor();
    return { page, chat };
  };

  it.each(WAYS)('after %s an answer goes to whom it was for, with its picture', async (_way, leave) => {
    // Both questions come from the same colleague, so just the thread can tell which of them was
    // answered.
    const talk = ['Stop heparin in bed 4?', 'Give heparin in bed 7?'].map((text) => ({ by: 12, text }));
    const { page, chat } = await enter({ talk });
    await button(page, 'Reply').first().click();
    await field(page).fill('Yes, at once');
    await pickPicture(page);
    // A reload right after typing would end the page before the draft is stored, and the test
    // would fail by chance.
    await isWrittenDown(page);
    await leave(page, chat);
    await expect.poll(() => field(page).inputValue()).toBe('Yes, at once');
    await button(page, 'Send').last().click();
    const message = await messagesOnce(chat, 'Yes');
    // The answer and "Stop heparin…" must share one numeric parent, while "Give heparin…" stays
    // outside any thread with `null`.
    const thread = message('Yes')?.parent_id;
    expect([thread, message('Give')?.parent_id]).toEqual([expect.any(Number), null]);
    expect(message('Stop')?.parent_id).toBe(thread);
    expect(Object.keys(message('Yes')?.media ?? {})).toHaveLength(1);
  });

  it.each(WAYS)('after %s a follow-up knows its patient, and asks as many AIs', async (_way, leave) => {
    const { page, chat } = await enter({ talk: [{ by: 12, text: 'Lunch?' }] });
    await field(page).fill('Which dose for a man of 80?');
    await button(page, 'Chat').last().click();
    await page.getByRole('menuitem', { name: 'Ask' }).click();
    await button(page, 'Send').last().click();
    await button(page, 'Ask follow-up').last().click();
    await field(page).fill('And with a GFR of 20?');
    // The slider starts at three AIs and one press of the arrow makes it two; a draft that lost
    // this setting would order three again.
    await button(page, '3 AIs').last().click();
    await page.getByRole('slider').press('ArrowLeft');
    await button(page, 'Continue').last().click();
    await button(page, '2 AIs').last().waitFor();
    await isWrittenDown(page);
    await leave(page, chat);
    await expect.poll(() => field(page).inputValue()).toBe('And with a GFR of 20?');
    await button(page, 'Send').last().click();
    const message = await messagesOnce(chat, 'And with a GFR of 20?');
    // The follow-up must name the first question, the one with the patient's age, among its
    // selected messages. `message('Which')` finds that one by its beginning.
    expect(message('And with a GFR of 20?')?.instruction_messages[0]?.data).toMatchObject({
      order: { num_machines_desired: 2 },
      selected_chat_item_ids: expect.arrayContaining([message('Which')?.id]),
    });
  });
});

test('a question and its photo wait while a similar case or a person is looked at', async () => {
  // The title begins with a person's name, so the same words bring up both a similar case and that
  // person.
  await control('cases', { ...WARD, title: 'Kofi Mensah asks', talk: [{ by: 7, text: 'About bed 4' }] });
  const page = await logIn(MEMBER, '/', PHONE);
  await isHome(page);
  const ask = page.getByRole('button', { name: /^Ask: AIs/ });
  await ask.click();
  await field(page).fill('Kofi Mensah');
  await pickPicture(page);
  // The first pattern needs "asks" and finds the case. The second is closed at its end, so it fits
  // "Kofi" or "Kofi Mensah" but not the case title.
  for (const look of [/^Kofi Mensah asks/, /^Kofi( Mensah)?$/]) {
    await page.getByRole('button', { name: look }).last().click();
    await isAtCase(page);
    await goBack(page);
    await isHome(page);
    await ask.click();
    await expect.poll(() => field(page).inputValue()).toBe('Kofi Mensah');
    await button(page, 'Remove attachment').waitFor();
  }
});

/**
 * What interrupts the sending: the page is loaded anew, or the composer is closed while the
 * request is still held.
 */
const SENDING: [string, (page: Page) => Promise<unknown>][] = [
  ['the app ends', reload],
  [
    'its author leaves it, and is refused',
    async (page) => {
      await button(page, 'Close').last().click();
      // Letting the held request go delivers its error, so the refusal arrives after the author
      // has left the composer.
      await control('release', {});
      await shown(page, 'Not now');
    },
  ],
];

test.each(SENDING)('a new message that is on its way as %s waits for the next composer', async (_, leave) => {
  const page = await logIn(MEMBER, '/', PHONE);
  await isHome(page);
  const write = () =>
    page.evaluate(() =>
      device?.navigate('NewItemScreenModal', { chatInputDefaultChatItemContentType: 'MESSAGE' }),
    );
  await write();
  // Once chosen, the recipient's button begins with "Remove", which tells it from the one that
  // offers him.
  const toDmitri = page.getByRole('button', { name: /^Remove Dmitri/ });
  await page.getByRole('button', { name: /^Dmitri/ }).click();
  await toDmitri.waitFor();
  await field(page).fill('The film of bed 4');
  await pickPicture(page);
  await isWrittenDown(page);
  // Set after the draft is stored and just before Send: matching reads are held, so the sending
  // stays under way until it is released or the page ends.
  await control('fault', { match: 'GET /api/v1/', hold: true, errors: [{ title: 'Not now' }] });
  await button(page, 'Send').last().click();
  await page.getByRole('progressbar').first().waitFor();
  await leave(page);
  // After a reload the held requests are still waiting, and the next composer may need them; after
  // the refusal they have already been let go.
  await control('release', {});
  await write();
  await toDmitri.waitFor();
  await button(page, 'Remove attachment').waitFor();
  expect(await field(page).inputValue()).toBe('The film of bed 4');
});
