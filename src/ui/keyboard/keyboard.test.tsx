/*
 * Drives the keyboard hooks through a fake visual viewport, whose resize events stand for a
 * keyboard that comes and goes. The follow helper mounts a listening component inside a navigation
 * context, with CvnKeyboardProvider beside it and outside that context, and records each info it
 * is given. The last height and info live in modules and outlast a component, so what one test
 * leaves behind can reach the next mount.
 */
import { NavigationContext } from '@react-navigation/native';
import { act, render, screen } from '@testing-library/react';
import type { ContextType } from 'react';
import { TextInput } from 'react-native';
import { CvnKeyboardProvider, Keyboard } from './CvnKeyboardProvider';
import { KeyboardShowingComponent } from './useIsKeyboardShowing';
import type { KeyboardCallbacks, KeyboardInfo } from './useKeyboardInfo';

/**
 * The scale has to stay at or below 1.01, or the listener takes the page for zoomed in and reports
 * no keyboard.
 */
const viewport = Object.assign(new EventTarget(), { height: 800, scale: 1 });

/**
 * Shrinks the viewport by the given height, so cover(300) is measured as 300 again. The act call
 * lets React finish its updates before the next expectation.
 */
const cover = (height: number) => {
  viewport.height = window.innerHeight - height;
  act(() => viewport.dispatchEvent(new Event('resize')));
};

beforeAll(() => vi.stubGlobal('visualViewport', viewport));
beforeEach(() => cover(0));

const follow = (isFocused: () => boolean, callbacks: KeyboardCallbacks = {}) => {
  const seen: KeyboardInfo[] = [];
  // Filled in when the component subscribes to the focus event, so it is read at the call and not
  // at the render.
  let comeBack = () => {};
  const addListener = (_: 'focus', listener: () => void) => {
    comeBack = listener;
    return () => {};
  };
  const navigation = { isFocused, addListener } as unknown as ContextType<typeof NavigationContext>;
  render(
    <>
      <NavigationContext.Provider value={navigation}>
        <KeyboardShowingComponent callback={(info) => seen.push(info)} {...callbacks} />
      </NavigationContext.Provider>
      <CvnKeyboardProvider />
    </>,
  );
  return { seen, comeBack: () => act(comeBack) };
};

test('a screen follows the keyboard only while it is focused', () => {
  let isFocused = true;
  const calls: string[] = [];
  const { seen, comeBack } = follow(() => isFocused, {
    onWillShow: ({ event }) => calls.push(`will show ${event.endCoordinates.height}`),
    onDidShow: () => calls.push('did show'),
    onWillHide: () => calls.push('will hide'),
    onDidHide: () => calls.push('did hide'),
  });
  // Neither counts as a keyboard: 60 is under the least height of 100, and the other leaves 150
  // visible, under the least room of 200.
  for (const height of [60, window.innerHeight - 150]) {
    cover(height);
    expect(seen.at(-1)).toMatchObject({ isKeyboardShowing: false, keyboardHeight: 0 });
  }
  cover(300);
  expect(seen.at(-1)).toMatchObject({ isKeyboardShowing: true, keyboardHeight: 300 });
  // The screen ignores this hide, but CvnKeyboardProvider has no navigation and still follows. It
  // updates the shared info, which the screen takes over when it comes back.
  isFocused = false;
  cover(0);
  expect(seen.at(-1)).toMatchObject({ isKeyboardShowing: true, keyboardHeight: 300 });
  isFocused = true;
  comeBack();
  expect(seen.at(-1)).toMatchObject({ isKeyboardShowing: false, keyboardHeight: 0 });
  cover(250);
  cover(0);
  expect(seen.at(-1)).toMatchObject({ isKeyboardShowing: false, keyboardHeight: 0 });
  // The first hide left no calls, as returning to a screen updates its info without running the
  // callbacks.
  expect(calls).toEqual(['will show 300', 'did show', 'will show 250', 'did show', 'will hide', 'did hide']);
});

test('a component that mounts while the keyboard is up knows it at once', () => {
  follow(() => true);
  cover(300);
  expect(follow(() => true).seen[0]).toMatchObject({ isKeyboardShowing: true, keyboardHeight: 300 });
  // Heights are noted only while something listens, so the keyboard must go down before the
  // components unmount.
  cover(0);
});

test('dismissing takes the focus from the field, but only while the keyboard is up', () => {
  vi.useFakeTimers();
  render(
    <>
      <CvnKeyboardProvider />
      <TextInput aria-label="Name" />
    </>,
  );
  const field = screen.getByRole('textbox', { name: 'Name' });
  field.focus();
  act(() => Keyboard.dismiss());
  expect(document.activeElement).toBe(field);
  cover(300);
  act(() => Keyboard.dismiss());
  expect(document.activeElement).not.toBe(field);
  // The hidden input holds the focus for 50 ms, and only then is the keyboard itself dismissed,
  // which leaves the body focused.
  vi.advanceTimersByTime(50);
  expect(document.activeElement).toBe(document.body);
  vi.useRealTimers();
});
