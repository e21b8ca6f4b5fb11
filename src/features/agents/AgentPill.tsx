/*
 * Draws a small capsule with an agent's photo and short name, and room for one more component
 * beside them. The name and photo form one pressable area; the photo's own press is switched off
 * so that the press reaches the pill. The handler receives the agent, which lets a list share one
 * handler among its pills.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { ClassId } from '@/base/enums';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { Agent, AgentNameType } from '@/models/agent';
import { User } from '@/models/user';
import { DEFAULT_HIT_SLOP } from '@/ui/dimensions';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { AgentPhoto } from './AgentPhoto';
import { useIsViewer } from './useIsViewer';

/**
 * With the default border and padding, the photo gets 18 - 2 * 0.5 - 2 * 1 = 15.
 */
export const DEFAULT_HEIGHT = 18;

export type OnAgentPress = (pressed: { agent: Agent }) => void;

interface Props {
  agent: Agent;
  onPress?: OnAgentPress;
  disablePress?: boolean;
  /** Stands beside the pressable part, so it may be a button of its own. */
  rightComponent?: ReactNode;
  height?: number;
  borderWidth?: number;
  /**
   * Taken off the photo's size twice, but set as padding on the left alone; above and below, the
   * gap comes from centring the smaller photo.
   */
  innerPhotoPadding?: number;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/**
 * Users are asked for the first-name form, other classes for their usual name. The class check is
 * what justifies the cast to `User`.
 */
const shortName = (agent: Agent) =>
  agent.isrl?.classId === ClassId.USER
    ? User.getPreferredName({ user: agent as User, type: AgentNameType.FIRST })
    : Agent.getPreferredName({ agent });

export const AgentPill = ({
  agent,
  onPress,
  disablePress,
  rightComponent,
  height = DEFAULT_HEIGHT,
  borderWidth = 0.5,
  innerPhotoPadding = 1,
  style,
  textStyle,
}: Props) => {
  const { primaryBackgroundInverse: borderColor } = useTheme().colors;
  const isMe = useIsViewer(agent);
  // Without a handler the pill is disabled too, not just when `disablePress` is set.
  const isPressable = onPress && !disablePress;
  // The height is a minimum, so larger text can stretch the pill while the photo keeps its size.
  // `style` comes last and can therefore replace the border colour.
  return (
    <View style={[styles.pill, { minHeight: height, borderWidth, borderColor }, style]}>
      <CvnPressableOpacity
        disabled={!isPressable}
        hitSlop={DEFAULT_HIT_SLOP}
        onPress={isPressable ? () => onPress({ agent }) : undefined}
        style={[styles.content, { paddingLeft: innerPhotoPadding }]}
      >
        <AgentPhoto
          aria-hidden
          agent={agent}
          size={height - 2 * borderWidth - 2 * innerPhotoPadding}
          border={Agent.hasJoinedPilot(agent)}
          isPressDisabledOverride
        />
        <Text type={TextClass.p5} isBold numberOfLines={1} style={[styles.name, textStyle]}>
          {isMe ? t('me') : shortName(agent)}
        </Text>
      </CvnPressableOpacity>
      {rightComponent}
    </View>
  );
};

const styles = StyleSheet.create({
  // Whoever reads large letters gets a higher pill.
  pill: { flexDirection: 'row', alignItems: 'center', alignSelf: 'center', borderRadius: 1000 },
  content: { flexDirection: 'row', alignItems: 'center', flexShrink: 1 },
  name: { flexShrink: 1, marginLeft: spacingScale.tiny, marginRight: 6 },
});
