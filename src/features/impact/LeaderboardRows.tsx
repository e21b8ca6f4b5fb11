import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { LEADERBOARD_ELLIPSES, LEADERBOARD_SHOW_MORE, LEADERBOARD_USER } from '@/base/analyticsEvents';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { openProfile } from '@/features/agents/openProfile';
import { LeaderboardUserSummaryData } from '@/models/leaderboard';
import { ImpactValue } from '@/ui/impact/ImpactValue';
import { CvnPressableHighlight } from '@/ui/press/CvnPressableHighlight';
import { Text } from '@/ui/text/Text';
import { TEXT_BOLDNESS, TextClass } from '@/ui/text/textClasses';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { placeLabel, visibleRows } from './leaderboardRules';
import { UserSummary } from './UserSummary';

const trackClick = (object: string, source: string) =>
  track(object, ANALYTICS_ACTION_EVENTS.CLICKED, { source });

const Row = ({
  agent,
  isMe,
  source,
}: {
  agent: LeaderboardUserSummaryData;
  isMe: boolean;
  source: string;
}) => {
  const styles = useStyles(getStyles);
  const { black, primaryText } = useTheme().colors;
  const place = placeLabel(agent);
  if (!place) return null;
  const color = isMe ? black : primaryText;
  return (
    <CvnPressableHighlight
      onPress={() => {
        openProfile(agent.id, agent.fullName ?? '');
        trackClick(LEADERBOARD_USER, source);
      }}
      style={[styles.row, isMe && styles.own]}
    >
      <Text
        type={typeof agent.rank === 'number' ? TextClass.p3 : TextClass.p6}
        boldness={TEXT_BOLDNESS.DEMI_BOLD}
        style={[styles.place, { color }]}
      >
        {place}
      </Text>
      <UserSummary
        user={LeaderboardUserSummaryData.toUser(agent)}
        isCurrentUser={isMe}
        textColor={color}
        style={styles.user}
      />
      {(agent.amount ?? 0) > 0 && <ImpactValue val={agent.amount} isBold textColor={color} />}
    </CvnPressableHighlight>
  );
};

interface Props {
  agents: readonly LeaderboardUserSummaryData[];
  count: number;
  onShowMore(): void;
  /** For analytics. */
  source: string;
}

/** The ranked users of one period. The user's own row is always among them. */
export const LeaderboardRows = ({ agents, count, onShowMore, source }: Props) => {
  const styles = useStyles(getStyles);
  const myId = useSelector(myUserSelectors.id);
  const { top, hasGap, own, hasMore } = visibleRows(agents, count, myId);
  const showMore = (object: string) => () => {
    onShowMore();
    trackClick(object, source);
  };

  return (
    <View role="tabpanel" style={styles.rows}>
      {top.map((agent) => (
        <Row key={agent.id} agent={agent} isMe={agent.id === myId} source={source} />
      ))}
      {hasGap ? (
        // The row below does the same, and says so.
        <CvnPressableHighlight
          aria-hidden
          tabIndex={-1}
          onPress={showMore(LEADERBOARD_ELLIPSES)}
          style={styles.more}
        >
          <Text type={TextClass.p3} isBold style={styles.dots}>
            {t('ellipses')}
          </Text>
        </CvnPressableHighlight>
      ) : null}
      {own ? <Row agent={own} isMe source={source} /> : null}
      {hasMore ? (
        <CvnPressableHighlight onPress={showMore(LEADERBOARD_SHOW_MORE)} style={styles.more}>
          <Text type={TextClass.p3} boldness={TEXT_BOLDNESS.MEDIUM} style={styles.link}>
            {t('show_more')}
          </Text>
        </CvnPressableHighlight>
      ) : null}
    </View>
  );
};

const getStyles = ({ colors }: Theme, isDark: boolean) => ({
  rows: { backgroundColor: colors.primaryBackground },
  row: {
    flexDirection: 'row' as const,
    alignItems: 'center' as const,
    gap: spacingScale[2],
    minHeight: 58,
    paddingVertical: spacingScale[2],
    paddingLeft: spacingScale[2],
    paddingRight: spacingScale[4],
  },
  own: { backgroundColor: isDark ? colors.greenLighter : colors.greenLightest },
  place: { minWidth: 34, textAlign: 'center' as const },
  user: { flex: 1 },
  more: { alignItems: 'center' as const, paddingVertical: spacingScale[3] },
  dots: { letterSpacing: 1 },
  link: { color: colors.blue },
});
