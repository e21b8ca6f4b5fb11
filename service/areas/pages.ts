/*
 * Answers requests for the plain information pages, and for a ping that returns true. The page
 * handlers hand fixed text to one helper, which wraps it in a complete HTML document with its own
 * styles and sends that as a raw answer. No state is read or kept, so each request builds its page
 * anew.
 */
import { type Area, get, RawAnswer } from '../router';

/**
 * Title and paragraphs go into the markup as they stand, so they must already be valid HTML: a
 * bare "<" would begin a tag. The title is used twice, in the head and as the heading; without
 * paragraphs only the heading is shown.
 */
export const page = (title: string, ...paragraphs: string[]) =>
  new RawAnswer(
    `<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${title}</title><style>body{font:17px/1.6 system-ui,sans-serif;max-width:40em;margin:2em auto;padding:0 1em}
@media (prefers-color-scheme:dark){body{background:#15171c;color:#e8eaef}}</style>
<h1>${title}</h1>${paragraphs.map((text) => `<p>${text}</p>`).join('')}</html>`,
    'text/html; charset=utf-8',
  );

/**
 * No handler here reads its call: /research/{id} gives one text for every id.
 */
export const pages: Area = {
  routes: [
    // Any answer tells the app that the network is there.
    get('/ping', { open: true }, () => true),
    get('/terms', { open: true }, () =>
      page(
        'Terms of service',
        'This is the local service of Corvana, for development and for trying the app out.',
        'Everything here is made up, nothing leaves this machine, and nothing here is medical advice.',
      ),
    ),
    get('/privacy', { open: true }, () =>
      page(
        'Privacy policy',
        'The local service keeps all data in its memory and forgets it when it ends.',
        'Please enter no data of real patients.',
      ),
    ),
    get('/research/{id}', { open: true }, () =>
      page(
        'Research',
        'A study on collective answers would stand here. The local service has only made-up partners.',
      ),
    ),
    get('/vlm', { open: true }, () =>
      page(
        'The Velmora Report',
        'A new training case on every weekday: reveal its findings one by one, commit to a diagnosis, and compare it with your colleagues’.',
        'The cases of the local service are made up.',
      ),
    ),
    get('/contact', { open: true }, () =>
      page('Contact', 'Nobody reads what is written to the local service, and nothing is sent anywhere.'),
    ),
    get(
      '/context/background',
      { open: true, query: { include_header: 'boolean?', include_footer: 'boolean?' } },
      () =>
        page('About Corvana', 'Answers from several AIs and from experts, for people who care for others.'),
    ),
  ],
};
