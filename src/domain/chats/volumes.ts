import { createUuid } from '@/base/device/uuid';
import type { ChatItem } from '@/models/chatItem';
import { withUnsent } from './mergeItems';
import { isStored } from './threads';

const VOLUME_SIZE = 50;

/** A stretch of a chat's older items that is stored as one. It is the same object for as long as they are. */
export interface Volume {
  /** Tells it from every other that has stood in its place. */
  mark: string;
  items: ChatItem[];
}

const byFirstItem = new WeakMap<ChatItem, Volume>();

const remember = (volume: Volume) => {
  if (volume.items[0]) byFirstItem.set(volume.items[0], volume);
  return volume;
};

const volumeOf = (items: ChatItem[]) => {
  const known = items[0] && byFirstItem.get(items[0]);
  const isSame = known && items.every((item, place) => item === known.items[place]);
  return isSame ? known : remember({ mark: createUuid(), items });
};

/**
 * Fills as many volumes as it can, and leaves the rest loose. What the service doesn't have is always loose:
 * a volume that is lost can be loaded again.
 */
export const bind = (items: ChatItem[]) => {
  const stored = items.filter(isStored);
  const volumes = Array.from({ length: Math.floor(stored.length / VOLUME_SIZE) }, (_, place) =>
    volumeOf(stored.slice(place * VOLUME_SIZE, (place + 1) * VOLUME_SIZE)),
  );
  const lastBound = items.findLastIndex((item) => item === stored[volumes.length * VOLUME_SIZE - 1]);
  return { volumes, loose: items.filter((item, place) => place > lastBound || !isStored(item)) };
};

/** Each item once, also where the volumes were not all written at the same time. */
export const joinVolumes = (volumes: Volume[], loose: ChatItem[]) => {
  const items = [...volumes.flatMap((volume) => remember(volume).items), ...loose.filter(isStored)];
  return withUnsent([...new Map(items.map((item) => [item.clientGeneratedId, item])).values()], loose);
};
