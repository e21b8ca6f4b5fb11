// Two people in the case editor, on lines that fail.
import type { Page } from 'playwright-core';
import { control } from './app';
import { button, logIn, MEMBER, reload, shown } from './signIn';

const COLLEAGUE = '2015550112';

/**
 * A draft made by user 7 with the colleague as member, so both can edit the same title, finding,
 * question and choices.
 */
const makeDraft = () =>
  control('cases', {
    title: 'Swollen foot after a long flight',
    item_type: 'CC',
    status: 'DR',
    creator_id: 7,
    members: [[12, 'COL']],
    findings: ['Potassium 3.5'],
    questions: [{ title: 'Which dose?', options: ['Give 50 mg', 'Give none'] }],
  });

const title = (page: Page) => page.getByLabel('Title').last();
const question = (page: Page) => page.getByLabel('Enter question').last();
const choices = (page: Page) => page.getByTestId('AnswerOptions');
/**
 * The note lives in a frame of its own, so its locators have to go through that frame.
 */
const note = (page: Page) => page.frameLocator('iframe').getByRole('textbox', { name: 'Note' });

const openEditor = async (page: Page) => {
  await button(page, 'More options').first().click();
  await page.getByRole('menuitem', { name: 'Edit item details' }).click();
  await question(page).waitFor();
};

const visit = async (hash: string, number = MEMBER) => {
  const page = await logIn(number, `/o/${hash}`);
  await openEditor(page);
  return page;
};

const correctDose = async (page: Page) => {
  await button(page, 'Edit Give 50 mg').click();
  // Select-all works on the focused element, so the entry must have the focus first. Typing then
  // replaces "Give 50 mg" as a whole.
  await page.getByLabel('Entry 1').and(page.locator(':focus')).waitFor();
  await page.keyboard.press('ControlOrMeta+A');
  await page.keyboard.type('Give 5 mg');
};

beforeEach(() => control('users', { id: 12, cvn_pilot_status: 'J' }));

test('what is typed outlives a reload with the cursor in the field, and leaves what a colleague corrects', async () => {
  const { hash } = await makeDraft();
  // The two visits run one after the other, and both editors have loaded the draft before anybody
  // changes it.
  const [page, colleague] = [await visit(hash), await visit(hash, COLLEAGUE)];
  await title(page).fill('Swollen leg after a long flight');
  await question(page).fill('Which dose of heparin?');
  await page.getByPlaceholder('Add answer choice').click();
  // No Enter and no click elsewhere follows: the new choice is still being typed when the page is
  // reloaded.
  await page.keyboard.type('Ask a surgeon');
  await correctDose(colleague);
  // Clicking another field takes the cursor out of the corrected choice, which ends that edit.
  await title(colleague).click();

  await reload(page);
  await openEditor(page);
  // The colleague's correction may come in after the editor has opened, so it is awaited before
  // the order is read.
  await choices(page).getByText('Give 5 mg').waitFor();
  await reload(colleague);
  await openEditor(colleague);
  for (const reader of [page, colleague]) {
    await choices(reader).getByText('Ask a surgeon').waitFor();
    // Both changes to the same list have to survive: the corrected first choice in its place, and
    // the new one after "Give none". Title and question must not fall back to what the colleague's
    // page had loaded.
    expect(await choices(reader).innerText()).toMatch(/^Give 5 mg\s+Give none\s+Ask a surgeon/);
    expect(await title(reader).inputValue()).toBe('Swollen leg after a long flight');
    expect(await question(reader).inputValue()).toBe('Which dose of heparin?');
  }
});

test('whoever changes a finding offline that a colleague corrects meanwhile is asked which one stays', async () => {
  const { hash } = await makeDraft();
  const [page, colleague] = [await visit(hash), await visit(hash, COLLEAGUE)];
  // The cursor is placed while still online; End then puts " today" after the existing text.
  await note(page).getByText('Potassium 3.5').click();
  await page.context().setOffline(true);
  await page.keyboard.press('End');
  await page.keyboard.type(' today');
  await note(colleague).getByText('Potassium 3.5').click();
  // The wait is set up before typing, so the answer that confirms the colleague's change cannot
  // slip by.
  const isStored = colleague.waitForResponse((reply) => reply.url().includes('/value/'));
  await colleague.keyboard.press('End');
  await colleague.keyboard.type('3');
  // The colleague's "Potassium 3.53" must be stored before the other page is online again. In the
  // other order there would be no earlier change to collide with.
  await isStored;
  await page.context().setOffline(false);
  await page.frameLocator('iframe').getByText('Somebody else has changed the same text').waitFor();
  // The editor just tells of the conflict; the choice between the two texts is made back in the
  // chat.
  await button(page, 'Chat').click();
  await shown(page, '“Potassium 3.53” by now, and you wrote “Potassium 3.5 today”');
  await button(page, 'Use mine').click();
  await openEditor(page);
  // `exact` rules out a mixture of both versions: after "Use mine" the finding is what was typed
  // offline, without the colleague's 3.
  await note(page).getByText('Potassium 3.5 today', { exact: true }).waitFor();
});

test('nothing is ordered before all that was written has arrived', async () => {
  const { hash } = await makeDraft();
  const page = await visit(hash);
  await page.evaluate(() => device?.setFlags({ ITEM_ORDER_VIA_CREATE_EDIT: true }));
  // On a slow line the app has tried by itself before, and tells of that as well.
  await page.addLocatorHandler(button(page, 'Okay'), (okay) => okay.click());
  // A thousand refusals outlast the app's own retries, so the corrected dose cannot slip through
  // before "Request" is pressed.
  await control('fault', { match: 'PUT /api/v1/question/', errors: [{ title: 'Not now' }], times: 1000 });
  await correctDose(page);
  await button(page, 'Request').click();
  await shown(page, 'Not now');
  // An empty fault lifts the refusal, and the same button can now send the correction and go on to
  // the order.
  await control('fault', {});
  await button(page, 'Request').click();
  await button(page, 'Post').click();
  await expect
    .poll(async () => {
      // The log also covers the first, refused attempt. Had that one ordered anything, two calls
      // would be counted instead of one.
      const calls: { method: string; path?: string }[] = await control('log');
      return calls.filter(({ method, path }) => method === 'POST' && path?.endsWith('/order')).length;
    })
    .toBe(1);
});
