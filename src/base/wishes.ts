import { steadyTime } from './clock';
import { createUuid } from './device/uuid';
import { STORAGE_KEYS, storage } from './storage';

/** For this long, the same wish after a lost answer counts as another try. In milliseconds, as is the next. */
const MEMORY = 10 * 60_000;
/** Whoever asked has given up by then, and was told that it failed. */
const PATIENCE = 30_000;

interface Wish {
  key: string;
  /** When it was last asked for. */
  since: number;
  /** A later try was refused, and a service may give the same answer to whatever comes under the same key. */
  isRefused?: boolean;
}

/** What an answer proves. A refusal tells of its own try alone: an earlier one may have been carried out. */
export type Answered = 'carriedOut' | 'refused';

/** On the device, because whoever sees a payment hang starts the app anew before trying again. */
const unanswered = () =>
  new Map(
    Object.entries(storage.getMap<Wish>(STORAGE_KEYS.UNANSWERED_WISHES) ?? {}).filter(
      ([, { since }]) => steadyTime() - since < MEMORY,
    ),
  );

const remember = (wish: string, asked?: Wish) => {
  const wishes = unanswered();
  wishes.delete(wish);
  if (asked) wishes.set(wish, asked);
  storage.setMap(STORAGE_KEYS.UNANSWERED_WISHES, Object.fromEntries(wishes));
};

/** The same was asked for, and no answer has told what became of it. */
export const isInDoubt = (wish: string) => unanswered().has(wish);

/** For whoever has looked up in the service's books whether a wish was carried out. */
export const settleWish = (wish: string, wasCarriedOut: boolean) => {
  if (wasCarriedOut || unanswered().get(wish)?.isRefused) remember(wish);
};

/**
 * The key by which a service knows a call that it has carried out already: browsers and phones silently send a call
 * once more when its connection closes before the answer, and people try again. Without a `wish` only the first is met.
 */
export const beginWish = (wish?: string) => {
  const begunAt = performance.now();
  if (!wish) return { key: createUuid(), end: () => undefined };
  const earlier = unanswered().get(wish);
  const since = steadyTime();
  const asked = { key: createUuid(), ...earlier, since };
  remember(wish, asked);
  return {
    key: asked.key,
    /** Call it when the answer is there. */
    end: (answered: Answered) => {
      if (performance.now() - begunAt >= PATIENCE) return;
      // Only the answer to the last try is sure to be heard. And the user may have left.
      if (unanswered().get(wish)?.since !== since) return;
      remember(wish, earlier && answered === 'refused' ? { ...asked, isRefused: true } : undefined);
    },
  };
};
