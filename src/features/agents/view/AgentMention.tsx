/*
 * Shows an agent inside a message as a pressable chip that reads "@" and a name. The agent comes
 * from the caller or, failing that, from the store by its ISRL, and the two together decide the
 * text. Where neither yields an agent, the message's own text or the word for "unknown" stands in.
 * A press tells the caller first and then opens the profile if the ISRL is that of a user.
 */
import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { ClassId } from '@/base/enums';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { Agent } from '@/models/agent';
import type { ISRL } from '@/models/isrl';
import { User } from '@/models/user';
import { agent as selectAgent } from '@/runtime/agents/selectors';
import type { AppState } from '@/runtime/store/state';
import { DEFAULT_HIT_SLOP } from '@/ui/dimensions';
import { Keyboard } from '@/ui/keyboard/CvnKeyboardProvider';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import type { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_SMALL } from '@/ui/theme/borders';
import { useTheme } from '@/ui/theme/useTheme';
import { openProfile } from './openProfile';

const MENTION_CHARACTER = '@';

interface Props {
  agent?: Agent | null;
  /** Finds the agent in the directory when none is given. */
  agentIsrl?: ISRL | null;
  /** The message's own text for an agent that nobody knows. */
  agentName?: string;
  disablePress?: boolean;
  /**
   * Gets no agent when the chip shows a fallback text.
   */
  onPress?: (pressed: { agent?: Agent }) => void;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  textClass?: TextClass;
}

/**
 * The class is passed in rather than read from the agent, as it may come from the ISRL that the
 * caller gave. It is also what justifies the cast to User.
 */
const nameOf = (agent: Agent, classId?: number | null) =>
  classId === ClassId.USER
    ? User.getPreferredName({ user: agent as User })
    : Agent.getPreferredName({ agent });

/** The chip that stands for a user, a group or a machine within a message. */
export const AgentMention = ({
  agent: given,
  agentIsrl,
  agentName,
  disablePress = false,
  onPress,
  style,
  textStyle,
  textClass,
}: Props) => {
  const { secondaryBackgroundHighlighted } = useTheme().colors;
  // A given agent wins; null counts as not given and leads to the lookup.
  const known = useSelector((state: AppState) => given ?? selectAgent(state, { isrl: agentIsrl }));
  const agent = known ?? undefined;
  const isrl = agent?.isrl ?? agentIsrl;
  // An empty agentName also falls through to "@" and the word for "unknown".
  const text = agent
    ? MENTION_CHARACTER + nameOf(agent, isrl?.classId)
    : agentName || MENTION_CHARACTER + t('unknown');

  const press = () => {
    onPress?.({ agent });
    Keyboard.dismiss();
    if (isrl?.classId === ClassId.USER) openProfile(isrl.objectId, text.replace(MENTION_CHARACTER, ''));
  };

  return (
    <CvnPressableOpacity
      disabled={disablePress}
      hitSlop={DEFAULT_HIT_SLOP}
      onPress={press}
      style={[styles.chip, { backgroundColor: secondaryBackgroundHighlighted }, style]}
    >
      <Text type={textClass} isBold numberOfLines={1} style={textStyle}>
        {text}
      </Text>
    </CvnPressableOpacity>
  );
};

const styles = StyleSheet.create({
  chip: { maxWidth: '100%', paddingHorizontal: spacingScale[1], borderRadius: BORDER_RADIUS_SMALL },
});
