import type { Page } from 'playwright-core';
import { control, openApp } from './app';
import { button, isHome, logIn, MEMBER } from './signIn';

const ECG = 'service/seed/media/img/ecg_original.jpg';

const viewer = (page: Page) => page.getByRole('dialog', { name: 'Media viewer' });
const until = <Value>(read: () => Promise<Value>) => expect.poll(read, { timeout: 20_000 });

const isPlaying = (page: Page) =>
  until(() =>
    viewer(page)
      .locator('video')
      .evaluate((video: HTMLVideoElement) => video.currentTime),
  ).toBeGreaterThan(0);

/** The bars hide by themselves; the focus brings them back. */
const press = (page: Page, name: string) =>
  viewer(page).getByRole('button', { name, exact: true }).press('Enter');

const openDraft = async (params: object = {}) => {
  const page = await logIn(MEMBER);
  await isHome(page);
  const draft = { title: 'Syncope', item_type: 'CC', status: 'DR', creator_id: 7, findings: ['Pallor'] };
  const { isrl } = await control('cases', draft);
  await page.evaluate((route) => device?.navigate('CaseScreen', route), { itemIsrlStr: isrl, ...params });
  return page;
};

const pick = async (page: Page, files: string[]) => {
  const chooser = page.waitForEvent('filechooser');
  await button(page, 'Add media').click();
  await (await chooser).setFiles(files);
};

it("plays the welcome screen's film", async () => {
  const page = await openApp();
  await page.getByRole('button', { name: /play/i }).first().click();
  await isPlaying(page);
  expect(await button(page, 'Download').count()).toBe(0);
});

it('deletes a picture from a note', async () => {
  const page = await openDraft({ showCaseEditor: true });
  const editor = page.frameLocator('iframe[title="Note editor"]');
  await editor.getByText('Pallor').click();
  await pick(page, [ECG]);
  const tile = editor.getByRole('button', { name: 'Open image' });
  await tile.click();
  await press(page, 'Delete');
  await page.getByRole('alertdialog').getByRole('button', { name: 'Delete' }).click();
  await tile.waitFor({ state: 'detached' });
});
