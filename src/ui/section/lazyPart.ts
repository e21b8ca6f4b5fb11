import { type ComponentType, lazy } from 'react';
import { sleep } from '@/runtime/sleep';

const RETRY_PAUSE = 2000;

/** A piece of the header or the tab bar, where nothing could stand in for it: it waits until its code has come. */
export const lazyPart = <Props extends object>(load: () => Promise<ComponentType<Props>>) =>
  lazy(async () => {
    for (;;) {
      const Part = await load().catch(() => undefined);
      if (Part) return { default: Part };
      await sleep(RETRY_PAUSE);
    }
  });
