/*
 * Drives the code input through its boxes, its handle and device events, and compares the reported
 * code with the focused box. The component reports from a timer, so each helper runs the fake
 * timers before anything is checked.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { emitDeviceEvent } from '@/base/device/events';
import { OtpInput, type OtpInputHandle } from './OtpInput';

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

const boxes = () => screen.getAllByRole<HTMLInputElement>('textbox');
/**
 * Gives -1 when the focus is outside the boxes.
 */
const focused = () => boxes().indexOf(document.activeElement as HTMLInputElement);
const settle = () => act(() => vi.runAllTimers());

/**
 * The start value has already been reported when this returns, so reported() gives it back if
 * nothing changes afterwards.
 */
const show = (value?: string) => {
  const onChangeText = vi.fn();
  const handle = createRef<OtpInputHandle>();
  render(<OtpInput ref={handle} value={value} onChangeText={onChangeText} />);
  settle();
  return { handle, onChangeText, reported: () => onChangeText.mock.lastCall?.[0] };
};

/**
 * The value is the whole new text of the box, including a digit it held before, not just the key
 * that was typed.
 */
const type = (index: number, value: string) => {
  act(() => boxes()[index]?.focus());
  fireEvent.change(boxes()[index] as HTMLElement, { target: { value } });
  settle();
};
const press = (index: number, key: string) => {
  act(() => boxes()[index]?.focus());
  fireEvent.keyDown(boxes()[index] as HTMLElement, { key });
  settle();
};

// For '12' with '9' in box 4, the code is padded to six, giving '12  9' once the end is trimmed.
// Emptying box 2 of '123456' closes the gap to '12456'. In '3987654' the leading 3 is what the box
// held, so the other six digits are the pasted code.
test.each([
  ['', 0, '123456', '123456', 5],
  ['', 0, '123 456', '123456', 5],
  ['', 0, '1', '1', 1],
  ['12', 4, '9', '12  9', 5],
  ['123456', 2, '', '12456', 2],
  ['123456', 5, '67', '123457', 5],
  ['12345', 2, '37', '12745', 3],
  ['12345', 2, '73', '12745', 3],
  ['123', 1, ' ', '123', 1],
  ['123456', 5, '654321', '654321', 5],
  ['123456', 2, '3987654', '987654', 5],
  ['12', 3, 'Your code: 654321 (10 minutes)', '654321', 5],
])('"%s", box %i takes "%s"', (start, index, text, code, focus) => {
  const { reported } = show(start);
  type(index, text);
  expect([reported(), focused()]).toEqual([code, focus]);
  expect(
    boxes()
      .map((box) => box.value || ' ')
      .join('')
      .trimEnd(),
  ).toBe(code);
});

// Backspace steps back only from an empty box: box 1 holds the 2 and keeps the focus, box 3 is
// empty and leads to 2. Arrows wrap round, from 0 to 5 and from 5 to 0.
test.each([
  [1, 'Backspace', 1],
  [3, 'Backspace', 2],
  [0, 'ArrowLeft', 5],
  [5, 'ArrowRight', 0],
  [2, 'ArrowDown', 3],
])('in "12", box %i, %s leads to box %i', (index, key, focus) => {
  const { reported } = show('12');
  press(index, key);
  expect([reported(), focused()]).toEqual(['12', focus]);
});

// The longer number must not yield six of its digits, and a message without a code empties the
// boxes.
test.each([
  ['Your code is 654321. Questions? Call 2015550123.', '654321'],
  ['Your appointment is at 9.', ''],
])('after the message "%s" the boxes hold "%s"', (message, code) => {
  const { reported, handle } = show('99');
  act(() => emitDeviceEvent('sms', message));
  settle();
  expect([reported(), handle.current?.getValue()]).toEqual([code, code]);
});

test('after a refusal the code stays, until a new one is begun in the first box', () => {
  const { reported, handle } = show();
  type(0, '123456');
  act(() => handle.current?.startOver());
  expect([reported(), focused()]).toEqual(['123456', 0]);
  // The first box still holds a 1, so this also covers the same digit being typed again after a
  // refusal.
  press(0, '1');
  expect([reported(), focused()]).toEqual(['1', 1]);
});

test('a digit that is typed over itself gives the code again: the first try may never have arrived', () => {
  const { onChangeText } = show('123456');
  // Drops the report of the start value, so the one call expected below can only come from the
  // key.
  onChangeText.mockClear();
  press(5, '6');
  expect(onChangeText.mock.calls).toEqual([['123456']]);
});
