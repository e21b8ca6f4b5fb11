import { found } from '../../refusal';
import { del, FIELDS, get, post, put } from '../../router';
import { type JsonRecord, oneOf, pick, readFields } from '../../shape';
import type { State } from '../../state';
import type { User } from '../users';
import { roleOfToken } from './invitations';
import { ITEM } from './itemRoutes';
import {
  addMember,
  changeMember,
  isHiddenFrom,
  memberWithIsrl,
  readAgent,
  removeMember,
  unmask,
} from './members';
import { type Case, type Member, ROLES, touch } from './records';
import {
  caseFor,
  caseOfUuid,
  check,
  hasRole,
  isOwn,
  membershipOf,
  notAllowed,
  openRole,
  rankOf,
} from './rights';
import { agentOf, membershipRecord } from './wire';

const MEMBERS = `${ITEM}/members`;

/**
 * The expand value may be missing, a single text or a list; wrapping and flattening it makes one
 * check serve all three. Only members of kind 'user' get the additional record.
 */
const records = (state: State, me: User, item: Case, members: Member[], expand?: unknown) =>
  members.map((member) => ({
    ...membershipRecord(item, member, me),
    ...([expand].flat().includes('member') &&
      member.kind === 'user' && { member: agentOf(state, me, member) }),
  }));

/** Nobody gives or takes a role above their own, and a case keeps its one creator. */
function checkRole(item: Case, me: User, role: string) {
  // Callers pass the role that is taken as well as the one that is given, so this line also keeps
  // the creator from being demoted or removed.
  if (oneOf(ROLES, role, 'role') === 'CR') throw notAllowed('A case keeps its creator.');
  if (!hasRole(item, me, role)) throw notAllowed('You cannot give or take a role above your own.');
}

/** The app sends whole records as well as single fields: what counts is what differs. */
function readChange(item: Case, me: User, given: JsonRecord) {
  const wanted = pick(
    { id: 'number', role: 'text?', is_anonymous: 'boolean?', notifications_muted: 'boolean?' },
    given,
  );
  const member = found(
    item.members.find((entry) => entry.id === wanted.id),
    'Member',
  );
  const change: Partial<Member> = {};
  // An unchanged role in a whole record needs no right to change roles, so a solver can send their
  // full record just to mute the case.
  if (wanted.role !== undefined && wanted.role !== member.role) {
    check(item, me, 'U_M');
    // Both roles are checked: turning an 'S' into an 'M' asks whether the caller may take 'S' and
    // give 'M'.
    for (const touched of [member.role, wanted.role]) checkRole(item, me, touched);
    change.role = wanted.role;
  }
  // Only the member in person can set these in both directions. From anybody else, muting and
  // is_anonymous: false are ignored without an error.
  if (isOwn(member, me)) {
    change.is_anonymous = wanted.is_anonymous ?? member.is_anonymous;
    change.notifications_muted = wanted.notifications_muted ?? member.notifications_muted;
  } else if (wanted.is_anonymous && !member.is_anonymous && member.kind === 'user') {
    // The authors may hide a member before they publish. Only the member may come out again.
    check(item, me, 'E_I');
    change.is_anonymous = true;
  }
  // Nothing has been written so far; the caller applies the changes once all entries have been
  // read.
  return { member, change };
}

/**
 * Sorting puts undefined last whatever the comparison says, so the result is undefined only if no
 * role was given at all. It sorts in place, hence callers pass a fresh list.
 */
const highest = (roles: (string | undefined)[]) => roles.sort((a, b) => rankOf(b) - rankOf(a))[0];

export const memberRoutes = [
  get(MEMBERS, { query: { expand_fields: 'any?', limited: 'boolean?' } }, ({ state, me, params, query }) => {
    const item = check(caseOfUuid(state, params.uuid), me, 'V_M');
    return records(state, me, item, item.members, query.expand_fields);
  }),
  post(
    MEMBERS,
    {
      body: {
        ...FIELDS,
        invited_members: 'records',
        membership_role: 'text',
        async_unidentified_members: 'boolean?',
      },
    },
    ({ service, state, me, params, body }) => {
      const item = check(caseOfUuid(state, params.uuid), me, 'I_M');
      checkRole(item, me, body.membership_role);
      // All agents are read before the first is added, so that a refusal here invites nobody.
      const agents = body.invited_members.map((entry) =>
        readAgent(state, readFields({ isrl: 'text' }, entry, 'invited member').isrl),
      );
      // The people of a group accept one by one: only a member in person can hide their name or mute the case.
      const members = agents.map(({ kind, member_isrl }) =>
        addMember(service, item, member_isrl, body.membership_role, {
          status: kind === 'machine' ? 'A' : 'I',
        }),
      );
      touch(item);
      // Inviting somebody by name must not tell which anonymous member they are.
      const named = members.filter((member) => !isHiddenFrom(member, me));
      return records(state, me, item, named, body.expand_fields);
    },
  ),
  put(MEMBERS, { body: { item_memberships: 'records' } }, ({ service, state, me, params, body }) => {
    const item = check(caseOfUuid(state, params.uuid), me);
    const changes = body.item_memberships.map((given) => readChange(item, me, given));
    for (const { member, change } of changes) changeMember(service, item, member, change);
    return changes.map(({ member }) => membershipRecord(item, member, me));
  }),
  del(MEMBERS, { query: { member_isrls_to_remove: 'texts' } }, ({ service, state, me, params, query }) => {
    const item = check(caseOfUuid(state, params.uuid), me);
    const members = query.member_isrls_to_remove.flatMap((isrl) => {
      const real = unmask(state, isrl);
      const member = memberWithIsrl(item, real);
      // Trying real names must not tell who the anonymous member is.
      return member && isHiddenFrom(member, me) === (real !== isrl) ? member : [];
    });
    for (const member of members) {
      check(item, me, isOwn(member, me) ? 'R_EM' : 'R_M');
      // This holds for leaving as well: a creator cannot remove themselves.
      checkRole(item, me, member.role);
    }
    for (const member of members) removeMember(service, item, member);
    return true;
  }),
  post(
    `${ITEM}/join`,
    {
      body: { member_class_id: 'number', member_object_id: 'number', membership_role: 'text?', et: 'text?' },
    },
    ({ service, state, me, params, body }) => {
      const item = caseOfUuid(state, params.uuid);
      if (body.member_class_id !== 0 || body.member_object_id !== me.id)
        throw notAllowed('You can only join a case yourself.');
      const held = membershipOf(item, me);
      // The best of three sources counts: the role already held, what the case offers openly and
      // what the token in the link gives. None of them means no access.
      const most = highest([held?.role, openRole(item), roleOfToken(state, item, body.et)]);
      if (!most || item.status === 'DEL')
        throw notAllowed(body.et ? 'This link is no longer valid.' : 'You do not have access to this case.');
      const asked = oneOf(ROLES, body.membership_role ?? held?.role ?? 'S', 'role');
      // The lower of the two wins: asking for 'CR' with a link worth 'COL' gives 'COL', asking for
      // 'S' gives 'S'.
      const role = rankOf(asked) < rankOf(most) ? asked : most;
      // Joining again never lowers a role: a 'COL' who asks for 'S' stays 'COL'. A membership that
      // is not the caller's own is left alone, and they get one of their own below.
      if (held && isOwn(held, me))
        changeMember(service, item, held, { status: 'A', role: highest([held.role, role]) });
      return membershipRecord(item, addMember(service, item, me.isrl, role), me);
    },
  ),
  get(
    '/apps/user/api/v1/member-dicts-for-item-isrls/',
    { query: { ...FIELDS, item_isrls: 'texts' } },
    ({ state, me, query }) =>
      Object.fromEntries(
        query.item_isrls.map((isrl) => [
          isrl,
          caseFor(state, me, isrl).members.flatMap(
            (member) => agentOf(state, me, member, query.include_fields) ?? [],
          ),
        ]),
      ),
  ),
];
