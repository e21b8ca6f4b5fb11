/*
 * Shows an overlay with a picture, a heading, a short text and one button. The backdrop and the
 * button both run confirm, which passes the optional onDismiss to close. Styles are built from the
 * theme, since one margin depends on dark mode.
 */
import { View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { ImageSolveCaseInfo } from '@/ui/background/pictures';
import { Button } from '@/ui/button/Button';
import { CvnOverlay } from '@/ui/dialog/CvnOverlay';
import { DialogText } from '@/ui/dialog/DialogText';
import { type DialogRoute, useClosing } from '@/ui/dialog/useClosing';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_LARGE } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';

/** Introduces the rewards for solving. */
export const SolveCaseInformationModal = ({
  navigation,
  onDismiss,
}: DialogRoute & { onDismiss?(): void }) => {
  const styles = useStyles(createStyles);
  const close = useClosing(navigation);
  // Here onDismiss is a prop beside navigation and not a route param, so whoever renders the
  // component has to supply it. Left out, close receives undefined.
  const confirm = () => close(onDismiss);

  return (
    <CvnOverlay
      aria-label={t('solve_case_info_modal_title')}
      onBackdropPress={confirm}
      overlayStyle={styles.panel}
    >
      <DialogText>
        <ImageSolveCaseInfo resizeMode="contain" style={styles.picture} />
        <View style={styles.text}>
          <Text type={TextClass.p5} isBold>
            {t('solve_case_info_modal_introducing').toUpperCase()}
          </Text>
          <Text type={TextClass.h5} isBold useGradient role="heading">
            {t('solve_case_info_modal_title')}
          </Text>
          <Text type={TextClass.p4} style={styles.sentence}>
            <Text type={TextClass.p4} isBold>
              {t('solve_case_info_modal_first_para_bold')}
            </Text>
            {t('solve_case_info_modal_first_para')}
          </Text>
        </View>
      </DialogText>
      <Button
        title={t('solve_case_info_modal_got_it')}
        onPress={confirm}
        containerStyle={styles.wide}
        outerStyle={styles.button}
      />
    </CvnOverlay>
  );
};

/**
 * The panel takes 85% of its parent up to 420: a parent 400 wide gives 340, while one 600 wide
 * would give 510 and is held at 420. Zero padding lets the picture reach the edges, and the hidden
 * overflow clips it to the rounded corners. The text and the button therefore bring their own 85%
 * width. The const assertion keeps values such as 'hidden' as literal types, which style props
 * require.
 */
const createStyles = (_: Theme, isDark: boolean) =>
  ({
    panel: { width: '85%', maxWidth: 420, padding: 0, overflow: 'hidden', borderRadius: BORDER_RADIUS_LARGE },
    picture: { width: '100%', height: 180 },
    text: { width: '85%', alignSelf: 'center', marginTop: isDark ? spacingScale.standard : 0 },
    sentence: { marginTop: spacingScale[2] },
    wide: { width: '100%' },
    button: { width: '85%', marginVertical: spacingScale.standard },
  }) as const;
