/*
 * Draws a full-width button for submitting a question, with a tag that shows its price. Figure
 * turns a price into a signed amount, and SubmitButton decides from the two prices what the tag
 * holds. The initial figure is always there, and a line crosses it once the final price differs.
 * Beside it comes the final figure or, for a final price of 0, the FreePill.
 */
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { Button } from '@/ui/button/Button';
import { AnimatedImpactValue, LoadingAnimation } from '@/ui/impact/AnimatedImpactValue';
import { TestId } from '@/ui/testId';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_MAX } from '@/ui/theme/borders';
import { gradientStyle } from '@/ui/theme/gradient';
import { useTheme, useThemeAndThemeOptionIsDark } from '@/ui/theme/useTheme';
import { PriceTag } from './PriceTag';

/** Above 0 a cost, below it an earning; null while it is not known. */
type Price = number | null;

interface Props {
  /** Before any discount. */
  initialPrice?: Price;
  /**
   * Null shows no discount, while 0 shows the pill.
   */
  finalPrice?: Price;
  disabled?: boolean;
  onSubmit(): void;
}

/** What the price does to the balance, so that costs carry a minus. */
const Figure = ({ price, disabled }: { price: Price; disabled?: boolean }) => {
  // The price is taken from 0, so a cost of 125 becomes -125 and an earning of -50 becomes 50. A
  // plain minus would turn 0 into -0. Null is passed on as null, since arithmetic would make it 0.
  const { colors } = useTheme();
  // Only costs are black; earnings, 0 and an unknown price take the gradient, unless the button is
  // disabled.
  const color = price !== null && price > 0 ? colors.black : colors.primaryGradient;
  return (
    <AnimatedImpactValue
      endVal={price === null ? null : 0 - price}
      textClass={TextClass.p4}
      isBold
      textColor={disabled ? colors.disabled : color}
      loadingAnimation={LoadingAnimation.DOTS}
      loadingAnimationColor={disabled ? colors.disabled : colors.black}
    />
  );
};

const FreePill = ({ disabled }: Pick<Props, 'disabled'>) => {
  const { colors } = useTheme();
  return (
    <View
      style={[
        styles.pill,
        disabled ? { backgroundColor: colors.disabled } : gradientStyle(colors.primaryGradient),
      ]}
    >
      <Text type={TextClass.p6} isBold style={{ color: colors.white }}>
        {t('free').toUpperCase()}
      </Text>
    </View>
  );
};

/** Its tag tells the price of a question, and what is left of it after a discount. */
export const SubmitButton = ({ initialPrice = null, finalPrice = null, disabled, onSubmit }: Props) => {
  const { theme, isDark } = useThemeAndThemeOptionIsDark();
  const { black, grayDarker, white } = theme.colors;
  // Compares for any difference, not for a lower price: -50 and then -125 shows 50 struck through
  // and 125 beside it.
  const isDiscounted = finalPrice !== null && finalPrice !== initialPrice;
  // Does not depend on isDiscounted: 0 followed by 0 is not struck, yet still gets the pill. After
  // 125, the pill takes the place of the final figure.
  const isFree = finalPrice === 0;
  return (
    <View testID={TestId.SUBMIT_BUTTON} style={styles.wide}>
      <Button
        isDisabled={disabled}
        gradient={theme.colors.primaryGradient}
        onPress={onSubmit}
        containerStyle={styles.wide}
        innerStyle={styles.face}
      >
        <Text
          type={TextClass.p3}
          isBold
          style={[styles.label, { color: disabled && isDark ? grayDarker : white }]}
        >
          {t('button_submit_question')}
        </Text>
        <PriceTag color={disabled ? grayDarker : white}>
          <View style={styles.initial}>
            <Figure price={initialPrice} disabled={disabled} />
            {isDiscounted && (
              <View testID="StruckPrice" style={[styles.strike, { backgroundColor: black }]} />
            )}
          </View>
          {isDiscounted && !isFree && (
            <View style={styles.discounted}>
              <Figure price={finalPrice} disabled={disabled} />
            </View>
          )}
          {isFree && <FreePill disabled={disabled} />}
        </PriceTag>
      </Button>
    </View>
  );
};

/**
 * The strike is positioned absolutely, so it takes no room in the tag, and the centring in initial
 * puts it at half the height of the figure. The face has no side padding, which is why the label
 * brings its own margin.
 */
const styles = StyleSheet.create({
  wide: { width: '100%' },
  face: { paddingHorizontal: 0, overflow: 'hidden' },
  label: { flex: 1, marginStart: spacingScale.standard },
  initial: { justifyContent: 'center' },
  strike: { position: 'absolute', width: '100%', height: 1.5 },
  discounted: { marginStart: spacingScale[1] },
  pill: { marginHorizontal: spacingScale[1], paddingHorizontal: 3, borderRadius: BORDER_RADIUS_MAX },
});
