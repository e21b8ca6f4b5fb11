/*
 * Draws a pressable line with the photo, name, association and time of a case's creator, which
 * opens the profile. Anonymity is settled first: the user is dropped before name, association and
 * photo are worked out, so these are all derived from the same, possibly absent, user.
 */
import { StyleSheet, View } from 'react-native';
import type { DateTime } from '@/base/dateTime';
import { spacingScale } from '@/base/spacing';
import { BULLET_UNICODE } from '@/base/text';
import { AgentPhoto } from '@/features/agents/AgentPhoto';
import { openProfile } from '@/features/agents/openProfile';
import { AgentNameType } from '@/models/agent';
import { User } from '@/models/user';
import { DEFAULT_HIT_SLOP } from '@/ui/dimensions';
import { useTimeText } from '@/ui/hooks/useTimeText';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';

export interface Creator {
  creator?: User | null;
  isCreatorMe?: boolean;
  showCreatorAsAnonymous?: boolean;
}

const PHOTO_SIZE = 28;

/** Who published a case, and when. */
export const CreatorLine = ({
  creator,
  isCreatorMe,
  showCreatorAsAnonymous,
  publishedAt,
}: Creator & { publishedAt?: DateTime | null }) => {
  // Everything shown must be read from `user`; `creator` still holds the real person when the case
  // is anonymous.
  const user = showCreatorAsAnonymous ? undefined : creator;
  const name = User.getPreferredName({ user, isMe: isCreatorMe, type: AgentNameType.PRO });
  const association = User.getAssociationName(user);
  // The time shares its row with the association, so the shortest form is used when there is one.
  // Without a publishing date there is no time, and its text is left out.
  const time = useTimeText(() =>
    association
      ? publishedAt?.getPrettyTimeStringRelativeShortest()
      : publishedAt?.getPrettyTimeStringRelativeShort(),
  );

  // The press handler passes the id of `creator`, not of `user`, so the line has to stay disabled
  // for an anonymous creator.
  return (
    <CvnPressableOpacity
      hitSlop={DEFAULT_HIT_SLOP}
      disabled={showCreatorAsAnonymous}
      onPress={() => openProfile(creator?.id, name)}
      style={styles.line}
    >
      <AgentPhoto
        agent={user}
        size={PHOTO_SIZE}
        border={User.hasJoinedPilot(user)}
        showAnonymous={showCreatorAsAnonymous}
        isPressDisabledOverride
      />
      <View style={styles.shrinking}>
        <Text type={TextClass.p5} isBold numberOfLines={1}>
          {name}
        </Text>
        <View style={styles.details}>
          {Boolean(association) && (
            <Text type={TextClass.p6} numberOfLines={1} style={styles.shrinking}>
              {association}
            </Text>
          )}
          {Boolean(time) && (
            <Text type={TextClass.p6}>{association ? `  ${BULLET_UNICODE}  ${time}` : time}</Text>
          )}
        </View>
      </View>
    </CvnPressableOpacity>
  );
};

/**
 * `shrinking` is set on the text column and on the association but not on the time: a long
 * association is cut off to one line while the time keeps its width.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[2], flexShrink: 1 },
  shrinking: { flexShrink: 1 },
  details: { flexDirection: 'row' },
});
