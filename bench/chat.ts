import assert from 'node:assert/strict';
import { randomUUID } from 'node:crypto';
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
import { median } from './timing';

const ROUNDS = 5;
const LONG = 5000;
const FIRST_PAGE = 100;
const DISTANCE = 20_000;
const WHEEL_STEP = 200;
const TYPED = 'the fever has gone down';

const makeChat = (service: Service, messages: number) => makeCase(service, 'Ward', discussion(messages));

const watchDrawing = (page: Page) => page.evaluate(() => probe.watchDrawing());

const rowsDrawnAgain = async (page: Page) =>
  (await page.evaluate((row) => probe.endWatching(row), testId('ChatRow'))).parts;

/** How many messages are held when the newest is seen, while all later pages are kept waiting. */
const measureFirstPage = async (page: Page, service: Service) => {
  const chat = await makeChat(service, LONG);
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

const measureIncoming = async (page: Page, text: string, send: () => Promise<unknown>) => {
  const thread = await watchMainThread(page);
  await thread.rest();
  await watchDrawing(page);
  const time = await thread.timeOf(async () => {
    await send();
    await page.waitForTimeout(300);
  });
  assert(await isSeen(page, { text, at: inside('ChatRow') }), `"${text}" does not show.`);
  return { time, rows: (await rowsDrawnAgain(page)).filter((row) => !row.includes(text)).length };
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
    for (let way = 0; way < DISTANCE; way += WHEEL_STEP) {
      await page.mouse.wheel(0, -WHEEL_STEP);
      await page.evaluate(() => new Promise(requestAnimationFrame));
    }
  });
  const to = await page.evaluate(readPlace, testId('ChatRow'));
  const moved = (from.oldest - to.oldest) * to.rowHeight;
  assert(moved > DISTANCE / 2, `The list moved by about ${moved} points only.`);
  assert(await isSeen(page, { text: 'Message', at: inside('ChatRow') }), 'No row shows.');
  return { time };
};

/** For each key but the first, which also wakes the button. */
const measureTyping = async (page: Page, chat: MadeCase) => {
  await openCase(page, chat);
  const field = page.getByRole('textbox', { name: /^(?!Title)/ }).filter({ visible: true });
  await field.fill('>');
  const thread = await watchMainThread(page);
  await thread.rest();
  await watchDrawing(page);
  const time = await thread.timeOf(() => page.keyboard.type(TYPED, { delay: 100 }));
  const rows = (await rowsDrawnAgain(page)).length;
  const written = await field.evaluate(
    (element) => (element as HTMLInputElement).value ?? element.textContent,
  );
  assert.equal(written, `>${TYPED}`);
  await leaveCase(page);
  return { time: time / TYPED.length, rows };
};

type Measure = (round: number) => Promise<{ time: number; rows?: number }>;

/** The medians of two measurements that take turns, and the most rows that the first drew again. */
const compare = async (rounds: number, measure: Measure, against: Measure) => {
  const pairs = [];
  for (let round = 0; round < rounds; round += 1)
    pairs.push({ own: await measure(round), other: await against(round) });
  return {
    times: [median(pairs.map(({ own }) => own.time)), median(pairs.map(({ other }) => other.time))] as const,
    rows: Math.max(...pairs.map(({ own }) => own.rows ?? 0)),
  };
};

const reportAgainstBareList = async (browser: Browser, service: Service, page: Page, chat: MadeCase) => {
  await openCase(page, chat);
  await see(page, newestOf(LONG));
  const texts = await page.evaluate(
    (uuid) =>
      probe
        .store()
        .getState()
        .CHATS?.[uuid]?.items.toSorted((a, b) => Number(a.id) - Number(b.id))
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
  const incoming = await compare(
    ROUNDS,
    (round) => measureIncoming(page, news(round), () => post(news(round))),
    (round) => measureIncoming(bare, news(round), () => addToBare([news(round)])),
  );
  reportRatio('Main thread for an incoming message, against the bare list', ...incoming.times, 2);
  report('  other rows drawn again', incoming.rows, 3, 'rows');

  const scrolling = await compare(
    3,
    () => measureScrolling(page),
    () => measureScrolling(bare),
  );
  reportRatio('Main thread for 20,000 points of scrolling, against the bare list', ...scrolling.times, 3);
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
  const held = await measureFirstPage(await openSignedIn(browser, service), service);
  report('  loaded when the newest rows show', held, FIRST_PAGE, 'messages');

  const opening = await compare(
    ROUNDS,
    () => measureOpening(page, long, LONG),
    () => measureOpening(page, short, 50),
  );
  reportRatio('Opening it stored until its newest rows are drawn, against 50', ...opening.times, 3);

  const typing = await compare(
    3,
    () => measureTyping(page, long),
    () => measureTyping(page, empty),
  );
  reportRatio('Main thread for a key in the composer, against an empty chat', ...typing.times, 1.2);
  report('  rows drawn again', typing.rows, 0, 'rows');

  await reportAgainstBareList(browser, service, page, long);
  await service.close();
};
