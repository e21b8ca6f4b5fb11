/*
 * Shows a user's photo, opens it in the media viewer and offers the button that replaces it. The
 * photo and the button both ask getFullPhotoUrl whether there is anything to show: an empty answer
 * turns off the press on the photo and gives the button its other label. ProfilePhoto doesn't draw
 * the button itself; a caller passes it as a child.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/base/strings';
import { AgentPhoto } from '@/features/agents/AgentPhoto';
import { openMediaViewer } from '@/features/media/openMediaViewer';
import { useUserProfileImagePicker } from '@/features/profileEditor/useProfilePhotoPicker';
import { User } from '@/models/user';
import { DEFAULT_HIT_SLOP } from '@/ui/dimensions';
import { Icon, IconType } from '@/ui/icons/Icon';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { useTheme } from '@/ui/theme/useTheme';

/**
 * Side of the square badge. Its radius is half of this, 17.5, which makes it a circle at whatever
 * size is set here.
 */
export const IMAGE_UPDATE_ICON_SIZE = 35;

/** Empty for somebody without a photo. */
export const getFullPhotoUrl = (user: User) =>
  user.profilePhoto?.url || user.profilePhoto?.originalUrl || User.getProfilePhotoUrl(user);

/** The badge on the lower right corner of one's own photo. */
export const ChangePhotoButton = ({ user, onLaunch }: { user: User; onLaunch?(): void }) => {
  const { line } = useTheme().colors;
  const { showImagePicker } = useUserProfileImagePicker({ user, onLaunch });
  return (
    <CvnPressableOpacity
      aria-label={t(getFullPhotoUrl(user) ? 'profile_photo_change' : 'profile_photo_header')}
      hitSlop={DEFAULT_HIT_SLOP}
      onPress={showImagePicker}
      style={[styles.badge, { backgroundColor: line }]}
    >
      <Icon type={IconType.MEDIA} iconSize={18} />
    </CvnPressableOpacity>
  );
};

/** A photo that opens at full size, with badges for children. */
export const ProfilePhoto = ({
  user,
  size,
  children,
}: {
  user: User;
  size: number;
  children?: ReactNode;
}) => {
  // The first address that isn't empty wins: a user with no url but an originalUrl of 'a.jpg' gets
  // 'a.jpg' in the viewer.
  const url = getFullPhotoUrl(user);
  return (
    <View>
      <AgentPhoto
        agent={user}
        size={size}
        isPressDisabledOverride={!url}
        onPress={() => openMediaViewer({ mediaUrls: [url] })}
      />
      {children}
    </View>
  );
};

/**
 * The badge is placed against the View that wraps the photo, so it has to be rendered inside that.
 */
const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    alignItems: 'center',
    justifyContent: 'center',
    width: IMAGE_UPDATE_ICON_SIZE,
    height: IMAGE_UPDATE_ICON_SIZE,
    borderRadius: IMAGE_UPDATE_ICON_SIZE / 2,
  },
});
