/*
 * Shows emoji categories as one virtualized list of equally high lines, a heading followed by rows
 * of emoji. As each line is CELL_SIZE high, a scroll offset and a line index convert into each
 * other by multiplying or dividing. This works in both directions: the handle scrolls to the first
 * line of a category, and scrolling reports the category of the line at the top.
 */
import { type Ref, useImperativeHandle, useRef } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { CvnPressableHighlight } from '@/ui/press/CvnPressableHighlight';
import { Text } from '@/ui/text/Text';
import { TEXT_BOLDNESS, TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_DEFAULT } from '@/ui/theme/borders';
import { commonStyles } from '@/ui/theme/commonStyles';
import type { Emoji, EmojiCategory } from './emojis';

/** Headings are as high as emoji, so that every line's place is known without drawing it. */
export const CELL_SIZE = 44;

export interface EmojiGridHandle {
  scrollToCategory(name: string): void;
}

interface Props {
  ref?: Ref<EmojiGridHandle>;
  categories: EmojiCategory[];
  columns: number;
  onChoose(emoji: string): void;
  /** The category at the top has changed. */
  onReach(name: string): void;
}

interface Line {
  category: string;
  /** None in the line of a heading. */
  emojis?: Emoji[];
}

/**
 * With 8 columns, 20 emoji give ceil(20 / 8) = 3 lines, the last holding four. An empty name gets
 * no heading, which lets search results appear as a bare grid.
 */
const linesOf = ({ name: category, emojis }: EmojiCategory, columns: number): Line[] => [
  ...(category ? [{ category }] : []),
  ...Array.from({ length: Math.ceil(emojis.length / columns) }, (_, line) => ({
    category,
    emojis: emojis.slice(line * columns, (line + 1) * columns),
  })),
];

export const EmojiGrid = ({ ref, categories, columns, onChoose, onReach }: Props) => {
  const list = useRef<FlatList<Line>>(null);
  const lines = categories.flatMap((category) => linesOf(category, columns));
  // Without a dependency list the handle is rebuilt after each render, so it sees the current
  // lines, whose places shift with the number of columns. A heading at index 5 gives the offset 44
  // * 5 = 220.
  useImperativeHandle(ref, () => ({
    scrollToCategory: (name) =>
      list.current?.scrollToOffset({
        offset: CELL_SIZE * lines.findIndex(({ category }) => category === name),
        animated: false,
      }),
  }));

  // Cells have a fixed share of the width, 12.5% at 8 columns, so a short last line stays aligned
  // with those above it.
  const drawLine = ({ item: { category, emojis } }: { item: Line }) => (
    <View style={styles.line}>
      {emojis?.map(({ emoji, name }) => (
        <CvnPressableHighlight
          key={emoji}
          aria-label={name}
          onPress={() => onChoose(emoji)}
          style={[styles.cell, { width: `${100 / columns}%` }]}
        >
          <Text>{emoji}</Text>
        </CvnPressableHighlight>
      )) ?? (
        <Text type={TextClass.p4} boldness={TEXT_BOLDNESS.DEMI_BOLD} role="heading" style={styles.heading}>
          {category}
        </Text>
      )}
    </View>
  );

  return (
    <FlatList
      ref={list}
      data={lines}
      renderItem={drawLine}
      keyExtractor={({ category, emojis }) => `${category}${emojis?.[0]?.emoji ?? ''}`}
      getItemLayout={(_, index) => ({ index, length: CELL_SIZE, offset: CELL_SIZE * index })}
      initialNumToRender={12}
      windowSize={5}
      keyboardShouldPersistTaps="always"
      scrollEventThrottle={50}
      onScroll={({ nativeEvent }) =>
        onReach(lines[Math.round(nativeEvent.contentOffset.y / CELL_SIZE)]?.category ?? '')
      }
      ListEmptyComponent={
        <Text type={TextClass.p4} style={styles.empty}>
          {t('emoji_none_found')}
        </Text>
      }
    />
  );
};

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', height: CELL_SIZE },
  heading: { paddingHorizontal: spacingScale[2], paddingTop: spacingScale[2] },
  cell: { ...commonStyles.containerNoFlex, height: CELL_SIZE, borderRadius: BORDER_RADIUS_DEFAULT },
  empty: { padding: spacingScale.standard, textAlign: 'center' },
});
