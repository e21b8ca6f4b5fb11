/*
 * Loads the page while parts of its code are held back or refused, and checks that what people
 * press or type meanwhile is kept and acted on later. Each journey sets up its interception with
 * `page.route` and then goes to the address again, so that the load itself runs under it. Code is
 * let through either by a flag, read anew at each request, or by a promise that the held requests
 * wait for.
 */
import { address, openApp } from './app';
import { button, isHome, logIn, MEMBER, openFromMenu, shown, typeNumber } from './signIn';

const REST_OF_APP = /\/__app-/;

test('who presses before the app is there gets to where the press leads, and hears what keeps it away', async () => {
  const page = await openApp();
  // Changing this is enough to let later requests through, as the handler reads it each time.
  // Those already refused stay refused, so the app has to ask again by itself.
  let isAway = true;
  await page.route(REST_OF_APP, (route) => (isAway ? route.abort() : route.continue()));
  await page.goto(address());
  await button(page, 'Next page').click();
  await button(page, 'Sign up').click();
  await shown(page, /check your internet connection/);
  isAway = false;
  // Nothing is pressed again: the earlier "Sign up" has to lead here once the code can be fetched.
  await page.getByLabel('Phone number').waitFor();
  await button(page, 'Back').click();
  await shown(page, /immediate/i);
});

/** The form to log in with, while the app is held back. */
const openFormAhead = async () => {
  const page = await openApp();
  let arrive = () => {};
  // The function given to a promise runs at once, so `arrive` is the real resolver before anybody
  // gets it. Calling it frees the requests that wait, and later ones pass straight away.
  const arrival = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  await page.route(REST_OF_APP, (route) => arrival.then(() => route.continue()));
  await page.goto(address());
  await button(page, 'Log in').click();
  const field = page.getByLabel('Phone number');
  // Callers may type on the keyboard without a click, which needs the focus to be in the field.
  await field.and(page.locator(':focus')).waitFor();
  return { page, field, arrive };
};

test('who logs in types before the app is there, and goes on in its own form without a break', async () => {
  const { page, field, arrive } = await openFormAhead();
  // Types 5550107, moves the caret to the front, and adds 201 after the form was exchanged. The
  // number reads (201) 555-0107 only if digits, focus and caret all carry over; a caret at the end
  // would put 201 last.
  await page.keyboard.type(MEMBER.slice(3));
  await page.keyboard.press('Home');
  const first = await field.elementHandle();
  arrive();
  // The old field leaves the document when the app's own form takes its place. Typing sooner would
  // test the old one only.
  await page.waitForFunction((element) => !element?.isConnected, first);
  await page.keyboard.type(MEMBER.slice(0, 3));
  expect(await field.inputValue()).toBe('(201) 555-0107');
  await page.keyboard.press('Enter');
  await shown(page, `Please enter the 6 digit code sent to +1${MEMBER}:`);
});

test('a number that is sent before the rest of the way in is there waits for it, however long it is away', async () => {
  const page = await openApp();
  let isAway = true;
  await page.route(/\/__wayIn-/, (route) => (isAway ? route.abort() : route.continue()));
  await page.goto(address());
  await button(page, 'Log in').click();
  await page.getByLabel('Phone number').fill(MEMBER);
  await page.keyboard.press('Enter');
  await shown(page, /check your internet connection/);
  // After a deployment, the server may no longer have it.
  await button(page, 'Restart app').waitFor();
  isAway = false;
  await page.getByLabel('Digit 1 of 6').waitFor();
});

test('an address that is sent before the app is there is sent as soon as it is', async () => {
  const { page, arrive } = await openFormAhead();
  await button(page, 'Log in via email').click();
  await page.getByLabel('Email address').fill('maya.lindqvist@corvana.');
  // Some browsers leave the focus in the field, whose keyboard then goes on composing the last word.
  await page.evaluate(() => addEventListener('mousedown', (event) => event.preventDefault(), true));
  const devTools = await page.context().newCDPSession(page);
  // The address was filled in up to its last dot, and this word completes it while still being
  // composed. The selection ends at 7, the length of "example", so the caret stands behind it.
  await devTools.send('Input.imeSetComposition', { text: 'example', selectionStart: 7, selectionEnd: 7 });
  await button(page, 'Continue').click();
  // The button turns disabled while the app is still held back, which shows that the press was
  // taken.
  await page.getByRole('button', { name: 'Continue', disabled: true }).waitFor();
  arrive();
  await page.getByLabel('Digit 1 of 6').waitFor();
});

test('the welcome screen is there before any code has come, and a press on it is kept until then', async () => {
  const page = await openApp();
  let arrive = () => {};
  const arrival = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  await page.route(/\/main-/, (route) => arrival.then(() => route.continue()));
  // Waiting for the whole load would never end here, as the script is held until `arrive` is
  // called further down.
  await page.goto(address(), { waitUntil: 'commit' });
  await button(page, 'Sign up').click();
  arrive();
  await page.getByLabel('Phone number').waitFor();
});

test('the launch screen has the colour that was chosen, and the typeface comes before any code', async () => {
  const page = await logIn();
  await isHome(page);
  await openFromMenu(page, 'Dark mode');
  await page.getByRole('radio', { name: /^Dark/ }).click();
  await page.getByRole('radio', { name: /^Dark/, checked: true }).waitFor();
  // Without its main script the app cannot paint anything, so colour and typeface have to come
  // from the page itself.
  await page.route(/\/main-/, (route) => route.abort());
  await page.goto(address());
  const ground = await page.locator('#splash').evaluate((splash) => getComputedStyle(splash).backgroundColor);
  expect(ground).toBe('rgb(28, 28, 28)');
  await page.waitForFunction(() =>
    [...document.fonts].some(({ family, status }) => family === 'Nunito Sans' && status === 'loaded'),
  );
});

test('a part of the app whose request hangs is asked for again', async () => {
  const page = await openApp();
  // Browsers let each further request for the same address wait for the one that hangs.
  await page.route(REST_OF_APP, (route) => {
    // A request with a query goes on. One without is neither answered nor refused, so it hangs,
    // and only a new attempt at a different address gets through.
    if (new URL(route.request().url()).search) return route.continue();
  });
  await page.goto(address());
  await button(page, 'Log in').click();
  await typeNumber(page, MEMBER);
  // The long limit leaves the app time to give up on what hangs before it asks again.
  await page.getByLabel('Digit 1 of 6').waitFor({ timeout: 90_000 });
});
