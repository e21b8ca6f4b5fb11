import { useRef, useState } from 'react';
import type { ScrollView, View } from 'react-native';
import { isMotionReduced } from '@/ui/motion/driver';

type Section = 'note' | 'answer' | 'collective' | 'cme';

/** For this long the page may still be growing towards the place that it was sent to. */
const SETTLING = 2000;

/** Scrolls a case's page to one of its sections, or to a place within it. */
export const usePageScroll = () => {
  const page = useRef<ScrollView>(null);
  const content = useRef<View>(null);

  const [operations] = useState(() => {
    const boxes = new Map<Section, View | null>();
    let last: { go(): void; until: number } | undefined;

    const begin = (go: () => void) => {
      last = { go, until: performance.now() + SETTLING };
      go();
    };
    const animated = () => !isMotionReduced();

    return {
      boxOf: (section: Section) => (box: View | null) => void boxes.set(section, box),
      scrollToSection: (section: Section, offset = 0) =>
        begin(() => {
          if (!content.current) return;
          boxes
            .get(section)
            ?.measureLayout(content.current, (_x, y) =>
              page.current?.scrollTo({ y: y + offset, animated: animated() }),
            );
        }),
      scrollToEnd: () => begin(() => page.current?.scrollToEnd({ animated: animated() })),
      onContentSizeChange: () => {
        if (last && performance.now() < last.until) last.go();
      },
      /** The reader has taken over. */
      letBe: () => {
        last = undefined;
      },
    };
  });

  return { page, content, ...operations };
};

export type PageScroll = ReturnType<typeof usePageScroll>;
