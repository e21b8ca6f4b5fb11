/*
 * Walks new and returning users through the sign-up steps, typing and clicking as they would. The
 * step counter is checked along the way, as its start and its total change with the answers. Much
 * is typed on the bare keyboard, so those steps first wait until the expected box has the focus.
 */
import { control, openApp } from './app';
import { button, fillInFromAbroad, glimpsed, goBack, logIn, shown, signUp, typeSentCode } from './signIn';

test('a professional walks through all steps to the home tabs', async () => {
  const page = await signUp();
  await shown(page, 'STEP 1 / 5');
  await page.getByPlaceholder('Robin Doe').and(page.locator(':focus')).waitFor();
  await page.keyboard.type('Ada');
  await page.keyboard.press('Enter');
  await shown(page, 'Please enter a first and last name');
  // The refused Ada is still in the box and the focus with it, so this text continues it to Ada
  // Lovelace.
  await page.keyboard.type(' Lovelace');
  await page.keyboard.press('Enter');

  await shown(page, 'STEP 2 / 5');
  await page.getByPlaceholder('example.com').and(page.locator(':focus')).waitFor();
  await page.keyboard.type('ada@example.org');
  await page.keyboard.press('Enter');

  await shown(page, 'Are you a medical professional or trainee?');
  await page.getByText('Yes', { exact: true }).click();
  await button(page, 'Continue').click();

  // The Yes given before brings two more steps, so the total goes from 5 to 7.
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
  const chooser = page.waitForEvent('filechooser');
  await button(page, 'Choose photo').click();
  await (await chooser).setFiles('public/icon.png');
  // Set before the click, because the message may be gone again quickly.
  const finalizing = glimpsed(page, 'Finalizing your account');
  await button(page, 'Continue').click();
  await finalizing;
  await shown(page, 'Getting started');
});

test('who signs up from abroad proves the address first, and then the number', async () => {
  const page = await openApp();
  await fillInFromAbroad(page);
  await page.keyboard.press('Enter');
  await shown(page, 'Check your email.');
  await typeSentCode(page, 'ada@example.org');

  // After the email, proving the phone number comes ahead of step 1, hence the 0.
  await shown(page, 'STEP 0 / 5');
  await button(page, 'Continue').click();
  await shown(page, 'Please enter the 6 digit code sent to +447400123456:');
  await typeSentCode(page, '+447400123456');
  await shown(page, 'STEP 1 / 5');
});

test('who comes back is asked only for what is missing, with the way back to earlier answers', async () => {
  // An affiliation without a role is stored, so the questions start at step 6 of 7. The way back
  // leads over 5 to 4, though neither was asked on the way in.
  await control('users', { id: 7, current_affiliation: { association: { id: 1, name: 'Riverbend' } } });
  const page = await logIn();
  await shown(page, 'What is your current institutional role?');
  await button(page, 'Back').click();
  await shown(page, 'What is your current institutional affiliation?');
  await button(page, 'Continue').click();
  await shown(page, 'What is your current institutional role?');
  await page.waitForURL('**/affiliation-role');
  await goBack(page);
  await page.goBack();
  await shown(page, 'STEP 4 / 7');
});
