/*
 * Serves four lists of cases: the public feed, the caller's inbox, the cases of a pack and those
 * of the caller's CME. Each route picks its cases and their order and hands them to the shared
 * `feed`, which dates, sorts, filters and pages them and has `entryRecord` shape what is left. The
 * filters are read in `filters.ts`, and the routes differ in source, date and talk rather than in
 * how they filter.
 */
import { malformed } from '../../refusal';
import { type Area, type Call, get, PAGE, pageOf, V3 } from '../../router';
import { readFields } from '../../shape';
import type { Case } from '../cases/records';
import { casesOf, notAllowed } from '../cases/rights';
import { CME_OF_USER, checkIsOwn } from '../cme';
import { lastActivityOf, unreadCount } from '../inbox';
import { casesOfPack, PACK, packOfIsrl } from '../packs';
import { publicCases, publishedAt, recommendationId, recommendForList } from '../recommendations';
import { entryRecord } from './entry';
import { type Filters, passes, readFilters } from './filters';

/**
 * `exclude_fields` is declared as one text, not as a list, because `readExcluded` parses it.
 */
const query = { feed_filters: 'record?', exclude_fields: 'text?', ...PAGE } as const;
const PAGE_SIZE = 10;
/** Stands for the caller, in an app that has not loaded its user yet. */
const ME = -1;

type FeedCall = Pick<Call<string, typeof query>, 'state' | 'me' | 'query'>;

/** This list travels as a JSON text. */
function readExcluded(text = '[]') {
  try {
    // The parsed value is wrapped in a record so that `readFields` can check that it is a list of
    // texts. Broken JSON and JSON of another shape, such as {"a":1}, end in the same refusal.
    return readFields({ list: 'texts' }, { list: JSON.parse(text) }, 'list').list;
  } catch {
    throw malformed('Field not understood', '"exclude_fields" must be a JSON list of texts.');
  }
}

interface Source {
  /** In the feed's own order. */
  cases: Case[];
  /**
   * Gives the date that an entry shows and that the start and end filters test. Without it
   * `publishedAt` is used.
   */
  dateOf?(item: Case): string;
  withTalk?: boolean;
}

function feed(
  call: FeedCall,
  { cases, dateOf = publishedAt, withTalk = false }: Source,
  filters = readFilters(call.query.feed_filters),
) {
  const { state, me: reader } = call;
  const { offset = 0, limit = PAGE_SIZE, exclude_fields } = call.query;
  const excluded = readExcluded(exclude_fields);
  // `map` makes a new array, so the sort below leaves the order of the source's own list alone.
  const all = cases.map((item) => ({ state, reader, item, date: dateOf(item) }));
  const direction = filters.order_by?.startsWith('-') ? -1 : 1;
  // Without `order_by` the source's order stands. With it the creation time decides, even where
  // the entries show another date.
  if (filters.order_by) all.sort((a, b) => direction * a.item.created_at.localeCompare(b.item.created_at));
  const wanted = all.filter((listing) => passes(filters, listing));
  // Filters come before paging, so a page is full while enough cases match. With 23 matches and a
  // limit of 10, offset 10 has more to load (23 > 20) and offset 20 has not (23 > 30 fails).
  return {
    items: pageOf(wanted, { offset, limit }).map((listing) => ({
      ...entryRecord(listing, excluded, withTalk),
      ...(filters.recommended && { recommendation_id: recommendationId(state, reader, listing.item) }),
    })),
    more_data_to_load: wanted.length > offset + limit,
  };
}

/** Credit stays earned, also when its case was put away. */
const whereverKept = (filters: Filters): Filters => ({ ...filters, inbox: undefined });

export const feeds: Area = {
  routes: [
    get(`${V3}/data/visualizations/project/feed`, { query }, (call) => {
      const { state, me } = call;
      // Read ahead of `feed`, because this filter also decides the source. The cases from
      // `recommendForList` still pass through the same filter afterwards.
      const { recommended } = readFilters(call.query.feed_filters);
      return feed(call, {
        cases: recommended ? recommendForList(state, me, call.query.limit) : publicCases(state),
      });
    }),

    get(`${V3}/data/visualizations/users/{id}/feed`, { query }, (call) => {
      const { state, me, params } = call;
      // Compared as numbers; a text that is no number becomes NaN, matches neither id and is
      // refused.
      if (![ME, me.id].includes(Number(params.id))) throw notAllowed('This is the inbox of somebody else.');
      const dateOf = (item: Case) => lastActivityOf(state, me, item);
      // The latest activity comes first. The sort is stable, so cases with equal times keep the
      // reversed order.
      const cases = casesOf(state, me)
        .reverse()
        .sort((a, b) => dateOf(b).localeCompare(dateOf(a)));
      // The count covers the whole inbox, whatever the filters and the page.
      return { ...feed(call, { cases, dateOf, withTalk: true }), unread_count: unreadCount(state, me) };
    }),

    get(`${PACK}/case/feed`, { query }, (call) =>
      feed(call, { cases: casesOfPack(packOfIsrl(call.state, call.params.isrl), call.me) }),
    ),

    get(`${CME_OF_USER}/case/feed`, { query }, (call) => {
      checkIsOwn(call);
      // With `inbox` undefined that test is skipped, so archived and deleted cases stay in this
      // list even if the client asks for the inbox only.
      return feed(
        call,
        { cases: casesOf(call.state, call.me) },
        whereverKept(readFilters(call.query.feed_filters)),
      );
    }),
  ],
};
