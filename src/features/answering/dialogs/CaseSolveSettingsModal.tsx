/*
 * Shows a small overlay with a title, a placeholder sentence and a button. The header's close
 * control, a press on the backdrop and the button share one handler, which closes the dialog
 * through its navigation object.
 */
import { StyleSheet } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { Button } from '@/ui/button/Button';
import { CvnOverlay } from '@/ui/dialog/CvnOverlay';
import { DialogHeader } from '@/ui/dialog/DialogHeader';
import { type DialogRoute, useClosing } from '@/ui/dialog/useClosing';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';

/** Holds the place of settings for solving, of which there are none yet. */
export const CaseSolveSettingsModal = ({ navigation }: DialogRoute) => {
  const close = useClosing(navigation);
  // The wrapper drops whatever the press handlers pass in, such as a press event. The sibling
  // dialogs hand close a callback as its first argument, so an event must not land there.
  const dismiss = () => close();
  return (
    <CvnOverlay aria-label={t('solve_settings_title')} onBackdropPress={dismiss} overlayStyle={styles.panel}>
      <DialogHeader title={t('solve_settings_title')} onClose={dismiss} />
      <Text type={TextClass.p4} style={styles.text}>
        {t('solve_settings_placeholder')}
      </Text>
      <Button title={t('okay')} onPress={dismiss} containerStyle={styles.wide} />
    </CvnOverlay>
  );
};

const styles = StyleSheet.create({
  panel: { width: '90%' },
  text: { marginVertical: spacingScale.standard, textAlign: 'center' },
  wide: { width: '100%' },
});
