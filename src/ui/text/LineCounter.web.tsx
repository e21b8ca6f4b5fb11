import { type ComponentRef, useLayoutEffect, useRef } from 'react';
import { Text as NativeText, StyleSheet, View } from 'react-native';
import type { LineCounterProps } from './LineCounter';

/** Browsers tell no lines, but an inline element has one box on each line that it reaches. */
export const LineCounter = ({ children, onCount, style }: LineCounterProps) => {
  const copy = useRef<ComponentRef<typeof NativeText>>(null);
  const count = () => {
    const boxes = (copy.current as unknown as HTMLElement | null)?.getClientRects() ?? [];
    // Under another screen there is none, and the text as long as before.
    if (boxes.length > 0) onCount(new Set(Array.from(boxes, ({ top }) => Math.round(top))).size);
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: another text has other lines
  useLayoutEffect(count, [children]);
  return (
    <View aria-hidden onLayout={count} style={styles.unseen}>
      <NativeText style={style}>
        <NativeText ref={copy}>{children}</NativeText>
      </NativeText>
    </View>
  );
};

const styles = StyleSheet.create({
  unseen: { height: 0, overflow: 'hidden', opacity: 0, pointerEvents: 'none' },
});
