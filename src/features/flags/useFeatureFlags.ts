import { useMemo, useSyncExternalStore } from 'react';
import { shallowEqual, useSelector } from 'react-redux';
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
  // One subscription: every row of a chat has its own.
  const facts = useSelector(
    (state: AppState) => ({
      userId: myUserSelectors.id(state),
      isPilotUser: myUserSelectors.isPilotUser(state),
      isStaff: myUserSelectors.isStaff(state),
      community: myUserSelectors.community(state),
      itemType: itemSelectors.itemType(state, { itemIsrl, contextIsrl }),
    }),
    shallowEqual,
  );
  const overrides = useSyncExternalStore(onSimulatedFlags, getSimulatedFlags);
  return useMemo(() => getFeatureFlags(facts, overrides), [facts, overrides]);
};
