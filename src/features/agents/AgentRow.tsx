/*
 * Draws an agent as a list row with photo, name, detail line and an optional part on the right, or
 * in compact form with the name below the photo. Anonymity is settled once and then governs the
 * name, photo, border, details and press together, so that no single part identifies the person. A
 * press runs the caller's handler first and then, unless told not to, opens a user's profile.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ClassId } from '@/base/enums';
import { captureException } from '@/base/reports';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { BULLET_UNICODE } from '@/base/text';
import { Agent } from '@/models/agent';
import type { Group } from '@/models/group';
import { User } from '@/models/user';
import { DEFAULT_HIT_SLOP } from '@/ui/dimensions';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { AgentPhoto } from './AgentPhoto';
import { openProfile } from './openProfile';
import { useIsViewer } from './useIsViewer';

export const AGENT_PHOTO_SIZE = 28;

/**
 * Caps the name's width, so that a long one breaks into at most two centred lines instead of
 * pushing its neighbours apart.
 */
const COMPACT_NAME_WIDTH = 50;

export interface AgentRowProps {
  agent: Agent;
  /** The name stands under the photo, and nothing else is shown. */
  compact?: boolean;
  /** In place of what the agent's own record says. */
  isAnonymous?: boolean;
  disablePress?: boolean;
  onPress?(): void;
  /**
   * True by default, so a row with its own `onPress` opens the profile as well unless this is
   * false.
   */
  navOnPress?: boolean;
  /** In place of the detail line, on the viewer's own row only. */
  detailComponent?: ReactNode;
  rightComponent?: ReactNode;
  /**
   * Wraps `rightComponent` in a pressable of its own. Without it the component is drawn as it is
   * and may handle presses itself.
   */
  rightComponentOnTap?(): void;
  textClassName?: TextClass;
  textClassDetail?: TextClass;
  photoSize?: number;
  style?: StyleProp<ViewStyle>;
}

/**
 * A class without an entry adds nothing of its own, and its detail line consists of phone number
 * and email alone.
 */
const detailsOfClass: Record<number, ((agent: Agent) => (string | null | undefined)[]) | undefined> = {
  [ClassId.USER]: (agent) => [User.getAssociationString(agent as User), User.getRoleName(agent as User)],
  [ClassId.GROUP]: (agent) => [(agent as Group).description],
};

/**
 * Takes the first phone number and the first email. Empty parts are dropped before joining, so a
 * user with just a role and an email gets one bullet between the two and no stray ones.
 */
const detailLine = (agent: Agent) =>
  [
    ...(detailsOfClass[agent.isrl?.classId ?? -1]?.(agent) ?? []),
    agent.phoneNumbers?.[0]?.phoneNumber,
    agent.emails?.[0]?.email,
  ]
    .filter(Boolean)
    .join(`  ${BULLET_UNICODE}  `);

const nameOf = (agent: Agent, isMe: boolean, isAnonymous: boolean) => {
  // A record that is anonymous itself carries a made-up name; any other would give the person away.
  const named = isAnonymous && !agent.isAnonymous ? { fullName: t('anonymous') } : agent;
  // The class is read from `agent` and not from `named`, since the anonymous replacement has a
  // name and nothing else.
  return agent.isrl?.classId === ClassId.USER
    ? User.getPreferredName({ user: named, isMe })
    : Agent.getPreferredName({ agent: named });
};

/** A user, a group, a machine or a contact in a list. */
export const AgentRow = ({
  agent,
  compact,
  isAnonymous: isToldAnonymous,
  disablePress,
  onPress,
  navOnPress = true,
  detailComponent,
  rightComponent,
  rightComponentOnTap,
  textClassName = TextClass.p5,
  textClassDetail = TextClass.p6,
  photoSize = AGENT_PHOTO_SIZE,
  style,
}: AgentRowProps) => {
  const isMe = useIsViewer(agent);
  // A false from the caller shows the person even if the record is marked anonymous.
  const isAnonymous = isToldAnonymous ?? agent.isAnonymous ?? false;
  const name = nameOf(agent, isMe, isAnonymous);

  // `onPress` runs even when `navOnPress` is false. The profile gets the name as shown in the row,
  // as its title until the user is loaded. Other classes have no screen to open, so the attempt is
  // reported.
  const press = () => {
    onPress?.();
    if (!navOnPress) return;
    if (agent.isrl?.classId === ClassId.USER) openProfile(agent.id, name);
    else
      captureException(new Error('Not yet implemented `AgentRow` navigation to non-user agent.'), { agent });
  };
  // Anonymity disables the press even if the caller gave a handler, as the profile would reveal
  // who it is.
  const pressable =
    isAnonymous || disablePress ? { disabled: true } : { onPress: press, hitSlop: DEFAULT_HIT_SLOP };

  // Hidden from screen readers because the name stands next to it, and not pressable so that the
  // row takes the press. `showAnonymous` is passed even when false, which keeps the photo in step
  // with the name.
  const photo = (
    <AgentPhoto
      aria-hidden
      agent={agent}
      size={photoSize}
      border={!isAnonymous && Agent.hasJoinedPilot(agent)}
      showAnonymous={isAnonymous}
      isPressDisabledOverride
    />
  );

  if (compact) {
    return (
      <CvnPressableOpacity {...pressable} style={[styles.compact, style]}>
        {photo}
        <Text type={textClassName} isBold numberOfLines={2} style={styles.compactName}>
          {name}
        </Text>
      </CvnPressableOpacity>
    );
  }

  // Phone number and email would identify an anonymous agent. The empty string also means that no
  // blank second line is drawn.
  const detail = isAnonymous ? '' : detailLine(agent);
  return (
    <View style={[styles.row, style]}>
      <CvnPressableOpacity {...pressable} style={[styles.row, styles.grows]}>
        {photo}
        <View style={styles.grows}>
          <Text type={textClassName} isBold numberOfLines={1}>
            {name}
          </Text>
          {(isMe && detailComponent) ||
            (detail ? (
              <Text type={textClassDetail} numberOfLines={1}>
                {detail}
              </Text>
            ) : null)}
        </View>
      </CvnPressableOpacity>
      {rightComponent && rightComponentOnTap ? (
        <CvnPressableOpacity hitSlop={DEFAULT_HIT_SLOP} onPress={() => rightComponentOnTap()}>
          {rightComponent}
        </CvnPressableOpacity>
      ) : (
        rightComponent
      )}
    </View>
  );
};

/**
 * `grows` is used on both the pressable and its text column: they take the width left over, long
 * names are cut off, and the right part stays at the edge.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[2] },
  grows: { flex: 1, alignSelf: 'center' },
  compact: { alignItems: 'center', gap: spacingScale.tiny },
  compactName: { maxWidth: COMPACT_NAME_WIDTH, textAlign: 'center' },
});
