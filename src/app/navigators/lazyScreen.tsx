import { type ComponentType, useEffect, useState } from 'react';
import { isOutdated } from '@/base/device/updates';
import { captureException } from '@/base/reports';
import { sleep } from '@/runtime/sleep';
import { Loading } from './Loading';

/** Any screen: each one knows the parameters of its own route. */
export type ScreenComponent = ComponentType<never>;

type AnyScreen = ComponentType<Record<string, unknown>>;
type Load = () => Promise<ScreenComponent>;

interface Source {
  load: Load;
  Loaded?: AnyScreen;
}

export class LoadError extends Error {
  override name = 'LoadError';
}

/** However often it is asked for, the code will not come to this page. */
export class OutdatedError extends LoadError {
  override name = 'OutdatedError';
}

const PAUSES = [500, 1000, 2000, 4000];

/** A bad network loses a request now and then; only when it stays away does the failure reach the user. */
const loadPatiently = async (load: Load) => {
  for (const pause of PAUSES) {
    try {
      return await load();
    } catch (error) {
      captureException(error, { level: 'warning' });
      const pausing = sleep(pause);
      // On a line that hangs the answer stays away, too, and the next try doesn't wait for it.
      const isGone = await Promise.race([isOutdated(), pausing]);
      if (isGone) throw new OutdatedError('A newer version has been deployed', { cause: error });
      await pausing;
    }
  }
  return load();
};

const createSource = (load: Load): Source => {
  let loading: Promise<ScreenComponent> | undefined;
  const source: Source = {
    load() {
      loading ??= loadPatiently(load).then(
        (Screen) => {
          source.Loaded = Screen as AnyScreen;
          return Screen;
        },
        (error) => {
          loading = undefined;
          throw error instanceof LoadError
            ? error
            : new LoadError('The code of a screen did not come', { cause: error });
        },
      );
      return loading;
    },
  };
  return source;
};

/** Not by Suspense, which keeps its fallback up for 300 ms however soon the code comes. */
const LazyScreen = ({ source, props }: { source: Source; props: Record<string, unknown> }) => {
  const [{ Screen, error }, setArrival] = useState<{ Screen?: AnyScreen; error?: LoadError }>({
    Screen: source.Loaded,
  });
  useEffect(() => {
    if (Screen) return;
    source.load().then(
      () => setArrival({ Screen: source.Loaded }),
      (error) => setArrival({ error }),
    );
  }, [source, Screen]);
  if (error) throw error;
  return Screen ? <Screen {...props} /> : <Loading />;
};

const sources = new Map<ScreenComponent, Source>();

/** A screen whose code comes when it is first shown, or in a quiet moment before unless hardly anybody opens it. */
export const lazyScreen = (load: Load, isLoadedAhead = true): ScreenComponent => {
  const source = createSource(load);
  // biome-ignore lint/correctness/noComponentHookFactories: made once for each route, never while drawing
  const Screen: AnyScreen = (props) => <LazyScreen source={source} props={props} />;
  if (isLoadedAhead) sources.set(Screen, source);
  return Screen;
};

const ignoreFailure = () => {
  // Reported already, and the code is asked for again when somebody opens the screen.
};

/** For screens that will be wanted in a moment. Gives whether they have come. */
export const loadScreens = async (...screens: ScreenComponent[]) => {
  const loading = screens.map((screen) => sources.get(screen)?.load());
  const results = await Promise.allSettled(loading);
  return results.every(({ status }) => status === 'fulfilled');
};

/** In the order in which they were made, and one after the other, so that the user's own calls hardly wait. */
export const loadRemainingScreens = async () => {
  for (const { load } of sources.values()) await load().catch(ignoreFailure);
};
