/*
 * Checks when a text is cut and when its toggle appears, using faked line boxes in place of real
 * layout.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { TextWithTruncationToggle } from './TextWithTruncationToggle';

const ADVICE = 'Rest and fluids';

/** The test browser breaks no lines. */
const breakInto = (lineCount: number) => {
  // Lines are told apart by their rounded `top`, so boxes 20 apart count as one line each.
  const lines = Array.from({ length: lineCount }, (_, line) => ({ top: 20 * line }));
  vi.spyOn(Element.prototype, 'getClientRects').mockReturnValue(lines as unknown as DOMRectList);
};

const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));
/** Behind the copy whose lines are counted. */
const linesInView = () =>
  screen.getAllByText(ADVICE).at(-1)?.style.getPropertyValue('-webkit-line-clamp') || 'all';

test('a long text shows its first lines until the rest is asked for, and a short one needs no button', () => {
  breakInto(6);
  const { rerender, unmount } = render(<TextWithTruncationToggle>{ADVICE}</TextWithTruncationToggle>);
  // Six lines exceed the default limit of five.
  expect(linesInView()).toBe('5');
  press('Show more');
  expect(linesInView()).toBe('all');
  press('Show less');
  expect(linesInView()).toBe('5');
  // Under another screen it has no lines, and is as long as before.
  breakInto(0);
  // The array draws the same words but is a new `children` value, which makes the counter run
  // again.
  rerender(<TextWithTruncationToggle>{[ADVICE]}</TextWithTruncationToggle>);
  expect(linesInView()).toBe('5');
  unmount();
  breakInto(5);
  render(<TextWithTruncationToggle>{ADVICE}</TextWithTruncationToggle>);
  // Five lines just fit, so there is neither a limit nor a button.
  expect([linesInView(), screen.queryByRole('button')]).toEqual(['all', null]);
});
