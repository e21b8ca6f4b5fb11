import { configure } from '@testing-library/react';
import { PATIENCE } from './patience.mts';
import './patient-waits';

// What the app tells developers as it goes would hide what fails.
console.debug = () => undefined;

configure({ asyncUtilTimeout: PATIENCE });

// What the toolkit asks of a browser and jsdom doesn't have.
class NoResizes {
  observe() {}
  unobserve() {}
  disconnect() {}
}
globalThis.ResizeObserver ??= NoResizes;
globalThis.matchMedia ??= ((media: string) => ({
  media,
  matches: false,
  onchange: null,
  addListener: () => {},
  removeListener: () => {},
  addEventListener: () => {},
  removeEventListener: () => {},
  dispatchEvent: () => false,
})) as typeof matchMedia;

// As in browsers; jsdom tells the date.
if (typeof Event !== 'undefined')
  Object.defineProperty(Event.prototype, 'timeStamp', { configurable: true, get: () => performance.now() });

/** What the tests of a file have begun, and nobody has ended. */
const repeating = new Set<unknown>();
const { setInterval: begin, clearInterval: end } = globalThis;
Object.assign(globalThis, {
  setInterval(...how: Parameters<typeof begin>) {
    const timer = begin(...how);
    repeating.add(timer);
    return timer;
  },
  clearInterval(timer: Parameters<typeof end>[0]) {
    repeating.delete(timer);
    end(timer);
  },
});
// Whatever a test has drawn is gone by now, and nothing of it may go on.
afterAll(() => vi.waitFor(() => expect(repeating.size).toBe(0)));
