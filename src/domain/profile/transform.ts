import type { Transform } from '@/runtime/persistence/transforms';
import { AppStateFieldsIndex } from '@/runtime/store/sliceKeys';
import type { FieldEdit } from './actions';
import { INITIAL_PROFILE_STATE, type ProfileState } from './slice';

/** What is being typed outlasts the app. All else is fetched when it is shown. */
export const ProfileTransform: Transform<ProfileState, FieldEdit> = {
  appStateFieldIndex: AppStateFieldsIndex.PROFILE,
  reportName: 'ProfileTransform',
  entriesOf: ({ fieldEdit }): Record<string, FieldEdit> => (fieldEdit ? { fieldEdit } : {}),
  sliceOf: ({ fieldEdit = null }) => ({ ...INITIAL_PROFILE_STATE, fieldEdit }),
  toStored: (edit) => edit,
  fromStored: (stored) => stored,
};
