import { useEffect, useRef, useState } from 'react';
import { Animated } from 'react-native';
import { DEFAULT_TRANSITION_ANIMATION_DURATION } from '@/base/constants';
import { callbackOnBootsplashIsHidden } from '@/runtime/bootSplash';
import { sleep } from '@/runtime/sleep';
import { useSyncedRef } from '@/ui/hooks/refs';
import { useTransitionEnd } from '@/ui/hooks/useTransitionEnd';
import { motionDuration, NATIVE_DRIVER } from '@/ui/motion/driver';

export const CARD_TRANSITION_ANIMATION_DURATION = DEFAULT_TRANSITION_ANIMATION_DURATION;
/** From the start of the slide-in until a prompt may focus its input. */
export const KEYBOARD_BEGIN_ANIMATION_DELAY_DURATION = (2 / 3) * CARD_TRANSITION_ANIMATION_DURATION;

interface Options {
  /** How far down a card is out of view. */
  distance: number;
  /** It begins in view. */
  isInPlace: boolean;
  /** In ms; passes before `onStart`, and once more before the card moves. */
  delay: number;
  waitForBootsplashIsHidden: boolean;
  onShow(): void;
  /** Just before the card comes into view. */
  onStart(): void;
  onIn(): void;
  onOut(): void;
}

type Callback = () => void;

const bootSplashHidden = () => new Promise<void>((resolve) => callbackOnBootsplashIsHidden(resolve));

const useScreenEntered = () => {
  const [entered] = useState(() => {
    let settle: Callback = () => {};
    const promise = new Promise<void>((resolve) => {
      settle = resolve;
    });
    return { promise, settle };
  });
  useTransitionEnd(entered.settle);
  return entered.promise;
};

/** Brings a card into view from below, and takes it out again. */
export const useCardSlide = (options: Options) => {
  const latest = useSyncedRef(options);
  const [cardTop] = useState(() => new Animated.Value(options.isInPlace ? 0 : options.distance));
  const [isHidden, setIsHidden] = useState(!options.isInPlace);
  const [isOutOfView, setIsOutOfView] = useState(!options.isInPlace);
  const entered = useScreenEntered();
  // The latest wish wins: a card that was hidden while it still waited does not come up after all.
  const wishes = useRef(0);

  const slide = (toValue: number, duration: number, onEnd: Callback, delay = 0) =>
    Animated.timing(cardTop, {
      toValue,
      delay,
      // Without motion, too, a card is drawn before it is told to have come: until then nothing in it takes the focus.
      duration: duration && Math.max(motionDuration(duration), 1),
      useNativeDriver: NATIVE_DRIVER,
    }).start(onEnd);

  const [operations] = useState(() => {
    const comeIn = async (wish: number, callback?: Callback) => {
      if (latest.current.waitForBootsplashIsHidden) await bootSplashHidden();
      await entered;
      if (latest.current.delay > 0) await sleep(latest.current.delay);
      if (wish !== wishes.current) {
        callback?.();
        return;
      }
      // A card that is still on its way out finishes leaving first.
      cardTop.stopAnimation(() => {
        setIsOutOfView(false);
        latest.current.onStart();
        const finish = () => {
          latest.current.onIn();
          callback?.();
        };
        slide(0, CARD_TRANSITION_ANIMATION_DURATION, finish, latest.current.delay);
      });
    };

    const show = (callback?: Callback) => {
      wishes.current += 1;
      setIsHidden(false);
      latest.current.onShow();
      comeIn(wishes.current, callback);
    };

    const stand = () => {
      latest.current.onShow();
      latest.current.onStart();
      latest.current.onIn();
    };

    const hide = (callback?: Callback) => {
      wishes.current += 1;
      const wish = wishes.current;
      const { distance } = latest.current;
      cardTop.stopAnimation((now) => {
        slide(distance, now >= distance ? 0 : CARD_TRANSITION_ANIMATION_DURATION, () => {
          if (wish === wishes.current) setIsOutOfView(true);
          latest.current.onOut();
          callback?.();
        });
      });
      setIsHidden(true);
    };

    return { stand, show, hide };
  });

  useEffect(() => () => operations.hide(), [operations]);

  return { cardTop, isHidden, isOutOfView, ...operations };
};
