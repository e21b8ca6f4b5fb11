/*
 * Drives CrossfadeImage through two changes with fake timers and reads its state from the img
 * elements.
 */
import { act, render } from '@testing-library/react';
import { CrossfadeImage } from './CrossfadeImage';

/** Pictures that come at once. */
class QuickImage {
  onload?: () => void;
  set src(_: string) {
    // The microtask runs after the setter has returned, so a handler that is assigned after src is
    // still called.
    queueMicrotask(() => this.onload?.());
  }
}

test('what changes during a fade waits for its end, and only the latest counts', async () => {
  vi.useFakeTimers();
  vi.stubGlobal('Image', QuickImage);
  const image = (name: string) => <CrossfadeImage source={{ uri: `/${name}.png` }} duration={100} />;
  const { container, rerender } = render(image('a'));
  const wait = (time: number) => act(() => vi.advanceTimersByTimeAsync(time));
  // Takes the letter before .png: two layers with /a.png and /b.png give ab, the lower one first.
  const drawn = () => Array.from(container.querySelectorAll('img'), ({ src }) => src.slice(-5, -4)).join('');
  await wait(0);
  expect(drawn()).toBe('a');

  rerender(image('b'));
  await wait(50);
  expect(drawn()).toBe('ab');
  rerender(image('c'));
  rerender(image('d'));
  // At most 50 + 40 = 90 ms of the 100 ms fade are over.
  await wait(40);
  expect(drawn()).toBe('ab');
  // Each drawing sets off the next step.
  for (let step = 0; step < 8; step += 1) await wait(50);
  expect(drawn()).toBe('d');
  vi.unstubAllGlobals();
  vi.useRealTimers();
});
