/*
 * Finds the picture URL for an agent. The viewer's newly chosen photo comes first, then whatever
 * the agent's record holds for its class. Both store values are read in one selector, so the
 * caller renders again when the choice changes.
 */
import { useSelector } from 'react-redux';
import { ClassId } from '@/base/enums';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { profileSelectors } from '@/domain/profile/selectors';
import type { Agent } from '@/models/agent';
import type { Group } from '@/models/group';
import { isrlUtils } from '@/models/isrl';
import type { Machine } from '@/models/machine';
import { User } from '@/models/user';
import type { AppState } from '@/runtime/store/state';

/**
 * Each cast relies on the function being picked by the agent's own class id.
 */
const photoOfClass: Record<number, ((agent: Agent) => string | null) | undefined> = {
  [ClassId.USER]: (agent) => User.getProfilePhotoUrl(agent as User),
  [ClassId.GROUP]: (agent) => (agent as Group).photoOriginal,
  [ClassId.MACHINE]: (agent) => (agent as Machine).mediaUrl,
};

export const useGetAgentPhotoUrl = ({ agent }: { agent?: Agent | null }): string | null => {
  const isrl = agent?.isrl;
  // People see the picture that they have just chosen before it is uploaded.
  const chosenPhoto = useSelector((state: AppState) =>
    isrl && isrlUtils.isEqual(isrl, myUserSelectors.isrl(state))
      ? profileSelectors.getOptimisticProfilePhoto(state)
      : null,
  );
  // An empty choice falls through to the stored picture.
  if (chosenPhoto) return chosenPhoto;
  // No agent, a class without an entry and a missing picture all end as null, so callers never see
  // undefined.
  return (agent && photoOfClass[isrl?.classId ?? -1]?.(agent)) ?? null;
};
