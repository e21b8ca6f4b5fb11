/*
 * Listens for key presses on the page and offers them to the view's handler when the focus lies in
 * the surrounding dialog or on the body. A handler that returns true has the event's default
 * prevented, which also makes the later listeners of this hook pass it over.
 */
import { type RefObject, useEffect } from 'react';
import { useSyncedRef } from '@/ui/hooks/refs';
import type { OnKey } from './useDialogKeys';

export const useDialogKeys = (view: RefObject<unknown>, onKey: OnKey, isInner = false) => {
  const latest = useSyncedRef(onKey);
  useEffect(() => {
    const listener = (event: KeyboardEvent) => {
      const { target, key, defaultPrevented, ctrlKey, metaKey, altKey } = event;
      // A player winds with the arrows.
      if (defaultPrevented || ctrlKey || metaKey || altKey || target instanceof HTMLVideoElement) return;
      const dialog = (view.current as Element | null)?.closest('[role="dialog"]');
      // The focus falls to the body when the page that had it is turned.
      const isInside = target === document.body || dialog?.contains(target as Node);
      if (isInside && latest.current(key)) event.preventDefault();
    };
    // Capturing runs from the window down to the document, so an inner view gets the key before an
    // outer one.
    const listensAt = isInner ? window : document;
    listensAt.addEventListener('keydown', listener as EventListener, true);
    return () => listensAt.removeEventListener('keydown', listener as EventListener, true);
  }, [view, latest, isInner]);
};
