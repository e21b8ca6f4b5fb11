import type { View } from 'react-native';

const ROW = '[role="link"][aria-label],[role="checkbox"]';
/** In ms: a sheet or dialog that is closing holds the focus that long. */
const PATIENCE = 1000;

const scrollerOf = (element: HTMLElement | null): HTMLElement | null =>
  !element || /auto|scroll/.test(getComputedStyle(element).overflowY)
    ? element
    : scrollerOf(element.parentElement);

/** The control is about to go, maybe with its row. The focus moves to that row, or else to the nearest. */
export const keepFocusInList = (control: View | null) => {
  const leaving = control as unknown as HTMLElement | null;
  const rows = [...(scrollerOf(leaving)?.querySelectorAll<HTMLElement>(ROW) ?? [])];
  const own = rows.findLastIndex(
    (row) => (leaving?.compareDocumentPosition(row) ?? 0) & Node.DOCUMENT_POSITION_PRECEDING,
  );
  const end = performance.now() + PATIENCE;
  const look = () => {
    if (document.activeElement === document.body) {
      [rows[own], rows[own + 1], rows[own - 1]]
        .find((row) => row?.isConnected)
        ?.focus({ preventScroll: true });
    } else if (performance.now() < end) requestAnimationFrame(look);
  };
  requestAnimationFrame(look);
};
