/*
 * Gives a profile page one editor card at a time: an element to render, and functions to open and
 * close it. Opening sets the shown field in state and also holds it in a kept form, from which a
 * later mount can take it up again. The typed text isn't handled here; begunEdit and
 * begunIdentifier only tell from the store whether there is any. Phone number and email get the
 * prompt for identifiers, other fields the general one.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'react-redux';
import { type ApiField, getUserFieldString } from '@/features/profileEditor/fields';
import {
  begunIdentifier,
  UpdateUserIdentifierPrompt,
} from '@/features/profileEditor/UpdateUserIdentifierPrompt';
import { editorTitleOf, UpdateUserPrompt } from '@/features/profileEditor/UpdateUserPrompt';
import { begunEdit } from '@/features/profileEditor/useFieldEdit';
import { API_FIELDS, type User } from '@/models/user';
import type { AppState } from '@/runtime/store/state';
import { useStateAndRef } from '@/ui/hooks/state';
import { useModal } from '@/ui/hooks/useModal';
import { useKeptForm } from '@/ui/input/useKeptForm';
import { noOutline } from '@/ui/motion/webStyles';
import { commonStyles } from '@/ui/theme/commonStyles';

/** These change only with a code that was sent to the new one. */
export const PROFILE_FIELDS_PRIVATE: readonly ApiField[] = [API_FIELDS.PHONE_NUMBER, API_FIELDS.EMAIL];

/**
 * A missing value becomes empty text and not the word 'undefined'.
 */
export const textOfField = (field: ApiField, user: User) => String(getUserFieldString(field, user) ?? '');

/**
 * The key is 0 for an editor that was restored and counts from 1 for those opened by a press, so
 * no two editors of one mount share a key.
 */
interface Editor {
  field: ApiField;
  key: number;
}

interface Props extends Editor {
  user: User;
  onClose(): void;
}

/**
 * Saving is up to the prompts. Whether the user finished or gave up, all that is heard here is
 * onClose.
 */
const FieldPrompt = ({ field, user, onClose }: Omit<Props, 'key'>) =>
  PROFILE_FIELDS_PRIVATE.includes(field) ? (
    <UpdateUserIdentifierPrompt
      apiField={field}
      initialValue={textOfField(field, user)}
      onCancel={onClose}
      onSuccess={onClose}
    />
  ) : (
    <UpdateUserPrompt
      apiField={field}
      user={user}
      inputProps={{ autoFocus: field !== API_FIELDS.SPECIALTIES }}
      onPrimaryPress={onClose}
      onSecondaryPress={onClose}
    />
  );

const FieldEditor = (props: Props) => (
  <View
    {...useModal({ onEscape: props.onClose })}
    aria-label={editorTitleOf(props.field)}
    style={[styles.layer, noOutline]}
  >
    <FieldPrompt {...props} />
  </View>
);

const isHalfDone = (state: AppState, field: ApiField, user: User) => {
  if (!PROFILE_FIELDS_PRIVATE.includes(field)) return Boolean(begunEdit(state, field, user));
  const typed = begunIdentifier(state, field);
  return typed !== undefined && typed !== textOfField(field, user);
};

/** One editor at a time; each press on a row brings a new card. */
export const useFieldEditor = (user: User) => {
  // The store is read without subscribing, as its state matters only on the first render.
  const { getState } = useStore<AppState>();
  const { held, hold, end } = useKeptForm<{ field: ApiField }>('profile editor');
  // Whoever was led elsewhere, or lost the page, in the middle of a field goes on there.
  const [interrupted] = useState((): Editor | undefined =>
    held.field && isHalfDone(getState(), held.field, user) ? { field: held.field, key: 0 } : undefined,
  );
  const [shown, setShown, shownRef] = useStateAndRef(interrupted);
  const opened = useRef(0);

  // end belongs to every close as hold belongs to every open, so that a finished field isn't taken
  // up again on the next visit.
  const close = () => {
    setShown(undefined);
    end();
  };
  // Opening 'about', then 'specialties', then 'about' gives the keys 1, 2 and 3, so React mounts
  // the third card anew instead of reusing the first.
  const open = (field: ApiField) => {
    opened.current += 1;
    setShown({ field, key: opened.current });
    hold({ field });
  };

  // The editor's onClose compares the shown objects, not their fields: if the card with key 1
  // answers when key 2 is shown, nothing happens, even for the same field. The close that is
  // returned has no such check and ends whatever is shown.
  return {
    open,
    close,
    editor: shown && (
      <FieldEditor
        {...shown}
        key={shown.key}
        user={user}
        // The late answer to an earlier editor must not close the one in which the user types by then.
        onClose={() => shownRef.current === shown && close()}
      />
    ),
  };
};

/**
 * With 'box-none' the layer itself takes no presses, so they reach the page beside the card, while
 * the card still gets its own.
 */
const styles = StyleSheet.create({
  layer: { ...StyleSheet.flatten(commonStyles.fullAbsolute), pointerEvents: 'box-none' },
});
