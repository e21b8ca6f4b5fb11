/*
 * Connects a text field to the title of a case, which is that of its first primary note. Typed
 * text is kept locally and written to the store at each change; leaving the field drops the local
 * copy and saves the case.
 */
import { useState } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { itemSelectors } from '@/domain/access/selectors';
import { noteActions } from '@/domain/notes/actions';
import { noteSelectors } from '@/domain/notes/selectors';
import type { ISRL } from '@/models/isrl';
import type { AppState } from '@/runtime/store/state';
import { withoutLineBreaks } from './questionRules';
import { saveCase } from './saveCase';

export const titleOfCase = (state: AppState, itemIsrl: ISRL) => {
  const [noteUuid] = itemSelectors.primaryNoteUuidsForItem(state, { itemIsrl });
  return noteSelectors.titleForNote(state, { noteUuid });
};

/** What a text field of the case's title needs. It follows the title until somebody types in it. */
export const useCaseTitle = (itemIsrl: ISRL) => {
  const dispatch = useDispatch();
  const [noteUuid] = useSelector((state: AppState) =>
    itemSelectors.primaryNoteUuidsForItem(state, { itemIsrl }),
  );
  const title = useSelector((state: AppState) => titleOfCase(state, itemIsrl));
  const [typed, setTyped] = useState<string>();
  // `??` and not `||`: a field that was emptied by typing must stay empty instead of showing the
  // stored title again.
  const value = typed ?? title;
  return {
    value,
    onChangeText: (text: string) => {
      const next = withoutLineBreaks(text);
      setTyped(next);
      if (noteUuid) dispatch(noteActions.writeNoteTitle(noteUuid, value, next));
    },
    onBlur: () => {
      setTyped(undefined);
      saveCase(itemIsrl);
    },
  };
};
