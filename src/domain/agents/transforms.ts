/*
 * Sets how the three directories are converted for storage on the device and back into models,
 * with a limit on the number of entries for each. Users get 512, groups and machines 32.
 */
import { Machine } from '@/models/machine';
import { User } from '@/models/user';
import { createKeyToImmerObjStateTransform } from '@/runtime/persistence/transforms';
import { AppStateFieldsIndex } from '@/runtime/store/sliceKeys';
import { GroupData } from './groupsSlice';

export const UserTransform = createKeyToImmerObjStateTransform<User>({
  appStateFieldIndex: AppStateFieldsIndex.USERS,
  toJsFn: User.toJS,
  fromJsFn: User.fromJS,
  maxPersistNumKeys: 512,
  maxPersistKeyComparatorField: 'retrievedAt',
});

/**
 * Entries are compared by the entry's own updatedAt, which the reducer sets with each change of
 * the group, and not by the date inside the group.
 */
export const GroupTransform = createKeyToImmerObjStateTransform<GroupData>({
  appStateFieldIndex: AppStateFieldsIndex.GROUPS,
  toJsFn: GroupData.toJS,
  fromJsFn: GroupData.fromJS,
  maxPersistNumKeys: 32,
  maxPersistKeyComparatorField: 'updatedAt',
});

export const MachineTransform = createKeyToImmerObjStateTransform<Machine>({
  appStateFieldIndex: AppStateFieldsIndex.MACHINE,
  toJsFn: Machine.toJS,
  fromJsFn: Machine.fromJS,
  maxPersistNumKeys: 32,
  maxPersistKeyComparatorField: 'retrievedAt',
});
