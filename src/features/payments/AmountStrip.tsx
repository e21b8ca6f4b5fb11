/*
 * Draws a choice of amounts as one radio group: a cell for each preset, then a last cell for
 * another amount. The chosen state lives in the `choice` that the caller passes in: a press on a
 * preset reports its index there, and the next render marks the cell with that index. The field
 * takes its props from the same object. `CustomAmount` can also stand alone, outside the strip.
 */
import { Pressable, type StyleProp, View, type ViewStyle } from 'react-native';
import { MAX_CURRENCY_DECIMALS } from '@/base/constants';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { formatAmount } from '@/base/text';
import { ImpactValue } from '@/ui/impact/ImpactValue';
import { FormattedNumberInput } from '@/ui/input/FormattedNumberInput';
import { ImpactInput } from '@/ui/input/ImpactInput';
import { Tickable } from '@/ui/press/Tickable';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_DEFAULT } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import type { AmountChoice } from './useAmountChoice';

const Amount = ({
  amount,
  isInDollars,
  color,
}: {
  amount?: number;
  isInDollars?: boolean;
  color?: string;
}) =>
  isInDollars ? (
    <Text type={TextClass.p3} isBold style={color ? { color } : undefined}>{`$${formatAmount(amount)}`}</Text>
  ) : (
    <ImpactValue val={amount} isBold textColor={color} />
  );

interface Props {
  choice: AmountChoice;
  /**
   * Picks both the way amounts are written and the kind of field. Nothing here converts, so the
   * amounts in `choice` must already be in that unit.
   */
  isInDollars?: boolean;
  /** Shown in place of a field to type in. */
  fixed?: { amount?: number };
  style?: StyleProp<ViewStyle>;
}

/** The amount that is none of the presets. */
export const CustomAmount = ({ choice: { fieldProps }, isInDollars, fixed, style }: Props) => {
  const styles = useStyles(getStyles);
  // `fieldProps` is spread first, so the label, placeholder and weight given here win over the
  // same names in it.
  const shared = {
    ...fieldProps,
    'aria-label': t('credit_card_other_amount'),
    placeholder: t('other'),
    isBold: true,
  };
  // The presence of `fixed` decides, not its amount: `{ amount: undefined }` takes the field away,
  // too.
  if (fixed) {
    return (
      <View style={style}>
        <Amount amount={fixed.amount} isInDollars={isInDollars} />
      </View>
    );
  }
  if (!isInDollars) return <ImpactInput {...shared} style={style} />;
  return (
    <Pressable
      accessible={false}
      tabIndex={-1}
      onPress={() => {
        // A press on the dollar sign or beside the field has to act like one in the field. The
        // wrapper itself stays out of the focus order, which leaves the input as the one stop
        // there.
        fieldProps.ref.current?.focus();
        fieldProps.onPress();
      }}
      style={[styles.dollars, style]}
    >
      <Text type={TextClass.p3} isBold>
        $
      </Text>
      <FormattedNumberInput
        {...shared}
        minValue={0}
        maxDecimals={MAX_CURRENCY_DECIMALS}
        style={styles.field}
      />
    </Pressable>
  );
};

/** The presets and, after them, the field for any other amount, as one row of cells. */
export const AmountStrip = ({ choice, isInDollars, fixed }: Props) => {
  const styles = useStyles(getStyles);
  const { primaryTextInverse } = useTheme().colors;
  return (
    <View role="radiogroup" aria-label={t('economy_amount')} style={styles.strip}>
      {choice.presets.map((amount, index) => {
        // An index that belongs to no preset leaves the preset cells off. The amounts serve as
        // React keys, so no two presets may be equal.
        const isOn = index === choice.index;
        return (
          <Tickable
            key={amount}
            role="radio"
            isOn={isOn}
            onPress={() => choice.choose(index)}
            style={[styles.cell, isOn && styles.chosen]}
          >
            <Amount amount={amount} isInDollars={isInDollars} color={isOn ? primaryTextInverse : undefined} />
          </Tickable>
        );
      })}
      <CustomAmount
        choice={choice}
        isInDollars={isInDollars}
        fixed={fixed}
        style={[styles.cell, styles.custom]}
      />
    </View>
  );
};

/**
 * The strip clips its content for the rounded corners, so a cell's outline is drawn 3 inside its
 * edge, where it isn't cut off.
 */
const getStyles = ({ colors }: Theme) => ({
  // The strip's own colour shows between the cells. Where they don't fit, the field gets a second row.
  strip: {
    flexDirection: 'row' as const,
    flexWrap: 'wrap' as const,
    gap: 1,
    overflow: 'hidden' as const,
    borderWidth: 1,
    borderColor: colors.blue,
    borderRadius: BORDER_RADIUS_DEFAULT,
    backgroundColor: colors.blue,
  },
  cell: {
    flexGrow: 1,
    minHeight: 44,
    alignItems: 'center' as const,
    justifyContent: 'center' as const,
    paddingHorizontal: spacingScale[1],
    outlineOffset: -3,
    backgroundColor: colors.primaryBackground,
  },
  chosen: { backgroundColor: colors.blue },
  custom: { minWidth: 80, maxWidth: '100%' as const },
  dollars: { flexDirection: 'row' as const, alignItems: 'center' as const },
  field: { flexShrink: 1 },
});
