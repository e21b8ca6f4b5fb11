/*
 * Lets somebody choose an amount and a card, then hands the caller what a purchase needs; the
 * purchase itself is not made here. The amount comes from presets, a typed value or the need
 * worked out from `totalAmount`, and goes through `useAmountChoice`, which shares the kept form.
 * On confirming, `useCardPayment` gets the amount and `pay`, and `pay` reports to the caller. The
 * kept form is ended by cancelling, or by the caller through `onPaid`. Amounts are in
 * `selectedCurrency`, prices in dollars.
 */
import { type ReactNode, useEffect } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { CREDIT_CARD_PAYMENT_CANCEL, CREDIT_CARD_PAYMENT_CONFIRM } from '@/base/analyticsEvents';
import { Currency } from '@/base/enums';
import { spacingScale } from '@/base/spacing';
import { fill, t } from '@/base/strings';
import { formatAmount, formatFloat } from '@/base/text';
import { impactSummaryActions } from '@/domain/economy/actions';
import { getImpactNet } from '@/domain/economy/selectors';
import type { Purchase } from '@/domain/orders/actions';
import { orderSelectors } from '@/domain/orders/selectors';
import { createImpactXmlTag } from '@/models/markup/write';
import { PrimarySecondaryCTARow } from '@/ui/dialog/PrimarySecondaryCTARow';
import { ImpactValue } from '@/ui/impact/ImpactValue';
import { useKeptForm } from '@/ui/input/useKeptForm';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { Divider, DividerType } from '@/ui/widgets/Divider';
import { LabelledRow } from '@/ui/widgets/LabelledRow';
import { AmountStrip, CustomAmount } from './AmountStrip';
import { CreditCardInput } from './CreditCardInput';
import { useAmountChoice } from './useAmountChoice';
import { useCardPayment } from './useCardPayment';

/**
 * In dollars even when Impact is chosen: they are divided by the rate before they are shown.
 */
const DEFAULT_AMOUNTS = [10, 20, 50, 100];

export interface CreditCardPaymentPromptProps {
  /** In both, "%impact" stands for the balance. */
  title?: string;
  subtitle?: string;
  /** In dollars; null for none. */
  defaultPaymentAmounts?: readonly number[] | null;
  /** What the caller needs in all. */
  totalAmount?: number;
  canEditCustomAmount?: boolean;
  /** Only what the balance lacks of `totalAmount` is to be bought. */
  useExistingBalance?: boolean;
  /** Of the payment. */
  currency?: string;
  /** Of the amounts to choose from. */
  selectedCurrency?: string;
  cancelButtonText?: string;
  onCancel?(): void;
  /** Nothing has been paid yet: that is the caller's part. */
  onSuccess?(purchase: Purchase): void;
  analyticsLocation?: string;
  children?: ReactNode;
}

/**
 * Rounds to two decimals, so 33.333 becomes 33.33. It serves amounts of Impact as well as dollars.
 */
const toCents = (amount: number) => Math.round(amount * 100) / 100;

const Heading = ({ title, subtitle, balance }: { title: string; subtitle: string; balance: number }) => {
  const dispatch = useDispatch();
  useEffect(() => {
    // The balance is requested only if the words mention it, and again when they change.
    if ((title + subtitle).includes('%impact')) dispatch(impactSummaryActions.getImpactSummaryData());
  }, [title, subtitle, dispatch]);

  // The balance goes in as markup, which is why the texts below need `enableParsingData`: without
  // it the tag itself would not be turned into an Impact value.
  const values = { '%impact': createImpactXmlTag({ amount: balance }) };
  return (
    <View>
      <Text type={TextClass.p3} isBold role="heading" enableParsingData>
        {fill(title, values)}
      </Text>
      {subtitle ? (
        <Text type={TextClass.p3} enableParsingData>
          {fill(subtitle, values)}
        </Text>
      ) : null}
    </View>
  );
};

/** Chooses an amount and a card, and hands back what a purchase needs. */
export const CreditCardPaymentPrompt = ({
  title = t('credit_card_payment_prompt_title'),
  subtitle = t('credit_card_payment_prompt_subtitle'),
  defaultPaymentAmounts = DEFAULT_AMOUNTS,
  totalAmount,
  canEditCustomAmount = true,
  useExistingBalance = false,
  currency = Currency.USD,
  selectedCurrency = Currency.USD,
  cancelButtonText = t('cancel'),
  onCancel,
  onSuccess,
  analyticsLocation: source = 'CreditCardPaymentPrompt',
  children,
}: CreditCardPaymentPromptProps) => {
  const { divider, primaryGradient } = useTheme().colors;
  const balance = useSelector(getImpactNet);
  const exchange = useSelector(orderSelectors.impactUsdExchange);
  const isInDollars = selectedCurrency === Currency.USD;
  // Dollars for one unit of the selected currency. A missing or zero exchange counts as 1, which
  // keeps the division below from giving Infinity or NaN. At an exchange of 0.25 the presets of
  // 10, 20, 50 and 100 dollars become 40, 80, 200 and 400 Impact.
  const rate = isInDollars ? 1 : exchange || 1;
  // With a total of 50 and a balance of 12.5 this is 37.5. A total that is missing or zero is
  // passed on as it is, without subtracting the balance.
  const need = useExistingBalance && totalAmount ? toCents(totalAmount - balance) : totalAmount;
  const presets = (defaultPaymentAmounts ?? []).map((dollars) => toCents(dollars / rate));
  // The words tell what the Impact is for. What was typed of the card is kept nowhere.
  const form = useKeptForm<{ amount: number }>(`purchase ${title} ${subtitle}`);
  const choice = useAmountChoice(presets, 0, form, need);
  const { card, isBusy, isBusyNow, confirm } = useCardPayment(currency);
  const { amount } = choice;
  // The dollars that `wanted` costs: 40 Impact at an exchange of 0.25 give 10. The confirm button
  // shows this same figure, so what is read there is what `pay` hands on as `expectedPrice`.
  const priceOf = (wanted: number) => toCents(isInDollars ? wanted : wanted * exchange);
  // Shared by the row of the needed amount and the strip. With presets, that row shows the need as
  // plain text and the strip holds the field; without them no strip is drawn, and the row holds
  // the field itself. If typing isn't allowed, the need stands in both places.
  const amounts = { choice, isInDollars, fixed: canEditCustomAmount ? undefined : { amount: need } };

  // Passed to `confirm` rather than called by the button. The token is optional, so a caller must
  // cope without one. The kept amount outlives this step: it goes only when the caller runs
  // `onPaid`, so a payment that fails can leave it in place.
  const pay = (wanted: number, stripeSourceToken?: string) => {
    onSuccess?.({
      amount: wanted,
      stripeSourceToken,
      expectedPrice: priceOf(wanted),
      onPaid: form.end,
    });
    track(CREDIT_CARD_PAYMENT_CONFIRM, ANALYTICS_ACTION_EVENTS.CLICKED, { source, amount: wanted, currency });
  };

  const cancel = () => {
    // Read from the ref at the moment of the press, since `isBusy` disables the button only from
    // the next render on. A cancel during a running payment would otherwise end the form and tell
    // the caller that nothing is wanted.
    if (isBusyNow.current) return;
    form.end();
    onCancel?.();
    Keyboard.dismiss();
    track(CREDIT_CARD_PAYMENT_CANCEL, ANALYTICS_ACTION_EVENTS.CLICKED, { source });
  };

  const rule = <Divider type={DividerType.Horizontal} color={divider} />;
  return (
    <View>
      <View style={styles.form}>
        <Heading title={title} subtitle={subtitle} balance={balance} />
        {useExistingBalance ? (
          <View style={styles.sums}>
            {isInDollars ? null : (
              <>
                {rule}
                <LabelledRow label={t('credit_card_amount_total')}>
                  <ImpactValue val={totalAmount} />
                </LabelledRow>
                <LabelledRow label={t('credit_card_present_balance')}>
                  <Text type={TextClass.p3}>–</Text>
                  <ImpactValue val={balance} textColor={primaryGradient} />
                </LabelledRow>
              </>
            )}
            {rule}
            <LabelledRow label={t('credit_card_amount_needed')}>
              {/* With presets, the field to type in stands among them. */}
              <CustomAmount {...amounts} {...(presets.length > 0 && { fixed: { amount: need } })} />
            </LabelledRow>
          </View>
        ) : null}
        {presets.length > 0 ? <AmountStrip {...amounts} /> : null}
        <View style={styles.sums}>
          <LabelledRow label={`${t('credit_card_cost_per_impact')}:`}>
            <Text type={TextClass.p3}>{`× $${formatFloat(rate, { minimumFractionDigits: 2 })}`}</Text>
          </LabelledRow>
          {rule}
          <LabelledRow label={`${t('credit_card_total_cost')}:`} isBold>
            {amount === undefined ? null : (
              <Text type={TextClass.p3} isBold>{`$${formatAmount(toCents(amount * rate))}`}</Text>
            )}
          </LabelledRow>
        </View>
        <CreditCardInput ref={card} />
        <PrimarySecondaryCTARow
          secondaryProps={{ title: cancelButtonText, isDisabled: isBusy }}
          onSecondaryPress={cancel}
          primaryProps={{
            title:
              amount === undefined ? t('confirm') : `${t('confirm')} ($${formatAmount(priceOf(amount))})`,
            isDisabled: amount === undefined || isBusy,
          }}
          onPrimaryPress={() => void confirm(amount, pay)}
        />
      </View>
      {children}
    </View>
  );
};

const styles = StyleSheet.create({
  form: { gap: spacingScale[3] },
  sums: { gap: spacingScale[1] },
});
