import { type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { type NativeScrollEvent, ScrollView, View } from 'react-native';
import { useWindowWidth } from '@/ui/hooks/sizes';
import { stopsEverySwipe } from '@/ui/motion/webStyles';

export interface PagerHandle {
  turnTo(index: number): void;
}

interface Props {
  ref: Ref<PagerHandle>;
  count: number;
  /** The page that is seen most of. */
  index: number;
  onIndexChange(index: number): void;
  isSwipeable: boolean;
  renderPage(index: number): ReactNode;
}

/** Pages as wide as the window. Only those in view are drawn, so that no video plays unseen. */
export const Pager = ({ ref, count, index, onIndexChange, isSwipeable, renderPage }: Props) => {
  const width = useWindowWidth();
  const scroll = useRef<ScrollView>(null);
  /** The other page of which a part is in view during a swipe. */
  const [neighbour, setNeighbour] = useState(index);
  /** Offsets mean nothing until the pages have been laid out for this width. */
  const placedFor = useRef(0);

  const turnTo = (page: number) => {
    scroll.current?.scrollTo({ x: page * width, animated: false });
    setNeighbour(page);
    onIndexChange(page);
  };
  useImperativeHandle(ref, () => ({ turnTo }));

  const follow = ({ contentOffset, layoutMeasurement }: NativeScrollEvent) => {
    if (placedFor.current !== width || Math.abs(layoutMeasurement.width - width) > 1) return;
    const position = Math.min(Math.max(contentOffset.x / width, 0), count - 1);
    const nearest = Math.round(position);
    const beyond = (position - nearest) * width;
    setNeighbour(Math.abs(beyond) < 2 ? nearest : nearest + Math.sign(beyond));
    onIndexChange(nearest);
  };

  return (
    <ScrollView
      ref={scroll}
      horizontal
      pagingEnabled
      tabIndex={count > 1 ? 0 : undefined}
      scrollEnabled={isSwipeable && count > 1}
      showsHorizontalScrollIndicator={false}
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) => follow(nativeEvent)}
      onContentSizeChange={() => {
        placedFor.current = width;
        turnTo(index);
      }}
      contentContainerStyle={fullHeight}
    >
      {Array.from({ length: count }, (_, page) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a page is its position
        <View key={page} style={[fullHeight, stopsEverySwipe, { width }]}>
          {(page === index || page === neighbour) && renderPage(page)}
        </View>
      ))}
    </ScrollView>
  );
};

const fullHeight = { height: '100%' } as const;
