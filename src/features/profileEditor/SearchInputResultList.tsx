/*
 * Draws the entries of a search as a list box whose rows can be pressed. Keys are made from the
 * titles, and the rows share one press function, so a memoized row is drawn again only when
 * something about it changes. Except on Android, the list also watches which rows are in view, to
 * show a hint while more follow below.
 */
import { memo, type Ref, useEffect, useRef, useState } from 'react';
import { FlatList, type FlatListProps, Platform, StyleSheet, View, type ViewToken } from 'react-native';
import { IS_PLATFORM_ANDROID } from '@/base/settings';
import { spacingScale } from '@/base/spacing';
import { ImageScrollCollapse } from '@/ui/background/pictures';
import { getFullScreenHeight } from '@/ui/dimensions';
import { useSyncedRef } from '@/ui/hooks/refs';
import { CvnPressableHighlight } from '@/ui/press/CvnPressableHighlight';
import { keepFocus } from '@/ui/press/keepFocus';
import { TestId } from '@/ui/testId';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_DEFAULT_THIN } from '@/ui/theme/borders';
import { useTheme } from '@/ui/theme/useTheme';

/** What a search offers. */
export interface SearchEntry<Data = unknown> {
  title: string;
  /** What picking it hands on. */
  data: Data;
}

interface RowProps {
  id?: string;
  entry: SearchEntry;
  /**
   * Counts from 0; assistive technology is told `index + 1`.
   */
  index: number;
  count: number;
  isActive: boolean;
  onPress(entry: SearchEntry): void;
}

/**
 * Memoized, so a step with the arrow keys redraws just the row that is left and the row that is
 * reached. This holds only while `entry` and `onPress` keep their identity.
 */
const Row = memo(({ id, entry, index, count, isActive, onPress }: RowProps) => {
  const { line, primaryText, primaryBackgroundHighlighted } = useTheme().colors;
  const row = useRef<View>(null);
  useEffect(() => {
    if (isActive && Platform.OS === 'web') {
      // On the web the ref holds a DOM element, hence the cast. `nearest` scrolls no further than
      // needed, and not at all for a row that is fully in view. The optional call covers
      // environments that lack the method.
      (row.current as unknown as HTMLElement).scrollIntoView?.({ block: 'nearest' });
    }
  }, [isActive]);

  return (
    <CvnPressableHighlight
      ref={row}
      id={id}
      role="option"
      aria-selected={isActive}
      {...{ 'aria-posinset': index + 1, 'aria-setsize': count }}
      tabIndex={-1}
      testID={`${TestId.LIST_ITEM}-${index}`}
      onPress={() => onPress(entry)}
      style={[
        styles.row,
        { borderColor: line },
        index === 0 && styles.firstRow,
        isActive && { backgroundColor: primaryBackgroundHighlighted },
      ]}
    >
      <Text type={TextClass.p3} numberOfLines={3} style={{ color: primaryText }}>
        {entry.title}
      </Text>
    </CvnPressableHighlight>
  );
});

/** Names an entry for `aria-activedescendant`. */
export const getRowId = (listId: string, index: number) => `${listId}-${index}`;

/**
 * Other list props are spread after the settings made below and can replace them. `style` is added
 * to the height limit and not put in its place.
 */
interface Props extends Omit<Partial<FlatListProps<SearchEntry>>, 'data' | 'id'> {
  ref?: Ref<FlatList<SearchEntry>>;
  id?: string;
  data: readonly SearchEntry[];
  onPress(entry: SearchEntry): void;
  /** The entry that the arrow keys have reached. */
  activeIndex?: number;
}

/** A row stays with its entry: a press must not take another one that comes into its place meanwhile. */
const keysOf = (entries: readonly SearchEntry[]) => {
  // Counts how often a title has occurred, since keys must differ: the titles A, B, A give "A 0",
  // "B 0", "A 1".
  const alike = new Map<string, number>();
  return entries.map(({ title }) => {
    const count = alike.get(title) ?? 0;
    alike.set(title, count + 1);
    return `${title} ${count}`;
  });
};

// The toolkit passes the role on, but doesn't know it.
const listRole = { role: 'listbox' } as object;

/** The entries of a search; long lists are drawn only around what is in view. */
export const SearchInputResultList = ({
  id = '',
  data,
  onPress,
  activeIndex = -1,
  style,
  ...rest
}: Props) => {
  const keys = keysOf(data);
  // A fifth of the screen's height, measured once when the list is mounted.
  const [maxHeight] = useState(() => getFullScreenHeight() / 5);
  const [lastInView, setLastInView] = useState(0);
  const latestOnPress = useSyncedRef(onPress);
  // One function for the life of the list that calls the latest `onPress`. Passing `onPress` on
  // directly would redraw the rows whenever the parent makes a new one.
  const [press] = useState(() => (entry: SearchEntry) => latestOnPress.current(entry));
  // The list takes one listener for its whole life.
  const [watchRows] = useState(() => ({ viewableItems }: { viewableItems: ViewToken[] }) => {
    // With 10 entries and row 4 as the last in view, 10 > 5 shows the hint; at row 9, 10 > 10 is
    // false and it goes away. When nothing is in view, 0 is taken.
    setLastInView(viewableItems.at(-1)?.index ?? 0);
  });

  return (
    <View {...keepFocus}>
      <FlatList
        id={id}
        {...listRole}
        tabIndex={-1}
        data={data}
        extraData={activeIndex}
        keyExtractor={(_, index) => keys[index] ?? `${index}`}
        renderItem={({ item, index }) => (
          <Row
            id={getRowId(id, index)}
            entry={item}
            index={index}
            count={data.length}
            isActive={index === activeIndex}
            onPress={press}
          />
        )}
        initialNumToRender={10}
        windowSize={5}
        keyboardShouldPersistTaps="always"
        onViewableItemsChanged={IS_PLATFORM_ANDROID ? undefined : watchRows}
        style={[{ maxHeight }, style]}
        {...rest}
      />
      {!IS_PLATFORM_ANDROID && data.length > lastInView + 1 && (
        <View style={styles.hint}>
          <ImageScrollCollapse />
        </View>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  row: {
    paddingVertical: spacingScale[3],
    paddingHorizontal: spacingScale[1],
    borderBottomWidth: BORDER_DEFAULT_THIN,
  },
  firstRow: { borderTopWidth: BORDER_DEFAULT_THIN },
  hint: { pointerEvents: 'none', position: 'absolute', bottom: 0, alignSelf: 'center' },
});
