/*
 * Gives one enabled button of a group tabIndex 0 and the others -1, so Tab stops there once. Focus
 * changes and a mutation observer both lead to arrange, which works on the shared place and
 * focused. The effect's cleanup ends the listeners and the observer.
 */
import { useEffect, useRef } from 'react';
import { View, type ViewProps } from 'react-native';
import { nextByArrow } from './arrowKeys';

const keepOneStop = (group: HTMLElement) => {
  let place = 0;
  let focused: EventTarget | null = null;
  const buttons = () => [...group.querySelectorAll<HTMLElement>('button:enabled')];

  const arrange = () => {
    const all = buttons();
    const at = all.indexOf(focused as HTMLElement);
    // When the focused button is gone, place stays but is cut to the new length: place 2 with two
    // buttons left becomes 1.
    place = at < 0 ? Math.max(0, Math.min(place, all.length - 1)) : at;
    for (const [index, button] of all.entries()) button.tabIndex = index === place ? 0 : -1;
    // Only a focus that fell back to the body is taken over; one that went elsewhere is left
    // there.
    if (focused && at < 0 && document.activeElement === document.body) all[place]?.focus();
  };

  const listening = new AbortController();
  const on = <Name extends keyof HTMLElementEventMap>(
    name: Name,
    listener: (event: HTMLElementEventMap[Name]) => void,
  ) => group.addEventListener(name, listener, { signal: listening.signal });
  on('focusin', ({ target }) => {
    focused = target;
    arrange();
  });
  on('focusout', ({ target }) => {
    // A button that is being removed loses the focus, too, and is gone a moment later.
    queueMicrotask(() => {
      if (focused === target && (target as Element).isConnected) focused = null;
    });
  });
  on('keydown', (event) => {
    const next = focused && nextByArrow(buttons(), focused, event.key);
    if (!next) return;
    event.preventDefault();
    next.focus();
  });

  const changes = new MutationObserver(arrange);
  // The tabIndex that arrange writes is not observed, so it does not set itself off again.
  changes.observe(group, { childList: true, subtree: true, attributeFilter: ['disabled'] });
  arrange();
  return () => {
    listening.abort();
    changes.disconnect();
  };
};

/** The arrows move among its buttons. When the one with the focus goes, that in its place takes it over. */
export const OneTabStop = (props: ViewProps) => {
  const group = useRef<View>(null);
  useEffect(() => keepOneStop(group.current as unknown as HTMLElement), []);
  return <View role="toolbar" {...props} ref={group} />;
};
