import { createUuid } from './device/uuid';

/** For this long, the same wish after a lost answer counts as another try. In milliseconds, as is the next. */
const MEMORY = 10 * 60_000;
/** Whoever asked has given up by then, and was told that it failed. */
const PATIENCE = 30_000;

interface Wish {
  key: string;
  since: number;
}

const unanswered = new Map<string, Wish>();

/**
 * The key by which a service knows a call that it has carried out already: browsers and phones silently send a call
 * once more when its connection closes before the answer, and people try again. Without a `wish` only the first is met.
 */
export const beginWish = (wish?: string) => {
  const now = Date.now();
  if (!wish) return { key: createUuid(), end: () => undefined };
  const known = unanswered.get(wish);
  const { key } = known && now - known.since < MEMORY ? known : { key: createUuid() };
  unanswered.set(wish, { key, since: now });
  return {
    key,
    /** Call it when the answer is there. */
    end: () => {
      if (Date.now() - now < PATIENCE) unanswered.delete(wish);
    },
  };
};
