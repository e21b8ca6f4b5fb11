import { type ReactNode, type Ref, useEffect, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { ScrollView, type StyleProp, View, type ViewStyle } from 'react-native';
import { useWindowWidth } from '@/ui/hooks/sizes';
import { isMotionReduced } from '@/ui/motion/driver';

export interface CarouselHandle {
  scrollToPage(index: number): void;
  next(): void;
}

interface Props {
  ref?: Ref<CarouselHandle>;
  /** Each as wide as the window. */
  pages: ReactNode[];
  initialPage?: number;
  /** Hears of each page that comes to rest. */
  onPageChange?(index: number): void;
  /** Hears at once where a press leads. */
  onAim?(index: number): void;
  isSwipeable?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** On the way to where a press leads, a page may pass exactly in place. In ms, until it counts as halted there. */
const HALT_TIME = 200;

/** Pages side by side, of which one is seen at a time. */
export const Carousel = ({
  ref,
  pages,
  initialPage = 0,
  onPageChange,
  onAim,
  isSwipeable = true,
  style,
}: Props) => {
  const width = useWindowWidth();
  const scroll = useRef<ScrollView>(null);
  const current = useRef(initialPage);
  /** Where a running movement leads: whoever presses twice wants to go on by two. */
  const aim = useRef(initialPage);

  const scrollToPage = (index: number) => {
    aim.current = Math.min(Math.max(index, 0), pages.length - 1);
    scroll.current?.scrollTo({ x: aim.current * width, animated: !isMotionReduced() });
    onAim?.(aim.current);
  };

  useImperativeHandle(ref, () => ({ scrollToPage, next: () => scrollToPage(aim.current + 1) }));

  // A window of another width would show parts of two pages; the first one begins at the edge in any.
  useLayoutEffect(() => {
    if (aim.current > 0) scroll.current?.scrollTo({ x: aim.current * width, animated: false });
  }, [width]);

  const halt = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(halt.current), []);

  const settle = (index: number) => {
    aim.current = index;
    if (index === current.current) return;
    current.current = index;
    onPageChange?.(index);
  };

  const follow = (offset: number, pageWidth: number) => {
    clearTimeout(halt.current);
    const index = Math.round(offset / pageWidth);
    const isInPlace = Math.abs(offset - index * pageWidth) < 1;
    // While the window changes its width, the offset is still that of the old one.
    if (!isInPlace || Math.round(pageWidth) !== Math.round(width)) return;
    const isOnTheWay = index !== aim.current && (index - current.current) * (aim.current - index) >= 0;
    if (isOnTheWay) halt.current = setTimeout(settle, HALT_TIME, index);
    else settle(index);
  };

  return (
    <ScrollView
      ref={scroll}
      horizontal
      pagingEnabled
      tabIndex={isSwipeable ? 0 : undefined}
      scrollEnabled={isSwipeable}
      showsHorizontalScrollIndicator={false}
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) => follow(nativeEvent.contentOffset.x, nativeEvent.layoutMeasurement.width)}
      style={style}
      contentContainerStyle={fullHeight}
    >
      {pages.map((page, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a page is its position
        <View key={index} style={[fullHeight, { width }]}>
          {page}
        </View>
      ))}
    </ScrollView>
  );
};

const fullHeight = { height: '100%' } as const;
