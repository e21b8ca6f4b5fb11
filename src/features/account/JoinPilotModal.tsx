/*
 * Asks the user to join the pilot programme or to skip it, and sends the answer through
 * useAnswerPilot. Joining needs the tick for the terms: without it an alert appears and the dialog
 * stays open. With it the dialog closes first, the answer goes out after that, and a thank-you
 * dialog follows a pause later. Skipping needs no tick and leads to no thanks.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { CvnPilotStatus } from '@/base/enums';
import { openURL } from '@/base/platform';
import { rootUrl } from '@/base/settings';
import { spacingScale } from '@/base/spacing';
import { type StringKey, t } from '@/base/strings';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { ButtonClass } from '@/ui/button/buttonClasses';
import { CvnOverlay } from '@/ui/dialog/CvnOverlay';
import { DialogText } from '@/ui/dialog/DialogText';
import { overlayBox } from '@/ui/dialog/overlayBox';
import { PrimarySecondaryCTARow } from '@/ui/dialog/PrimarySecondaryCTARow';
import { type DialogRoute, useClosing } from '@/ui/dialog/useClosing';
import { Icon, IconType, SIZES } from '@/ui/icons/Icon';
import { Link } from '@/ui/text/Link';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { TickRow } from '@/ui/widgets/TickRow';
import { dialogStyles } from './dialogStyles';
import { Paragraphs } from './Paragraphs';
import { useAnswerPilot } from './useAnswerPilot';

/** Two dialogs in a row need a pause to be seen as two. */
const PAUSE_BEFORE_THANKS = 1000;

const PILOT_TERMS_URL = `${rootUrl}/insights/terms`;
const PILOT_PRIVACY_URL = `${rootUrl}/insights/privacy`;

// Outlives the dialog, which has closed by then.
const thankSoon = () => {
  // Goes through the app-wide navigation service, because the dialog's own navigation prop belongs
  // to a route that is gone when the 1000 ms are over. The timer is not tied to any component, so
  // unmounting does not cancel it.
  setTimeout(
    () => MainNavigationService.navigate(NAVIGATOR_ROUTE_NAMES.THANK_YOU_MODAL),
    PAUSE_BEFORE_THANKS,
  );
};

/**
 * Lies over the invitation without closing it. OK dismisses just the alert, and the user is back
 * at the tick row with nothing changed.
 */
const askForAgreement = () =>
  CvnAlertModal.alert(t('join_pilot_confirm_modal_title'), undefined, [
    { title: t('ok'), type: ButtonClass.primary, onPress: CvnAlertModal.dismiss },
  ]);

/**
 * A component and not a plain function that returns a link, because it reads the theme with a hook
 * and is used in a list built outside any component. The hook runs when the link is rendered
 * inside the dialog.
 */
const PageLink = ({ url, name }: { url: string; name: StringKey }) => (
  <Link href={url} color={useTheme().colors.blue} onPress={() => openURL(url)}>
    {t(name)}
  </Link>
);

/**
 * Built once, when the module loads, so its strings are looked up at that moment and not at each
 * opening. The order is fixed, which is what lets the rows below use their index as key. The last
 * entry is a fragment, because two links stand in the middle of its sentence.
 */
const conditions = [
  t('join_pilot_bullet_1'),
  t('join_pilot_bullet_2'),
  t('join_pilot_bullet_3'),
  <>
    {t('join_pilot_all_existing')}
    <PageLink url={PILOT_TERMS_URL} name="join_pilot_tos" />
    {t('join_pilot_and')}
    <PageLink url={PILOT_PRIVACY_URL} name="join_pilot_privacy" />
    {t('join_pilot_still_apply')}
  </>,
];

/** Invites to the pilot programme. Only an answer closes it. */
export const JoinPilotModal = ({ navigation }: DialogRoute) => {
  const [isAgreed, setIsAgreed] = useState(false);
  const { primaryText } = useTheme().colors;
  const answer = useAnswerPilot();
  const close = useClosing(navigation);

  const join = () => {
    // The answer is handed to close as a callback, so it is sent as part of closing and not
    // before. thankSoon goes along with it and is started by the answering hook, not by the press
    // itself.
    if (isAgreed) close(() => answer(CvnPilotStatus.JOINED, thankSoon));
    else askForAgreement();
  };

  // The overlay gets no backdrop handler here, which leaves the two buttons as the ways out that
  // this dialog offers.
  return (
    <CvnOverlay aria-label={t('join_pilot_title')} overlayStyle={overlayBox}>
      <Text type={TextClass.p2} isBold role="heading">
        {t('join_pilot_title')}
      </Text>
      <DialogText>
        <Paragraphs texts={['join_pilot_first_para', 'join_pilot_second_para']} />
        {conditions.map((condition, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the list is fixed
          <View key={index} style={styles.condition}>
            <View style={styles.bullet}>
              <Icon type={IconType.CIRCLE} size={SIZES.TINY} color={primaryText} fill={primaryText} />
            </View>
            <Text type={TextClass.p3} style={styles.text}>
              {condition}
            </Text>
          </View>
        ))}
      </DialogText>
      <TickRow
        isOn={isAgreed}
        title={t('join_pilot_i_agree_terms')}
        onPress={() => setIsAgreed(!isAgreed)}
        style={dialogStyles.row}
      />
      <PrimarySecondaryCTARow
        style={dialogStyles.buttons}
        primaryProps={{ title: t('join_pilot_join'), onPress: join }}
        secondaryProps={{
          title: t('join_pilot_skip'),
          // No second argument: someone who skips is not thanked.
          onPress: () => close(() => answer(CvnPilotStatus.PASSED)),
        }}
      />
    </CvnOverlay>
  );
};

/**
 * The top margin of 7 lowers the small circle from the upper edge of the row towards the first
 * line of its text. The text takes the remaining width, so long conditions wrap beside the bullet
 * and not under it.
 */
const styles = StyleSheet.create({
  condition: { flexDirection: 'row', gap: spacingScale[2], marginTop: spacingScale[2] },
  bullet: { marginTop: 7 },
  text: { flex: 1 },
});
