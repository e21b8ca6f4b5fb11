/*
 * Lays out agents as pills in a horizontal strip, with some of them inverted and, on request, a
 * close button on each. It holds no state of its own: the props decide what is highlighted,
 * pressable or removable, and the handlers get the agent concerned. Removing a pill is thus up to
 * the caller, who passes a new list.
 */
import { t } from '@/base/strings';
import { Agent } from '@/models/agent';
import { isrlUtils } from '@/models/isrl';
import { DEFAULT_HIT_SLOP } from '@/ui/dimensions';
import { Icon, IconType } from '@/ui/icons/Icon';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { AgentPill, DEFAULT_HEIGHT, type OnAgentPress } from './AgentPill';
import { PillStrip, type PillStripProps } from './PillStrip';

/**
 * The pills here are given no height and so take this default; passing another one would make the
 * constant wrong for whoever lays out around the list.
 */
export const AGENT_PILL_HEIGHT = DEFAULT_HEIGHT;

interface Props extends PillStripProps {
  agents?: readonly Agent[] | null;
  /** Drawn inverted. */
  highlightedAgents?: readonly Agent[] | null;
  onAgentPress?: OnAgentPress;
  /**
   * Asked for each pill on each render. True blocks the press on the name and photo, while the
   * close button goes on working, as it stands outside that pressable part.
   */
  disablePillPress?(of: { agent: Agent }): boolean;
  /**
   * This alone decides whether the button is drawn, whether or not `onCloseIconPress` is given.
   */
  showCloseIcon?: boolean;
  onCloseIconPress?: OnAgentPress;
}

export const AgentPillList = ({
  agents,
  highlightedAgents,
  onAgentPress,
  disablePillPress,
  showCloseIcon,
  onCloseIconPress,
  ...rest
}: Props) => {
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  // A null or missing list gives a strip without pills; a header or footer passed through `rest`
  // still shows.
  return (
    <PillStrip {...rest}>
      {agents?.map((agent) => {
        // Compared by ISRL and not by object, so a separate copy of the same agent is highlighted
        // as well.
        const isHighlighted = highlightedAgents?.some(({ isrl }) => isrlUtils.isEqual(isrl, agent.isrl));
        return (
          <AgentPill
            key={agent.clientGeneratedUuid}
            agent={agent}
            onPress={onAgentPress}
            disablePress={disablePillPress?.({ agent })}
            style={isHighlighted && styles.highlighted}
            textStyle={isHighlighted && styles.highlightedName}
            rightComponent={
              showCloseIcon && (
                <CvnPressableOpacity
                  aria-label={`${t('remove')} ${Agent.getPreferredName({ agent })}`}
                  hitSlop={DEFAULT_HIT_SLOP}
                  onPress={() => onCloseIconPress?.({ agent })}
                  style={styles.close}
                >
                  <Icon
                    type={IconType.CLOSE}
                    iconSize={8}
                    strokeWidth={2.5}
                    color={isHighlighted ? colors.primaryIconInverse : undefined}
                  />
                </CvnPressableOpacity>
              )
            }
          />
        );
      })}
    </PillStrip>
  );
};

/**
 * The inverted background, name and close icon must change together to stay readable. `as const`
 * keeps the literal types, which would widen to string in a plain object.
 */
const getStyles = ({ colors }: Theme) => ({
  highlighted: { backgroundColor: colors.primaryBackgroundInverse },
  highlightedName: { color: colors.primaryTextInverse },
  close: { alignSelf: 'stretch' as const, justifyContent: 'center' as const, paddingRight: 6 },
});
