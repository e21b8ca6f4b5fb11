/*
 * Shows the signed-in user at the head of the menu, with the photo, name and impact balance each
 * subject to a toggle. A pressable laid behind the whole header opens the profile, and the pieces
 * above it let touches through, except where a button of their own takes them. The user is read
 * from the store once and handed to the photo, while the balance selects its own figure.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { getImpactNet } from '@/domain/economy/selectors';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { AgentPhoto } from '@/features/agents/AgentPhoto';
import { useGetAgentPhotoUrl } from '@/features/agents/useGetAgentPhotoUrl';
import { useUserProfileImagePicker } from '@/features/profileEditor/useProfilePhotoPicker';
import { User } from '@/models/user';
import { EXTRA_LARGE_HIT_SLOP, LARGE_HIT_SLOP } from '@/ui/dimensions';
import { Icon, IconType } from '@/ui/icons/Icon';
import { ImpactValue } from '@/ui/impact/ImpactValue';
import { CvnPressableHighlight } from '@/ui/press/CvnPressableHighlight';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { TestId } from '@/ui/testId';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_LARGE, BORDER_RADIUS_MAX } from '@/ui/theme/borders';
import { PILOT_BADGE_POSITION_OFFSET } from '@/ui/theme/commonStyles';
import { useTheme } from '@/ui/theme/useTheme';
import { CvnTooltip } from '@/ui/tooltip/CvnTooltip';
import { GradientIcon } from '@/ui/widgets/GradientIcon';
import { MenuItem, type MenuToggles } from './menuItems';
import { openOwnProfile } from './menuPages';
import { isSwitchedOn } from './menuSections';

const PHOTO_SIZE = 100;

/**
 * A component of its own, because hooks cannot be called conditionally: this way the image picker
 * is set up only for a user who has no photo.
 */
const AddPhotoButton = ({ user }: { user: User }) => {
  const { divider, primaryBackground } = useTheme().colors;
  const { showImagePicker } = useUserProfileImagePicker({ user });
  return (
    <CvnPressableOpacity
      aria-label={t('profile_photo_header')}
      hitSlop={LARGE_HIT_SLOP}
      onPress={showImagePicker}
      style={[styles.addPhoto, { backgroundColor: primaryBackground, borderColor: divider }]}
    >
      <Icon type={IconType.MEDIA} iconSize={16} />
    </CvnPressableOpacity>
  );
};

/**
 * Whether there is a photo goes by its address: as soon as the hook returns one, the button for
 * adding a photo disappears.
 */
const Photo = ({ user }: { user: User }) => {
  const hasPhoto = Boolean(useGetAgentPhotoUrl({ agent: user }));
  // The badge sits at the top and the button at the bottom right, so a user who has the one and
  // lacks a photo sees both.
  return (
    <View style={styles.photo}>
      <AgentPhoto agent={user} size={PHOTO_SIZE} isPressDisabledOverride testID={TestId.SIDEBAR_PROFILE} />
      {User.hasJoinedPilot(user) && (
        <View style={styles.badge}>
          <GradientIcon />
        </View>
      )}
      {!hasPhoto && <AddPhotoButton user={user} />}
    </View>
  );
};

/**
 * The label and the figure let touches on the row pass to the profile behind; only the info icon
 * opens its tooltip.
 */
const Balance = () => {
  const { impactGradient, impactGradientStart } = useTheme().colors;
  return (
    <View style={styles.balance}>
      <Text type={TextClass.p4} isBold>{`${t('impact')}:`}</Text>
      <ImpactValue
        val={useSelector(getImpactNet)}
        textClass={TextClass.p4}
        isBold
        textColor={impactGradient}
        symbolColor={impactGradientStart}
      />
      <CvnTooltip
        body={t('impact_info_tooltip')}
        pressableCompProps={{ 'aria-label': t('about_impact'), hitSlop: EXTRA_LARGE_HIT_SLOP }}
      >
        <Icon type={IconType.INFO} iconSize={14} />
      </CvnTooltip>
    </View>
  );
};

/** Whose menu it is. All of it leads to the profile, but for the two small buttons on it. */
export const MenuProfile = ({ toggles }: { toggles?: MenuToggles }) => {
  const user = useSelector(myUserSelectors.getUser);
  const name = User.getPreferredName({ user });
  // The toggles are optional, and isSwitchedOn settles what a missing one means.
  const isOn = (item: MenuItem) => isSwitchedOn(item, toggles);
  // With all three off the header is dropped entirely, as otherwise an invisible area leading to
  // the profile would remain. One that is on is enough to keep it.
  const isEmpty = ![MenuItem.USER_PHOTO, MenuItem.USER_FULL_NAME, MenuItem.USER_IMPACT].some(isOn);
  if (isEmpty) return null;
  // The pressable comes first, so its later siblings are painted above it. That order keeps the
  // small buttons reachable.
  return (
    <View style={styles.header}>
      <CvnPressableHighlight
        aria-label={`${t('profile')}: ${name}`}
        onPress={() => openOwnProfile(user)}
        style={styles.behind}
      />
      {isOn(MenuItem.USER_PHOTO) && <Photo user={user} />}
      {isOn(MenuItem.USER_FULL_NAME) && (
        <Text type={TextClass.h4} isBold style={styles.name}>
          {name}
        </Text>
      )}
      {isOn(MenuItem.USER_IMPACT) && <Balance />}
    </View>
  );
};

/**
 * With box-none a container ignores touches itself but its children still take theirs, which suits
 * `header`, `photo` and `balance`, as they hold buttons. With none the children are excluded as
 * well, which suits `name` and `badge`. Without these, a tap on the name would not reach `behind`.
 * The negative offsets of `behind` let its area extend past the header on all four sides.
 */
const styles = StyleSheet.create({
  header: { alignItems: 'flex-start', gap: spacingScale.small, pointerEvents: 'box-none' },
  behind: {
    position: 'absolute',
    top: -spacingScale.small,
    bottom: -spacingScale.small,
    left: -spacingScale.small,
    right: -spacingScale.small,
    borderRadius: BORDER_RADIUS_LARGE,
  },
  photo: { pointerEvents: 'box-none' },
  badge: { position: 'absolute', top: 0, right: PILOT_BADGE_POSITION_OFFSET, pointerEvents: 'none' },
  addPhoto: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: BORDER_RADIUS_MAX,
  },
  name: { pointerEvents: 'none', maxWidth: '100%' },
  balance: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[2], pointerEvents: 'box-none' },
});
