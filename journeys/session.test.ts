import { control } from './app';
import { button, isHome, isWelcomed, logIn, reload, shown } from './signIn';

test('a reload comes back to the same place, without the welcome pages', async () => {
  const page = await logIn();
  await isHome(page);
  await page.getByRole('tab', { name: 'Impact' }).click();
  await page.waitForURL('**/impact');
  await reload(page);
  await page.getByRole('tab', { name: 'Impact', selected: true }).waitFor();
  const views = await page.evaluate(() => device?.analytics.map(({ name }) => name));
  expect(views).not.toContain('welcome_screen_viewed');
});

test('a login that the service has ended leads back to the start, once that is read', async () => {
  const page = await logIn();
  await isHome(page);
  await control('fault', {
    match: 'GET /apps/cases/api/v2/users/-1',
    errors: [{ code: 'CVN-ERR-21', title: 'Signed out elsewhere', desc: 'Please log in again.' }],
  });
  await reload(page);
  await shown(page, 'Signed out elsewhere');
  await page.keyboard.press('Escape');
  await page.mouse.click(5, 5);
  await button(page, 'Okay').click();
  await isWelcomed(page);
  await reload(page);
  await isWelcomed(page);
});
