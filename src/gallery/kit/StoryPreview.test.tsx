/*
 * Renders StoryPreview with a small group made for these tests: one story throws, one reads the
 * store and dispatches to it, and one logs a call.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { useDispatch, useSelector } from 'react-redux';
import { Button } from '@/ui/button/Button';
import { action } from './actionLog';
import { storeAndCentring } from './decorators';
import { StoryPreview } from './StoryPreview';

/**
 * Reads 0 while the state has no count, so a dispatch that took effect could show in the title.
 */
const Counter = () => {
  const dispatch = useDispatch();
  const count = useSelector((state: { count?: number }) => state.count ?? 0);
  return <Button title={`Count: ${count}`} onPress={() => dispatch({ type: 'ADD' })} />;
};

/**
 * The decorator brings the store, without which the hooks of Counter would throw.
 */
const group = {
  kind: 'Test',
  decorators: [storeAndCentring()],
  stories: {
    Broken: () => {
      throw new Error('No such record');
    },
    Counter: () => <Counter />,
    // The second argument is shaped like an event, and the expected log entry leaves it out.
    Logged: () => <Button title="Log" onPress={() => action('onChange')([1], { nativeEvent: {} })} />,
  },
};

test('a story that cannot be drawn says why', () => {
  // Silences the report that React writes for an error caught by a boundary.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  render(<StoryPreview group={group} name="Broken" />);
  expect(screen.getByRole('alert').textContent).toContain('No such record');
});

test('what a story dispatches changes nothing', () => {
  render(<StoryPreview group={group} name="Counter" />);
  fireEvent.click(screen.getByRole('button'));
  expect(screen.getByRole('button').textContent).toBe('Count: 0');
});

test('the log tells calls with what they were given, and is empty for the next story', () => {
  const { unmount } = render(<StoryPreview group={group} name="Logged" />);
  fireEvent.click(screen.getByRole('button'));
  expect(screen.getByRole('log').textContent).toBe('onChange: [1]');
  // Unmounting makes the preview clear the log, which is kept outside the component and would
  // otherwise still hold the first call.
  unmount();
  render(<StoryPreview group={group} name="Logged" />);
  expect(screen.getByRole('log').textContent).toBe('');
});
