/*
 * Shows the paged feed of cases, leaving out those that stand elsewhere on the screen. The filters
 * go into both the feed's name and the request for more, so the two must stay the same. Cases are
 * left out only for display, and the stored feed is not changed.
 */
import { useDispatch } from 'react-redux';
import { t } from '@/base/strings';
import { feedActions } from '@/domain/feeds/actions';
import { constructFeedName, PROJECT_FEED_COMP_API_FN } from '@/domain/feeds/kinds';
import { FeedEmptyComp } from '@/features/feeds/FeedEmptyComp';
import { FeedView, type FeedViewProps, feedCardStyles } from '@/features/feeds/FeedView';
import { trackLoadMore, usePagedFeed } from '@/features/feeds/useFeed';
import { FeedFilters } from '@/models/feedFilters';
import type { FeedItem } from '@/models/feedItem';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import { IconType } from '@/ui/icons/Icon';
import { useStyles } from '@/ui/theme/useTheme';

interface Props extends FeedViewProps {
  feedFilters?: FeedFilters;
  /** Cases that stand elsewhere on the screen. */
  feedItemIsrlsToIgnore?: readonly AnyIsrl[];
}

/**
 * References are compared as strings, because a `Set` would tell equal objects apart. Entries that
 * are undefined stay undefined and do not become an empty list.
 */
const without = (entries?: FeedItem[], isrls: readonly AnyIsrl[] = []) => {
  const ignored = new Set(isrls.map(isrlUtils.toString));
  return entries?.filter(({ itemIsrl }) => !ignored.has(isrlUtils.toString(itemIsrl)));
};

export const ProjectFeed = ({
  feedFilters,
  feedItemIsrlsToIgnore,
  analyticsLocation = 'ProjectFeed_Generic',
  ...view
}: Props) => {
  const dispatch = useDispatch();
  const { card } = useStyles(feedCardStyles);
  const feedName = constructFeedName(PROJECT_FEED_COMP_API_FN, feedFilters);
  // The callback requests the next page and reports it to analytics.
  const { items, status, onRowsSeen } = usePagedFeed(feedName, () => {
    dispatch(feedActions.getProjectFeedMore({ feedFilters }));
    trackLoadMore(analyticsLocation);
  });

  const text = t(
    FeedFilters.hasAny(feedFilters) ? 'project_feed_filters_no_items' : 'project_feed_default_no_items',
  );
  // `view` may override the initial count of 4, but not the props after it. The empty notice goes
  // by the unfiltered items, so it does not appear when all the loaded cases are merely left out.
  return (
    <FeedView
      initialNumToRender={4}
      {...view}
      feedName={feedName}
      feedItems={without(items, feedItemIsrlsToIgnore)}
      feedStatus={status}
      onViewableItemsChanged={onRowsSeen}
      emptyComp={
        items?.length ? undefined : <FeedEmptyComp iconType={IconType.HOME} text={text} style={card} />
      }
    />
  );
};
