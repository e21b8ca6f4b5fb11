/*
 * Runs lazy screens on a fake clock with load functions that fail on demand. The clock is moved on
 * inside act where a mounted screen has to take up the result before the assertions.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import type { ComponentType } from 'react';
import * as updates from '@/base/device/updates';
import * as reports from '@/base/reports';
import { lazyScreen, loadScreens, type ScreenComponent } from './lazyScreen';
import { ScreenBoundary } from './ScreenBoundary';

const Hello = () => 'Hello';

/**
 * A ScreenComponent accepts no props by its type, so JSX needs the cast.
 */
const show = (Screen: ScreenComponent) => {
  const Shown = Screen as ComponentType;
  render(<Shown />);
};

vi.spyOn(reports, 'captureException').mockImplementation(() => undefined);
beforeEach(() => void vi.useFakeTimers());
// Unmounts while the fake clock still stands, and only then gives the real one back.
afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

test('a screen comes although the network fails a few times, and hangs in between', async () => {
  // Only the first check hangs, so the first pause has to win the race against it.
  const isOutdated = vi.spyOn(updates, 'isOutdated').mockReturnValueOnce(new Promise(() => undefined));
  onTestFinished(() => isOutdated.mockRestore());
  const load = vi
    .fn()
    .mockRejectedValueOnce(new Error('offline'))
    .mockRejectedValueOnce(new Error('offline'));
  show(lazyScreen(load.mockResolvedValue(Hello)));
  expect(screen.getByRole('status')).toBeTruthy();
  // Tries fall at 0, 500 and 500 + 1000 = 1500 ms, so the third, which succeeds, lies within the
  // 2000.
  await act(() => vi.advanceTimersByTimeAsync(2000));
  expect(screen.getByText('Hello')).toBeTruthy();
  expect(load).toHaveBeenCalledTimes(3);
});

test('what was fetched before is there at once', async () => {
  const later = lazyScreen(async () => Hello);
  loadScreens(later);
  // Lets the promise settle, so that the first render already finds the loaded screen and needs no
  // effect.
  await vi.advanceTimersByTimeAsync(0);
  show(later);
  expect(screen.getByText('Hello')).toBeTruthy();
});

test('a screen whose code stays away offers the way back, and comes at a second try', async () => {
  // React logs errors that a boundary catches.
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  const load = vi.fn().mockRejectedValue(new Error('offline'));
  const Shown = lazyScreen(load) as ComponentType;
  const wayBack = { canGoBack: () => true, goBack: vi.fn() };
  render(
    <ScreenBoundary wayBack={wayBack}>
      <Shown />
    </ScreenBoundary>,
  );
  // The pauses add up to 7500 ms, after which the fifth and last try fails and the error reaches
  // the boundary.
  await act(() => vi.advanceTimersByTimeAsync(10_000));
  fireEvent.click(screen.getByRole('button', { name: 'Go back' }));
  expect(wayBack.goBack).toHaveBeenCalled();

  // A failed source drops its promise, so trying again really calls load anew.
  load.mockResolvedValue(Hello);
  fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
  await act(() => vi.advanceTimersByTimeAsync(1000));
  expect(screen.getByText('Hello')).toBeTruthy();
});

test('a screen whose code has gone with a newer deployment offers to restart the app at once', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  const isOutdated = vi.spyOn(updates, 'isOutdated').mockResolvedValue(true);
  onTestFinished(() => isOutdated.mockRestore());
  const Shown = lazyScreen(vi.fn().mockRejectedValue(new Error('404'))) as ComponentType;
  render(
    <ScreenBoundary wayBack={{ canGoBack: () => false, goBack: vi.fn() }}>
      <Shown />
    </ScreenBoundary>,
  );
  // The outdated check answers before the first pause ends, so no time has to pass.
  await act(() => vi.advanceTimersByTimeAsync(0));
  expect(screen.getAllByRole('button').map(({ textContent }) => textContent)).toEqual(['Restart app']);
});
