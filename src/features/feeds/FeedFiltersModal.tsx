/*
 * Edits a draft of the filters and hands it over on closing. The draft starts from the given
 * filters, each press on an option passes it through `toggleFilter`, and the backdrop and the
 * cross end in the same `close`. Which categories and options are listed is decided by
 * `offeredFilters` from the two sets of overrides.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import {
  type CategoryToggles,
  FEED_FILTER_CATEGORY_TO_NAME,
  FEED_FILTER_OPTION_TO_NAME,
  type FeedFilters,
  type OptionToggles,
} from '@/models/feedFilters';
import { CvnOverlay } from '@/ui/dialog/CvnOverlay';
import { Icon, IconType } from '@/ui/icons/Icon';
import { Tickable } from '@/ui/press/Tickable';
import { TestId } from '@/ui/testId';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { CvnCheckBox } from '@/ui/widgets/CvnCheckBox';
import { Divider, DividerType } from '@/ui/widgets/Divider';
import { offeredFilters, toggleFilter } from './filterChoices';

export interface FeedFiltersModalProps {
  /**
   * Read once, when the dialog mounts. A later change of this prop does not reach the draft.
   */
  feedFilters?: FeedFilters;
  title?: string;
  /**
   * The overrides bear on what is listed and not on the draft. A filter that is on but not listed
   * is still handed back if nothing is pressed.
   */
  categoryToggleOverrides?: CategoryToggles;
  optionToggleOverrides?: OptionToggles;
  /** With every way of closing: there is no cancelling. */
  onUpdate?(feedFilters: FeedFilters): void;
  onDismiss?(): void;
}

/**
 * Must be unmounted by its owner: `close` only calls back and does not hide anything. `onUpdate`
 * gets the draft even if nothing was changed, so the caller must bear receiving the same filters
 * again.
 */
export const FeedFiltersModal = (props: FeedFiltersModalProps) => {
  const { title = t('feed_filter_modal_title') } = props;
  const { blue, gray2, line } = useTheme().colors;
  // The first draft is the caller's own object, so it must not be written to. `toggleFilter` has
  // to return a new object, as React skips the render when the state is set to the same one.
  const [chosen, setChosen] = useState(props.feedFilters ?? {});
  const close = () => {
    // Goes before `onDismiss`, in which the owner may unmount the dialog, so the choice is
    // delivered while it still stands.
    props.onUpdate?.(chosen);
    props.onDismiss?.();
  };

  // `Boolean` turns a missing option into false, and the row and its checkbox read the same entry,
  // so the two cannot disagree.
  return (
    <CvnOverlay aria-label={title} onBackdropPress={close} overlayStyle={styles.box}>
      <View style={styles.row}>
        <Text type={TextClass.h6} isBold role="heading" style={styles.rest}>
          {title}
        </Text>
        <Icon type={IconType.CLOSE} color={blue} testID={TestId.CLOSE} onPress={close} style={styles.close} />
      </View>
      <ScrollView>
        {offeredFilters(props.categoryToggleOverrides, props.optionToggleOverrides).map(
          ({ category, options }) => (
            <View
              key={category}
              role="group"
              aria-label={FEED_FILTER_CATEGORY_TO_NAME[category]}
              style={styles.category}
            >
              <Text type={TextClass.h7} isBold style={{ color: gray2 }}>
                {FEED_FILTER_CATEGORY_TO_NAME[category]}
              </Text>
              {category !== 'TAG' && (
                <Divider type={DividerType.Horizontal} color={line} style={styles.rule} />
              )}
              {options.map((option) => (
                <Tickable
                  key={option}
                  isOn={Boolean(chosen[option])}
                  testID={option === 'archived' ? TestId.ARCHIVED : undefined}
                  onPress={() => setChosen(toggleFilter(chosen, option))}
                  style={[styles.row, styles.option]}
                >
                  <CvnCheckBox isOn={Boolean(chosen[option])} />
                  <Text type={TextClass.p3} style={styles.rest}>
                    {FEED_FILTER_OPTION_TO_NAME[option]}
                  </Text>
                </Tickable>
              ))}
            </View>
          ),
        )}
      </ScrollView>
    </CvnOverlay>
  );
};

/**
 * The height is capped, so a long list scrolls while the title row stays in place. `rest` takes
 * the spare width and pushes the cross to the edge, and the negative margin makes the cross take
 * up less room in the row.
 */
const styles = StyleSheet.create({
  box: { minWidth: 200, width: 340, maxHeight: '94%' },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[3] },
  rest: { flex: 1 },
  close: { margin: -8 },
  category: { marginTop: spacingScale[4] },
  rule: { marginVertical: spacingScale[1] },
  option: { paddingVertical: 6 },
});
