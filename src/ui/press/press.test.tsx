import { fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import type { View } from 'react-native';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { Text } from '@/ui/text/Text';
import { CvnPressable } from './CvnPressable';
import { CvnPressableHighlight } from './CvnPressableHighlight';
import { CvnPressableOpacity } from './CvnPressableOpacity';
import { CvnPressableWithoutFeedback } from './CvnPressableWithoutFeedback';

it.each([CvnPressable, CvnPressableOpacity, CvnPressableHighlight, CvnPressableWithoutFeedback])(
  'is a button that can be turned off',
  (Pressable) => {
    const onPress = vi.fn();
    const ref = createRef<View>();
    const draw = (disabled: boolean) => (
      <Pressable ref={ref} disabled={disabled} hitSlop={LARGE_HIT_SLOP} onPress={onPress}>
        <Text>Open</Text>
      </Pressable>
    );
    const { rerender } = render(draw(false));
    fireEvent.click(screen.getByRole('button', { name: 'Open' }));
    expect(onPress).toHaveBeenCalledOnce();
    expect(ref.current?.measure).toBeTypeOf('function');

    rerender(draw(true));
    fireEvent.click(screen.getByRole('button', { name: 'Open' }));
    expect(onPress).toHaveBeenCalledOnce();
  },
);

it('keeps presses from what lies behind it, without being a control itself', () => {
  const behind = vi.fn();
  render(
    <CvnPressable onPress={behind}>
      <CvnPressableWithoutFeedback testID="content">
        <Text>Content</Text>
      </CvnPressableWithoutFeedback>
    </CvnPressable>,
  );
  fireEvent.click(screen.getByText('Content'));
  expect(behind).not.toHaveBeenCalled();
  expect(screen.getByTestId('content').tabIndex).toBe(-1);
});

it('follows a link once with Enter', () => {
  const onPress = vi.fn();
  render(<CvnPressableWithoutFeedback role="link" onPress={onPress} />);
  fireEvent.keyDown(screen.getByRole('link'), { key: 'Enter' });
  fireEvent.keyUp(screen.getByRole('link'), { key: 'Enter' });
  expect(onPress).toHaveBeenCalledOnce();
});
