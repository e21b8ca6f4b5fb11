import assert from 'node:assert/strict';
import { randomUUID } from 'node:crypto';
import { setTimeout as wait } from 'node:timers/promises';
import type { Browser, Page } from 'playwright-core';
import { control, type Service, serve } from './browser';
import { APP, INSIDE } from './folders';
import { watchMainThread } from './mainThread';
import {
  COLLEAGUE_ID,
  discussion,
  inside,
  isSeen,
  leaveCase,
  loadChat,
  type MadeCase,
  makeCase,
  messagesHeld,
  newestOf,
  openCase,
  openProbedPage,
  openSignedIn,
  see,
  testId,
} from './member';
import { report, reportConditions, reportRatio } from './report';
import { compare, compareAtOnce, most, quickerHalf } from './timing';

const ROUNDS = 5;
const TYPING_ROUNDS = 11;
/**
 * Single ones differ by a quarter on a busy machine, and now and then the browser clears up in the middle of one.
 * Many more would fill the first stretch of the scrolling, whose length is told by the messages before them.
 */
const INCOMING_ROUNDS = 50;
const LONG = 5000;
const FIRST_PAGE = 100;
const DISTANCE = 20_000;
/** Of that distance, between two turns of the other list. */
const STRETCH = 5000;
const WHEEL_STEP = 200;
/** After so many milliseconds in view a message counts as read. */
const READING_TIME = 1000;
const TYPED = 'the fever has gone down';

const makeChat = (service: Service, messages: number) => makeCase(service, 'Ward', discussion(messages));

const watchDrawing = (page: Page) => page.evaluate(() => probe.watchDrawing());

const rowsDrawnAgain = async (page: Page) =>
  (await page.evaluate((row) => probe.endWatching(row), testId('ChatRow'))).parts;

/** How many messages are held when the newest is seen, while all later pages are kept waiting. */
const measureFirstPage = async (page: Page, chat: MadeCase) => {
  await page.route(/\/messages\?/, () => undefined);
  await openCase(page, chat);
  await see(page, newestOf(LONG));
  const held = await messagesHeld(page, chat);
  await page.context().close();
  return held;
};

const measureLoading = async (page: Page, chat: MadeCase, messages: number) => {
  const time = await (await watchMainThread(page)).timeOf(() => loadChat(page, chat, messages));
  assert(await isSeen(page, newestOf(messages)), 'The newest message does not show.');
  await leaveCase(page);
  return time;
};

const measureOpening = async (page: Page, chat: MadeCase, messages: number) => {
  const thread = await watchMainThread(page);
  await thread.rest();
  const from = await openCase(page, chat);
  const time = (await see(page, newestOf(messages))) - from;
  await leaveCase(page);
  return { time };
};

/** With all that follows from it: its storing, its tint and the unread count, and their going once it is read. */
const measureIncoming = async (page: Page, text: string, send: () => Promise<unknown>) => {
  let untilSeen = Number.NaN;
  const time = await (await watchMainThread(page)).timeOf(async (soFar) => {
    await watchDrawing(page);
    await send();
    await see(page, { text, at: inside('ChatRow') });
    untilSeen = await soFar();
    await wait(READING_TIME);
  });
  return { time, untilSeen, rows: (await rowsDrawnAgain(page)).filter((row) => !row.includes(text)).length };
};

/** The scroll offset won't do: the list shifts it whenever it learns the heights of rows. */
const readPlace = (row: string) => {
  const rows = [...document.querySelectorAll<HTMLElement>(row)];
  const numbers = rows.flatMap(({ textContent }) => /Message (\d+)/.exec(textContent ?? '')?.[1] ?? []);
  const height = rows.reduce((sum, { offsetHeight }) => sum + offsetHeight, 0);
  return { oldest: Math.min(...numbers.map(Number)), rowHeight: height / numbers.length };
};

const measureScrolling = async (page: Page) => {
  const from = await page.evaluate(readPlace, testId('ChatRow'));
  await page.mouse.move(195, 400);
  const time = await (await watchMainThread(page)).timeOf(async () => {
    for (let way = 0; way < STRETCH; way += WHEEL_STEP) {
      await page.mouse.wheel(0, -WHEEL_STEP);
      await page.evaluate(() => new Promise(requestAnimationFrame));
    }
  });
  const to = await page.evaluate(readPlace, testId('ChatRow'));
  const moved = (from.oldest - to.oldest) * to.rowHeight;
  assert(moved > STRETCH / 2, `The list moved by about ${moved} points only.`);
  assert(await isSeen(page, { text: 'Message', at: inside('ChatRow') }), 'No row shows.');
  return { time };
};

/** For each key but the first, which also wakes the button. Those that a busy moment of the machine hits don't count. */
const measureTyping = async (page: Page, chat: MadeCase) => {
  await openCase(page, chat);
  const field = page.getByRole('textbox', { name: /^(?!Title)/ }).filter({ visible: true });
  await field.fill('>');
  const times: number[] = [];
  await (await watchMainThread(page)).timeOf(async (soFar) => {
    await watchDrawing(page);
    for (const key of TYPED) {
      const before = await soFar();
      await page.keyboard.type(key, { delay: 100 });
      times.push((await soFar()) - before);
    }
  });
  const rows = (await rowsDrawnAgain(page)).length;
  const written = await field.evaluate(
    (element) => (element as HTMLInputElement).value ?? element.textContent,
  );
  assert.equal(written, `>${TYPED}`);
  // With a draft in the composer an incoming message would not become the one to answer.
  await field.clear();
  await leaveCase(page);
  return { time: quickerHalf(times), rows };
};

const sum = (figures: number[]) => figures.reduce((total, figure) => total + figure, 0);

const reportAgainstBareList = async (browser: Browser, service: Service, page: Page, chat: MadeCase) => {
  await openCase(page, chat);
  await see(page, newestOf(LONG));
  const texts = await page.evaluate(
    (uuid) =>
      probe
        .store()
        .getState()
        .CHATS?.[uuid]?.items.slice()
        .sort((a, b) => Number(a.id) - Number(b.id))
        .flatMap(({ message }) => message || []),
    chat.chat_uuid,
  );
  const bareService = await serve(INSIDE);
  const bare = await openProbedPage(browser);
  await bare.goto(bareService.url);
  const addToBare = (more: unknown) => bare.evaluate(`addToBareList(${JSON.stringify(more)})`);
  await addToBare(texts);
  await see(bare, newestOf(LONG));

  const { auth_token } = await control(service, 'users', { id: COLLEAGUE_ID, sign_in: true });
  const post = (message: string) =>
    fetch(`${service.url}/api/v2/${chat.chat_uuid}/messages`, {
      method: 'POST',
      headers: { 'content-type': 'application/json', 'auth-token': auth_token },
      body: JSON.stringify({ data: { client_generated_id: randomUUID(), message }, auto_archive: false }),
    });
  const news = (round: number) => `News ${round}.`;
  const incoming = await compareAtOnce(
    INCOMING_ROUNDS,
    (round) => measureIncoming(page, news(round), () => post(news(round))),
    (round) => measureIncoming(bare, news(round), () => addToBare([news(round)])),
  );
  reportRatio('Main thread for an incoming message, against the bare list', ...incoming('time'), 3.5);
  reportRatio('  until it shows', ...incoming('untilSeen', quickerHalf), 2.2);
  report('  other rows drawn again', incoming('rows', most)[0], 3, 'rows');

  const scrolling = await compare(
    DISTANCE / STRETCH,
    () => measureScrolling(page),
    () => measureScrolling(bare),
  );
  reportRatio(
    'Main thread for 20,000 points of scrolling, against the bare list',
    ...scrolling('time', sum),
    3,
  );
  await bare.context().close();
  await bareService.close();
};

export const reportChat = async (browser: Browser) => {
  const service = await serve(APP);
  const [empty, short, middling, long] = [
    await makeChat(service, 0),
    await makeChat(service, 50),
    await makeChat(service, 500),
    await makeChat(service, LONG),
  ];
  const page = await openSignedIn(browser, service);
  reportConditions('A chat of 5,000 messages');

  // The first chat also loads the screen's code.
  await measureLoading(page, short, 50);
  const few = await measureLoading(page, middling, 500);
  reportRatio('Main thread for its first load, against 500', await measureLoading(page, long, LONG), few, 12);
  const held = await measureFirstPage(await openSignedIn(browser, service), long);
  report('  loaded when the newest rows show', held, FIRST_PAGE, 'messages');

  const opening = await compare(
    ROUNDS,
    () => measureOpening(page, long, LONG),
    () => measureOpening(page, short, 50),
  );
  reportRatio('Opening it stored until its newest rows are drawn, against 50', ...opening('time'), 3);

  const typing = await compare(
    TYPING_ROUNDS,
    () => measureTyping(page, long),
    () => measureTyping(page, empty),
  );
  reportRatio(
    'Main thread for a key in the composer, against an empty chat',
    ...typing('time', quickerHalf),
    1.2,
  );
  report('  rows drawn again', typing('rows', most)[0], 0, 'rows');

  await reportAgainstBareList(browser, service, page, long);
  await service.close();
};
