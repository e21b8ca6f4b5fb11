import { address, openApp } from './app';
import { button, isHome, logIn, openFromMenu, shown } from './signIn';

const REST_OF_APP = /\/__app-/;

test('who presses before the app is there gets to where the press leads, and hears what keeps it away', async () => {
  const page = await openApp();
  let isAway = true;
  await page.route(REST_OF_APP, (route) => (isAway ? route.abort() : route.continue()));
  await page.goto(address());
  await button(page, 'Next page').click();
  await button(page, 'Sign up').click();
  await shown(page, /check your internet connection/);
  isAway = false;
  await page.getByLabel('Phone number').waitFor();
  await button(page, 'Back').click();
  await shown(page, /immediate/i);
});

test('the welcome screen is there before any code has come, and a press on it is kept until then', async () => {
  const page = await openApp();
  let arrive = () => {};
  const arrival = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  await page.route(/\/main-/, (route) => arrival.then(() => route.continue()));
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
  await page.route(/\/main-/, (route) => route.abort());
  await page.goto(address());
  const ground = await page.locator('#splash').evaluate((splash) => getComputedStyle(splash).backgroundColor);
  expect(ground).toBe('rgb(28, 28, 28)');
  await page.waitForFunction(() =>
    [...document.fonts].some(({ family, status }) => family === 'Nunito Sans' && status === 'loaded'),
  );
});
