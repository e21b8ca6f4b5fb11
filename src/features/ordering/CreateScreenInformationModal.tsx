/*
 * Shows an introductory overlay with a picture, a short explanation that links to two research
 * pages, and a button to start. The backdrop and the button share one handler, which records in
 * the tutorial state that the overlay was seen and then tells the parent. The overlay neither
 * reads that record nor hides itself: the parent decides when to render it, as ItemOrderScreen
 * does.
 */
import { Image, ScrollView, StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { openURL } from '@/base/platform';
import { rootUrl } from '@/base/settings';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { TutorialKey, tutorialActions } from '@/domain/tutorial/actions';
import { SOURCE_IMAGE_CREATE_INFORMATION_BACKGROUND } from '@/ui/background/sources';
import { Button } from '@/ui/button/Button';
import { CvnOverlay } from '@/ui/dialog/CvnOverlay';
import { overlayBox } from '@/ui/dialog/overlayBox';
import { Link } from '@/ui/text/Link';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';

/**
 * The number picks both the page and the name shown for it, so the two must be kept in step: study
 * 2 takes the path ending in 2 and the string partner_institution_2.
 */
const Research = ({ study }: { study: 1 | 2 }) => {
  const href = `${rootUrl}/research/${study}`;
  return (
    <Link href={href} color={useTheme().colors.blueDarker} onPress={() => void openURL(href)}>
      {t(`partner_institution_${study}`)}
    </Link>
  );
};

/** Tells once why it pays to ask many. */
export const CreateScreenInformationModal = ({ onDismiss }: { onDismiss?(): void }) => {
  const dispatch = useDispatch();
  const dismiss = () => {
    // Recorded whether or not the parent passed onDismiss. ItemOrderScreen reads this mark when it
    // mounts to decide if the overlay is still due.
    dispatch(tutorialActions.setTutorialViewed(TutorialKey.HAS_SHOWN_CREATE_INFORMATION_MODAL, true));
    onDismiss?.();
  };

  return (
    <CvnOverlay
      aria-label={t('create_screen_info_modal_title')}
      onBackdropPress={dismiss}
      overlayStyle={[overlayBox, styles.box]}
    >
      <ScrollView bounces={false}>
        <Image
          aria-hidden
          source={SOURCE_IMAGE_CREATE_INFORMATION_BACKGROUND}
          resizeMode="cover"
          style={styles.picture}
        />
        <View style={styles.texts}>
          <Text type={TextClass.h5} isBold useGradient role="heading">
            {t('create_screen_info_modal_title')}
          </Text>
          <Text type={TextClass.p4}>
            {t('create_screen_info_modal_first_para_1')}
            <Research study={1} />
            {t('create_screen_info_modal_first_para_2')}
            <Research study={2} />
            {t('create_screen_info_modal_first_para_3')}
            <Text type={TextClass.p4} isBold>
              {t('create_screen_info_modal_first_para_4_bold')}
            </Text>
          </Text>
          <Text type={TextClass.p4}>{t('create_screen_info_modal_second_para')}</Text>
          <Button
            title={t('create_screen_info_get_started')}
            onPress={dismiss}
            containerStyle={styles.button}
          />
        </View>
      </ScrollView>
    </CvnOverlay>
  );
};

/**
 * The negative top margin pulls the texts up over the lower part of the picture. Zero padding lets
 * the picture reach the box's edges, and hidden overflow clips what would stick out. box stands
 * after overlayBox in the style list, so its values win.
 */
const styles = StyleSheet.create({
  box: { padding: 0, overflow: 'hidden' },
  picture: { width: '100%', height: 190 },
  texts: {
    marginTop: -spacingScale[8] / 2 - spacingScale[2],
    padding: spacingScale.standard,
    gap: spacingScale[3],
  },
  button: { width: '100%' },
});
