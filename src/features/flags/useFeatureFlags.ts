import { useMemo, useSyncExternalStore } from 'react';
import { useSelector } from 'react-redux';
import { onDeviceEvent } from '@/base/device/events';
import { itemSelectors } from '@/domain/access/selectors';
import { getFeatureFlags, getSimulatedFlags } from '@/domain/myUser/featureFlags';
import { myUserSelectors } from '@/domain/myUser/selectors';
import type { ISRL } from '@/models/isrl';
import type { AppState } from '@/runtime/store/state';

interface OpenCase {
  itemIsrl?: ISRL | null;
  contextIsrl?: ISRL | null;
}

const onSimulatedFlags = (listener: () => void) => onDeviceEvent('flags', listener);

/** The flags for the signed-in user and the case on screen: the same record for as long as they hold. */
export const useFeatureFlags = ({ itemIsrl, contextIsrl }: OpenCase = {}) => {
  const userId = useSelector(myUserSelectors.id);
  const isPilotUser = useSelector(myUserSelectors.isPilotUser);
  const isStaff = useSelector(myUserSelectors.isStaff);
  const community = useSelector(myUserSelectors.community);
  const itemType = useSelector((state: AppState) => itemSelectors.itemType(state, { itemIsrl, contextIsrl }));
  const overrides = useSyncExternalStore(onSimulatedFlags, getSimulatedFlags);
  return useMemo(
    () => getFeatureFlags({ userId, isPilotUser, isStaff, community, itemType }, overrides),
    [userId, isPilotUser, isStaff, community, itemType, overrides],
  );
};
