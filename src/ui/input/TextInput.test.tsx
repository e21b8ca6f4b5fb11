/*
 * Checks who decides what a `TextInput` shows after an edit. `Caller` holds the value and hands
 * each edit to an `answer`, which may take, change, ignore or delay it. Other cases leave the
 * field without a value, or look at the caret after a correction.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { createRef, useState } from 'react';
import { TextInput, type TextInputHandle, type TextInputProps } from './TextInput';

const field = () => screen.getByRole<HTMLInputElement>('textbox');
const type = (text: string) => fireEvent.change(field(), { target: { value: text } });

/** A caller that answers each edit in its own way. */
const Caller = ({
  answer,
  ...rest
}: TextInputProps & { answer: (text: string, set: (text: string) => void) => void }) => {
  const [value, setValue] = useState('old');
  return <TextInput {...rest} value={value} onChangeText={(text) => answer(text, setValue)} />;
};

test.each<[string, (text: string, set: (text: string) => void) => void, string]>([
  ['takes the edit', (text, set) => set(text), 'new'],
  ['corrects it', (text, set) => set(text.toUpperCase()), 'NEW'],
  ['refuses it', () => {}, 'old'],
])('the field shows what its caller holds: who %s', (_, answer, shown) => {
  render(<Caller answer={answer} />);
  type('new');
  expect(field().value).toBe(shown);
  // The second round matters for the correction: the caller sets the "NEW" that it already holds,
  // so its value does not change, and the field must still go back to it.
  type('new');
  expect(field().value).toBe(shown);
});

test('a caller may take the edit later', () => {
  vi.useFakeTimers();
  // With the syncing on, the unchanged "old" would count as a refusal and wipe out the edit before
  // the timer runs.
  render(<Caller syncValueWithProp={false} answer={(text, set) => setTimeout(() => set(text))} />);
  type('new');
  expect(field().value).toBe('new');
  act(() => vi.runAllTimers());
  expect(field().value).toBe('new');
  vi.useRealTimers();
});

test('without a value the field is free, and tells only what it was given', () => {
  const handle = createRef<TextInputHandle>();
  const onChangeText = vi.fn();
  render(<TextInput ref={handle} onChangeText={onChangeText} />);
  type('typed');
  expect(field().value).toBe('typed');
  // Typing changes the text but not what the caller is known to hold; `clear` sets both.
  expect(handle.current?.getValue()).toBeUndefined();
  act(() => handle.current?.clear());
  expect(field().value).toBe('');
  expect(handle.current?.getValue()).toBe('');
  expect(onChangeText.mock.calls).toEqual([['typed']]);
});

test('the caret stays where it was when the caller corrects a text in its middle', async () => {
  render(<Caller answer={(text, set) => set(text.toUpperCase())} />);
  // `keepCaret` leaves a field without the focus alone.
  field().focus();
  fireEvent.change(field(), { target: { value: 'onld', selectionStart: 2, selectionEnd: 2 } });
  // Lets the queued microtask put the caret back: two letters follow it in "onld", so it belongs
  // at 2 in "ONLD".
  await act(async () => {});
  expect([field().value, field().selectionStart]).toEqual(['ONLD', 2]);
});
