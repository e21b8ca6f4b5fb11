/*
 * Renders a dialog card with the user's net Impact balance, read live from the Redux store, above
 * two explaining paragraphs. A press on the backdrop and a press on the close icon run the same
 * handler, so both ways out behave alike. That handler is either the one the parent passes in or
 * the dialog's own closing through its navigation.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { getImpactNet } from '@/domain/economy/selectors';
import { CvnOverlay } from '@/ui/dialog/CvnOverlay';
import { type DialogRoute, useClosing } from '@/ui/dialog/useClosing';
import { LARGE_HIT_SLOP_SIZE } from '@/ui/dimensions';
import { ICON_SIZE, Icon, IconType } from '@/ui/icons/Icon';
import { ImpactValue } from '@/ui/impact/ImpactValue';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_MEDIUM } from '@/ui/theme/borders';
import { useTheme } from '@/ui/theme/useTheme';
import { Paragraphs } from './Paragraphs';

/** Shows the balance, and what it is for. */
export const ImpactBalanceInformationModal = ({
  navigation,
  onDismiss,
}: DialogRoute & { onDismiss?(): void }) => {
  const { blue, impactGradient, impactGradientStart, primaryBackground } = useTheme().colors;
  const balance = useSelector(getImpactNet);
  const close = useClosing(navigation);
  // A given onDismiss replaces the closing and is not added to it, so a parent that passes one
  // must take the dialog away itself. The arrow function around close drops whatever a press
  // passes along, since close takes its arguments as callbacks to run.
  const dismiss = onDismiss ?? (() => close());

  return (
    <CvnOverlay
      aria-label={t('impact_balance_modal_title')}
      onBackdropPress={dismiss}
      overlayStyle={styles.panel}
    >
      <View style={[styles.card, { backgroundColor: primaryBackground }]}>
        <Text type={TextClass.h5} isBold role="heading">
          {t('impact_balance_modal_title')}
        </Text>
        <View style={styles.balance}>
          <Text type={TextClass.p3} isBold>
            {t('impact_balance_modal_subtitle')}
          </Text>
          <ImpactValue isBold val={balance} textColor={impactGradient} symbolColor={impactGradientStart} />
        </View>
        <Paragraphs texts={['impact_balance_modal_first_para', 'impact_balance_modal_second_para']} />
        <Icon
          type={IconType.CLOSE}
          color={blue}
          touchableSize={ICON_SIZE.MEDIUM + 2 * LARGE_HIT_SLOP_SIZE}
          onPress={dismiss}
          style={styles.close}
        />
      </View>
    </CvnOverlay>
  );
};

/**
 * The panel loses its padding, margin, background and shadow, so that only the card inside it is
 * seen as the dialog. The close icon is placed absolutely and takes no room in the card's column.
 */
const styles = StyleSheet.create({
  panel: { padding: 0, marginHorizontal: 0, backgroundColor: 'transparent', boxShadow: 'none' },
  card: {
    alignItems: 'flex-start',
    marginHorizontal: spacingScale.standard,
    padding: spacingScale.standard,
    borderRadius: BORDER_RADIUS_MEDIUM,
  },
  balance: { flexDirection: 'row', alignItems: 'baseline', marginTop: spacingScale[2] },
  close: { position: 'absolute', top: spacingScale[1], right: spacingScale[1] },
});
