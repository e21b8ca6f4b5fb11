import { type ComponentType, lazy, useState } from 'react';
import { captureException } from '@/base/reports';
import { sleep } from '@/runtime/sleep';

/** Any screen: each one knows the parameters of its own route. */
export type ScreenComponent = ComponentType<never>;

type AnyScreen = ComponentType<Record<string, unknown>>;
type Load = () => Promise<ScreenComponent>;

interface Source {
  load: Load;
  /** Waits for the code and then draws the screen. */
  Waiting: AnyScreen;
  Loaded?: AnyScreen;
}

const PAUSES = [500, 1000, 2000, 4000];

/** A bad network loses a request now and then; only when it stays away does the failure reach the user. */
const loadPatiently = async (load: Load) => {
  for (const pause of PAUSES) {
    try {
      return await load();
    } catch (error) {
      captureException(error, { level: 'warning' });
      await sleep(pause);
    }
  }
  return load();
};

export class LoadError extends Error {
  override name = 'LoadError';
}

const renewals = new Set<() => void>();

/**
 * React remembers that a component's code has failed to come. This can't be done at the failure itself: it would
 * ask again and again, and never tell.
 */
export const forgetFailedLoads = () => {
  for (const renew of renewals) renew();
  renewals.clear();
};

const createSource = (load: Load): Source => {
  let loading: Promise<ScreenComponent> | undefined;
  const loadOnce = () => {
    loading ??= loadPatiently(load).then(
      (Screen) => {
        source.Loaded = Screen as AnyScreen;
        return Screen;
      },
      (error) => {
        loading = undefined;
        renewals.add(renew);
        throw new LoadError('The code of a screen did not come', { cause: error });
      },
    );
    return loading;
  };
  const createWaiting = () => lazy(async () => ({ default: (await loadOnce()) as AnyScreen }));
  const renew = () => {
    source.Waiting = createWaiting();
  };
  const source: Source = { load: loadOnce, Waiting: createWaiting() };
  return source;
};

const LazyScreen = ({ source, props }: { source: Source; props: Record<string, unknown> }) => {
  // Chosen once per mount. What is there already comes without a blank moment.
  const [Screen] = useState(() => source.Loaded ?? source.Waiting);
  return <Screen {...props} />;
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

/** For screens that will be wanted in a moment. */
export const loadScreens = (...screens: ScreenComponent[]) => {
  for (const screen of screens) sources.get(screen)?.load().catch(ignoreFailure);
};

/** One after the other, so that what the user does meanwhile has the network almost for itself. */
export const loadRemainingScreens = async () => {
  for (const { load } of sources.values()) await load().catch(ignoreFailure);
};
