/*
 * Draws the collapsed line of members, with suggested people after them and, where allowed, a
 * button for adding more. Pressing a member opens the profile, pressing a suggestion invites, and
 * the button calls back to the panel, which expands.
 */
import { View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { AGENT_PILL_HEIGHT, AgentPillList } from '@/features/agents/AgentPillList';
import { AgentSuggestedPillList } from '@/features/agents/AgentSuggestedPillList';
import type { Agent } from '@/models/agent';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { Icon, IconType } from '@/ui/icons/Icon';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { commonStyles } from '@/ui/theme/commonStyles';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { hasProfile, openMemberProfile } from './memberProfile';

interface Props {
  members: readonly Agent[];
  suggestions: readonly Agent[];
  onInvite(pressed: { agent: Agent }): void;
  /** Absent for whoever may add nobody. */
  onAdd?(): void;
}

/** The members in one line, and behind them those who might be invited. */
export const MemberPills = ({ members, suggestions, onInvite, onAdd }: Props) => {
  const styles = useStyles(getStyles);
  const { white } = useTheme().colors;
  // Without members the whole line is left out, suggestions and add button included. While the
  // members are still an empty array, the header therefore shows its icon alone.
  if (members.length === 0) return null;
  // Suggestions are the footer of the members' list, so they follow the last member directly;
  // their own scrolling is off because they lie inside that list. Members without a profile keep
  // their pill, but its press is disabled. The add button stands outside the list and keeps its
  // place at the end of the row.
  return (
    <View style={styles.row}>
      <AgentPillList
        agents={members}
        onAgentPress={openMemberProfile}
        disablePillPress={(pill) => !hasProfile(pill)}
        style={styles.pills}
        listFooterComponent={
          suggestions.length > 0 && (
            <AgentSuggestedPillList
              agents={suggestions}
              onAgentPress={onInvite}
              scrollEnabled={false}
              listHeaderComponent={
                <Text type={TextClass.p5} style={styles.suggested}>
                  {t('suggested')}:
                </Text>
              }
            />
          )
        }
      />
      {onAdd && (
        <CvnPressableOpacity
          aria-label={t('invite')}
          hitSlop={LARGE_HIT_SLOP}
          onPress={onAdd}
          style={styles.add}
        >
          <Icon type={IconType.PLUS} iconSize={10} strokeWidth={3} color={white} />
        </CvnPressableOpacity>
      )}
    </View>
  );
};

/**
 * The add button is as high as a pill and just as wide, and half that height as its radius makes
 * it a circle. The list both grows and shrinks, so many members don't push the button out of the
 * row.
 */
const getStyles = ({ colors }: Theme) =>
  ({
    row: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: spacingScale[3] },
    pills: { flexGrow: 1, flexShrink: 1 },
    suggested: { marginLeft: spacingScale[2], fontStyle: 'italic', color: colors.placeholder },
    add: {
      ...commonStyles.containerNoFlex,
      width: AGENT_PILL_HEIGHT,
      height: AGENT_PILL_HEIGHT,
      borderRadius: AGENT_PILL_HEIGHT / 2,
      backgroundColor: colors.blue,
    },
  }) as const;
