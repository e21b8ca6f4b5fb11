/*
 * Draws the round picture of an agent and decides what a press on it does. The agent is the one
 * handed in or is looked up in the store by its ISRL; anonymity, picture, initials and size are
 * then derived from it and feed both the drawing and the press. The drawing is a chain of
 * fallbacks in which anonymity comes first. The built-in press closes the keyboard, opens the
 * profile if the agent is a user, and is counted in analytics whatever the class.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { USER_PHOTO_THUMBNAIL } from '@/base/analyticsEvents';
import { ClassId } from '@/base/enums';
import { agent as selectAgent } from '@/domain/agents/selectors';
import { Agent } from '@/models/agent';
import { RESERVED_USER_IDS } from '@/models/fixedAgents';
import { type ISRL, isrlUtils } from '@/models/isrl';
import type { AppState } from '@/runtime/store/state';
import { Icon, IconType } from '@/ui/icons/Icon';
import { Keyboard } from '@/ui/keyboard/CvnKeyboardProvider';
import { CvnPressableOpacity, type CvnPressableOpacityProps } from '@/ui/press/CvnPressableOpacity';
import { useTheme } from '@/ui/theme/useTheme';
import { DefaultUserIcon } from '@/ui/widgets/DefaultUserIcon';
import { GradientCircle } from '@/ui/widgets/GradientCircle';
import { ImageWithAltText } from '@/ui/widgets/ImageWithAltText';
import { openProfile } from './openProfile';
import { useGetAgentPhotoUrl } from './useGetAgentPhotoUrl';

export const SIZE_DEFAULT = 45;
export const SIZE_LARGE = 64;
export const SIZE_XLARGE = 97;
export const SIZE_XXLARGE = 120;

/**
 * The part of the full size that the picture keeps when there is a border: 45 gives
 * Math.round(39.6) = 40, so 2.5 of the ring shows on each side.
 */
const PART_INSIDE_BORDER = 0.88;

export interface AgentPhotoProps extends Omit<CvnPressableOpacityProps, 'children' | 'disabled'> {
  agent?: Agent | null;
  /** Finds the agent in the directory when none is given. */
  agentIsrl?: ISRL | null;
  /** In place of the agent's own picture. */
  url?: string | null;
  /** In place of the initials. */
  altText?: string;
  altTextColor?: string;
  altTextBackgroundColor?: string;
  size?: number;
  showAnonymous?: boolean;
  showEmpty?: boolean;
  border?: boolean;
  badgeElement?: ReactNode;
  isPressDisabledOverride?: boolean;
  /** Where in the app this photo stands, for analytics. */
  analyticsLocation?: string;
}

/**
 * The class is tested along with the id, since a group may bear the same number as a reserved
 * user.
 */
const isReserved = (isrl?: ISRL | null, id?: number) =>
  isrl?.classId === ClassId.USER && id !== undefined && RESERVED_USER_IDS.has(id);

/** The round picture of a user, a group or a machine; pressing a user's opens the profile. */
export const AgentPhoto = ({
  agent: given,
  agentIsrl,
  url,
  altText,
  altTextColor,
  altTextBackgroundColor,
  size = SIZE_DEFAULT,
  showAnonymous,
  showEmpty = false,
  border = false,
  badgeElement,
  isPressDisabledOverride,
  analyticsLocation = 'AgentPhoto_Generic',
  onPress,
  ...rest
}: AgentPhotoProps) => {
  const { colors } = useTheme();
  // An agent handed in wins over the store. Otherwise the lookup runs inside the selector, so the
  // photo is drawn again once the store knows the agent.
  const agent = useSelector((state: AppState) => given ?? selectAgent(state, { isrl: agentIsrl }));
  const agentUrl = useGetAgentPhotoUrl({ agent });

  // With an ISRL alone and no agent found, the class is known but `id` is undefined, so the press
  // stays disabled unless overridden.
  const isrl = agentIsrl ?? agent?.isrl;
  const id = agent?.id;
  // An explicit false from the caller beats the agent's own flag.
  const isAnonymous = showAnonymous ?? agent?.isAnonymous ?? false;
  // The override replaces the whole test in both directions: false makes even id -7 pressable.
  // `!id` covers a missing id as well as 0.
  const isPressDisabled = isPressDisabledOverride ?? (!id || id < 0 || isReserved(isrl, id) || isAnonymous);

  // `||` lets an empty string fall through to the agent's own picture, which `??` would not.
  const photoUrl = url || agentUrl;
  const text = altText || (agent ? Agent.getInitials(agent) : '');
  const photoSize = border ? Math.round(size * PART_INSIDE_BORDER) : size;
  // Left undefined for anonymous agents, as it becomes the label that screen readers speak.
  const name = agent && !isAnonymous ? Agent.getPreferredName({ agent }) : undefined;

  // A caller's `onPress` replaces this entirely, so the keyboard is then not dismissed here and
  // nothing is tracked.
  const press = () => {
    Keyboard.dismiss();
    if (isrl?.classId === ClassId.USER) openProfile(id, name ?? '');
    track(USER_PHOTO_THUMBNAIL, ANALYTICS_ACTION_EVENTS.CLICKED, {
      source: analyticsLocation,
      agent_isrl: isrlUtils.toString(isrl),
    });
  };

  // The order matters: anonymity is tested first so that neither picture nor initials can be
  // drawn, and the reserved symbol gives way to a picture if there is one. The last case passes
  // the initials along with the picture, to be shown if it fails to load.
  const drawPhoto = () => {
    if (isAnonymous) return <DefaultUserIcon size={photoSize} iconSize={photoSize * 0.8} />;
    if (showEmpty) {
      return (
        <View
          style={[
            styles.centred,
            styles.round,
            { width: photoSize, height: photoSize, backgroundColor: colors.secondaryBackground },
          ]}
        >
          <Icon type={IconType.DOTTED_CIRCLE} iconSize={photoSize} color={colors.gray} />
        </View>
      );
    }
    if (!photoUrl && isReserved(agent?.isrl, id)) {
      return (
        <GradientCircle size={photoSize}>
          <Icon type={IconType.CVN_SYMBOL_MEDIUM} iconSize={photoSize * 0.55} color={colors.white} />
        </GradientCircle>
      );
    }
    if (!photoUrl && !text) return <DefaultUserIcon size={photoSize} />;
    return (
      <ImageWithAltText
        source={photoUrl ? { uri: photoUrl } : null}
        width={photoSize}
        height={photoSize}
        altText={text}
        altTextColor={altTextColor || colors.primaryTextInverse}
        backgroundColor={altTextBackgroundColor || colors.primaryBackgroundInverse}
        useRoundedBackground
      />
    );
  };

  // `rest` may replace the label and role, but `disabled` and `onPress` come after it so that the
  // rules above hold. A photo that can't be pressed is announced as an image if it has a name.
  return (
    <CvnPressableOpacity
      aria-label={name}
      {...(isPressDisabled && { role: name ? 'img' : undefined })}
      {...rest}
      disabled={isPressDisabled}
      onPress={isPressDisabled ? undefined : (onPress ?? press)}
    >
      {border ? <GradientCircle size={size}>{drawPhoto()}</GradientCircle> : drawPhoto()}
      {badgeElement}
    </CvnPressableOpacity>
  );
};

const styles = StyleSheet.create({
  centred: { alignItems: 'center', justifyContent: 'center' },
  round: { borderRadius: 1000 },
});
