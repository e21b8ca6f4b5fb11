/*
 * Builds the sheet for choosing an emoji from a search field, category tabs and one grid. The
 * query decides what the grid gets: blank text gives the categories with the recent emoji ahead,
 * other text gives one nameless category of matches and removes the tabs. Tabs and grid follow
 * each other, as a tab scrolls the grid through its handle and the grid reports the category at
 * its top. A choice by press or by Enter runs through the same function, which stores it as recent
 * before telling the caller.
 */
import { useRef, useState } from 'react';
import { TextInput, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { useFling } from '@/ui/card/useFling';
import { colorWithAlpha } from '@/ui/colors';
import { CvnOverlay } from '@/ui/dialog/CvnOverlay';
import { useWindowSize } from '@/ui/hooks/sizes';
import { isTouched } from '@/ui/keyboard/isTouched';
import { useKeyboardHeight } from '@/ui/keyboard/useIsKeyboardShowing';
import { noOutline, ownTouches } from '@/ui/motion/webStyles';
import { CvnPressable } from '@/ui/press/CvnPressable';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass, textClassStyles } from '@/ui/text/textClasses';
import { BORDER_RADIUS_DEFAULT, BORDER_RADIUS_LARGE } from '@/ui/theme/borders';
import { commonStyles } from '@/ui/theme/commonStyles';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { CELL_SIZE, EmojiGrid, type EmojiGridHandle } from './EmojiGrid';
import { EMOJI_CATEGORIES, noteRecentEmoji, readRecentEmojis, searchEmojis } from './emojis';

const MAX_WIDTH = 560;
/**
 * Serves both as the category's name and as the mark by which its tab gets the clock instead of
 * its first emoji.
 */
const RECENT = t('emoji_recent');

export interface EmojiPickerProps {
  onChoose(emoji: string): void;
  onCancel(): void;
}

/** A sheet with all emoji: by search, by category, and those that were used lately. */
export const EmojiPicker = ({ onChoose, onCancel }: EmojiPickerProps) => {
  const { placeholder } = useTheme().colors;
  const styles = useStyles(getStyles);
  const grid = useRef<EmojiGridHandle>(null);
  // The initializer runs once per mount, so the recent emoji don't shift while the sheet is open.
  // Empty categories are dropped, so with nothing recent the first tab is a regular category.
  const [categories] = useState(() =>
    [{ name: RECENT, emojis: readRecentEmojis() }, ...EMOJI_CATEGORIES].filter(
      ({ emojis }) => emojis.length > 0,
    ),
  );
  const [active, setActive] = useState(categories[0]?.name);
  const [query, setQuery] = useState('');
  const [isExpanded, setIsExpanded] = useState(false);
  // A fling down first shrinks an expanded sheet and cancels only when it is already small.
  const fling = useFling((direction) =>
    direction === 'down' && !isExpanded ? onCancel() : setIsExpanded(direction === 'up'),
  );

  const window = useWindowSize();
  const width = Math.min(window.width, MAX_WIDTH);
  // The second value keeps the sheet within the space above the keyboard. In a window 800 high the
  // sheet is 400, or 720 expanded; a keyboard of 300 caps it at 500 * 0.9 = 450, so only the
  // expanded sheet gets lower.
  const height = Math.min(
    window.height * (isExpanded ? 0.9 : 0.5),
    (window.height - useKeyboardHeight()) * 0.9,
  );
  // Undefined means that there is no search, an empty array that nothing matched. The first shows
  // the tabs and categories, the second the grid's notice, so the two must stay distinct. A query
  // of spaces is no search.
  const found = query.trim() ? searchEmojis(query) : undefined;

  // Quick reactions from the chooser's bubble don't pass through here, so they aren't noted as
  // recent by this step.
  const choose = (emoji: string) => {
    noteRecentEmoji(emoji);
    onChoose(emoji);
  };

  // The key on the grid mounts a new one for each query, so results start at the top and not at
  // the old scroll offset. Columns are rounded down to keep cells at least CELL_SIZE wide: 374 of
  // inner width gives 8 columns of 46.75.
  return (
    <CvnOverlay
      aria-label={t('chat_add_reaction')}
      onBackdropPress={onCancel}
      backdropStyle={styles.backdrop}
      overlayStyle={[styles.sheet, { width, height }]}
    >
      <View {...fling} style={ownTouches}>
        <CvnPressable
          aria-label={t(isExpanded ? 'show_less' : 'show_more')}
          onPress={() => setIsExpanded(!isExpanded)}
          style={styles.grip}
        >
          <View style={styles.notch} />
        </CvnPressable>
      </View>
      <TextInput
        aria-label={t('search')}
        placeholder={t('search')}
        placeholderTextColor={placeholder}
        autoFocus={!isTouched()}
        autoCapitalize="none"
        autoCorrect={false}
        value={query}
        onChangeText={setQuery}
        onSubmitEditing={() => found?.[0] && choose(found[0].emoji)}
        style={[styles.search, noOutline]}
      />
      {!found && (
        <View role="tablist" style={styles.tabs}>
          {categories.map(({ name, emojis }) => (
            <CvnPressableOpacity
              key={name}
              role="tab"
              aria-label={name}
              aria-selected={name === active}
              onPress={() => grid.current?.scrollToCategory(name)}
              style={[styles.tab, name === active && styles.activeTab]}
            >
              <Text type={TextClass.p3}>{name === RECENT ? '🕘' : emojis[0]?.emoji}</Text>
            </CvnPressableOpacity>
          ))}
        </View>
      )}
      <EmojiGrid
        key={query}
        ref={grid}
        categories={found ? [{ name: '', emojis: found }] : categories}
        columns={Math.floor((width - 2 * spacingScale[2]) / CELL_SIZE)}
        onChoose={choose}
        onReach={setActive}
      />
    </CvnOverlay>
  );
};

/**
 * The sheet's paddingHorizontal must match the amount taken off the width when the columns are
 * counted. Each tab has a transparent bottom border, so marking the active one changes a colour
 * and moves nothing.
 */
const getStyles = (theme: Theme) => {
  const { colors } = theme;
  return {
    backdrop: { backgroundColor: colorWithAlpha(colors.blackDarkest, 0.6) },
    sheet: {
      alignSelf: 'flex-end' as const,
      marginHorizontal: 0,
      padding: 0,
      paddingHorizontal: spacingScale[2],
      borderRadius: 0,
      borderTopLeftRadius: BORDER_RADIUS_LARGE,
      borderTopRightRadius: BORDER_RADIUS_LARGE,
    },
    grip: { ...commonStyles.containerNoFlex, height: 24 },
    notch: { width: 40, height: 4, borderRadius: 2, backgroundColor: colors.grayBackground },
    search: {
      ...textClassStyles(theme, TextClass.p3),
      height: 40,
      flexShrink: 0,
      marginHorizontal: spacingScale.tiny,
      marginBottom: spacingScale.tiny,
      paddingHorizontal: spacingScale[3],
      borderRadius: BORDER_RADIUS_DEFAULT,
      backgroundColor: colors.secondaryBackground,
    },
    tabs: { flexDirection: 'row' as const, borderBottomWidth: 1, borderBottomColor: colors.divider },
    tab: {
      ...commonStyles.containerFlex,
      height: 38,
      borderBottomWidth: 2,
      borderBottomColor: 'transparent',
    },
    activeTab: { borderBottomColor: colors.blue },
  };
};
