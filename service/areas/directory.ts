/*
 * Looks up users, groups and machines by identifier, and lists groups, colleagues and address
 * books for the reader. Seeding must come before any route, since the handlers read the maps that
 * it creates. Group membership drives most answers: it sets `is_member`, picks the reader's own
 * groups and decides who counts as a colleague. A posted address book is stored as it was sent,
 * and its entries are matched to users only when an answer is built.
 */
import { readIsrl } from '../isrl';
import { found, malformed } from '../refusal';
import { type Area, FIELDS, get, PAGE, pageOf, post, V2 } from '../router';
import { type Group, type Machine, seedGroups, seedMachines } from '../seed/agents';
import type { Json, JsonRecord } from '../shape';
import type { State } from '../state';
import { pickFields, type User, userFor } from './users';

declare module '../state' {
  interface State {
    groups: Map<number, Group>;
    machines: Map<number, Machine>;
    /** User id → the address book that this user's devices have sent. */
    contacts: Map<number, JsonRecord[]>;
  }
}

/**
 * The collection route takes group ids and returns groups under this key. The two routes for a
 * single group spell the same number out in their paths, so all of them must change together.
 */
const GROUP_CLASS = '47';

export const isInGroup = ({ members }: Group, user: Pick<User, 'id'>) =>
  members.some((member) => member.object_id === user.id);
export const groupsOf = (state: State, user: User) =>
  [...state.groups.values()].filter((group) => isInGroup(group, user));

/**
 * `is_member` depends on the reader, so it is worked out per call on a copy and not kept in the
 * state. It is added before the fields are picked, so that callers can ask for it by name.
 */
const groupFor = (reader: User, group: Group, fields?: string[]) =>
  pickFields({ ...group, is_member: isInGroup(group, reader) }, fields);

/** Any agent by its identifier, as `reader` may see it; nothing for one that is gone. */
export function agentFor(state: State, reader: User, isrl: string, fields?: string[]): object | null {
  // The maps have numeric keys, hence `Number(id)` below. An id that is no number becomes NaN,
  // finds nothing and gives null like one that is gone.
  const { kind, id } = readIsrl(isrl);
  if (kind === 'user') {
    const user = state.users.get(Number(id));
    return user ? userFor(reader, user, fields) : null;
  }
  if (kind === 'group') {
    const group = state.groups.get(Number(id));
    return group ? groupFor(reader, group, fields) : null;
  }
  if (kind === 'machine') {
    const machine = state.machines.get(Number(id));
    return machine ? pickFields(machine, fields) : null;
  }
  // An unknown kind is an error of the request, while a missing agent of a known kind is just
  // null, which the agents route drops from its list.
  throw malformed('Malformed identifier', `"${isrl}" names no user, group or machine.`);
}

/**
 * Wrapping and flattening lets the field hold a list or a single record alike: both `[{ email: "a"
 * }]` and `{ email: "a" }` give `["a"]`.
 */
const textsIn = (contact: JsonRecord, list: string, field: string): string[] =>
  [contact[list]]
    .flat()
    .map((entry: Json | undefined) => `${(entry as JsonRecord | undefined)?.[field] ?? ''}`);

/** A contact of an address book, with the member whom it turns out to be. */
function withUser(state: State, reader: User, contact: JsonRecord) {
  // Only digits and plus signs stay, so "(555) 010-9999" becomes "5550109999" and can be compared.
  const phones = textsIn(contact, 'phone_numbers', 'phone_number').map((phone) =>
    phone.replace(/[^\d+]/g, ''),
  );
  const emails = textsIn(contact, 'emails', 'email').map((email) => email.trim().toLowerCase());
  // Comparing ends lets a number without its country code match: "5550109999" fits "+15550109999".
  // At least seven characters are required, as a fragment such as "99" would fit many people.
  const isSame = (user: User) =>
    user.phone_numbers.some(({ phone_number: own }) =>
      phones.some((phone) => phone.length > 6 && own.endsWith(phone)),
    ) || user.emails.some(({ email }) => emails.includes(email));
  // The first match in the order of the user map wins, even if a later user fits too.
  const user = [...state.users.values()].find(isSame);
  // The reader learns no number but those that they sent.
  const known = user && { ...userFor(reader, user), phone_numbers: contact.phone_numbers };
  return { ...contact, user: known ?? null };
}

/** Known colleagues: whoever shares a group with the reader, apart from the one that holds everybody. */
const colleagues = (state: State, reader: User): User[] => {
  const groups = groupsOf(state, reader).filter(({ id }) => id !== 1);
  const ids = new Set(groups.flatMap(({ members }) => members.map((member) => member.object_id)));
  // A set of ids lists a person once, however many groups are shared. The empty arrays drop the
  // reader and any id without a user.
  return [...ids].flatMap((id) => (id === reader.id ? [] : (state.users.get(id) ?? [])));
};

const CONTACTS = `${V2}/users/contacts/`;
const COLLECTION = '/apps/user/api/v1/agent-collection';

export const directory: Area = {
  seed(state) {
    state.groups = new Map(seedGroups().map((group) => [group.id, group]));
    state.machines = new Map(seedMachines().map((machine) => [machine.id, machine]));
    state.contacts = new Map();
  },
  routes: [
    get('/apps/user/api/v2/agents', { query: { agent_isrls: 'texts' } }, ({ state, me, query }) =>
      query.agent_isrls.flatMap((isrl) => agentFor(state, me, isrl) ?? []),
    ),
    get(
      `${V2}/users/collaborators/suggested`,
      { query: { item_isrl: 'text?', limit: PAGE.limit } },
      ({ state, me, query }) => {
        // People come before groups in the one list that is then paged.
        const people = colleagues(state, me).map((user) => userFor(me, user));
        const groups = groupsOf(state, me).map((group) => groupFor(me, group));
        return pageOf([...people, ...groups], { ...query, offset: 0 });
      },
    ),
    get(
      COLLECTION,
      { query: { ...FIELDS, include_pinned: 'boolean?', class_to_object_ids: 'record?' } },
      ({ state, me, query }) => {
        // Given ids choose from all groups, and without them the reader gets their own. The result
        // follows the order of the group map, not of the ids, and unknown ids are left out without
        // an error.
        const ids = query.class_to_object_ids?.[GROUP_CLASS];
        const groups = Array.isArray(ids)
          ? [...state.groups.values()].filter(({ id }) => ids.includes(id))
          : groupsOf(state, me);
        return { [GROUP_CLASS]: groups.map((group) => groupFor(me, group, query.include_fields)) };
      },
    ),
    get(`${COLLECTION}/47/{id}/`, { query: FIELDS }, ({ state, me, params, query }) =>
      groupFor(me, found(state.groups.get(Number(params.id)), 'Group'), query.include_fields),
    ),
    get(
      `${COLLECTION}/47/{id}/members`,
      {},
      ({ state, params }) => found(state.groups.get(Number(params.id)), 'Group').members,
    ),
    get(CONTACTS, { query: { in_system: 'boolean?' } }, ({ state, me, query }) => {
      const sent = (state.contacts.get(me.id) ?? []).map((contact) => withUser(state, me, contact));
      // Colleagues take the shape of a sent contact, so that both fit in one list.
      const known = colleagues(state, me).map((user) => ({
        id: user.id,
        full_name: user.full_name,
        first_name: user.first_name,
        last_name: user.last_name,
        phone_numbers: user.phone_numbers,
        emails: user.emails,
        user: { ...userFor(me, user), phone_numbers: user.phone_numbers },
      }));
      // `user` is null for a contact that matched nobody, and only a true `in_system` removes
      // those. Colleagues have a user and so stay either way.
      return [...known, ...sent].filter(({ user }) => !query.in_system || user);
    }),
    post(CONTACTS, { body: { contacts: 'records' } }, ({ state, me, body }) => {
      // This replaces the reader's whole former book; nothing is merged.
      state.contacts.set(me.id, body.contacts);
      return body.contacts.map((contact) => withUser(state, me, contact));
    }),
  ],
};
