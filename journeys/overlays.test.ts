/*
 * Opens menus, sheets and dialogs in a browser and checks what becomes of them when the window
 * turns, when the way back is taken and when another case arrives. PLACES is a table of screens
 * with the overlays that open there, and one parameterised test takes every entry through the same
 * steps. The arriving case is titled Beta and is made through control before the login; it comes
 * by a link, by a toast or by an opened message. Separate tests cover a half-filled report, a
 * dialog with new terms and a menu whose script fails to load.
 */
import type { Locator, Page } from 'playwright-core';
import { control, openApp } from './app';
import {
  button,
  goBack,
  HOLDS_OLD_TERMS,
  isHome,
  logIn,
  MEMBER,
  openFromMenu,
  openLink,
  pressAfterScrolling,
  shown,
  visitFromTabs,
} from './signIn';

/**
 * Playwright refuses to click a locator that matches several elements, hence first().
 */
const titled = (page: Page, title: string) =>
  page.getByRole('heading', { name: title }).filter({ visible: true }).first();

const createBeta = (): Promise<Record<'uuid' | 'isrl' | 'hash', string>> =>
  control('cases', { title: 'Beta', item_type: 'D', members: [{ user_id: 7 }, { user_id: 10 }] });

type Beta = Awaited<ReturnType<typeof createBeta>>;

/**
 * The function given to evaluate runs in the browser and sees nothing of this scope, so the
 * message and the way of arrival go in as one serialised tuple. The instruction is itself a JSON
 * string inside the data.
 */
const push = (page: Page, { uuid, isrl }: Beta, how: 'opened' | 'foreground') => {
  const instruction = {
    instruction_type: 'SHOW_CASE_DEFAULT_PAGE',
    top_level_item_id: uuid,
    item_isrl: isrl,
  };
  const message = {
    data: { instruction_message: JSON.stringify(instruction) },
    notification: { title: 'New answer', body: 'From a colleague' },
  };
  return page.evaluate(([sent, arrival]) => device?.push(sent, arrival), [message, how] as const);
};

/** The ways in which another case comes. */
const byLink = (page: Page, { hash }: Beta) => openLink(page, `/o/${hash}`);
/**
 * A message in the foreground does not open the case by itself; the press on its text does.
 */
const byToast = async (page: Page, beta: Beta) => {
  await push(page, beta, 'foreground');
  await page.getByText('From a colleague').click();
};
const byOpenedMessage = (page: Page, beta: Beta) => push(page, beta, 'opened');

interface Kind {
  name: string;
  open(page: Page): Promise<unknown>;
  /** Something of it. */
  part(page: Page): Locator;
  /** Nothing else can be pressed meanwhile. */
  isAlert?: boolean;
}

const typedNumber = (page: Page) =>
  page.getByRole('textbox', { name: 'Phone number' }).filter({ visible: true });
const react = (page: Page) => button(page, 'Add reaction').click();

/**
 * Turning swaps the two sides: 390 by 844 becomes 844 by 390, and 1280 by 844 becomes 844 by 1280.
 */
const height = 844;

interface Place {
  place: string;
  address: RegExp;
  width: number;
  /**
   * Must end at an address that matches the one above, because the test waits for it after an
   * overlay has been closed.
   */
  enter(page: Page): Promise<unknown>;
  /**
   * The order counts: the last kind is also tried with an opened message, after which the screen
   * is not entered again.
   */
  kinds: Kind[];
}

/**
 * The case screen stands here twice, at 390 and at 1280, with the same four kinds.
 */
const PLACES: Place[] = [
  ...[390, 1280].map((width) => ({
    place: 'case',
    address: /\/case\//,
    width,
    enter: async (page: Page) => {
      const { isrl } = await control('cases', {
        title: 'Alpha',
        item_type: 'D',
        creator_id: 7,
        members: [{ user_id: 12, role: 'COL' }],
        talk: [{ by: 7, text: 'Bed 4 has a fever' }],
      });
      await visitFromTabs(page, `/case/${encodeURIComponent(isrl)}`);
      await shown(page, 'Bed 4 has a fever');
    },
    kinds: [
      {
        name: 'menu',
        open: (page: Page) => button(page, 'More options').click(),
        part: (page: Page) => page.getByText('Mute notifications').filter({ visible: true }),
      },
      {
        name: 'bubble',
        open: react,
        part: (page: Page) => button(page, 'More emoji'),
      },
      {
        name: 'emoji chooser',
        open: async (page: Page) => {
          await react(page);
          await button(page, 'More emoji').click();
        },
        part: (page: Page) => page.getByRole('textbox', { name: 'Search' }),
      },
      {
        name: 'sheet',
        open: (page: Page) =>
          page
            .getByTestId('ChatRow')
            .locator('[aria-haspopup="menu"]')
            .filter({ visible: true })
            .press('Enter'),
        part: (page: Page) => page.getByRole('menuitem', { name: 'Delete' }),
      },
    ],
  })),
  {
    place: 'inbox',
    address: /\/inbox$/,
    width: 390,
    enter: async (page) => {
      await isHome(page);
      await page.getByTestId('NavInbox').click();
    },
    kinds: [
      {
        name: 'filters',
        open: (page) => button(page, 'Filter').click(),
        part: (page) => page.getByRole('dialog', { name: 'Select filters' }),
      },
      {
        name: 'dialog',
        open: (page) => openFromMenu(page, 'Dark mode'),
        part: (page) => page.getByRole('dialog', { name: 'Dark mode preferences' }),
      },
      {
        name: 'question',
        // Works on the row of Beta, so that case has to exist before. The question is never
        // confirmed, which keeps Beta for the arrivals.
        open: async (page) => {
          await button(page, 'Actions: Beta').press('Enter');
          await page.getByRole('menuitem', { name: 'Delete' }).press('Enter');
        },
        part: (page) => page.getByRole('alertdialog'),
        isAlert: true,
      },
    ],
  },
  {
    place: 'profile editor',
    address: /\/edit-profile$/,
    width: 390,
    enter: async (page) => {
      await page.getByRole('tab', { name: /Profile/ }).click();
      await pressAfterScrolling(button(page, 'Edit'));
      await page.getByText('+12015550107').click();
      // Nothing takes away where somebody types.
      await typedNumber(page).fill('2015550199');
    },
    kinds: [
      {
        name: 'countries',
        // Runs four times, once for the turning and once for each of three arrivals. The number
        // typed on entering must have outlived every closing before; 0199 is its end, whatever the
        // field puts between the digits.
        open: async (page) => {
          expect(await typedNumber(page).inputValue()).toContain('0199');
          await page.getByRole('button', { name: 'Country: United States' }).click();
        },
        part: (page) => page.getByRole('dialog', { name: 'Select a country' }),
      },
    ],
  },
];

test.each(PLACES)(
  '$width points wide, what was opened in the $place stays in view as the window turns, closes on the way back, and lies over no other case',
  async ({ address, width, enter, kinds }) => {
    const beta = await createBeta();
    const page = await logIn(MEMBER, '/', { viewport: { width, height } });
    await enter(page);
    for (const { name, open, part, isAlert } of kinds) {
      await open(page);
      await part(page).waitFor();
      await page.setViewportSize({ width: height, height: width });
      // A trial click checks that the spot can be pressed but does not press it. Near the corner
      // it fails if the overlay has moved out of view or lies under something.
      await part(page).click({ trial: true, position: { x: 5, y: 5 } });
      await page.setViewportSize({ width, height });
      await part(page).waitFor();
      await goBack(page);
      await part(page).waitFor({ state: 'hidden' });
      await page.waitForURL(address);
      // For the inbox this gives: filters and dialog get link and toast, while the question, being
      // last and an alert, gets link and opened message.
      const isLast = name === kinds.at(-1)?.name;
      // The last one leads to the case over the tabs, and not back.
      for (const arrive of [byLink, ...(isAlert ? [] : [byToast]), ...(isLast ? [byOpenedMessage] : [])]) {
        await open(page);
        await part(page).waitFor();
        await arrive(page, beta);
        // Fails as long as anything of the overlay still covers the heading.
        await titled(page, 'Beta').click({ trial: true });
        await part(page).waitFor({ state: 'hidden' });
        await goBack(page);
        await titled(page, 'Beta').waitFor({ state: 'hidden' });
      }
    }
  },
);

test('a half-filled card waits under the case that a link opens, and the way back leads to it at once', async () => {
  const beta = await createBeta();
  const { isrl } = await control('cases', { title: 'Alpha', item_type: 'CC', status: 'DR', creator_id: 7 });
  const page = await logIn(MEMBER);
  await visitFromTabs(page, `/case/${encodeURIComponent(isrl)}`);
  await button(page, 'More options').click();
  await page.getByText('Report', { exact: true }).filter({ visible: true }).click();
  await page.getByRole('radio', { name: 'Harmful' }).click();
  await byLink(page, beta);
  await titled(page, 'Beta').click({ trial: true });
  await goBack(page);
  // The checked state shows that the form was kept, and the trial click that nothing lies over it
  // any more.
  await page.getByRole('radio', { name: 'Harmful', checked: true }).click({ trial: true });
});

test('new terms stay until they are accepted, and what was asked for opens then', async () => {
  const beta = await createBeta();
  const page = await logIn(HOLDS_OLD_TERMS);
  const terms = page.getByRole('dialog', { name: /^We've updated our Terms/ });
  await terms.waitFor();
  // None of the three arrivals may cover the terms. Nothing is pressed here, so they are still
  // unaccepted when the next one comes.
  for (const arrive of [byLink, byToast, byOpenedMessage]) {
    await arrive(page, beta);
    await terms.click({ trial: true });
  }
  await terms.getByRole('checkbox').click();
  await terms.getByRole('button', { name: 'Confirm' }).click();
  await titled(page, 'Beta').click({ trial: true });
});

test('a menu whose code does not come says so itself, and can be closed', async () => {
  const page = await openApp();
  // The route has to stand before the reload, which makes the app ask for its scripts anew.
  await page.route(/Sidebar.*\.js/, (route) => route.abort());
  await page.reload();
  await button(page, 'Menu').click();
  const menu = page.getByRole('dialog', { name: 'Menu' });
  await menu.getByText('This page could not be loaded').waitFor();
  await menu.getByRole('button', { name: 'Go back' }).click();
  await button(page, 'Log in').click();
  await page.getByLabel('Phone number').waitFor();
});
