import type { Size } from './hooks/sizes';

/**
 * For tests: gives the window and every view a size and reports it, which the test browser does not do. Call
 * it before the first view is drawn.
 */
export const fakeLayout = (size: Size) => {
  const report = (node: Element, callback: ResizeObserverCallback, observer: ResizeObserver) =>
    queueMicrotask(() => callback([{ target: node } as ResizeObserverEntry], observer));
  vi.stubGlobal(
    'ResizeObserver',
    class {
      constructor(private callback: ResizeObserverCallback) {}
      observe(node: Element) {
        report(node, this.callback, this as unknown as ResizeObserver);
      }
      unobserve() {}
      disconnect() {}
    },
  );
  const { innerWidth, innerHeight, document } = window;
  Object.defineProperties(document.documentElement, {
    clientWidth: { configurable: true, value: innerWidth },
    clientHeight: { configurable: true, value: innerHeight },
  });
  window.dispatchEvent(new Event('resize'));
  for (const [name, value] of [
    ['offsetWidth', size.width],
    ['offsetHeight', size.height],
  ] as const) {
    Object.defineProperty(HTMLElement.prototype, name, { configurable: true, get: () => value });
  }
};
