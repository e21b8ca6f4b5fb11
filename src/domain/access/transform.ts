import { AuthData } from '@/models/authData';
import { createKeyToImmerObjStateTransform } from '@/runtime/persistence/transforms';
import { AppStateFieldsIndex } from '@/runtime/store/sliceKeys';

export const AuthorizationTransform = createKeyToImmerObjStateTransform<AuthData>({
  appStateFieldIndex: AppStateFieldsIndex.AUTHORIZATION,
  toJsFn: AuthData.toJS,
  fromJsFn: AuthData.fromJS,
  maxPersistNumKeys: 128,
  maxPersistKeyComparatorField: 'updatedAt',
});
