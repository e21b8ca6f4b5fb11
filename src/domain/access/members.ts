import { createSelector, weakMapMemoize } from '@reduxjs/toolkit';
import { t } from '@/base/strings';
import { agent, getAgentState } from '@/domain/agents/selectors';
import { getTopLevelItemId, type OfCase } from '@/domain/items/selectors';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { Agent } from '@/models/agent';
import { type AnyIsrl, type ISRL, isrlUtils } from '@/models/isrl';
import { getSortedAgentMemberships, ItemMembership } from '@/models/membership';
import { stepsOf } from '@/runtime/steps/slice';
import { keepList } from '@/runtime/store/keepList';
import type { AppState } from '@/runtime/store/state';
import { getAuthorizationData } from './settings';

export interface OfMembers extends OfCase {
  /** Only members of this role or a higher one. */
  minRole?: string | null;
  customMemberFilter?: ((membership: ItemMembership) => boolean) | null;
}
export interface OfMember extends OfMembers {
  agentIsrl?: AnyIsrl;
}

const getMinRole = (_state: AppState, { minRole }: OfMembers) => minRole;
const getCustomMemberFilter = (_state: AppState, { customMemberFilter }: OfMembers) => customMemberFilter;
const getAgentIsrl = (_state: AppState, { agentIsrl }: OfMember) => isrlUtils.toString(agentIsrl);

export const ownMembers = (itemId?: string | null) => `members ${itemId}`;
export const keyOfMember = (membership: ItemMembership) =>
  isrlUtils.toString(ItemMembership.getMemberIsrl(membership));

const stepsOfCase = (state: AppState, of: OfMembers) =>
  stepsOf(state, ownMembers(getTopLevelItemId(state, of)));

// The selectors below remember a result for each case, role and filter, for as long as its case is unchanged.

/** Under a member's own key, a step holds their invitation, or null once they are removed; all others hold fields. */
const withOwnSteps = createSelector(
  [(state: AppState, of: OfMembers) => getAuthorizationData(state, of)?.itemMemberships, stepsOfCase],
  (memberships, steps) => {
    if (!memberships || !steps) return memberships;
    const withChanges = (membership: ItemMembership): ItemMembership => {
      const changes = Object.values(steps).filter(({ key }) => key.startsWith(`${membership.id} `));
      return changes.length > 0
        ? Object.assign({}, membership, ...changes.map(({ to }) => to as object))
        : membership;
    };
    const known = new Set(memberships.map(keyOfMember));
    const invited = Object.values(steps).filter(({ key, to }) => to && !key.includes(' ') && !known.has(key));
    return [
      ...memberships.filter((membership) => steps[keyOfMember(membership)]?.to !== null).map(withChanges),
      ...invited.map(({ to }) => ItemMembership.fromJS(to as object)),
    ];
  },
);

const itemMemberships = createSelector(
  [withOwnSteps, getMinRole, getCustomMemberFilter],
  (memberships, minRole, customMemberFilter): ItemMembership[] | undefined => {
    if (!memberships || (!minRole && !customMemberFilter)) return memberships;
    return keepList(
      memberships.filter(
        (membership) =>
          (!minRole || ItemMembership.hasRolePermission(membership, minRole)) &&
          (!customMemberFilter || customMemberFilter(membership)),
      ),
    );
  },
);

const itemMemberIsrlStrings = createSelector([itemMemberships], (memberships): string[] =>
  keepList([...new Set((memberships ?? []).map(({ memberIsrl }) => isrlUtils.toString(memberIsrl)))]),
);

// Made of the texts, so that members who were merely fetched again keep their identifiers.
const itemMemberIsrls = createSelector([itemMemberIsrlStrings], (texts): ISRL[] =>
  texts.map((text) => isrlUtils.fromString(text)),
);

const itemMemberIsrlToMembershipMap = createSelector(
  [itemMemberships],
  (memberships): Record<string, ItemMembership> =>
    Object.fromEntries(
      (memberships ?? []).map((membership) => [
        isrlUtils.toString(ItemMembership.getMemberIsrl(membership)),
        membership,
      ]),
    ),
);

/** Stands for a member who hides behind a name, whatever the directory knows. */
const anonymousMember = weakMapMemoize(
  (membership: ItemMembership, isrl: ISRL): Agent =>
    Agent.fromJS({
      id: membership.memberId,
      isrl,
      fullName: membership.memberName || t('anonymous'),
      isAnonymous: true,
    }),
);

const itemMembers = createSelector(
  [itemMemberIsrls, itemMemberIsrlToMembershipMap, getAgentState],
  (isrls, membershipOf, directory): Agent[] =>
    keepList(
      isrls.flatMap((isrl) => {
        const membership = membershipOf[isrlUtils.toString(isrl)];
        if (membership?.isAnonymous) return anonymousMember(membership, isrl);
        return agent(directory, { isrl }) ?? [];
      }),
    ),
);

const byCreation = (a?: ItemMembership, b?: ItemMembership) =>
  Number(a?.createdAt ?? 0) - Number(b?.createdAt ?? 0) || (a?.id ?? 0) - (b?.id ?? 0);

const itemMembersSorted = createSelector(
  [itemMembers, itemMemberIsrlToMembershipMap],
  (members, membershipOf): Agent[] =>
    keepList(
      members
        .map((member) => ({ member, membership: membershipOf[isrlUtils.toString(member.isrl)] }))
        .sort((a, b) => byCreation(a.membership, b.membership))
        .map(({ member }) => member),
    ),
);

const kept = (memberships?: ItemMembership[]) => memberships && keepList(memberships);

const sortedItemMembershipsForAgent = createSelector(
  [itemMemberships, getAgentIsrl],
  (memberships, agentIsrl) =>
    agentIsrl ? kept(getSortedAgentMemberships({ memberships, agentIsrl })) : null,
);

const mySortedItemMemberships = createSelector(
  [itemMemberships, myUserSelectors.isrl],
  (memberships, agentIsrl) =>
    kept(getSortedAgentMemberships({ memberships, agentIsrl, isAgentLoggedInUser: true })),
);

export const agentItemMembership = (state: AppState, of: OfMember): ItemMembership | undefined =>
  sortedItemMembershipsForAgent(state, of)?.[0];

export const myItemMembership = (state: AppState, of: OfMembers): ItemMembership | undefined =>
  mySortedItemMemberships(state, of)?.[0];

const mine =
  <Field extends keyof ItemMembership>(field: Field) =>
  (state: AppState, of: OfMembers): ItemMembership[Field] | undefined =>
    myItemMembership(state, of)?.[field];

export const memberSelectors = {
  itemMemberships,
  itemMemberIsrls,
  itemMemberIsrlStrings,
  itemMemberIsrlToMembershipMap,
  itemMembers,
  itemMembersSorted,
  sortedItemMembershipsForAgent,
  agentItemMembership,
  mySortedItemMemberships,
  myItemMembership,
  myItemMembershipStatus: mine('status'),
  myItemMembershipRole: mine('role'),
  myItemMembershipNotificationsMuted: mine('notificationsMuted'),
  myItemMembershipIsAnonymous: mine('isAnonymous'),
  /** The user has hidden their name, and the service may still show it. */
  isNameBeingHidden: (state: AppState, of: OfMembers): boolean => {
    const step = stepsOfCase(state, of)?.[`${myItemMembership(state, of)?.id} isAnonymous`];
    return Boolean((step?.to as Partial<ItemMembership> | undefined)?.isAnonymous);
  },
  hasMembership: (state: AppState, of: OfMembers): boolean => Boolean(myItemMembership(state, of)),
  /** Whether the user is a member in person, and not through a group. */
  isIndividual: (state: AppState, of: OfMembers): boolean =>
    ItemMembership.isIndividual(myItemMembership(state, of)),
};
