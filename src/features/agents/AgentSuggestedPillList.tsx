/*
 * Shows suggested agents as dashed, muted pills in a strip, or shimmering placeholders until there
 * is a list. An empty array counts as loaded and gives no pills at all; null and undefined give
 * the placeholders.
 */
import { View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import type { Agent } from '@/models/agent';
import { ShimmerBar } from '@/ui/progress/ShimmerBar';
import { BORDER_RADIUS_SMALL } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { AgentPill, DEFAULT_HEIGHT, type OnAgentPress } from './AgentPill';
import { PillStrip, type PillStripProps } from './PillStrip';

/**
 * The length sets how many placeholders appear; the values serve merely as React keys.
 */
const PLACEHOLDERS = [1, 2, 3, 4, 5];

interface Props extends PillStripProps {
  /** Absent while they load. */
  agents?: readonly Agent[] | null;
  /**
   * Without it the pills are still drawn but can't be pressed.
   */
  onAgentPress?: OnAgentPress;
}

export const AgentSuggestedPillList = ({ agents, onAgentPress, ...rest }: Props) => {
  const styles = useStyles(getStyles);
  return (
    <PillStrip {...rest}>
      {agents
        ? agents.map((agent) => (
            <AgentPill
              key={agent.clientGeneratedUuid}
              agent={agent}
              onPress={onAgentPress}
              style={styles.pill}
              textStyle={styles.name}
            />
          ))
        : PLACEHOLDERS.map((key) => (
            <View key={key} style={styles.placeholder}>
              <ShimmerBar style={styles.circle} />
              <ShimmerBar style={styles.bar} />
            </View>
          ))}
    </PillStrip>
  );
};

/**
 * The placeholder copies a pill's default height and its photo-and-name layout, so the strip
 * hardly moves when the agents arrive. The circle's radius is half its width of 16. The dashed
 * border colour wins because the pill applies `style` last.
 */
const getStyles = ({ colors }: Theme) => ({
  pill: { borderStyle: 'dashed' as const, borderColor: colors.placeholder },
  name: { color: colors.placeholder },
  placeholder: {
    flexDirection: 'row' as const,
    alignItems: 'center' as const,
    gap: spacingScale.tiny,
    height: DEFAULT_HEIGHT,
  },
  circle: { width: 16, height: 16, borderRadius: 8 },
  bar: { width: 38, height: 11.2, borderRadius: BORDER_RADIUS_SMALL },
});
