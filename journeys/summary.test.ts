/*
 * Plays through a case page against data seeded over control: first a solved case with its
 * responses, rating and report, then the chat card of another. The seeded answers and members
 * decide which texts must appear. What the page sends is checked by reloading it or by reading the
 * reports back through control.
 */
import { address, control } from './app';
import { seriousFaults } from './axe';
import { button, goBack, logIn, reload, shown, visitFromTabs } from './signIn';

test('the summary of a solved case can be read, rated and reported on by keyboard', async () => {
  // The second response has the solution as its second term of two, which is why opening Gout
  // later shows '2nd choice (of 2)'.
  const answers = [
    { by: 7, terms: ['Gout'] },
    { by: 40, terms: ['Sepsis', 'Gout'], reason: 'The first toe.' },
  ];
  const question = {
    title: 'Diagnosis?',
    solution: 'Gout',
    answers,
    teachingPoints: [{ text: 'Aspirate the joint.' }],
  };
  const { isrl } = await control('cases', {
    title: 'A hot toe',
    findings: ['Red and swollen.'],
    questions: [question],
  });
  const page = await logIn();
  await visitFromTabs(page, `/case/${isrl}`);
  await shown(page, 'One of your responses was an accepted answer.');

  await button(page, 'View teaching point').press('Enter');
  await shown(page, '1 teaching point for this case');
  await goBack(page);

  // The wait begins before the key press, since a quick reply would otherwise be missed. Reloading
  // before the reply could cut the rating off.
  const rated = page.waitForResponse(
    (reply) => reply.request().method() === 'POST' && reply.url().includes('/rating/'),
  );
  await page.getByRole('radio', { name: 'Superb' }).press('Space');
  await rated;
  await reload(page);
  // After a reload the checked state can't be left over from the press, so it shows that the
  // rating was kept.
  await page.getByRole('radio', { name: 'Superb', checked: true }).waitFor();

  // The row around these buttons takes presses too, and must not close over them.
  await button(page, 'Gout').press('Enter');
  await shown(page, '2nd choice (of 2)');
  expect(await seriousFaults(page)).toEqual([]);
  await button(page, 'Report').press('Enter');
  await page.getByRole('radio', { name: 'Spam' }).press('Space');
  await button(page, 'Continue').press('Enter');
  // Matching only the focused textbox proves that Continue moved the focus there without a click.
  await page.getByRole('textbox').and(page.locator(':focus')).fill('An advertisement');
  await button(page, 'Submit report').press('Enter');
  await shown(page, 'Your report has been submitted');
  // An array in toMatchObject must match in length too, so exactly one report may exist. Spam is
  // recorded as 'S'.
  expect(await control('reports')).toMatchObject([{ reason: 'S', explanation: 'An advertisement' }]);
  // Reporting the response does not take its reason off the page.
  await shown(page, 'The first toe.');
});

test('what was read in the card of the chat is not new once that is pulled down', async () => {
  const members = [
    [7, 'V'],
    [12, 'COL'],
  ];
  const { isrl, chat_uuid } = await control('cases', { title: 'A hot toe', members });
  const page = await logIn();
  await visitFromTabs(page, `/case/${isrl}`);
  const card = page.getByRole('slider', { name: 'Card height' }).filter({ visible: true });
  await card.waitFor();
  // Member 12 writes by a plain request with a token of their own, so no second browser is needed.
  const { auth_token } = await control('users', { id: 12, sign_in: true });
  await fetch(address(`/api/v2/${chat_uuid}/messages?`), {
    method: 'POST',
    headers: { 'Auth-Token': auth_token },
    body: JSON.stringify({ data: { client_generated_id: 'a', message: 'Aspirate it' } }),
  });
  await shown(page, 'Aspirate it');
  // The message has to be visible before the card goes down; in the other order it would not have
  // been read there.
  await card.press('ArrowDown');
  await button(page, 'Chat').waitFor();
});
