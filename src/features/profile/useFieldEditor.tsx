import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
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
import { useStateAndRef } from '@/ui/hooks/state';
import { useModal } from '@/ui/hooks/useModal';
import { useKeptForm } from '@/ui/input/useKeptForm';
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
  /** It was saved, or given up. */
  onEnd(): void;
}

const FieldPrompt = ({ field, user, begun, onEdit, onEnd }: Omit<Props, 'key' | 'onClose'>) =>
  PROFILE_FIELDS_PRIVATE.includes(field) ? (
    <UpdateUserIdentifierPrompt
      apiField={field}
      initialValue={textOfField(field, user)}
      begun={begun as string | undefined}
      onEdit={onEdit}
      onCancel={onEnd}
      onSuccess={onEnd}
    />
  ) : (
    <UpdateUserPrompt
      apiField={field}
      user={user}
      inputProps={{ autoFocus: field !== API_FIELDS.SPECIALTIES }}
      begun={begun}
      onEdit={onEdit}
      onPrimaryPress={onEnd}
      onSecondaryPress={onEnd}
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

/** What was made of each field, and whose editor is open with it. */
type Edits = Partial<Record<ApiField, FieldValue>> & { shown?: ApiField };

/** One editor at a time; each press on a row brings a new card. */
export const useFieldEditor = (user: User) => {
  const { held, hold } = useKeptForm<Edits>('profile');
  // It may have been saved all the same.
  const begunOf = (field: ApiField) => {
    const value = held[field];
    return value === undefined || isHeld(user, field, value) ? undefined : value;
  };
  const [interrupted] = useState((): Editor | undefined => {
    const begun = held.shown && begunOf(held.shown);
    return held.shown && begun !== undefined ? { field: held.shown, key: 0, begun } : undefined;
  });
  const [shown, setShown, shownRef] = useStateAndRef(interrupted);
  const opened = useRef(0);

  const close = () => {
    setShown(undefined);
    if (held.shown) hold({ shown: undefined });
  };
  const open = (field: ApiField) => {
    close();
    opened.current += 1;
    setShown({ field, key: opened.current, begun: begunOf(field) });
  };

  return {
    open,
    close,
    editor: shown && (
      <FieldEditor
        {...shown}
        key={shown.key}
        user={user}
        onEdit={(value) => {
          // Some editors tell what they hold as they open. It may change elsewhere before the next visit.
          const isChanged = !isHeld(user, shown.field, value);
          hold({ [shown.field]: isChanged ? value : undefined, shown: isChanged ? shown.field : undefined });
        }}
        onClose={close}
        onEnd={() => {
          // The late answer to an earlier editor must not close the one in which the user types by then.
          if (shownRef.current !== shown) return;
          setShown(undefined);
          hold({ [shown.field]: undefined, shown: undefined });
        }}
      />
    ),
  };
};

const styles = StyleSheet.create({
  layer: { ...StyleSheet.flatten(commonStyles.fullAbsolute), pointerEvents: 'box-none' },
});
