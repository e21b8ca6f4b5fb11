import { serviceTime } from './clock';
import { createUuid } from './device/uuid';
import { STORAGE_KEYS, storage } from './storage';

/** For this long, the same wish after a lost answer counts as another try. In milliseconds, as is the next. */
const MEMORY = 10 * 60_000;
/** Whoever asked has given up by then, and was told that it failed. */
const PATIENCE = 30_000;
/** By how much the services' time may have been missed right after the start, on a slow line. */
const CLOCK_ERROR = 5000;

interface Wish {
  key: string;
  /** When it was first asked for, or a little earlier. */
  first: number;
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
      ([, { since }]) => serviceTime() - since < MEMORY,
    ),
  );

const remember = (wish: string, asked?: Wish) => {
  const wishes = unanswered();
  wishes.delete(wish);
  if (asked) wishes.set(wish, asked);
  storage.setMap(STORAGE_KEYS.UNANSWERED_WISHES, Object.fromEntries(wishes));
};

/** By the services' clock. What stands in their books by then is no later wish, however equal. */
let lastCarriedOut = 0;

/** Since when the same is asked for without an answer that tells what became of it. In ms since 1970, by the services' clock. */
export const askedSince = (wish: string) => unanswered().get(wish)?.first;

/** For whoever has looked up in the service's books whether a wish was carried out. */
export const settleWish = (wish: string, wasCarriedOut: boolean) => {
  if (wasCarriedOut) lastCarriedOut = serviceTime();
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
  const since = serviceTime();
  // Early enough for a clock that was missed, and still after an equal wish that was carried out just before.
  const first = Math.max(since - CLOCK_ERROR, (since + lastCarriedOut) / 2);
  const asked = { key: createUuid(), first, ...earlier, since };
  remember(wish, asked);
  return {
    key: asked.key,
    /** Call it when the answer is there. */
    end: (answered: Answered) => {
      // The answer may have told that the device's clock was set.
      if (performance.now() - begunAt >= PATIENCE) return;
      if (answered === 'carriedOut') lastCarriedOut = serviceTime();
      // Only the answer to the last try is sure to be heard. And the user may have left.
      if (unanswered().get(wish)?.since !== since) return;
      remember(wish, earlier && answered === 'refused' ? { ...asked, isRefused: true } : undefined);
    },
  };
};
