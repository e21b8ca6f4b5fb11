import { useState } from 'react';
import { useStore } from 'react-redux';
import type { User } from '@/models/user';
import { formEnded, formKept } from '@/runtime/forms/actions';
import { keptForm } from '@/runtime/forms/selectors';
import { isSame } from '@/runtime/steps/rebase';
import type { AppState } from '@/runtime/store/state';
import { useStateAndRef } from '@/ui/hooks/state';
import { type ApiField, type FieldValue, getChangeRecord, getUserFieldValue } from './fields';

/** What somebody makes of a field, and what that began with: the profile may change elsewhere meanwhile. */
interface FieldEdit {
  value: FieldValue;
  before: FieldValue;
}

const formOf = (field: ApiField) => `profile ${field}`;

const isChanged = (field: ApiField, value: FieldValue, before: FieldValue) =>
  !isSame(getChangeRecord(field, value), getChangeRecord(field, before));

/** What was left half done, unless it has been saved all the same, or names nothing. */
export const begunEdit = (state: AppState, field: ApiField, user: User) => {
  const begun = keptForm(state, formOf(field)) as FieldEdit | undefined;
  if (begun?.value === undefined) return undefined;
  return isChanged(field, begun.value, getUserFieldValue(field, user)) ? begun : undefined;
};

/** What is being made of a field. It is kept like every form, though not by an editor that only tells what it begins with. */
export const useFieldEdit = (field: ApiField, user: User) => {
  const { dispatch, getState } = useStore<AppState>();
  // Both taken once: what arrives from elsewhere meanwhile must not replace what is being typed.
  const [begun] = useState(() => begunEdit(getState(), field, user));
  const [first] = useState(getUserFieldValue(field, user));
  const [edit, setEdit, latest] = useStateAndRef<FieldEdit>(begun ?? { value: first, before: first });
  const end = () => void dispatch(formEnded(formOf(field), latest.current));

  return {
    begun,
    edit,
    latest,
    change: (value: FieldValue) => {
      const earlier = latest.current;
      setEdit({ ...earlier, value });
      const hasNews = isChanged(field, value, earlier.before);
      dispatch(hasNews ? formKept(formOf(field), latest.current) : formEnded(formOf(field), earlier));
    },
    end,
    /** The first steps keep their cards: whoever comes back changes what was saved from here. */
    settle: (saved: FieldValue) => {
      end();
      setEdit({ ...latest.current, before: saved });
    },
  };
};
