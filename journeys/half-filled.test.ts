/*
 * Fills in forms all over the app, from the profile to the login, and has `comesBackWhole` check
 * each of them against the ways that lead out. Every entry of `PLACES` tells how to get to a form,
 * what to fill in and which texts it must hold afterwards; `but` names the ways out that differ
 * there. Entries with `enter` start in their own way, as the login and the sign-up have to be
 * reached without an account.
 */
import type { Page } from 'playwright-core';
import { openApp } from './app';
import { button, MEMBER, signUp } from './signIn';
import { comesBackWhole, IN_A_SCREEN, type Place, pressUnless } from './waysOut';

/**
 * Takes the last match on view, as a screen below may have a field of the same name.
 */
const field = (page: Page, name: string | RegExp) =>
  page.getByRole('textbox', { name }).filter({ visible: true }).last();

/**
 * The function runs in the browser and cannot see `route` from here, so the name is handed over as
 * an argument.
 */
const openDialog = (route: string) => (page: Page) => page.evaluate((name) => device?.navigate(name), route);

/**
 * `name` serves for the title, the row and the label of the edit button: "About me" gives "Edit
 * about me". The row is matched by its beginning only, so whatever follows the name in it does not
 * matter.
 */
const inProfile = (name: string, fill: Place['fill'], ...holds: string[]): Place => ({
  place: `"${name}" in the profile`,
  open: async (page) => {
    await openDialog('EditProfileScreen')(page);
    const seen = { visible: true };
    const row = page.getByRole('link', { name: new RegExp(`^${name}`) }).filter(seen);
    await pressUnless(page.getByLabel(`Edit ${name.toLowerCase()}`).filter(seen).last(), row.last());
  },
  fill,
  holds,
});

const choose = (name: string, text: string) => async (page: Page) => {
  // Five letters, such as "Saint" or "Fello", are enough to search with. The full text comes from
  // picking the option, so a value that was merely typed is not what is tested.
  await page.getByRole('combobox', { name }).fill(text.slice(0, 5));
  await page.getByRole('option', { name: text, exact: true }).click();
};

/**
 * Without an account there is no list of cases and no case to go to. These entries stand after the
 * spread and so replace the ones for an ordinary screen.
 */
const BEFORE_THE_LOGIN: Place['but'] = {
  ...IN_A_SCREEN,
  'a case in the list beside it': 'no such way',
  'another case': 'no such way',
  'a link from outside': 'no such way',
};

const PLACES: Place[] = [
  inProfile('Name', (page) => field(page, 'Name').fill('Maya Berg'), 'Maya Berg'),
  inProfile('About me', (page) => field(page, 'About me').fill('On nights.'), 'On nights.'),
  inProfile(
    'Primary institution',
    choose('Primary institution', 'Saint Orla Medical Center'),
    'Saint Orla Medical Center',
  ),
  inProfile('Role', choose('Role', 'Fellow'), 'Fellow'),
  inProfile(
    'Expertise areas',
    (page) => page.getByText('Dermatology').filter({ visible: true }).last().click(),
    'Remove Cardiology',
    'Remove Internal medicine',
    'Remove Dermatology',
  ),
  inProfile(
    'Use case',
    (page) => page.getByRole('radio', { name: /^I am looking/ }).click(),
    'I am looking for medical answers',
  ),
  inProfile('Phone number', (page) => field(page, 'Phone number').fill('2015550199'), '+1', '(201) 555-0199'),
  inProfile(
    'Email address',
    (page) => field(page, 'Email address').fill('maya@ward.example'),
    'maya@ward.example',
  ),
  {
    place: 'a weekly goal',
    open: openDialog('GoalsModal'),
    fill: async (page) => {
      // End moves the slider to its highest value, the "7" in `holds`.
      await page.getByRole('slider').press('End');
      await page.getByRole('checkbox').uncheck();
    },
    holds: ['7'],
    but: { 'a case in the list beside it': 'no such way', back: 'no such way' },
  },
  {
    place: 'a purchase of Impact',
    open: async (page) => {
      await page.getByRole('tab', { name: /Profile/ }).click();
      await button(page, 'PURCHASE').click();
    },
    fill: (page) => page.getByPlaceholder('Other').fill('35'),
    // The card number is filled in apart from the rest and does not appear in `holds`.
    secret: (page) => page.getByLabel('Card number').fill('4242424242424242'),
    holds: ['35'],
    // At a desk it covers the list, and leaves the other pane alone.
    but: {
      'a press beside, at a desk': 'no such way',
      'a case in the list beside it': 'no such way',
      back: 'no such way',
    },
  },
  {
    place: 'the first steps',
    enter: () => signUp(),
    // Signing up already leads to this screen, so opening it is only a matter of waiting.
    open: (page) => page.getByPlaceholder('Robin Doe').waitFor(),
    fill: (page) => page.getByPlaceholder('Robin Doe').fill('Ada Lovelace'),
    holds: ['Ada Lovelace'],
    but: { ...BEFORE_THE_LOGIN, back: 'no such way', "the browser's back": 'no such way' },
  },
  {
    place: 'the login',
    enter: openApp,
    open: (page) => button(page, 'Log in').click(),
    // Typed as bare digits, the number is expected back as the field shows it, with the country
    // code and the spaces apart.
    fill: (page) => page.getByLabel('Phone number').fill(MEMBER),
    holds: ['+1', '(201) 555-0107'],
    but: BEFORE_THE_LOGIN,
  },
  {
    place: 'the sign-up',
    enter: openApp,
    open: (page) => button(page, 'Sign up').click(),
    fill: async (page) => {
      // The country comes first, as the number is then written the British way: 7400123456 becomes
      // "7400 123456" beside "+44".
      await page.getByLabel('Country: United States').click();
      await page.getByText('United Kingdom').click();
      await page.getByLabel('Phone number').fill('7400123456');
      await page.getByLabel('Email address').fill('ada@example.org');
    },
    // Whoever comes next gives their own consent.
    secret: (page) => page.getByRole('checkbox').press('Space'),
    holds: ['+44', '7400 123456', 'ada@example.org'],
    but: BEFORE_THE_LOGIN,
  },
];

// Runs once for each entry, with its `place` in the title, so a new form needs only a new entry.
test.each(PLACES)('$place comes back whole, whichever way leads out of it', comesBackWhole);
