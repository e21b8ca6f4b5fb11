/*
 * Renders the small widgets into a DOM and checks what a user would see or trigger. The picture
 * test also runs the retry that page refreshes share, which reaches mounted pictures through a
 * module-wide set.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { AnonymityToggle } from './AnonymityToggle';
import { Divider } from './Divider';
import { ImageWithAltText } from './ImageWithAltText';
import { withPictures } from './pictureRetry';

test('the anonymity switch tells each flip, and keeps its value when the default changes', () => {
  const onAnonymityPress = vi.fn();
  const { rerender } = render(<AnonymityToggle onAnonymityPress={onAnonymityPress} />);
  const toggle = screen.getByRole<HTMLInputElement>('switch', { name: 'Anonymous?' });
  fireEvent.click(toggle);
  expect(toggle.checked).toBe(true);
  fireEvent.click(toggle);
  rerender(<AnonymityToggle onAnonymityPress={onAnonymityPress} defaultAnonymity />);
  // Two clicks left it off; reading the new default again would turn it on.
  expect(toggle.checked).toBe(false);
  // Comparing the whole list also proves that the rerender made no third call.
  expect(onAnonymityPress.mock.calls).toEqual([[{ updatedAnonymity: true }], [{ updatedAnonymity: false }]]);
});

test('a rule needs a direction', () => {
  expect(render(<Divider />).container.innerHTML).toBe('');
  expect(render(<Divider type="vertical" />).container.innerHTML).not.toBe('');
});

// One and two letters share a size, and a third shrinks it: 2 × 19.33 and 3 × 12.92 both come to
// about 38.7, within the width of 45.
test.each([
  ['A', 19.33],
  ['AB', 19.33],
  ['ABC', 12.92],
])('the text %s in place of a picture is %s high', (altText, fontSize) => {
  render(<ImageWithAltText width={45} height={45} altText={altText} />);
  expect(Number.parseFloat(getComputedStyle(screen.getByText(altText)).fontSize)).toBeCloseTo(fontSize, 2);
});

test('a picture that failed gives way to its text until another one is given, or its page is refreshed', () => {
  const drawing = (uri: string) => <ImageWithAltText width={45} height={45} altText="AL" source={{ uri }} />;
  const { container, rerender } = render(drawing('/old.jpg'));
  // Queried afresh each time, because a failure removes the img element.
  const picture = () => container.querySelector('img');
  const fail = () => fireEvent.error(picture() as HTMLImageElement);
  fail();
  expect([picture(), screen.queryByText('AL')]).toEqual([null, expect.anything()]);
  // A failure counts for its own address only, so a new one shows without a retry.
  rerender(drawing('/new.jpg'));
  expect(picture()?.getAttribute('src')).toBe('/new.jpg');
  fail();
  // The address stays the same here, so only the retry can bring the picture back; act applies its
  // state update before the check.
  act(withPictures());
  expect(picture()?.getAttribute('src')).toBe('/new.jpg');
});
