/*
 * Shows a popup with a logo, two paragraphs with a link to the site, and a button to go on. The
 * route may carry an onDismiss callback, and confirm hands it to close, so whoever opened the
 * dialog can continue from there. Following the link opens the page without calling confirm.
 */
import { StyleSheet } from 'react-native';
import { ZENLO_LOGO_URL, ZENLO_URL } from '@/base/settings';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { openPage } from '@/navigation/openPage';
import { Button } from '@/ui/button/Button';
import { CvnModal } from '@/ui/dialog/CvnModal';
import { DialogText } from '@/ui/dialog/DialogText';
import { type DialogRoute, useClosing } from '@/ui/dialog/useClosing';
import { Link } from '@/ui/text/Link';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { ImageWithAltText } from '@/ui/widgets/ImageWithAltText';

/**
 * Null is allowed, so the dialog can be opened without params; confirm then passes undefined to
 * close.
 */
type Params = { onDismiss?(): void } | null;

/**
 * Merges this dialog's entry into the shared RouteParams interface, so the params are typed under
 * the route's name. The key has to match the name under which the screen is registered.
 */
declare module '@/navigation/params' {
  interface RouteParams {
    PostSolveZenloInfoModal: Params;
  }
}

const NAME = 'ZENLO';

const openSite = () => openPage({ title: '', url: ZENLO_URL });

/** Introduces the partner research project, before one of its cases is solved. */
export const PostSolveZenloInfoModal = ({ navigation, route }: DialogRoute<Params>) => {
  const { link, primaryText } = useTheme().colors;
  const close = useClosing(navigation);
  // Both the button and the modal's closeHandler come through here, so onDismiss is not skipped
  // when the modal asks to be closed in another way.
  const confirm = () => close(route?.params?.onDismiss);

  // Background presses are turned off, so a stray touch beside the popup does not count as
  // confirmation. A blank ZENLO_LOGO_URL gives the image a null source instead of an object with
  // an empty uri.
  return (
    <CvnModal
      aria-label={NAME}
      closeHandler={confirm}
      closeOnBackgroundPress={false}
      popupStyle={styles.column}
    >
      <ImageWithAltText
        source={ZENLO_LOGO_URL ? { uri: ZENLO_LOGO_URL } : null}
        width={120}
        height={36}
        resizeMode="contain"
        backgroundColor="transparent"
        altText={NAME.toLowerCase()}
        altTextColor={primaryText}
        altTextStyle={styles.logoText}
        style={styles.logo}
      />
      <DialogText>
        <Text type={TextClass.p3}>
          <Link href={ZENLO_URL} color={link} onPress={openSite}>
            {NAME}
          </Link>
          {t('zenlo_post_solve_info_body_1')}
        </Text>
        <Text type={TextClass.p3} style={styles.paragraph}>
          {t('zenlo_post_solve_info_body_2')}
        </Text>
      </DialogText>
      <Button title={t('okay')} onPress={confirm} containerStyle={styles.wide} />
    </CvnModal>
  );
};

const styles = StyleSheet.create({
  column: { gap: spacingScale.small },
  logo: { alignSelf: 'center' },
  logoText: { fontSize: 28 },
  paragraph: { marginTop: spacingScale.small },
  wide: { width: '100%' },
});
