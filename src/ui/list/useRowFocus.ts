import { type RefObject, useEffect, useRef, useState } from 'react';
import { Platform, type View } from 'react-native';
import { useSyncedRef } from '@/ui/hooks/refs';
import type { TextInputHandle } from '@/ui/input/TextInput';
import { useIsKeyboardShowing } from '@/ui/keyboard/useIsKeyboardShowing';
import type { EditableListOptions } from './editableListTypes';

interface Options extends Pick<EditableListOptions, 'onCurrentInputIndexChange' | 'onInputFocus'> {
  keys: readonly string[];
  container: RefObject<View | null>;
}

const focusAtEnd = (input?: TextInputHandle | null) => {
  if (!input || input.isFocused()) return;
  input.focus();
  // A browser puts the cursor in front of the text of a field that is new.
  if (Platform.OS === 'web') input.setNativeProps({ selection: { start: input.getValue()?.length ?? 0 } });
};

/** Moves the cursor between rows that turn from text into a field and back, without the keyboard closing. */
export const useRowFocus = (options: Options) => {
  const latest = useSyncedRef(options);
  const [currentIdx, setCurrentIdx] = useState<number>();
  /** A new record for each wish, served once the rows of that moment are drawn. */
  const [wish, setWish] = useState<{ idx: number }>();
  const [inputs] = useState(() => new Map<string, TextInputHandle | null>());
  const hiddenInput = useRef<TextInputHandle>(null);
  const ignoresBlur = useRef(false);
  const { isKeyboardShowing } = useIsKeyboardShowing();

  const inputAt = (idx: number) => inputs.get(latest.current.keys[idx] ?? '');

  useEffect(() => {
    if (wish) focusAtEnd(inputs.get(latest.current.keys[wish.idx] ?? ''));
  }, [wish, inputs, latest]);

  useEffect(() => {
    latest.current.onCurrentInputIndexChange?.({ idx: currentIdx });
  }, [currentIdx, latest]);

  useEffect(() => {
    const { keys, container, onInputFocus } = latest.current;
    if (currentIdx === undefined || !isKeyboardShowing || !onInputFocus) return;
    inputs
      .get(keys[currentIdx] ?? '')
      ?.measureInWindow((_rowX, rowTop) =>
        container.current?.measureInWindow((_x, top, _width, height) =>
          onInputFocus({ yOffset: { top: rowTop - top, bottom: top + height - rowTop } }),
        ),
      );
  }, [currentIdx, isKeyboardShowing, inputs, latest]);

  const keepKeyboard = () => hiddenInput.current?.focus();

  return {
    currentIdx,
    hiddenInput,
    inputAt,
    isKeyboardShowing,
    keepKeyboard,
    register: (key: string, input: TextInputHandle | null) =>
      void (input ? inputs.set(key, input) : inputs.delete(key)),
    focusOnceDrawn: (idx: number) => setWish({ idx }),
    moveFocus: (idx?: number) => {
      setCurrentIdx(idx);
      ignoresBlur.current = true;
      keepKeyboard();
      if (idx !== undefined) setWish({ idx });
    },
    onFocus: (idx: number) => {
      ignoresBlur.current = false;
      setCurrentIdx(idx);
    },
    onBlur: (idx: number) => {
      // A phone may tell of the old field's blur after the new one's focus.
      if (!ignoresBlur.current) setCurrentIdx((current) => (current === idx ? undefined : current));
      ignoresBlur.current = false;
    },
  };
};
