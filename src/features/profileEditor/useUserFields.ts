import { useRef } from 'react';
import { useDispatch } from 'react-redux';
import { stripDashes } from '@/base/text';
import { myUserActions, type UpdateUserPayload } from '@/domain/myUser/actions';
import type { Specialty } from '@/models/tag';
import type { User } from '@/models/user';
import { type Manner, rebase } from '@/runtime/steps/rebase';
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

/** Services write the identifier of a specialty with and without dashes. Here each one is written as it comes first. */
const inOneSpelling = <Records extends unknown[]>(...records: Records): Records => {
  const spellings = new Map<string, string>();
  return JSON.parse(
    JSON.stringify(records, (name, value) => {
      if (name !== 'id' || typeof value !== 'string') return value;
      const bare = stripDashes(value);
      if (!spellings.has(bare)) spellings.set(bare, value);
      return spellings.get(bare);
    }),
  );
};

const identify = ({ id }: Specialty) => id;

/** Saves one field of the signed-in user's profile. */
export const useUpdateUserField = () => {
  const dispatch = useDispatch();
  /** What has gone out from this form may be what the service holds, though an answer was lost. */
  const attempts = useRef<NonNullable<Manner['attempts']>>([]);
  return ({ apiField, newValue, before, ...callbacks }: FieldUpdate) => {
    const sent = (value: FieldValue) => getChangeRecord(apiField, value);
    const userDict = sent(newValue);
    const withNewest = (newest: User) => {
      const [now, from, to, earlier] = inOneSpelling(
        sent(getUserFieldValue(apiField, newest)),
        sent(before),
        userDict,
        attempts.current,
      );
      const value = rebase(from, to, now, { identify, attempts: earlier });
      attempts.current = [...attempts.current, { value, to }];
      return value;
    };
    dispatch(myUserActions.updateUser({ userDict, withNewest, ...callbacks }));
  };
};
