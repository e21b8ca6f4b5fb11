/*
 * Stacks up to two pictures: the shown one below and, during a change, the incoming one above it.
 * A new source becomes incoming, the end of its loading starts the fade, a timer then copies it
 * into shown, and the lower picture's load end takes the upper one away. Until then the source is
 * not looked at again, which is how those in between are skipped.
 */
import { type ReactNode, useEffect, useState } from 'react';
import {
  Image,
  type ImageProps,
  type ImageSourcePropType,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { motionDuration } from '@/ui/motion/driver';
import { Fade } from '@/ui/motion/Fade';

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

const addressOf = (source: Source) => {
  // A single object is compared by its uri, so a new object with the same uri is no change.
  // Numbers and arrays are compared as they are.
  if (!source || typeof source !== 'object' || Array.isArray(source)) return source;
  return source.uri;
};

const isSame = (left: Source, right: Source) => addressOf(left) === addressOf(right);

/** Fades from one picture to the next. What changes during a fade waits, and only the latest counts. */
export const CrossfadeImage = ({
  source,
  duration = 500,
  easing,
  reverseFade = false,
  style,
  children,
  ...imageProps
}: Props) => {
  const [shown, setShown] = useState(source);
  const [incoming, setIncoming] = useState<Source>();
  const [isFading, setIsFading] = useState(false);

  useEffect(() => {
    // Clearing incoming runs this effect again, and it then sees the latest source.
    if (incoming || isSame(source, shown)) return;
    if (shown && source) setIncoming(source);
    else setShown(source);
  }, [source, shown, incoming]);

  useEffect(() => {
    if (!isFading) return;
    // The upper picture stays for now, because the lower one still has to load what it was just
    // given.
    const timer = setTimeout(() => setShown(incoming), motionDuration(duration));
    return () => clearTimeout(timer);
  }, [isFading, incoming, duration]);

  // Each drawing may load both pictures anew, so both of them tell more than once that they are there.
  const isCovered = incoming && isSame(incoming, shown);
  const fadeIn = () => {
    if (!isCovered) setIsFading(true);
  };
  const uncover = () => {
    // The lower picture also reports its own first load, which must not end a fade that is still
    // to come or under way.
    if (!isCovered) return;
    setIncoming(undefined);
    setIsFading(false);
  };

  // Outside a fade the duration is 0, so with reverseFade the lower layer jumps from 0 back to 1
  // instead of fading in again.
  const fade = { easing, duration: isFading ? motionDuration(duration) : 0, style: styles.layer };
  const layer = { fadeDuration: 0, 'aria-hidden': true, ...imageProps };
  return (
    <View style={[styles.frame, style]}>
      {shown && (
        <Fade {...fade} opacity={isFading && reverseFade ? 0 : 1}>
          <Image {...layer} source={shown} onLoadEnd={uncover} style={styles.picture} />
        </Fade>
      )}
      {incoming && (
        <Fade {...fade} opacity={isFading ? 1 : 0}>
          <Image {...layer} source={incoming} onLoadEnd={fadeIn} style={styles.picture} />
        </Fade>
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
