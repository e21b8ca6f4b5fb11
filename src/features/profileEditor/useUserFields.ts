import { useDispatch } from 'react-redux';
import { stripDashes } from '@/base/text';
import { myUserActions, type UpdateUserPayload } from '@/domain/myUser/actions';
import type { Specialty } from '@/models/tag';
import type { User } from '@/models/user';
import { rebase } from '@/runtime/steps/rebase';
import {
  type ApiField,
  type FieldValue,
  getChangeRecord,
  getUserFieldString,
  getUserFieldTitle,
  getUserFieldValue,
  validateUserValue,
} from './fields';

export const useGetUserFieldTitle = () => getUserFieldTitle;
export const useGetUserFieldString = () => getUserFieldString;
export const useGetUserFieldValue = () => getUserFieldValue;
export const useValidateUserValue = () => validateUserValue;

interface FieldUpdate extends Omit<UpdateUserPayload, 'userDict' | 'withNewest' | 'timeout'> {
  apiField: ApiField;
  newValue: FieldValue;
  /** What the form began with. */
  before: FieldValue;
}

const identify = ({ id }: Specialty) => stripDashes(id);

/** Saves one field of the signed-in user's profile. */
export const useUpdateUserField = () => {
  const dispatch = useDispatch();
  return ({ apiField, newValue, before, ...callbacks }: FieldUpdate) => {
    const sent = (value: FieldValue) => getChangeRecord(apiField, value);
    const userDict = sent(newValue);
    const withNewest = (newest: User) =>
      rebase(sent(before), userDict, sent(getUserFieldValue(apiField, newest)), { identify });
    dispatch(myUserActions.updateUser({ userDict, withNewest, ...callbacks }));
  };
};
