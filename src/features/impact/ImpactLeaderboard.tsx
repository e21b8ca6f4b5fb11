/*
 * Shows the user's own impact figures above the community's rankings by period. What is shown
 * comes from the store; useRefresh has it fetched on mounting, on a pull or retry, and without a
 * progress bar on a return. The number of pulls is passed down to the rankings, where it makes
 * each lengthened list short again. Until there are leaderboards, placeholders or a failure with a
 * retry take their place.
 */
import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { type ReactNode, type Ref, useCallback, useEffect, useState } from 'react';
import { ScrollView, type ScrollViewProps, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { LEADERBOARD } from '@/base/analyticsEvents';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { impactSummaryActions, leaderboardActions } from '@/domain/economy/actions';
import {
  getImpactCumulativeChartDataEarnedValues,
  getImpactCumulativeChartDataSpentValues,
  getImpactTotals,
  leaderboardSelectors,
} from '@/domain/economy/selectors';
import { myUserSelectors } from '@/domain/myUser/selectors';
import type { Leaderboard } from '@/models/leaderboard';
import { dismissAll, showProgressBar } from '@/runtime/progress/actions';
import { columnStyle } from '@/ui/card/column';
import { useOnAnyReturn } from '@/ui/hooks/useOnReturn';
import { useRunning } from '@/ui/hooks/useRunning';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { alertOkay } from '@/ui/overlay/failures';
import { LoadFailure } from '@/ui/section/LoadFailure';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_MEDIUM } from '@/ui/theme/borders';
import { commonStyles } from '@/ui/theme/commonStyles';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { ImpactOrFailure } from './ImpactOrFailure';
import { ImpactWidgetCumulative } from './ImpactWidgetCumulative';
import { LeaderboardRows } from './LeaderboardRows';
import { bestPeriod, ROWS_PER_STEP } from './leaderboardRules';
import { PeriodTabs } from './PeriodTabs';
import { UserSummaryShimmer } from './UserSummary';

const PLACEHOLDERS = Array.from({ length: 10 }, (_, index) => index);

/** Fetches at once, behind the panel's progress bar, and then with each pull. */
const useRefresh = () => {
  const dispatch = useDispatch();
  const navigation = useNavigation();
  const [refreshing = false, beginRefresh] = useRunning();
  const [hasFailed, setHasFailed] = useState(false);
  const [pulls, setPulls] = useState(0);

  // Has to stay the same function between renders, because the effect below depends on it and
  // would otherwise fetch again after each one.
  const fetchAll = useCallback(
    (alwaysCallback: () => void) => {
      // Gets no callbacks: ImpactOrFailure reads from the store whether the summary failed. The
      // callbacks below concern the leaderboards alone, so neither progress bar nor spinner waits
      // for the summary.
      dispatch(impactSummaryActions.getImpactSummaryData());
      dispatch(
        leaderboardActions.getLeaderboards({
          // Takes the first error only. The list may be empty, and a title or text may be missing
          // or blank; the default wording stands in for each separately.
          failureCallback: ({ errors: [error] }) => {
            // Shows on the page only while there are no leaderboards, so a failed refresh leaves
            // the rankings that are already there in place.
            setHasFailed(true);
            // Whoever is at something else by now finds it in the page.
            if (!navigation.isFocused()) return;
            alertOkay(
              error?.title || t('impact_leaderboard_default_error_title'),
              error?.desc || t('impact_leaderboard_default_error_desc'),
            );
          },
          alwaysCallback,
        }),
      );
    },
    [dispatch, navigation],
  );

  // The bar is put up before the fetch and taken down by its callback.
  useEffect(() => {
    dispatch(showProgressBar());
    fetchAll(() => dispatch(dismissAll()));
  }, [dispatch, fetchAll]);

  const onRefresh = () => {
    // Raised with the pull itself and not with the answer, so the lists are short again at once,
    // even if the fetch fails.
    setPulls(pulls + 1);
    // beginRefresh returns the function that ends the spinner, which the fetch gets as its
    // callback.
    fetchAll(beginRefresh(true));
  };
  // Others gain too, and weeks end. Without a word above the page.
  useOnAnyReturn(() =>
    dispatch(leaderboardActions.getLeaderboards({ failureCallback: () => setHasFailed(true) })),
  );
  return { refresh: { refreshing, onRefresh }, pulls, hasFailed };
};

interface RankingsProps {
  leaderboards: Leaderboard[];
  /** How often they were asked for anew: each time they are short again. */
  pulls: number;
  source: string;
}

const Rankings = ({ leaderboards, pulls, source }: RankingsProps) => {
  const myId = useSelector(myUserSelectors.id);
  // Worked out once, on mounting, so that newer leaderboards do not move the user away from the
  // period they chose. This component is mounted only when there is at least one leaderboard.
  const [chosen, setChosen] = useState(() => bestPeriod(leaderboards, myId));
  // Newer data may hold fewer periods: with 2 chosen and only two left, the index points past the
  // end and is picked anew during the render. bestPeriod has to return an index within the list,
  // or this would repeat without end.
  if (chosen >= leaderboards.length) setChosen(bestPeriod(leaderboards, myId));
  // Remembers for each period how many rows were opened. It is copied at each change, as React
  // would take the same map for no change.
  const [counts, setCounts] = useState<ReadonlyMap<string, number>>(new Map());
  const leaderboard = leaderboards[chosen];
  // The pulls are part of the key, so after a pull no entry is found and the count falls back to
  // ROWS_PER_STEP. Between pulls, going back to a period finds it as long as it was left.
  const period = `${pulls} ${leaderboard?.name}`;
  const count = counts.get(period) ?? ROWS_PER_STEP;

  return (
    <>
      <PeriodTabs names={leaderboards.map(({ name }) => name ?? '')} chosen={chosen} onChoose={setChosen} />
      <LeaderboardRows
        agents={leaderboard?.agents ?? []}
        count={count}
        onShowMore={() => setCounts(new Map(counts).set(period, count + ROWS_PER_STEP))}
        source={source}
      />
    </>
  );
};

/**
 * What the component does not take for itself goes to the ScrollView after its own props, so a
 * caller's tabIndex or refreshControl would replace the one set here.
 */
interface Props extends ScrollViewProps {
  ref?: Ref<ScrollView>;
  headerComp?: ReactNode;
  analyticsLocation?: string;
}

/** The user's own Impact, and the community's. */
export const ImpactLeaderboard = ({
  headerComp,
  analyticsLocation: source = 'ImpactLeaderboard',
  ...rest
}: Props) => {
  const styles = useStyles(getStyles);
  const leaderboards = useSelector(leaderboardSelectors.getLeaderboards);
  const totals = useSelector(getImpactTotals);
  const earned = useSelector(getImpactCumulativeChartDataEarnedValues);
  const spent = useSelector(getImpactCumulativeChartDataSpentValues);
  const { refresh, pulls, hasFailed } = useRefresh();

  // Without useCallback the effect would run again at each render in focus and count a view each
  // time. The braces keep the result of track from being returned as a cleanup.
  useFocusEffect(
    useCallback(() => {
      track(LEADERBOARD, ANALYTICS_ACTION_EVENTS.VIEWED, { source });
    }, [source]),
  );

  // A retry runs the same path as a pull, spinner included.
  const meanwhile = hasFailed ? (
    <LoadFailure onRetry={refresh.onRefresh} />
  ) : (
    PLACEHOLDERS.map((index) => <UserSummaryShimmer key={index} style={styles.waiting} />)
  );

  return (
    <ScrollView
      // Before the rankings there is nothing in it that would take the keyboard along.
      tabIndex={leaderboards.length > 0 ? -1 : 0}
      scrollEventThrottle={16}
      refreshControl={<PullToRefresh {...refresh} />}
      {...rest}
    >
      <View style={columnStyle}>
        {headerComp}
        <View style={styles.card}>
          <ImpactOrFailure>
            <ImpactWidgetCumulative
              impactTotals={totals}
              impactChartCumulativeEarnedData={earned}
              impactChartCumulativeSpentData={spent}
            />
          </ImpactOrFailure>
        </View>
        <View style={styles.heading}>
          <Text type={TextClass.h6} isBold role="heading" aria-level={3}>
            {t('impact_leaderboard_title_2')}
          </Text>
          <Text type={TextClass.p3}>{t('impact_leaderboard_subtitle')}</Text>
        </View>
        {leaderboards.length > 0 ? <Rankings {...{ leaderboards, pulls, source }} /> : meanwhile}
      </View>
    </ScrollView>
  );
};

/**
 * Takes isDark besides the theme because the card's shadow is a different style in the dark, not
 * just another color.
 */
const getStyles = ({ colors }: Theme, isDark: boolean) => ({
  card: {
    marginHorizontal: spacingScale.standard,
    marginTop: spacingScale[3],
    padding: spacingScale[4],
    borderRadius: BORDER_RADIUS_MEDIUM,
    backgroundColor: colors.primaryBackground,
    ...(isDark ? commonStyles.modalDropShadowDarkMode : commonStyles.noOffsetBoxShadow),
  },
  heading: { margin: spacingScale.standard, marginBottom: spacingScale[3] },
  waiting: { paddingHorizontal: spacingScale.standard, paddingVertical: spacingScale[3] },
});
