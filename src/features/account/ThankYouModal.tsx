import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { CvnOverlay } from '@/ui/dialog/CvnOverlay';
import { DialogText } from '@/ui/dialog/DialogText';
import { overlayBox } from '@/ui/dialog/overlayBox';
import { PrimaryCTA } from '@/ui/dialog/PrimarySecondaryCTARow';
import { type DialogRoute, useClosing } from '@/ui/dialog/useClosing';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { commonStyles } from '@/ui/theme/commonStyles';
import { dialogStyles } from './dialogStyles';
import { Paragraphs } from './Paragraphs';
import { ThankYouIllustration } from './ThankYouIllustration';

export const ThankYouModal = ({ navigation }: DialogRoute) => {
  const close = useClosing(navigation);
  // What a link has opened meanwhile stays above the tabs.
  const goHome = () => close(() => MainNavigationService.jumpToTab(NAVIGATOR_ROUTE_NAMES.HOME_TAB));

  return (
    <CvnOverlay aria-label={t('thank_you_joining_title')} overlayStyle={overlayBox}>
      <DialogText>
        <Text type={TextClass.p2} isBold role="heading">
          {t('thank_you_joining_title')}
        </Text>
        <Paragraphs texts={['thank_you_first_para', 'thank_you_second_para']} />
        <View style={styles.picture}>
          <ThankYouIllustration width={260} height={130} style={[commonStyles.boxShadow, styles.drawing]} />
        </View>
      </DialogText>
      <PrimaryCTA
        containerStyle={dialogStyles.wideButton}
        outerStyle={dialogStyles.buttons}
        onPress={goHome}
      />
    </CvnOverlay>
  );
};

const styles = StyleSheet.create({
  drawing: { maxWidth: '100%' },
  picture: { alignItems: 'center', marginTop: spacingScale.standard, marginBottom: spacingScale[3] },
});
