/*
 * Draws the visible sheet of a card: its coloured, rounded body, the handle and companion pinned
 * to it, a coloured band at the bottom, and the scrolling content. It holds no state; position and
 * size limits come from outside. In return it reports the height its content asks for, from which
 * the owner can work out where the card should rest.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { scrollsWhenTooHigh } from '@/ui/motion/webStyles';
import { BORDER_RADIUS_LARGE } from '@/ui/theme/borders';
import { commonStyles } from '@/ui/theme/commonStyles';
import { NOTCH_CONTAINER_HEIGHT } from './CardViewNotch';

/**
 * The share of the bottom inset that is kept free below the content: an inset of 34 leaves 13.6
 * points.
 */
export const GRAB_BAR_INSET_RATIO = 0.4;

/** In points. Of the room above the content, this part belongs to what scrolls, which would cut the ring off. */
const FOCUS_RING = 2;

interface Props extends ViewProps {
  notch?: ReactNode;
  dragStrip?: ReactNode;
  companion?: ReactNode;
  color: string;
  isDark: boolean;
  maxHeight?: number;
  bottomInset?: number;
  /** The keyboard then covers the bottom inset, and the band in it. */
  isKeyboardShowing: boolean;
  /**
   * Null or absent leaves the band without a colour.
   */
  bandColor?: string | null;
  isGalleryPreview?: boolean;
  contentContainerStyle?: StyleProp<ViewStyle>;
  /** What the card would like to be, however it is stretched or dragged. */
  onNaturalHeight?(height: number): void;
}

/** What is seen of a card. */
export const CardBody = ({
  notch,
  dragStrip,
  companion,
  color,
  isDark,
  maxHeight,
  bottomInset = 0,
  isKeyboardShowing,
  bandColor,
  isGalleryPreview,
  contentContainerStyle,
  onNaturalHeight,
  children,
  style,
  ...rest
}: Props) => {
  // Without a notch, the 2 points taken off here come back as the content's own top padding, so
  // the sum stays at the standard spacing. With a notch, half its height is taken off instead.
  const paddingTop = spacingScale.standard - (notch ? NOTCH_CONTAINER_HEIGHT / 2 : FOCUS_RING);
  const paddingBottom = isKeyboardShowing ? 0 : GRAB_BAR_INSET_RATIO * bottomInset;

  // The content box may shrink but does not grow, so stretching the body leaves its measured
  // height alone. The body's paddings lie outside that box and are added back: content of 200 with
  // a bottom padding of 13.6 reports 213.6 plus the top padding.
  return (
    <View
      {...rest}
      style={[
        styles.body,
        { backgroundColor: color, maxHeight, paddingTop, paddingBottom },
        isDark ? commonStyles.promptDropShadowDarkMode : commonStyles.promptDropShadow,
        style,
      ]}
    >
      {notch}
      {dragStrip}
      {companion ? <View style={styles.companion}>{companion}</View> : null}
      {!isKeyboardShowing && (
        <View style={[styles.band, { height: bottomInset, backgroundColor: bandColor ?? undefined }]} />
      )}
      <View
        onLayout={({ nativeEvent }) =>
          onNaturalHeight?.(nativeEvent.layout.height + paddingTop + paddingBottom)
        }
        style={[
          styles.content,
          notch ? styles.contentBelowNotch : undefined,
          scrollsWhenTooHigh,
          isGalleryPreview && isKeyboardShowing && { marginBottom: bottomInset + 4 },
          contentContainerStyle,
        ]}
      >
        {children}
      </View>
    </View>
  );
};

/**
 * The companion's `bottom: '100%'` puts it above the card's top edge. Being absolute, neither it
 * nor the band takes room from the content, and the band lets touches through.
 */
const styles = StyleSheet.create({
  body: {
    flexGrow: 1,
    flexShrink: 1,
    width: '100%',
    borderTopLeftRadius: BORDER_RADIUS_LARGE,
    borderTopRightRadius: BORDER_RADIUS_LARGE,
  },
  companion: {
    position: 'absolute',
    bottom: '100%',
    right: spacingScale.standard,
    marginBottom: spacingScale.standard,
  },
  band: { pointerEvents: 'none', position: 'absolute', bottom: 0, left: 0, right: 0 },
  content: {
    flexShrink: 1,
    paddingTop: FOCUS_RING,
    paddingHorizontal: spacingScale.standard,
    paddingBottom: spacingScale.standard,
  },
  contentBelowNotch: { paddingTop: 12 },
});
