/*
 * Shows a horizontal row of cards, each given the measured width of the row, and keeps track of
 * the nearest one. Arrows and the handle only scroll; the scroll events that follow set the state
 * and tell the parent. Nothing can be placed before the width is known, so a request for the end
 * is remembered and repeated once the content has its size.
 */
import { Children, type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { t } from '@/base/strings';
import { useComponentWidth } from '@/ui/hooks/sizes';
import { Icon, IconType, SIZES } from '@/ui/icons/Icon';
import { isTouched } from '@/ui/keyboard/isTouched';
import { isMotionReduced } from '@/ui/motion/driver';
import { keepFocus } from '@/ui/press/keepFocus';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';

export interface SnapRowHandle {
  /** By 0 cards, it comes to rest at the present one. */
  prev(options: { count: number; animated: boolean }): void;
  scrollToEnd(options: { animated: boolean }): void;
}

interface Props {
  ref?: Ref<SnapRowHandle>;
  /** The cards, each with its key. */
  children: ReactNode;
  onSnapToItem?(index: number): void;
  style?: StyleProp<ViewStyle>;
}

/** Cards as wide as the row, one at a time. Who cannot swipe gets arrows. */
export const SnapRow = ({ ref, children, onSnapToItem, style }: Props) => {
  const scroll = useRef<ScrollView>(null);
  const [width, onLayout] = useComponentWidth();
  const [snapped, setSnapped] = useState(0);
  /** The end was asked for, perhaps before the cards had their size. */
  const isEndDue = useRef(false);
  const count = Children.count(children);
  // After cards were removed, `snapped` may lie past the end: 3 with two cards left gives 1.
  // Without cards this is -1, which `scrollToCard` raises to 0.
  const index = Math.min(snapped, count - 1);

  // Any newer movement replaces a pending request for the end.
  const scrollToCard = (card: number, animated = true) => {
    isEndDue.current = false;
    scroll.current?.scrollTo({ x: Math.max(card, 0) * width, animated: animated && !isMotionReduced() });
  };
  useImperativeHandle(ref, () => ({
    prev: (options) => scrollToCard(index - options.count, options.animated),
    scrollToEnd: ({ animated }) => {
      // The flag has to be set after this call, which clears it.
      scrollToCard(count - 1, animated);
      isEndDue.current = true;
    },
  }));

  // The arrows go round: of three cards, back from the first is (0 - 1 + 3) % 3 = 2, and on from
  // the last is (2 + 1 + 3) % 3 = 0. Adding `count` keeps the remainder from being negative.
  const arrow = (type: IconType, label: string, step: number) => (
    <Icon
      type={type}
      size={SIZES.SMALL}
      aria-label={label}
      onPress={() => scrollToCard((index + step + count) % count)}
    />
  );

  return (
    <View style={style}>
      <ScrollView
        ref={scroll}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="always"
        scrollEventThrottle={16}
        onLayout={onLayout}
        onContentSizeChange={() => {
          // This scroll clears the flag, so later changes of size leave the reader where they are.
          // With no width yet the request stays due.
          if (isEndDue.current && width > 0) scrollToCard(count - 1);
        }}
        onScroll={({ nativeEvent }) => {
          // Before the layout the width is 0, and dividing by 1 avoids NaN. The card changes
          // halfway, not at rest: at a width of 300, an offset of 160 already gives 1.
          const nearest = Math.round(nativeEvent.contentOffset.x / (width || 1));
          if (nearest === snapped) return;
          setSnapped(nearest);
          onSnapToItem?.(nearest);
        }}
      >
        {Children.map(children, (card) => (
          <View style={{ width }}>{width > 0 && card}</View>
        ))}
      </ScrollView>
      {count > 1 && !isTouched() && (
        <View {...keepFocus} style={styles.arrows}>
          {arrow(IconType.CHEVRON_LEFT, t('carousel_previous'), -1)}
          <Text type={TextClass.p6}>{`${index + 1} / ${count}`}</Text>
          {arrow(IconType.CHEVRON_RIGHT, t('carousel_next'), 1)}
        </View>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  arrows: { flexDirection: 'row', alignItems: 'center', alignSelf: 'center' },
});
