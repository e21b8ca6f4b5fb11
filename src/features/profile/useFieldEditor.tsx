import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type ApiField, getUserFieldString } from '@/features/profileEditor/fields';
import { UpdateUserIdentifierPrompt } from '@/features/profileEditor/UpdateUserIdentifierPrompt';
import { editorTitleOf, UpdateUserPrompt } from '@/features/profileEditor/UpdateUserPrompt';
import { API_FIELDS, type User } from '@/models/user';
import { useModal } from '@/ui/hooks/useModal';
import { noOutline } from '@/ui/motion/webStyles';
import { commonStyles } from '@/ui/theme/commonStyles';

/** These change only with a code that was sent to the new one. */
export const PROFILE_FIELDS_PRIVATE: readonly ApiField[] = [API_FIELDS.PHONE_NUMBER, API_FIELDS.EMAIL];

export const textOfField = (field: ApiField, user: User) => String(getUserFieldString(field, user) ?? '');

interface Props {
  field: ApiField;
  user: User;
  onClose(): void;
}

const FieldPrompt = ({ field, user, onClose }: Props) =>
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

/** One editor at a time; each press on a row brings a new card. */
export const useFieldEditor = (user: User) => {
  const [shown, setShown] = useState<{ field: ApiField; key: number }>();
  const opened = useRef(0);
  const close = () => setShown(undefined);

  const open = (field: ApiField) => {
    opened.current += 1;
    setShown({ field, key: opened.current });
  };

  // The late answer to an earlier editor must not close the one in which the user types by then.
  const closeOwn = () => setShown((now) => (now === shown ? undefined : now));
  return {
    open,
    close,
    editor: shown && <FieldEditor key={shown.key} field={shown.field} user={user} onClose={closeOwn} />,
  };
};

const styles = StyleSheet.create({
  layer: { ...StyleSheet.flatten(commonStyles.fullAbsolute), pointerEvents: 'box-none' },
});
