/*
 * Exercises the superimposer host and the toasts that live in it, on fake timers. Each test gets a
 * freshly rendered provider, which is reached through the shared CVN_SUPERIMPOSER_REF. The first
 * tests call the host directly, the next ones go through CvnToast with its timer, button and
 * swipe, and the last ones check the computed place and the filter for ended logins.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { CVN_ERROR_CODE } from '@/base/apiErrors';
import { CvnOverlay } from '@/ui/dialog/CvnOverlay';
import { fakeLayout } from '@/ui/fakeLayout';
import { calculateSuperimposerOffsetForAlert } from './alerts';
import { CVN_SUPERIMPOSER_REF, type CvnSuperimposerHandle, CvnSuperimposerProvider } from './CvnSuperimposer';
import { CvnToast, ToastHideTrigger, ToastType } from './CvnToast';
import { showFailure } from './failures';

/**
 * vi.mock is moved above the imports, so the mock function that its factory uses must be hoisted
 * too.
 */
const { reported } = vi.hoisted(() => ({ reported: vi.fn() }));
vi.mock('@/base/reports', () => ({ captureException: reported }));

const host = () => CVN_SUPERIMPOSER_REF.current as CvnSuperimposerHandle;
const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));

// A toast appears after its first layout, so the tests need a size to report. 342 by 60 is also
// the layout in the table of places below.
beforeAll(() => fakeLayout({ width: 342, height: 60 }));
// The clock is faked before the provider renders, so that timers started while it mounts are under
// control too.
beforeEach(async () => {
  vi.useFakeTimers();
  render(<CvnSuperimposerProvider />);
  await pass(100);
});
afterEach(() => vi.useRealTimers());

test('a view is added, placed and shown in one turn, and forgotten once hidden', async () => {
  const onAnimationCallback = vi.fn();
  let id = '';
  act(() => {
    id = host().add({ view: <Text>Hint</Text>, removeOnHide: true });
    // Undefined right after the add in the same turn, in contrast to the false that follows hide.
    expect(host().isVisible({ id })).toBeUndefined();
    host().setOffsetAndStyle({ id, offset: { top: 10, left: 20 } });
    expect(host().toggle({ id, onAnimationCallback })).toBe(true);
  });
  await pass(200);
  expect(screen.getByText('Hint')).toBeTruthy();
  expect(onAnimationCallback).toHaveBeenCalled();

  act(() => {
    host().hide({ id });
    // The state changes at once, though the text may stay until its animation is over.
    expect(host().isVisible({ id })).toBe(false);
  });
  await pass(200);
  expect(screen.queryByText('Hint')).toBeNull();
  // With removeOnHide the id is gone after hiding, so there is nothing left to show.
  expect(host().show({ id })).toBe(false);
});

test('an id that is added twice is reported, and drawn once, out of sight until it is shown', async () => {
  act(() => {
    host().add({ id: 'bar', view: <Text>Old</Text> });
    host().show({ id: 'bar' });
  });
  // No ancestor is marked aria-hidden, which is how these tests tell a shown view from one that is
  // merely mounted.
  expect(screen.getByText('Old').closest('[aria-hidden]')).toBeNull();
  act(() => void host().add({ id: 'bar', view: <Text>New</Text> }));
  // The second add replaces the content and also loses the shown state: the new view waits for its
  // own show.
  expect(screen.getByText('New').closest('[aria-hidden]')).not.toBeNull();
  expect(reported).toHaveBeenCalledTimes(1);
  expect(screen.queryByText('Old')).toBeNull();
  expect(screen.getAllByText('New')).toHaveLength(1);
  act(() => host().removeAll());
});

/** What lies over the rest of the app while a view is shown. */
const layerBehind = (text: string) => {
  let element: Element | null = screen.getByText(text);
  // Climbs from the text until an ancestor has a sibling before it; that sibling is the layer
  // drawn beneath the view.
  while (element && !element.previousElementSibling) element = element.parentElement;
  return element?.previousElementSibling as Element;
};

test('Escape and a press beside a view ask its owner to hide it', async () => {
  const onTriggeredHide = vi.fn();
  act(() => {
    host().add({ id: 'menu', view: <Text>Menu</Text>, onTriggeredHide });
    host().show({ id: 'menu', useOverlay: true });
  });
  await pass(200);
  fireEvent.keyDown(document.body, { key: 'Escape' });
  expect(onTriggeredHide).toHaveBeenCalledTimes(1);
  fireEvent.mouseDown(layerBehind('Menu'));
  expect(onTriggeredHide).toHaveBeenCalledTimes(2);
  // Both triggers were passed to onTriggeredHide, and the host left the view standing: hiding it
  // is up to the owner.
  expect(host().isVisible({ id: 'menu' })).toBe(true);
  act(() => host().removeAll());
});

test('a toast leaves when its time is up, and tells it once', async () => {
  const onHide = vi.fn();
  const toast = new CvnToast({ title: 'Saved', onHide, hideTrigger: ToastHideTrigger.BUTTON });
  act(() => toast.show());
  // Just short of the default lifetime of 4000 ms; the next 400 pass that mark and leave time for
  // the way out.
  await pass(3900);
  expect(screen.getByRole('status').textContent).toBe('Saved');
  await pass(400);
  expect(screen.queryByText('Saved')).toBeNull();
  expect(onHide).toHaveBeenCalledExactlyOnceWith({ self: toast });
});

test('a toast that was closed earlier does not tell it again', async () => {
  const onHide = vi.fn();
  // 256 is the BUTTON trigger, which puts the close button on the card.
  act(() => new CvnToast({ title: 'Failed', type: ToastType.ERROR, onHide, hideTrigger: 256 }).show());
  await pass(300);
  fireEvent.click(screen.getByRole('button', { name: 'Close' }));
  // Goes well past the 4000 ms, so a timer that was still running would have told the owner a
  // second time.
  await pass(5000);
  expect(screen.queryByRole('alert')).toBeNull();
  expect(onHide).toHaveBeenCalledTimes(1);
});

test('a toast can be swiped away before its time is up', async () => {
  const onHide = vi.fn();
  act(() => new CvnToast({ title: 'Link copied', onHide }).show());
  await pass(300);
  const toast = screen.getByText('Link copied');
  fireEvent.mouseDown(toast, { clientY: 100 });
  // A short move followed by a long one downwards, the way out for a toast at the bottom.
  for (const clientY of [110, 500]) {
    await pass(20);
    fireEvent.mouseMove(toast, { clientY });
  }
  fireEvent.mouseUp(toast);
  // Some 740 ms have passed in all, so it was the swipe and not the timer that hid the toast.
  await pass(400);
  expect(screen.queryByText('Link copied')).toBeNull();
  expect(onHide).toHaveBeenCalledTimes(1);
});

test('a toast lies above an open dialog, and stays when that closes', async () => {
  const { rerender } = render(<CvnOverlay />);
  const dialogWindow = screen.getByRole('dialog').closest('body > *');
  act(() => new CvnToast({ title: 'Not saved' }).show());
  await pass(300);
  // While the dialog is open, the toast is drawn inside the dialog's window; it has to move out
  // when that window goes.
  expect(dialogWindow?.contains(screen.getByText('Not saved'))).toBe(true);
  rerender(<CvnOverlay isVisible={false} />);
  await pass(300);
  expect(dialogWindow?.isConnected).toBe(false);
  expect(screen.getByText('Not saved').closest('[aria-hidden]')).toBeNull();
});

const phone = {
  size: { width: 390, height: 844 },
  safeAreaInsets: { top: 47, right: 0, bottom: 34, left: 0 },
  keyboardInfo: { isKeyboardShowing: false, keyboardHeight: 0, keyboardAnimationDuration: 250 },
};
const typing = { isKeyboardShowing: true, keyboardHeight: 300, keyboardAnimationDuration: 250 };

// The left edge is (390 - 342) / 2 = 24. At the bottom, 844 - 34 - 60 = 750; with the keyboard,
// 844 - (300 + 24) - 60 = 460, where the lower inset no longer counts. At the top the keyboard
// plays no part.
test.each([
  ['above the lower inset', 'BOTTOM', {}, { top: 750, left: 24 }],
  ['above the keyboard', 'BOTTOM', { keyboardInfo: typing }, { top: 460, left: 24 }],
  ['below the upper inset', 'TOP', { keyboardInfo: typing }, { top: 47, left: 24 }],
  ['at the edge of an unknown host', 'TOP', { size: { width: 0, height: 0 } }, { top: 47, left: 0 }],
] as const)('an alert stands %s', (_name, pos, changes, place) => {
  CVN_SUPERIMPOSER_REF.current = { ...host(), ...phone, ...changes };
  // The extra 10 to the left offset proves that a host of width 0 gives 0, whatever was asked for.
  const offset = changes && 'size' in changes ? { left: 10 } : undefined;
  expect(calculateSuperimposerOffsetForAlert({ pos, offset, layout: { width: 342, height: 60 } })).toEqual(
    place,
  );
});

test('what a failed call tells is not said again where a dialog says that the login has ended', async () => {
  const title = 'Your session has ended';
  // The silent case must come first: the toast of the other would still be on screen and spoil a
  // count of 0.
  for (const [code, count] of [
    [CVN_ERROR_CODE.ERR_21, 0],
    [undefined, 1],
  ] as const) {
    act(() => showFailure([{ code, title }]));
    await pass(200);
    expect(screen.queryAllByText(title)).toHaveLength(count);
  }
});
