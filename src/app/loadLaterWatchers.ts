import { captureException } from '@/base/reports';
import { sleep } from '@/runtime/sleep';

const RETRY_PAUSE = 2000;

/** No case opens without them, so this never gives up. */
const load = async () => {
  for (let isFirstTry = true; ; isFirstTry = false) {
    try {
      return (await import('./laterWatchers')).laterWatchers;
    } catch (error) {
      if (isFirstTry) captureException(error, { level: 'warning' });
      await sleep(RETRY_PAUSE);
    }
  }
};

let want: () => void;

/** Their code is fetched once it is wanted. */
export const comingWatchers = new Promise<void>((resolve) => {
  want = resolve;
}).then(load);

export const wantLaterWatchers = () => want();
