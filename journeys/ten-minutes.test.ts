// The way through the app that the README tells a newcomer, on the seed as `npm start` serves it.
import type { Page } from 'playwright-core';
import { control } from './app';
import { button, isHome, logIn, MEMBER, readOn, shown, startSolving, typeFirstAnswer } from './signIn';

const COLLEAGUE = '2015550152';

/**
 * Several matches may be on the page, some of them hidden, so the first visible one is taken.
 */
const press = (page: Page, text: string) => page.getByText(text).filter({ visible: true }).first().click();
const openTab = (page: Page, name: string) => page.getByRole('tab', { name }).first().click();

/**
 * Fields whose name begins with Title or Search are passed over, and the last visible one of the
 * rest is filled. That keeps the text out of the search and title fields that can be open beside a
 * chat.
 */
const write = async (page: Page, text: string) => {
  await page
    .getByRole('textbox', { name: /^(?!Title|Search)/ })
    .filter({ visible: true })
    .last()
    .fill(text);
  await button(page, 'Send').last().click();
};

test.each([
  ['on a phone', '/', { width: 390, height: 844 }],
  ['in two panes', '/?panes=2', { width: 1280, height: 800 }],
])('the first ten minutes %s', { timeout: 180_000 }, async (_, path, viewport) => {
  const enter = async (number: string) => {
    const page = await logIn(number, path, { viewport });
    await isHome(page);
    return page;
  };
  const page = await enter(MEMBER);
  // Collected from here to the last line, so one error or warning anywhere on the way fails the
  // journey. What was logged before home appeared is not counted, nor what the colleague's page
  // logs.
  const complaints: string[] = [];
  page.on('pageerror', ({ message }) => complaints.push(message));
  page.on('console', (line) => ['error', 'warning'].includes(line.type()) && complaints.push(line.text()));

  // Home comes last because the case opened next is pressed from there.
  for (const [tab, content] of [
    ['Inbox', 'Heart team, this week'],
    ['Training', 'The first hour'],
    ['Impact', 'Community leaderboard'],
    ['Profile', 'Maya Lindqvist'],
    ['Home', 'Knee pain in a marathon runner'],
  ] as const) {
    await openTab(page, tab);
    await shown(page, content);
  }

  await press(page, 'Short of breath on the stairs');
  await startSolving(page);
  await typeFirstAnswer(page, 'PE');
  await page.getByRole('option', { name: 'Pulmonary embolism' }).click();
  // The first of the four findings needs no button, so three presses reveal the rest.
  for (const next of ['2nd', '3rd', '4th']) {
    await button(page, `Reveal ${next} finding (4 total)`).click();
    await readOn(page);
  }
  await page.getByTestId('ExplanationTextInput').fill('Surgery, estrogen, and a swollen calf.');
  await button(page, 'Submit').click();
  for (const section of ['The correct answer is', 'Your scores', 'skip the D-dimer'])
    await shown(page, section);
  await button(page, 'Skip').click();
  await button(page, 'Back').last().click();

  // The bars make room while a list is scrolled down.
  await page.mouse.move(150, 400);
  // A negative distance scrolls up, which brings the bars back. The wheel acts on whatever lies
  // under the pointer, so the pointer is moved over the list first.
  await page.mouse.wheel(0, -5000);
  await page.getByRole('button', { name: /^Ask: AIs/ }).click();
  await write(page, 'What is the likeliest cause of a fever after a trip?');
  await shown(page, 'sample answer');
  await button(page, 'Request experts').first().waitFor();

  // Set before the request is made: with a net of 0, posting leads through the card form below.
  await control('impact', { user_id: 7, net: 0 });
  await button(page, 'Request experts').first().click();
  await button(page, 'Post').last().click();
  await page.getByLabel('Card number').fill('4242424242424242');
  // Typed without the slash, 1299 is read by the field as 12/99.
  await page.getByLabel('MM/YY').fill('1299');
  await page.getByLabel('CVC').fill('123');
  await page.getByRole('button', { name: /^Confirm/ }).click();
  await shown(page, 'Hanna Sorel');
  // count() does not wait, so this means something only after the line above has seen the posting
  // go through.
  expect(await page.getByText('This conversation is public now').count()).toBe(0);
  await shown(page, 'Were any of the insights helpful to you?');
  await button(page, 'Yes').click();
  await button(page, 'Skip').click();

  await button(page, 'Members').click();
  await page.getByPlaceholder('Search name').filter({ visible: true }).fill('Tomas');
  // The name may also stand elsewhere on the page, so the last visible match is pressed, after the
  // search has narrowed the list.
  await page.getByText('Tomas Ribeiro').filter({ visible: true }).last().click();
  await button(page, 'Done').click();
  await write(page, 'Tomas, would you read the films?');

  // The member's page stays open meanwhile, so the colleague's reply has to reach it live, without
  // a reload.
  const colleague = await enter(COLLEAGUE);
  await openTab(colleague, 'Inbox');
  await press(colleague, 'a fever after a trip');
  await button(colleague, 'View responses').click();
  await shown(colleague, 'would you read the films?');
  await write(colleague, 'They are clear.');
  await shown(page, 'They are clear.');
  // Checked at the very end, so that it covers the steps taken while the colleague was writing
  // too.
  expect(complaints).toEqual([]);
});
