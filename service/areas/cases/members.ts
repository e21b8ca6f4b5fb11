import { isrlText, readIsrl } from '../../isrl';
import { found, malformed } from '../../refusal';
import type { Service } from '../../service';
import type { State } from '../../state';
import type { User } from '../users';
import { type Case, type Member, now, touch } from './records';
import { isOwn } from './rights';

export const DEFAULT_AI = isrlText('machine', 1);
export const ANONYMOUS = 'Anonymous';
/** Whoever has deleted their account leaves their cases and messages behind. */
const FORMER = 'Former member';
/** A reader who is no member anywhere. */
export const ANYBODY = { id: 0 };

type Traits = Partial<Pick<Member, 'status' | 'is_anonymous' | 'is_default' | 'created_at'>>;

export const memberWithIsrl = (item: Case, isrl: string) =>
  item.members.find(({ member_isrl }) => member_isrl === isrl);

/** The user, group or machine behind an identifier; one that names none is refused. */
export function readAgent(state: State, isrl: string) {
  const { kind, id } = readIsrl(isrl);
  if (kind !== 'user' && kind !== 'group' && kind !== 'machine')
    throw malformed('Malformed identifier', `"${isrl}" names no user, group or machine.`);
  const agent_id = Number(id);
  const agents = { user: state.users, group: state.groups, machine: state.machines }[kind];
  return { kind, agent_id, member_isrl: found(agents.get(agent_id), 'Member').isrl };
}

/** Without telling anybody. Whoever is a member already stays as they are. */
export function enrol(state: State, item: Case, isrl: string, role: string, traits: Traits = {}): Member {
  const agent = readAgent(state, isrl);
  const known = memberWithIsrl(item, agent.member_isrl);
  if (known) return known;
  const member: Member = {
    // Those who were removed stay in the map, so no id comes twice.
    id: state.members.size + 101,
    ...agent,
    group: agent.kind === 'group' ? state.groups.get(agent.agent_id) : undefined,
    role,
    status: 'A',
    is_anonymous: false,
    notifications_muted: false,
    is_default: false,
    created_at: now(),
    ...traits,
  };
  item.members.push(member);
  state.members.set(member.id, member);
  const cases = state.casesByMember.get(member.member_isrl) ?? new Set();
  state.casesByMember.set(member.member_isrl, cases.add(item));
  return member;
}

/** Whoever is a member already stays as they are. */
export function addMember(service: Service, item: Case, isrl: string, role: string, traits?: Traits): Member {
  const count = item.members.length;
  const member = enrol(service.state, item, isrl, role, traits);
  if (item.members.length > count) service.tell('memberAdded', { item, member });
  return member;
}

export function changeMember(service: Service, item: Case, member: Member, change: Partial<Member>) {
  const isNews = Object.entries(change).some(([field, value]) => member[field as keyof Member] !== value);
  if (!isNews) return;
  Object.assign(member, change);
  service.tell('memberChanged', { item, member });
}

export function removeMember(service: Service, item: Case, member: Member) {
  item.members = item.members.filter((other) => other !== member);
  if (member.is_anonymous) item.hidden_leavers.push(member);
  service.state.casesByMember.get(member.member_isrl)?.delete(item);
  touch(item);
  service.tell('memberRemoved', { item, member });
}

export const isHiddenFrom = (member: Member, reader: Pick<User, 'id'>) =>
  member.is_anonymous && !isOwn(member, reader);

/** Whoever is anonymous in one case is not named in another to which some of their work has moved. */
export function keepHidden(from: Case, to: Case, mover: User) {
  to.hidden_leavers = [...from.hidden_leavers, ...from.members].filter(
    (member) => isHiddenFrom(member, mover) && !memberWithIsrl(to, member.member_isrl),
  );
}

/** An anonymous member goes by a negative id, which is another one in each case. */
export const shownId = (member: Member, reader: Pick<User, 'id'>) =>
  isHiddenFrom(member, reader) ? -member.id : member.agent_id;

/** The identifier of whoever hides behind a negative id; any other comes back as it is. */
export function unmask(state: State, isrl: string): string {
  const { id } = readIsrl(isrl);
  return (typeof id === 'number' && id < 0 && state.members.get(-id)?.member_isrl) || isrl;
}

const memberOrLeaver = (item: Case, isrl: string) =>
  item.hidden_leavers.find((left) => left.member_isrl === isrl) ?? memberWithIsrl(item, isrl);

/** What `reader` is told of an agent who did something in a case. */
export function shownAs(state: State, item: Case, reader: Pick<User, 'id'>, isrl: string) {
  const member = memberOrLeaver(item, isrl);
  if (member && isHiddenFrom(member, reader)) {
    const id = shownId(member, reader);
    return { id, isrl: isrlText(member.kind, id), name: ANONYMOUS, image_url: '', is_anonymous: true };
  }
  const { kind, id } = readIsrl(isrl);
  const user = kind === 'user' ? state.users.get(Number(id)) : undefined;
  const machine = kind === 'machine' ? state.machines.get(Number(id)) : undefined;
  const group = kind === 'group' ? state.groups.get(Number(id)) : undefined;
  return {
    id: Number(id),
    isrl,
    name: (user ?? machine ?? group)?.full_name ?? (kind === 'user' ? FORMER : ''),
    image_url: user?.profile_photo?.url ?? machine?.media_url ?? group?.photo_original ?? '',
    is_anonymous: member?.is_anonymous ?? false,
  };
}

const MENTION = /<agent [^<>]*?isrl="([^"]*)"[^<>]*>[^<>]*<\/agent>/g;

/** A text, or a whole record, in which nobody is mentioned by name who hides from `reader` in the case. */
export function withMentionsFor<Value>(item: Case, reader: Pick<User, 'id'>, value: Value): Value;
export function withMentionsFor(item: Case, reader: Pick<User, 'id'>, value: unknown): unknown {
  if (typeof value === 'string')
    return value.replace(MENTION, (mention, isrl) => {
      const member = memberOrLeaver(item, isrl);
      if (!member || !isHiddenFrom(member, reader)) return mention;
      return `<agent isrl="${isrlText(member.kind, shownId(member, reader))}" ovh="">@${ANONYMOUS}</agent>`;
    });
  if (Array.isArray(value)) return value.map((entry) => withMentionsFor(item, reader, entry));
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(
    Object.entries(value).map(([name, inner]) => [name, withMentionsFor(item, reader, inner)]),
  );
}

export const creatorShownAs = (state: State, item: Case, reader: Pick<User, 'id'>) =>
  shownAs(state, item, reader, isrlText('user', item.creator_id));
