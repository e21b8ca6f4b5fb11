/*
 * Shows recommended cases and lets the user skip one from its menu. A skip asks for the next
 * recommendations, then fetches one more case and appends it to this feed. That case is also added
 * to the list of those the project feed leaves out, so that it does not appear twice on the home
 * screen.
 */
import { useStore } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { RECOMMENDATIONS_FEED_SKIP } from '@/base/analyticsEvents';
import { t } from '@/base/strings';
import { feedActions } from '@/domain/feeds/actions';
import {
  constructFeedName,
  DEFAULT_RECOMMENDATIONS_FEED_LIMIT,
  RECOMMENDATIONS_FEED_COMP_API_FN,
} from '@/domain/feeds/kinds';
import { homeActions } from '@/domain/home/actions';
import { homeSelectors } from '@/domain/home/selectors';
import { recommendationActions } from '@/domain/recommendations/actions';
import { FeedView, type FeedViewProps } from '@/features/feeds/FeedView';
import { useFeed } from '@/features/feeds/useFeed';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { FeedUpdateMode } from '@/models/feed';
import type { FeedFilters } from '@/models/feedFilters';
import type { FeedItem } from '@/models/feedItem';
import type { AppState } from '@/runtime/store/state';
import { animateNextLayout } from '@/ui/motion/animateNextLayout';

interface Props extends FeedViewProps {
  feedFilters?: FeedFilters;
}

export const RecommendationFeed = ({
  feedFilters,
  analyticsLocation: source = 'RecommendationsFeed_Generic',
  ...view
}: Props) => {
  // The store itself is needed because a callback below reads the state long after the render that
  // created it.
  const store = useStore<AppState>();
  const { dispatch } = store;
  const { FEED_ITEM_MENU_SKIP } = useFeatureFlags();
  const feedName = constructFeedName(RECOMMENDATIONS_FEED_COMP_API_FN, feedFilters);
  const { items, status } = useFeed(feedName);

  const addAnother = () =>
    dispatch(
      feedActions.getRecommendationsFeed({ feedFilters, limit: 1 }, FeedUpdateMode.APPEND, (page) => {
        // Called ahead of the dispatch below, so that the change it causes in the layout is
        // animated.
        animateNextLayout();
        // Read when the page arrives, so that cases added by an earlier skip are kept and not
        // overwritten by an older list.
        const shownAbove = homeSelectors.homeProjectFeedItemIsrlsToIgnore(store.getState()) ?? [];
        // The action takes the whole list, so the old entries go in too: 3 known and 1 new give 4.
        // A page without items adds none.
        const itemIsrls = [...shownAbove, ...(page.items ?? []).map(({ itemIsrl }) => itemIsrl)];
        dispatch(homeActions.setHomeProjectFeedItemIsrlsToIgnore({ itemIsrls }));
      }),
    );
  // `addAnother` is handed over as a callback and not called here, so the extra case is not
  // requested straight away.
  const skip = ({ id, itemIsrl, recommendationId }: FeedItem) => {
    dispatch(recommendationActions.getNextRecommendations(itemIsrl, recommendationId, true, addAnother));
    track(RECOMMENDATIONS_FEED_SKIP, ANALYTICS_ACTION_EVENTS.CLICKED, {
      feedItemId: id,
      recommendationId,
      source,
    });
  };
  const menu = [{ name: t('skip_not_interested'), callback: skip, hideFeedItemOnClick: true }];

  // The skip menu needs the feature flag and a positive recommendation id. A missing id becomes
  // NaN, which fails the comparison just as 0 does.
  return (
    <FeedView
      {...view}
      isPlain
      feedName={feedName}
      feedItems={items}
      feedStatus={status}
      getFeedItemMenuItems={({ recommendationId }) =>
        FEED_ITEM_MENU_SKIP && Number(recommendationId) > 0 && menu
      }
      numShimmerItemsOnInitialLoad={DEFAULT_RECOMMENDATIONS_FEED_LIMIT}
      numShimmerItemsOnLoadMore={0}
    />
  );
};
