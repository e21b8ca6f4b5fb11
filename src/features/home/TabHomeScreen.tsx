/*
 * Draws the home tab as one project feed whose header holds the title, the filter and, as long as
 * no filter is set, the recommendations. The filters live in the store: the header dispatches the
 * new choice, the selector hands it back, and the feed's name is built from it for useHomeData,
 * which does the fetching.
 */
import { useDispatch, useSelector } from 'react-redux';
import { hasTwoPanes } from '@/base/device/panes';
import { t } from '@/base/strings';
import { constructFeedName, PROJECT_FEED_COMP_API_FN } from '@/domain/feeds/kinds';
import { homeActions } from '@/domain/home/actions';
import { homeSelectors } from '@/domain/home/selectors';
import { TabView } from '@/features/chrome/TabView';
import { FeedTabHeader } from '@/features/feeds/FeedTabHeader';
import { useTabPage } from '@/features/feeds/useTabPage';
import { useBlockAndroidHardwareBack } from '@/features/gates/useBlockAndroidHardwareBack';
import { FeedFilters } from '@/models/feedFilters';
import { ProjectFeed } from './ProjectFeed';
import { RecommendationFeed } from './RecommendationFeed';
import { useHomeData } from './useHomeData';

const HOME_PROJECT_FEED_FILTER_CATEGORY_OVERRIDES = {
  INBOX_VIEW: false,
  ITEM_TYPE: true,
  ROLE: false,
  TAG: false,
};

/** The community's cases, below those that are recommended to the user. */
export const TabHomeScreen = () => {
  const dispatch = useDispatch();
  const page = useTabPage();
  const filters = useSelector(homeSelectors.homeProjectFeedFilters);
  const recommendationFilters = useSelector(homeSelectors.homeRecommendationsFeedFilters);
  const recommended = useSelector(homeSelectors.homeProjectFeedItemIsrlsToIgnore);
  // The name changes with the filters, and a changed name is what makes useHomeData fetch the
  // project feed again.
  const { isPulled, pull } = useHomeData(constructFeedName(PROJECT_FEED_COMP_API_FN, filters));
  // Steers two things that must go together. Without filters the recommendations are shown, and
  // their items are left out of the feed below, so that no case stands there twice. With a filter
  // the recommendations go, and nothing is ignored, or a recommended case that matches would be in
  // neither place.
  const showsRecommendations = !FeedFilters.hasAny(filters);
  // Of two panes, the button is for the right one.
  useBlockAndroidHardwareBack(!hasTwoPanes());

  return (
    <TabView>
      <ProjectFeed
        {...page}
        feedFilters={filters}
        feedItemIsrlsToIgnore={showsRecommendations ? recommended : undefined}
        refreshing={isPulled}
        onPullDownRefresh={pull}
        hideFirstFeedItemMarginTop={false}
        analyticsLocation="Home_ProjectFeed"
        headerComp={
          <>
            <FeedTabHeader
              title={t('home_title')}
              feedFilters={filters}
              categories={HOME_PROJECT_FEED_FILTER_CATEGORY_OVERRIDES}
              onUpdate={(chosen) => dispatch(homeActions.setHomeProjectFeedFilters(chosen))}
              analyticsLocation="TabHomeScreen"
            />
            {showsRecommendations && (
              <RecommendationFeed
                feedFilters={recommendationFilters}
                hideFirstFeedItemMarginTop={false}
                analyticsLocation="Home_RecommendationsFeed"
              />
            )}
          </>
        }
      />
    </TabView>
  );
};
