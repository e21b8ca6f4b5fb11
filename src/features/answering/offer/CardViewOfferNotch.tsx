/*
 * Draws the card's notch and, while an offer still has time and a positive amount, a tracker with
 * the remaining time and the reward on it. The text follows the offer on each render, whereas the
 * ring gets its start and duration once, at mount, and runs from there. When less than a second is
 * left the tracker goes away and the plain notch remains.
 */
import { useState } from 'react';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import type { ISRL } from '@/models/isrl';
import type { Offer } from '@/models/offer';
import { CardViewNotch } from '@/ui/card/CardViewNotch';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { OfferRewardTracker, TRACKER_SIZE } from './OfferRewardTracker';
import { Reward } from './Reward';

const SECOND = 1000;
const MINUTE = 60 * SECOND;
const HOUR = 60 * MINUTE;

/**
 * Takes milliseconds and shows the largest whole unit, rounded down: 5400000 gives 1 hr, 90000
 * gives 1 min and 59999 gives 59 sec. Missing, zero and negative times give a dash with the minute
 * unit.
 */
export const getTimeRemainingString = (left?: number) => {
  if (!left || left < 0) return `- ${t('min')}`;
  if (left >= HOUR) return `${Math.floor(left / HOUR)} ${t('hr')}`;
  return left >= MINUTE
    ? `${Math.floor(left / MINUTE)} ${t('min')}`
    : `${Math.floor(left / SECOND)} ${t('sec')}`;
};

/**
 * The full time is in seconds and the time left in milliseconds, hence the factor. With 600
 * seconds in full and 150000 ms left, the ring starts at 100 * 150000 / 600000 = 25 percent and
 * drains for 150000 ms. An unknown full time starts it at 100, and no time left gives no drain.
 */
const drainOf = ({ timeToFulfill = 0, timeToFulfillLeft: duration = 0 }: Offer) =>
  duration > 0
    ? { from: timeToFulfill > 0 ? (100 * duration) / (timeToFulfill * SECOND) : 100, duration }
    : undefined;

interface Props {
  contextIsrl: ISRL;
  activeOffer: Offer;
  withDefaultNotch?: boolean;
}

/** The answer card's notch, with the reward and the time that is left to earn it. */
export const CardViewOfferNotch = ({ contextIsrl, activeOffer, withDefaultNotch = false }: Props) => {
  const styles = useStyles(createStyles);
  const { impactGradient } = useTheme().colors;
  const { amount, timeToFulfillLeft } = activeOffer;
  // Kept from the first render, because the offer is replaced as its time runs and a recomputed
  // drain would be a new object each time.
  const [drain] = useState(() => drainOf(activeOffer));
  const [isOn, setIsOn] = useState(Number(amount) > 0);
  // Setting state while rendering makes React render again before it shows the result, and the
  // isOn test stops that from looping. A missing time counts as a full second, so an offer without
  // a limit stays. Nothing sets isOn back to true, so the tracker does not return until a new
  // mount.
  if (isOn && (timeToFulfillLeft ?? SECOND) < SECOND) setIsOn(false);

  return (
    <CardViewNotch withDefaultNotch={withDefaultNotch} style={styles.notch}>
      {isOn && (
        <OfferRewardTracker contextIsrl={contextIsrl} drain={drain} style={styles.tracker}>
          <Text role="timer" type={TextClass.p6} isBold style={styles.time}>
            {getTimeRemainingString(timeToFulfillLeft)}
          </Text>
          <Reward symbolSize={16} unitClass={TextClass.p6}>
            <Text isBold useGradient={impactGradient}>
              {amount}
            </Text>
          </Reward>
        </OfferRewardTracker>
      )}
    </CardViewNotch>
  );
};

const createStyles = ({ colors }: Theme) =>
  ({
    notch: { zIndex: 1 },
    tracker: { position: 'absolute', top: -TRACKER_SIZE + spacingScale[4], right: spacingScale.small },
    time: { color: colors.black },
  }) as const;
