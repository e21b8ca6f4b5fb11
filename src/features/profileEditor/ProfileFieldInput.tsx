/*
 * Chooses and draws the input for one field of the profile. A table maps the field to a draw
 * function, and a field without an entry there gets a plain text input. The draw functions
 * translate between the common props and those of each input, and report what was typed or picked
 * through the one `onChange`, as a string, an object, a list or nothing.
 */
import type { ComponentType, ReactNode, Ref } from 'react';
import type { Association } from '@/models/affiliation';
import type { IEmail } from '@/models/agent';
import { API_FIELDS, type User } from '@/models/user';
import {
  EmailInput,
  NameInput,
  TextEntryInput,
  type TextEntryInputProps,
  UserAboutMeInput,
} from '@/ui/input/TextEntryInput';
import {
  type ApiField,
  type FieldValue,
  getUserFieldHint,
  getUserFieldString,
  getUserFieldTitle,
} from './fields';
import { UserAffiliationAssociationSearchInput } from './UserAffiliationAssociationSearchInput';
import { UserAffiliationRoleSearchInput } from './UserAffiliationRoleSearchInput';
import { UserCommunityInput } from './UserCommunityInput';
import { UserDateOfBirthInput } from './UserDateOfBirthInput';
import { UserSpecialtiesInput } from './UserSpecialtiesInput';

/**
 * What a parent can ask of the input through `ref`. The inputs for the date of birth and the
 * community aren't given the ref, so it stays empty for them.
 */
export interface FieldInputHandle {
  focus(): void;
  /** Waits for what was chosen, but is still being created. Gives the whole value then, or nothing when that failed. */
  finish?(): Promise<FieldValue> | undefined;
}

export interface ProfileFieldInputProps {
  ref?: Ref<FieldInputHandle>;
  user: User;
  apiField: ApiField;
  value: FieldValue;
  onChange(value: FieldValue): void;
  disabled: boolean;
  /** The keyboard's submit key was pressed in a text field. */
  onSubmit?(): void;
  /** Laid over what the input of the field is given. */
  inputProps?: { autoFocus?: boolean } & Record<string, unknown>;
}

type Draw = (props: ProfileFieldInputProps) => ReactNode;

/**
 * A value that isn't a string is shown as empty text. `inputProps` is spread late and can replace
 * what stands before it, but not `autoFocus`, which is set to false after it.
 */
const textProps = ({
  ref,
  apiField,
  disabled,
  value,
  onChange,
  onSubmit,
  inputProps,
}: ProfileFieldInputProps) => ({
  textInputRef: ref as TextEntryInputProps['textInputRef'],
  editable: !disabled,
  value: typeof value === 'string' ? value : '',
  onChangeText: onChange as (text: string) => void,
  placeholder: getUserFieldHint(apiField),
  'aria-label': getUserFieldTitle(apiField),
  onSubmitEditing: onSubmit,
  // What has to be corrected keeps the cursor.
  submitBehavior: 'submit' as const,
  ...inputProps,
  autoFocus: false,
});

const drawText =
  (Input: ComponentType<TextEntryInputProps>): Draw =>
  (props) => <Input {...textProps(props)} />;

/**
 * The starting text is read from `user` and not from `value`, which may hold an object. From then
 * on the search input keeps its own text.
 */
const searchProps = ({ ref, apiField, disabled, user }: ProfileFieldInputProps) => ({
  textInputRef: ref as TextEntryInputProps['textInputRef'],
  disabled,
  initialValue: getUserFieldString(apiField, user) as string,
  showCancelButton: false,
  'aria-label': getUserFieldTitle(apiField),
});

const inputOf: Partial<Record<ApiField, Draw>> = {
  [API_FIELDS.FULL_NAME]: drawText(NameInput),
  [API_FIELDS.ABOUT]: drawText(UserAboutMeInput),
  // The value is an object here, and the text field sees only its `email`.
  [API_FIELDS.EMAIL]: ({ value, onChange, ...rest }) => (
    <EmailInput
      {...textProps({
        ...rest,
        value: (value as Partial<IEmail> | undefined)?.email,
        // The new address is laid over the old object, so its other properties stay. With no value
        // yet, typing "a" gives `{ email: 'a' }`.
        onChange: (email) => onChange({ ...(value as Partial<IEmail>), email: email as string }),
      })}
    />
  ),
  // `inputProps` comes last here, so an `autoFocus` in it takes effect, unlike in the text and
  // search inputs.
  [API_FIELDS.DATE_OF_BIRTH]: ({ value, onChange, disabled, inputProps }) => (
    <UserDateOfBirthInput
      startDate={value as string}
      onChange={onChange}
      disabled={disabled}
      {...inputProps}
    />
  ),
  [API_FIELDS.ASSOCIATION]: ({ onChange, inputProps, ...rest }) => (
    <UserAffiliationAssociationSearchInput
      {...searchProps({ ...rest, onChange })}
      onSelectResult={({ data }) => onChange(data)}
      // A name that was typed over the chosen one is no institution yet.
      onUnselect={(name) => onChange({ name } satisfies Partial<Association>)}
      {...inputProps}
      autoFocus={false}
    />
  ),
  // Typing over a picked role reports `undefined` at once, so the old role can't be saved under a
  // text that no longer names it.
  [API_FIELDS.ROLE]: ({ onChange, inputProps, ...rest }) => (
    <UserAffiliationRoleSearchInput
      {...searchProps({ ...rest, onChange })}
      onSelectResult={({ data }) => onChange(data)}
      onUnselect={() => onChange(undefined)}
      {...inputProps}
      autoFocus={false}
    />
  ),
  // Reports the data of the whole list of answers after a change, not just the one that was added
  // or dropped. The ref is passed on uncast, as this input takes a `FieldInputHandle`.
  [API_FIELDS.SPECIALTIES]: ({ ref, user, onChange, disabled, inputProps }) => (
    <UserSpecialtiesInput
      ref={ref}
      user={user}
      disabled={disabled}
      onChangeAnswers={(answers) => onChange(answers.map(({ data }) => data))}
      {...inputProps}
      autoFocus={false}
    />
  ),
  // Only the first answer counts; an empty list is reported as `undefined`.
  [API_FIELDS.COMMUNITY]: ({ user, onChange, disabled, inputProps }) => (
    <UserCommunityInput
      user={user}
      disabled={disabled}
      onChangeAnswers={([answer]) => onChange(answer?.data)}
      {...inputProps}
    />
  ),
};

const drawOther = drawText(TextEntryInput);

/** The input that suits a field of the profile. */
export const ProfileFieldInput = (props: ProfileFieldInputProps) =>
  (inputOf[props.apiField] ?? drawOther)(props);
