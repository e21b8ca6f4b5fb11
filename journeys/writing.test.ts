/*
 * Both groups write into a case in a browser and then compare what reached the service with what
 * was typed. The composer's tests read the messages from the service's log, while the note
 * editor's tests fetch the stored note itself, with a login of their own. Each test opens a fresh
 * draft with the findings 'Fever' and 'Rigors', and types through the page's keyboard, which goes
 * wherever the focus is; a helper or a click must therefore have set the focus first. Results are
 * polled, as sending and storing happen after the keystrokes.
 */
import type { BrowserContextOptions, Page } from 'playwright-core';
import { address, control } from './app';
import { button, isHome, isWrittenDown, logIn, MEMBER, reload, shown } from './signIn';

const PICTURE = 'service/seed/media/img/ecg_original.jpg';

/**
 * The case is made after the login and opened by navigating inside the running app, so the home
 * screen has to be there first. Options are spread after the clipboard permissions: a caller that
 * passes permissions replaces them, and paste would then lack what it needs.
 */
const openDraft = async (params: object = {}, options: BrowserContextOptions = {}) => {
  const page = await logIn(MEMBER, '/', { permissions: ['clipboard-read', 'clipboard-write'], ...options });
  await isHome(page);
  const { isrl, note_uuid } = await control('cases', {
    title: 'Fever after travel',
    item_type: 'CC',
    status: 'DR',
    creator_id: 7,
    members: [{ user_id: 41, role: 'COL' }],
    findings: ['Fever', 'Rigors'],
  });
  await page.evaluate((route) => device?.navigate('CaseScreen', route), { itemIsrlStr: isrl, ...params });
  return { page, noteUuid: note_uuid };
};

/**
 * Goes through the real clipboard, so the page handles the text as a paste and not as keystrokes.
 * Whatever has the focus receives it.
 */
const paste = async (page: Page, text: string) => {
  await page.evaluate((copied) => navigator.clipboard.writeText(copied), text);
  await page.keyboard.press('Control+v');
};

const pressAll = async (page: Page, ...keys: string[]) => {
  for (const key of keys) await page.keyboard.press(key);
};

const pickPicture = async (page: Page) => {
  // Listening starts before the press; a chooser that opened earlier would be missed.
  const chooser = page.waitForEvent('filechooser');
  await button(page, 'Add media').click();
  await (await chooser).setFiles(PICTURE);
};

const until = <Value>(read: () => Promise<Value>) => expect.poll(read);

describe('the composer', () => {
  const fieldOf = (page: Page) => page.getByTestId('Input').filter({ visible: true });

  // Yields the text of each logged POST that carries a message, in the order of the log. Comparing
  // the whole list therefore also shows that nothing was sent twice or too early.
  const sentMessages = async (): Promise<string[]> =>
    (await control('log')).flatMap(
      ({ method, body }: { method?: string; body?: { data?: { message?: string } } }) =>
        method === 'POST' && body?.data?.message ? [body.data.message] : [],
    );

  it('sends what was typed, composed, pasted and picked, as it stood', async () => {
    const { page } = await openDraft();
    // Playwright's keyboard has no way to leave a composition open, so the accent is set through
    // the browser's own protocol. The 'é' inserted next must take the place of the '´', giving
    // 'café' and not 'caf´é'.
    const keyboard = await page.context().newCDPSession(page);
    await fieldOf(page).click();
    await page.keyboard.type('K <3.5 and Na >140, caf');
    await keyboard.send('Input.imeSetComposition', { text: '´', selectionStart: 1, selectionEnd: 1 });
    await page.keyboard.insertText('é');
    await page.keyboard.press('Shift+Enter');
    await paste(page, '<low> 👩‍⚕️');
    // The cursor goes to the start and two characters to the right, just behind 'K ', so the
    // mentions land in the middle of text that is already there.
    await pressAll(page, 'Control+Home', 'ArrowRight', 'ArrowRight');

    await page.keyboard.type('@');
    await page.getByRole('option', { name: 'Kofi Mensah' }).waitFor();
    await page.keyboard.press('Escape');
    await page.getByRole('listbox').waitFor({ state: 'detached' });
    await page.keyboard.type('k');
    await page.getByRole('option', { name: 'Kofi Mensah' }).click();
    await page.keyboard.type('@');
    await page.getByRole('option', { name: 'Kofi Mensah' }).waitFor();
    await pressAll(page, 'ArrowDown', 'Enter');
    await page.keyboard.type('is ');
    await page.keyboard.press('Enter');

    const kofi = '<agent[^>]+>@Kofi Mensah</agent>';
    // No space was typed after either mention, yet one is expected behind each, so choosing a name
    // must add it. The '<' signs that were typed stay as they are next to the real agent tags.
    await until(sentMessages).toEqual([
      expect.stringMatching(`^K ${kofi} ${kofi} is <3.5 and Na >140, café\n<low> 👩‍⚕️$`),
    ]);
    // One element has to be both the field and the focused one: after sending, it is empty and
    // ready for the next message.
    expect(await fieldOf(page).and(page.locator(':focus')).inputValue()).toBe('');
  });

  it('keeps the cursor while the mouse chooses a mode, and the draft over a reload', async () => {
    const { page } = await openDraft();
    await fieldOf(page).click();
    await button(page, 'Chat').click();
    await page.getByRole('menuitem', { name: 'Ask' }).click();
    await fieldOf(page).and(page.locator(':focus')).waitFor();
    await page.keyboard.type('Could it be malaria');
    // A reload before the draft is written down could lose it, and the test would then fail by
    // chance.
    await isWrittenDown(page);
    await reload(page);
    await button(page, 'Ask').waitFor();
    expect(await fieldOf(page).inputValue()).toBe('Could it be malaria');
  });

  it('makes a new line of Return under a finger', async () => {
    const { page } = await openDraft({}, { hasTouch: true, isMobile: true });
    await fieldOf(page).tap();
    // Playwright presses Enter for the line break. With touch this must not send, so the log holds
    // one message with both lines, sent by the button.
    await page.keyboard.type('one\ntwo');
    await button(page, 'Send').tap();
    await until(sentMessages).toEqual(['one\ntwo']);
  });
});

describe('the note editor', () => {
  interface Line {
    id: string;
    text: string;
    media: object[];
    nodes: Line[];
  }

  // The editor lives in a frame of its own. The cursor is left at the end of 'Rigors', the last
  // finding, which is where the tests go on typing.
  const openEditor = async () => {
    const { page, noteUuid } = await openDraft({ showCaseEditor: true });
    const editor = page.frameLocator('iframe[title="Note editor"]');
    const { auth_token } = await control('users', { id: 7, sign_in: true });
    const findings = async (): Promise<Line[]> => {
      const answer = await fetch(address(`/api/v1/${noteUuid}`), { headers: { 'Auth-Token': auth_token } });
      return (await answer.json()).result.simple_json[1];
    };
    // Turns the tree into flat lines: a dash for each level of depth and a ▣ for each picture. 'at
    // night' below 'Rigors' becomes '-at night', and a line below that would begin with two
    // dashes.
    const outline = (lines: Line[]): string[] =>
      lines.flatMap(({ text, media, nodes }) => [
        text + '▣'.repeat(media.length),
        ...outline(nodes).map((line) => `-${line}`),
      ]);
    await editor.getByText('Rigors').click();
    await page.keyboard.press('End');
    return { page, editor, noteUuid, findings, stored: async () => outline(await findings()) };
  };

  it('stores each change, under the ids that the findings had', async () => {
    const { page, editor, findings, stored } = await openEditor();
    const ids = (await findings()).map(({ id }) => id);
    await page.keyboard.type('\nat night');
    await button(page, 'Indent').click();
    await until(stored).toEqual(['Fever', 'Rigors', '-at night']);
    // Enter makes another indented line, and Shift+Tab brings it back to the outer level. The
    // paste then fills that line with 'K <3.5' and puts 'Spleen' on a new one, which gets the
    // picture.
    await pressAll(page, 'Enter', 'Shift+Tab');
    await paste(page, 'K <3.5\nSpleen');
    await pickPicture(page);
    await until(stored).toEqual(['Fever', 'Rigors', '-at night', 'K &lt;3.5', 'Spleen▣']);

    await button(page, 'Undo').click();
    // Here toContain compares whole entries, so 'Spleen▣' does not pass for 'Spleen': the picture
    // must really be gone.
    await until(stored).toContain('Spleen');
    await button(page, 'Redo').click();
    await editor.getByRole('button', { name: 'Open image' }).waitFor();
    await until(stored).toContain('Spleen▣');
    await editor.getByRole('button', { name: 'Delete finding' }).click();
    await until(stored).toEqual(['Fever', 'Rigors', '-at night', 'K &lt;3.5']);
    // Ids must survive all these changes; findings that were stored as new ones would get through
    // the comparisons of text above, but not through this.
    expect((await findings()).slice(0, 2).map(({ id }) => id)).toEqual(ids);
  });

  it('says when a change could not be stored, and stores it once it can', async () => {
    const { page, editor, stored } = await openEditor();
    await page.context().setOffline(true);
    await page.keyboard.type(' daily');
    await editor.getByText('Not saved yet').waitFor();
    await page.context().setOffline(false);
    await until(stored).toEqual(['Fever', 'Rigors daily']);
    await editor.getByText('Not saved yet').waitFor({ state: 'detached' });
  });

  it('keeps what was written offline when it is closed, and stores it after the next start', async () => {
    const { page, editor, noteUuid, stored } = await openEditor();
    // The high count covers repeated attempts, so that none gets through until the fault is
    // cleared below.
    await control('fault', { match: `PUT /api/v1/${noteUuid}/value/`, drop: true, times: 1000 });
    await page.keyboard.type(' daily');
    await editor.getByText('Not saved yet').waitFor();
    await button(page, 'Chat').click();
    await shown(page, 'The case is not saved yet');
    // The unsaved text has to be kept somewhere for the next start, but must not be readable in
    // the local storage.
    expect(await page.evaluate(() => Object.values({ ...localStorage }).join())).not.toContain('daily');
    // The page is left before the fault is cleared. Otherwise the running editor could still store
    // the change, and the next start would prove nothing.
    await page.goto('about:blank');
    await control('fault', {});
    await page.goto(address());
    await until(stored).toEqual(['Fever', 'Rigors daily']);
  });

  it('gives the login to its own page only, and heeds no other', async () => {
    const { page } = await openEditor();
    const save = page.waitForRequest('**/value/');
    await page.keyboard.type('!');
    const token = (await save).headers()['auth-token'];
    expect(
      await page.evaluate(() => Object.values({ ...localStorage, ...sessionStorage }).join()),
    ).not.toContain(token);

    // Any message that reaches this page turns its text into 'told', while 'done' is added a
    // second after loading. Reading exactly 'done' therefore means that nobody answered its
    // request for the login within that second.
    const foreign = `<script>
      addEventListener('message', () => { document.body.textContent = 'told'; });
      parent.postMessage('{"name":"AUTH:REQUEST_UPDATE_TOKEN"}', '*');
      parent.postMessage('{"name":"EDITOR:OPEN_URL","payload":{"url":"https://foreign.example/x"}}', '*');
      onload = () => setTimeout(() => document.body.append('done'), 1000);
    </script><body></body>`;
    await page.route('http://foreign.example/', (route) =>
      route.fulfill({ contentType: 'text/html', body: foreign }),
    );
    const frame = page.frames().find((one) => one.url().endsWith('/mobile'));
    await frame?.goto('http://foreign.example/');
    await frame?.getByText('done').waitFor();
    expect(await frame?.locator('body').textContent()).toBe('done');
    // The page and its one frame: the foreign request to open an address has added no other frame,
    // and the case is still on show.
    expect(page.frames()).toHaveLength(2);
    await shown(page, 'QUESTIONS');
  });
});
