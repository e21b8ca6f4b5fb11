import { createUuid } from './device/uuid';
import { STORAGE_KEYS, storage } from './storage';

/** For this long, the same wish after a lost answer counts as another try. In milliseconds, as is the next. */
const MEMORY = 10 * 60_000;
/** Whoever asked has given up by then, and was told that it failed. */
const PATIENCE = 30_000;

interface Wish {
  key: string;
  since: number;
}

/** On the device, because whoever sees a payment hang starts the app anew before trying again. */
const unanswered = () =>
  Object.entries(storage.getMap<Wish>(STORAGE_KEYS.UNANSWERED_WISHES) ?? {}).filter(
    ([, { since }]) => Date.now() - since < MEMORY,
  );

const remember = (wish: string, asked?: Wish) => {
  const others = unanswered().filter(([other]) => other !== wish);
  const wishes = asked ? [...others, [wish, asked]] : others;
  storage.setMap(STORAGE_KEYS.UNANSWERED_WISHES, Object.fromEntries(wishes));
};

/** Whether the same was asked for before, and has had no answer. */
export const wasAsked = (wish: string) => new Map(unanswered()).has(wish);

/**
 * The key by which a service knows a call that it has carried out already: browsers and phones silently send a call
 * once more when its connection closes before the answer, and people try again. Without a `wish` only the first is met.
 */
export const beginWish = (wish?: string) => {
  const now = Date.now();
  if (!wish) return { key: createUuid(), end: () => undefined };
  const key = new Map(unanswered()).get(wish)?.key ?? createUuid();
  remember(wish, { key, since: now });
  return {
    key,
    /** Call it when the answer is there. */
    end: () => {
      if (Date.now() - now < PATIENCE) remember(wish);
    },
  };
};
