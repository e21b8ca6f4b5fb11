/*
 * Drives the media viewer in a browser, from the chat tiles, the welcome screen and the note
 * editor that open it. Most tests seed a case through control, have the running app navigate to
 * it, and then act on tiles and viewer as a user would. Media loads in its own time, so the checks
 * poll for proof that a picture is decoded or a film is playing instead of looking once.
 */
import { readFile } from 'node:fs/promises';
import type { BrowserContextOptions, FileChooser, Locator, Page } from 'playwright-core';
import { control, openApp } from './app';
import { seriousFaults } from './axe';
import { button, glimpsed, goBack, isHome, logIn, MEMBER, shown } from './signIn';

const ECG = 'service/seed/media/img/ecg_original.jpg';
const FILM = 'public/videos/introduction.mp4';
/**
 * The order carries meaning: the second file opens as 2 / 3, and the PDF comes last, shown in the
 * viewer but not counted by tiles. Three files therefore make two tiles, and one once the chest
 * picture is deleted.
 */
const FILES = ['ecg_original.jpg', 'chest_original.jpg', 'lab-report.pdf'];

const viewer = (page: Page) => page.getByRole('dialog', { name: 'Media viewer' });
const isClosed = (page: Page) => viewer(page).waitFor({ state: 'detached' });
/**
 * Reads again and again until the matcher holds or time runs out, so read may itself act, as the
 * repeated pinch and fling do.
 */
const until = <Value>(read: () => Promise<Value>) => expect.poll(read);

const isPlaying = (page: Page) =>
  until(() =>
    viewer(page)
      .locator('video')
      .evaluate((video: HTMLVideoElement) => video.currentTime),
  ).toBeGreaterThan(0);

/**
 * naturalWidth stays 0 until a picture has been decoded, and after a failure too, so a mere img
 * element does not pass.
 */
const showsPicture = (place: Locator) =>
  until(() =>
    place
      .locator('img[src^="blob:"]')
      .last()
      .evaluate((image: HTMLImageElement) => image.naturalWidth),
  ).toBeGreaterThan(0);

/**
 * The box includes any zoom, so on a page 390 wide a picture enlarged twofold measures 780. The
 * locator is strict: two pictures in the viewer at once make it throw.
 */
const pictureWidth = async (page: Page) => (await viewer(page).locator('img').boundingBox())?.width;

/** The bars hide by themselves; the focus brings them back. */
const press = (page: Page, name: string) =>
  viewer(page).getByRole('button', { name, exact: true }).press('Enter');

/**
 * The route goes in as an argument because the callback runs in the browser and cannot see isrl.
 * Given fields and params are spread last, so they win over the defaults.
 */
const visit = async (page: Page, fields: object, params: object = {}) => {
  const { isrl } = await control('cases', { title: 'Syncope', creator_id: 7, ...fields });
  await page.evaluate((route) => device?.navigate('CaseScreen', route), { itemIsrlStr: isrl, ...params });
};

const start = async (options?: BrowserContextOptions) => {
  const page = await logIn(MEMBER, '/', options);
  await isHome(page);
  return page;
};

const chatWith = (files: string[], text = 'From the ward') => ({
  item_type: 'D',
  talk: [{ by: 7, text, files }],
});

const openChat = async (files: string[], options?: BrowserContextOptions) => {
  const page = await start(options);
  await visit(page, chatWith(files));
  return page;
};

const pick = async (page: Page, files: Parameters<FileChooser['setFiles']>[0]) => {
  // Waiting has to begin before the click, or the chooser could open unheard.
  const chooser = page.waitForEvent('filechooser');
  await button(page, 'Add media').click();
  await (await chooser).setFiles(files);
};

const tiles = (page: Page) => page.getByTestId('ChatRow').getByRole('button', { name: /^(Image|Video)/ });

it("plays the welcome screen's film, and closes it by key and by button", async () => {
  const page = await openApp();
  for (const close of [() => page.keyboard.press('Escape'), () => press(page, 'Close')]) {
    await page.getByRole('button', { name: /play/i }).first().click();
    await isPlaying(page);
    expect(await button(page, 'Download').count()).toBe(0);
    await close();
    await isClosed(page);
  }
});

/** All that can be marked, as another app would get it. */
const copyPage = async (page: Page) => {
  await page.keyboard.press('ControlOrMeta+a');
  await page.keyboard.press('ControlOrMeta+c');
  return page.evaluate(async () => {
    const [copied] = await navigator.clipboard.read();
    return (await copied?.getType('text/html'))?.text();
  });
};

it('shows an uploaded picture and video in their tiles and in the viewer, and gives no login away with a copy', async () => {
  const page = await openChat([], { permissions: ['clipboard-read', 'clipboard-write'] });
  // Collects failures along the whole way and is compared at the end, so a refused request counts
  // even if a later try has shown the picture.
  const refused: string[] = [];
  page.on(
    'response',
    (answer) => answer.url().includes('/media/') && !answer.ok() && refused.push(answer.url()),
  );
  await page.getByTestId('Input').filter({ visible: true }).fill('Both of today');
  await pick(page, [ECG, FILM]);
  await until(() => button(page, 'Remove attachment').count()).toBe(2);
  await button(page, 'Send').click();
  await until(() => tiles(page).count()).toBe(2);
  await showsPicture(tiles(page).first());
  await showsPicture(tiles(page).last());
  await tiles(page).first().click();
  await showsPicture(viewer(page));
  expect(await page.content()).not.toContain('auth_token');
  await page.keyboard.press('ArrowRight');
  await isPlaying(page);
  const copied = await copyPage(page);
  // Finding the message first proves that the copy holds the chat; without it the missing token
  // would say little.
  expect(copied).toContain('Both of today');
  expect(copied).not.toContain('auth_token');
  expect(refused).toEqual([]);
});

it('sends a photo upright, without what the camera has noted, and a picture that moves as it is', async () => {
  const page = await openChat([]);
  await page.getByTestId('Input').filter({ visible: true }).fill('Of today');
  const ecg = await readFile(ECG);
  // A quarter turn, and a text.
  const notes =
    '\xff\xe1\0\x28Exif\0\0MM\0*\0\0\0\x08\0\x01\x01\x12\0\x03\0\0\0\x01\0\x06\0\0\0\0\0\0At home';
  // The notes go in right behind the first two bytes, which mark the start of a JPEG and have to
  // stay in front.
  const photo = Buffer.concat([ecg.subarray(0, 2), Buffer.from(notes, 'latin1'), ecg.subarray(2)]);
  const frame = '21f904000a0000002c0000000001000100000202440100';
  const moving = Buffer.from(`47494638396101000100f00000ff0000ffffff${frame}${frame}3b`, 'hex');
  const sent: Buffer[] = [];
  // Uploads begin on picking, with no press of Send, so the listener has to be there before pick.
  page.on('request', (request) => {
    if (request.url().includes('/upload/')) sent.push(Buffer.from(request.postDataJSON().file, 'base64'));
  });
  await pick(page, [
    { name: 'photo.jpg', mimeType: 'image/jpeg', buffer: photo },
    { name: 'moving.gif', mimeType: 'image/gif', buffer: moving },
  ]);
  await until(async () => sent.length).toBe(2);
  expect(sent.some((file) => file.includes('At home'))).toBe(false);
  // The uploads may arrive in either order, hence some and find. The GIF must match byte for byte,
  // since drawing it anew could keep just one of its two frames.
  expect(sent.some((file) => file.equals(moving))).toBe(true);
  const shape = page.evaluate(
    async (file) => {
      const image = new Image();
      image.src = `data:image/jpeg;base64,${file}`;
      await image.decode();
      return image.naturalHeight / image.naturalWidth;
    },
    sent.find((file) => file[0] === 0xff)?.toString('base64'),
  );
  // Height over width: a picture lying 3 to 2 would give 0.67, and after the quarter turn it gives
  // 1.5.
  expect(await shape).toBe(1.5);
});

it('keeps a picked picture to its own chat while another one lies open above it', async () => {
  const page = await openChat([]);
  await page.getByTestId('Input').filter({ visible: true }).fill('Of today');
  await pick(page, [ECG]);
  await button(page, 'Remove attachment').waitFor();
  // The second chat lies on top while the first stays below with its draft, so the attachment must
  // vanish here and be back after goBack.
  await visit(page, chatWith([], 'Elsewhere'));
  await shown(page, 'Elsewhere');
  await button(page, 'Remove attachment').waitFor({ state: 'hidden' });
  await goBack(page);
  await button(page, 'Remove attachment').waitFor();
});

it("zooms, turns, downloads and deletes a chat's media by mouse and keys", async () => {
  const page = await openChat(FILES);
  await tiles(page).nth(1).click();
  await shown(page, '2 / 3');
  await showsPicture(viewer(page));
  expect(await seriousFaults(page, '[aria-label="Media viewer"]')).toEqual([]);

  // The wheel acts on what is under the pointer, so the mouse first goes to the middle of the
  // width, 390 / 2 = 195.
  await page.mouse.move(195, 400);
  await page.mouse.wheel(0, -300);
  await until(() => pictureWidth(page)).toBe(780);
  await page.keyboard.press('0');
  await page.keyboard.press('ArrowRight');
  await viewer(page).locator('iframe[src^="blob:"]').waitFor();
  await press(page, 'Previous');
  await viewer(page).locator('iframe').waitFor({ state: 'detached' });
  await page.setViewportSize({ width: 600, height: 390 });
  await until(async () => (await viewer(page).locator('img').boundingBox())?.x).toBe(0);
  await shown(page, '2 / 3');
  await page.setViewportSize({ width: 390, height: 844 });

  const download = page.waitForEvent('download');
  const complete = glimpsed(page, 'Download complete');
  await press(page, 'Download');
  await complete;
  expect((await download).suggestedFilename()).toBe('chest_original.jpg');
  // A JPEG begins with ffd8, so an error page saved under the right name would fail here.
  expect((await readFile(await (await download).path())).subarray(0, 2).toString('hex')).toBe('ffd8');

  await press(page, 'Delete');
  await page.getByRole('alertdialog').getByRole('button', { name: 'Delete' }).click();
  await isClosed(page);
  await until(() => tiles(page).count()).toBe(1);
});

it('swipes, pinches and flings, and loads again what failed', async () => {
  const page = await start({ hasTouch: true, isMobile: true });
  // The answer has status 200 and a body that is no picture, so the status alone does not tell the
  // failure. The route must stand before visit, or the first load would get the real file.
  const proxyPage = { contentType: 'text/html', body: 'Please accept the terms of this network.' };
  await page.route('**/media/img/chest*', (route) => route.fulfill(proxyPage));
  await visit(page, chatWith(FILES));
  const screen = await page.context().newCDPSession(page);
  type Finger = (share: number) => { x: number; y: number };
  /** The times are told along: touches that a busy machine delivers in one go would fly past a page. */
  const touch = async (steps: number, ...fingers: Finger[]) => {
    const startedAt = Date.now() / 1000;
    // Sends steps + 2 events, 40 ms apart. With 3 steps that is a start at share 0, moves at 1/3,
    // 2/3 and 1, and an end, which carries no touch points because the finger has left.
    for (let step = 0; step <= steps + 1; step++)
      await screen.send('Input.dispatchTouchEvent', {
        type: step === 0 ? 'touchStart' : step <= steps ? 'touchMove' : 'touchEnd',
        touchPoints: step <= steps ? fingers.map((finger, id) => ({ id, ...finger(step / steps) })) : [],
        timestamp: startedAt + step * 0.04,
      });
  };
  const fling = () => touch(3, (share) => ({ x: 195, y: 100 + 700 * share }));
  // The fingers start 235 - 155 = 80 apart and end 315 - 75 = 240 apart, which is threefold, so
  // the check for more than twice the width leaves some room.
  const pinch = () =>
    touch(
      8,
      (share) => ({ x: 155 - 80 * share, y: 400 }),
      (share) => ({ x: 235 + 80 * share, y: 400 }),
    );

  await tiles(page).first().tap();
  await shown(page, '1 / 3');
  await showsPicture(viewer(page));
  await touch(8, (share) => ({ x: 350 - 320 * share, y: 400 }));
  await shown(page, '2 / 3');
  await shown(page, 'Failed to load image');
  // While the page before is in view they still glide, and a finger would only stop them.
  await viewer(page).locator('img').waitFor({ state: 'detached' });
  // The false answer has to go before the tap, or the retry would fail as well.
  await page.unrouteAll();
  await viewer(page).getByText('Tap to retry').tap();
  await showsPicture(viewer(page));

  // A busy browser loses a gesture now and then, or its end, and people make it again.
  await until(async () => {
    await pinch();
    return pictureWidth(page);
  }).toBeGreaterThan(2 * 390);
  // It moves the enlarged picture, and closes nothing.
  await fling();
  await page.keyboard.press('0');
  await until(() => pictureWidth(page)).toBe(390);
  await until(async () => {
    await fling();
    return viewer(page).count();
  }).toBe(0);
  // A tap would only end the gliding.
  await button(page, 'Tap to reload').press('Enter');
  await showsPicture(tiles(page).nth(1));
});

it('deletes a picture from a note', async () => {
  const page = await start();
  await visit(page, { item_type: 'CC', status: 'DR', findings: ['Pallor'] }, { showCaseEditor: true });
  // The note lives in a frame, while the media button, the viewer and the alert belong to the page
  // around it, so the tile is sought in the frame and the rest in the page.
  const editor = page.frameLocator('iframe[title="Note editor"]');
  await editor.getByText('Pallor').click();
  await pick(page, [ECG]);
  const tile = editor.getByRole('button', { name: 'Open image' });
  await tile.click();
  await showsPicture(viewer(page));
  await press(page, 'Delete');
  await page.getByRole('alertdialog').getByRole('button', { name: 'Delete' }).click();
  await tile.waitFor({ state: 'detached' });
});
