// What a flag hides, or no control opens.
import type { Page } from 'playwright-core';
import { control } from './app';
import { seriousFaults } from './axe';
import { button, goBack, isHome, logIn, openFromMenu, shown } from './signIn';

const TITLE = 'Fever after a swim';

const dialog = (page: Page, name: string) => page.getByRole('dialog', { name });

/**
 * The callback runs in the browser, so the route and its params travel as one serialisable
 * argument instead of through the closure. Where `device` is undefined, `?.` makes the call do
 * nothing without an error, and the wait that follows is what fails.
 */
const navigate = (page: Page, route: string, params?: object) =>
  page.evaluate((to) => device?.navigate(to.route, to.params), { route, params });

/** The bodies of the changes that reached the service. */
const sentTo = async (part: string) =>
  (await control('log')).flatMap(
    ({ method, path, body }: { method?: string; path?: string; body?: object }) =>
      method !== 'GET' && path?.includes(part) ? [body] : [],
  );

const makeCase = (fields: object) =>
  control('cases', { title: TITLE, findings: ['Five days of it.'], ...fields });

/**
 * Filled by the listeners that enter attaches and emptied before each test, so the errors of one
 * test cannot fail the next.
 */
let complaints: string[];
beforeEach(() => {
  complaints = [];
});
// Makes an error in the page fail a test whose own steps have passed. The errors have to be
// collected, because neither event rejects a Playwright call by itself.
afterEach(() => expect(complaints).toEqual([]));

/**
 * The listeners go on after logIn has returned, so errors during signing in are not gathered,
 * while those from setting the flags are. The flags are set once home is shown, and so before a
 * test opens the screens that depend on them.
 */
const enter = async (flags: Record<string, boolean>) => {
  const page = await logIn();
  page.on('pageerror', ({ message }) => complaints.push(message));
  page.on('console', (line) => line.type() === 'error' && complaints.push(line.text()));
  await isHome(page);
  await page.evaluate((chosen) => device?.setFlags(chosen), flags);
  return page;
};

test('the credit of a solved case is redeemed, and a certificate is sent for it', async () => {
  // Member 7, who signs in, has answered with the very term of the solution, so the case starts
  // out solved but not yet redeemed.
  const question = { title: 'Diagnosis?', solution: 'Gout', answers: [{ by: 7, terms: ['Gout'] }] };
  await makeCase({ givesCme: true, questions: [question] });
  const page = await enter({ CME: true });
  // The tab goes on choosing among the redeemed ones, while the list over it shows all.
  await navigate(page, 'CmeTab');
  await button(page, 'Select redeemed cases').click();
  await shown(page, 'No cases with CME redeemed yet.');
  await navigate(page, 'CmeScreen');
  await shown(page, TITLE);
  await shown(page, '0 credits already redeemed this year');
  await button(page, 'Select redeemed cases').click();
  await shown(page, 'No cases with CME redeemed yet.');
  await button(page, 'Cancel').click();

  await page.getByText(TITLE).filter({ visible: true }).last().click();
  await page.getByRole('button', { name: /^Spend/ }).click();
  // Going back before the button has gone could show the count from before the credit was
  // redeemed.
  await page.getByRole('button', { name: /^Spend/ }).waitFor({ state: 'hidden' });
  await goBack(page);
  await shown(page, '1 credits already redeemed this year');

  await button(page, 'Select redeemed cases').click();
  await shown(page, '0 of 1 selected');
  await page.getByRole('checkbox', { name: TITLE }).press('Space');
  expect(await seriousFaults(page)).toEqual([]);
  await button(page, 'Generate certificate').click();
  await shown(page, /Your cert \(#\w{8}\) for 1 credit\(s\) was sent!/);
  await button(page, 'Got it!').click();
  await shown(page, /^Last cert: /);
});

// Both skips are made while the service holds its answers, so two requests for a replacement are
// under way together. That is when the same case could come in twice.
test('each case that is skipped is told of, and another comes in its place, once', async () => {
  const page = await enter({ FEED_ITEM_MENU_SKIP: true });
  await page.getByRole('tab', { name: /Home/ }).click();
  const skip = async () => {
    await button(page, 'Actions').first().click();
    await page.getByText('Skip - not interested').filter({ visible: true }).click();
  };
  const told = async () =>
    (await control('log')).filter(({ path }: { path?: string }) =>
      path?.includes('get-next-recommendations'),
    );
  await control('fault', { match: 'GET /api/v1/get-next-recommendations', hold: true });
  await skip();
  await skip();
  await expect.poll(async () => (await told()).length).toBe(2);
  await control('release', {});
  const cards = page.getByTestId('FeedItem').filter({ visible: true });
  // evaluateAll does not wait for elements, so a card has to be there first. On an empty list the
  // comparison below would hold as 0 = 0.
  await button(page, 'Actions').first().waitFor();
  const titles = await cards.evaluateAll((all) =>
    all.map((card) => card.querySelector('[aria-label]')?.ariaLabel),
  );
  // A repeated label shrinks the set: labels A, B, B give a size of 2 against a length of 3. Two
  // cards without a label would count as repeats of one another, too.
  expect(new Set(titles).size).toBe(titles.length);
});

test('specialties, availability and filters hold once they are chosen', async () => {
  await makeCase({ item_type: 'D', members: [{ user_id: 7, role: 'COM' }] });
  const page = await enter({ ROUTING_AVAILABILITY: true });

  const specialties = dialog(page, 'Case recommendations');
  await openFromMenu(page, 'Case recommendations');
  await specialties.getByRole('checkbox').first().waitFor();
  // Clearing the choice first leaves Cardiology as the sole specialty, which the array of exactly
  // one string below relies on.
  await specialties.getByRole('button', { name: 'None' }).click();
  await specialties.getByLabel('Search specialties').fill('cardiol');
  await specialties.getByRole('checkbox', { name: /^Cardiology$/ }).click();
  await button(page, 'Close').click();
  await expect
    .poll(() => sentTo('/filter-preference'))
    .toContainEqual({ filter_preference_dict: { tag_uuids: [expect.any(String)] } });
  await openFromMenu(page, 'Case recommendations');
  await specialties.getByRole('checkbox', { name: /^Cardiology$/, checked: true }).waitFor();
  await page.keyboard.press('Escape');
  await specialties.waitFor({ state: 'detached' });

  const isAvailable = async () => Boolean((await control('users', { id: 7 })).available_now);
  const wasAvailable = await isAvailable();
  expect(wasAvailable).toBe(false);
  await page.evaluate(() => device?.setPermission('notifications', 'denied'));
  await button(page, 'Menu').click();
  // The locator matches the switch just in the state that the service reported. If the switch
  // showed the opposite, nothing would be pressed and the step would time out.
  await page.getByRole('switch', { name: /^Notify me/, checked: wasAvailable }).click();
  await expect.poll(isAvailable).toBe(!wasAvailable);
  // Nobody hears of a case while the device holds the messages back.
  const reminder = dialog(page, 'Notifications are disabled');
  await reminder.getByRole('button', { name: 'Skip for now' }).click();
  await reminder.waitFor({ state: 'detached' });
  await page.keyboard.press('Escape');

  const row = page.getByTestId('InboxItem').filter({ hasText: TITLE });
  await page.getByTestId('NavInbox').click();
  await row.waitFor();
  await button(page, 'Filter').click();
  await dialog(page, 'Select filters').getByRole('checkbox', { name: 'Archived' }).click();
  await page.keyboard.press('Escape');
  await row.waitFor({ state: 'hidden' });
  await button(page, 'Filter').click();
  // Asking for the checked box proves that the filter outlived the closing of its dialog. The
  // press then takes the filter off, which is why the row comes back.
  await page.getByRole('checkbox', { name: 'Archived', checked: true }).click();
  await button(page, 'Close').click();
  await row.waitFor();
});

test('the dialogs for privacy and for the size of a panel hand back what was chosen', async () => {
  const page = await enter({});
  const heard: object[] = [];
  // A function cannot be handed to page.evaluate as an argument, so hear is put on the page's
  // global object, where ask looks it up. What the page passes to it ends in the heard array of
  // this process.
  await page.exposeFunction('hear', (choice: object) => heard.push(choice));
  const ask = (route: string) =>
    page.evaluate((name) => {
      const { hear } = globalThis as { hear?: unknown };
      device?.navigate(name, { onDone: hear, persistSelect: hear });
    }, route);

  await ask('AnonymityModal');
  await page.getByRole('radio', { name: /^Private/ }).click();
  expect(await seriousFaults(page)).toEqual([]);
  await button(page, 'Done').click();
  await page.getByRole('dialog').waitFor({ state: 'detached' });

  await ask('AgentPanelModal');
  await page.getByRole('slider').press('ArrowRight');
  await page.getByRole('checkbox', { name: 'Remember my choice next time' }).click();
  expect(await seriousFaults(page)).toEqual([]);
  await button(page, 'Continue').click();
  // The array runs through both dialogs in order, so a call too many, too few or out of turn fails
  // here. The 5 has to come twice, once as the size of this panel and once as the new default.
  await expect.poll(() => heard).toEqual([{ anonymous: true }, { panelSize: 5 }, { updatedDefaultCount: 5 }]);
});

test('"Done" saves the questions of a case that is out already, and orders nothing', async () => {
  const questions = [{ title: 'What is the cause?' }];
  const { isrl } = await makeCase({ item_type: 'CC', status: 'O', creator_id: 7, questions });
  const page = await enter({ ITEM_ORDER_VIA_CREATE_EDIT: true });
  await navigate(page, 'CaseScreen', { itemIsrlStr: isrl });
  await button(page, 'More options').first().click();
  await page.getByRole('menuitem', { name: 'Edit item details' }).click();
  await page.getByLabel('Enter question').fill('Which test comes first?');
  await button(page, 'Done').click();
  await isHome(page);
  await expect
    .poll(async () => JSON.stringify(await sentTo('/question/')))
    .toContain('Which test comes first?');
  // Checked after the question has arrived, because straight after the press an empty list would
  // prove little.
  expect(await sentTo('/order')).toEqual([]);
});

test('what only tells something opens, is open to assistive technology, and closes', async () => {
  const { isrl } = await makeCase({ item_type: 'CC', status: 'DR', creator_id: 7 });
  await control('impact', { user_id: 7, net: 321 });
  await control('users', { id: 7, tutorials_completed: {} });
  const page = await enter({});
  const ofCase = { itemIsrlStr: isrl, title: TITLE, createNewItem: false };
  await navigate(page, 'CaseScreen', { itemIsrlStr: isrl });
  await button(page, 'Members').waitFor();

  // A row holds the route, a text that shows it is open, the button that closes it, and the
  // params. The first four rows have no params, so that part is undefined for them. `as const`
  // keeps the rows as tuples, which gives each part its own type.
  for (const [route, content, wayOut, params] of [
    ['RedeemImpactScreenModal', 'NOT YET ACTIVE', 'Close'],
    ['ImpactBalanceModal', /Balance:.*321/, 'Close'],
    ['SolveCaseInformationModal', 'Earn rewards', 'Got it!'],
    ['DeviceModal', /Device id: \S+/, 'Close'],
    ['ItemMembersModalPopup', 'Amara Diallo', 'Done', ofCase],
    ['ItemOrderModalPopup', 'Total Impact:', 'Cancel', ofCase],
    ['ItemOrderScreen', 'Ask the community your question!', 'Get started', ofCase],
  ] as const) {
    await navigate(page, route, params);
    await shown(page, content);
    expect(await seriousFaults(page), route).toEqual([]);
    await button(page, wayOut).last().click();
    // The filter drops hidden elements, so a text that stays in the document but can no longer be
    // seen counts as detached.
    await page.getByText(content).filter({ visible: true }).first().waitFor({ state: 'detached' });
  }
});
