/*
 * Builds the object through which a host steers the composer from outside. Measuring goes to the
 * frame, focus and value to the field, and mode, text and draft to the writing state. Each call
 * looks up its target when it is made, so the host can keep the handle across renders.
 */
import { type Ref, type RefObject, useImperativeHandle } from 'react';
import type { View } from 'react-native';
import type { NoteEditorHandle } from '@/features/notes/editor/types';
import { useSyncedRef } from '@/ui/hooks/refs';
import type { ChatInputHandle, ChatInputToolbarHandle } from './types';
import type { Writing } from './useWriting';

export const useChatInputHandle = (
  ref: Ref<ChatInputHandle> | undefined,
  writing: Writing,
  putEditAside: () => void,
  frame: RefObject<View | null>,
  toolbarRef: RefObject<ChatInputToolbarHandle | null>,
  noteEditorRef: RefObject<NoteEditorHandle | null>,
) => {
  // Writing is read through this ref, so it need not be among the dependencies and the handle is
  // not rebuilt whenever it changes.
  const latest = useSyncedRef(writing);
  const { input } = writing;
  useImperativeHandle(
    ref,
    () => ({
      // While no frame is mounted, the callback is not called.
      measure: (callback) => frame.current?.measure(callback),
      measureInWindow: (callback) => frame.current?.measureInWindow(callback),
      measureLayout: (...args) => frame.current?.measureLayout(...args),
      isFocused: () => input.current?.isFocused() ?? false,
      focus: () => input.current?.focus(),
      blur: () => input.current?.blur(),
      getValue: () => input.current?.getValue(),
      setNativeProps: (props) => input.current?.setNativeProps(props),
      putEditAside,
      setChatItemContentType: (chatItemContentType) => latest.current.hold({ chatItemContentType }),
      setMessage: (message) => latest.current.type(message),
      // Empties message and note and returns to the default mode; choices are not part of what is
      // written.
      clearDraft: () =>
        latest.current.draft.write({
          message: '',
          noteFindingId: null,
          chatItemContentType: latest.current.defaultMode,
        }),
      toolbarRef,
      noteEditorRef,
    }),
    [latest, putEditAside, input, frame, toolbarRef, noteEditorRef],
  );
};
