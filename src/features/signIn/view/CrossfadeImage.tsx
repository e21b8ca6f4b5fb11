/*
 * Keeps the current picture in a lower layer and loads a changed `source` into a transparent layer
 * above it. Once loaded, the upper layer fades in, the lower one takes over the same picture, and
 * the upper one is removed when that has loaded too. Changes meanwhile are not queued: if C and
 * then D arrive while B fades in over A, D follows B.
 */
import { type ReactNode, useEffect, useState } from 'react';
import {
  Animated,
  Easing,
  Image,
  type ImageProps,
  type ImageSourcePropType,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { motionDuration, NATIVE_DRIVER } from '@/ui/motion/driver';

type Source = ImageSourcePropType | undefined;

interface Props extends Omit<ImageProps, 'source' | 'style' | 'children'> {
  source: Source;
  /** In ms. */
  duration?: number;
  easing?: (value: number) => number;
  /** The old picture fades out while the new one fades in. */
  reverseFade?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/**
 * Objects are compared by `uri`, so a new object with the same address on each render starts no
 * fade. Lists and bundled images are compared as they are.
 */
const addressOf = (source: Source) => {
  if (!source || typeof source !== 'object' || Array.isArray(source)) return source;
  return source.uri;
};

const isSame = (left: Source, right: Source) => addressOf(left) === addressOf(right);

/** Fades from one picture to the next. What changes during a fade waits, and only the latest counts. */
export const CrossfadeImage = ({
  source,
  duration = 500,
  easing = Easing.ease,
  reverseFade = false,
  style,
  children,
  ...imageProps
}: Props) => {
  const [shown, setShown] = useState(source);
  const [incoming, setIncoming] = useState<Source>();
  const [fade] = useState(() => new Animated.Value(0));

  useEffect(() => {
    // Waits while a fade is under way; clearing `incoming` runs this again with the latest
    // `source`.
    if (incoming || isSame(source, shown)) return;
    // A fade needs a picture on both sides; without one the change is immediate.
    if (shown && source) setIncoming(source);
    else setShown(source);
  }, [source, shown, incoming]);

  const fadeIn = () =>
    Animated.timing(fade, {
      toValue: 1,
      duration: motionDuration(duration),
      easing,
      useNativeDriver: NATIVE_DRIVER,
    }).start(({ finished }) => {
      // The upper layer stays for now, as the lower one has yet to load the same picture.
      if (finished) setShown(incoming);
    });

  const uncover = () => {
    // The lower picture also reports its first load, when there is nothing to remove.
    if (!incoming || !isSame(incoming, shown)) return;
    setIncoming(undefined);
    // Back to 0, so the next picture starts transparent and, with `reverseFade`, the lower layer
    // is visible again.
    fade.setValue(0);
  };

  // Turns off Android's own fade for images, which would add to this one. Props of the caller come
  // last and can override both defaults.
  const layer = { fadeDuration: 0, alt: '', ...imageProps };
  return (
    <View style={[styles.frame, style]}>
      {shown && (
        <Animated.View style={[styles.layer, reverseFade && { opacity: Animated.subtract(1, fade) }]}>
          <Image {...layer} source={shown} onLoadEnd={uncover} style={styles.picture} />
        </Animated.View>
      )}
      {incoming && (
        <Animated.View style={[styles.layer, { opacity: fade }]}>
          <Image {...layer} source={incoming} onLoadEnd={fadeIn} style={styles.picture} />
        </Animated.View>
      )}
      {children}
    </View>
  );
};

const styles = StyleSheet.create({
  frame: { overflow: 'hidden' },
  layer: StyleSheet.absoluteFill,
  picture: { width: '100%', height: '100%' },
});
