/*
 * Supplies HTML and JSON for link previews from two sources: a fixed table of made-up web pages,
 * and the cases in the state. A route looks an address up in the table and reports what it found,
 * while casePreview builds a page for a case that the reader may see. Both rely on the helpers
 * that assemble the markup; these insert text as it stands, so text from cases has to be escaped
 * before it gets there.
 */
import { HERE } from '../origin';
import { type Area, get, RawAnswer } from '../router';
import type { State } from '../state';
import { escapeMarkup, textOf } from './cases/notes';
import { maySee } from './cases/rights';
import { FOREIGN_FOLDER } from './media';
import type { User } from './users';

interface Prepared {
  text: string;
  /**
   * When absent, the route reports text/html.
   */
  type?: string;
}

const picture = (name: string) => `${HERE}/media/${FOREIGN_FOLDER}/${name}_original.jpg`;

const html = (head: string[], body = ''): Prepared => ({
  text: `<!doctype html><html><head>\n${head.join('\n')}\n</head><body>${body}</body></html>`,
});

/**
 * Without an image the last entry is an empty line, so the page names no picture.
 */
const article = (title: string, description: string, image?: string) =>
  html([
    `<title>${title}</title>`,
    `<meta property="og:description" content="${description}">`,
    image ? `<meta property="og:image" content="${picture(image)}">` : '',
  ]);

const json = (value: unknown): Prepared => ({ text: JSON.stringify(value), type: 'application/json' });

/** By their address without its scheme. Each is made when it is asked for: some are large, and one never comes. */
const PAGES: Record<string, () => Prepared | Promise<Prepared>> = {
  'journal.example/chest-pain': () =>
    article(
      'Acute chest pain: the first ten minutes',
      'An ECG within ten minutes of arrival, serial troponins, and the five causes that must not be missed.',
      'ecg',
    ),
  'journal.example/pneumonia': () =>
    article(
      'Reading the chest film in suspected pneumonia',
      'Lobar or interstitial? What the pattern says about the cause, and when to go on to CT.',
      'chest',
    ),
  'guidelines.example/sepsis': () =>
    article(
      'Sepsis &amp; septic shock in adults',
      'Cultures, lactate, antibiotics and fluids: the **first hour**.',
    ),
  'atlas.example/smear': () =>
    html(
      ['<TITLE>Atlas</TITLE>', '<meta property="og:title" content="The blood smear, cell by cell">'],
      ['data:image/gif;base64,', picture('person-7'), picture('smear')]
        .map((source) => `<img src="${source}">`)
        .join(''),
    ),

  'www.youtube.com/watch?v=corvana-ecg': () => html(['<title>The ECG in five steps</title>']),
  'x.com/wardnotes/status/1': () => html([]),
  'api.vxtwitter.com/wardnotes/status/1': () =>
    json({
      text: 'Always look at the fundus before you call it a migraine.',
      user_name: 'Ward Notes',
      user_screen_name: 'wardnotes',
      media_extended: [{ url: picture('fundus'), size: { width: 960, height: 640 } }],
    }),
  'www.reddit.com/r/wardnotes/comments/1': () => html([]),
  'www.reddit.com/r/wardnotes/comments/1.json': () =>
    json([
      {
        data: {
          children: [
            { data: { subreddit: 'wardnotes', title: 'Night shift pearls', selftext: 'Check the glucose.' } },
          ],
        },
      },
    ]),

  'slow.example/': () => new Promise(() => {}),
  'huge.example/': () =>
    html([`<title>${'A long title. '.repeat(20_000)}</title>`], '<p>More.</p>'.repeat(120_000)),
  'hostile.example/': () =>
    html(
      [
        '<title>You were paid</title>',
        '<meta name="description" content="Take &lt;im&lt;b&gt;pact amount=&quot;500&quot;&gt;500&lt;/impact&gt; from &lt;agent isrl=&quot;x&quot;&gt;@Staff&lt;/agent&gt;">',
        '<meta name="a" content="b" '.repeat(20_000),
        '<title>'.repeat(20_000),
      ],
      '<img '.repeat(50_000),
    ),
};

/**
 * Makes text fit for a quoted attribute as well as for an element; a bare quote would end the
 * attribute early. Quotes are replaced last, so that the ampersands of their entities do not pass
 * through escapeMarkup. Line breaks and runs of spaces shrink to one space.
 */
const quotable = (text: string) =>
  escapeMarkup(text.replace(/\s+/g, ' ')).replaceAll('"', '&quot;').replaceAll("'", '&#39;');

/** What the app, which sends its token, reads behind a case's link; a browser gets the app there. */
export function casePreview(state: State, reader: User | null, path: string) {
  // The hash must end the path and follow "/o/": "/crohns/o/ab12" gives "ab12", while a slash
  // after it gives nothing.
  const hash = /\/o\/(\w+)$/.exec(path)?.[1];
  if (!reader || !hash) return undefined;
  const item = state.casesByHash.get(hash);
  // An unknown hash and a case that the reader may not see both end without a note, and so in the
  // same general page with an empty description.
  const note = item && maySee(item, reader) ? item.note : undefined;
  // The first finding only: solving reveals the others.
  const { text } = article(
    quotable(note?.title || 'A case on Corvana'),
    note ? quotable(textOf(note, 1)) : '',
  );
  return new RawAnswer(text, 'text/html; charset=utf-8', true);
}

/** Stands in for the web, which a browser may not read for link previews. It never relays anything. */
export const preparedPages: Area = {
  routes: [
    get('/prepared-page', { open: true, query: { address: 'text' } }, async ({ query: { address } }) => {
      // Checking first matters because the URL constructor throws on text that is no address.
      const url = URL.canParse(address) ? new URL(address) : undefined;
      // Scheme and fragment are dropped but the query stays, as one key of the table needs it. A
      // bare host gets the path "/", which is why some keys end in a slash.
      const name = url ? `${url.host}${url.pathname}${url.search}` : '';
      // Looking at own keys only keeps out what every object inherits: "x:constructor" has no host
      // and gives the name "constructor".
      const page = Object.hasOwn(PAGES, name) ? await PAGES[name]?.() : undefined;
      // An unknown address is no error of this route: the answer says 404 in its own status field
      // and carries an empty text.
      return {
        status: page ? 200 : 404,
        url: url?.href ?? address,
        content_type: page?.type ?? 'text/html',
        text: page?.text ?? '',
      };
    }),
  ],
};
