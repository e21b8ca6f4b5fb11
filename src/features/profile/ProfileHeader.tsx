/*
 * Draws the top of a profile: the photo, the badges laid over it, a gifting button and the name.
 * ProfileHeader decides from isMine, a feature flag and the user record which of these appear. The
 * pilot badge and the gifting button read the signed-in user from the store themselves, since the
 * header's user may be somebody else. The badges are handed to the photo as children, so that they
 * are placed relative to it and not to the whole header. A press on the gifting button shows a
 * notice and records the click; no gift is sent from here.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { PROFILE_GIFT } from '@/base/analyticsEvents';
import { EmailType, generateEmailUrl } from '@/base/mail';
import { openURL } from '@/base/platform';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { SIZE_XXLARGE } from '@/features/agents/AgentPhoto';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { User } from '@/models/user';
import { Button } from '@/ui/button/Button';
import { Icon, IconType } from '@/ui/icons/Icon';
import { alertOkay } from '@/ui/overlay/failures';
import { Link } from '@/ui/text/Link';
import { PlainText } from '@/ui/text/PlainText';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { PILOT_BADGE_POSITION_OFFSET } from '@/ui/theme/commonStyles';
import { useTheme } from '@/ui/theme/useTheme';
import { CvnTooltip } from '@/ui/tooltip/CvnTooltip';
import { Divider, DividerType } from '@/ui/widgets/Divider';
import { GradientIcon } from '@/ui/widgets/GradientIcon';
import { ChangePhotoButton, getFullPhotoUrl, ProfilePhoto } from './ProfilePhoto';

const PilotBadge = ({ isMine }: { isMine: boolean }) => {
  const { blue } = useTheme().colors;
  // The mail carries the viewer's name, id and phone number, not those of the profile's owner. It
  // is put together on one's own profile too, where it goes unused, because the selectors are
  // hooks and have to run on every render.
  const mail = generateEmailUrl({
    emailType: EmailType.REQUEST_PILOT,
    fullName: useSelector(myUserSelectors.fullName),
    userId: useSelector(myUserSelectors.id),
    phoneNumber: useSelector(myUserSelectors.phoneNumber),
  });
  // The space at the end keeps the link, which follows in the same line of text, off the last
  // word.
  const lead = `${t('profile_pilot_tooltip_other')}  ${t('profile_pilot_tooltip_join_1')} `;
  const invitation = (
    <PlainText type={TextClass.p4}>
      {lead}
      <Link href={mail} color={blue} onPress={() => openURL(mail)}>
        {t('profile_pilot_tooltip_join_2')}
      </Link>
    </PlainText>
  );
  // One's own badge explains itself in plain text. On another's profile the tooltip gets the
  // invitation as a component, since it has a link that must be pressable.
  return (
    <View style={styles.pilot}>
      <CvnTooltip
        {...(isMine ? { body: t('profile_pilot_tooltip_me') } : { comp: invitation, takesFocus: true })}
        pressableCompProps={{ 'aria-label': t('profile_pilot_badge') }}
      >
        <GradientIcon />
      </CvnTooltip>
    </View>
  );
};

const SendImpactButton = ({ recipientId }: { recipientId?: number }) => {
  const { impactGradient, white } = useTheme().colors;
  const myId = useSelector(myUserSelectors.id);
  // Both calls belong to one press: the click is recorded whether or not the notice is ever
  // closed. recipient_id stays undefined when the caller gives none.
  const press = () => {
    alertOkay(t('profile_gift_impact_unavailable_title'), t('profile_gift_impact_unavailable_desc'));
    track(PROFILE_GIFT, ANALYTICS_ACTION_EVENTS.CLICKED, { sender_id: myId, recipient_id: recipientId });
  };
  return (
    <Button
      title={t('send_impact')}
      gradient={impactGradient}
      innerStyle={styles.send}
      onPress={press}
      icon={() => (
        <>
          <Icon type={IconType.LOCK_FILLED} iconSize={14} color={white} />
          <Divider type={DividerType.Vertical} color={white} style={styles.rule} />
        </>
      )}
    />
  );
};

/** Whose profile it is. */
export const ProfileHeader = ({ user, isMine }: { user: User; isMine: boolean }) => {
  // The flag alone isn't enough for the gifting button. On one's own profile without a photo the
  // change button appears and the gifting button doesn't; on another's profile, with the flag on,
  // it is the other way round.
  const { IMPACT_GIFTING } = useFeatureFlags();
  return (
    <View style={styles.header}>
      <ProfilePhoto user={user} size={SIZE_XXLARGE}>
        {User.hasJoinedPilot(user) && <PilotBadge isMine={isMine} />}
        {isMine && !getFullPhotoUrl(user) && <ChangePhotoButton user={user} />}
      </ProfilePhoto>
      {IMPACT_GIFTING && !isMine && <SendImpactButton recipientId={user.id} />}
      <Text type={TextClass.h4} isBold role="heading" aria-level={2} style={styles.name}>
        {User.getPreferredName({ user })}
      </Text>
    </View>
  );
};

/**
 * The pilot badge takes the upper end of the photo's right edge, as the change button takes the
 * lower.
 */
const styles = StyleSheet.create({
  header: { alignItems: 'center', gap: spacingScale.small, padding: spacingScale.standard },
  pilot: { position: 'absolute', top: 0, right: PILOT_BADGE_POSITION_OFFSET },
  send: { height: 40 },
  rule: { height: 20 },
  name: { textAlign: 'center', maxWidth: '100%' },
});
