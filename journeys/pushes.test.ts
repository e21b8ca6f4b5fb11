/*
 * Pushes messages into the running app through `device`, and checks which screen each leads to and
 * what lies below it. The instructions inside the messages name the first case and the first pack
 * in the state of a service created here, so these records have to be known to the service behind
 * the page as well. A foreground message shows a card that has to be pressed, while an opened one
 * leads on by itself. Going back afterwards shows whether the earlier screen, and what was typed
 * there, has stayed.
 */
import type { Page } from 'playwright-core';
import { areas } from '../service/areas';
import { isrlText } from '../service/isrl';
import { createService } from '../service/service';
import { control, openApp } from './app';
import {
  button,
  goBack,
  isAtCase,
  isHome,
  isWelcomed,
  logIn,
  MEMBER,
  openFromMenu,
  openLink,
  typeNumber,
  typeSentCode,
} from './signIn';

/**
 * Destructuring takes the first entry of each, and gives undefined where there is none, hence the
 * optional chaining below.
 */
const { cases, packs } = createService(areas).state;
const [first] = cases.values();
const [pack] = packs.values();

const toCase = {
  instruction_type: 'SHOW_CASE_DEFAULT_PAGE',
  top_level_item_id: first?.uuid,
  item_isrl: first?.isrl,
};
const toPack = { instruction_type: 'SHOW_PACK', item_isrl: isrlText('pack', pack?.id ?? '') };

/**
 * `evaluate` hands over a single argument, so message and arrival travel as one tuple, whose types
 * `as const` keeps. The instruction is a string of JSON within the data. All messages share a
 * title, so tests find a card by its body.
 */
const push = (
  page: Page,
  body: string,
  how?: 'initial' | 'opened' | 'foreground',
  instruction: object = toCase,
) =>
  page.evaluate(([message, arrival]) => device?.push(message, arrival), [
    {
      data: { instruction_message: JSON.stringify(instruction) },
      notification: { title: 'New answer', body },
    },
    how,
  ] as const);

test('a message shows for a moment, and leads to its case when pressed', async () => {
  const page = await logIn();
  await isHome(page);
  await push(page, 'From a colleague');
  const card = page.getByText('From a colleague');
  await card.waitFor();
  // Nothing is pressed here: the card has to go by itself. The second message has another text, so
  // that its locator cannot meet the first card.
  await card.waitFor({ state: 'detached' });
  await push(page, 'From another one');
  await page.getByText('From another one').click();
  await isAtCase(page);
  await goBack(page);
  await isHome(page);
});

test('a message opened from outside leads to its case over the tabs', async () => {
  const page = await logIn();
  await isHome(page);
  await push(page, 'From a colleague', 'opened');
  await isAtCase(page);
  await goBack(page);
  await isHome(page);
});

test('a message opened before the sign-in leads to its case afterwards', async () => {
  const page = await openApp();
  await isWelcomed(page);
  // Pushed only once, before anybody is signed in, so the instruction has to outlast the whole
  // login. The test expects the case straight after the code.
  await push(page, 'From a colleague', 'opened');
  await button(page, 'Log in').click();
  await typeNumber(page, MEMBER);
  await typeSentCode(page, `+1${MEMBER}`);
  await isAtCase(page);
});

test('a message that is being written waits below the cases to which others lead, and above a pack', async () => {
  const page = await logIn();
  await isHome(page);
  await page.getByText('AIs + experts').click();
  const field = page.getByPlaceholder("What's on your mind?");
  await field.fill('Half a question');
  // The second turn starts from the draft to which the first one returned, so both ways of
  // arriving are tried on the same text.
  for (const how of ['foreground', 'opened'] as const) {
    await push(page, 'From a colleague', how);
    if (how === 'foreground') await page.getByText('From a colleague').click();
    await isAtCase(page);
    await button(page, 'Close').click();
    await expect.poll(() => field.inputValue()).toBe('Half a question');
    await page.waitForURL(/new-item/);
  }
  // The pack goes below the draft. Its title is therefore awaited as attached, not as visible, and
  // its address comes only after the draft is closed and that is confirmed.
  await push(page, 'A new pack', 'opened', toPack);
  await page
    .getByText(pack?.title ?? '')
    .first()
    .waitFor({ state: 'attached' });
  expect(await field.inputValue()).toBe('Half a question');
  await page.keyboard.press('Escape');
  await button(page, 'Okay').click();
  await page.waitForURL(/pack/);
});

test('what is being typed in a case waits below the pack from which one came, and below other cases', async () => {
  const { hash } = await control('cases', { title: 'Ward', item_type: 'CC', status: 'DR', creator_id: 7 });
  const page = await logIn();
  await isHome(page);
  await push(page, 'A new pack', 'opened', toPack);
  await page.waitForURL(/pack/);
  await openLink(page, `/o/${hash}`);
  await isAtCase(page);
  // Kept because `isAtCase` accepts any case, while the steps back have to reach this very one.
  const place = page.url();
  await button(page, 'More options').click();
  await page.getByText('Report', { exact: true }).filter({ visible: true }).click();
  await page.getByRole('radio', { name: 'Harmful' }).click();
  await button(page, 'Continue').click();
  const field = page.getByRole('textbox', { name: /^Provide further info/ });
  await field.fill('Too much potassium');
  for (const [how, instruction] of [
    ['foreground', toPack],
    ['opened', toCase],
  ] as const) {
    // A dialog over the case hides neither.
    await push(page, 'Your choice', 'opened', { instruction_type: 'SHOW_USER_PREFERENCES' });
    await page.getByRole('dialog').waitFor();
    await push(page, 'From a colleague', how, instruction);
    if (how === 'foreground') await page.getByText('From a colleague').click();
    // The second instruction leads from one case to another, where `isAtCase` would be content at
    // once. The identifier is compared in its encoded form, as the address carries it.
    await page.waitForURL((url) => url.href.includes(encodeURIComponent(String(instruction.item_isrl))));
    await goBack(page);
    await page.waitForURL(place);
    expect(await field.inputValue()).toBe('Too much potassium');
  }
  // Also while one looks at the reasons again.
  await page.getByText('Back', { exact: true }).filter({ visible: true }).click();
  await push(page, 'From a colleague', 'opened', toPack);
  await page.waitForURL((url) => url.href !== place);
  await goBack(page);
  await page.waitForURL(place);
  await button(page, 'Continue').click();
  expect(await field.inputValue()).toBe('Too much potassium');
});

test('in a wide window no dialog hides the case to which an opened message leads', async () => {
  const page = await logIn(MEMBER, '/', { viewport: { width: 1280, height: 800 } });
  await isHome(page);
  await openFromMenu(page, 'Dark mode');
  const dialog = page.getByRole('dialog', { name: 'Dark mode preferences' });
  await dialog.waitFor();
  await push(page, 'From a colleague', 'opened');
  await isAtCase(page);
  // Being at the case is not enough, as the dialog could still lie over it.
  await dialog.waitFor({ state: 'detached' });
});
