/*
 * Checks how a small note is drawn as text, and what its media, reveal and share paths do when
 * used. One parsed slate feeds the tests, and `note` wraps it in a store and lays each test's
 * props over common defaults. Navigation and the alert are replaced by spies, so the outcome is
 * read from their calls.
 */
import { configureStore } from '@reduxjs/toolkit';
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { Note } from '@/models/note';
import { User } from '@/models/user';
import { MainNavigationService } from '@/navigation/service';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { fakeLayout } from '@/ui/fakeLayout';
import { SlateRenderer, type SlateRendererProps } from './SlateRenderer';

beforeAll(() => fakeLayout({ width: 300, height: 40 }));

/**
 * The slate holds a title and a nested list of findings, with HTML entities in both and one child
 * under the first finding.
 */
const { simpleJson } = Note.fromApiData({
  simple_json: [
    { type: 'title', text: ' Fever &amp; rash ' },
    [
      { type: 'entity', id: 'a', text: 'K &lt;3.5', nodes: [{ type: 'li', id: 'd', text: 'since May' }] },
      { type: 'entity', id: 'b', text: 'Rash' },
      { type: 'entity', id: 'c', text: 'Spleen', media: [{ original: 'https://example.org/ct.jpg' }] },
    ],
  ],
});

/**
 * The state stays an empty object, so the drawing has to work without stored settings for the
 * case.
 */
const store = configureStore({ reducer: (state: object = {}) => state });
const note = (props: SlateRendererProps) => (
  <Provider store={store}>
    <SlateRenderer slateValue={simpleJson} hideCreator {...props} />
  </Provider>
);

// Numbers come from a finding's place in the whole list: with 'b' hidden, 'c' is still drawn as
// "3.". A preview shows all findings although the list of ids is empty.
it.each<[SlateRendererProps, string]>([
  [{ nodeIdsToShow: ['a', 'c'] }, 'Fever & rash1.  K <3.5-  since May3.  Spleen'],
  [{ nodeIdsToShow: [], isPreview: true, hideTitle: true }, '1.  K <3.5-  since May2.  Rash3.  Spleen'],
  [{ isEmbedded: true, hideTitle: true }, 'K <3.5-  since MayRashSpleen'],
])('draws with %j: %s', (props, text) => {
  expect(render(note(props)).container.textContent).toBe(text);
});

it('opens the picture of a finding', async () => {
  const navigate = vi.spyOn(MainNavigationService, 'navigate').mockResolvedValue();
  render(note({}));
  fireEvent.click(await screen.findByRole('button', { name: 'Image' }));
  expect(navigate).toHaveBeenCalledWith(
    'ViewMediaModal',
    expect.objectContaining({ mediaUrls: ['https://example.org/ct.jpg'] }),
  );
});

it('asks for one scroll for each finding that is revealed, and for none when its host draws again', async () => {
  const scrolled = vi.fn();
  // A new array and a new `scrollTo` are made for each draw, so neither may be taken for a change
  // by its identity.
  const revealing = (...nodeIdsToShow: string[]) =>
    note({ nodeIdsToShow, shouldScroll: true, scrollTo: () => scrolled() });
  const { rerender } = render(revealing('a'));
  rerender(revealing('a', 'b'));
  await waitFor(() => expect(scrolled).toHaveBeenCalledTimes(1));
  // The counts are running totals: 1 after 'b' and 2 after 'c', so this draw with the same ids
  // must add none.
  rerender(revealing('a', 'b'));
  rerender(revealing('a', 'b', 'c'));
  await waitFor(() => expect(scrolled).toHaveBeenCalledTimes(2));
});

it('never names an anonymous creator, and shares no dead link', () => {
  const alert = vi.spyOn(CvnAlertModal, 'alert').mockImplementation(() => {});
  const creator = User.fromJS({ id: 7, fullName: 'Ada Lovelace' });
  const { container } = render(
    note({ hideCreator: false, creator, isCreatorMe: true, showCreatorAsAnonymous: true }),
  );
  screen.getByText('Anonymous (me)');
  // The markup is searched, not just the text, so a name in an attribute or the initials alone in
  // an element would fail too.
  expect(container.innerHTML).not.toMatch(/Lovelace|>AL</);
  fireEvent.click(screen.getByRole('button', { name: 'Share' }));
  // No `itemHash` was given, so the press ends in the alert, whose second argument is the
  // description.
  expect(alert.mock.calls[0]?.[1]).toBe('Unable to get the share link for this case.');
});
