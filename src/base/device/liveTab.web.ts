// All tabs of a browser share one store. Only the one that holds the lock may use it.
import type { Departure } from './liveTab';

const NAME = 'corvana.live-tab';
/** In milliseconds. A tab that is frozen never answers. */
const PATIENCE = 2000;

/** Ends when this tab is the live one, which it stays until another one asks. */
export const becomeLiveTab = ({ handOver, leave }: Departure) =>
  new Promise<void>((begin) => {
    // Where there are no locks there is no cipher either, and so nothing kept to share.
    if (!navigator.locks) return begin();
    const channel = new BroadcastChannel(NAME);
    const waiting = new AbortController();
    let state: 'waiting' | 'live' | 'gone' = 'waiting';

    const end = () => {
      if (state === 'gone') return;
      state = 'gone';
      channel.close();
      leave();
    };

    const hold = async () => {
      clearTimeout(timer);
      state = 'live';
      begin();
      const askedAt = await new Promise<number>((resolve) => {
        channel.onmessage = ({ data }) => resolve(data);
      });
      // Who hears of it too late has lost the lock already.
      if (Date.now() - askedAt < PATIENCE) await handOver();
      end();
    };

    const request = (options: LockOptions) =>
      navigator.locks.request(NAME, options, hold).catch(() => {
        if (state === 'live') end();
        // A browser that refuses the lock refuses the store, too.
        else if (!options.signal?.aborted) {
          clearTimeout(timer);
          begin();
        }
      });

    const timer = setTimeout(() => {
      waiting.abort();
      void request({ steal: true });
    }, PATIENCE);
    void request({ signal: waiting.signal });
    channel.postMessage(Date.now());
  });
