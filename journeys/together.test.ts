// Two people in one case, one at a desk and one at a phone. Each story has a change of mind in its middle, and ends with
// what both see, live and after a reload.
import type { Locator, Page } from 'playwright-core';
import { control } from './app';
import { button, logIn, MEMBER, reload, shown } from './signIn';

// Each of them signs in and loads the case twice, on one machine.
vi.setConfig({ testTimeout: 240_000 });

const COLLEAGUE = '2015550141';
const DESK = { viewport: { width: 1280, height: 800 } };

const row = (page: Page, text: string) => page.getByTestId('ChatRow').filter({ hasText: text });

/**
 * Hidden copies of an element would make a locator match more than once, and Playwright refuses to
 * act on an ambiguous one.
 */
const visible = (places: Locator) => places.filter({ visible: true });

const field = (page: Page) => visible(page.getByTestId('Input'));

/** Maya, whose case it is, and Kofi, who may do in it what she may. */
const meet = async (fields: object) => {
  // Done before either signs in, so that the colleague's page loads with this status already set.
  await control('users', { id: 41, cvn_pilot_status: 'J' });
  // The given fields are spread last, so a test can add talk or questions, or replace any default
  // above them.
  const { hash } = await control('cases', {
    title: 'Ward',
    item_type: 'CC',
    status: 'DR',
    creator_id: 7,
    members: [[41, 'M']],
    ...fields,
  });
  // The owner gets two panes at desk size, the colleague the default view. Waiting for both input
  // fields means that a test starts with the case loaded on each side.
  const maya = await logIn(MEMBER, `/o/${hash}?panes=2`, DESK);
  await field(maya).waitFor();
  const kofi = await logIn(COLLEAGUE, `/o/${hash}`);
  await field(kofi).waitFor();
  return [maya, kofi] as const;
};

/**
 * Every page is checked live before any is reloaded, so a change that arrives only on loading
 * fails in the first round. The check runs twice on each page and must bear repeating.
 */
const bothSee = async (pages: readonly Page[], sees: (page: Page) => Promise<unknown>) => {
  for (const page of pages) await sees(page);
  for (const page of pages) {
    await reload(page);
    await sees(page);
  }
};

/**
 * The exact name keeps an entry such as Delete from matching a longer one that contains it.
 */
const choose = async (page: Page, text: string, entry: string) => {
  await row(page, text).getByRole('button', { name: 'More actions' }).click();
  await page.getByRole('menuitem', { name: entry, exact: true }).click();
};

/**
 * Leaves the reply unsent, so that the caller can change the case between writing and sending.
 */
const answer = async (page: Page, text: string, message: string) => {
  await row(page, text).getByRole('button', { name: 'Reply' }).click();
  await field(page).fill(message);
};

test('an answer to what is deleted or archived meanwhile goes nowhere else, and then out on its own', async () => {
  const texts = ['Give heparin to bed 7?', 'Stop it in bed 4?', 'Lunch?'];
  const [maya, kofi] = await meet({ talk: texts.map((text) => ({ by: 7, text })) });
  for (const [text, entry, fate] of [
    ['bed 7', 'Delete', 'deleted'],
    ['bed 4', 'Archive', 'archived'],
  ] as const) {
    await answer(kofi, text, 'Yes, do it');
    await choose(maya, text, entry);
    // The colleague's page must have lost the row before Send is pressed; otherwise the reply
    // might still go out in time.
    await row(kofi, text).waitFor({ state: 'detached' });
    await button(kofi, 'Send').click();
    await shown(kofi, `This item has been ${fate}.`);
    // The refused text stays in the field and is not lost.
    expect(await field(kofi).inputValue()).toBe('Yes, do it');
  }
  // fill replaces the text left from the refused reply. This message answers nothing, so it must
  // arrive as a row of its own.
  await field(kofi).fill('Bed 4 first');
  await button(kofi, 'Send').click();
  await row(maya, 'Bed 4 first').waitFor();
  // It takes its thread to the end, and with that all that stands below it.
  await answer(maya, 'Lunch?', 'At one');
  await button(maya, 'Send').click();
  // The lists must be equal in length, so three rows also prove that the deleted and archived ones
  // are gone and that neither 'Yes, do it' slipped in.
  await bothSee([maya, kofi], (page) =>
    expect
      .poll(() => page.getByTestId('ChatRow').allInnerTexts())
      .toEqual(['Bed 4 first', 'Lunch?', 'At one'].map((text) => expect.stringContaining(text))),
  );
});

test('an order that comes after a colleague’s leaves the case as that one made it', async () => {
  const [maya, kofi] = await meet({ questions: [{ title: 'What is the cause?' }] });
  // Both forms are filled before either is posted, and each user gets a net of 200 of their own,
  // so both orders are ready to go.
  for (const [page, user_id, title] of [
    [maya, 7, 'Fever of a traveller'],
    [kofi, 41, 'Fever after a swim'],
  ] as const) {
    await control('impact', { user_id, net: 200 });
    await button(page, 'Post').click();
    await page.getByPlaceholder('Enter item title').fill(title);
  }
  await control('players', { do: 'hold' });
  await maya.getByRole('switch').click();
  // Set before the owner posts, so that her request is caught on its way and the colleague's can
  // overtake it.
  await control('fault', { match: 'POST /market/api/v1/context/', hold: true });
  await button(maya, 'Post').last().click();
  // Her order must have got this far before he posts, or there would be no race. The log is
  // searched as text, since the place of the entry does not matter.
  await expect.poll(async () => JSON.stringify(await control('log'))).toContain('finalize_order');
  await button(kofi, 'Post').last().click();
  // Her page hears of his posting while her own request is still held; the refusal comes only
  // after the release.
  await shown(maya, 'This conversation is public now');
  await control('release', {});
  await shown(maya, 'Experts were requested already');
  await button(maya, 'Cancel').click();
  await bothSee([maya, kofi], async (page) => {
    await expect.poll(() => visible(page.getByLabel('Title')).inputValue()).toBe('Fever after a swim');
    // One row is left, the question, so the order that lost has put nothing into the chat.
    await expect
      .poll(() => page.getByTestId('ChatRow').allInnerTexts())
      .toEqual([expect.stringMatching(/What is the cause/)]);
  });
});

const openEditor = async (page: Page) => {
  await button(page, 'More options').first().click();
  await page.getByRole('menuitem', { name: 'Edit item details' }).click();
};

test('a choice is added to a question whose text a colleague has changed, and both stay', async () => {
  const pages = await meet({ questions: [{ title: 'Cause?' }] });
  const [maya, kofi] = pages;
  // Both editors open on the same old text, 'Cause?', before either person changes anything.
  await Promise.all(pages.map(openEditor));
  await maya.getByLabel('Enter question').fill('What is the cause?');
  // He has not heard of it when he adds the choice.
  await control('fault', { match: 'GET /api/v1/128', hold: true, times: 20 });
  // The owner's text is saved first, then the colleague's choice. If his save sent the whole
  // question as he sees it, 'Cause?' would come back. In each turn the wait for the response is
  // set up before the key press that causes it.
  for (const [page, leave] of [
    [maya, () => maya.keyboard.press('Enter')],
    [
      kofi,
      async () => {
        await kofi.getByLabel('Entry 1').click();
        await kofi.keyboard.type('Lake water');
        await kofi.keyboard.press('Enter');
      },
    ],
  ] as const)
    await Promise.all([page.waitForResponse(/\/question\//), leave()]);
  await control('release', {});
  for (const page of pages) await button(page, 'Chat').click();
  // Each page must show both changes together: the new text in the row and the field, and the
  // added choice in the editor.
  await bothSee(pages, async (page) => {
    await row(page, 'What is the cause?').waitFor();
    await openEditor(page);
    await shown(page, 'Lake water');
    expect(await page.getByLabel('Enter question').inputValue()).toBe('What is the cause?');
  });
});

test('whoever is removed while writing reads the reason, and is heard once they are back', async () => {
  const [maya, kofi] = await meet({});
  await field(kofi).fill('Stop the heparin');
  // With the socket silenced, the colleague's page is not told of the removal, so it still offers
  // Send and learns of it from the refusal.
  await control('socket', { do: 'silence', user_id: 41 });
  await button(maya, 'Members').click();
  await button(maya, 'Manager').click();
  await maya.getByRole('menuitem', { name: 'Remove' }).click();
  // The role button goes with the member. Sending before that could still succeed.
  await button(maya, 'Manager').waitFor({ state: 'detached' });
  await button(kofi, 'Send').click();
  await shown(kofi, 'Send failed. You do not have access to this case.');
  await maya.getByRole('dialog', { name: 'Members' }).getByText('Kofi Mensah').last().click();
  // The colleague comes back as Collaborator, not Manager, and that is enough to send.
  await button(maya, 'Collaborator').waitFor();
  await button(maya, 'Done').click();
  await control('socket', { do: 'speak', user_id: 41 });
  // The failed message stays on the page as a button, and pressing it sends the same text again
  // without retyping.
  await kofi.getByRole('button', { name: /^Send failed/ }).click();
  await bothSee([maya, kofi], async (page) => {
    await row(page, 'Stop the heparin').waitFor();
    // Waiting for detached also passes where there never was such a button, as on the owner's
    // page.
    await page.getByRole('button', { name: /^Send failed/ }).waitFor({ state: 'detached' });
  });
});
