/*
 * Reads the initial and the final price for the given number of AIs from the store and compares
 * them. Depending on the two, it shows a badge for free, the price to pay, the old price struck
 * through, or a mix of these.
 */
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { orderSelectors } from '@/domain/orders/selectors';
import type { AppState } from '@/runtime/store/state';
import { ImpactValue, NEGATIVE_TYPE } from '@/ui/impact/ImpactValue';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_SMALL } from '@/ui/theme/borders';
import { gradientStyle } from '@/ui/theme/gradient';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';

/**
 * The price is negated because it is a cost: 5 is passed as -5, which ImpactValue is told to show
 * in brackets.
 */
const Amount = ({ price, color }: { price: number; color: string }) => (
  <ImpactValue
    val={-price}
    negativeType={NEGATIVE_TYPE.BRACKETS}
    textClass={TextClass.p4}
    isBold
    textColor={color}
    symbolColor={color}
  />
);

/** What asking so many AIs costs, and what it would cost without a discount. */
export const QueryPrice = ({ numMachineAgents }: { numMachineAgents: number }) => {
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const initial = useSelector((state: AppState) =>
    orderSelectors.initialQueryPrice(state, { numMachineAgents }),
  );
  const final = useSelector((state: AppState) => orderSelectors.finalQueryPrice(state, { numMachineAgents }));
  // With 10 before and 6 now, 6 stands beside a struck 10. With 10 and 0, the badge takes the
  // place of the new price. With 0 and 0 nothing is reduced, so badge and 0 both appear.
  const isReduced = initial !== final;
  return (
    <View style={styles.row}>
      {final === 0 && (
        <View style={[styles.free, gradientStyle(colors.primaryGradient)]}>
          <Text type={TextClass.p5} isBold style={{ color: colors.white }}>
            {t('free')}
          </Text>
        </View>
      )}
      {(final !== 0 || !isReduced) && <Amount price={final} color={colors.primaryText} />}
      {isReduced && (
        <View aria-hidden>
          <Amount price={initial} color={colors.grayDarker} />
          <View style={styles.stroke} />
        </View>
      )}
    </View>
  );
};

/**
 * The stroke is laid over the old price, halfway down and from edge to edge. As const keeps values
 * such as 'row' and 'absolute' as literal types, which style props require.
 */
const getStyles = ({ colors }: Theme) =>
  ({
    row: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[2] },
    free: {
      paddingHorizontal: spacingScale[2],
      paddingVertical: spacingScale[0],
      borderRadius: BORDER_RADIUS_SMALL,
    },
    stroke: {
      position: 'absolute',
      left: 0,
      right: 0,
      top: '50%',
      height: 1.5,
      backgroundColor: colors.grayDarker,
    },
  }) as const;
