/*
 * Reads the filters of a feed request and decides which cases pass them. `readFilters` checks the
 * request against `FILTERS` once, and `passes` then puts each listing through the tests in
 * `TESTS`. A listing joins a case with its reader and the date chosen by the feed, so that a test
 * needs nothing else. The filters combine with "and", while the values within one list combine
 * with "or".
 */
import { type Fields, type JsonRecord, oneOf, readFields } from '../../shape';
import type { State } from '../../state';
import { withMentionsFor } from '../cases/members';
import type { Case } from '../cases/records';
import { membershipOf } from '../cases/rights';
import { redemptionOf } from '../cme';
import { interactionOf, isInInbox } from '../inbox';
import { insightStatusOf } from '../insights/records';
import { gainOf } from '../offers';
import { isRecommended } from '../recommendations';
import { matches, plainId } from '../tags';
import type { User } from '../users';

/**
 * The one list of accepted names and their kinds. The type `Filters` is derived from it, and
 * `TESTS` must follow it.
 */
const FILTERS = {
  recommended: 'boolean?',
  market: 'boolean?',
  inbox: 'boolean?',
  archived: 'boolean?',
  unread: 'boolean?',
  deleted: 'boolean?',
  my_created_cases: 'boolean?',
  my_solved_cases: 'boolean?',
  cme_redeemed: 'boolean?',
  cme_cert_generated: 'boolean?',
  insight_statuses: 'texts?',
  item_types: 'texts?',
  item_statuses: 'texts?',
  membership_roles: 'texts?',
  tags: 'texts?',
  context_isrls: 'texts?',
  search_query: 'text?',
  start_datetime: 'time?',
  end_datetime: 'time?',
  order_by: 'text?',
} as const;

export type Filters = Fields<typeof FILTERS>;

/**
 * A request without filters gives an empty record, which lets every case pass.
 */
export function readFilters(given: JsonRecord = {}): Filters {
  const filters = readFields(FILTERS, given, 'filter');
  // The result is dropped: the call only checks the value, so that sorting can rely on one of
  // these two orders.
  if (filters.order_by) oneOf(['created_at', '-created_at'], filters.order_by, 'order of a feed');
  return filters;
}

/** A case as one user's feed holds it. */
export interface Listing {
  state: State;
  reader: User;
  item: Case;
  /**
   * The time of publication or of the last activity, depending on the feed. The date filters test
   * this and not the case's `created_at`.
   */
  date: string;
}

/** To its creator a case is done with: "Created/Solved" is one choice. */
const progressOf = ({ state, reader, item }: Listing) =>
  item.creator_id === reader.id ? 'F' : insightStatusOf(state, item.uuid, reader.id);

/** "¬F" stands for everything but "F". */
const isAmong = (codes: string[], actual?: string) =>
  codes.some((code) => (code.startsWith('¬') ? code.slice(1) !== actual : code === actual));

/**
 * The test may return anything; a time, a record or a length counts as true unless it is empty, 0
 * or missing. `false` is a wish of its own and keeps the cases that fail the test.
 */
const flag = (test: (listing: Listing) => unknown) => (wanted: boolean, listing: Listing) =>
  Boolean(test(listing)) === wanted;
const ownPart = ({ state, reader, item }: Listing) => interactionOf(state, reader, item);

/** Whoever asks for the cases of a day means that of their calendar, and writes it as one in UTC. */
const onCalendar = (date: string) => {
  const time = new Date(date);
  // In a zone two hours ahead of UTC the offset is -120, so 120 minutes are added: 22:30Z on 1 May
  // becomes 00:30Z on 2 May, the day on the local calendar. `setMinutes` carries the overflow into
  // hours and days. The zone is that of the running process.
  time.setMinutes(time.getMinutes() - time.getTimezoneOffset());
  return time.toISOString();
};

type Name = Exclude<keyof Filters, 'order_by'>;

/**
 * The mapped type demands a test for each name but `order_by`, so a filter added to `FILTERS`
 * without one does not compile.
 */
const TESTS: { [Key in Name]: (value: NonNullable<Filters[Key]>, listing: Listing) => boolean } = {
  recommended: flag(({ state, reader, item }) => isRecommended(state, reader, item)),
  market: flag(({ state, reader, item }) => gainOf(state, reader, item)),
  inbox: flag(({ state, reader, item }) => isInInbox(state, reader, item)),
  archived: flag((listing) => ownPart(listing).archived_at && !ownPart(listing).deleted_at),
  unread: flag((listing) => ownPart(listing).is_unread),
  deleted: flag((listing) => ownPart(listing).deleted_at),
  my_created_cases: flag(({ reader, item }) => item.creator_id === reader.id),
  my_solved_cases: flag(({ reader, item }) => membershipOf(item, reader)?.role === 'S'),
  cme_redeemed: flag(({ state, reader, item }) => redemptionOf(state, reader, item)),
  cme_cert_generated: flag(
    ({ state, reader, item }) => redemptionOf(state, reader, item)?.certified_at.length,
  ),
  // A case without a status passes "¬F" and fails "F".
  insight_statuses: (codes, listing) => isAmong(codes, progressOf(listing)),
  item_types: (codes, { item }) => isAmong(codes, item.item_type),
  item_statuses: (codes, { item }) => isAmong(codes, item.status),
  membership_roles: (codes, { reader, item }) => isAmong(codes, membershipOf(item, reader)?.role),
  // One shared tag is enough, with both ids brought to the same form first.
  tags: (ids, { item }) => ids.some((id) => item.tag_ids.map(plainId).includes(plainId(id))),
  context_isrls: (isrls, { item }) => isrls.includes(item.isrl),
  // Searches the title as this reader sees it, with the mentions filled in.
  search_query: (text, { reader, item }) => matches(withMentionsFor(item, reader, item.note.title), text),
  // The start is included and the end is not, so two adjoining periods never hold the same case
  // twice.
  start_datetime: (time, { date }) => onCalendar(date) >= time,
  end_datetime: (time, { date }) => onCalendar(date) < time,
};

/**
 * `Key` ties the value to the test of the same name. Only undefined skips a test; `false` and an
 * empty list are still tested, and an empty list lets no case through.
 */
const holds = <Key extends Name>(name: Key, filters: Filters, listing: Listing) => {
  const value = filters[name];
  return value === undefined || TESTS[name](value, listing);
};

/**
 * Goes through the names of the tests rather than those in the request, so `order_by` never gets
 * here. It stops at the first test that fails.
 */
export const passes = (filters: Filters, listing: Listing) =>
  (Object.keys(TESTS) as Name[]).every((name) => holds(name, filters, listing));
