/*
 * Feeds actions straight into `imagesReducer` and checks the order of the media, late upload
 * answers and the separation of owners. `after` builds a state from the initial one, and
 * `positions` reduces its chat part to keys and numbers.
 */
import { MediaItem } from '@/models/media';
import {
  clearMediaMap,
  removeMediaItem,
  setMediaMap,
  uploadMediaItemStarted,
  uploadMediaItemSuccess,
} from './actions';
import { imagesReducer, type MediaState } from './slice';

type Action = Parameters<typeof imagesReducer>[1];

/**
 * Starting from undefined makes the reducer use its own initial state.
 */
const after = (...actions: Action[]) =>
  actions.reduce<MediaState | undefined>(imagesReducer, undefined) as MediaState;
const positions = ({ chat }: MediaState) =>
  Object.fromEntries(Object.entries(chat.selectedMediaMap).map(([key, { pos }]) => [key, pos]));

const start = (url: string, forChat = true) =>
  uploadMediaItemStarted(url, MediaItem.fromJS({ urlOrigin: url }), forChat);

test('picked files keep their order when one is taken out', () => {
  const picked = after(start('file:///Photo_Album/IMG-01.JPG'), start('b'), start('c'));
  // The first key is the address without capitals, `_` and `-`, which is why removal and upload
  // answers have to go through the same cleaning.
  expect(positions(picked)).toEqual({ 'file:///photoalbum/img01.jpg': 0, b: 1, c: 2 });
  expect(positions(imagesReducer(picked, removeMediaItem('b', true)))).toEqual({
    'file:///photoalbum/img01.jpg': 0,
    c: 1,
  });
});

test('a late answer does not bring back what was taken out', () => {
  const empty = after(start('a'), removeMediaItem('a', true));
  // `toBe` demands the very same object, so the ignored answer causes no change.
  expect(imagesReducer(empty, uploadMediaItemSuccess('a', MediaItem.fromJS({ id: '1' }), true))).toBe(empty);
});

test('the media of a chat item in edit are numbered anew, and the case keeps its own', () => {
  const item = (pos: number) => MediaItem.fromJS({ pos });
  const state = after(start('x', false), setMediaMap({ b: item(7), a: item(3) }, true));
  // Position 3 comes before 7, so `a` gets 0 and `b` gets 1.
  expect(positions(state)).toEqual({ a: 0, b: 1 });
  const cleared = imagesReducer(state, clearMediaMap(true));
  expect(cleared.chat.selectedMediaMap).toEqual({});
  expect(cleared.case).toBe(state.case);
});
