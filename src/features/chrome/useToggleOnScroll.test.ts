/*
 * Feeds made-up scroll events to the scrolling hooks and records each turn between on and off. The
 * first tests check the plain hook's thresholds, edges and short pages; the last two check the
 * hooks for the card and the bars that are built on it. Offsets are in points, and their order
 * matters because each is measured against the state left by those before.
 */
import { act, renderHook } from '@testing-library/react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { useToggleCardViewOnScroll } from './useToggleCardViewOnScroll';
import { useToggleNavOnScroll } from './useToggleNavOnScroll';
import { useToggleOnScroll } from './useToggleOnScroll';

/**
 * The visible height: content of 2000 leaves 1400 points to scroll.
 */
const PAGE = 600;

/**
 * A hook passed as use may ignore the arguments it is given; toggleFn is then not called and turns
 * stays empty.
 */
const scrollThrough = (offsets: number[], contentHeight = 2000, roomGained = 0, use = useToggleOnScroll) => {
  const toggleFn = vi.fn();
  const { result } = renderHook(() => use({ toggleFn, roomGained }));
  const scrollTo = (y: number, height = contentHeight) =>
    act(() => {
      const nativeEvent = {
        contentOffset: { x: 0, y },
        contentSize: { width: 300, height },
        layoutMeasurement: { width: 300, height: PAGE },
      };
      result.current.onScroll({ nativeEvent } as NativeSyntheticEvent<NativeScrollEvent>);
    });
  // Each offset gets an act of its own, so the hook has handled one before the next arrives.
  for (const offset of offsets) scrollTo(offset);
  return { result, scrollTo, turns: () => toggleFn.mock.calls.map(([{ toggled }]) => toggled) };
};

// The state starts as on at 0. In 20, 100, 79 the first step turns it off, 100 moves the reference
// along, and 79 lies 21 below it, which turns it on; 80 would be just 20 below and changes
// nothing. A pull from -80 back to 0 counts as springing back, not as 80 points down.
test.each<[string, number[], boolean[]]>([
  ['19 points down', [19], []],
  ['20 points down', [20], [false]],
  ['20 points up again', [20, 100, 80], [false]],
  ['more than 20 points up again', [20, 100, 79], [false, true]],
  ['20 points up again, to the very top', [20, 0], [false, true]],
  ['steps that add up', [10, 20, 15, 5], [false]],
  ['small steps to and fro', [15, 5, 18, 4, 19], []],
  ['a pull beyond the top', [-80, -40, 0], []],
  ['a push beyond the end', [1400, 1460, 1400], [false]],
])('%s', (_, offsets, turns) => {
  expect(scrollThrough(offsets).turns()).toEqual(turns);
});

// 100 points of range are less than the 120 gained, so the bars stay; 200 are more, so they go.
test('the bars stay over a page that would fit whole without them', () => {
  expect(scrollThrough([30, 90], PAGE + 100, 120).turns()).toEqual([]);
  expect(scrollThrough([30, 90], PAGE + 200, 120).turns()).toEqual([false]);
});

test('a page that has become short shows the bars, and whoever shows them counts', () => {
  // The pull to -5 becomes the reference, so 15 is already 20 points down and turns it off.
  const page = scrollThrough([-5, 15]);
  // Now just 18 points can be scrolled, too few for a turn by travel, so an event at the same
  // offset has to turn it on.
  page.scrollTo(15, PAGE + 18);
  expect(page.turns()).toEqual([false, true]);

  const shown = scrollThrough([100]);
  // Sets the state without a call of toggleFn, but the reference stays at 100, so 120 turns it off
  // a second time.
  act(() => shown.result.current.setIsToggled(true));
  expect(shown.turns()).toEqual([false]);
  shown.scrollTo(120);
  expect(shown.turns()).toEqual([false, false]);
});

test('a list that loses its end and grows again, as on a line that drops, leaves the bars alone', () => {
  const page = scrollThrough([1000]);
  // The list is cut to a range of 400 and lands on its new end. That counts as springing back,
  // though it is 600 points up, and moves the reference to 400.
  page.scrollTo(400, PAGE + 400);
  page.scrollTo(475);
  expect(page.turns()).toEqual([false]);
});

test('a card makes way for the list behind it, and comes back on the way up', () => {
  const card = { show: vi.fn(), hide: vi.fn() };
  const list = scrollThrough([100], 2000, 0, () =>
    useToggleCardViewOnScroll({ cardViewRef: { current: card } }),
  );
  // Counts of hide and show, in that order.
  const moves = () => [card.hide, card.show].map(({ mock }) => mock.calls.length);
  expect(moves()).toEqual([1, 0]);
  list.scrollTo(0);
  expect(moves()).toEqual([1, 1]);
});

test('header and tab bar make way for their page, and come back on the way up', () => {
  let params = {};
  const navigation = {
    // Merges as the real setParams does, so parameters that a call leaves out are kept.
    setParams: (changed: object) => {
      params = { ...params, ...changed };
    },
    // Returns a function because the hook's effect uses it as its cleanup.
    addListener: () => () => undefined,
  };
  const page = scrollThrough([100], 2000, 0, () => useToggleNavOnScroll({ navigation: navigation as never }));
  expect(params).toEqual({ headerVisibility: 'HIDDEN', tabBarVisibility: 'MINIMIZED' });
  page.scrollTo(0);
  expect(params).toEqual({ headerVisibility: 'DEFAULT', tabBarVisibility: 'DEFAULT' });
});
