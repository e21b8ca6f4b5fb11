/*
 * Renders the details of a user on a profile: a titled block with one icon row for each detail
 * that has text, then the bio if there is one. The rows come from a table that pairs an icon with
 * a function from the user to a text, so the component only walks the table and leaves out what
 * comes back empty. On one's own profile the title also carries a link that opens the editing
 * modal.
 */
import { StyleSheet, View } from 'react-native';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { EDIT_PROFILE_BUTTON } from '@/base/analyticsEvents';
import { DateTime } from '@/base/dateTime';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { User } from '@/models/user';
import { MainNavigationService } from '@/navigation/service';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { Icon, IconType } from '@/ui/icons/Icon';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { SectionTitle } from './SectionTitle';

/**
 * A user without a join date gets a dash, so this text is never empty and its row stays, while the
 * other rows vanish when they have nothing to tell.
 */
const joinedText = ({ dateJoined }: User) =>
  `${t('joined')} ${dateJoined ? DateTime.fromString(dateJoined).getPrettyTimeStringRelativeShort() : '-'}`;

/**
 * The order here is the order on screen. The icon also serves as the React key of its row, so no
 * icon may stand here twice. The functions are called bare, without `User` as `this`, so one that
 * relied on `this` would break.
 */
const DETAILS: [IconType, (user: User) => string | undefined][] = [
  [IconType.Institution, User.getAssociationName],
  [IconType.Stethoscope, (user) => user.specialty],
  [IconType.Briefcase, User.getRoleName],
  [IconType.Calendar, joinedText],
];

const edit = () => {
  track(EDIT_PROFILE_BUTTON, ANALYTICS_ACTION_EVENTS.CLICKED);
  MainNavigationService.navigate('EditProfileScreenModal');
};

export const AboutSection = ({ user, isMine }: { user: User; isMine: boolean }) => {
  const { blue, primaryBackground } = useTheme().colors;
  const editLink = isMine && (
    <CvnPressableOpacity onPress={edit} hitSlop={LARGE_HIT_SLOP}>
      <Text type={TextClass.p3} isBold style={{ color: blue }}>
        {t('edit')}
      </Text>
    </CvnPressableOpacity>
  );
  return (
    <View style={[styles.section, { backgroundColor: primaryBackground }]}>
      <SectionTitle title={t('about')} action={editLink} />
      {DETAILS.map(([icon, textOf]) => {
        // Undefined and the empty string are both skipped; otherwise an icon would stand alone
        // with no words beside it.
        const text = textOf(user);
        return text ? (
          <View key={icon} style={styles.detail}>
            <Icon type={icon} iconSize={18} />
            <Text type={TextClass.p3} numberOfLines={2} style={styles.text}>
              {text}
            </Text>
          </View>
        ) : null;
      })}
      {user.about ? (
        <View style={styles.bio}>
          <SectionTitle title={t('bio')} />
          <Text type={TextClass.p3}>{user.about}</Text>
        </View>
      ) : null}
    </View>
  );
};

const styles = StyleSheet.create({
  section: { flexGrow: 1, padding: spacingScale.standard, gap: spacingScale[3] },
  detail: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[3] },
  text: { flex: 1 },
  bio: { marginTop: spacingScale[3], gap: spacingScale[2] },
});
