/*
 * Draws answers as rows with a radio button or a checkbox. The selection belongs to the parent: it
 * comes in as indices, and a press only reports its index back. The one piece of state here is the
 * last row in view, which decides whether iOS shows a picture hinting at further rows.
 */
import { type Ref, useState } from 'react';
import { FlatList, StyleSheet, View, type ViewToken } from 'react-native';
import { IS_PLATFORM_IOS } from '@/base/settings';
import { spacingScale } from '@/base/spacing';
import { ImageScrollCollapse } from '@/ui/background/pictures';
import { useStableCallback } from '@/ui/hooks/useStableCallback';
import { Icon, IconType } from '@/ui/icons/Icon';
import { Tickable } from '@/ui/press/Tickable';
import { TestId } from '@/ui/testId';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { RowLine } from './RowLine';
import { type Answer, nameOf } from './selectionRules';

const BOX_SIZE = 15;
/**
 * A row counts as seen once 60% of it shows. The object stays outside the component because
 * `FlatList` does not accept a changed viewability config after mounting.
 */
const VIEWABILITY = { itemVisiblePercentThreshold: 60 };

export interface OptionNaming {
  /**
   * An empty or missing name falls back to the answer's own.
   */
  optionNameExtractor?(option: Answer, index: number): string | undefined;
  keyExtractor?(option: Answer, index: number): string;
}

interface Props extends OptionNaming {
  ref: Ref<FlatList<Answer>>;
  options: readonly Answer[];
  /**
   * Positions in `options`, not ids, so they hold only as long as the options keep their order.
   */
  selected: readonly number[];
  /**
   * Affects only the roles and the shape of the box; that a new pick replaces the old one is up to
   * whoever handles `onToggle`.
   */
  isSingleChoice: boolean;
  onToggle(index: number): void;
}

/** A hit may be added although an option has its name. */
const defaultKey = (option: Answer, index: number) => `${nameOf(option)}:${index}`;

export const OptionList = ({
  ref,
  options,
  selected,
  isSingleChoice,
  onToggle,
  optionNameExtractor,
  keyExtractor = defaultKey,
}: Props) => {
  const { blue, primaryBackground } = useTheme().colors;
  // Until the list first reports what is in view, only the first row counts as seen.
  const [lastVisible, setLastVisible] = useState(0);
  // `FlatList` throws if this handler changes between renders, hence the stable callback. With
  // nothing in view the index goes back to 0.
  const onViewableItemsChanged = useStableCallback(({ viewableItems }: { viewableItems: ViewToken[] }) =>
    setLastVisible(viewableItems.at(-1)?.index ?? 0),
  );
  // A press changes `selected` but not `data`, so `extraData` is what makes the list draw its rows
  // again. For the hint, take 8 options: with index 4 the last in view, 8 > 5 shows it, and with
  // index 7, 8 > 8 hides it.
  return (
    <>
      <FlatList
        ref={ref}
        role={isSingleChoice ? 'radiogroup' : 'group'}
        data={options}
        extraData={selected}
        keyExtractor={keyExtractor}
        bounces={false}
        keyboardShouldPersistTaps="always"
        viewabilityConfig={VIEWABILITY}
        onViewableItemsChanged={onViewableItemsChanged}
        ItemSeparatorComponent={RowLine}
        renderItem={({ item, index }) => (
          <Tickable
            testID={`ListItem-${index}`}
            role={isSingleChoice ? 'radio' : 'checkbox'}
            isOn={selected.includes(index)}
            onPress={() => onToggle(index)}
            style={styles.row}
          >
            <Icon
              testID={selected.includes(index) ? TestId.CHECKED_BOX : TestId.UNCHECKED_BOX}
              type={selected.includes(index) ? IconType.CHECKBOX_FILLED : IconType.CHECKBOX}
              color={blue}
              iconSize={BOX_SIZE}
              rx={isSingleChoice ? BOX_SIZE : undefined}
            />
            <Text type={TextClass.p3} style={styles.label}>
              {optionNameExtractor?.(item, index) || nameOf(item)}
            </Text>
          </Tickable>
        )}
      />
      {IS_PLATFORM_IOS && options.length > lastVisible + 1 && (
        <View style={[styles.more, { backgroundColor: primaryBackground }]}>
          <ImageScrollCollapse />
        </View>
      )}
    </>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[3], paddingVertical: spacingScale[3] },
  label: { flex: 1 },
  more: { position: 'absolute', top: -spacingScale.standard, width: '100%', alignItems: 'center' },
});
