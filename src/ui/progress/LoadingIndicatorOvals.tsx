/*
 * Plays a loading figure from tables of timed steps, all acting on one set of animated values. One
 * effect runs the cycle: fade in and turn forth, turn back, begin again. A second effect starts
 * the fade-out when the end is asked for, after which the component draws nothing and calls its
 * owner. The two share refs: one stops new cycles during the fade, the other silences end
 * callbacks after unmounting.
 */
import { useEffect, useRef, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { t } from '@/base/strings';
import { useSyncedRef } from '@/ui/hooks/refs';
import { ImageOvalInside, ImageOvalMiddle, ImageOvalOutside } from '@/ui/illustrations/images';
import { isMotionReduced, NATIVE_DRIVER } from '@/ui/motion/driver';
import { Text } from '@/ui/text/Text';
import { TEXT_BOLDNESS, TextClass } from '@/ui/text/textClasses';
import { commonStyles } from '@/ui/theme/commonStyles';

interface Props {
  text?: string;
  /** The indicator fades out once this turns true. */
  startEndAnimation?: boolean;
  onAnimationsEnd?(): void;
}

type Value =
  | 'textOpacity'
  | 'insideOpacity'
  | 'middleOpacity'
  | 'outsideOpacity'
  | 'insideTurn'
  | 'middleTurn'
  | 'outsideTurn';
/**
 * Delay and duration are in ms, counted from the start of the table's run.
 */
type Step = [value: Value, delay: number, duration: number, toValue: number];

/**
 * The ovals come in one after another but are fully visible together: 0 + 1090, 390 + 700 and 790
 * + 300 all make 1090 ms. The turns last longest, so they set the length of this half at 2900 ms.
 */
const forth: Step[] = [
  ['textOpacity', 200, 800, 1],
  ['insideOpacity', 0, 1090, 1],
  ['middleOpacity', 390, 700, 1],
  ['outsideOpacity', 790, 300, 1],
  ['insideTurn', 0, 2900, 1],
  ['middleTurn', 0, 2900, 1],
  ['outsideTurn', 0, 2900, 1],
];

/**
 * The ovals start back one by one and arrive together at 2500 ms. Opacities are left out, so they
 * stay as they are.
 */
const back: Step[] = [
  ['insideTurn', 0, 2500, 0],
  ['middleTurn', 250, 2250, 0],
  ['outsideTurn', 500, 2000, 0],
];

/**
 * Each row ends at 2500 ms, for example 1900 + 600, so nothing is still visible when the end is
 * reported.
 */
const out: Step[] = [
  ['textOpacity', 1700, 800, 0],
  ['insideOpacity', 1500, 1000, 0],
  ['middleOpacity', 1700, 800, 0],
  ['outsideOpacity', 1900, 600, 0],
];

const createValues = (): Record<Value, Animated.Value> => ({
  textOpacity: new Animated.Value(0),
  insideOpacity: new Animated.Value(0),
  middleOpacity: new Animated.Value(0),
  outsideOpacity: new Animated.Value(0),
  insideTurn: new Animated.Value(0),
  middleTurn: new Animated.Value(0),
  outsideTurn: new Animated.Value(0),
});

const isTurn = (value: Value) => value.endsWith('Turn');

const turned = (turn: Animated.Value, from: string, to: string) => ({
  transform: [{ rotate: turn.interpolate({ inputRange: [0, 1], outputRange: [from, to] }) }],
});

/** Three ovals that turn against each other around a line of text. */
export const LoadingIndicatorOvals = ({ text, startEndAnimation = false, onAnimationsEnd }: Props) => {
  const [values] = useState(createValues);
  const [isFinished, setIsFinished] = useState(false);
  // Holds the previous value of the prop. An indicator mounted with it already true does not fade;
  // the prop must first go to false and then to true.
  const wasEnding = useRef(startEndAnimation);
  const isFading = useRef(false);
  const isMounted = useRef(true);
  const latest = useSyncedRef(onAnimationsEnd);

  // Kept in state so that its identity never changes; a new function at each render would restart
  // the effects that depend on it. With reduced motion the turns are filtered out and only the
  // fades run.
  const [play] = useState(
    () => (steps: Step[], onEnd: () => void) =>
      Animated.parallel(
        steps
          .filter(([value]) => !(isTurn(value) && isMotionReduced()))
          .map(([value, delay, duration, toValue]) =>
            Animated.timing(values[value], { toValue, duration, delay, useNativeDriver: NATIVE_DRIVER }),
          ),
        // The fade-out takes over the opacities; the ovals turn on.
        { stopTogether: false },
      ).start(onEnd),
  );

  useEffect(() => {
    // Set again here because Strict Mode in development runs the cleanup and then the effect once
    // more.
    isMounted.current = true;
    // Stopping an animation also calls its end callback, so without this check the cleanup would
    // start the next half.
    const run = (steps: Step[], next: () => void) => play(steps, () => isMounted.current && next());
    const cycle = () => {
      // A new cycle would light up again what is fading out.
      if (!isFading.current) run(forth, () => !isMotionReduced() && run(back, cycle));
    };
    cycle();
    return () => {
      // Must come before the values are stopped, since their callbacks read it.
      isMounted.current = false;
      for (const value of Object.values(values)) value.stopAnimation();
    };
  }, [play, values]);

  useEffect(() => {
    const starts = startEndAnimation && !wasEnding.current;
    wasEnding.current = startEndAnimation;
    if (!starts) return;
    // Set before the fade starts, so that a cycle ending meanwhile finds it. A half that is under
    // way still runs to its end.
    isFading.current = true;
    play(out, () => {
      if (!isMounted.current) return;
      setIsFinished(true);
      latest.current?.();
    });
  }, [startEndAnimation, play, latest]);

  if (isFinished) return null;
  return (
    <Animated.View role="status" style={[commonStyles.containerNoFlex, styles.indicator]}>
      <Animated.View style={[styles.text, { opacity: values.textOpacity }]}>
        <Text type={TextClass.h6} boldness={TEXT_BOLDNESS.DEMI_BOLD} style={styles.line}>
          {`${text || t('case_submit_response')}...`}
        </Text>
      </Animated.View>
      <Animated.View
        style={[styles.oval, { opacity: values.insideOpacity }, turned(values.insideTurn, '360deg', '0deg')]}
      >
        <ImageOvalInside />
      </Animated.View>
      <Animated.View
        style={[styles.oval, { opacity: values.middleOpacity }, turned(values.middleTurn, '0deg', '360deg')]}
      >
        <ImageOvalMiddle />
      </Animated.View>
      <Animated.View
        style={[{ opacity: values.outsideOpacity }, turned(values.outsideTurn, '360deg', '0deg')]}
      >
        <ImageOvalOutside />
      </Animated.View>
    </Animated.View>
  );
};

const styles = StyleSheet.create({
  // As wide as the ovals, so that the text stays inside them.
  indicator: { alignSelf: 'center' },
  text: {
    position: 'absolute',
    height: '100%',
    width: '100%',
    alignItems: 'center',
    justifyContent: 'center',
  },
  line: { width: '60%', textAlign: 'center' },
  oval: { position: 'absolute' },
});
