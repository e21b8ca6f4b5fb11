import { DateTime } from '@/base/dateTime';
import type { ChatItem } from '@/models/chatItem';
import { CLIENT_ONLY_FIELDS_SET, PUSH_NOTIF_UPDATE_EXCLUDE_FIELDS_SET } from '@/models/chatItemFields';
import { isStored } from './threads';

/** By the service's times alone. What it has yet to store has none. */
const isFresh = (held: ChatItem, { updatedAt, fromPushNotification }: ChatItem) => {
  if (!held.updatedAt || !isStored(held)) return true;
  if (!updatedAt) return false;
  return fromPushNotification ? held.updatedAt < updatedAt : held.updatedAt <= updatedAt;
};

/** Worked out from fields of the service's, with which they have to agree. */
const DERIVED: ReadonlySet<string> = new Set(['contentType', 'mediaItems', 'processedInstMsgData']);

/** The held item with what it may take from another copy of itself. */
const merged = (held: ChatItem, copy: ChatItem): ChatItem => {
  const isPushed = Boolean(copy.fromPushNotification);
  const fresh = isFresh(held, copy);
  const isTaken = (field: string) =>
    CLIENT_ONLY_FIELDS_SET.has(field) || field === 'failure'
      ? !isPushed && (fresh || !DERIVED.has(field))
      : fresh && !(isPushed && PUSH_NOTIF_UPDATE_EXCLUDE_FIELDS_SET.has(field));

  const item: ChatItem & Record<string, unknown> = { ...held };
  if (fresh) item.fromPushNotification = isPushed;
  for (const [field, value] of Object.entries(copy)) {
    if (value !== undefined && isTaken(field)) item[field] = value;
  }
  item.updatedLastInReducer = new DateTime();
  return item;
};

/** Unknown items are appended, or else left out. Gives the same list where there was nothing to do. */
export const withCopies = (held: ChatItem[], copies: ChatItem[], appends: boolean): ChatItem[] => {
  const wanted = new Set(copies.flatMap(({ id, clientGeneratedId }) => [id, clientGeneratedId]));
  const places = new Map<ChatItem['id' | 'clientGeneratedId'], number>();
  held.forEach(({ id = -1, clientGeneratedId }, place) => {
    if (id >= 0 && wanted.has(id)) places.set(id, place);
    if (clientGeneratedId && wanted.has(clientGeneratedId)) places.set(clientGeneratedId, place);
  });
  if (places.size === 0 && !(appends && copies.length > 0)) return held;

  const items = [...held];
  for (const copy of copies) {
    const place = places.get(copy.id) ?? places.get(copy.clientGeneratedId) ?? -1;
    const item = items[place];
    if (item) items[place] = merged(item, copy);
    else if (appends) items.push(copy);
  }
  return items;
};

export const byCreation = (items: readonly ChatItem[] = []) =>
  [...items].sort((a, b) => Number(a.createdAt ?? 0) - Number(b.createdAt ?? 0));

/** What the service doesn't have yet stays behind whatever it stood behind. */
export const withUnsent = (stored: readonly ChatItem[], held: readonly ChatItem[]): ChatItem[] => {
  if (held.every(isStored)) return [...stored];
  const arrived = new Set(stored.map(({ clientGeneratedId }) => clientGeneratedId));
  const followers = new Map<ChatItem['clientGeneratedId'], ChatItem[]>();
  let before: ChatItem['clientGeneratedId'];
  for (const item of held) {
    if (arrived.has(item.clientGeneratedId)) before = item.clientGeneratedId;
    else if (!isStored(item)) followers.set(before, [...(followers.get(before) ?? []), item]);
  }
  const followersOf = (id: ChatItem['clientGeneratedId']) => followers.get(id) ?? [];
  return [
    ...followersOf(undefined),
    ...stored.flatMap((item) => [item, ...followersOf(item.clientGeneratedId)]),
  ];
};
