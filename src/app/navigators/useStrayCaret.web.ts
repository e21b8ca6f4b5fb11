import { useEffect } from 'react';
import { onSightChange } from '@/navigation/sight';
import { isField } from '@/ui/hooks/useLayer.web';

const dropCaret = () => {
  const selection = window.getSelection();
  if (selection?.isCollapsed && !isField(document.activeElement)) selection.removeAllRanges();
};

/**
 * A press on a row, or a field that closes, leaves the browser's caret behind. Once another screen covers that place,
 * the browser would look for the caret at each move of the mouse, through everything that is hidden.
 */
export const useStrayCaret = () => useEffect(() => onSightChange(dropCaret), []);
