/*
 * Draws the rows of the order form: title, pressable parameters, offer and total. They keep no
 * state of their own: ItemOrder passes the values in and takes changes through callbacks or
 * through the offer object, whose text and methods the offer row uses. Only the total row reads
 * the store, for the exchange rate. The other rows share one theme-dependent style function.
 */
import type { Ref } from 'react';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { formatFloat } from '@/base/text';
import { orderSelectors } from '@/domain/orders/selectors';
import { createImpactXmlTag } from '@/models/markup/write';
import { Icon, IconType } from '@/ui/icons/Icon';
import { ImpactValue } from '@/ui/impact/ImpactValue';
import { ImpactInput } from '@/ui/input/ImpactInput';
import { TextInput, type TextInputHandle } from '@/ui/input/TextInput';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TEXT_BOLDNESS, TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_DEFAULT } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { LabelledRow } from '@/ui/widgets/LabelledRow';
import { TITLE_MAX_LENGTH } from './itemOrderProps';
import type { Offer } from './useOffer';

/**
 * The minus button passes this negated, so a press calls offer.add with -5 or 5.
 */
const OFFER_STEP = 5;

interface TitleProps {
  title: string;
  editable: boolean;
  onChange(title: string): void;
}

/**
 * The counter shows the raw length, but findFault trims before it checks the minimum: 14 letters
 * and three blanks show as 17 / 120 and are still refused. maxLength uses the same limit that the
 * counter names.
 */
export const TitleField = ({ title, editable, onChange }: TitleProps) => {
  const styles = useStyles(getStyles);
  return (
    <View style={[styles.field, styles.title]}>
      <View style={styles.captions}>
        <Text type={TextClass.p5} isBold>
          {t('title')}
        </Text>
        <Text type={TextClass.p6}>{`${title.length} / ${TITLE_MAX_LENGTH}`}</Text>
      </View>
      <TextInput
        aria-label={t('title')}
        placeholder={t('enter_item_title')}
        multiline
        maxLength={TITLE_MAX_LENGTH}
        minimumHeight={44}
        syncValueWithProp={false}
        value={title}
        editable={editable}
        onChangeText={onChange}
      />
    </View>
  );
};

export const ParameterRow = ({
  title,
  value,
  onPress,
}: {
  title: string;
  value: string;
  onPress(): void;
}) => {
  // The value may shrink and is cut to one line, so a long one leaves room for the chevron.
  const styles = useStyles(getStyles);
  return (
    <CvnPressableOpacity onPress={onPress} style={styles.parameter}>
      <LabelledRow label={`${title}:`} isBold>
        <Text type={TextClass.p3} numberOfLines={1} style={styles.value}>
          {value}
        </Text>
        <Icon type={IconType.CHEVRON_RIGHT} iconSize={14} />
      </LabelledRow>
    </CvnPressableOpacity>
  );
};

interface OfferProps {
  /**
   * Passed on to the input, so that ItemOrder can focus the offer after the panel dialog.
   */
  ref: Ref<TextInputHandle>;
  offer: Offer;
  minPrice: number;
  editable: boolean;
  hasButtons: boolean;
}

export const OfferRow = ({ ref, offer, minPrice, editable, hasButtons }: OfferProps) => {
  const styles = useStyles(getStyles);
  // Gives false instead of an icon when the buttons are switched off, and React draws nothing for
  // it. The buttons don't look at editable; during an order it is ItemOrder's locked style that
  // keeps touches from them.
  const drawButton = (type: IconType, label: string, step: number) =>
    hasButtons && (
      <Icon
        type={type}
        aria-label={label}
        iconSize={14}
        touchableSize={30}
        onPress={() => offer.add(step)}
        style={styles.round}
      />
    );
  return (
    <LabelledRow
      label={t('item_order_impact_offer_title')}
      isBold
      note={<Text type={TextClass.p5}>{t('item_order_impact_offer_body')}</Text>}
    >
      {drawButton(IconType.MINUS, t('item_order_offer_less'), -OFFER_STEP)}
      <ImpactInput
        ref={ref}
        aria-label={t('item_order_impact_offer_title')}
        leadingText="×"
        boldness={TEXT_BOLDNESS.MEDIUM}
        selectTextOnFocus
        minValue={minPrice}
        value={offer.text}
        editable={editable}
        onChangeText={offer.onChangeText}
        style={[styles.field, styles.value]}
      />
      {drawButton(IconType.PLUS, t('item_order_offer_more'), OFFER_STEP)}
    </LabelledRow>
  );
};

export const TotalRow = ({ impactCost }: { impactCost?: number }) => {
  // Two to four decimals: 0.5 shows as 0.50 and 0.123456 as 0.1235.
  const rate = formatFloat(useSelector(orderSelectors.impactUsdExchange), {
    minimumFractionDigits: 2,
    maximumFractionDigits: 4,
  });
  // A markup tag for an amount of 1, placed inside the note's text, which needs enableParsingData
  // to render it as more than plain characters. The no-break space keeps it on one line with the
  // word that follows.
  const one = createImpactXmlTag({ amount: 1, noGradient: true });
  return (
    <LabelledRow
      label={t('item_order_total_impact')}
      isBold
      note={
        <Text
          type={TextClass.p5}
          enableParsingData
        >{`${one}\u00A0${t('item_order_impact_worth')} $${rate} USD.`}</Text>
      }
    >
      <ImpactValue val={impactCost} isBold />
    </LabelledRow>
  );
};

/**
 * The radius of round is half the icons' touchable size of 30, which makes a circle. field is
 * shared by the title and the offer input, and value lets both the parameter's text and the offer
 * input shrink in a narrow row.
 */
const getStyles = ({ colors }: Theme) => ({
  field: {
    paddingHorizontal: spacingScale[3],
    paddingVertical: spacingScale[2],
    borderRadius: BORDER_RADIUS_DEFAULT,
    backgroundColor: colors.inputBackground,
  },
  title: { minHeight: 80, gap: spacingScale[1] },
  captions: { flexDirection: 'row' as const, justifyContent: 'space-between' as const },
  parameter: { paddingVertical: spacingScale[1] },
  value: { flexShrink: 1 },
  round: { borderRadius: 15, backgroundColor: colors.inputBackground },
});
