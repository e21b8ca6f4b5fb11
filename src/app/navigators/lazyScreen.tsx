import { type ComponentType, lazy, useState } from 'react';
import { captureException } from '@/base/reports';
import { sleep } from '@/runtime/sleep';

/** Any screen: each one knows the parameters of its own route. */
export type ScreenComponent = ComponentType<never>;

type AnyProps = Record<string, unknown>;
type Load = () => Promise<ScreenComponent>;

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

const waiting: Load[] = [];

/** A screen whose code comes when it is first shown, or in a quiet moment before. */
export const lazyScreen = (load: Load): ScreenComponent => {
  let Loaded: ComponentType<AnyProps> | undefined;
  let loading: Promise<ScreenComponent> | undefined;
  const loadOnce = () => {
    loading ??= loadPatiently(load).then(
      (Screen) => {
        Loaded = Screen as ComponentType<AnyProps>;
        return Screen;
      },
      (error) => {
        loading = undefined;
        throw error;
      },
    );
    return loading;
  };
  waiting.push(loadOnce);
  const Lazy = lazy(async () => ({ default: (await loadOnce()) as ComponentType<AnyProps> }));
  return (props: AnyProps) => {
    // Chosen once per mount. What is there already comes without a blank moment.
    const [Screen] = useState(() => Loaded ?? Lazy);
    return <Screen {...props} />;
  };
};

/** Fetches one screen after the other, so that a tap need not wait for the network. */
export const loadRemainingScreens = async () => {
  for (let load = waiting.shift(); load; load = waiting.shift()) {
    try {
      await load();
    } catch {
      // Reported already, and asked for again when somebody opens the screen.
    }
  }
};
