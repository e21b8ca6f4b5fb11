import type { DateTime } from '@/base/dateTime';
import { type Feed, FeedUpdateMode } from '@/models/feed';
import type { FeedItem } from '@/models/feedItem';

type Entries = readonly FeedItem[];

// Stored entries have lost their milliseconds.
const secondOf = (time?: DateTime | null) => (time ? Math.floor(Number(time) / 1000) : undefined);

/** The first entry of each id. */
const byId = (entries: Entries) => new Map([...entries].reverse().map((entry) => [entry.id, entry]));

const absentFrom = (others: Entries, entries: Entries) => {
  const ids = new Set(others.map(({ id }) => id));
  return entries.filter(({ id }) => !ids.has(id));
};

/** An entry that takes the place of another stays the same row. */
const inPlaceOf = (held: FeedItem | undefined, entry: FeedItem): FeedItem =>
  held ? { ...entry, clientGeneratedUuid: held.clientGeneratedUuid } : entry;

const overlapKey = ({ id, date }: FeedItem) => `${typeof id}:${id}:${secondOf(date)}`;

/** Without an entry in common nobody knows what lies between the page and what is held. */
const overlap = (held?: Entries, page?: Entries) => {
  if (!held || !page) return true;
  const keys = new Set(held.map(overlapKey));
  return page.some((entry) => keys.has(overlapKey(entry)));
};

const isOlder = (entry: FeedItem, than: FeedItem) => Number(entry.date) < Number(than.date);

/** What the page leaves out, such as a case that has just been read, keeps its place if the list goes by time. */
const merge = (held: Entries, page: Entries) => {
  const namesakes = byId(held);
  const entries = page.map((entry) => inPlaceOf(namesakes.get(entry.id), entry));
  const goesByTime = !page.some((entry, index) => index > 0 && isOlder(page[index - 1] as FeedItem, entry));
  for (const entry of absentFrom(page, held)) {
    const next = goesByTime ? entries.findIndex((other) => isOlder(other, entry)) : -1;
    entries.splice(next < 0 ? entries.length : next, 0, entry);
  }
  return entries;
};

const append = (held: Entries, page: Entries) => [...held, ...absentFrom(held, page)];

const isNewer = (entry: FeedItem, held: FeedItem) =>
  (secondOf(entry.updatedAt) ?? Number.NaN) > (secondOf(held.updatedAt) ?? Number.NaN);

const update = (held: Entries, page: Entries) => {
  const changed: FeedItem[] = [];
  const unchanged: FeedItem[] = [];
  for (const entry of held) {
    const newer = page.find((other) => other.id === entry.id && isNewer(other, entry));
    if (newer) changed.push(inPlaceOf(entry, newer));
    else unchanged.push(entry);
  }
  return [...absentFrom(held, page), ...changed, ...unchanged];
};

/** The feed after a page has arrived; nothing when it stays as it is. */
export const combine = (
  held: Feed | null | undefined,
  page: Feed,
  mode?: FeedUpdateMode,
): Feed | undefined => {
  if (!held) return page;
  const by = (rule: typeof merge) => ({ ...held, ...page, items: rule(held.items ?? [], page.items ?? []) });
  switch (mode) {
    case FeedUpdateMode.MERGE_OR_RESET:
      return overlap(held.items, page.items) ? by(merge) : page;
    case FeedUpdateMode.MERGE_OR_KEEP_UNCHANGED:
      return overlap(held.items, page.items) ? by(merge) : undefined;
    case FeedUpdateMode.APPEND: {
      const longer = by(append);
      // The next page begins at the number of entries held: without a new one, the same would be asked for without end.
      return longer.items.length > (held.items?.length ?? 0) ? longer : { ...longer, moreDataToLoad: false };
    }
    case FeedUpdateMode.UPDATE:
      return by(update);
    default:
      return page;
  }
};
