/*
 * Walks through joining and logging in: the welcome pages, the form, the six digits of the code
 * and the ways in which staff act for others. The tests fetch the code that was sent through
 * `sentCode`, and type it as a user would. Typing the last digit sends the code, so no button
 * follows it. Where a call matters, the test starts to listen before the step that causes it.
 */
import { control, openApp } from './app';
import {
  agree,
  button,
  goBack,
  isHome,
  MEMBER,
  NEWCOMER,
  openFromMenu,
  openLogin,
  sentCode,
  shown,
  typeCode,
  typeNumber,
  typeSentCode,
  wrong,
} from './signIn';

test('the welcome pages lead to joining', async () => {
  const page = await openApp();
  await shown(page, 'Obtain the best answers using multiple AIs + experts');
  await button(page, 'Page 4 of 5').click();
  await button(page, 'Next page').click();
  await button(page, 'Join now').waitFor();
  // The last page offers its own way to join, in place of the usual button.
  await button(page, 'Sign up').waitFor({ state: 'hidden' });
  await button(page, 'Join now').click();
  await shown(page, 'Create an account to join our community!');
});

test('a newcomer is told what is missing, and signs up with the last digit of the code', async () => {
  const page = await openApp();
  await button(page, 'Sign up').click();
  await button(page, 'Continue').click();
  await shown(page, 'Please enter a valid phone number');
  // Nobody has this number yet.
  const number = '2015550199';
  // Typed without pressing a field first, so the refusal must have put the cursor into the phone
  // number. The terms are complained of only once the number is valid.
  await page.keyboard.type(number);
  await button(page, 'Continue').click();
  await shown(page, /^Please confirm that you have read and accept/);
  await page.getByRole('checkbox').press('Space');
  await button(page, 'Continue').click();
  await shown(page, `Please enter the 6 digit code sent to +1${number}:`);
  await typeSentCode(page, `+1${number}`);
  await shown(page, 'STEP 1 / 5');
});

test('a wrong code is refused, and its corrected digit signs in', async () => {
  const page = await openLogin();
  await page.getByLabel('Digit 1 of 6').waitFor();
  const code = await sentCode(`+1${MEMBER}`);
  // Only the last digit differs: 123459 becomes 123450, as 9 + 1 is taken modulo 10.
  await typeCode(page, wrong(code));
  const okay = button(page, 'Okay');
  await okay.waitFor();
  // A press beside the message must not close it, or Okay could not be pressed next.
  await page.mouse.click(5, 400);
  await okay.click();
  // Only the sixth digit is entered anew, so the five before it must have stayed.
  await page.getByLabel('Digit 6 of 6').fill(code.slice(5));
  await isHome(page);
});

test('the right code signs in when it is pasted once more, after it never arrived', async () => {
  const page = await openLogin();
  await page.getByLabel('Digit 1 of 6').waitFor();
  const code = await sentCode(`+1${MEMBER}`);
  // Breaks off the first verification alone; the pasted code, which is the same, gets through.
  await page.route(/verify/, (call) => call.abort(), { times: 1 });
  await typeCode(page, code);
  await button(page, 'Okay').press('Enter');
  // The first field takes all six digits at once, as in pasting.
  await page.getByLabel('Digit 1 of 6').fill(code);
  await isHome(page);
});

test('a code that is corrected while the wrong one is on its way signs in without a word', async () => {
  await control('fault', { match: 'POST /apps/cases/api/v3/verify', hold: true });
  const page = await openLogin();
  await page.getByLabel('Digit 1 of 6').waitFor();
  const code = await sentCode(`+1${MEMBER}`);
  // Listens before typing, since the last digit sends the call at once.
  const request = page.waitForRequest(/verify/);
  await typeCode(page, wrong(code));
  const late = await request;
  await page.getByLabel('Digit 6 of 6').fill(code.slice(5));
  await isHome(page);
  await control('release', {});
  // The late refusal must have reached the page before the count, or the absence of a message
  // would prove nothing.
  await late.response();
  expect(await button(page, 'Okay').count()).toBe(0);
});

test('who asks for a new code is told that it was sent, and signs in also while that call hangs', async () => {
  const page = await openLogin();
  await page.getByLabel('Digit 1 of 6').waitFor();
  await button(page, 'Resend code').click();
  await shown(page, 'Verification code resent');
  // Set only after the first resending, which has to succeed, so that it catches the one by email.
  await control('fault', { match: 'POST /apps/cases/api/v3/login', hang: true });
  const request = page.waitForRequest(/login/);
  await button(page, 'Send code via email').click();
  expect((await request).postDataJSON()).toMatchObject({ email_fallback: true });
  await typeSentCode(page, `+1${MEMBER}`);
  await isHome(page);
});

test('going back from the code keeps the number, and another try works', async () => {
  const page = await openLogin();
  await page.getByLabel('Digit 1 of 6').waitFor();
  await goBack(page);
  await button(page, 'Log in via email').click();
  await page.getByLabel('Email address').fill('maya');
  await button(page, 'Log in via phone').click();
  // The detour through the email form keeps the number, 2015550107, which the field shows with its
  // punctuation.
  expect(await page.getByLabel('Phone number').inputValue()).toBe('(201) 555-0107');
  await button(page, 'Continue').click();
  await typeSentCode(page, `+1${MEMBER}`);
  await isHome(page);
});

test('staff sign in as somebody else without that member’s code', async () => {
  const page = await openLogin('2015550109');
  await typeSentCode(page, '+12015550109');
  await isHome(page);
  await button(page, 'Menu').click();
  await page.getByText('[STAFF ONLY] Log in as user').click();
  await shown(page, 'STAFF ONLY');
  await typeNumber(page, MEMBER);
  // No code is fetched or typed for this member: Home has to follow from here by itself.
  await shown(page, 'Auto verify');
  await isHome(page);
  await button(page, 'Menu').click();
  // Waits until the menu is there, as a count of zero would otherwise also fit a menu that has yet
  // to open.
  await page.getByText('Log out').waitFor();
  expect(await page.getByText('[STAFF ONLY] Log in as user').count()).toBe(0);
});

test('staff sign somebody up without their code, once that person’s terms are accepted', async () => {
  const page = await openLogin('2015550109');
  await typeSentCode(page, '+12015550109');
  await isHome(page);
  await openFromMenu(page, '[STAFF ONLY] Sign up as user');
  await shown(page, 'STAFF ONLY');
  await typeNumber(page, NEWCOMER);
  await shown(page, 'Accept policies');
  await agree(page);
  await button(page, 'Continue').click();
  await shown(page, 'Auto verify');
  // A new account has no complete profile, so the first question about it comes instead of Home.
  await shown(page, "What's your full name?");
});

test('the browser’s back button leaves the list of countries first, and then the form', async () => {
  const page = await openApp();
  await button(page, 'Sign up').click();
  await page.waitForURL('**/sign-up');
  await page.getByLabel('Country: United States').click();
  await page.getByRole('dialog').waitFor();
  await goBack(page);
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  // The first step back may close only the list: the address has to be that of the form still.
  await page.waitForURL('**/sign-up');
  await page.getByLabel('Phone number').click();
  await goBack(page);
  await shown(page, 'Obtain the best answers using multiple AIs + experts');
});
