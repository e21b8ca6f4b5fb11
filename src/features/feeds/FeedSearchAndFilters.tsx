import { type Ref, useEffect, useRef } from 'react';
import { View } from 'react-native';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { FEED_SEARCH } from '@/base/analyticsEvents';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { type CategoryToggles, FeedFilters, type OptionToggles } from '@/models/feedFilters';
import { SEARCH_TEXT_INPUT_HEIGHT } from '@/ui/dimensions';
import { useSyncedState } from '@/ui/hooks/state';
import { boxedField } from '@/ui/input/boxedField';
import { TextInput, type TextInputHandle } from '@/ui/input/TextInput';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { TestId } from '@/ui/testId';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_DEFAULT } from '@/ui/theme/borders';
import { commonStyles } from '@/ui/theme/commonStyles';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { FeedFilterIcon } from './FeedFilterIcon';
import { FeedFilterTags } from './FeedFilterTags';

const TYPING_PAUSE = 1000;

/** A pressable only looks like a field: it is for owners that search on a screen of their own. */
export const FeedSearchAndFiltersSearchType = { TEXT_INPUT: 'TEXT_INPUT', PRESSABLE: 'PRESSABLE' } as const;

const NO_FILTERS: FeedFilters = {};

interface Props {
  ref?: Ref<TextInputHandle>;
  feedFilters?: FeedFilters;
  searchPlaceholder?: string;
  searchType?: keyof typeof FeedSearchAndFiltersSearchType;
  filterModalTitle?: string;
  filterCategoryToggleOverrides?: CategoryToggles;
  filterOptionToggleOverrides?: OptionToggles;
  onUpdate?(feedFilters: FeedFilters): void;
  onFocus?(): void;
  analyticsLocation?: string;
}

export const FeedSearchAndFilters = ({
  ref,
  feedFilters = NO_FILTERS,
  searchPlaceholder = t('feed_search_placeholder'),
  searchType = FeedSearchAndFiltersSearchType.TEXT_INPUT,
  filterModalTitle,
  filterCategoryToggleOverrides,
  filterOptionToggleOverrides,
  onUpdate,
  onFocus,
  analyticsLocation: source = 'FeedSearchAndFilters_Generic',
}: Props) => {
  const styles = useStyles(getStyles);
  const { placeholder } = useTheme().colors;
  const [filters, setFilters] = useSyncedState(feedFilters);
  const pause = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(pause.current), []);

  // A search that still waits would bring back the filters of its own moment.
  const keep = (next: FeedFilters) => {
    clearTimeout(pause.current);
    setFilters(next);
  };
  const apply = (next: FeedFilters) => {
    keep(next);
    onUpdate?.(next);
  };
  const search = (text: string) => {
    const next = { ...filters, search_query: text };
    keep(next);
    pause.current = setTimeout(() => {
      onUpdate?.(next);
      track(FEED_SEARCH, ANALYTICS_ACTION_EVENTS.TRIGGERED, { source });
    }, TYPING_PAUSE);
  };

  return (
    <View style={styles.bar}>
      <View style={styles.row}>
        {searchType === FeedSearchAndFiltersSearchType.TEXT_INPUT ? (
          <TextInput
            ref={ref}
            aria-label={searchPlaceholder}
            value={filters.search_query ?? ''}
            placeholder={searchPlaceholder}
            placeholderTextColor={placeholder}
            autoCorrect={false}
            onChangeText={search}
            onFocus={onFocus}
            customStyle={[boxedField, styles.entry]}
            style={[styles.box, styles.field, styles.filled]}
          />
        ) : (
          <CvnPressableOpacity onPress={onFocus} style={[styles.box, styles.field]}>
            <Text type={TextClass.p3} style={{ color: placeholder }}>
              {searchPlaceholder}
            </Text>
          </CvnPressableOpacity>
        )}
        <FeedFilterIcon
          title={filterModalTitle}
          feedFilters={filters}
          categoryToggleOverrides={filterCategoryToggleOverrides}
          optionToggleOverrides={filterOptionToggleOverrides}
          onUpdate={(chosen) => apply({ ...chosen, search_query: filters.search_query })}
          testID={TestId.FILTER}
          style={styles.box}
        />
      </View>
      <FeedFilterTags
        feedFilters={filters}
        onRemoveFilter={({ filter }) => apply(FeedFilters.without(filters, filter))}
      />
    </View>
  );
};

const getStyles = ({ colors }: Theme) => ({
  bar: { gap: spacingScale[2] },
  row: { flexDirection: 'row' as const, gap: spacingScale[4] },
  box: {
    ...commonStyles.offsetBoxShadowFeed,
    justifyContent: 'center' as const,
    minHeight: SEARCH_TEXT_INPUT_HEIGHT,
    paddingHorizontal: spacingScale[3],
    borderRadius: BORDER_RADIUS_DEFAULT,
    backgroundColor: colors.primaryBackground,
  },
  field: { flex: 1 },
  filled: { paddingHorizontal: 0 },
  entry: { minHeight: SEARCH_TEXT_INPUT_HEIGHT, paddingVertical: 0 },
});
