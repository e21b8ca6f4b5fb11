/*
 * Puts the credit tallies, the list of cases and the certificate card on one page. The filters in
 * the store name the feed, the name picks the items, and useCmeData fetches again when the name
 * changes; so starting to choose cases, which useCertificate turns into a filter, swaps the list
 * without a fetch being asked for here. The selection links the two halves: rows toggle it, and
 * the card reads it. The page waits for the summary, and the hooks all run before that early
 * return, as React needs the same hooks on each render.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { DEFAULT_SCREEN_PADDING_VERTICAL } from '@/base/constants';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { cmeSelectors } from '@/domain/cme/selectors';
import { feedActions } from '@/domain/feeds/actions';
import { CME_FEED_COMP_API_FN, constructFeedName } from '@/domain/feeds/kinds';
import { FeedEmptyComp } from '@/features/feeds/FeedEmptyComp';
import { FeedView, type FeedViewProps } from '@/features/feeds/FeedView';
import { LIST_CARD_OPTIONS, SelectionCard } from '@/features/feeds/SelectionCard';
import { trackLoadMore, usePagedFeed } from '@/features/feeds/useFeed';
import { useAppConsumerGate } from '@/features/flags/pilotGate';
import { Button } from '@/ui/button/Button';
import { IconType } from '@/ui/icons/Icon';
import { coveredAtBottom } from '@/ui/motion/webStyles';
import { Prompt, PromptRouter } from '@/ui/prompt/PromptRouter';
import { LoadFailure } from '@/ui/section/LoadFailure';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { CmeCaseRow, CmeCaseShimmer } from './CmeCaseRow';
import { CmeTallies } from './CmeTallies';
import { CmeOverviewPrompt, useCertificate } from './useCertificate';
import { useCmeData } from './useCmeData';

/**
 * Kept outside the component, so FeedView gets the same function on each render.
 */
const renderShimmer = () => <CmeCaseShimmer />;

const Invitation = ({ onPress }: { onPress(): void }) => (
  <View style={styles.invitation}>
    <Text type={TextClass.p3} isBold>{`${t('cme_request_certificate')}:`}</Text>
    <Button title={t('cme_select_redeemed_cases')} onPress={onPress} containerStyle={styles.wide} />
  </View>
);

/** The user's credits, the solved cases that carry some, and the way to a certificate. */
export const CmeOverview = ({
  analyticsLocation: source = 'CmeOverview',
  ...view
}: Pick<FeedViewProps, 'ref' | 'onScroll' | 'analyticsLocation'>) => {
  const dispatch = useDispatch();
  const { orange } = useTheme().colors;
  const summary = useSelector(cmeSelectors.getCmeSummary);
  const feedFilters = useSelector(cmeSelectors.feedFilters);
  // The name and the request for more must be built from the same feedFilters, or a further page
  // would belong to another list than the one on show.
  const feedName = constructFeedName(CME_FEED_COMP_API_FN, feedFilters);
  const { items, paging } = usePagedFeed(feedName, () => {
    dispatch(feedActions.getCmeFeedMore({ feedFilters }));
    trackLoadMore(source);
  });
  const { isPulled, pull, hasFailed } = useCmeData(feedName);
  const { router, selection, isChoosing, isSending, choose, generate } = useCertificate(source);
  // Height of the card at the foot of the page, 0 until the router reports one. It is added to the
  // list's bottom padding so that the last case can scroll clear of the card: a height of 120
  // gives the default padding plus 120.
  const [cardHeight, setCardHeight] = useState(0);
  useAppConsumerGate();
  const isDrawn = summary !== undefined;
  // The router is mounted only once there is a summary, so its ref is empty before that. The
  // effect depends on the boolean and not on the summary itself, as a refreshed summary would
  // otherwise run it again and switch the card back in the middle of choosing.
  useEffect(() => {
    if (isDrawn) router.current?.switchToDefault();
  }, [isDrawn, router]);
  // A failure counts only while there is no summary; once there is one, hasFailed is no longer
  // looked at. Until either arrives, nothing is drawn.
  if (!summary) return hasFailed ? <LoadFailure onRetry={pull} /> : null;

  return (
    <>
      {/* First, as the keyboard would reach it only after the last case. */}
      <PromptRouter
        ref={router}
        defaultPrompt={CmeOverviewPrompt.DEFAULT}
        {...LIST_CARD_OPTIONS}
        onHeightFinishedChanging={setCardHeight}
      >
        <Prompt name={CmeOverviewPrompt.DEFAULT} comp={<Invitation onPress={() => choose(true)} />} />
        <Prompt
          name={CmeOverviewPrompt.CERT}
          comp={
            <SelectionCard
              selection={selection}
              entries={items}
              actionTitle={t('cme_generate_certificate')}
              isBusy={isSending}
              onAction={generate}
              onCancel={() => choose(false)}
            />
          }
        />
      </PromptRouter>
      <FeedView
        {...view}
        feedName={feedName}
        feedItems={items}
        {...paging}
        headerComp={<CmeTallies summary={summary} />}
        renderItem={({ item }) => (
          <CmeCaseRow
            entry={item}
            isTicked={isChoosing ? selection.has(item) : undefined}
            onTick={selection.toggle}
            analyticsLocation={source}
          />
        )}
        renderShimmer={renderShimmer}
        emptyComp={
          <FeedEmptyComp
            iconType={IconType.TRAINING}
            iconColor={orange}
            isBold
            text={t(isChoosing ? 'cme_none_redeemed' : 'cme_none_solved')}
          />
        }
        refreshing={isPulled}
        onPullDownRefresh={() => {
          pull();
          trackLoadMore(source);
        }}
        style={coveredAtBottom(cardHeight)}
        contentContainerStyle={{ paddingBottom: DEFAULT_SCREEN_PADDING_VERTICAL + cardHeight }}
      />
    </>
  );
};

const styles = StyleSheet.create({ invitation: { gap: spacingScale[3] }, wide: { width: '100%' } });
