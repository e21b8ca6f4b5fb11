/*
 * Follows conversations in a case as one or two logged-in people see them: writing, typing
 * notices, unread counts, answers by AIs, pictures, links and threads. A test makes its case with
 * `makeChat` and hands the result to `enter`, which returns once the composer is ready; `row`,
 * `write` and `choose` then act on messages by their text. With two people, what one does is
 * mostly checked on the page of the other. `control` also steers the service, for instance by
 * holding the AIs back until a waiting state has been seen.
 */
import type { BrowserContextOptions, Page } from 'playwright-core';
import { address, control } from './app';
import { seriousFaults } from './axe';
import { button, goBack, logIn, MEMBER, shown, visitFromTabs } from './signIn';

const COLLEAGUE = '2015550112';

// An invitation to the pilot would cover the chat.
beforeEach(() => control('users', { id: 12, cvn_pilot_status: null }));

/**
 * `fields` is spread last, so a test can add messages or replace one of these defaults.
 */
const makeChat = (fields: object = {}) =>
  control('cases', {
    title: 'Ward',
    item_type: 'D',
    creator_id: 7,
    members: [{ user_id: 12, role: 'COL' }],
    ...fields,
  });

/**
 * Matches a visible text box whose name does not begin with "Title", so the same locator finds the
 * composer under whatever label it has, also while a message is being edited.
 */
const field = (page: Page) => page.getByRole('textbox', { name: /^(?!Title)/ }).filter({ visible: true });

const enter = async (number: string, { isrl }: { isrl: string }, options?: BrowserContextOptions) => {
  const page = await logIn(number, '/', options);
  await visitFromTabs(page, `/case/${encodeURIComponent(isrl)}`);
  await field(page).waitFor();
  return page;
};

/**
 * `hasText` looks for a part of the text, so "Bed 4 has a fever" still finds the row after it has
 * become "Bed 4 has a fever of 39". With numbered messages the full stop matters: "Message 25"
 * would also match "Message 250.".
 */
const row = (page: Page, text: string) => page.getByTestId('ChatRow').filter({ hasText: text });

const write = async (page: Page, text: string) => {
  await field(page).fill(text);
  await button(page, 'Send').click();
};

const choose = async (page: Page, text: string, entry: string) => {
  await row(page, text).getByRole('button', { name: 'More actions' }).click();
  await page.getByRole('menuitem', { name: entry, exact: true }).click();
};

/** One of them at a desk, with two panes. */
test('two people write, see each other type, react, edit, and take back what they wrote', async () => {
  const chat = await makeChat();
  const desk = { viewport: { width: 1280, height: 800 } };
  const [one, other] = await Promise.all([enter(MEMBER, chat, desk), enter(COLLEAGUE, chat)]);
  // Only what comes while one is there gets to be answered by itself.
  const isThere = async () =>
    (await control('log')).some(
      ({ event, user_id }: { event?: string; user_id?: number }) =>
        user_id === 12 && event?.includes('join_chat'),
    );
  await expect.poll(isThere).toBe(true);
  await write(one, 'Bed 4 has a fever');
  await row(other, 'Bed 4 has a fever').waitFor();
  // The colleague has chosen nothing to reply to: the composer has picked the message that just
  // came by itself.
  await shown(other, 'REPLY TO:');
  // Only they read it.
  expect(await button(other, 'Published').count()).toBe(0);

  // The chat is still live for somebody who comes back from another app.
  await one.evaluate(() => device?.setAppState('background'));
  await one.evaluate(() => device?.setAppState('active'));
  // A notice that goes out before both are in the room is heard by nobody, so the typing goes on.
  await vi.waitFor(
    async () => {
      // Every attempt types one more "a" and looks at once; a failed expectation makes `waitFor`
      // try again 300 ms later.
      await field(other).press('a');
      expect(await one.getByLabel('Typing').count()).toBe(1);
    },
    { interval: 300 },
  );
  // `write` fills the field, which replaces the letters typed above, so they do not end up in the
  // message.
  await write(other, 'Cultures first');
  await row(one, 'Cultures first').waitFor();

  await row(one, 'Cultures first').getByRole('button', { name: 'Add reaction' }).click();
  await one.getByText('👍').click();
  await button(other, 'Reactions: 👍 1').waitFor();

  await choose(one, 'Bed 4 has a fever', 'Edit');
  // Until this button is there, the field may still be the one for a new message, and the
  // correction would go out as a second message.
  await button(one, 'Save edit').waitFor();
  await field(one).fill('Bed 4 has a fever of 39');
  await button(one, 'Save edit').click();
  await row(other, 'Bed 4 has a fever of 39')
    .getByText(/Edited/)
    .waitFor();

  await choose(other, 'Cultures first', 'Delete');
  await row(one, 'Cultures first').waitFor({ state: 'detached' });
  await choose(one, 'Bed 4 has a fever', 'Archive');
  await row(other, 'Bed 4 has a fever').waitFor({ state: 'detached' });
});

test('the row being read stays where it is when a message comes, also under another screen', async () => {
  // 250 messages are far more than fit on a screen, so the reader can be well away from the end
  // when a new one arrives.
  const chat = await makeChat({ messages: 250 });
  const [reader, writer] = await Promise.all([enter(MEMBER, chat), enter(COLLEAGUE, chat)]);
  // The wheel acts on whatever lies under the mouse, so the mouse has to be over the list first.
  await row(reader, 'Message 250.').hover();
  const read = row(reader, 'Message 217.');
  // `boundingBox` waits for its element to exist. Counting first gives `undefined` at once for a
  // row that the list does not hold yet.
  const top = async () => ((await read.count()) ? (await read.boundingBox())?.y : undefined);
  await vi.waitFor(
    async () => {
      // Done as soon as the row is more than 150 from the top. Otherwise, also when it is absent
      // and counts as 0, the list scrolls up by 200 and the error asks for another attempt.
      if (((await top()) ?? 0) > 150) return;
      await reader.mouse.wheel(0, -200);
      throw new Error('Not in view yet');
    },
    { interval: 200 },
  );
  const before = await top();
  await write(writer, 'Any news?');
  await shown(reader, /^\d+ unread$/);
  // With a precision of 0 the position may differ by less than half a pixel.
  expect(await top()).toBeCloseTo(before ?? 0, 0);

  await reader.evaluate("device.navigate('ProfileScreenModal', { userId: 12 })");
  await reader.waitForURL(/person/);
  await write(writer, 'Still there?');
  // The reader goes back only after the second message stands in the writer's chat, so it was
  // written while the reader's chat lay under the profile.
  await row(writer, 'Still there?').waitFor();
  await goBack(reader);
  await reader.getByText(/^\d+ unread$/).click();
  await row(reader, 'Still there?').waitFor();
});

test('the AIs answer a question one after another, and then a synthesis is written', async () => {
  const page = await enter(MEMBER, await makeChat());
  await field(page).fill('Why does bed 4 have a fever?');
  await button(page, 'Chat').click();
  await page.getByText('Ask', { exact: true }).filter({ visible: true }).last().click();
  // The AIs are held before the question is sent; otherwise an answer could arrive before the
  // waiting state has been looked at.
  await control('players', { do: 'hold' });
  await button(page, 'Send').click();
  // Holding again changes nothing but reports how many are waiting. A step taken before anyone
  // waits would have nobody to let through.
  await vi.waitFor(async () => expect((await control('players', { do: 'hold' })).waiting).toBeGreaterThan(0));
  await control('players', { do: 'step' });
  // After a single step some answers must still be outstanding, and the rest are let go only once
  // that has been seen.
  await shown(page, /Waiting on \d machine response/);
  await control('players', { do: 'run' });
  await row(page, 'sample answer').first().waitFor();
  // A screen reader is told, though the synthesis has had its place since before the answers.
  await page.locator('[aria-live]', { hasText: 'sample answer' }).waitFor({ state: 'attached' });
  await button(page, 'Ask follow-up').click();
  await button(page, 'Show context').click();
  await page.getByRole('checkbox', { checked: true }).first().waitFor();
  expect(await seriousFaults(page, '[aria-label="Messages"]')).toEqual([]);
});

test('a picture is deleted in the viewer, once its author has confirmed that', async () => {
  const talk = [{ by: 7, text: 'Both of today', files: ['ecg_original.jpg', 'fundus_original.jpg'] }];
  const page = await enter(MEMBER, await makeChat({ talk }));
  const pictures = row(page, 'Both of today').getByRole('button', { name: /image|photo|picture/i });
  await pictures.first().click();
  await button(page, 'Delete').click();
  await page.getByLabel('Delete media?').getByRole('button', { name: 'Delete' }).click();
  // The count is read once per attempt, so it is repeated until one of the two pictures is left.
  await vi.waitFor(async () => expect(await pictures.count()).toBe(1));
});

test('a linked message is jumped to, and only its editor follows it to the end of the chat', async () => {
  const chat = await makeChat({ messages: 150 });
  const [editor, reader] = await Promise.all([enter(MEMBER, chat), enter(COLLEAGUE, chat)]);
  // The link needs the id of a message, which the seed does not return. It is read from the
  // service as user 7, with a limit of 200 that covers all 150 messages.
  const { auth_token } = await control('users', { id: 7, sign_in: true });
  const reply = await fetch(address(`/api/v2/${chat.chat_uuid}/messages?limit=200`), {
    headers: { 'Auth-Token': auth_token },
  });
  const items: { id: number; message: string }[] = (await reply.json()).result;
  const linked = items.find(({ message }) => message.startsWith('Message 42.'));
  // A row without a box counts as infinitely far away, so the comparisons below fail and are tried
  // again.
  const top = async (page: Page, text: string) => (await row(page, text).boundingBox())?.y ?? Infinity;
  for (const page of [editor, reader]) {
    await page.goto(address(`/o/${chat.hash}?ciid=${linked?.id}`));
    // The linked row has to settle between 50 and 150 from the top, on both pages, before anything
    // is edited.
    await vi.waitFor(async () => expect(Math.abs((await top(page, 'Message 42.')) - 100)).toBeLessThan(50));
  }

  // The row of message 42 changes its text, so the reader's position is measured on a neighbour,
  // which may shift by less than 2 pixels.
  const before = await top(reader, 'Message 44.');
  await choose(editor, 'Message 42.', 'Edit');
  await button(editor, 'Save edit').waitFor();
  await field(editor).fill('Thought again');
  await button(editor, 'Save edit').click();
  await row(editor, 'Message 150.').waitFor();
  await row(reader, 'Message 42.').waitFor({ state: 'detached' });
  await vi.waitFor(async () => expect(Math.abs((await top(reader, 'Message 44.')) - before)).toBeLessThan(2));
});

test('a dose that follows the Arabic name of a colleague reads as it was written', async () => {
  // Text that opens with an Arabic name would run from right to left if its first strong letter
  // decided the direction, and that would reorder the dose after it.
  await control('users', { id: 12, full_name: 'محمد الأحمد' });
  const page = await enter(MEMBER, await makeChat());
  await field(page).click();
  await page.keyboard.type('@محمد');
  await page.getByRole('option').click();
  await page.keyboard.type('5 mg, 2 a day');
  await button(page, 'Send').click();
  const message = row(page, '5 mg').getByText('5 mg, 2 a day');
  expect(await message.evaluate((element) => getComputedStyle(element).direction)).toBe('ltr');
});

test('an answer that is written inside the list joins the thread of the message above it', async () => {
  const page = await enter(MEMBER, await makeChat({ messages: 2 }));
  await page.evaluate(() =>
    device?.setFlags({ CHAT_ITEM_INLINE_EDITING: true, CHAT_ITEM_RESPONSE_PLACEHOLDERS: true }),
  );
  await button(page, 'Add response').first().click();
  // The keyboard types into whatever has the focus, so the new field must have it before the first
  // letter.
  await page.getByLabel('Add response').and(page.locator(':focus')).waitFor();
  await page.keyboard.type('Agreed');
  // Listening starts before the click; a request sent at once could otherwise be missed.
  const sending = page.waitForRequest((request) => Boolean(request.postData()?.includes('Agreed')));
  await button(page, 'Save edit').click();
  expect((await sending).postDataJSON()).toHaveProperty('threaded_sibling_id');
});
