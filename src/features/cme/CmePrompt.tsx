/*
 * Shows the survey, the price and two ways on: spending Impact on the credit, or buying Impact
 * first. The answers live in a kept form, are laid over the survey's first answers and go down to
 * CmeSurvey, whose changes go back into the form. useRedemption does the paying and the switching
 * of prompts. The form is ended on success and on cancel, but not on a failure or on leaving for
 * the purchase, so neither of those discards the answers here.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { fill, t } from '@/base/strings';
import type { CmeAnswers } from '@/domain/cme/actions';
import { formatCount } from '@/features/feeds/entryRules';
import { isrlUtils } from '@/models/isrl';
import { Button } from '@/ui/button/Button';
import { ButtonClass } from '@/ui/button/buttonClasses';
import { DEFAULT_HIT_SLOP } from '@/ui/dimensions';
import { ImpactValue } from '@/ui/impact/ImpactValue';
import { useKeptForm } from '@/ui/input/useKeptForm';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_MAX } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { CmeSurvey, FIRST_ANSWERS } from './CmeSurvey';
import { type RedemptionProps, useRedemption } from './useRedemption';

interface Props extends RedemptionProps {
  onCancel(): void;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** The card on which a case's credit is redeemed, after the survey that the accreditation requires. */
export const CmePrompt = ({ onCancel, style, children, ...redemption }: Props) => {
  const styles = useStyles(cmePromptStyles);
  const { white } = useTheme().colors;
  // The key carries the case's ISRL, so that answers given for one case do not turn up on the card
  // of another.
  const form = useKeptForm<CmeAnswers>(`cme ${isrlUtils.toString(redemption.cmeCredit.contextIsrl)}`);
  // Held answers replace the first ones field by field. Before anything is held, the first answers
  // stand.
  const answers = { ...FIRST_ANSWERS, ...form.held };
  // Handed over after the spread of redemption, so it takes the place of the caller's onSuccess
  // and has to call that one itself.
  const onSuccess = () => {
    form.end();
    redemption.onSuccess?.();
  };
  // The price is undefined for a credit that has no order, and the button then shows 0.
  const { price, redeem, offerPurchase } = useRedemption({ ...redemption, onSuccess });
  // Cancelling ends the form as well, so the card starts from the first answers when it is next
  // opened for this case.
  const cancel = () => {
    form.end();
    onCancel();
  };
  // True while no answer is given, which disables both spending and purchasing. The first answers
  // are three true and one false, so the card starts out ready; unticking all three leaves four
  // times false, and isOpen turns true until something is picked again.
  const isOpen = !Object.values(answers).includes(true);

  return (
    <View style={[styles.card, style]}>
      <View>
        <Text type={TextClass.p2} isBold role="heading" aria-level={2}>
          {fill(t('cme_redeem_n_credits'), { '%s': formatCount(redemption.cmeCredit.credits) })}
        </Text>
        <Text type={TextClass.p6}>{t('cme_answer_required_reminder').toUpperCase()}</Text>
      </View>
      <CmeSurvey answers={answers} onChange={form.hold} />
      <View style={styles.actions}>
        <Button type={ButtonClass.CLEAR} title={t('cancel')} onPress={cancel} innerStyle={styles.cancel} />
        <Button isDisabled={isOpen} onPress={() => redeem(answers)} innerStyle={styles.spend}>
          <Text type={TextClass.p3} isBold style={styles.white}>{`${t('spend')}: `}</Text>
          <ImpactValue val={price ?? 0} isBold textColor={white} symbolColor={white} />
          <Text type={TextClass.p3} isBold style={styles.white}>{` ${t('impact')}`}</Text>
        </Button>
      </View>
      <View style={styles.purchase}>
        <Text type={TextClass.p5}>{t('cme_purchase_impact')}</Text>
        <CvnPressableOpacity
          disabled={isOpen}
          hitSlop={DEFAULT_HIT_SLOP}
          onPress={offerPurchase}
          style={[styles.pill, isOpen && styles.off]}
        >
          <Text type={TextClass.p5} isBold style={isOpen ? styles.white : styles.inverse}>
            {t('cme_purchase')}
          </Text>
        </CvnPressableOpacity>
      </View>
      <View style={styles.disclaimer}>
        <Text type={TextClass.p6}>{t('cme_no_conflict')}</Text>
      </View>
      {children}
    </View>
  );
};

/**
 * In the purchase button's style array, off comes after pill, so its background replaces the
 * pill's while the button is disabled.
 */
export const cmePromptStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    card: { gap: spacingScale[3] },
    actions: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
    cancel: { paddingHorizontal: 0 },
    spend: { paddingHorizontal: spacingScale[5] },
    white: { color: colors.white },
    inverse: { color: colors.primaryTextInverse },
    purchase: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'flex-end',
      gap: spacingScale[2],
    },
    pill: {
      paddingVertical: spacingScale[1],
      paddingHorizontal: spacingScale[3],
      borderRadius: BORDER_RADIUS_MAX,
      backgroundColor: colors.primaryBackgroundInverse,
    },
    off: { backgroundColor: colors.disabled },
    disclaimer: {
      // Reaches the card's edges, and lends its colour to the one below.
      marginHorizontal: -spacingScale.standard,
      marginBottom: -spacingScale.standard,
      paddingHorizontal: spacingScale.standard,
      paddingVertical: spacingScale[3],
      backgroundColor: colors.secondaryBackground,
    },
  });
