import { fileURLToPath } from 'node:url';
import { noteFor, readFindings, saveNote } from '../areas/cases/notes';
import type { Finding, Note } from '../areas/cases/records';
import { type Area, get, put, RawAnswer } from '../router';
import type { Fields } from '../shape';

const POLICY =
  "default-src 'none'; script-src 'self'; style-src 'self'; connect-src 'self'; img-src * blob:; font-src data:";

const PAGE = `<!doctype html><html lang="en"><meta charset="utf-8">
<meta http-equiv="Content-Security-Policy" content="${POLICY}">
<meta name="viewport" content="width=device-width, initial-scale=1"><title>Note editor</title>
<link rel="stylesheet" href="/mobile/editor.css"><script defer src="/mobile/editor.js"></script>
<main><p id="status" role="status"></p><div id="note"></div>
<button class="delete" aria-label="Delete finding" hidden>×</button></main></html>`;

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
  built ??= bundle();
  return new RawAnswer((await built)(extension), `${type}; charset=utf-8`);
};

/** By page. Calls of a page that is being closed may overtake each other, and the app may repeat the last one. */
const lastRevisions = new WeakMap<Note, Map<string, number>>();

const idsOf = (findings: Finding[]): Set<string> =>
  new Set(findings.flatMap(({ id, nodes }) => [id, ...idsOf(nodes)]));

const SAVE = {
  page_id: 'text',
  revision: 'count',
  title: 'text?',
  findings: 'records',
  known_ids: 'texts',
  changed_ids: 'texts?',
} as const;

/** Leaves alone what somebody else has added, changed or removed while the page was open. */
function merge(note: Note, sent: Finding[], { known_ids, changed_ids }: Fields<typeof SAVE>): Finding[] {
  const known = new Set(known_ids);
  const changed = new Set(changed_ids ?? known_ids);
  const current = new Map(note.findings.map((finding) => [finding.id, finding]));
  const merged = sent.flatMap((finding) =>
    known.has(finding.id) && !changed.has(finding.id) ? (current.get(finding.id) ?? []) : finding,
  );
  const [onPage, placed] = [idsOf(sent), idsOf(merged)];
  const others = note.findings.filter(({ id }) => !placed.has(id) && (!known.has(id) || onPage.has(id)));
  return [...merged, ...others];
}

export const editorPage: Area = {
  routes: [
    get('/mobile', { open: true }, () => new RawAnswer(PAGE, 'text/html; charset=utf-8')),
    get('/mobile/editor.js', { open: true }, file('.js', 'text/javascript')),
    get('/mobile/editor.css', { open: true }, file('.css', 'text/css')),
    put('/api/v1/{uuid}/value/', { body: SAVE }, ({ service, state, me, params, body }) => {
      const note = noteFor(state, me, params.uuid, 'edit');
      const { page_id, revision, title = note.title } = body;
      const revisions = lastRevisions.get(note) ?? new Map<string, number>();
      if ((revisions.get(page_id) ?? 0) >= revision) return true;
      lastRevisions.set(note, revisions.set(page_id, revision));
      const findings = merge(note, readFindings(note, body.findings), body);
      saveNote(service, me, note, { title, findings });
      return true;
    }),
  ],
};
