/*
 * Keeps each user's inbox: what is unread, archived or deleted, and when something last happened.
 * Entries are written by `plant` for cases that are put in at the start, by the `on` handlers when
 * a message, member or solve arrives, and by the posts of the user. All of them go through
 * `change`, which replaces the entry in the `interactions` map; readers get it from
 * `interactionOf`. `seed` must come first, since it creates the map.
 */
import { isrlText } from '../isrl';
import { type Area, type Call, FIELDS, get, Nothing, post, V3 } from '../router';
import type { State } from '../state';
import { type Case, type Member, now, setStatus } from './cases/records';
import { caseFor, caseOfUuid, casesOf, hasRole, membershipOf, notAllowed } from './cases/rights';
import { titleFor } from './cases/title';
import { lastMessageOf } from './chats/records';
import { insightStatusOf } from './insights/records';
import type { User } from './users';

/** What one user has done with one case in their inbox. */
interface Interaction {
  /**
   * Stored on its own and not derived from `read_at`: marking a case as unread sets this and
   * leaves the time of the last reading.
   */
  is_unread: boolean;
  read_at: string | null;
  archived_at: string | null;
  /**
   * While this is set the case stays out of the inbox. A new message does not clear it; being
   * added as a member does.
   */
  deleted_at: string | null;
  /** When something last happened that concerns this user in particular. */
  news_at: string;
}

declare module '../state' {
  interface State {
    /** By user id and case uuid. */
    interactions: Map<string, Interaction>;
  }
}

/**
 * The id is all that the entries need, so people known only from an event or a group can be passed
 * as well.
 */
type Somebody = Pick<User, 'id'>;

/**
 * One shared value for all pairs without an entry. It must not be changed in place, which
 * `Readonly` on `interactionOf` guards. The empty `news_at` sorts before any time.
 */
const UNTOUCHED: Interaction = {
  is_unread: false,
  read_at: null,
  archived_at: null,
  deleted_at: null,
  news_at: '',
};
/** In ms: what is older has been read by the time that the service starts. */
const FRESH = 2 * 24 * 60 * 60 * 1000;

/**
 * Reading stores nothing, so the map holds only the pairs for which something has happened.
 */
export const interactionOf = (state: State, user: Somebody, item: Case): Readonly<Interaction> =>
  state.interactions.get(`${user.id} ${item.uuid}`) ?? UNTOUCHED;

function change(state: State, user: Somebody, item: Case, fields: Partial<Interaction>) {
  // Writes a new object with the given fields on top of the old ones. An entry that was read
  // earlier therefore keeps its old values.
  state.interactions.set(`${user.id} ${item.uuid}`, { ...interactionOf(state, user, item), ...fields });
}

/**
 * Membership is asked of the case itself, so an entry left in the map does not keep a case in the
 * inbox.
 */
export function isInInbox(state: State, user: User, item: Case) {
  const { archived_at, deleted_at } = interactionOf(state, user, item);
  return membershipOf(item, user) !== undefined && !archived_at && !deleted_at;
}

/** The inbox is in the order of these times. */
export const lastActivityOf = (state: State, user: Somebody, item: Case): string =>
  [
    item.updated_at,
    lastMessageOf(state, item.chat_uuid)?.created_at ?? '',
    interactionOf(state, user, item).news_at,
  ]
    .sort()
    .at(-1) ?? item.updated_at;

/**
 * An archived or deleted case is not counted, even if its entry still says unread.
 */
export const unreadCount = (state: State, user: User) =>
  casesOf(state, user).filter(
    (item) => isInInbox(state, user, item) && interactionOf(state, user, item).is_unread,
  ).length;

/**
 * A group stands for all its members, each with an entry of their own. The ids are made numbers to
 * match those of single users; a member without a group record yields nobody.
 */
function peopleOf({ kind, agent_id, group }: Member): Somebody[] {
  if (kind === 'user') return [{ id: agent_id }];
  return (group?.members ?? []).map(({ object_id }) => ({ id: Number(object_id) }));
}

const isAuthor = ({ id }: Somebody, isrl: string) => isrlText('user', id) === isrl;

/** As with mail, news bring an entry back from the archive. */
const news = (): Partial<Interaction> => ({ is_unread: true, archived_at: null, news_at: now() });
/**
 * Leaves `archived_at` and `news_at` alone, so reading neither moves an entry nor brings it back.
 */
const seen = (): Partial<Interaction> => ({ is_unread: false, read_at: now() });

const INBOX = `${V3}/interact/inbox`;
const ISRLS = { item_isrls: 'texts' } as const;

/** All or nothing: one case that is refused leaves the others as they are. */
const casesNamed = ({ state, me }: Pick<Call, 'state' | 'me'>, isrls: string[]) =>
  isrls.map((isrl) => caseFor(state, me, isrl));

/**
 * Takes cases that are already looked up, so that a refusal comes before the first write.
 */
function changeAll({ state, me }: Pick<Call, 'state' | 'me'>, items: Case[], fields: Partial<Interaction>) {
  for (const item of items) change(state, me, item, fields);
  return true;
}

export const inbox: Area = {
  seed(state) {
    state.interactions = new Map();
  },
  plant(state, _written, caseUuid) {
    const item = caseOfUuid(state, caseUuid);
    const last = lastMessageOf(state, item.chat_uuid);
    // Without a message the case itself counts as the news, with its creation time and its creator
    // as author.
    const at = last?.created_at ?? item.created_at;
    const author = last?.created_by_isrl ?? isrlText('user', item.creator_id);
    // Somebody who is a member both alone and through a group comes up twice; the second write
    // only repeats the first.
    for (const user of item.members.flatMap(peopleOf)) {
      // A message of 5 hours ago is unread for all but its author. One of 3 days ago, 72 hours
      // against the limit of 48, is read, with its own time as `read_at`.
      const is_unread = Date.now() - Date.parse(at) < FRESH && !isAuthor(user, author);
      change(state, user, item, { is_unread, read_at: is_unread ? null : at });
    }
  },
  on: {
    // For the author `seen` is spread after `news` and so overrides its `is_unread`: their entry
    // moves up and leaves the archive, but stays read. In the other order their own message would
    // show as unread.
    messagePosted({ state }, { item: message, caseUuid }) {
      const item = caseOfUuid(state, caseUuid);
      for (const user of item.members.flatMap(peopleOf))
        change(
          state,
          user,
          item,
          isAuthor(user, message.created_by_isrl) ? { ...news(), ...seen() } : news(),
        );
    },
    memberAdded({ state }, { item, member }) {
      // Whoever was not invited has come by themselves.
      const isOwnDoing = member.kind === 'user' && member.status === 'A';
      // The fields after `news()` win over it. Clearing `deleted_at` brings the case back for
      // somebody who had deleted it and is added again. The members of an added group get it as
      // unread, whatever the status.
      for (const user of peopleOf(member))
        change(state, user, item, { ...news(), deleted_at: null, is_unread: !isOwnDoing });
    },
    solveFinalized({ state }, { item, userId }) {
      // The solver's entry only moves up: it does not become unread and does not leave the
      // archive.
      change(state, { id: userId }, item, { news_at: now() });
      // A creator who solves their own case is skipped, or their own solve would be news to them.
      if (userId !== item.creator_id) change(state, { id: item.creator_id }, item, news());
    },
  },
  routes: [
    get(`${INBOX}/interaction/unread`, {}, ({ state, me }) => unreadCount(state, me)),
    get(`${INBOX}/title/`, { query: { item_isrl: 'text' } }, ({ state, me, query }) =>
      titleFor(state, caseFor(state, me, query.item_isrl), me),
    ),
    get(`${INBOX}/interaction`, { query: { item_isrl: 'text', ...FIELDS } }, ({ state, me, query }) => {
      const item = caseFor(state, me, query.item_isrl);
      const member = membershipOf(item, me);
      // A caller who may see the case but is no member has no inbox entry, and gets an empty
      // answer instead of a record of nulls.
      if (!member) return new Nothing();
      const { read_at, archived_at, deleted_at } = interactionOf(state, me, item);
      // `created_at` is the start of the membership and `updated_at` the last activity for this
      // user; neither is simply the time of the case.
      return {
        id: member.id,
        inbox_item_id: item.uuid,
        item_isrl: item.isrl,
        title: titleFor(state, item, me),
        membership_role: member.role,
        membership_status: member.status,
        membership_source: member.role === 'S' ? 'PF' : 'DI',
        insight_status: insightStatusOf(state, item.uuid, me.id) ?? null,
        created_at: member.created_at,
        updated_at: lastActivityOf(state, me, item),
        read_at,
        archived_at,
        deleted_at,
      };
    }),
    post(`${INBOX}/interaction/archive`, { body: { ...ISRLS, archive: 'boolean' } }, (call) =>
      changeAll(call, casesNamed(call, call.body.item_isrls), {
        archived_at: call.body.archive ? now() : null,
      }),
    ),
    post(
      `${INBOX}/interaction/read`,
      { body: { ...ISRLS, mark_unread: 'boolean', all: 'boolean?' } },
      (call) => {
        const { all, item_isrls, mark_unread } = call.body;
        // With `all` the listed isrls are not looked at, and archived or deleted cases are marked
        // too.
        const items = all ? casesOf(call.state, call.me) : casesNamed(call, item_isrls);
        return changeAll(call, items, mark_unread ? { is_unread: true } : seen());
      },
    ),
    post(
      `${INBOX}/interaction/delete`,
      { body: { ...ISRLS, delete: 'boolean', propagate_to_item_setting: 'boolean?' } },
      (call) => {
        const { service, me, body } = call;
        // Looked up before anything is changed, so a refused case stops the request as a whole.
        const items = casesNamed(call, body.item_isrls);
        if (body.delete && body.propagate_to_item_setting) {
          // The role is checked for every case before the first status is set, so a request that
          // mixes managed and other cases changes none.
          if (!items.every((item) => hasRole(item, me, 'M')))
            throw notAllowed('Only those who manage an item may delete it for all.');
          for (const item of items) setStatus(service, item, 'DEL');
        }
        // Concerns the caller's own entries, also after a deletion for all. With `delete` false it
        // clears the time and leaves the status of the case alone.
        return changeAll(call, items, { deleted_at: body.delete ? now() : null });
      },
    ),
  ],
};
