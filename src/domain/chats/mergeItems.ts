import { DateTime } from '@/base/dateTime';
import { type ChatItem, ChatItemStatus, isUnderWay } from '@/models/chatItem';
import { CLIENT_ONLY_FIELDS_SET, PUSH_NOTIF_UPDATE_EXCLUDE_FIELDS_SET } from '@/models/chatItemFields';
import { isStored, isThread, settleThreads } from './threads';

const isNewUnderWay = (item: ChatItem) => isUnderWay(item) && !isStored(item) && !isThread(item);

/**
 * What is on its way stands behind all that was there when it was written. Going by the device's clock, it would
 * change places with what the service has just confirmed, and given it the service's time.
 */
const inWrittenOrder = (items: ChatItem[]): ChatItem[] => {
  if (!items.some(isNewUnderWay)) return items;
  let latest = 0;
  return items.map((item) => {
    const { createdAt, editedAt } = item;
    const isLate = isNewUnderWay(item) && Number(createdAt ?? 0) <= latest;
    if (!isThread(item))
      latest = Math.max(latest + (isLate ? 1 : 0), Number(createdAt ?? 0), Number(editedAt ?? 0));
    return isLate ? { ...item, createdAt: new DateTime(latest) } : item;
  });
};

/** Confirmed, an item gets the service's time. What was written after it, and is still unsent, stays behind it. */
const behindConfirmed = (held: ChatItem[], copies: ChatItem[]): ChatItem[] => {
  const isUnsent = (item: ChatItem) => !isStored(item) && !isThread(item);
  const unsent = held.filter(isUnsent);
  if (unsent.length < 2) return held;
  const times = new Map(copies.filter(isStored).map((copy) => [copy.clientGeneratedId, copy.createdAt]));
  if (!unsent.some(({ clientGeneratedId }) => times.has(clientGeneratedId))) return held;
  let latest = 0;
  return held.map((item) => {
    if (!isUnsent(item)) return item;
    const time = times.get(item.clientGeneratedId);
    if (time) latest = Math.max(latest, Number(time));
    if (time || Number(item.createdAt ?? 0) > latest) return item;
    latest += 1;
    return { ...item, createdAt: new DateTime(latest) };
  });
};

const settled = (items: ChatItem[]) => inWrittenOrder(settleThreads(items));

/** Changes made here bear the device's time, which may be ahead. What only the service can tell counts all the same. */
const bringsNews = (held: ChatItem, copy: ChatItem) =>
  (isStored(copy) && !isStored(held)) ||
  ((held.parentId ?? 0) < 0 && (copy.parentId ?? 0) > 0) ||
  Number(copy.editedAt ?? 0) > Number(held.editedAt ?? 0) ||
  Boolean(copy.archivedAt && !held.archivedAt) ||
  Boolean(copy.deletedAt && !held.deletedAt);

const isFresh = (held: ChatItem, copy: ChatItem) => {
  if (!held.updatedAt) return true;
  if (copy.fromPushNotification) return Boolean(copy.updatedAt && held.updatedAt < copy.updatedAt);
  return Boolean(copy.updatedAt && held.updatedAt <= copy.updatedAt) || bringsNews(held, copy);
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
  // An edit that failed stays on show, so it must not come to look saved.
  if (!fresh && copy.updatedAt && held.status === ChatItemStatus.FAILED) {
    item.status = held.status;
  }
  item.updatedLastInReducer = new DateTime();
  return item;
};

/** Unknown items are left out. Gives the same list when none was known. */
export const updateEach = (before: ChatItem[], copies: ChatItem[]): ChatItem[] => {
  const held = behindConfirmed(before, copies);
  let items = held;
  for (const copy of copies) {
    const place = held.findIndex(
      ({ id, clientGeneratedId }) =>
        (isStored(copy) && id === copy.id) ||
        (Boolean(clientGeneratedId) && clientGeneratedId === copy.clientGeneratedId),
    );
    const item = items[place];
    if (!item) continue;
    if (items === held) items = [...held];
    items[place] = merged(item, copy);
  }
  return items === held ? held : settled(items);
};

export const appendOrUpdate = (held: ChatItem[], copies: ChatItem[]) => {
  const wanted = new Set(copies.flatMap(({ id, clientGeneratedId }) => [id, clientGeneratedId]));
  const places = new Map<ChatItem['id' | 'clientGeneratedId'], number>();
  held.forEach(({ id = -1, clientGeneratedId }, place) => {
    if (id >= 0 && wanted.has(id)) places.set(id, place);
    if (clientGeneratedId && wanted.has(clientGeneratedId)) places.set(clientGeneratedId, place);
  });

  const items = [...behindConfirmed(held, copies)];
  for (const copy of copies) {
    const place = places.get(copy.id) ?? places.get(copy.clientGeneratedId) ?? -1;
    const item = items[place];
    if (item) items[place] = merged(item, copy);
    else items.push(copy);
  }
  return { items: settled(items), appended: items.length - held.length };
};

export const byCreation = (items: readonly ChatItem[] = []) =>
  [...items].sort((a, b) => Number(a.createdAt ?? 0) - Number(b.createdAt ?? 0));

/** A load replaces what the service has, but not what still has to get there. */
export const withUnsent = (loaded: ChatItem[], held: ChatItem[]) => {
  const arrived = new Set(loaded.map(({ clientGeneratedId }) => clientGeneratedId));
  const unsent = behindConfirmed(held, loaded).filter(
    (item) => !isStored(item) && !item.deletedAt && !arrived.has(item.clientGeneratedId),
  );
  const failedEdits = held.filter((item) => isStored(item) && item.status === ChatItemStatus.FAILED);
  const items = [...loaded];
  // Back in their places: what was written later may have arrived before.
  for (const item of unsent) {
    const next = items.findIndex((one) => Number(one.createdAt ?? 0) > Number(item.createdAt ?? 0));
    items.splice(next < 0 ? items.length : next, 0, item);
  }
  for (const edit of failedEdits) {
    const place = items.findIndex(({ id }) => id === edit.id);
    const copy = items[place];
    if (copy) items[place] = merged(edit, copy);
    else items.push(edit);
  }
  return settled(items);
};
