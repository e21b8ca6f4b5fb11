import { useMemo } from 'react';
import { useSelector } from 'react-redux';
import { itemSelectors } from '@/domain/access/selectors';
import { getFeatureFlags } from '@/domain/myUser/featureFlags';
import { myUserSelectors } from '@/domain/myUser/selectors';
import type { ISRL } from '@/models/isrl';
import type { AppState } from '@/runtime/store/state';

interface OpenCase {
  itemIsrl?: ISRL | null;
  contextIsrl?: ISRL | null;
}

/** The flags for the signed-in user and the case on screen: the same record for as long as they hold. */
export const useFeatureFlags = ({ itemIsrl, contextIsrl }: OpenCase = {}) => {
  const userId = useSelector(myUserSelectors.id);
  const isPilotUser = useSelector(myUserSelectors.isPilotUser);
  const isStaff = useSelector(myUserSelectors.isStaff);
  const community = useSelector(myUserSelectors.community);
  const itemType = useSelector((state: AppState) => itemSelectors.itemType(state, { itemIsrl, contextIsrl }));
  return useMemo(
    () => getFeatureFlags({ userId, isPilotUser, isStaff, community, itemType }),
    [userId, isPilotUser, isStaff, community, itemType],
  );
};
