import { NavigationRouteContext } from '@react-navigation/native';
import { type RefObject, useContext, useEffect, useState } from 'react';
import { noteTypedText } from '@/navigation/typedText';
import { useSyncedRef } from '@/ui/hooks/refs';

interface Options {
  value?: string | null;
  defaultValue?: string;
  syncValueWithProp: boolean;
  /** What is typed outlasts the screen. */
  isKeptElsewhere?: boolean;
}

interface FieldText {
  /** What the field shows. */
  text: string;
  /** What the caller knows of: its latest value, or the empty text after a `clear`. */
  held?: string | null;
  value?: string | null;
  isEdited?: boolean;
  wasTypedInto?: boolean;
}

/** So that what opens from outside does not take the text away. */
export const useTypedText = (isTyped: boolean) => {
  const screen = useContext(NavigationRouteContext)?.key;
  useEffect(() => (isTyped && screen ? noteTypedText(screen) : undefined), [isTyped, screen]);
};

/**
 * The text of a field whose caller may take an edit, change it, refuse it by keeping its old value, or take
 * no part at all.
 */
export const useFieldText = ({ value, defaultValue, syncValueWithProp, isKeptElsewhere }: Options) => {
  const [first] = useState(value ?? defaultValue ?? '');
  const [state, setState] = useState<FieldText>({ text: first, held: value, value });

  let current = state;
  if (value !== state.value) {
    current = { text: value ?? '', held: value, value, wasTypedInto: state.wasTypedInto };
  } else if (state.isEdited) {
    const isRefused = syncValueWithProp && typeof value === 'string' && state.held === value;
    current = { ...state, text: isRefused ? value : state.text, isEdited: false };
  }
  // Settled before anything is drawn, so that a refused or corrected text never flashes up.
  if (current !== state) setState(current);

  useTypedText(Boolean(current.wasTypedInto) && current.text !== first && !isKeptElsewhere);

  const heldRef: RefObject<string | null | undefined> = useSyncedRef(current.held);
  return {
    text: current.text,
    heldRef,
    edit: (text: string) => setState((before) => ({ ...before, text, isEdited: true, wasTypedInto: true })),
    clear: () => {
      heldRef.current = '';
      setState((before) => ({ ...before, text: '', held: '' }));
    },
  };
};
