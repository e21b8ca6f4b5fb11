import { configure } from '@testing-library/react';

// What the app tells developers as it goes would hide what fails.
console.debug = () => undefined;

// For a machine that is busy with the other checks.
configure({ asyncUtilTimeout: 10_000 });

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
