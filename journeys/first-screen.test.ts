import { address, openApp } from './app';
import { button, shown } from './signIn';

const REST_OF_APP = /\/AppWithStore-/;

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
