/*
 * Draws a person as a row of photo, name and affiliation, and a shimmering row that can take its
 * place until the person is known. Both rows use the same row style and the same photo size, so
 * the photo, the gap and the text column keep their places when one replaces the other. The
 * affiliation is worked out first, as its line is left out when there is nothing to say.
 */
import { StyleSheet, View, type ViewProps } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { BULLET_UNICODE } from '@/base/text';
import { AgentPhoto } from '@/features/agents/AgentPhoto';
import { ROLE } from '@/models/roles';
import { User } from '@/models/user';
import { ShimmerBar } from '@/ui/progress/ShimmerBar';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';

/**
 * The shimmer derives its circle from this too: a side of 34 with a radius of 17.
 */
const USER_PHOTO_SIZE = 34;

interface Props extends ViewProps {
  user: User;
  isCurrentUser?: boolean;
  textColor?: string;
}

/**
 * Blank parts are dropped before joining, so no bullet stands alone: a missing association, a role
 * and a specialty give two parts with one bullet between them. A role without a display value is
 * shown as it is stored. With no parts at all the result is an empty string, which the row takes
 * as "no second line".
 */
const affiliationOf = ({ currentAffiliation: affiliation, specialty }: User) =>
  [affiliation?.association?.name, ROLE.getDisplayValue(affiliation?.role) ?? affiliation?.role, specialty]
    .map((part) => part?.trim())
    .filter(Boolean)
    .join(`  ${BULLET_UNICODE}  `);

/** A user's photo, name and affiliation. */
export const UserSummary = ({ user, isCurrentUser, textColor, style, ...rest }: Props) => {
  const affiliation = affiliationOf(user);
  const color = textColor ? { color: textColor } : undefined;
  return (
    <View {...rest} style={[styles.row, style]}>
      <View aria-hidden style={styles.still}>
        <AgentPhoto
          agent={user}
          size={USER_PHOTO_SIZE}
          border={User.hasJoinedPilot(user)}
          isPressDisabledOverride
        />
      </View>
      <View style={styles.texts}>
        <Text type={TextClass.p3} isBold style={color}>
          {User.getPreferredName({ user, isMe: isCurrentUser })}
        </Text>
        {affiliation ? (
          <Text type={TextClass.p5} numberOfLines={2} style={color}>
            {affiliation}
          </Text>
        ) : null}
      </View>
    </View>
  );
};

/**
 * The theme hook is called inside the style expression, but still once on each render, as hooks
 * require. The caller's style comes last and so may replace the background.
 */
export const UserSummaryShimmer = ({ style, ...rest }: ViewProps) => (
  <View {...rest} style={[styles.row, { backgroundColor: useTheme().colors.primaryBackground }, style]}>
    <ShimmerBar style={styles.photo} />
    <View style={[styles.texts, styles.lines]}>
      <ShimmerBar style={[styles.line, styles.name]} />
      <ShimmerBar style={styles.line} />
    </View>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[2] },
  still: { pointerEvents: 'none' },
  texts: { flex: 1 },
  photo: { width: USER_PHOTO_SIZE, height: USER_PHOTO_SIZE, borderRadius: USER_PHOTO_SIZE / 2 },
  lines: { gap: spacingScale[2] },
  line: { height: 13, borderRadius: 6.5 },
  name: { width: '70%' },
});
