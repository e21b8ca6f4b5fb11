/*
 * Supplies the pieces of a dialog in which tags are ticked: a title with a count, words that tick
 * all or none, and the list. None of them keeps a selection. The caller answers for each row
 * whether its tag is selected and gets the tag back on a press, so a tick changes only when the
 * caller renders again with another answer.
 */
import { memo } from 'react';
import { FlatList, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { PressableWord } from '@/features/feeds/SelectionCard';
import type { Tag } from '@/models/tag';
import { Tickable } from '@/ui/press/Tickable';
import { Text } from '@/ui/text/Text';
import { TEXT_BOLDNESS, TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { CvnCheckBox } from '@/ui/widgets/CvnCheckBox';

const ROW_HEIGHT = 32;

export const SelectionListTitle = ({
  title,
  totalSelected = 0,
}: {
  title: string;
  totalSelected?: number;
}) => (
  <Text type={TextClass.h7} boldness={TEXT_BOLDNESS.MEDIUM} style={{ color: useTheme().colors.gray2 }}>
    {`${title} (${totalSelected})`}
  </Text>
);

export const SelectionAllOrNone = ({
  onSelectAll,
  onSelectNone,
}: {
  onSelectAll(): void;
  onSelectNone(): void;
}) => (
  <View style={styles.row}>
    <Text type={TextClass.p4}>{t('select')}</Text>
    <PressableWord type={TextClass.p4} text={t('select_all')} onPress={onSelectAll} />
    <Text type={TextClass.p3} aria-hidden>
      |
    </Text>
    <PressableWord type={TextClass.p4} text={t('select_none')} onPress={onSelectNone} />
  </View>
);

/**
 * Thanks to memo, a tick redraws just the rows whose props differ. That holds as long as onPress
 * stays the same function between renders, since a new one would redraw every row.
 */
const SelectionListItem = memo(
  ({ tag, isSelected, onPress }: { tag: Tag; isSelected: boolean; onPress(tag: Tag): void }) => (
    <Tickable isOn={isSelected} onPress={() => onPress(tag)} style={[styles.row, styles.item]}>
      <CvnCheckBox isOn={isSelected} inactiveColor={useTheme().colors.blue} />
      <Text type={TextClass.p4} style={styles.name}>
        {tag.name}
      </Text>
    </Tickable>
  ),
);

interface ListProps {
  tags: readonly Tag[];
  isTagSelected(tag: Tag): boolean;
  onTagPress(tag: Tag): void;
  style?: StyleProp<ViewStyle>;
}

/**
 * The inline renderItem is a new function at each render, which makes the list ask isTagSelected
 * again. FlatList skips a render when its props are unchanged, so a renderItem that stayed the
 * same could leave old ticks standing.
 */
export const TagsSelectionList = ({ tags, isTagSelected, onTagPress, style }: ListProps) => (
  <FlatList
    data={tags}
    keyExtractor={({ id }) => `${id}`}
    renderItem={({ item }) => (
      <SelectionListItem tag={item} isSelected={isTagSelected(item)} onPress={onTagPress} />
    )}
    initialNumToRender={25}
    keyboardShouldPersistTaps="always"
    style={style}
  />
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[2] },
  item: { minHeight: ROW_HEIGHT },
  name: { flex: 1 },
});
