import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'react-redux';
import { type FieldEdit, profileActions } from '@/domain/profile/actions';
import { profileSelectors } from '@/domain/profile/selectors';
import {
  type ApiField,
  type FieldValue,
  getChangeRecord,
  getUserFieldString,
  getUserFieldValue,
} from '@/features/profileEditor/fields';
import { UpdateUserIdentifierPrompt } from '@/features/profileEditor/UpdateUserIdentifierPrompt';
import { editorTitleOf, UpdateUserPrompt } from '@/features/profileEditor/UpdateUserPrompt';
import { API_FIELDS, type User } from '@/models/user';
import type { AppState } from '@/runtime/store/state';
import { useStateAndRef } from '@/ui/hooks/state';
import { useModal } from '@/ui/hooks/useModal';
import { noOutline } from '@/ui/motion/webStyles';
import { commonStyles } from '@/ui/theme/commonStyles';

/** These change only with a code that was sent to the new one. */
export const PROFILE_FIELDS_PRIVATE: readonly ApiField[] = [API_FIELDS.PHONE_NUMBER, API_FIELDS.EMAIL];

export const textOfField = (field: ApiField, user: User) => String(getUserFieldString(field, user) ?? '');

interface Editor {
  field: ApiField;
  key: number;
  /** What somebody had made of the field before. */
  begun?: FieldValue;
}

interface Props extends Editor {
  user: User;
  onEdit(value: FieldValue): void;
  onClose(): void;
}

const FieldPrompt = ({ field, user, begun, onEdit, onClose }: Omit<Props, 'key'>) =>
  PROFILE_FIELDS_PRIVATE.includes(field) ? (
    <UpdateUserIdentifierPrompt
      apiField={field}
      initialValue={textOfField(field, user)}
      begun={begun as string | undefined}
      onEdit={onEdit}
      onCancel={onClose}
      onSuccess={onClose}
    />
  ) : (
    <UpdateUserPrompt
      apiField={field}
      user={user}
      inputProps={{ autoFocus: field !== API_FIELDS.SPECIALTIES }}
      begun={begun}
      onEdit={onEdit}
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

const isHeld = (user: User, field: ApiField, value: FieldValue) => {
  const sent = (one: FieldValue) => JSON.stringify(getChangeRecord(field, one));
  return PROFILE_FIELDS_PRIVATE.includes(field)
    ? value === textOfField(field, user)
    : sent(value) === sent(getUserFieldValue(field, user));
};

/** What was being typed when the screen was taken away, unless it has been saved all the same. */
const findBegun = (state: AppState, user: User): Editor | undefined => {
  const edit = profileSelectors.getFieldEdit(state);
  if (!edit) return undefined;
  const field = edit.field as ApiField;
  const begun = edit.value as FieldValue;
  return isHeld(user, field, begun) ? undefined : { field, begun, key: 0 };
};

/** One editor at a time; each press on a row brings a new card. */
export const useFieldEditor = (user: User) => {
  const store = useStore<AppState>();
  const [begun] = useState(() => findBegun(store.getState(), user));
  const [shown, setShown, shownRef] = useStateAndRef(begun);
  const opened = useRef(0);
  const keep = (edit: FieldEdit | null) => store.dispatch(profileActions.keepFieldEdit(edit));
  const show = (next?: Editor) => {
    setShown(next);
    keep(null);
  };
  const close = () => show();

  const open = (field: ApiField) => {
    opened.current += 1;
    show({ field, key: opened.current });
  };

  return {
    open,
    close,
    editor: shown && (
      <FieldEditor
        {...shown}
        key={shown.key}
        user={user}
        // Some editors tell what they hold as they open. It may change elsewhere before the next visit.
        onEdit={(value) => keep(isHeld(user, shown.field, value) ? null : { field: shown.field, value })}
        // The late answer to an earlier editor must not close the one in which the user types by then.
        onClose={() => shownRef.current === shown && close()}
      />
    ),
  };
};

const styles = StyleSheet.create({
  layer: { ...StyleSheet.flatten(commonStyles.fullAbsolute), pointerEvents: 'box-none' },
});
