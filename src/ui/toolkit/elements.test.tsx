/*
 * Renders a view with a text in it, first bare and then with a layout listener and a touch
 * handler, and checks that both keep their DOM nodes.
 */
import { render, screen } from '@testing-library/react';
import { Text, View } from 'react-native';
import { fakeLayout } from '@/ui/fakeLayout';

it('an element that begins to be measured or touched stays the same one', async () => {
  fakeLayout({ width: 200, height: 100 });
  const onLayout = vi.fn();
  const draw = (props: object) => (
    <View testID="box" {...props}>
      <Text testID="text" {...props}>
        Words
      </Text>
    </View>
  );
  const { rerender } = render(draw({}));
  const before = [screen.getByTestId('box'), screen.getByTestId('text')];
  rerender(draw({ onLayout, onStartShouldSetResponder: () => true }));
  expect(screen.getByTestId('box')).toBe(before[0]);
  expect(screen.getByTestId('text')).toBe(before[1]);
  // One call for the view and one for the text, as both get the same props.
  await vi.waitFor(() => expect(onLayout).toHaveBeenCalledTimes(2));
  expect(onLayout.mock.calls[0]?.[0].nativeEvent.layout).toMatchObject({ width: 200, height: 100 });
});
