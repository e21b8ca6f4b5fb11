/*
 * Shows a notice with a link that sends the verification mail again, and swaps both for a
 * confirmation once that has been done. It renders nothing for a user without a primary email
 * address or with a verified one.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { myUserActions } from '@/domain/myUser/actions';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { User } from '@/models/user';
import { onFailure } from '@/runtime/callbacks';
import { useFocusNet } from '@/ui/hooks/useFocusNet';
import { noOutline } from '@/ui/motion/webStyles';
import { showFailure } from '@/ui/overlay/failures';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';

/** Asks for the confirmation of the user's email address while that is missing. */
export const EmailVerificationNotice = () => {
  const dispatch = useDispatch();
  const user = useSelector(myUserSelectors.getUser);
  const email = User.getPrimaryEmailString(user);
  // Holds the address rather than a flag. If the user changes their email after a sending, the two
  // differ again, and the link comes back for the new address.
  const [sentTo, setSentTo] = useState<string>();
  const net = useFocusNet(sentTo);
  // This has to stay below the hooks, since React needs them in the same order on each render,
  // whether or not the notice shows.
  if (!email || User.isEmailVerified(user)) return null;

  // `sentTo` is set in the callback and not on the press, so after a failure the link is still
  // there to try again.
  const resend = () =>
    dispatch(myUserActions.sendVerifyEmailLink(email, onFailure(showFailure), () => setSentTo(email)));

  // The pressed link disappears once the mail is sent. `tabIndex={-1}` lets the notice take focus
  // by code without becoming a stop of its own for the Tab key, and the `status` role has screen
  // readers announce the changed text.
  return (
    <View ref={net} role="status" tabIndex={-1} style={[styles.notice, noOutline]}>
      <Text type={TextClass.p4}>
        {t(sentTo === email ? 'edit_profile_verification_sent' : 'edit_profile_confirm_email')}
      </Text>
      {sentTo !== email && (
        <CvnPressableOpacity onPress={resend}>
          <Text type={TextClass.p4} style={styles.link}>
            {t('edit_profile_resend_email')}
          </Text>
        </CvnPressableOpacity>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  notice: { alignItems: 'flex-start', marginTop: spacingScale[2] },
  link: { textDecorationLine: 'underline', paddingVertical: spacingScale[1] },
});
