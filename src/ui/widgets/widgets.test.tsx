import { fireEvent, render, screen } from '@testing-library/react';
import { AnonymityToggle } from './AnonymityToggle';
import { Divider } from './Divider';
import { ImageWithAltText } from './ImageWithAltText';

test('the anonymity switch tells each flip, and keeps its value when the default changes', () => {
  const onAnonymityPress = vi.fn();
  const { rerender } = render(<AnonymityToggle onAnonymityPress={onAnonymityPress} />);
  const toggle = screen.getByRole<HTMLInputElement>('switch', { name: 'Anonymous?' });
  fireEvent.click(toggle);
  expect(toggle.checked).toBe(true);
  fireEvent.click(toggle);
  rerender(<AnonymityToggle onAnonymityPress={onAnonymityPress} defaultAnonymity />);
  expect(toggle.checked).toBe(false);
  expect(onAnonymityPress.mock.calls).toEqual([[{ updatedAnonymity: true }], [{ updatedAnonymity: false }]]);
});

test('a rule needs a direction', () => {
  expect(render(<Divider />).container.innerHTML).toBe('');
  expect(render(<Divider type="vertical" />).container.innerHTML).not.toBe('');
});

test.each([
  ['A', 19.33],
  ['AB', 19.33],
  ['ABC', 12.92],
])('the text %s in place of a picture is %s high', (altText, fontSize) => {
  render(<ImageWithAltText width={45} height={45} altText={altText} />);
  expect(Number.parseFloat(getComputedStyle(screen.getByText(altText)).fontSize)).toBeCloseTo(fontSize, 2);
});
