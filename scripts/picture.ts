// npm run picture: three screens of the running app side by side, for the README.
import { chromium, type Page } from 'playwright-core';
import { startService } from '../service/main';
import { findChromium } from './tools.mjs';

const PHONE = { width: 390, height: 800 };
/**
 * The service offers this number with +1 in front; the login form gets it without.
 */
const [NUMBER, CODE] = ['2015550107', '123456'];

/**
 * An element that is in the page but hidden may carry the same text, and Playwright refuses to
 * click when several match: hence the filter and the first.
 */
const text = (page: Page, wanted: string) => page.getByText(wanted).filter({ visible: true }).first();
const press = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name }).filter({ visible: true }).first().click();

/**
 * These run in order on one page, and each goes on from where the last one ended: the second looks
 * for its card on the Home tab that the first has opened.
 */
const SCREENS: ((page: Page) => Promise<unknown>)[] = [
  async (page) => {
    await page.getByRole('tab', { name: 'Home' }).click();
    await text(page, 'Knee pain in a marathon runner').waitFor();
  },
  async (page) => {
    await text(page, 'Short of breath on the stairs').click();
    await press(page, /^Start$/);
    await page.getByLabel('Entry 1').fill('pulmonary emb');
    await page.getByRole('option', { name: 'Pulmonary embolism' }).click();
    await press(page, /^Reveal 2nd/);
    await text(page, 'Her ankle was pinned').waitFor();
  },
  async (page) => {
    // The tabs may be out of the way of the scrolled list.
    await page.goto(new URL('/inbox', page.url()).href);
    await text(page, 'Heart team, this week').click();
    await text(page, 'Worth adding spironolactone?').waitFor();
  },
];

const takePicture = async () => {
  // Port 0 lets the system pick a free one, so the address is read from `service.url`.
  const service = await startService({ port: 0, offers: [{ phoneNumber: `+1${NUMBER}`, code: CODE }] });
  const browser = await chromium.launch({ executablePath: findChromium() });
  try {
    const page = await browser.newPage({
      viewport: PHONE,
      locale: 'en-US',
      deviceScaleFactor: 2,
    });
    await page.goto(service.url);
    await press(page, 'Log in');
    await page.getByLabel('Phone number').fill(NUMBER);
    await page.keyboard.press('Enter');
    // The keyboard types into whatever has the focus, so digits sent before the first box has it
    // would be lost.
    await page.getByLabel('Digit 1 of 6').and(page.locator(':focus')).waitFor();
    await page.keyboard.type(CODE);

    const pictures: string[] = [];
    for (const open of SCREENS) {
      await open(page);
      // Until cards have slid in, and tips have gone.
      await page.waitForTimeout(6000);
      pictures.push(
        `<img width="${PHONE.width}" src="data:image/png;base64,${(await page.screenshot()).toString('base64')}">`,
      );
    }

    // Three pictures of 390, two gaps and two margins of 32 give 1298 by 864. The screenshots hold
    // twice the pixels, and the `width` of each image brings them back to 390.
    const sheet = await browser.newPage({
      viewport: { width: 3 * PHONE.width + 128, height: PHONE.height + 64 },
    });
    await sheet.setContent(
      `<style>body{margin:32px;display:flex;gap:32px}img{border-radius:24px;box-shadow:0 0 0 1px #0002,0 6px 18px #0003}</style>${pictures.join('')}`,
    );
    await sheet.screenshot({ path: 'assets/screens.png', omitBackground: true });
  } finally {
    await browser.close();
    await service.close();
  }
};

void takePicture();
