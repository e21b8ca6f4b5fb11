/*
 * Shows an amount of Impact as a row: an optional sign, the symbol, the number and perhaps a
 * closing bracket. The amount is split into its absolute value, which is formatted, and its sign,
 * which is drawn as separate text so that it can stand before the symbol. Size and weight of the
 * symbol are derived from the text class and boldness by the exported helpers, so other components
 * can match them.
 */
import { Platform, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { IS_PLATFORM_IOS } from '@/base/settings';
import { t } from '@/base/strings';
import { formatAmount } from '@/base/text';
import { Icon, IconType } from '@/ui/icons/Icon';
import { FontStyle } from '@/ui/text/fonts';
import { Text } from '@/ui/text/Text';
import {
  getDefaultBoldnessForIsBold,
  getFontStyleForBoldness,
  TextClass,
  textClassStyles,
} from '@/ui/text/textClasses';
import type { Gradient, Theme } from '@/ui/theme/themes';
import { useTheme } from '@/ui/theme/useTheme';

export const NEGATIVE_TYPE = { MINUS: 'minus', BRACKETS: 'brackets' } as const;
export type NEGATIVE_TYPE = (typeof NEGATIVE_TYPE)[keyof typeof NEGATIVE_TYPE];

// The symbol is as high as the digits, and stands where the platform's font has them.
const SYMBOL_SIZE_DIVISOR = IS_PLATFORM_IOS ? 1.4 : 1.52;
/**
 * Divides the font size to give the top margin. At a size of 24 the symbol moves up by 2 on iOS
 * and down by 0.6 elsewhere.
 */
const SYMBOL_OFFSET_DIVISOR = IS_PLATFORM_IOS ? -12 : 40;

/**
 * Text of 14 gives a symbol 10 high on iOS. AnimatedImpactValue sizes its shimmer bar with this
 * too, so the row keeps its height when the amount arrives.
 */
export const getImpactSymbolHeightForTextClass = ({
  theme,
  textClass,
}: {
  theme: Theme;
  textClass: TextClass;
}) => textClassStyles(theme, textClass).fontSize / SYMBOL_SIZE_DIVISOR;

/** One step heavier than the text, beside which thin lines would look pale. */
const symbolOfFace: Record<FontStyle, IconType> = {
  [FontStyle.REGULAR]: IconType.CVN_SYMBOL,
  [FontStyle.MEDIUM]: IconType.CVN_SYMBOL_DEMIBOLD,
  [FontStyle.DEMIBOLD]: IconType.CVN_SYMBOL_BOLD,
  [FontStyle.BOLD]: IconType.CVN_SYMBOL_BOLD,
  [FontStyle.HEAVY]: IconType.CVN_SYMBOL_BOLD,
};

/**
 * The default is worked out from isBold only when boldness is undefined; a given boldness decides
 * alone.
 */
export const getImpactSymbolIconTypeForTextClass = ({
  isBold,
  boldness = getDefaultBoldnessForIsBold(isBold),
}: {
  textClass?: TextClass;
  isBold?: boolean;
  boldness?: number;
}): IconType => symbolOfFace[getFontStyleForBoldness({ boldness })];

/**
 * The type check has to come first: in JavaScript null >= 0 is true, so null would otherwise pass
 * a minimum of 0.
 */
export const isImpactInputAmountValid = ({
  amount,
  minValue = 1,
}: {
  amount?: number | null;
  minValue?: number;
}): boolean => typeof amount === 'number' && amount >= minValue;

export interface ImpactValueProps {
  /**
   * Null is shown as 0, undefined as no number at all.
   */
  val?: number | null;
  textClass?: TextClass;
  isBold?: boolean;
  /**
   * A gradient colours the number; the symbol takes its first colour, as an icon has a single one.
   */
  textColor?: string | Gradient;
  symbolColor?: string;
  negativeType?: NEGATIVE_TYPE;
  /** Cuts a long amount instead of widening the row. */
  limitToParentWidth?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** An amount of Impact: the symbol, then the number. */
export const ImpactValue = ({
  val,
  textClass = TextClass.p3,
  isBold = false,
  textColor,
  symbolColor,
  negativeType = NEGATIVE_TYPE.MINUS,
  limitToParentWidth = false,
  style,
}: ImpactValueProps) => {
  const theme = useTheme();
  const { primaryText, red } = theme.colors;
  // An empty string or an empty gradient has length 0 and gives way to the theme's text colour.
  const paint = textColor?.length ? textColor : primaryText;
  // Exactly one of flatColor and gradient is set from here on, and the code below chooses by which
  // one it is.
  const flatColor = typeof paint === 'string' ? paint : undefined;
  const gradient = typeof paint === 'string' ? undefined : paint;

  // Number(null) is 0, and so would be taken for a real amount; undefined is turned into NaN
  // explicitly to keep the two cases apart.
  const amount = val === undefined ? Number.NaN : Math.abs(Number(val));
  // Comparisons with NaN are false, so a missing amount gets no sign.
  const isNegative = Number(val) < 0;
  const hasBrackets = isNegative && negativeType === NEGATIVE_TYPE.BRACKETS;
  // Signs can't continue a gradient that belongs to the number's own text, so beside one they are
  // red.
  const sign = (text: string, signStyle: ViewStyle) => (
    <Text type={textClass} isBold={isBold} style={[signStyle, { color: flatColor ?? red }]}>
      {text}
    </Text>
  );

  // The number sits in a view of its own, so that limiting the width cuts the digits and leaves
  // symbol and signs whole.
  return (
    <View style={[styles.row, style]}>
      {isNegative && negativeType === NEGATIVE_TYPE.MINUS && sign('-', styles.minus)}
      {hasBrackets && sign('(', styles.bracket)}
      <View style={{ marginTop: textClassStyles(theme, textClass).fontSize / SYMBOL_OFFSET_DIVISOR }}>
        <Icon
          type={getImpactSymbolIconTypeForTextClass({ isBold })}
          iconSize={getImpactSymbolHeightForTextClass({ theme, textClass })}
          color={symbolColor || (flatColor ?? gradient?.[0])}
          aria-label={t('impact')}
        />
      </View>
      <View style={limitToParentWidth && styles.limited}>
        <Text
          type={textClass}
          isBold={isBold}
          numberOfLines={1}
          useGradient={gradient}
          style={flatColor ? { color: flatColor } : undefined}
        >
          {formatAmount(amount)}
        </Text>
      </View>
      {hasBrackets && sign(')', styles.bracket)}
    </View>
  );
};

const styles = StyleSheet.create({
  // Browsers know where the letters stand, also those of the text around this row.
  row: { flexDirection: 'row', alignItems: Platform.OS === 'web' ? 'baseline' : 'center' },
  minus: { marginHorizontal: 1, marginTop: -2 },
  bracket: { marginHorizontal: 1 },
  limited: { flex: 1, flexGrow: 1 },
});
