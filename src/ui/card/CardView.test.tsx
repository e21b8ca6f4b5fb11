/*
 * Drives a whole card through its life on fake timers: coming in, resting, being moved and
 * leaving. Each test draws cards over a fresh store, lets time pass in steps, and then compares
 * the callbacks, the card's handle and the height kept in the store. The launch screen is replaced
 * by a stub that a test can hold back, and layout sizes are faked.
 */
import { combineReducers, configureStore } from '@reduxjs/toolkit';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { generalSelectors } from '@/runtime/general/selectors';
import { generalReducer } from '@/runtime/general/slice';
import { fakeLayout } from '@/ui/fakeLayout';
import { CardView } from './CardView';
import { CardViewNotch } from './CardViewNotch';
import type { CardViewHandle, CardViewProps } from './cardProps';
import { CardPosition } from './position';

// Under its usual name, the toolkit skips all animations.
vi.hoisted(() => {
  process.env.NODE_ENV = 'development';
});

/**
 * Hoisted because the mock below is moved above the imports. The mock looks `whenHidden` up at
 * each call, so a test can swap it after the modules have loaded.
 */
const splash = vi.hoisted(() => ({ whenHidden: (callback: () => void) => callback() }));
vi.mock('@/runtime/bootSplash', () => ({
  callbackOnBootsplashIsHidden: (callback: () => void) => splash.whenHidden(callback),
}));

const HEIGHT = 300;
/**
 * Wrapped in `act` and asynchronous, so that promises and state updates caused by the timers
 * settle before the next check.
 */
const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));

const draw = (props: CardViewProps = {}) => {
  const store = configureStore({ reducer: combineReducers({ GENERAL: generalReducer }) });
  const card = createRef<CardViewHandle>();
  // Keyed by name, so that a redraw keeps a card that is still listed and unmounts one that is
  // not.
  const tree = (cards: Record<string, CardViewProps>) => (
    <Provider store={store}>
      {Object.entries(cards).map(([name, given]) => (
        <CardView key={name} {...given}>
          <Text>{name}</Text>
        </CardView>
      ))}
    </Provider>
  );
  const { rerender } = render(tree({ first: { ref: card, ...props } }));
  return {
    card: card.current as CardViewHandle,
    // The cards given here replace the earlier list together with its props, the ref included.
    redraw: (cards: Record<string, CardViewProps>) => rerender(tree(cards)),
    height: () => generalSelectors.cardHeight(store.getState()),
    isIn: () => generalSelectors.cardDoneAnimatingIn(store.getState()),
  };
};

const resize = fakeLayout({ width: 390, height: HEIGHT });
beforeEach(() => vi.useFakeTimers());
// Undoes what a test did to the stub, so that the next one starts with the launch screen already
// gone.
afterEach(() => {
  splash.whenHidden = (callback) => callback();
  vi.useRealTimers();
});

test('a card comes in, tells its height, and leaves', async () => {
  const seen: string[] = [];
  const note = (text: string) => () => seen.push(text);
  const { card, height, isIn } = draw({
    startAnimatingIn: note('starts'),
    doneAnimatingIn: note('is in'),
    onClose: note('is out'),
    onHeightFinishedChanging: (points) => seen.push(`is ${points} high`),
  });
  // No time has passed yet, so the card is drawn but has no height.
  expect(card.isCompletelyHidden()).toBe(true);
  await pass(500);
  expect([height(), isIn(), card.isCompletelyHidden()]).toEqual([HEIGHT, true, false]);

  const callback = vi.fn();
  act(() => card.hide(callback));
  await pass(500);
  expect(callback).toHaveBeenCalledTimes(1);
  expect([height(), isIn(), card.isCompletelyHidden()]).toEqual([0, false, true]);
  // Pins the order too: a card reports its height after it is in, and a height of 0 before it
  // tells that it is out.
  expect(seen).toEqual(['starts', 'is in', `is ${HEIGHT} high`, 'is 0 high', 'is out']);
});

test('a card that comes in under another screen tells its height once that has gone', async () => {
  const onHeightFinishedChanging = vi.fn();
  const { height } = draw({ onHeightFinishedChanging });
  // The faked size is shared by the tests, so it is put back even if this one fails halfway.
  onTestFinished(() => resize({ width: 390, height: HEIGHT }));
  await pass(100);
  // A size of nothing stands for being covered while the card is still on its way in.
  resize({ width: 0, height: 0 });
  await pass(500);
  resize({ width: 390, height: HEIGHT });
  await pass(0);
  expect(height()).toBeGreaterThanOrEqual(HEIGHT);
  expect(onHeightFinishedChanging).toHaveBeenLastCalledWith(height());
});

// The delay counts twice: the start is told after 1000 ms and the movement begins after 2000. At
// 1900 ms the card has therefore started but is not in, and at 2500 it is.
test('a delay passes before a card tells of its start, and again before it moves', async () => {
  const startAnimatingIn = vi.fn();
  const { isIn } = draw({ delay: 1000, startAnimatingIn });
  await pass(900);
  expect(startAnimatingIn).not.toHaveBeenCalled();
  await pass(1000);
  expect([startAnimatingIn.mock.calls.length, isIn()]).toEqual([1, false]);
  await pass(600);
  expect(isIn()).toBe(true);
});

test('a card that is called back while it leaves comes in again', async () => {
  const { card, height, isIn } = draw({ initialCardPosition: CardPosition.Middle });
  await pass(500);
  act(() => card.hide());
  // Short enough that the card is still leaving when it is called back.
  await pass(100);
  act(() => card.show());
  await pass(500);
  expect([height(), isIn(), card.isCompletelyHidden()]).toEqual([HEIGHT, true, false]);
  // The middle position asks for half the window, whatever height the content has.
  expect(card.getDesiredMaxHeight()).toBe(window.innerHeight / 2);
});

test('a card waits for the launch screen, unless it was hidden meanwhile', async () => {
  let hideSplash = () => {};
  // Keeps the callback instead of running it, so that the test decides when the launch screen
  // goes.
  splash.whenHidden = (callback) => {
    hideSplash = callback;
  };
  const startAnimatingIn = vi.fn();
  const { card } = draw({ startAnimatingIn });
  await pass(1000);
  act(() => card.hide());
  // The callback from the first showing is still held, and running it now must not bring the
  // hidden card back.
  hideSplash();
  await pass(1000);
  expect(startAnimatingIn).not.toHaveBeenCalled();

  act(() => card.show());
  hideSplash();
  await pass(1000);
  expect(startAnimatingIn).toHaveBeenCalledTimes(1);
});

test('a card that leaves does not wipe the height of the one in view', async () => {
  const { redraw, height, isIn } = draw();
  await pass(500);
  // The second card joins while the first is up, so that for a while both have a claim on the one
  // height in the store.
  redraw({ first: {}, second: {} });
  await pass(500);
  redraw({ second: {} });
  await pass(500);
  expect([height(), isIn()]).toEqual([HEIGHT, true]);
  // With the last card gone, the height must fall back to 0.
  redraw({});
  await pass(500);
  expect([height(), isIn()]).toEqual([0, false]);
});

test('the notch makes a card movable, by finger and by keyboard', async () => {
  const onPositionChange = vi.fn();
  const { card } = draw({ notch: () => <CardViewNotch withDefaultNotch />, onPositionChange });
  await pass(500);
  const handle = screen.getByRole('slider');
  // Drags from 400 by the given distance, so a positive number pulls down, and returns the
  // position last reported.
  const pulls = async (clientY: number) => {
    fireEvent.mouseDown(handle, { clientY: 400 });
    fireEvent.mouseMove(handle, { clientY: 400 + clientY });
    fireEvent.mouseUp(handle);
    await pass(500);
    return onPositionChange.mock.lastCall?.[0];
  };
  expect(await pulls(HEIGHT)).toBe(CardPosition.Bottom);
  expect(await pulls(-HEIGHT)).toBe(CardPosition.Auto);

  const moves = async (key: string) => {
    fireEvent.keyDown(handle, { key });
    await pass(500);
    return onPositionChange.mock.lastCall?.[0];
  };
  // The area is as high as the card here, so that the card may rest in the middle.
  expect(await moves('ArrowDown')).toBe(CardPosition.Middle);
  expect(await moves('ArrowDown')).toBe(CardPosition.Bottom);
  // This step up leaves Bottom as the previous position, which is where
  // `animateToPreviousPosition` must lead.
  expect(await moves('ArrowUp')).toBe(CardPosition.Middle);
  act(() => card.animateToPreviousPosition());
  await pass(500);
  expect(onPositionChange.mock.lastCall?.[0]).toBe(CardPosition.Bottom);
});
