// Where one goes on from a case that is solved, or whose time has expired.
import type { BrowserContextOptions, Page } from 'playwright-core';
import { isrlText } from '../service/isrl';
import { address, control } from './app';
import {
  button,
  glimpsed,
  historyFollows,
  isHome,
  logIn,
  MEMBER,
  openFromMenu,
  openLink,
  shown,
  startSolving,
  typeFirstAnswer,
} from './signIn';

/**
 * The name fills the title of a test, and the options go to the new browser context, where they
 * replace the default viewport. The phone has to stay first, as the test of the menu takes it by
 * its index.
 */
const WINDOWS = [
  ['a phone', { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true }],
  ['a desk', { viewport: { width: 1280, height: 800 } }],
] as const;

const QUESTION = { title: 'Diagnosis?', solution: 'Gout' };

/**
 * The answer by user 7, who is also the one signed in, makes the case solved before the page first
 * opens it.
 */
const SOLVED = { title: 'A hot toe', questions: [{ ...QUESTION, answers: [{ by: 7, terms: ['Gout'] }] }] };

const signIn = async (options: BrowserContextOptions) => {
  const page = await logIn(MEMBER, '/', options);
  await isHome(page);
  return page;
};

/** Has seen all that is shown once but for the offer of a push about each daily case. */
const forgetOffer = async () => {
  // The marks are read first and spread into the new value, so that only this one changes and no
  // other introduction gets in the way of the test.
  const { tutorials_completed: seen } = await control('users', { id: 7 });
  const tutorials_completed = { ...seen, has_shown_vlm_notification_modal: [0] };
  await control('users', { id: 7, tutorials_completed });
};

/**
 * Passes over hidden copies of a heading. Waiting for it to be hidden therefore succeeds as soon
 * as no visible heading has this name.
 */
const heading = (page: Page, name: string) =>
  page.getByRole('heading', { name }).filter({ visible: true }).first();

/**
 * The page joins the chat in its own time, so the service's log is polled until the event turns up
 * there.
 */
const isInChat = () =>
  expect
    .poll(async () =>
      (await control('log')).some(({ event }: { event?: string }) => event?.includes('join_chat')),
    )
    .toBe(true);

test.each(WINDOWS)(
  'on %s, a solved case tells of its first message, which is read once one has gone home',
  async (_, options) => {
    // User 12 becomes a member of the case, to write in its chat later on.
    const { hash, chat_uuid } = await control('cases', {
      ...SOLVED,
      members: [[12, 'COL']],
    });
    await forgetOffer();
    const page = await signIn(options);
    await openLink(page, `/o/${hash}`);
    await button(page, 'Go home').waitFor();
    // A message sent before the page has joined might not reach it live, and the button would then
    // not count it.
    await isInChat();
    // Signing in this way yields a token, with which the message goes through the same API that
    // members use.
    const { auth_token } = await control('users', { id: 12, sign_in: true });
    await fetch(address(`/api/v2/${chat_uuid}/messages?`), {
      method: 'POST',
      headers: { 'Auth-Token': auth_token },
      body: JSON.stringify({ data: { client_generated_id: 'a', message: 'Aspirate it' } }),
    });
    await button(page, 'Chat: 1').click();
    await shown(page, 'Aspirate it');
    await page.getByRole('slider', { name: 'Card height' }).filter({ visible: true }).press('ArrowDown');
    // Listening starts before the click, as the request may leave at once. It also sees later
    // requests only, so a chat reported as read before going home would leave this waiting until
    // it fails.
    const isRead = page.waitForRequest(/interaction\/read/);
    await button(page, 'Go home').click();
    await isRead;
    // This is the offer that forgetOffer has made due again.
    await button(page, 'Skip for now').click();
    await page.getByRole('tab', { name: 'Home', selected: true }).waitFor();
    await heading(page, 'A hot toe').waitFor({ state: 'hidden' });
  },
);

test.each(WINDOWS)(
  'on %s, whoever runs out of time goes on with the case, or to another one',
  async (_, options) => {
    const page = await signIn(options);
    for (const [title, choice] of [
      ['A cold toe', 'Continue'],
      ['A hot toe', 'Next case'],
    ] as const) {
      // Two seconds are enough to start and then to run out without a long wait.
      const offer = { amount: 5, time_to_fulfill: 2 };
      const { hash } = await control('cases', { title, questions: [QUESTION], offer });
      await openLink(page, `/o/${hash}`);
      await heading(page, title).waitFor();
      await startSolving(page);
      await shown(page, 'Time has expired!');
      await button(page, choice).click();
      // Going on means that an answer can still be typed after the time has expired. The other
      // choice leaves the case, and the two waits after the loop check where it leads: away from
      // it, to a case not yet started.
      if (choice === 'Continue') await typeFirstAnswer(page, 'Gout');
    }
    await heading(page, 'A hot toe').waitFor({ state: 'hidden' });
    await button(page, 'Start').waitFor();
  },
);

test.each(WINDOWS)(
  'on %s, a changed choice of specialties holds from the next case on',
  async (_, options) => {
    // Without a choice the other case comes first, as the first press on Go confirms. Seeing this
    // one later is thus due to the chosen specialty.
    await control('cases', { title: 'Stones', questions: [QUESTION], specialties: ['Urology'] });
    await control('cases', { title: 'A hot toe', questions: [QUESTION] });
    const page = await signIn(options);
    await page.getByRole('tab', { name: 'Training' }).click();
    await button(page, 'Go').click();
    await heading(page, 'A hot toe').waitFor();
    await button(page, 'Back').click();
    await openFromMenu(page, 'Case recommendations');
    await page.getByRole('checkbox', { name: 'Urology', exact: true }).click();
    // Whoever goes on at once gets there before the choice has.
    await control('fault', { match: 'PUT /api/v1/filter-preference', hold: true });
    await page.keyboard.press('Escape');
    await button(page, 'Go').click();
    await historyFollows(page);
    // The choice is let through only after the second press on Go, so the next case has to respect
    // a choice that the service hadn't yet received at that moment.
    await control('release', {});
    await heading(page, 'Stones').waitFor();
  },
);

test.each(WINDOWS)(
  'on %s, whoever has solved the last case of their specialties is told so',
  async (_, options) => {
    // The one case made here is already solved, so that after the choice of Urology nothing is
    // left to offer.
    const { hash } = await control('cases', SOLVED);
    const page = await signIn(options);
    await openFromMenu(page, 'Case recommendations');
    await page.getByRole('checkbox', { name: 'Urology', exact: true }).click();
    await page.keyboard.press('Escape');
    await openLink(page, `/o/${hash}`);
    await button(page, 'Solve another case').click();
    await shown(page, 'No more cases matching your preferences!');
  },
);

// Runs on the phone only. One case was solved by user 7 and the other was created by them, since
// the menu offers different entries for each.
test('the menu of a case leads to all that its solver, and its creator, may do with it', async () => {
  const solved = await control('cases', { ...SOLVED, givesCme: true });
  const own = await control('cases', { ...SOLVED, title: 'A cold toe', creator_id: 7 });
  // Two of the entries copy a link, for which the page needs leave to write to the clipboard.
  const page = await signIn({ ...WINDOWS[0][1], permissions: ['clipboard-write'] });
  await page.evaluate('device.setFlags({ CME: true, ITEM_COPY: true })');
  // Opens the menu anew for each entry. The exact text keeps a short entry such as "Share" from
  // matching longer texts.
  const choose = async (entry: string) => {
    await button(page, 'More options').click();
    await page.getByText(entry, { exact: true }).filter({ visible: true }).click();
  };

  await openLink(page, `/o/${solved.hash}`);
  await button(page, 'Go home').waitFor();
  for (const [entry, outcome] of [
    ['Get item link', 'Case link copied to clipboard!'],
    ['Share', 'Link copied to clipboard'],
    ['Gift Impact to creator', 'Enjoyed this case?'],
    ['Redeem CME', 'Redeem 1 CME credits'],
  ] as const) {
    // The watch begins before the choice, because a brief notice could be gone before a wait that
    // started afterwards.
    const isDone = glimpsed(page, outcome);
    await choose(entry);
    await isDone;
  }
  // With nothing left to give, the gift has to be paid for, which is why the form for a card
  // follows.
  await control('impact', { user_id: 7, net: 0 });
  await choose('Gift Impact to creator');
  await button(page, 'Gift!').click();
  await page.getByLabel('Card number').waitFor();
  const calls: { path?: string }[] = await control('log');
  const gifts = calls.filter(({ path }) => path?.includes('/gift/agent/'));
  // The list must match in length too: exactly one gift call, and it names user 43 rather than the
  // giver.
  expect(gifts).toMatchObject([{ path: expect.stringContaining(isrlText('user', 43)) }]);
  // Each choice waits for its entry to show, so finding the second proves that the first took
  // effect, and the third proves the same of the second.
  for (const entry of ['Mute notifications', 'Enable notifications', 'Mute notifications'])
    await choose(entry);

  await openLink(page, `/o/${own.hash}`);
  await heading(page, 'A cold toe').waitFor();
  await choose('Edit case');
  await shown(page, 'Case type not supported');
  await button(page, 'Okay').click();
  // The copy must get an address of its own. Checking the path alone could pass at once if the
  // page already stood on one that begins like this.
  const before = page.url();
  await choose('Copy case');
  await page.waitForURL((url) => url.href !== before && url.pathname.startsWith('/case/'));
});
