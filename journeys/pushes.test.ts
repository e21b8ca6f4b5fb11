import type { Page } from 'playwright-core';
import { createService } from '../service/service';
import { openApp } from './app';
import {
  button,
  isAtCase,
  isHome,
  isWelcomed,
  logIn,
  MEMBER,
  openFromMenu,
  typeNumber,
  typeSentCode,
} from './signIn';

const [first] = createService().state.cases.values();

const push = (page: Page, body: string, how?: 'initial' | 'opened' | 'foreground') =>
  page.evaluate(([message, arrival]) => device?.push(message, arrival), [
    {
      data: {
        instruction_message: JSON.stringify({
          instruction_type: 'SHOW_CASE_DEFAULT_PAGE',
          top_level_item_id: first?.uuid,
          item_isrl: first?.isrl,
        }),
      },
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
  await card.waitFor({ state: 'detached', timeout: 6000 });
  await push(page, 'From another one');
  await page.getByText('From another one').click();
  await isAtCase(page);
  await page.goBack();
  await isHome(page);
});

test('a message opened from outside leads to its case over the tabs', async () => {
  const page = await logIn();
  await isHome(page);
  await push(page, 'From a colleague', 'opened');
  await isAtCase(page);
  await page.goBack();
  await isHome(page);
});

test('a message opened before the sign-in leads to its case afterwards', async () => {
  const page = await openApp();
  await isWelcomed(page);
  await push(page, 'From a colleague', 'opened');
  await button(page, 'Log in').click();
  await typeNumber(page, MEMBER);
  await typeSentCode(page, `+1${MEMBER}`);
  await isAtCase(page);
});

test('a message that is being written waits below the cases to which others lead', async () => {
  const page = await logIn();
  await isHome(page);
  await page.getByText('AIs + experts').click();
  await page.getByPlaceholder("What's on your mind?").fill('Half a question');
  for (const how of ['foreground', 'opened'] as const) {
    await push(page, 'From a colleague', how);
    if (how === 'foreground') await page.getByText('From a colleague').click();
    await isAtCase(page);
    await button(page, 'Close').click();
    await expect
      .poll(() => page.getByPlaceholder("What's on your mind?").inputValue())
      .toBe('Half a question');
    await page.waitForURL(/new-item/);
  }
});

test('in a wide window no dialog hides the case to which an opened message leads', async () => {
  const page = await logIn(MEMBER, '/', { viewport: { width: 1280, height: 800 } });
  await isHome(page);
  await openFromMenu(page, 'Dark mode');
  const dialog = page.getByRole('dialog', { name: 'Dark mode preferences' });
  await dialog.waitFor();
  await push(page, 'From a colleague', 'opened');
  await isAtCase(page);
  await dialog.waitFor({ state: 'detached' });
});
