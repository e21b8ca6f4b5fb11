import { DateTime } from '@/base/dateTime';
import { createUuid } from '@/base/device/uuid';
import { ClassId, MEMBERSHIP_ROLE, MEMBERSHIP_STATUS } from '@/base/enums';
import { createAgentIsrl } from './agent';
import { BaseModel } from './baseModel';
import { type ISRL, isrlUtils } from './isrl';
import { grants, rankOfRole, roleChecks } from './roleRanking';
import type { User } from './user';

/** One agent's part in a case. */
export interface ItemMembership {
  modelName?: string;
  /** Missing while the membership is on this device only. */
  id?: number;
  clientGeneratedId?: string;
  /** The signed-in user holds this membership, in person or through a group. */
  isMember: boolean;
  itemClassId: number;
  itemObjectId: string;
  /** The member's user record, when the service was asked for it. */
  member?: User | null;
  memberIsrl?: ISRL | null;
  classId: number;
  memberId: number;
  membershipSource: string;
  name: string;
  /** The name by which an anonymous member is shown. */
  memberName?: string;
  notificationsMuted: boolean;
  /** The same as `memberId`; the services send either. */
  objectId: number;
  role?: string | null;
  status?: string | null;
  isAnonymous?: boolean;
  createdAt?: DateTime | null;
}

type MaybeMembership = Partial<ItemMembership> | null | undefined;

const getMemberIsrl = (membership: MaybeMembership): ISRL | undefined =>
  membership
    ? createAgentIsrl(membership.classId ?? -1, membership.memberId || membership.objectId)
    : undefined;

/** Highest role first. */
export const ITEM_MEMBERSHIP_COMPARATOR = (a: MaybeMembership, b: MaybeMembership): number =>
  rankOfRole(b?.role) - rankOfRole(a?.role);

const isIndividual = (membership: MaybeMembership): boolean => membership?.classId === ClassId.USER;

interface MembershipsOfAgent {
  memberships?: ItemMembership[] | null;
  agentIsrl?: ISRL | string | null;
  isAgentLoggedInUser?: boolean;
}

/** The memberships that count for one agent. A user's own ones go before those of the user's groups. */
export const getSortedAgentMemberships = ({
  memberships,
  agentIsrl,
  isAgentLoggedInUser = false,
}: MembershipsOfAgent): ItemMembership[] | undefined => {
  if (!memberships || (!agentIsrl && !isAgentLoggedInUser)) return undefined;
  const counting = memberships.filter(
    ({ memberIsrl, isMember, status }) =>
      (status === MEMBERSHIP_STATUS.INVITED || status === MEMBERSHIP_STATUS.ACTIVE) &&
      ((isAgentLoggedInUser && isMember) || (agentIsrl && isrlUtils.isEqual(memberIsrl, agentIsrl))),
  );
  const individual = isAgentLoggedInUser ? counting.filter(isIndividual) : [];
  return (individual.length ? individual : counting).sort(ITEM_MEMBERSHIP_COMPARATOR);
};

export const getAgentMembership = (of: MembershipsOfAgent): ItemMembership | undefined =>
  getSortedAgentMemberships(of)?.[0];

export const ItemMembership = {
  ...BaseModel<ItemMembership>(
    { createdAt: DateTime.fromAny, memberIsrl: isrlUtils.fromAny },
    {
      id: undefined,
      clientGeneratedId: undefined,
      isMember: false,
      itemClassId: ClassId.ITEM,
      itemObjectId: '',
      member: undefined,
      memberIsrl: undefined,
      classId: -1,
      memberId: -1,
      membershipSource: '',
      name: '',
      notificationsMuted: false,
      objectId: -1,
      role: undefined,
      status: undefined,
      isAnonymous: undefined,
      createdAt: undefined,
    },
    'ItemMembership',
    {
      preProcess: (data) => {
        const ids = { memberId: data.memberId ?? data.objectId, objectId: data.objectId ?? data.memberId };
        return {
          ...data,
          clientGeneratedId: data.clientGeneratedId || createUuid(),
          // With neither given, the defaults have to stay.
          ...(ids.memberId != null && ids),
        };
      },
      postProcess: (membership) => ({
        ...membership,
        memberIsrl: membership.memberIsrl || getMemberIsrl(membership),
      }),
    },
  ),
  ...roleChecks,
  isCommenter: grants(MEMBERSHIP_ROLE.COMMENTER),
  getMemberIsrl,
  hasRolePermission: (membership: MaybeMembership, role: string): boolean =>
    rankOfRole(role) >= 0 && grants(role)(membership),
  isIndividual,
  hasEqualOrHigherPriorityRole: (a: MaybeMembership, b: MaybeMembership): boolean =>
    Boolean(a) && (!b || rankOfRole(a?.role) >= rankOfRole(b.role)),
  ITEM_MEMBERSHIP_COMPARATOR,
  getSortedAgentMemberships,
  getAgentMembership,
};
