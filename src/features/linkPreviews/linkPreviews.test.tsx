import { fireEvent, render, screen } from '@testing-library/react';
import { Image } from 'react-native';
import { readPage } from '@/base/device/readPage';
import { rootUrl } from '@/base/settings';
import { clearAndReinitializeStorage, STORAGE_KEYS, storage } from '@/base/storage';
import { serveApp } from '../../../service/testApp';
import { fetchPreview } from './fetchPreview';
import { getPreviewData } from './getPreviewData';
import { getActualImageUrl, getPreviewDataImage } from './images';
import { LinkPreview } from './LinkPreview';
import { findLinks, parseLink } from './links';
import { getPreviewDataCache, storePreview } from './previewCache';

const service = await serveApp();

/** Pictures are as large as their address says; portraits are small. */
vi.spyOn(Image, 'getSize').mockImplementation(((
  url: string,
  tell: (width: number, height: number) => void,
) => {
  const [, width, height] = /^(\d+)x(\d+)$/.exec(url) ?? [];
  tell(Number(width ?? (url.includes('person') ? 120 : 800)), Number(height ?? 600));
}) as never);

beforeEach(clearAndReinitializeStorage);

const stored = (parsedLink: string) => getPreviewDataCache({ parsedLink });

test.each([
  ['See journal.example/a?b=1, then call.', 'journal.example/a?b=1'],
  ['K 3.5, then 12.5mg, see http://10.0.0.5/labs', 'http://10.0.0.5/labs'],
  ['Write to dr.who@clinic.example', undefined],
  ['http://localhost:4010/o/x', undefined],
  ['a'.repeat(100_000), undefined],
])('the link of text %#', (text, link) => {
  expect(parseLink(text)).toBe(link);
});

test('a message has each of its links once, in order', () => {
  expect(findLinks('b.example a.example b.example.')).toEqual(['b.example', 'a.example']);
});

test.each([
  ['101x101', true],
  ['100x400', false],
  ['1010x101', false],
  ['1009x101', true],
])('a picture of %s is taken: %s', async (url, isTaken) => {
  expect(Boolean(await getPreviewDataImage(url))).toBe(isTaken);
});

test.each([
  ['https://a.example/p/', '/i.png', 'https://a.example/p/i.png'],
  ['https://a.example/p.html', 'i.png', 'https://a.example/p.html/i.png'],
  ['https://a.example', '//b.example/i.png', 'https://b.example/i.png'],
  ['https://a.example', ' data:image/png', undefined],
])('on %s the source %s', (page, source, url) => {
  expect(getActualImageUrl(page, source)).toBe(url);
});

const showing = (name: string) => ({ url: expect.stringContaining(name) });

test.each([
  ['journal.example/chest-pain', { title: 'Acute chest pain: the first ten minutes', image: showing('ecg') }],
  ['https://guidelines.example/sepsis', { title: 'Sepsis & septic shock in adults' }],
  ['atlas.example/smear', { title: 'The blood smear, cell by cell', image: showing('smear') }],
  ['www.youtube.com/watch?v=corvana-ecg', { video: { videoId: 'corvana-ecg' } }],
  ['x.com/wardnotes/status/1', { title: 'Ward Notes (@wardnotes)', image: showing('fundus') }],
  [
    'www.reddit.com/r/wardnotes/comments/1',
    { title: 'Night shift pearls', description: 'Check the glucose.' },
  ],
  ['hostile.example', { title: 'You were paid', description: 'Take 500 from @Staff' }],
  ['huge.example', { title: expect.stringMatching(/^.{600}$/) }],
])('%s is read and kept', async (link, preview) => {
  expect(await getPreviewData(`Look: ${link}.`)).toMatchObject(preview);
  expect(stored(link)).toMatchObject(preview);
});

test.each(['slow.example', 'unknown.example/x', '2.5', 'ftp://journal.example/chest-pain'])(
  '%s gives nothing and leaves nothing',
  async (link) => {
    expect(await getPreviewData(link, 200)).toEqual({});
    expect(stored(link)).toBeUndefined();
  },
);

test('pages that hang hold up no other', async () => {
  const hanging = ['slow.example', 'slow.example/', 'http://slow.example'].map((link) =>
    getPreviewData(link),
  );
  const first = await Promise.race([...hanging, getPreviewData('guidelines.example/sepsis')]);
  expect(first.title).toMatch(/^Sepsis/);
});

test('a week-old record is given at once and renewed; a younger one is left alone', async () => {
  const [old, young] = ['journal.example/chest-pain', 'journal.example/pneumonia'];
  storePreview(young, { title: 'Young', retrievedAt: Date.now() - 604_700_000 });
  storePreview(old, { title: 'Old', retrievedAt: Date.now() - 604_800_000 });
  expect((await getPreviewData(young)).title).toBe('Young');
  expect((await getPreviewData(old)).title).toBe('Old');
  await vi.waitFor(() => expect(stored(old)?.title).toMatch(/^Acute/));
  expect(stored(young)?.title).toBe('Young');
});

test('beyond a hundred records the first one gives way', async () => {
  for (let count = 0; count <= 100; count += 1)
    storePreview(`p${count}.example`, { retrievedAt: Date.now() });
  storePreview('p0.example', { retrievedAt: Date.now() });
  await getPreviewData('p50.example');
  expect([stored('p0.example'), stored('p1.example')]).toEqual([undefined, expect.anything()]);
});

describe('to whoever is signed in', () => {
  beforeEach(async () => storage.setString(STORAGE_KEYS.AUTH_TOKEN, await service.signIn({ id: 7 })));

  test("a case's link shows the case, and opens as it was written", async () => {
    const { hash } = await service.control('POST', 'cases', { title: 'Ward 4', creator_id: 7 });
    const link = `${rootUrl}/ward-4/o/${hash}?ciid=5`;
    expect(await fetchPreview(link, 1000)).toMatchObject({ link, title: 'Ward 4' });
  });

  test.each(['/', '/o/../', '/o/case1/%2e%2e/../', '\\o\\..\\'])(
    'a link to %sapi/v1/ makes no case in their name',
    async (path) => {
      const { cases } = service.getState();
      const before = cases.size;
      await fetchPreview(`${rootUrl}${path}api/v1/?create_if_none=true&item_type=D`, 1000);
      expect(cases.size).toBe(before);
    },
  );
});

test('the login follows no redirect', async () => {
  const asked: unknown[] = [];
  await readPage(
    async (url, { headers, redirect }) => {
      asked.push([url, headers?.['Auth-Token'], redirect]);
      return redirect === 'manual' ? new Response(null, { status: 302 }) : new Response('');
    },
    { address: `${rootUrl}/o/a`, headers: { 'Auth-Token': 'T' }, isPrivate: true, timeout: 1000 },
  );
  expect(asked).toEqual([
    [`${rootUrl}/o/a`, 'T', 'manual'],
    [`${rootUrl}/o/a`, undefined, 'follow'],
  ]);
});

test('a page without an end is read no further than is of use', async () => {
  const endless = new ReadableStream({ pull: (stream) => stream.enqueue(new Uint8Array(100_000).fill(97)) });
  const { text } = await readPage(async () => new Response(endless), {
    address: 'https://a.example',
    timeout: 1000,
  });
  expect(text.length).toBeLessThan(3_000_000);
});

test('a card shows once its page is known, and at once the next time, and leads there', async () => {
  const card = <LinkPreview linkText="journal.example/pneumonia" />;
  const first = render(card);
  expect(screen.queryByRole('link')).toBeNull();
  await screen.findByRole('link', { name: /Reading the chest film/ });
  first.unmount();
  render(card);
  expect(screen.getByRole('link').textContent).toContain('Lobar or interstitial?');
  const open = vi.spyOn(window, 'open').mockReturnValue(null);
  fireEvent.click(screen.getByRole('link'));
  expect(open.mock.lastCall?.[0]).toMatch('journal.example/pneumonia');
});
