/*
 * Pins down how addresses are read for their extension and kind, how pictures are scaled, and how
 * media items and reactions take in the service's field names.
 */
import {
  getExtFromUrl,
  getImageResizedDimensions,
  getMediaTypeFromUrlOrExtension,
  getMimeTypeFromUrlOrExtension,
  MediaItem,
} from './media';
import { ChatItemReaction } from './reaction';

// The `PDF` row has a dot in its query, so only the path gives the extension. `constructor` must
// not match a property that objects inherit.
test.each([
  ['https://example.org/photo.JPG?size=2', 'jpg', 'IMAGE'],
  ['https://example.org/file?type=png', 'png', 'IMAGE'],
  ['https://example.org/scan.PDF?v=1.2', 'pdf', 'PDF'],
  ['PNG', 'png', 'IMAGE'],
  ['file:///clip.mov', 'mov', 'VIDEO'],
  ['https://example.org/a.gif', null, null],
  ['https://example.org/x?y=constructor', null, null],
  ['', null, null],
])('%j has the extension %s', (url, extension, type) => {
  expect(getExtFromUrl(url)).toBe(extension);
  expect(getMediaTypeFromUrlOrExtension(url)).toBe(type);
});

it('falls back on the extension that the picker told', () => {
  // The address has no known extension, so the second argument decides. It is matched as given,
  // which is why capitals find nothing.
  expect(getMimeTypeFromUrlOrExtension('content://7', 'png')).toBe('image/png');
  expect(getMimeTypeFromUrlOrExtension('content://7', 'PNG')).toBeUndefined();
});

it('fits a picture into its room', () => {
  // The scale is the smaller of 400/200 and 400/100, so 2: small pictures are enlarged too.
  expect(getImageResizedDimensions(200, 100, 400, 400)).toEqual({ width: 400, height: 200 });
  expect(getImageResizedDimensions(800, 400, 400, 400)).toEqual({ width: 400, height: 200 });
});

it('knows a file’s addresses and kind under all their names', () => {
  const item = MediaItem.fromApiData({ remote_url: 'r', local_url: 'l', media_type: 2 });
  expect(item).toMatchObject({ original: 'r', src: 'r', urlOrigin: 'l', localUrl: 'l', mediaType: 2 });
  expect(MediaItem.toJS(item).media_type).toBe(2);
  // Anything but a plain object of items reads as an empty map.
  expect(MediaItem.fromApiDataMap('none')).toEqual({});
});

it('takes the emoji off a withdrawn reaction', () => {
  const reaction = ChatItemReaction.fromApiData({ reaction: '👍', deleted: true, chat_item: { id: 3 } });
  expect(reaction).toMatchObject({ reaction: null, chatItemId: 3 });
});
