/*
 * Renders the phone number input and checks both what a user sees and what its handle reports,
 * after a start value, typing, a paste or a picked country. Fields are found by their accessible
 * names, so a changed label breaks the lookups. The formatter is also called directly, apart from
 * the component.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import type { ShownNumber } from './PhoneFields';
import { PhoneNumberInput, type PhoneNumberInputHandle } from './PhoneNumberInput';
import { formatPhoneNumber } from './phoneNumbers';

const national = () => screen.getByRole<HTMLInputElement>('textbox', { name: 'Phone number' });
const callingCode = () => screen.getByRole<HTMLInputElement>('textbox', { name: 'Country code' });
const country = () => screen.getByRole('button', { name: /^Country:/ }).getAttribute('aria-label');
/**
 * Sets the whole text in one change event, as a paste does, not key by key.
 */
const type = (field: HTMLElement, value: string) => fireEvent.change(field, { target: { value } });

const show = (initialValue?: string) => {
  const handle = createRef<PhoneNumberInputHandle>();
  const onIsInternational = vi.fn();
  render(<PhoneNumberInput ref={handle} initialValue={initialValue} onIsInternational={onIsInternational} />);
  return {
    onIsInternational,
    // The handle is read when called, so the result reflects what was typed after rendering.
    read: () => [handle.current?.getValue(), handle.current?.isValidNumber()],
  };
};

// A lone US area code comes back as bare digits, without its brackets. The British number has no
// leading 0, so it is grouped behind "+44", which is then cut off. With no digits the formatter is
// never fed, which leaves undefined.
test.each([
  ['201-555 0123', 'US', '(201) 555-0123'],
  ['201', 'US', '201'],
  ['2079460000', 'GB', '20 7946 0000'],
  ['', 'US', undefined],
])('%s in %s reads %s', (nationalNum, countryCode, formatted) => {
  expect(formatPhoneNumber({ nationalNum, countryCode })).toBe(formatted);
});

// Without a "+" the second text is not read as international, so the empty default is shown
// instead.
test.each([
  ['+44 20 7946 0000', '+44', '20 7946 0000', 'Country: United Kingdom', true],
  ['2015550123', '+1', '', 'Country: United States', false],
])('starting with %s', (initialValue, code, text, name, isInternational) => {
  const { onIsInternational } = show(initialValue);
  expect([callingCode().value, national().value, country()]).toEqual([code, text, name]);
  expect(onIsInternational.mock.calls).toEqual([[isInternational]]);
});

// The British 0 is dropped by parsing, while "5" is too short to parse and goes out as typed. An
// empty code names no region, so the United States stay, yet the value has nothing between "+" and
// the digits.
test.each([
  ['+1', '(201) 555-0123', '+12015550123', true],
  ['+44', '020 7946 0000', '+442079460000', true],
  ['+1', '5', '+15', false],
  ['+1', '', '+1', false],
  // The region stays the old one, so its own check would call the number valid.
  ['+999', '(201) 555-0123', '+9992015550123', false],
  ['', '(201) 555-0123', '+2015550123', false],
])('%s with %s gives %s, valid: %s', (code, text, value, isValid) => {
  const { read } = show();
  // The code goes first, so that the national text is read by the rules of the region it selects.
  type(callingCode(), code);
  type(national(), text);
  expect(read()).toEqual([value, isValid]);
});

// In the first row 44 is not the code of US, so the region is derived anew. In the second, 1 does
// belong to CA; deriving it again would turn Canada into the United States.
test.each<[string, ShownNumber, unknown[]]>([
  [
    'without the rules gets its country and its form',
    { region: 'US', callingCode: '44', national: '2079460000' },
    ['+44', '20 7946 0000', 'Country: United Kingdom'],
  ],
  [
    'for one of several countries with its code keeps that one',
    { region: 'CA', callingCode: '1', national: '4165550123' },
    ['+1', '(416) 555-0123', 'Country: Canada'],
  ],
])('a number that was begun %s', (_, begun, shown) => {
  render(<PhoneNumberInput begun={begun} />);
  expect([callingCode().value, national().value, country()]).toEqual(shown);
});

test('a whole number that is pasted or filled in brings its country along', () => {
  const { read } = show();
  type(national(), '+33 6 12 34 56 78');
  expect([callingCode().value, country(), ...read()]).toEqual([
    '+33',
    'Country: France',
    '+33612345678',
    true,
  ]);
});

test('a country is found without its accents and picked with the keyboard', () => {
  show();
  fireEvent.click(screen.getByRole('button', { name: /^Country:/ }));
  const search = screen.getByRole('textbox', { name: 'Select a country' });
  type(search, 'cote');
  // `void` drops the boolean that `fireEvent` returns, so the callback hands nothing to `act`.
  act(() => void fireEvent.keyDown(search, { key: 'Enter' }));
  expect([callingCode().value, country()]).toEqual(['+225', 'Country: Côte d’Ivoire']);
  expect(screen.queryByRole('dialog')).toBeNull();
});
