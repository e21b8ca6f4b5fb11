/*
 * Opens the gallery of components from the menu and checks that it is fetched only when needed,
 * that some of its stories work, and that every story draws without errors or serious
 * accessibility faults. `show` finds a story by search and waits for its heading, `preview`
 * narrows a look to the drawn story, and `logged` reads what the story has called. The last
 * journey goes through the whole list and gathers the faults, to report them together.
 */
import type { Page } from 'playwright-core';
import { seriousFaults } from './axe';
import { button, logIn } from './signIn';

/** Wide enough for the list beside the preview, and still one pane. */
const WIDE = { width: 900, height: 844 };

const openGallery = async (page: Page) => {
  await page.setViewportSize(WIDE);
  await button(page, 'Menu').click();
  await button(page, '[DEV ONLY] Component gallery').click();
  await page.getByRole('navigation', { name: 'Stories' }).waitFor();
};

const preview = (page: Page) => page.getByRole('region', { name: 'Preview' });
const logged = (page: Page) => page.getByRole('log', { name: 'Actions' }).innerText();

const show = async (page: Page, kind: string, story: string) => {
  // The search narrows the list to the story before its button is pressed. The heading then proves
  // that the preview has changed, so later looks do not meet the story before.
  await page.getByRole('searchbox').fill(`${kind} ${story}`);
  await button(page, story).click();
  await page.getByRole('heading', { name: `${kind}: ${story}`, exact: true }).waitFor();
};

/**
 * Reads the browser's own record of what the page has fetched, so it can tell that the code has
 * come even if nothing of it is on the screen.
 */
const isFetched = (page: Page) =>
  page.evaluate(() =>
    performance.getEntriesByType('resource').some(({ name }) => name.includes('ComponentGalleryScreen')),
  );

test('stories are fetched with the first look at the gallery, and log what they call', async () => {
  const page = await logIn();
  // Time for the app to fetch the screens that people are likely to open.
  await page.waitForTimeout(3000);
  expect(await isFetched(page)).toBe(false);
  await openGallery(page);
  expect(await isFetched(page)).toBe(true);

  await show(page, 'CvnPressable Replacements', 'CvnPressables all');
  const pressables = preview(page).getByRole('button');
  for (const pressable of await pressables.all()) await pressable.click();
  // The log has the newest entry on top. It is split into lines, freed of empty ones and turned
  // round to give the order of the presses.
  expect((await logged(page)).split('\n').filter(Boolean).reverse()).toEqual([
    'onPress CvnPressable',
    'onPress CvnPressableWithoutFeedback',
    'onPress CvnPressableOpacity',
    'onPress CvnPressableOpacity default',
    'onPress CvnPressableHightlight',
  ]);

  await show(page, 'Button', 'Primary (disabled)');
  // A plain click would wait for the button to become enabled and run into the time limit. `force`
  // presses it all the same.
  await preview(page).getByRole('button').click({ force: true });
  // Five entries stood here for the story before, so this also needs the log to start empty with
  // each story.
  expect(await logged(page)).toBe('');
});

test('numbers roll and count to what was typed', async () => {
  const page = await logIn();
  await openGallery(page);
  // The numbers are to move here, which a preference for reduced motion could prevent.
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  await show(page, 'Ticker', 'Demo');
  const ticker = (value: string) => preview(page).getByRole('img', { name: value, exact: true }).waitFor();
  await page.getByLabel('Ticker value').fill('523');
  await button(page, 'Change').click();
  await ticker('523');
  // It stands for a moment only.
  const isAtEnd = page.evaluate(
    () =>
      new Promise<void>((resolve) => {
        // The observer is told of each change of a label, where looking again and again could miss
        // the moment. It has to be in place before "Spin" is pressed, so the promise is awaited
        // only afterwards.
        new MutationObserver((changes) => {
          const names = changes.map(({ target }) => (target as Element).getAttribute('aria-label'));
          if (names.includes('999')) resolve();
        }).observe(document.body, { attributeFilter: ['aria-label'], subtree: true });
      }),
  );
  await button(page, 'Spin').click();
  await isAtEnd;
  // The spin passes 999 and has to come back to the number that was typed.
  await ticker('523');

  await show(page, 'CountUp', 'Demo');
  await page.getByLabel('End value:').fill('50');
  await button(page, 'Change').first().click();
  await preview(page).getByText('50', { exact: true }).waitFor();
});

test('an answer is found by search or typed, and the welcome leads to the icons', async () => {
  const page = await logIn();
  await openGallery(page);
  await show(page, 'Selection', 'Allows custom answers');
  const field = page.getByLabel('Add custom answer');
  const ticked = (name: string) => page.getByRole('checkbox', { name, checked: true }).waitFor();
  // Lower case finds the entry with a capital, which is then picked from the results. "Migraine"
  // goes the other way and is added as typed, with Enter.
  await field.fill('appendicitis');
  await preview(page)
    .getByRole('button', { name: /^Appendicitis/ })
    .first()
    .click();
  await ticked('Appendicitis');
  await field.fill('Migraine');
  await field.press('Enter');
  await ticked('Migraine');
  // This one is not taken: a message has to be put away first, and the text stays in the field to
  // be changed.
  await field.fill('option 1');
  await field.press('Enter');
  await button(page, 'Okay').click();
  expect(await field.inputValue()).toBe('option 1');

  await show(page, 'Welcome', 'Welcome to the gallery');
  await button(page, 'Show the icons').click();
  await page.getByRole('heading', { name: 'Icon: Check', exact: true }).waitFor();
});

test('every story draws, and no assistive technology stumbles over it', async () => {
  const page = await logIn();
  await openGallery(page);
  const list = page.getByRole('navigation', { name: 'Stories' });
  const kinds = await list.getByRole('heading').allInnerTexts();
  // Whoever adds or removes a kind of story changes the 58, and the number of buttons below
  // changes with each story. The set counts a repeated name once.
  expect([new Set(kinds).size, kinds[0], kinds.at(-1)]).toEqual([58, 'AgentMention', 'MediaContainerView']);
  expect(await list.getByRole('button').count()).toBe(126);

  await list.getByRole('checkbox').click();
  await list.getByRole('heading', { name: 'Long content' }).waitFor();
  // `all` takes what is there at that moment and does not wait. The heading above shows that the
  // stories with long content have joined the list.
  const stories = await list.getByRole('button').all();
  const faults: string[] = [];
  // Listens only from here on, so errors on the way to the gallery are not counted as those of a
  // story.
  page.on('pageerror', ({ message }) => faults.push(message));
  // A row of a list that fails is left out, and only the console tells.
  page.on('console', (line) => line.type() === 'error' && faults.push(line.text()));
  for (const story of stories) {
    await story.click();
    // Gives the story a moment to draw, and to fail, before it is looked at.
    await page.waitForTimeout(100);
    const found = await seriousFaults(page, '[aria-label="Preview"]');
    if (await preview(page).getByText('This story failed').count()) found.push('failed');
    const name = await story.innerText();
    faults.push(...found.map((fault) => `${name}: ${fault}`));
    // Closes what the story may have opened over the list.
    await page.keyboard.press('Escape');
  }
  // Comparing the whole list names each story that failed, where a check within the loop would end
  // at the first.
  expect(faults).toEqual([]);
}, 240_000);
