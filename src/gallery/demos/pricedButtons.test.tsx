/*
 * Checks what the price tags of the two buttons read for given prices. Each case renders a button
 * and compares its text once tagOf has removed the label.
 */
import { render, screen } from '@testing-library/react';
import { INITIAL_STATE } from '@/domain/orders/slice';
import { storeAndCentring } from '../kit/decorators';
import { AskQuestionButton } from './AskQuestionButton';
import { SubmitButton } from './SubmitButton';

/**
 * The text of neighbouring parts is joined without a space, hence expected tags such as "-125-75".
 */
const tagOf = (label: string) => screen.getByRole('button').textContent?.replace(label, '');

test.each([
  [125, 'Spend:125 Impact'],
  [-125, 'Gain:125 Impact'],
  [0, 'Spend:0 Impact'],
])('asking for a price of %d reads "%s" at once', (price, tag) => {
  // This button is given no price as a prop, so the case puts it into the store's state.
  const ORDER = { ...INITIAL_STATE, genericOrderPricing: { finalPricing: { CC: price } } };
  render(<AskQuestionButton onSubmit={() => {}} />, { wrapper: storeAndCentring({ ORDER }) });
  expect(tagOf('Ask a question')).toBe(tag);
});

test.each([
  [125, 125, '-125', false],
  [-50, -125, '50125', true],
  [125, 75, '-125-75', true],
  [125, 0, '-125FREE', true],
  [0, 0, '0FREE', false],
])('submitting for %d, then %d, reads "%s"', (initialPrice, finalPrice, tag, isStruck) => {
  render(<SubmitButton {...{ initialPrice, finalPrice }} onSubmit={() => {}} />);
  expect(tagOf('Submit question')).toBe(tag);
  expect(screen.queryByTestId('StruckPrice') !== null).toBe(isStruck);
});
