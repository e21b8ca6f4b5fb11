/*
 * Lets a child throw while it is drawn, then checks the report, the retry button and the callback.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { onDeviceEvent } from '@/base/device/events';
import { SafeView } from './SafeView';

/**
 * Kept outside the component, so that the test can mend the section between two attempts.
 */
const data = { isBroken: true };
const Section = () => {
  if (data.isBroken) throw new Error('No scores');
  return <Text>Scores</Text>;
};

test('a section that fails to draw is reported, and can be tried again', () => {
  // React logs caught errors to the console too, which would clutter the test's output.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const reports: unknown[] = [];
  onDeviceEvent('report', (report) => void reports.push(report));
  const retryFunction = vi.fn();
  render(
    <SafeView retryFunction={retryFunction}>
      <Section />
    </SafeView>,
  );
  expect(reports).toHaveLength(1);

  // Has to come before the click, or the section would throw again.
  data.isBroken = false;
  fireEvent.click(screen.getByText('Retry'));
  expect(screen.getByText('Scores')).toBeTruthy();
  expect(retryFunction).toHaveBeenCalledOnce();
});
