import { useEffect } from 'react';
import { onSightChange } from '@/navigation/sight';

const dropHiddenCaret = () => {
  const selection = window.getSelection();
  const { anchorNode = null, anchorOffset = 0 } = selection ?? {};
  const place = anchorNode?.childNodes[anchorOffset] ?? anchorNode;
  const box = place instanceof Element ? place : place?.parentElement;
  if (selection?.isCollapsed && box?.checkVisibility?.() === false) selection.removeAllRanges();
};

/**
 * A press on a row, or a field that closes, leaves the browser's caret behind. Once another screen covers that place,
 * the browser would look for the caret at each move of the mouse, through everything that is hidden.
 */
export const useStrayCaret = () => useEffect(() => onSightChange(dropHiddenCaret), []);
