import type { Size } from './hooks/sizes';

/**
 * For tests: gives the window and every view a size and reports it, which the test browser does not do. Call
 * it before the first view is drawn. Gives a function that lets all views have another size from then on.
 */
export const fakeLayout = (start: Size) => {
  let size = start;
  const observed = new Map<Element, () => void>();
  const report = (node: Element, callback: ResizeObserverCallback, observer: ResizeObserver) =>
    queueMicrotask(() =>
      callback([{ target: node, contentRect: { ...size } } as unknown as ResizeObserverEntry], observer),
    );
  vi.stubGlobal(
    'ResizeObserver',
    class {
      constructor(private callback: ResizeObserverCallback) {}
      observe(node: Element) {
        const tell = () => report(node, this.callback, this as unknown as ResizeObserver);
        observed.set(node, tell);
        tell();
      }
      unobserve(node: Element) {
        observed.delete(node);
      }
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
    ['offsetWidth', 'width'],
    ['offsetHeight', 'height'],
  ] as const) {
    Object.defineProperty(HTMLElement.prototype, name, { configurable: true, get: () => size[value] });
  }
  return (next: Size) => {
    size = next;
    for (const tell of observed.values()) tell();
  };
};
