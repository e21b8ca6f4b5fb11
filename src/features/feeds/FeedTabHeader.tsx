import { StyleSheet, View } from 'react-native';
import { DEFAULT_SCREEN_PADDING_VERTICAL } from '@/base/constants';
import { spacingScale } from '@/base/spacing';
import { TabViewTitle } from '@/features/chrome/TabView';
import { type CategoryToggles, FeedFilters } from '@/models/feedFilters';
import { TestId } from '@/ui/testId';
import { FeedFilterIcon } from './FeedFilterIcon';
import { FeedFilterTags } from './FeedFilterTags';

interface Props {
  title: string;
  feedFilters?: FeedFilters;
  categories: CategoryToggles;
  onUpdate(feedFilters: FeedFilters): void;
  analyticsLocation: string;
}

/** The title of a tab that shows a feed, with that feed's filters. */
export const FeedTabHeader = ({ title, feedFilters, categories, onUpdate, analyticsLocation }: Props) => (
  <View style={styles.header}>
    <View style={styles.row}>
      <TabViewTitle text={title} />
      <FeedFilterIcon
        feedFilters={feedFilters}
        categoryToggleOverrides={categories}
        onUpdate={onUpdate}
        analyticsLocation={analyticsLocation}
        testID={TestId.FILTER}
      />
    </View>
    <FeedFilterTags
      feedFilters={feedFilters}
      onRemoveFilter={({ filter }) => onUpdate(FeedFilters.without(feedFilters, filter))}
      analyticsLocation={analyticsLocation}
      style={styles.pills}
    />
  </View>
);

const styles = StyleSheet.create({
  header: {
    paddingTop: DEFAULT_SCREEN_PADDING_VERTICAL,
    paddingBottom: spacingScale[3],
    gap: spacingScale[3],
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingRight: spacingScale.standard,
  },
  pills: { paddingHorizontal: spacingScale.standard },
});
