/*
 * Checks that a failure while the store is made and a failure while rendering both end at a
 * restart button and in a report.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import * as updates from '@/base/device/updates';
import * as reports from '@/base/reports';
import { AppWithStore } from './AppWithStore';
import * as stores from './store';
import * as themed from './ThemedApp';

const report = vi.spyOn(reports, 'captureException').mockImplementation(() => undefined);
/**
 * Mocked, so that the click is counted and nothing restarts.
 */
const restart = vi.spyOn(updates, 'restartApp').mockResolvedValue();

afterEach(cleanup);

const fail = () => {
  throw new Error('broken');
};

// The store is made once, so one failing call is enough. ThemedApp has to keep failing, because
// React renders a failed component again before it turns to the boundary.
test.each([
  ['the store cannot be made', () => vi.spyOn(stores, 'getOrCreateStore').mockImplementationOnce(fail)],
  ['a component fails', () => vi.spyOn(themed, 'ThemedApp').mockImplementation(fail)],
])('when %s, that is reported, and the user can start again', async (_, breakApp) => {
  report.mockClear();
  restart.mockClear();
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  breakApp();
  render(<AppWithStore />);
  fireEvent.click(await screen.findByRole('button', { name: 'Restart app' }));
  // Lets promises that are still pending settle inside act.
  await act(async () => undefined);
  expect(restart).toHaveBeenCalledTimes(1);
  expect(report.mock.calls.some(([error]) => (error as Error).message === 'broken')).toBe(true);
});
