import { control, openApp } from './app';
import { button, logIn, shown, signUp, typeSentCode } from './signIn';

test('a professional walks through all steps to the home tabs', async () => {
  const page = await signUp();
  await shown(page, 'STEP 1 / 5');
  await page.getByPlaceholder('Robin Doe').and(page.locator(':focus')).waitFor();
  await page.keyboard.type('Ada');
  await page.keyboard.press('Enter');
  await shown(page, 'Please enter a first and last name');
  await page.keyboard.type(' Lovelace');
  await page.keyboard.press('Enter');

  await shown(page, 'STEP 2 / 5');
  await page.getByPlaceholder('example.com').and(page.locator(':focus')).waitFor();
  await page.keyboard.type('ada@example.org');
  await page.keyboard.press('Enter');

  await shown(page, 'Are you a medical professional or trainee?');
  await page.getByText('Yes', { exact: true }).click();
  await button(page, 'Continue').click();

  await shown(page, 'STEP 4 / 7');
  await button(page, 'Skip').click();

  await shown(page, 'STEP 5 / 7');
  await button(page, 'Continue').click();
  await shown(page, 'Please select a valid institution');
  await page.getByText('Saint Orla Medical Center').click();
  await button(page, 'Continue').click();

  await shown(page, 'STEP 6 / 7');
  await page.getByText('Attending', { exact: true }).click();
  await button(page, 'Continue').click();

  await shown(page, 'STEP 7 / 7');
  await button(page, 'Skip for now').click();
  await shown(page, /Finalizing your account/);
  await shown(page, 'Getting started');
});

test('who signs up from abroad proves the address first, and then the number', async () => {
  const page = await openApp();
  await button(page, 'Sign up').click();
  await page.getByRole('checkbox').click();
  await page.getByLabel('Country: United States').click();
  await page.getByText('United Kingdom').click();
  await page.getByLabel('Phone number').fill('7400123456');
  await page.getByLabel('Email address').fill('ada@example.org');
  await page.keyboard.press('Enter');
  await shown(page, 'Check your email.');
  await typeSentCode(page, 'ada@example.org');

  await shown(page, 'STEP 0 / 5');
  await button(page, 'Continue').click();
  await shown(page, 'Please enter the 6 digit code sent to +447400123456:');
  await typeSentCode(page, '+447400123456');
  await shown(page, 'STEP 1 / 5');
});

test('who comes back is asked only for what is missing, with the way back to earlier answers', async () => {
  await control('users', { id: 7, current_affiliation: { association: { id: 1, name: 'Riverbend' } } });
  const page = await logIn();
  await shown(page, 'What is your current institutional role?');
  await button(page, 'Back').click();
  await shown(page, 'What is your current institutional affiliation?');
  await button(page, 'Continue').click();
  await shown(page, 'What is your current institutional role?');
  await page.waitForURL('**/affiliation-role');
  await page.goBack();
  await page.goBack();
  await shown(page, 'STEP 4 / 7');
});

test.each([
  ['refused', { errors: [{ title: 'Closed for a moment' }] }, /Closed for a moment/],
  ['answered with nothing', { body: {} }, /errored out/],
  ['lost', { drop: true }, /error/i],
])('an answer that is %s stays in its field, and is saved on the next try', async (_name, fault, message) => {
  const page = await signUp();
  await page.locator('input:focus').and(page.getByPlaceholder('Robin Doe')).waitFor();
  await control('fault', { match: 'PUT /apps/cases/api/v2/users', times: 9, ...fault });
  await page.keyboard.type('Ada Lovelace');
  await page.keyboard.press('Enter');
  await shown(page, message);
  await control('fault', {});
  await button(page, 'Continue').click();
  await shown(page, 'STEP 2 / 5');
});

test('a photo that could not be uploaded can be chosen again', async () => {
  const { id } = await control('users', { id: 7, profile_photo: null, current_affiliation: null });
  expect(id).toBe(7);
  const page = await logIn();
  await page.getByText('Saint Orla Medical Center').click();
  await button(page, 'Continue').click();
  await page.getByText('Attending', { exact: true }).click();
  await button(page, 'Continue').click();

  const choose = async (name: string) => {
    const chooser = page.waitForEvent('filechooser');
    await button(page, name).click();
    await (await chooser).setFiles('public/icon.png');
  };
  await control('fault', { match: 'POST /api/v1/upload', errors: [{ title: 'Too busy' }] });
  await choose('Choose photo');
  await shown(page, 'Too busy');
  const saved = page.waitForResponse((answer) => answer.request().method() === 'PUT');
  await choose('Choose a different photo');
  expect((await (await saved).json()).user.profile_photo.url).toMatch(/^http/);
  await button(page, 'Continue').click();
  await shown(page, /Finalizing your account/);
});
