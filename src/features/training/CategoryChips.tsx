/*
 * Shows the categories as a row of chips that scrolls sideways, with the chosen one underlined.
 * The owner holds the selection; a press first scrolls the chip into view and then reports its
 * index. Chip places and the scroll offset are kept in refs, since only the next press needs them
 * and a change should not render the row again.
 */
import { useRef } from 'react';
import { type LayoutRectangle, ScrollView } from 'react-native';
import { spacingScale } from '@/base/spacing';
import type { CategoryWithPacks } from '@/domain/packs/selectors';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TEXT_BOLDNESS, TextClass } from '@/ui/text/textClasses';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';

/** In points: a pressed chip moves that far from the edge, so that its neighbour shows. */
const LOOKAHEAD = 100;

interface Props {
  /**
   * Names serve as React keys, so they have to differ.
   */
  categories: readonly CategoryWithPacks[];
  selected: number;
  /**
   * Of the visible part of the row, in points; the scroll target is computed from it.
   */
  width: number;
  onSelect(index: number): void;
}

export const CategoryChips = ({ categories, selected, width, onSelect }: Props) => {
  const styles = useStyles(getStyles);
  const row = useRef<ScrollView>(null);
  const places = useRef<LayoutRectangle[]>([]);
  const scrolled = useRef(0);

  const select = (index: number) => {
    const place = places.current[index];
    // A chip that has not been laid out yet is selected without scrolling.
    if (place) {
      // The smallest offset that shows the chip and 100 points to its right. For width 390 and a
      // chip at 500 that is 80 wide, this is 290, and the largest offset is 400. From 0 the row
      // goes to 290, from 450 to 400, and at 350 it stays. The outer `Math.max` stops chips near
      // the start from asking for a negative offset.
      const least = place.x + place.width + LOOKAHEAD - width;
      row.current?.scrollTo({
        x: Math.max(Math.min(Math.max(scrolled.current, least), place.x - LOOKAHEAD), 0),
      });
    }
    onSelect(index);
  };

  return (
    <ScrollView
      ref={row}
      horizontal
      showsHorizontalScrollIndicator={false}
      scrollEventThrottle={100}
      onScroll={({ nativeEvent }) => {
        scrolled.current = nativeEvent.contentOffset.x;
      }}
      style={styles.row}
      contentContainerStyle={styles.chips}
    >
      {categories.map(({ name }, index) => (
        <CvnPressableOpacity
          key={name}
          aria-pressed={index === selected}
          onLayout={({ nativeEvent }) => {
            places.current[index] = nativeEvent.layout;
          }}
          onPress={() => select(index)}
          style={[styles.chip, index === selected && styles.chosen]}
        >
          <Text type={TextClass.p4} boldness={TEXT_BOLDNESS.MEDIUM}>
            {name?.toUpperCase()}
          </Text>
        </CvnPressableOpacity>
      ))}
    </ScrollView>
  );
};

/**
 * Each chip has a border of the same width, transparent unless chosen, so that choosing one does
 * not shift its text.
 */
const getStyles = ({ colors }: Theme) => ({
  row: { backgroundColor: colors.primaryBackground },
  chips: { gap: spacingScale.standard, paddingHorizontal: spacingScale.standard },
  chip: { paddingVertical: spacingScale[3], borderBottomWidth: 2, borderBottomColor: 'transparent' },
  chosen: { borderBottomColor: colors.primaryText },
});
