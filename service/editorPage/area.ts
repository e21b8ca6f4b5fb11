/*
 * Serves the note editor as a web page and stores what it sends. The page loads its script and
 * styles from two further routes, which share one build. Each save carries the note before and
 * after the edit, and the PUT route applies the difference to the note as it stands now.
 * `lastOfPages` remembers the last revision taken from each page, which sorts out late and
 * repeated calls.
 */
import { fileURLToPath } from 'node:url';
import { rebase } from '../../src/runtime/steps/rebase';
import { noteFor, readFindings, saveNote } from '../areas/cases/notes';
import type { Finding, Note } from '../areas/cases/records';
import { Refusal } from '../refusal';
import { type Area, get, put, RawAnswer } from '../router';
import type { JsonRecord } from '../shape';

/**
 * Script and style elements written into `PAGE` itself would be blocked, so both have to come as
 * files from the service. Fonts may be `data:` addresses because the bundle embeds the `.woff2`
 * files that way.
 */
const POLICY =
  "default-src 'none'; script-src 'self'; style-src 'self'; connect-src 'self'; img-src * blob:; font-src data:";

const PAGE = `<!doctype html><html lang="en"><meta charset="utf-8">
<meta http-equiv="Content-Security-Policy" content="${POLICY}">
<meta name="viewport" content="width=device-width, initial-scale=1"><title>Note editor</title>
<link rel="stylesheet" href="/mobile/editor.css"><script defer src="/mobile/editor.js"></script>
<main><p id="status" role="status"></p><div id="note"></div>
<button class="delete" aria-label="Delete finding" hidden>×</button></main></html>`;

/**
 * esbuild is imported in here, so it is loaded only once the editor is asked for. It needs an
 * `outdir` for several entry points, though `write: false` keeps the results in memory. The
 * function returned picks one of them by its extension.
 */
async function bundle() {
  const { build } = await import('esbuild');
  const { outputFiles } = await build({
    entryPoints: ['page/main.ts', 'page/page.css'].map((path) =>
      fileURLToPath(new URL(path, import.meta.url)),
    ),
    outdir: 'editor',
    bundle: true,
    loader: { '.woff2': 'dataurl' },
    minify: true,
    write: false,
    target: 'es2022',
  });
  return (extension: string) => outputFiles.find(({ path }) => path.endsWith(extension))?.text ?? '';
}

/** Built when it is first asked for: most runs of the service never show it. */
let built: ReturnType<typeof bundle> | undefined;

const file = (extension: string, type: string) => async () => {
  // The promise is kept and not its result, so script and styles requested at the same time wait
  // for one build.
  built ??= bundle();
  return new RawAnswer((await built)(extension), `${type}; charset=utf-8`);
};

/**
 * By page, what it has stored last. Calls of a page that is being left may overtake each other, and know nothing of the
 * one before; and the app may repeat the last one.
 */
const lastOfPages = new WeakMap<Note, Map<string, { revision: number; after: object }>>();

const SAVE = { page_id: 'text', revision: 'count', before: 'record', after: 'record' } as const;

/**
 * A title that isn't text falls back to that of the note; missing in both states, it counts as
 * unchanged.
 */
const readValue = (note: Note, { title, findings }: JsonRecord) => ({
  title: typeof title === 'string' ? title : note.title,
  findings: readFindings(note, findings),
});

const idOf = ({ id }: Finding) => id;

const refuse = () => {
  // Thrown out of `rebase`, so the lines after it don't run: a refused save is neither remembered
  // nor stored.
  throw new Refusal('Changed meanwhile', 'Somebody else has changed the same finding.');
};

export const editorPage: Area = {
  routes: [
    get('/mobile', { open: true }, () => new RawAnswer(PAGE, 'text/html; charset=utf-8')),
    get('/mobile/editor.js', { open: true }, file('.js', 'text/javascript')),
    get('/mobile/editor.css', { open: true }, file('.css', 'text/css')),
    put('/api/v1/{uuid}/value/', { body: SAVE }, ({ service, state, me, params, body }) => {
      const note = noteFor(state, me, params.uuid, 'edit');
      const { page_id, revision } = body;
      const pages = lastOfPages.get(note) ?? new Map<string, { revision: number; after: object }>();
      const last = pages.get(page_id);
      // Answered as done without touching the note: once revision 3 is taken, 2 and a repeated 3
      // both end here. A page must therefore count upwards.
      if (last && last.revision >= revision) return true;
      const [before, after] = [readValue(note, body.before), readValue(note, body.after)];
      const { title, findings } = note;
      // What others have added, changed or removed while the page was open stays.
      const attempts = last ? [{ value: last.after, to: last.after }] : [];
      // Findings are matched by id, not by place. The attempt lets a page go on from its own last
      // save when its `before` is older than that.
      const manner = { identify: idOf, attempts, onClash: refuse };
      const merged = rebase(before, after, { title, findings }, manner);
      // Remembered only once the merge has succeeded. The map hangs on the note object, so it
      // vanishes when nothing else holds the note.
      lastOfPages.set(note, pages.set(page_id, { revision, after }));
      saveNote(service, me, note, merged);
      return true;
    }),
  ],
};
