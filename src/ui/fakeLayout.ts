import type { Size } from './hooks/sizes';

/**
 * For tests: gives every view a size and reports it, which the test browser does not do. Call it before the
 * first view is drawn.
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
  for (const [name, value] of [
    ['offsetWidth', size.width],
    ['offsetHeight', size.height],
  ] as const) {
    Object.defineProperty(HTMLElement.prototype, name, { configurable: true, get: () => value });
  }
};
