/*
 * Answers feed requests and keeps, for each user and case, when the user read, archived or deleted
 * it. A feed request runs through `feed`, which turns the named filters into functions, narrows
 * and sorts the cases, cuts a page and shapes each case with `feedItem`. The inbox posts go
 * through `change`, which writes to the same `interactions` map that the filters and unread counts
 * read. `seed` has to put that map in place before a route is called, since nothing else creates
 * it.
 */
import { readIsrlOf } from '../isrl';
import { found } from '../refusal';
import { type Area, type Call, get, PAGE, pageOf, post, V3 } from '../router';
import type { Json } from '../shape';
import type { State } from '../state';
import { textOf } from './cases/notes';
import type { Case } from './cases/records';
import { caseFor, maySee, membershipOf } from './cases/rights';
import { agentFor } from './directory';
import { instructionFor } from './links';
import { matches, plainId } from './tags';
import { type User, userFor } from './users';

interface Interaction {
  /**
   * Null until the user marks the case as read, and null again after `mark_unread`. It is compared
   * with the case's `updated_at`, so a later update makes the case unread without a write here.
   */
  read_at: string | null;
  /**
   * Only null or a time; the time itself is not compared, just whether there is one.
   */
  archived_at: string | null;
  deleted_at: string | null;
}

declare module '../state' {
  interface State {
    /** User id and case uuid → what the user did with the case in the inbox. */
    interactions: Map<string, Interaction>;
  }
}

/**
 * Hands out the stored object itself, and stores a blank one first if there is none. `change`
 * relies on this: it assigns to the returned object and does not write to the map again.
 */
const interactionOf = (state: State, user: User, item: Case): Interaction => {
  const key = `${user.id}:${item.uuid}`;
  const interaction = state.interactions.get(key) ?? { read_at: null, archived_at: null, deleted_at: null };
  state.interactions.set(key, interaction);
  return interaction;
};

/**
 * A case that was never read counts as '', which sorts before any time. Read at 10:00 and updated
 * at 10:05 is unread; equal times count as read. The texts compare as times only while both are in
 * the same ISO form.
 */
const isUnread = (state: State, user: User, item: Case) =>
  (interactionOf(state, user, item).read_at ?? '') < item.updated_at;

/**
 * Three conditions together: the user is a member, and has neither archived nor deleted the case.
 * A case that is merely visible to the user is not in the inbox.
 */
const isInInbox = (state: State, user: User, item: Case) => {
  const { archived_at, deleted_at } = interactionOf(state, user, item);
  return membershipOf(item, user) !== undefined && !archived_at && !deleted_at;
};

/**
 * Derived from the role alone: 'F' for a member with role 'S', null for other members and for
 * those who are no member.
 */
const insightStatus = (_state: State, item: Case, user: User) =>
  membershipOf(item, user)?.role === 'S' ? 'F' : null;

/**
 * The wanted values are alternatives, so one match is enough. For an actual "F", ["¬F", "S"] fails
 * on both counts; for a missing value "¬F" passes. A value that is not a list matches nothing.
 */
const oneOf = (value: Json, actual: string | null | undefined) =>
  Array.isArray(value) &&
  // "¬F" asks for everything but "F".
  value.some((wanted) => (`${wanted}`.startsWith('¬') ? `${wanted}`.slice(1) !== actual : wanted === actual));

type Filter = (item: Case, value: Json, user: User, state: State) => boolean;
/**
 * Turns a yes-or-no test into a filter that works both ways: `archived: true` keeps the archived
 * cases, `archived: false` the others. Anything but a real `true`, the text "true" included,
 * counts as false.
 */
const flag =
  (test: (item: Case, user: User, state: State) => boolean): Filter =>
  (item, value, user, state) =>
    test(item, user, state) === (value === true);

/**
 * The keys are the names that a client may send in `feed_filters`. The user passed in is always
 * the caller, also in the feed of another user, so `unread` and `inbox` speak of the caller's own
 * marks.
 */
const FILTERS: Record<string, Filter> = {
  archived: flag((item, user, state) => interactionOf(state, user, item).archived_at !== null),
  deleted: flag((item, user, state) => interactionOf(state, user, item).deleted_at !== null),
  inbox: flag((item, user, state) => isInInbox(state, user, item)),
  unread: flag((item, user, state) => isUnread(state, user, item)),
  recommended: flag((item, user) => !membershipOf(item, user)),
  market: flag((item, user) => item.item_type === 'CC' && !membershipOf(item, user)),
  my_created_cases: flag((item, user) => item.creator_id === user.id),
  my_solved_cases: flag(
    (item, user, state) => insightStatus(state, item, user) === 'F' && item.creator_id !== user.id,
  ),
  context_isrls: (item, value) => oneOf(value, item.isrl),
  item_types: (item, value) => oneOf(value, item.item_type),
  insight_statuses: (item, value, user, state) => oneOf(value, insightStatus(state, item, user)),
  membership_roles: (item, value, user) => oneOf(value, membershipOf(item, user)?.role),
  // Takes a single id as well as a list, and one shared tag is enough. Both sides go through
  // `plainId`, so that they are compared in the same form.
  tags: (item, value) => {
    const wanted = [value].flat().map((id) => plainId(`${id}`));
    return item.tag_ids.some((id) => wanted.includes(plainId(id)));
  },
  search_query: (item, value) => matches(`${item.note.title} ${textOf(item.note)}`, `${value}`),
  // Both ends are inclusive and compared as text, so the bounds must be written in the same form
  // as `created_at`.
  start_datetime: (item, value) => item.created_at >= `${value}`,
  end_datetime: (item, value) => item.created_at <= `${value}`,
};

const FEED_QUERY = {
  feed_filters: 'record?',
  exclude_fields: 'texts?',
  ...PAGE,
} as const;

function feedItem(state: State, reader: User, item: Case, excluded: string[]) {
  // An agent for whom `agentFor` gives nothing is dropped by the empty list, so this can be
  // shorter than the case's own member list.
  const members = item.members.flatMap(({ member_isrl }) => agentFor(state, reader, member_isrl) ?? []);
  const creator = state.users.get(item.creator_id);
  return {
    id: item.uuid,
    item_isrl: item.isrl,
    item_type: item.item_type,
    item_status: item.status,
    insight_status: insightStatus(state, item, reader),
    membership_role: membershipOf(item, reader)?.role ?? null,
    date: item.updated_at,
    created_at: item.created_at,
    updated_at: item.updated_at,
    num_machines: 1,
    title_text: item.note.title,
    body_text: textOf(item.note),
    instruction_message: instructionFor(item),
    creator: creator ? userFor(reader, creator) : null,
    is_creator_anonymous: false,
    media: [],
    unread_count: isUnread(state, reader, item) ? 1 : 0,
    is_unread: isUnread(state, reader, item),
    ...(!excluded.includes('participants') && { members, collaborators: members }),
    ...(!excluded.includes('tags') && { tags: state.tags.filter(({ id }) => item.tag_ids.includes(id)) }),
  };
}

/** The cases that the caller may see; with `member`, those in which that user takes part. */
function feed(
  { state, me, query }: Pick<Call<string, typeof FEED_QUERY>, 'state' | 'me' | 'query'>,
  member?: User,
) {
  // The order is taken out first, because what remains is looked up by name in `FILTERS`, where
  // `order_by` has no entry.
  const { order_by = '-created_at', ...filters } = query.feed_filters ?? {};
  // The names are resolved once, before any case is looked at, so an unknown name is dealt with
  // even if there are no cases. `Object.hasOwn` keeps inherited names such as "toString" from
  // being taken for filters.
  const wanted = Object.entries(filters).map(
    ([name, value]) =>
      [found(Object.hasOwn(FILTERS, name) ? FILTERS[name] : null, `Filter "${name}"`), value] as const,
  );
  // Visibility is judged for the caller and membership for `member`, so another user's feed holds
  // only what the caller may see too. Any order other than 'created_at' sorts the newest first.
  const all = [...state.cases.values()]
    .filter((item) => maySee(item, me) && (!member || membershipOf(item, member)))
    .filter((item) => wanted.every(([filter, value]) => filter(item, value, me, state)))
    .sort((a, b) => (order_by === 'created_at' ? 1 : -1) * a.created_at.localeCompare(b.created_at));
  // The page is cut after filtering and sorting. There is more to load as long as the last case
  // shown is not the last of all; an empty page reports no more.
  const shown = pageOf(all, query);
  return {
    items: shown.map((item) => feedItem(state, me, item, query.exclude_fields ?? [])),
    more_data_to_load: shown.length > 0 && shown.at(-1) !== all.at(-1),
    num_unread: unreadCount(state, me),
  };
}

/**
 * Goes over the whole inbox, so the `num_unread` of a feed does not depend on its filters or page.
 */
const unreadCount = (state: State, user: User): number =>
  [...state.cases.values()].filter((item) => isInInbox(state, user, item) && isUnread(state, user, item))
    .length;

const INBOX = `${V3}/interact/inbox`;
const ISRLS = { item_isrls: 'texts' } as const;
const now = () => new Date().toISOString();

/**
 * Only the given fields are overwritten: archiving a case leaves its `read_at` as it was. Each
 * case is looked up through `caseFor` with the caller.
 */
const change = ({ state, me }: Pick<Call, 'state' | 'me'>, isrls: string[], fields: Partial<Interaction>) => {
  for (const isrl of isrls) Object.assign(interactionOf(state, me, caseFor(state, me, isrl)), fields);
  return true;
};

export const feeds: Area = {
  seed(state) {
    state.interactions = new Map();
  },
  routes: [
    get(`${V3}/data/visualizations/project/feed`, { query: FEED_QUERY }, (call) => feed(call)),
    get(`${V3}/data/visualizations/users/{id}/feed`, { query: FEED_QUERY }, (call) => {
      // The id -1 stands for the caller. A text that is no number becomes NaN, which finds no
      // user.
      const id = Number(call.params.id);
      return feed(call, id === -1 ? call.me : found(call.state.users.get(id), 'User'));
    }),
    get(`${INBOX}/interaction/unread`, {}, ({ state, me }) => unreadCount(state, me)),
    get(
      `${INBOX}/title/`,
      { query: { item_isrl: 'text' } },
      ({ state, me, query }) => caseFor(state, me, query.item_isrl).note.title,
    ),
    get(
      `${INBOX}/interaction`,
      { query: { item_isrl: 'text', include_fields: 'texts?', expand_fields: 'texts?' } },
      ({ state, me, query }) => {
        const item = found(state.cases.get(`${readIsrlOf('case', query.item_isrl)}`), 'Case');
        const membership = membershipOf(item, me);
        // The three times of the interaction are spread in last; a reader without a membership
        // gets null for role and status.
        return {
          item_isrl: item.isrl,
          title: item.note.title,
          membership_role: membership?.role ?? null,
          membership_status: membership?.status ?? null,
          insight_status: insightStatus(state, item, me),
          created_at: item.created_at,
          updated_at: item.updated_at,
          ...interactionOf(state, me, item),
        };
      },
    ),
    post(`${INBOX}/interaction/archive`, { body: { ...ISRLS, archive: 'boolean' } }, (call) =>
      change(call, call.body.item_isrls, { archived_at: call.body.archive ? now() : null }),
    ),
    post(
      `${INBOX}/interaction/read`,
      { body: { ...ISRLS, mark_unread: 'boolean', all: 'boolean?' } },
      (call) => change(call, call.body.item_isrls, { read_at: call.body.mark_unread ? null : now() }),
    ),
    post(
      `${INBOX}/interaction/delete`,
      { body: { ...ISRLS, delete: 'boolean', propagate_to_item_setting: 'boolean?' } },
      (call) => change(call, call.body.item_isrls, { deleted_at: call.body.delete ? now() : null }),
    ),
  ],
};
