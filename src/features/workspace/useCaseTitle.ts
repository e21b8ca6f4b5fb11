import { useEffect, useState, useSyncExternalStore } from 'react';
import { useSelector } from 'react-redux';
import { noteActions } from '@/domain/notes/actions';
import { noteSelectors } from '@/domain/notes/selectors';
import { storeDispatch } from '@/runtime/store/handles';
import { onceOnline } from '@/runtime/store/onceOnline';
import type { AppState } from '@/runtime/store/state';
import { showFailure } from '@/ui/overlay/failures';
import { withoutLineBreaks } from './questionRules';

const SAVE_DELAY = 100;

/** Kept outside of the workspace's state: a keystroke draws the two fields that show it, and nothing else. */
const createCaseTitle = (initial: string) => {
  const listeners = new Set<() => void>();
  let text = initial;
  let stored = { noteUuid: undefined as string | undefined, title: initial };
  let isUnsaved = false;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const show = (next: string) => {
    text = next;
    for (const listener of listeners) listener();
  };

  // The timer outlives the workspace, which may be left with the last keystroke.
  const save = () => {
    // A colleague may have changed it meanwhile, which somebody who only looked into the field must not undo.
    if (!isUnsaved && text === stored.title) return;
    clearTimeout(timer);
    timer = setTimeout(() => {
      if (!stored.noteUuid) return;
      isUnsaved = false;
      storeDispatch(
        noteActions.setNoteTitle(stored.noteUuid, text, {
          failureCallback: ({ errors }) => {
            showFailure(errors);
            onceOnline(save);
          },
        }),
      );
    }, SAVE_DELAY);
  };

  return {
    get: () => text,
    subscribe: (listener: () => void) => {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    type: (typed: string) => {
      isUnsaved = true;
      show(withoutLineBreaks(typed));
    },
    /** The answer to an earlier save does not replace what has been typed since. */
    follow: (noteUuid: string | undefined, title: string) => {
      stored = { noteUuid, title };
      if (!isUnsaved) show(title);
    },
    save,
  };
};

export type CaseTitle = ReturnType<typeof createCaseTitle>;

export const useCaseTitle = (noteUuid: string | undefined): CaseTitle => {
  const stored = useSelector((state: AppState) => noteSelectors.titleForNote(state, { noteUuid }));
  const [title] = useState(() => createCaseTitle(stored));
  useEffect(() => title.follow(noteUuid, stored), [title, noteUuid, stored]);
  return title;
};

export const useTitleText = (title: CaseTitle) => useSyncExternalStore(title.subscribe, title.get);
