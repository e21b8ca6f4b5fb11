import type { DateTime } from '@/base/dateTime';
import { type Feed, FeedUpdateMode } from '@/models/feed';
import type { FeedItem } from '@/models/feedItem';

type Entries = readonly FeedItem[];

const byId = (entries: Entries) => new Map(entries.map((entry) => [entry.id, entry]));

const absentFrom = (others: Entries, entries: Entries) => {
  const known = byId(others);
  return entries.filter(({ id }) => !known.has(id));
};

/** An entry that takes the place of another stays the same row. */
const inPlaceOf = (held: FeedItem | undefined, entry: FeedItem): FeedItem =>
  held ? { ...entry, clientGeneratedUuid: held.clientGeneratedUuid } : entry;

// Stored entries have lost their milliseconds.
const secondOf = (time?: DateTime | null) => (time ? Math.floor(Number(time) / 1000) : undefined);

/** A case that has come up since has another date, and no longer tells where the entries around it belong. */
const placeKey = ({ id, date }: FeedItem) => `${typeof id}:${id}:${secondOf(date)}`;

/**
 * The list from its top: what the page shows, and what is held from beyond its end. Nothing when they have no entry in
 * common, as nobody knows what lies between them.
 */
const merge = (held: Entries, page: Entries, hasMore?: boolean) => {
  const places = new Map(held.map((entry, place) => [placeKey(entry), place]));
  const last = page.findLast((entry) => places.has(placeKey(entry)));
  if (!last) return undefined;
  const beyond = hasMore ? held.slice((places.get(placeKey(last)) ?? 0) + 1) : [];
  const namesakes = byId(held);
  return [...page.map((entry) => inPlaceOf(namesakes.get(entry.id), entry)), ...absentFrom(page, beyond)];
};

/** For a list that somebody looks at: each row stays where it is, and tells what is new about its case. */
const renew = (held: Entries, page: Entries) => {
  const newer = byId(page);
  return held.map((entry) => inPlaceOf(entry, newer.get(entry.id) ?? entry));
};

/** The feed after a page has arrived. */
export const combine = (held: Feed | null | undefined, page: Feed, mode?: FeedUpdateMode): Feed => {
  const { items: entries } = held ?? {};
  const { items = [], moreDataToLoad, numUnread } = page;
  if (!entries) return page;
  switch (mode) {
    case FeedUpdateMode.MERGE_OR_RESET: {
      const merged = merge(entries, items, moreDataToLoad);
      return merged ? { ...held, ...page, items: merged } : page;
    }
    case FeedUpdateMode.APPEND:
      return { ...held, ...page, items: [...entries, ...absentFrom(entries, items)] };
    case FeedUpdateMode.MERGE_OR_KEEP_UNCHANGED:
      return { ...held, numUnread, items: renew(entries, items) };
    case FeedUpdateMode.UPDATE:
      return { ...held, numUnread, items: [...absentFrom(entries, items), ...renew(entries, items)] };
    default:
      return page;
  }
};
