import { useState } from 'react';
import { View } from 'react-native';
import { useDispatch } from 'react-redux';
import { openURL } from '@/base/platform';
import { t } from '@/base/strings';
import { myUserActions } from '@/domain/myUser/actions';
import { PoliciesRow } from '@/features/signIn/PoliciesRow';
import { API_FIELDS } from '@/models/user';
import { CvnOverlay } from '@/ui/dialog/CvnOverlay';
import { DialogText } from '@/ui/dialog/DialogText';
import { overlayBox } from '@/ui/dialog/overlayBox';
import { PrimaryCTA } from '@/ui/dialog/PrimarySecondaryCTARow';
import { type DialogRoute, useClosing } from '@/ui/dialog/useClosing';
import { showFailure } from '@/ui/overlay/failures';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { dialogStyles as styles } from './dialogStyles';
import { Paragraphs } from './Paragraphs';

interface Listeners {
  onClose?(): void;
  onToSPress?(): void;
  onPrivacyPress?(): void;
}

/** Asks for consent to changed terms. Only consent closes it. */
export const ToSModal = ({ navigation, onClose, onToSPress, onPrivacyPress }: DialogRoute & Listeners) => {
  const dispatch = useDispatch();
  const [isAccepted, setIsAccepted] = useState(false);
  const close = useClosing(navigation);
  const listeners = { terms: onToSPress, privacy: onPrivacyPress };

  const confirm = () => {
    dispatch(
      myUserActions.updateUser({
        userDict: { [API_FIELDS.ACCEPTED_TOS]: true },
        failureCallback: ({ errors }) => showFailure(errors),
      }),
    );
    close(onClose);
  };

  return (
    <CvnOverlay aria-label={t('tos_title')} overlayStyle={overlayBox}>
      <DialogText>
        <Text type={TextClass.h6} isBold role="heading">
          {t('tos_title')}
        </Text>
        <Paragraphs texts={['tos_body_1', 'tos_body_2', 'tos_body_3']} type={TextClass.p4} />
      </DialogText>
      <View style={styles.row}>
        <PoliciesRow
          isAccepted={isAccepted}
          onToggle={() => setIsAccepted(!isAccepted)}
          openPage={(page, url) => {
            listeners[page]?.();
            void openURL(url);
          }}
        />
      </View>
      <PrimaryCTA
        title={t('confirm')}
        isDisabled={!isAccepted}
        onPress={confirm}
        containerStyle={styles.wideButton}
        outerStyle={styles.buttons}
      />
    </CvnOverlay>
  );
};
