import { type RefObject, useEffect } from 'react';
import type { TextInput, TextInputProps, TextInputSelectionChangeEvent } from 'react-native';

// A fast typist's next letter can come before the browser has told where the last one left the caret.
const EVENTS = ['selectionchange', 'beforeinput'];

/** The toolkit tells of the selection only after keys and clicks: not after composed, pasted or dictated text. */
export const useSelectionReports = (
  field: RefObject<TextInput | null>,
  onSelectionChange: TextInputProps['onSelectionChange'],
) => {
  // The element is another one when a field gets its spans, so each render looks for it anew.
  useEffect(() => {
    const element = field.current as unknown as HTMLInputElement | null;
    if (!element || !onSelectionChange) return;
    const report = () => {
      const { selectionStart: start, selectionEnd: end } = element;
      if (start === null || end === null || document.activeElement !== element) return;
      onSelectionChange({ nativeEvent: { selection: { start, end } } } as TextInputSelectionChangeEvent);
    };
    for (const name of EVENTS) element.addEventListener(name, report);
    return () => {
      for (const name of EVENTS) element.removeEventListener(name, report);
    };
  });
};
