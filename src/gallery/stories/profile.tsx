/*
 * Gathers the profile pieces: an editable field on a tinted card, the whole profile screen for two
 * users, and the bare statistics. The screen stories share one store state in which the first user
 * is signed in and both are known, so the same screen can be seen for oneself and for somebody
 * else.
 */
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { INITIAL_PROFILE_STATE } from '@/domain/profile/slice';
import { EditableTextField } from '@/features/profile/EditableTextField';
import { ProfileBasicStats } from '@/features/profile/ProfileBasicStats';
import { ProfileScreen } from '@/features/profile/ProfileScreen';
import type { User } from '@/models/user';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { INITIAL_GENERAL_STATE } from '@/runtime/general/slice';
import { INITIAL_PROGRESS_STATE } from '@/runtime/progress/slice';
import { CardView } from '@/ui/card/CardView';
import { useTheme, useThemeAndThemeOptionIsDark } from '@/ui/theme/useTheme';
import { ignore } from '../kit/actionLog';
import { CenterView } from '../kit/CenterView';
import { inOwnStack, storeAndCentring } from '../kit/decorators';
import { AsScreen } from '../kit/frames';
import type { StoryGroup } from '../kit/story';
import { knowing, profileOwners, signedInAs } from '../mocks/people';

/**
 * A component of its own, so that it can call the theme hook when it is drawn.
 */
const FieldOnTintedCard = () => {
  // The texts of the dark theme could not be read on the tint.
  const tint = !useThemeAndThemeOptionIsDark().isDark && styles.tinted;
  // In the dark theme tint is false rather than a style, so no background is passed to the card.
  return (
    <CardView isDraggable isGalleryPreview style={tint}>
      <EditableTextField title="Test" value="Value" onPress={ignore} />
    </CardView>
  );
};

export const editableTextField: StoryGroup = {
  kind: 'EditableTextField',
  decorators: [CenterView, inOwnStack('EditableTextfield Story')],
  stories: { 'Render with title and value': () => <FieldOnTintedCard /> },
};

/**
 * Order matters: the first owner becomes the signed-in user, and swapping the two would swap what
 * the profile stories show.
 */
const [viewer, other] = profileOwners;
const stats = { created: 1, helped: 20 };

/**
 * The two spreads come first, so a slice named below them replaces one they bring. PROFILE in turn
 * starts from its initial state and overrides only the two kinds of statistics.
 */
const state = {
  ...signedInAs(viewer),
  ...knowing(viewer, other),
  MEMBERSHIP: { impact: 100 },
  GENERAL: INITIAL_GENERAL_STATE,
  PROGRESS: INITIAL_PROGRESS_STATE,
  PROFILE: { ...INITIAL_PROFILE_STATE, impactStats: { impact: 25 }, basicStatsMap: { 152: stats, 1: stats } },
};

/**
 * Takes only the id and name from the user and passes them as route params, as navigation would.
 */
const profileOf =
  ({ id, fullName }: User) =>
  () => (
    <AsScreen
      draw={(navigation) => (
        <ProfileScreen navigation={navigation} route={{ params: { userId: id, userName: fullName } }} />
      )}
    />
  );

export const profileScreen: StoryGroup = {
  kind: 'ProfileScreen',
  decorators: [storeAndCentring(state), inOwnStack(NAVIGATOR_ROUTE_NAMES.PROFILE_SCREEN)],
  stories: { 'Profile for current user': profileOf(viewer), 'Profile for other user': profileOf(other) },
};

/**
 * The band's colour comes from the current theme, so it is set while drawing; the style sheet
 * below is built once and could not follow a change.
 */
const StatsOnBand = () => (
  <View style={[styles.band, { backgroundColor: useTheme().colors.primaryBackground }]}>
    <ProfileBasicStats helped={25} created={1} />
  </View>
);

export const profileBasicStats: StoryGroup = {
  kind: 'ProfileBasicStats',
  decorators: [storeAndCentring(), inOwnStack('BasicStats Story')],
  stories: { 'Bare ProfileBasicStats': () => <StatsOnBand /> },
};

const styles = StyleSheet.create({
  tinted: { backgroundColor: '#F1F7FF' },
  band: { width: '100%', marginTop: spacingScale[4], paddingVertical: spacingScale[4] },
});
