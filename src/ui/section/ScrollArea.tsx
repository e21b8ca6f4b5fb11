/*
 * Wraps a vertical ScrollView and marks, with a chevron and a style for its lower edge, that more
 * lies below. This rests on the visible height, the height of the content, and whether the last
 * scroll came near the end. The two heights alone decide on the tab stop. In a browser the
 * content's height also sets a minimum height of up to 96.
 */
import { useState } from 'react';
import { Platform, ScrollView, type ScrollViewProps, StyleSheet, View } from 'react-native';
import { useComponentHeight } from '@/ui/hooks/sizes';
import { Icon, IconType } from '@/ui/icons/Icon';
import { fadesAtBottom } from '@/ui/motion/webStyles';
import { useTheme } from '@/ui/theme/useTheme';

/** Less than this below the edge is only a margin. */
const SLACK = 8;
const SIGN_EDGE = 20;
/** In a browser, what is around it scrolls rather than leaving it less. */
const LEAST_ROOM = Platform.OS === 'web' ? 96 : 0;

/**
 * The handlers are left out because ScrollArea sets them itself, and horizontal because it
 * compares heights only.
 */
type Props = Omit<ScrollViewProps, 'onLayout' | 'onContentSizeChange' | 'onScroll' | 'horizontal'>;

/** Shows that it goes on below, which scroll bars that hide don't, and can be scrolled by keyboard. */
export const ScrollArea = ({ style, ...rest }: Props) => {
  const { primaryBackground } = useTheme().colors;
  const [room, onLayout] = useComponentHeight();
  const [needed, setNeeded] = useState(0);
  // With a room of 200 and content of 400 it turns true from an offset of 192, as 192 + 200 = 400
  // - 8.
  const [isAtEnd, setIsAtEnd] = useState(false);
  // The 1 allows for fractions: 200.6 in a room of 200 is not too high. A room of 0 tells nothing
  // yet.
  const isTooHigh = room > 0 && needed > room + 1;
  // In a room of 200, content of 205 gets a tab stop but no sign; 209 gets both.
  const goesOn = isTooHigh && needed > room + SLACK && !isAtEnd;
  return (
    <View style={[styles.yielding, { minHeight: Math.min(needed, LEAST_ROOM) }, style]}>
      <ScrollView
        tabIndex={isTooHigh ? 0 : undefined}
        {...rest}
        scrollEventThrottle={50}
        onLayout={onLayout}
        onContentSizeChange={(_, height) => {
          setNeeded(height);
          // Content that grew goes on below again, before a scroll event could tell. Here needed
          // is still the former height.
          if (height > needed) setIsAtEnd(false);
        }}
        onScroll={({ nativeEvent: { contentOffset, contentSize, layoutMeasurement } }) =>
          setIsAtEnd(contentOffset.y + layoutMeasurement.height >= contentSize.height - SLACK)
        }
        style={goesOn && fadesAtBottom}
      />
      {goesOn && (
        <View aria-hidden testID="MoreBelow" style={[styles.sign, { backgroundColor: primaryBackground }]}>
          <Icon type={IconType.CHEVRON_DOWN} iconSize={16} />
        </View>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  yielding: { flexShrink: 1 },
  sign: {
    position: 'absolute',
    bottom: 0,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    width: SIGN_EDGE,
    height: SIGN_EDGE,
    borderRadius: SIGN_EDGE / 2,
    pointerEvents: 'none',
  },
});
