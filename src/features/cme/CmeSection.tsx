/*
 * Sums up a case's credit in one sentence and offers the next step. One flag, isRedeemed, steers
 * the whole box: it picks the green tint, the badge, the opening words, and whether the foot holds
 * a link to the CME screen or the redeem button. Nothing is paid here; a press on the button is
 * tracked and handed to the caller.
 */
import { StyleSheet, View } from 'react-native';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { CME_FROM_SUMMARY_REDEEMABLE } from '@/base/analyticsEvents';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { IconBadge, tintStyles } from '@/features/feeds/IconBadge';
import { type CmeCredit, CmeCreditType } from '@/models/cme';
import { MainNavigationService } from '@/navigation/service';
import { Button } from '@/ui/button/Button';
import { Icon, IconType } from '@/ui/icons/Icon';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { InfoSection } from '@/ui/section/InfoSection';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_LARGE } from '@/ui/theme/borders';
import { commonStyles } from '@/ui/theme/commonStyles';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';

interface Props {
  /** Without one there is nothing to redeem. */
  cmeCredit: CmeCredit | null;
  /**
   * Without it the redeem button still tracks the click, but leads nowhere.
   */
  redemptionPress?(): void;
}

/** In a case's summary: how much credit the case carries, and whether it is redeemed. */
export const CmeSection = ({ cmeCredit, redemptionPress }: Props) => {
  // The empty object lets a null credit be taken apart too, which leaves all three fields
  // undefined.
  const { credits, creditType, redeemedAt } = cmeCredit ?? {};
  // A missing credit counts as redeemed, so that no redeem button is offered for it. The sentence
  // then has neither a number nor a date.
  const isRedeemed = !cmeCredit || Boolean(redeemedAt);
  const styles = useStyles(getStyles);
  const { green } = useStyles(tintStyles);
  const { blue, tertiaryGradient } = useTheme().colors;
  // An undefined type, as with a null credit, falls to the generic wording along with the other
  // types.
  const kind = t(
    creditType === CmeCreditType.AMA_PRA_CATEGORY_1
      ? 'cme_section_credit_pra_1'
      : 'cme_section_credit_generic',
  );

  const redeem = () => {
    track(CME_FROM_SUMMARY_REDEEMABLE, ANALYTICS_ACTION_EVENTS.CLICKED);
    redemptionPress?.();
  };

  // For a credit of 0.5 without a redemption time, the sentence is the cme_section_body text, a
  // bold 0.5, the kind and a full stop. With a time it opens with the word for redeemed, and a
  // lower-cased "on" and the date come before the stop. The pieces run together on one line, so
  // the spaces between them are part of the strings.
  return (
    <InfoSection title={t('cme')}>
      <View style={[styles.box, isRedeemed && green]}>
        <View style={styles.row}>
          {isRedeemed && <IconBadge iconSize={13} strokeWidth={4} />}
          <Text type={TextClass.p3} style={styles.text}>
            {`${t(isRedeemed ? 'redeemed' : 'cme_section_body')} `}
            {cmeCredit && <Text type={TextClass.p3} isBold>{`${credits} `}</Text>}
            {redeemedAt
              ? `${kind} ${t('on').toLowerCase()} ${redeemedAt.getPrettyTimeStringSimple()}.`
              : `${kind}.`}
          </Text>
        </View>
        {isRedeemed ? (
          <CvnPressableOpacity onPress={() => MainNavigationService.navigate('CmeScreen')} style={styles.row}>
            <Text type={TextClass.p3} style={[styles.text, { color: blue }]}>
              {t('cme_section_email_my_cme')}
            </Text>
            <Icon type={IconType.CHEVRON_RIGHT} color={blue} iconSize={14} />
          </CvnPressableOpacity>
        ) : (
          <Button
            title={t('redeem')}
            gradient={tertiaryGradient}
            onPress={redeem}
            innerStyle={styles.button}
          />
        )}
      </View>
    </InfoSection>
  );
};

/**
 * The text may shrink because React Native does not shrink items by default, and a long sentence
 * would push past the row's edge beside an icon.
 */
const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    box: {
      ...commonStyles.offsetBoxShadowFeed,
      gap: spacingScale[3],
      marginHorizontal: spacingScale.standard,
      padding: spacingScale[4],
      borderRadius: BORDER_RADIUS_LARGE,
      backgroundColor: colors.primaryBackground,
    },
    row: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[2] },
    text: { flexShrink: 1 },
    button: { height: 36 },
  });
