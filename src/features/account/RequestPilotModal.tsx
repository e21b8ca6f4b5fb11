/*
 * Offers users outside the pilot a way to ask for access, in a card with a picture on top.
 * Requesting closes the dialog, sends the status through useAnswerPilot and tracks the click.
 * Cancelling, by the button or by the modal's own close handler, takes a single path that tells
 * the listener. Both listeners come from the route parameters and may be missing.
 */
import { useEffect } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { PILOT_REQUEST } from '@/base/analyticsEvents';
import { CvnPilotStatus } from '@/base/enums';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { SOURCE_IMAGE_WAITLIST_BACKGROUND } from '@/ui/background/sources';
import { CvnModal } from '@/ui/dialog/CvnModal';
import { DialogText } from '@/ui/dialog/DialogText';
import { PrimarySecondaryCTARow } from '@/ui/dialog/PrimarySecondaryCTARow';
import { type DialogRoute, useClosing } from '@/ui/dialog/useClosing';
import { Keyboard } from '@/ui/keyboard/CvnKeyboardProvider';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { dialogStyles } from './dialogStyles';
import { useAnswerPilot } from './useAnswerPilot';

interface Answers {
  /** Once the service has the request. */
  onRequest?(): void;
  onCancel?(): void;
}

declare module '@/navigation/params' {
  interface RouteParams {
    RequestPilotModal: Answers | null;
  }
}

/** Stands in the way of what only pilot testers can use. */
export const RequestPilotModal = ({ navigation, route }: DialogRoute<Answers>) => {
  const answer = useAnswerPilot();
  const close = useClosing(navigation);
  const { onRequest, onCancel } = route?.params ?? {};
  // Wrapped so that onCancel is the one thing close receives, whatever arguments the button or the
  // modal passes.
  const cancel = () => close(onCancel);
  // onRequest goes to the answering hook and not to close, because it has to wait for the service.
  // Listed as a callback of close, it would run on closing, even if the request failed later.
  const request = () =>
    close(
      () => answer(CvnPilotStatus.REQUESTED, onRequest),
      () => track(PILOT_REQUEST, ANALYTICS_ACTION_EVENTS.CLICKED),
    );

  // Once, on mounting: a keyboard left open by the screen below would take room from the card.
  useEffect(() => Keyboard.dismiss(), []);

  return (
    <CvnModal aria-label={t('request_pilot_title')} closeHandler={cancel} popupStyle={styles.card}>
      <Image
        source={SOURCE_IMAGE_WAITLIST_BACKGROUND}
        resizeMode="cover"
        aria-hidden
        style={styles.picture}
      />
      <View style={styles.content}>
        <DialogText>
          <Text type={TextClass.p3} isBold role="heading">
            {t('request_pilot_title')}
          </Text>
          <Text type={TextClass.p3} style={dialogStyles.paragraph}>
            {t('request_pilot_body')}
          </Text>
        </DialogText>
        <PrimarySecondaryCTARow
          widths="fitted"
          style={dialogStyles.buttons}
          primaryProps={{ title: t('request_pilot_button_title'), onPress: request }}
          secondaryProps={{ title: t('cancel'), onPress: cancel }}
        />
      </View>
    </CvnModal>
  );
};

/**
 * Without padding the picture reaches the card's edges, and hidden overflow clips it there; the
 * content brings its own padding back. Picture and content may both shrink, so on a low screen the
 * 190 of the picture gives way before the buttons are pushed out.
 */
const styles = StyleSheet.create({
  card: { maxWidth: 400, padding: 0, overflow: 'hidden' },
  picture: { width: '100%', height: 190, flexShrink: 1 },
  content: { padding: spacingScale.standard, flexShrink: 1 },
});
