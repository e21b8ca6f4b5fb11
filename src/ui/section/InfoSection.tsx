/*
 * Lays out an optional title and subtitle above its children, all inside a Fade. With animateIn
 * the section is first drawn at opacity 0 and set to 1 in a later frame, so that Fade has a change
 * to run; otherwise the opacity is 1 from the start. The children are mounted either way, even
 * while they can't be seen.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { motionDuration } from '@/ui/motion/driver';
import { Fade } from '@/ui/motion/Fade';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';

const FADE_DURATION = 500;

interface Props {
  title?: string;
  subtitle?: string;
  titleStyle?: StyleProp<ViewStyle>;
  /** Fades in once, when it is first drawn. */
  animateIn?: boolean;
  children?: ReactNode;
}

/** A titled section of a page. */
export const InfoSection = ({ title, subtitle, titleStyle, animateIn, children }: Props) => {
  // Reads animateIn at mount only; a later change of it has no effect.
  const [isShown, setIsShown] = useState(!animateIn);
  useEffect(() => {
    const frame = requestAnimationFrame(() => setIsShown(true));
    // A section removed before its frame comes has nothing left to show.
    return () => cancelAnimationFrame(frame);
  }, []);

  return (
    <Fade opacity={isShown ? 1 : 0} duration={motionDuration(FADE_DURATION)} style={styles.section}>
      {title || subtitle ? (
        <View style={[styles.titles, titleStyle]}>
          {title ? (
            <Text role="heading" aria-level={2} type={TextClass.p2} isBold>
              {title}
            </Text>
          ) : null}
          {subtitle ? <Text type={TextClass.p3}>{subtitle}</Text> : null}
        </View>
      ) : null}
      {children}
    </Fade>
  );
};

const styles = StyleSheet.create({
  section: { alignItems: 'stretch', marginTop: spacingScale.large },
  titles: { gap: spacingScale.tiny, marginHorizontal: spacingScale.standard, marginBottom: spacingScale[3] },
});
