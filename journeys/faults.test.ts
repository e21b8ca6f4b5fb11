/*
 * Takes the app through sign-up, the waiting list, new terms, the home tabs and a lost network
 * while the service is made to fail. Most journeys hand their requests to `getOver`, which arms
 * each kind of failure through `control`, makes the app call, looks for the message and for what
 * was typed, and in the end holds one answer back and releases it. The faults live in the service
 * and not in the page, so they have to be taken back before the next step. Within the sign-up the
 * order of steps is fixed, as each one starts on the screen that the `next` of the one before has
 * led to.
 */
import type { Locator, Page } from 'playwright-core';
import { control, openApp } from './app';
import {
  button,
  fillInFromAbroad,
  HOLDS_OLD_TERMS,
  isHome,
  logIn,
  reload,
  sentCode,
  shown,
  typeCode,
  WAITING,
} from './signIn';

const V2 = '/apps/cases/api/v2';
const V3 = '/apps/cases/api/v3';

const REASON = 'Closed for a moment';
/**
 * Only the second one carries a reason. `getOver` therefore expects `REASON` for it, and the
 * step's own `unexplained` text for the first and the third.
 */
const FAILURES = [
  { body: {} },
  { errors: [{ title: REASON, desc: 'Please come back soon.' }] },
  { drop: true },
];

/** Of who signs up first. */
const FIRST_NEW_ID = 101;

/**
 * `call` is compared with the start of method and path, so a step for `PUT` on `users` also
 * catches a longer path that begins the same way.
 */
interface Step {
  /** The beginning of the method and address. */
  call: string;
  /** Makes the app call, the first time and again. */
  ask(): Promise<unknown>;
  /** Fields, and the text that must still stand in them after each failure. */
  typed?: [Locator, string];
  /** What is said when the service gave no reason. */
  unexplained?: string;
  /** What the answer leads to in the end. */
  next: string;
}

/**
 * Joins the values of all matching inputs, so six boxes of one digit read as one code and a single
 * field reads as itself. An empty box adds nothing: five digits typed into six boxes give a text
 * of five.
 */
const textOf = (fields: Locator) =>
  fields.evaluateAll((all) => all.map((field) => (field as HTMLInputElement).value).join(''));

/** Looks more often than the browser's own waiting, which adds up here. */
const isThere = (what: Locator, expected = true) =>
  expect.poll(async () => (await what.count()) > 0, { message: `${what}` }).toBe(expected);

/** Each failure is told and leaves everything as it was; then a late answer leads on. */
const getOver = async (page: Page, { call, ask, typed, unexplained = 'Request errored out', next }: Step) => {
  for (const fault of FAILURES) {
    const message = 'errors' in fault ? REASON : unexplained;
    const told = page.getByRole('alert').or(page.getByRole('alertdialog')).getByText(message);
    // The message of the round before must be gone first. Two of the failures are told in the same
    // words, and the old message would pass for the new one.
    await isThere(told, false);
    // A browser repeats by itself what was lost on a connection that had worked before.
    await control('fault', { match: call, times: 9, ...fault });
    await ask();
    await isThere(told);
    // Up to nine calls were set to fail, and what is left of them must not meet the next request.
    await control('fault', {});
    const okay = button(page, 'Okay');
    // Some failures are told in a dialog with a button and others without one. `count` does not
    // wait, but the message has been seen by now, so the dialog is there if there is to be one.
    if (await okay.count()) await okay.click();
    if (typed) await expect.poll(() => textOf(typed[0]), { message: call }).toBe(typed[1]);
  }
  await control('fault', { match: call, hold: true });
  // Listens before the app is made to call, as a quick request would otherwise be over before
  // anybody waits for it. The release comes only after the request was seen, which makes the
  // answer a late one.
  const asked = page.waitForRequest((request) =>
    `${request.method()} ${new URL(request.url()).pathname}`.startsWith(call),
  );
  await ask();
  await asked;
  await control('release', {});
  // Hidden matches are passed over, so text in a part of the page that is not on view does not
  // count.
  await isThere(page.getByText(next).filter({ visible: true }));
};

test('from the first screen to the home tabs, every failure can be got over', async () => {
  const page = await openApp();
  // Gives back a function, as `getOver` asks four times for each step: once for each failure and
  // once for the held answer.
  const press = (name: string) => () => button(page, name).click();
  const goOn = press('Continue');
  const digits = page.getByLabel(/^Digit/).filter({ visible: true });
  /** The last digit sends the code, and typing it anew sends it again. */
  const finish = (code: string) => async () => {
    // For the code 123456, `slice(5)` is "6". Filling in the same digit again would change
    // nothing, so the box is emptied first, and the pause lets the app take that in.
    await digits.last().fill('');
    await page.waitForTimeout(50);
    await digits.last().fill(code.slice(5));
  };

  await fillInFromAbroad(page);
  await getOver(page, {
    call: `POST ${V3}/signup`,
    ask: goOn,
    typed: [page.getByLabel('Email address'), 'ada@example.org'],
    next: 'Check your email.',
  });

  const emailCode = await sentCode('ada@example.org');
  // Five digits leave the code unsent, so "Resend code" can be tried with something in the boxes
  // that a failure could wipe out. The code was read before the resend and is entered after it, so
  // the journey counts on its staying valid.
  await typeCode(page, emailCode.slice(0, 5));
  await getOver(page, {
    call: `POST ${V3}/signup`,
    ask: press('Resend code'),
    typed: [digits, emailCode.slice(0, 5)],
    next: 'Verification code resent',
  });
  await getOver(page, {
    call: `POST ${V3}/verify`,
    ask: finish(emailCode),
    typed: [digits, emailCode],
    next: 'STEP 0 / 5',
  });

  await getOver(page, {
    call: `POST ${V3}/users`,
    ask: goOn,
    typed: [page.getByLabel('Phone number').filter({ visible: true }), '7400 123456'],
    next: 'Please enter the 6 digit code sent to +447400123456:',
  });
  const phoneCode = await sentCode('+447400123456');
  await typeCode(page, phoneCode.slice(0, 5));
  await getOver(page, {
    call: `POST ${V3}/users`,
    ask: press('Resend code'),
    typed: [digits, phoneCode.slice(0, 5)],
    next: 'Verification code resent',
  });
  // Puts the notice about the new code away before the last digit is entered.
  await button(page, 'Okay').click();
  await getOver(page, {
    call: `POST ${V3}/users`,
    ask: finish(phoneCode),
    typed: [digits, phoneCode],
    next: 'STEP 1 / 5',
  });

  const name = page.getByPlaceholder('Robin Doe');
  await name.fill('Ada Lovelace');
  // Shared by the steps that store a piece of the profile. Each adds its own field and the screen
  // that it leads to.
  const save = { call: `PUT ${V2}/users`, ask: goOn };
  await getOver(page, { ...save, typed: [name, 'Ada Lovelace'], next: 'STEP 2 / 5' });
  await page.getByPlaceholder('example.com').and(page.locator(':focus')).press('Enter');
  // With this answer the way gets longer: the count goes from 2 of 5 to 4 of 7.
  await page.getByText('Yes', { exact: true }).click();
  await getOver(page, { ...save, next: 'STEP 4 / 7' });

  /** A new text is searched for by itself, and the same one with "Retry". */
  const lookFor = (field: Locator, text: string) => async () => {
    // The first attempt types the text. After a failure the text still stands there, and filling
    // it in again would start no search, so the later attempts press "Retry".
    if ((await field.inputValue()) === text) await button(page, 'Retry').click();
    else await field.fill(text);
  };
  const expertise = page.getByPlaceholder('Search expertise');
  // The list that comes without a search has to stand first. A request still under way for it
  // could meet the fault that is meant for the search.
  await shown(page, 'Cardiothoracic surgery');
  await getOver(page, {
    call: `GET ${V3}/specialties`,
    ask: lookFor(expertise, 'cardio'),
    typed: [expertise, 'cardio'],
    next: 'Interventional cardiology',
  });
  await expertise.fill('Kite flying');
  await getOver(page, {
    call: `POST ${V3}/tags`,
    ask: press('Kite flying'),
    typed: [expertise, 'Kite flying'],
    next: 'Interventional cardiology',
  });
  await getOver(page, { ...save, next: 'STEP 5 / 7' });

  const institution = page.getByPlaceholder('Riverside Hospital');
  await shown(page, 'Marrow Bay');
  await getOver(page, {
    call: `GET ${V2}/search/associations`,
    ask: lookFor(institution, 'orla'),
    typed: [institution, 'orla'],
    next: 'Saint Orla Medical Center',
  });
  await page.getByText('Saint Orla Medical Center').click();
  await getOver(page, { ...save, typed: [institution, 'Saint Orla Medical Center'], next: 'STEP 6 / 7' });
  await page.getByText('Attending', { exact: true }).click();
  await getOver(page, {
    ...save,
    typed: [page.getByPlaceholder('Attending'), 'Attending'],
    next: 'STEP 7 / 7',
  });

  const choosePhoto = async () => {
    const chooser = page.waitForEvent('filechooser');
    // The button has another name once a photo was chosen, and this runs again after each failure.
    await button(page, 'Choose photo').or(button(page, 'Choose a different photo')).click();
    await (await chooser).setFiles('public/icon.png');
  };
  const photo = { ask: choosePhoto, next: 'Add your profile photo' };
  const unexplained = 'Sorry, an error occurred while uploading this media.';
  await getOver(page, { ...photo, call: 'POST /api/v1/upload', unexplained });
  // A photo takes two calls, the upload and the saving of the profile, and each is made to fail in
  // turn. `photo` is spread last, so its way of asking replaces "Continue" while the call stays
  // that of `save`.
  await getOver(page, { ...save, ...photo });
  await goOn();
  await shown(page, 'Getting started');
  const keptPhoto = async () => (await control('users', { id: FIRST_NEW_ID })).profile_photo?.url;
  await expect.poll(keptPhoto).toMatch(/^http/);
}, 120_000);

test('who waits for a place gets over every failure, too', async () => {
  const page = await logIn(WAITING);
  await shown(page, '120');
  const refresh = () => button(page, 'Refresh').click();
  await getOver(page, { call: `GET ${V2}/users/-1`, ask: refresh, next: '120' });
});

test('new terms are asked about again until an answer has arrived', async () => {
  const page = await logIn(HOLDS_OLD_TERMS);
  const terms = page.getByRole('dialog', { name: /^We've updated our Terms/ });
  await terms.waitFor();
  const accept = async () => {
    // Each attempt starts from a reload, so the dialog has to come back after every failure before
    // its box can be ticked.
    await reload(page);
    await terms.getByRole('checkbox').click();
    await button(page, 'Confirm').click();
  };
  await getOver(page, { call: `PUT ${V2}/users`, ask: accept, next: 'RISE TOGETHER.' });
  await expect.poll(async () => (await control('users', { id: 10 })).accepted_tos).toBe(true);
});

test('the home tabs come, whatever becomes of what the app asks for meanwhile', async () => {
  const page = await logIn();
  await isHome(page);
  for (const fault of [...FAILURES, { delay_ms: 400 }, { hang: true }]) {
    for (const match of ['GET /apps', 'GET /economy', 'GET /ping']) {
      // All three beginnings are armed before the reload, so one start of the app meets the same
      // fault on each of them.
      await control('fault', { match, times: 9, ...fault });
    }
    await reload(page);
    // The faults are still in force here. They are taken back only after the tabs were seen and no
    // dialog was found.
    await isHome(page);
    expect(await page.getByRole('alertdialog').count()).toBe(0);
    await control('fault', {});
  }
});

test('what could not be loaded without a network comes by itself once that is back', async () => {
  const page = await logIn();
  await isHome(page);
  const leaderboard = page.getByText('This month').filter({ visible: true });
  // The tab itself has come, which a busy machine takes a while for. What it shows has not.
  await page.waitForFunction(() =>
    performance.getEntriesByType('resource').some(({ name }) => name.includes('TabImpactScreen')),
  );
  await page.context().setOffline(true);
  await page.getByRole('tab', { name: 'Impact' }).click();
  await button(page, 'Okay').click();
  await shown(page, 'This could not be loaded.');
  await page.context().setOffline(false);
  // Nothing is pressed after the network is back, so the list has to come from the app's own new
  // attempt.
  await isThere(leaderboard);
});
