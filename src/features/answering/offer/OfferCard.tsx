/*
 * Presents an offer before solving starts: optional counts of wanted solves, then either a flag
 * that the order is fulfilled or a tracker with the reward. OfferCard derives the counts from the
 * offer's order and picks the flag, the tracker and the title by them. Tracker gets its rolling
 * amount from useRollingAmount and its ring from the time to accept. Offers without an order count
 * have no stats row, which also changes where the tracker and the title sit.
 */
import { useMemo } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { type StringKey, t } from '@/base/strings';
import type { ISRL } from '@/models/isrl';
import type { Offer } from '@/models/offer';
import { RollingNumber } from '@/ui/motion/RollingNumber';
import { Path, Svg } from '@/ui/svg';
import { Text } from '@/ui/text/Text';
import { TEXT_BOLDNESS, TextClass } from '@/ui/text/textClasses';
import { commonStyles } from '@/ui/theme/commonStyles';
import { gradientStyle } from '@/ui/theme/gradient';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { OfferRewardTracker, TRACKER_SIZE } from './OfferRewardTracker';
import { Reward } from './Reward';
import { useRollingAmount } from './useRollingAmount';

/**
 * Shared by the svg's height and the path's points, so the cut spans the flag's edge.
 */
const FLAG_HEIGHT = 32;

const Stat = ({ count, label }: { count: number; label: StringKey }) => (
  <View style={useStyles(createStyles).stat}>
    <Text type={TextClass.h4}>{count}</Text>
    <Text type={TextClass.p6} isBold>
      {t(label).toUpperCase()}
    </Text>
  </View>
);

/**
 * The triangle runs from the top left to a point 12 in and 16 down, and back to the bottom left.
 * Filled with the background colour, it looks like a notch cut out of the gradient.
 */
const FulfilledFlag = () => {
  const styles = useStyles(createStyles);
  const { primaryBackground } = useTheme().colors;
  return (
    <View style={styles.flag}>
      <Svg aria-hidden width={12} height={FLAG_HEIGHT}>
        <Path d={`M0 0L12 ${FLAG_HEIGHT / 2}L0 ${FLAG_HEIGHT}Z`} fill={primaryBackground} />
      </Svg>
      <Text type={TextClass.p5} isBold style={styles.flagText}>
        {t('offer_order_fulfilled').toUpperCase()}
      </Text>
    </View>
  );
};

const Tracker = ({ offer, contextIsrl }: { offer: Offer; contextIsrl: ISRL }) => {
  // Has to agree with hasStats in OfferCard. A count of 0 is a number, so it counts as having
  // stats in both places.
  const hasStats = typeof offer.order?.numFulfilledOffersRequested === 'number';
  const styles = useStyles(createStyles);
  const { impactGradient } = useTheme().colors;
  // While the roll runs, the rolling digits are visible. Once hasEnded is set, a gradient text
  // with the same value takes their place, and the digits stay mounted but transparent and out of
  // the layout.
  const { value, duration, hasEnded } = useRollingAmount(offer);
  // timeToAccept is in seconds: 30 gives a drain from 100 over 30000 ms. The memo hangs on the
  // offer record, so plain renders during a roll keep the same drain object and a new offer gets a
  // fresh one. No time, or zero, gives no drain.
  const drain = useMemo(
    () =>
      offer.timeToAccept && offer.timeToAccept > 0
        ? { from: 100, duration: offer.timeToAccept * 1000 }
        : undefined,
    [offer],
  );
  const boldness = TEXT_BOLDNESS.MEDIUM;
  return (
    <OfferRewardTracker
      contextIsrl={contextIsrl}
      enableTooltip
      drain={drain}
      style={[styles.tracker, !hasStats && styles.raised]}
    >
      <Reward symbolSize={18} unitClass={TextClass.p5}>
        {/* Rolling digits cannot take a gradient: they wait out of sight for the next roll. */}
        <View style={hasEnded && styles.waiting} aria-hidden={hasEnded}>
          <RollingNumber value={value} duration={duration} boldness={boldness} textStyle={styles.digits} />
        </View>
        {hasEnded && (
          <Text boldness={boldness} useGradient={impactGradient}>
            {value}
          </Text>
        )}
      </Reward>
    </OfferRewardTracker>
  );
};

interface Props {
  activeOffer?: Offer;
  contextIsrl: ISRL;
  /**
   * Applied before styleIfNoStatsBar, so where both set the same property the latter wins when
   * there are no stats.
   */
  style?: StyleProp<ViewStyle>;
  styleIfNoStatsBar?: StyleProp<ViewStyle>;
  showTitleText?: boolean;
}

/** What a solver is offered before the start, and how many experts are still wanted. */
export const OfferCard = ({
  activeOffer,
  contextIsrl,
  style,
  styleIfNoStatsBar,
  showTitleText = true,
}: Props) => {
  const styles = useStyles(createStyles);
  // A missing offer, or an amount that is absent, zero or not a number, shows nothing. The return
  // stands after useStyles, since a hook must not be called conditionally.
  if (!activeOffer || !Number(activeOffer.amount)) return null;

  // Turns null into undefined, so that one comparison covers both and the count is a plain number
  // inside the stats row.
  const requested = activeOffer.order?.numFulfilledOffersRequested ?? undefined;
  const hasStats = requested !== undefined;
  // With 5 requested and 3 fulfilled, 2 are needed. With 7 fulfilled the difference is -2, which
  // is held at 0.
  const needed = Math.max(0, (requested ?? 0) - (activeOffer.order?.numOffersFulfilled ?? 0));
  // Needs a request above zero. With 0 requested, needed is 0 as well, but the tracker is shown
  // and not the flag.
  const isFulfilled = Boolean(requested) && needed === 0;
  // Takes effect just where there are stats; without them the title comes from the training key
  // below.
  const titleWithStats = isFulfilled ? 'case_solve_insight_no_offer_pre_title' : 'case_solve_offer_pre_title';

  return (
    <View style={[styles.card, style, !hasStats && styleIfNoStatsBar]}>
      <View style={[styles.row, hasStats && styles.rowWithStats]}>
        {hasStats && (
          <View style={styles.stats}>
            <Stat count={needed} label="offer_stat_solves_needed" />
            <View style={styles.rule} />
            <Stat count={requested} label="offer_stat_solves_requested" />
          </View>
        )}
        {isFulfilled ? <FulfilledFlag /> : <Tracker offer={activeOffer} contextIsrl={contextIsrl} />}
      </View>
      {showTitleText && (
        <Text type={TextClass.p3} isBold style={[styles.title, !hasStats && styles.besideTracker]}>
          {t(hasStats ? titleWithStats : 'case_solve_training_offer_pre_title')}
        </Text>
      )}
    </View>
  );
};

/**
 * The box-none values let touches pass through the card and its row while their children can still
 * take them. The tracker is positioned absolutely and takes no room in the row, so besideTracker
 * widens the title's end margin by the tracker's size to keep the words from running under it.
 */
const createStyles = ({ colors }: Theme) =>
  ({
    // Above the strip by which the card is dragged, which stays in reach beside the tracker.
    card: { zIndex: 3, pointerEvents: 'box-none' },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      pointerEvents: 'box-none',
    },
    rowWithStats: { paddingStart: spacingScale.standard, paddingVertical: spacingScale[1] },
    stats: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[3], pointerEvents: 'none' },
    stat: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[1] },
    rule: { width: 1, height: 28, backgroundColor: colors.line },
    tracker: { position: 'absolute', top: -TRACKER_SIZE + spacingScale[5], right: spacingScale.small },
    // Nothing else keeps the buttons below it away.
    raised: { top: -TRACKER_SIZE + spacingScale[0] },
    digits: { color: colors.impactGradientStart },
    waiting: { position: 'absolute', opacity: 0 },
    flag: {
      ...gradientStyle(colors.primaryGradient),
      ...commonStyles.offsetBoxShadowFeed,
      flexDirection: 'row',
      alignItems: 'center',
    },
    flagText: { paddingHorizontal: spacingScale[2], color: colors.white },
    title: { marginHorizontal: spacingScale.standard, marginTop: spacingScale[2] },
    besideTracker: { marginEnd: TRACKER_SIZE + spacingScale.standard },
  }) as const;
