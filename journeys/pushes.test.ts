import type { Page } from 'playwright-core';
import { createService } from '../service/service';
import { openApp } from './app';
import { button, isAtCase, isHome, isWelcomed, logIn, MEMBER, typeNumber, typeSentCode } from './signIn';

const [first] = createService().state.cases.values();

const push = (page: Page, body: string, how?: 'initial' | 'opened') =>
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
