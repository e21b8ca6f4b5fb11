/*
 * Tests the tag input and the tag list without a service. The store merely records actions, and
 * the tests play the service by calling the callbacks found in the recorded payloads, which lets
 * them choose when and in which order answers arrive. Timers are faked, so waiting for suggestions
 * means moving the clock on.
 */
import { configureStore, type UnknownAction } from '@reduxjs/toolkit';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { Provider } from 'react-redux';
import { tagActions } from '@/domain/tags/actions';
import { Tag } from '@/models/tag';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { fakeLayout } from '@/ui/fakeLayout';
import type { ContentPillInputHandle } from '@/ui/input/ContentPillInputWidget';
import { CvnSuperimposerProvider } from '@/ui/overlay/CvnSuperimposer';
import { TagInputWidget, type TagInputWidgetProps } from './TagInputWidget';
import { TagList } from './TagList';

/** What a timer changes is drawn when `act` ends, and measured after that. */
const pass = async () => {
  // Four rounds make 800 ms. A single act of that length would draw at its end and leave no time
  // for measuring.
  for (let step = 0; step < 4; step += 1) await act(() => vi.advanceTimersByTimeAsync(200));
};

beforeAll(() => fakeLayout({ width: 100, height: 20 }));
beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => vi.useRealTimers());

const heart = Tag.fromJS({ id: '1', name: 'Heart' });
const lungs = Tag.fromJS({ id: '2', name: 'Lungs' });

/**
 * Draws the input, with Heart as its only tag unless told otherwise, and returns ways to see what
 * it reported and requested.
 */
const show = (props: TagInputWidgetProps = {}) => {
  const actions: UnknownAction[] = [];
  const store = configureStore({
    // Keeps the state as it is. The list also receives the store's own start-up action, which is
    // why posts and searches filter by type.
    reducer: (state: object = {}, action: UnknownAction) => {
      actions.push(action);
      return state;
    },
    // Without middleware nothing acts on a request, so it stays open until a test answers it.
    middleware: () => [] as never,
  });
  const reports: string[] = [];
  // join without an argument puts commas between the names, hence "Heart,Kidney" in the
  // expectations.
  const onUpdate = ({ tags }: { tags: Tag[] }) => void reports.push(tags.map(({ name }) => name).join());
  const draw = (tags = [heart]) => (
    <Provider store={store}>
      <CvnSuperimposerProvider>
        <TagInputWidget tags={tags} onUpdate={onUpdate} {...props} />
      </CvnSuperimposerProvider>
    </Provider>
  );
  const { rerender } = render(draw());
  const posts = () => actions.filter(tagActions.postTag.match).map(({ payload }) => payload);
  const searches = () => actions.filter(tagActions.getSearchTags.match).map(({ payload }) => payload);
  // give draws the same tree again with other tags, so the input keeps its state and sees a newly
  // given list.
  return { reports, posts, searches, give: (...tags: Tag[]) => rerender(draw(tags)) };
};

const field = () => screen.getByRole('combobox');
const type = (value: string) => fireEvent.change(field(), { target: { value } });
const press = (key: string) => act(() => void fireEvent.keyDown(field(), { key }));
/**
 * "Delete " has 7 characters, so the label "Delete Heart" gives "Heart". With no pill left
 * getAllByRole would throw.
 */
const pills = () =>
  screen
    .getAllByRole('button', { name: /^Delete/ })
    .map((button) => button.getAttribute('aria-label')?.slice(7));
const enter = (text: string) => {
  type(text);
  press('Enter');
};
/**
 * Answers a post as the service would, with the same tag plus an id, such as "id of Kidney".
 */
const store = ({ tag, successCallback }: ReturnType<typeof tagActions.postTag>['payload']) =>
  act(() => successCallback?.({ ...tag, id: `id of ${tag.name}` }));

test('new tags show at once, and are reported when all of them are stored', () => {
  const { reports, posts } = show();
  // Covers the ways in: Enter with spaces to be trimmed, leaving the field, and blank text, which
  // makes no tag.
  enter(' Kidney ');
  type('Liver');
  fireEvent.blur(field());
  enter('   ');
  expect(pills()).toEqual(['Heart', 'Kidney', 'Liver']);
  const [kidney, liver] = posts();
  if (kidney) store(kidney);
  // Kidney has its id but Liver does not, and one tag without an id holds back the whole report.
  expect(reports).toEqual([]);
  if (liver) store(liver);
  expect(reports).toEqual(['Heart,Kidney,Liver']);
});

test('whoever has new tags stored is told of them at once, and tells what is left of them', () => {
  const { reports, posts, give } = show({ leavesNew: true });
  enter('Kidney');
  enter('Liver');
  fireEvent.click(screen.getByRole('button', { name: 'Delete Kidney' }));
  expect([reports, posts()]).toEqual([['Heart,Kidney', 'Heart,Kidney,Liver', 'Heart,Liver'], []]);
  // Liver comes back without an id. When the next list lacks it, it has to go, whereas an input
  // that stores its own tags would keep one that is still waiting.
  give(heart, Tag.fromJS({ name: 'Liver' }), lungs);
  give(heart, lungs);
  expect(pills()).toEqual(['Heart', 'Lungs']);
});

test('a tag that was taken away stays away when the service has stored it', () => {
  const { reports, posts } = show();
  enter('Kidney');
  fireEvent.click(screen.getByRole('button', { name: 'Delete Kidney' }));
  // The answer comes after the deletion. The input no longer finds the tag in its list and ignores
  // it, so there is no second report.
  for (const post of posts()) store(post);
  expect(pills()).toEqual(['Heart']);
  expect(reports).toEqual(['Heart']);
});

test('a refused tag leaves with the reason', () => {
  const alert = vi.spyOn(CvnAlertModal, 'alert').mockImplementation(() => {});
  const { reports, posts } = show();
  enter('Kidney');
  // A refusal takes the pill away and reports the rest, though that equals the list at the start.
  act(() => posts()[0]?.failureCallback?.([{ title: 'No', desc: 'Not now' }]));
  expect(alert.mock.calls[0]?.slice(0, 2)).toEqual(['No', 'Not now']);
  expect([pills(), reports]).toEqual([['Heart'], ['Heart']]);
});

/**
 * queryAll gives an empty list where getAll would throw, which the checks for closed suggestions
 * need.
 */
const listed = () => screen.queryAllByTestId(/^AutocompleteListItem/).map((row) => row.textContent);

test('whoever goes on typing after a tag gets suggestions for the next one, too', async () => {
  const { searches } = show();
  act(() => field().focus());
  enter('Kidney');
  type('lu');
  act(() =>
    searches()
      .at(-1)
      ?.successCallback?.({ result: [lungs] }),
  );
  await pass();
  expect(listed()).toEqual(['Lungs']);

  // Whatever holds the field would close upon the key, if it got that far.
  let goesOn = true;
  // fireEvent returns false once a handler has prevented the default, so false here means that the
  // suggestions took Escape for themselves.
  act(() => {
    goesOn = fireEvent.keyDown(field(), { key: 'Escape' });
  });
  await pass();
  expect([listed(), goesOn]).toEqual([[], false]);
});

test('suggestions are those for the text as it is, and can be picked with the keyboard', async () => {
  const { reports, searches, posts } = show();
  act(() => field().focus());
  type('l');
  type('lu');
  const [early, late] = searches();
  // The answers come in reverse order. The late one fits the text "lu"; the early one, for "l",
  // must not replace it.
  act(() => late?.successCallback?.({ result: [lungs] }));
  act(() => early?.successCallback?.({ result: [heart] }));
  await pass();
  expect(listed()).toEqual(['Lungs']);
  press('ArrowDown');
  press('Enter');
  await pass();
  // Lungs already has an id, so picking it is reported at once and posts nothing.
  expect([listed(), reports, posts()]).toEqual([[], ['Heart,Lungs'], []]);
});

test('a box that only searches makes no pills, and keeps its text until it is cleared', () => {
  const handle = createRef<ContentPillInputHandle>();
  const onSubmitEntry = vi.fn();
  const { posts } = show({ ref: handle, onSubmitEntry });
  enter('kid');
  fireEvent.blur(field());
  // Enter submits the text once; leaving the field afterwards neither submits again nor makes a
  // pill.
  expect(onSubmitEntry.mock.calls).toEqual([[{ content: expect.objectContaining({ text: 'kid' }) }]]);
  expect([handle.current?.value.text, posts()]).toEqual(['kid', []]);
  act(() => handle.current?.clear());
  expect(handle.current?.value.text).toBe('');
});

test('a tag list hides what is hidden until it is asked for', () => {
  const onPressTag = vi.fn();
  const hidden = Tag.fromJS({ id: '3', name: 'Secret', hideByDefault: true });
  const { container, rerender } = render(<TagList tags={[]} />);
  expect(container.textContent).toBe('');
  // Drawn over the empty list, so this also covers the step from no tags to some.
  rerender(<TagList tags={[heart, hidden]} onPressTag={onPressTag} />);
  expect(container.textContent).toBe('HeartShow hidden tags');
  fireEvent.click(screen.getByText('Show hidden tags'));
  expect(container.textContent).toBe('HeartSecret');
  // A revealed tag can be pressed like the others and hands over the tag itself.
  fireEvent.click(screen.getByText('Secret'));
  expect(onPressTag.mock.calls).toEqual([[{ tag: hidden }]]);
});
