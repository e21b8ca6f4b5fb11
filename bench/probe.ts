// Runs in a page before its own code, and looks into the built app from outside, as React's tools do.
import type { Store } from '@reduxjs/toolkit';
import type { AppState } from '../src/runtime/store/state';

interface Fiber {
  flags: number;
  child: Fiber | null;
  sibling: Fiber | null;
  alternate: Fiber | null;
  stateNode: unknown;
  memoizedProps: { store?: Store<AppState> } | null;
}

/** A text, in an element that fits the selector. */
export interface Sight {
  text: string;
  at?: string;
}

export const installProbe = () => {
  const PATIENCE = 60_000;
  const PERFORMED_WORK = 1;
  let root: { current: Fiber } | undefined;
  let drawnAgain: (Element | null)[] | undefined;

  const elementOf = (fiber: Fiber | null): Element | null =>
    fiber && (fiber.stateNode instanceof Element ? fiber.stateNode : elementOf(fiber.child));

  const noteDrawn = (first: Fiber | null) => {
    for (let fiber = first; fiber; fiber = fiber.sibling) {
      if (!fiber.alternate) continue;
      if (fiber.flags & PERFORMED_WORK) drawnAgain?.push(elementOf(fiber));
      if (fiber.child !== fiber.alternate.child) noteDrawn(fiber.child);
    }
  };

  const storeIn = (fiber: Fiber | null): Store<AppState> | undefined =>
    fiber ? (fiber.memoizedProps?.store ?? storeIn(fiber.child) ?? storeIn(fiber.sibling)) : undefined;

  /** In the window, and under nothing that would take a press meant for it. */
  const isSeen = ({ text, at = '*' }: Sight) => {
    const texts = document.createTreeWalker(document.body ?? document, NodeFilter.SHOW_TEXT);
    while (texts.nextNode()) {
      const { nodeValue, parentElement: element } = texts.currentNode;
      if (!nodeValue?.includes(text) || !element?.matches(at)) continue;
      if (!element.checkVisibility({ opacityProperty: true })) continue;
      const { left, top, width, height } = element.getBoundingClientRect();
      const onTop = document.elementFromPoint(left + width / 2, top + height / 2);
      if (onTop && (element.contains(onTop) || onTop.parentElement?.contains(element))) return true;
    }
    return false;
  };

  const probe = {
    isSeen,
    /** The time of the first frame that shows it. */
    timeOf: (sight: Sight, eachFrame?: () => void) =>
      new Promise<number>((resolve, reject) => {
        const end = performance.now() + PATIENCE;
        const look = () => {
          eachFrame?.();
          if (isSeen(sight)) resolve(performance.now());
          else if (performance.now() > end) reject(new Error(`"${sight.text}" never showed.`));
          else requestAnimationFrame(look);
        };
        requestAnimationFrame(look);
      }),
    store() {
      const store = storeIn(root?.current ?? null);
      if (!store) throw new Error('The page has no store.');
      return store;
    },
    watchDrawing() {
      drawnAgain = [];
    },
    /** The texts of the parts in which components were drawn again, and how many were drawn outside of them. */
    endWatching(part: string) {
      const parts = (drawnAgain ?? []).map((element) => element?.closest(part));
      drawnAgain = undefined;
      return {
        parts: [...new Set(parts)].flatMap((element) => (element ? [element.textContent ?? ''] : [])),
        outside: parts.filter((element) => !element).length,
      };
    },
  };

  const onCommitFiberRoot = (_: number, committed: { current: Fiber }) => {
    root ??= committed;
    if (drawnAgain) noteDrawn(committed.current);
  };
  Object.assign(window, {
    probe,
    __REACT_DEVTOOLS_GLOBAL_HOOK__: { supportsFiber: true, inject: () => 1, onCommitFiberRoot },
  });
  return probe;
};

declare global {
  var probe: ReturnType<typeof installProbe>;
}
