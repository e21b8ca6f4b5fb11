/*
 * Checks how typed numbers are shown and what they count as, first in `_processNumberText` alone
 * and then through a field that is typed into and left.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { FormattedNumberInput } from './FormattedNumberInput';
import { _processNumberText, type NumberLimits } from './numberText';

// The text may say less than the number: "1.239" shows as 1.24 but stays 1.239. `maxDigits` counts
// separators too, so five of "123,456" are "123,4".
test.each([
  ['1234.5', {}, '1,234.5', 1234.5],
  ['12.', {}, '12.', 12],
  ['12.3.4', {}, '12.3', 12.3],
  ['1.239', { maxDecimals: 2 }, '1.24', 1.239],
  ['-5x', { minValue: 0 }, '5', 5],
  ['-5', {}, '-5', -5],
  ['5', { minValue: 10 }, '10', 10],
  ['1.5', { allowDecimal: false }, '15', 15],
  ['12.5', { toFixedNum: 2 }, '12.50', 12.5],
  ['123456', { maxDigits: 5 }, '123,4', 123456],
  ['', {}, '', undefined],
])('%j with %j is shown as %j', (text, limits, formattedFloat, parsedFloat) => {
  expect(_processNumberText({ text, ...limits })).toEqual({ formattedFloat, parsedFloat });
});

const Field = (limits: NumberLimits) => {
  const [{ formattedFloat, parsedFloat }, setNumber] = useState<ReturnType<typeof _processNumberText>>({
    formattedFloat: '',
  });
  return (
    <>
      <FormattedNumberInput {...limits} value={formattedFloat} onChangeText={setNumber} />
      <output>{parsedFloat}</output>
    </>
  );
};

// The least value must wait until the field is left. Raised at once, the 4 of "45" would become
// 30, and the next key would make it 305.
test.each([
  ['1.05', {}, '1.05', '1.05'],
  ['-0.5', {}, '-0.5', '-0.5'],
  ['45', { minValue: 30 }, '45', '45'],
  ['4', { minValue: 30 }, '4', '30'],
])(
  '%j typed key by key with %j stands as %j, and counts as %j once the field is left',
  (keys, limits, shown, left) => {
    render(<Field {...limits} />);
    const field = screen.getByRole<HTMLInputElement>('textbox');
    // Each key is added to what the field shows, so a zero lost from "1.0" would spoil "1.05".
    for (const key of keys) fireEvent.change(field, { target: { value: field.value + key } });
    expect(field.value).toBe(shown);
    fireEvent.blur(field);
    expect([field.value, screen.getByRole('status').textContent]).toEqual([left, left]);
  },
);
