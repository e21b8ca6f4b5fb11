import { useDispatch } from 'react-redux';
import { myUserActions, type UpdateUserPayload } from '@/domain/myUser/actions';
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

interface FieldUpdate extends Omit<UpdateUserPayload, 'userDict' | 'timeout'> {
  apiField: ApiField;
  newValue: FieldValue;
}

/** Saves one field of the signed-in user's profile. */
export const useUpdateUserField = () => {
  const dispatch = useDispatch();
  return ({ apiField, newValue, ...callbacks }: FieldUpdate) =>
    dispatch(myUserActions.updateUser({ userDict: getChangeRecord(apiField, newValue), ...callbacks }));
};
