import { call } from 'typed-redux-saga';
import { DEFAULT_TRANSITION_ANIMATION_DURATION } from '@/base/constants';
import { isCovered } from '@/base/device/cover';
import { hideSplash } from '@/base/device/splash';
import { captureException } from '@/base/reports';
import { sleep } from './sleep';

const HIDE_TIMEOUT = 5000;

let isHideStarted = false;
let isHidden = false;
let waiting: (() => void)[] = [];

const markHidden = () => {
  isHidden = true;
  const callbacks = waiting;
  waiting = [];
  for (const callback of callbacks) callback();
};

/** Hides the launch screen, once per process: true when it is gone, nothing when somebody else hides it. */
export const hideBootSplash = async () => {
  if (isHideStarted) return undefined;
  isHideStarted = true;
  // The first screen settles behind the launch screen. The welcome screen that covers a page has done so already.
  if (!isCovered()) await sleep(DEFAULT_TRANSITION_ANIMATION_DURATION);
  try {
    await hideSplash();
  } catch (error) {
    // Nothing may wait for ever on a launch screen that the platform cannot hide.
    captureException(error, { level: 'warning' });
  }
  markHidden();
  return true;
};

/** True when the launch screen is gone, false when the platform took too long. */
export function* hideAndWaitForBootsplashIsHidden() {
  if (isHidden) return true;
  const isInTime = yield* call(() =>
    Promise.race([hideBootSplash().then(() => true), sleep(HIDE_TIMEOUT).then(() => false)]),
  );
  if (isInTime) return true;
  captureException(new Error('Bootsplash failed to hide within timeout'), { level: 'warning' });
  markHidden();
  return false;
}

export const callbackOnBootsplashIsHidden = (callback: () => void) => {
  if (isHidden) callback();
  else waiting.push(callback);
};
