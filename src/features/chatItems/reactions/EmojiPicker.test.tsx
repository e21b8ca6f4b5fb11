/*
 * Drives the emoji picker through its rendered sheet: searching with Enter, a search without
 * result, and the recent emoji kept in storage. The tests render through one helper, which returns
 * the spy for choices and a way to press Enter. Storage is shared between tests, so the recent
 * list is emptied before each.
 */
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { STORAGE_KEYS, storage } from '@/base/storage';
import { fakeLayout } from '@/ui/fakeLayout';
import { CvnSuperimposerProvider } from '@/ui/overlay/CvnSuperimposer';
import { EmojiPicker } from './EmojiPicker';

beforeAll(() => fakeLayout({ width: 390, height: 844 }));
beforeEach(() => storage.setArray(STORAGE_KEYS.RECENT_EMOJIS, []));

/**
 * The picker reads the recent emoji once per mount, so unmounting the former one is what lets a
 * later call see what an earlier one stored.
 */
const open = (query = '') => {
  cleanup();
  const onChoose = vi.fn();
  render(
    <CvnSuperimposerProvider>
      <EmojiPicker onChoose={onChoose} onCancel={() => {}} />
    </CvnSuperimposerProvider>,
  );
  const search = screen.getByPlaceholderText('Search');
  fireEvent.change(search, { target: { value: query } });
  return { onChoose, enter: () => fireEvent.keyDown(search, { key: 'Enter' }) };
};

test.each([
  ['the beginnings of words, in any order', ' DOWN thu', '👎'],
  ['a name before a keyword', 'hospital', '🏥'],
  ['a keyword', 'vaccine', '💉'],
  ['the emoji itself', '🩺', '🩺'],
])('Enter takes the best match for %s', (_, query, emoji) => {
  const { onChoose, enter } = open(query);
  enter();
  expect(onChoose.mock.calls).toEqual([[emoji]]);
});

test('a search without a match says so, and Enter takes nothing', () => {
  const { onChoose, enter } = open('tethoscope');
  enter();
  expect(screen.getByText('No emoji found')).toBeTruthy();
  expect(onChoose).not.toHaveBeenCalled();
});

test('what was chosen comes first the next time, each once and the latest ahead', () => {
  // The stored order ends as stethoscope, syringe, pill: the second stethoscope moves to the front
  // instead of being listed twice.
  for (const name of ['pill', 'stethoscope', 'syringe', 'stethoscope']) {
    open(name);
    fireEvent.click(screen.getByLabelText(name));
  }
  open();
  expect(document.body.textContent).toContain('Recently used🩺💉💊Smileys');
});

test('a stored list that cannot be read counts as empty', () => {
  // JSON broken off inside a string.
  storage.setString(STORAGE_KEYS.RECENT_EMOJIS, '["🩺');
  open();
  expect(screen.queryByText('Recently used')).toBeNull();
  expect(screen.getByLabelText('grinning face')).toBeTruthy();
});
