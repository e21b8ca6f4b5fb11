/*
 * Draws the strip at a card's upper edge, with whatever children it is given and, on request, a
 * line centred over them.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ImageIndicatorLine } from '@/ui/illustrations/images';
import { TestId } from '@/ui/testId';

/**
 * The margins of -7.5 above and below cancel this 15. position.ts takes off the same half, so a
 * change here also shifts the content height.
 */
export const NOTCH_CONTAINER_HEIGHT = 15;

interface Props {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  withDefaultNotch?: boolean;
}

/** What tells that a card can be dragged. Takes no room of its own. */
export const CardViewNotch = ({ children, style, withDefaultNotch = false }: Props) => (
  <View testID={TestId.NOTCH} style={[styles.notch, style]}>
    {children}
    {withDefaultNotch && <ImageIndicatorLine style={styles.line} />}
  </View>
);

const styles = StyleSheet.create({
  notch: {
    alignSelf: 'stretch',
    alignItems: 'center',
    justifyContent: 'center',
    height: NOTCH_CONTAINER_HEIGHT,
    marginVertical: -NOTCH_CONTAINER_HEIGHT / 2,
  },
  line: { position: 'absolute', width: '20%' },
});
