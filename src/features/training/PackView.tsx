/*
 * Shows a pack's cases as a paged feed below its header, with search and filters in between. The
 * chosen filters determine the feed's name, and a new name triggers a reset load; further pages
 * are requested as the rows come into view. The rows are read from the store, where packs share
 * feeds, so they are used only if the feed carries this pack's isrl. Pulling down fetches the pack
 * first and then its cases.
 */
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useDispatch } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { feedActions } from '@/domain/feeds/actions';
import { constructFeedName, PACK_FEED_COMP_API_FN } from '@/domain/feeds/kinds';
import { getPackBaseFeedFilters, getPackBaseFilterCategories } from '@/domain/feeds/packFilters';
import { packActions } from '@/domain/packs/actions';
import { FeedEmptyComp } from '@/features/feeds/FeedEmptyComp';
import { FeedSearchAndFilters } from '@/features/feeds/FeedSearchAndFilters';
import { FeedView } from '@/features/feeds/FeedView';
import { trackLoadMore, usePagedFeed } from '@/features/feeds/useFeed';
import { FeedUpdateMode } from '@/models/feed';
import { isrlUtils } from '@/models/isrl';
import type { Pack } from '@/models/pack';
import { hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import { useOnReturn } from '@/ui/hooks/useOnReturn';
import { useRunning } from '@/ui/hooks/useRunning';
import { useStableCallback } from '@/ui/hooks/useStableCallback';
import { IconType } from '@/ui/icons/Icon';
import { PackCaseRow, PackCaseShimmer } from './PackCaseRow';
import { PackHeader } from './PackHeader';

const SOURCE = 'Pack';

/**
 * Stands outside the component so that the list gets the same function on each render.
 */
const renderShimmer = () => <PackCaseShimmer />;

/** A pack with the path through its cases. */
export const PackView = ({ pack }: { pack: Pack }) => {
  const dispatch = useDispatch();
  const packIsrl = isrlUtils.toString(pack.isrl);
  // Kept in state for its identity, not in order to change. The empty text compares feedFilters
  // with this very object: while they are the same, the pack itself has no cases; after a change
  // of filters, it is the filters that found none.
  const [wholePack] = useState(() => getPackBaseFeedFilters({ pack }));
  const [feedFilters, setFeedFilters] = useState(wholePack);
  const [isPulled = false, beginPull] = useRunning();
  // A change of filters acts through this name. It selects another feed from the store, and as a
  // dependency of the effect below it starts the load for that feed.
  const feedName = constructFeedName(PACK_FEED_COMP_API_FN, feedFilters);
  // Continues the feed with the filters now in force. They have to be the ones that the name was
  // built from, or rows of another selection would be added.
  const { feed, status, onRowsSeen } = usePagedFeed(feedName, () => {
    dispatch(feedActions.getPackFeedMore(pack, { feedFilters }));
    trackLoadMore(SOURCE, { packIsrl });
  });
  // All packs share the feed of a name: another one may have filled it since.
  const items = feed?.packIsrlStr === packIsrl ? feed?.items : undefined;

  // RESET starts the feed anew instead of adding to it. The optional callback lets a pull learn
  // when the load is over; the effect and the return to the screen pass none.
  const load = useStableCallback((alwaysCallback?: () => void) => {
    dispatch(
      feedActions.getPackFeed(
        pack,
        { feedFilters },
        FeedUpdateMode.RESET,
        undefined,
        undefined,
        alwaysCallback,
      ),
    );
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each set of filters
  useEffect(() => load(), [feedName, load]);
  // Loads again on return if the rows are missing, as when another pack has filled the shared feed
  // in the meantime. An empty array is truthy, so a feed that is known to be empty is not fetched
  // again.
  useOnReturn(() => items || load());

  // The cases are loaded from alwaysCallback of the pack request, so they follow it without
  // needing its success. Both indicators stay on across the two requests, because end is handed to
  // the second one.
  const refresh = () => {
    // Starting the pull returns the function that ends it, and it is kept for exactly this pull.
    const endPull = beginPull(true);
    const end = () => {
      dispatch(hideProgressBar());
      endPull();
    };
    dispatch(showProgressBar());
    dispatch(packActions.getPack({ packIsrl, alwaysCallback: () => load(end) }));
    trackLoadMore(SOURCE, { packIsrl });
  };

  return (
    <FeedView
      feedName={feedName}
      feedItems={items}
      feedStatus={status}
      renderItem={({ item, index }) => (
        <PackCaseRow entry={item} previous={items?.[index - 1]} index={index} packIsrl={pack.isrl} />
      )}
      renderShimmer={renderShimmer}
      headerComp={
        <PackHeader pack={pack}>
          <FeedSearchAndFilters
            feedFilters={feedFilters}
            filterCategoryToggleOverrides={getPackBaseFilterCategories({ pack })}
            onUpdate={setFeedFilters}
          />
        </PackHeader>
      }
      emptyComp={
        <FeedEmptyComp
          text={t(feedFilters === wholePack ? 'pack_no_items' : 'feed_no_items')}
          iconType={IconType.PUZZLE}
          iconSize={40}
        />
      }
      refreshing={isPulled}
      onPullDownRefresh={refresh}
      onViewableItemsChanged={onRowsSeen}
      contentContainerStyle={styles.content}
    />
  );
};

const styles = StyleSheet.create({ content: { paddingBottom: spacingScale.standard } });
