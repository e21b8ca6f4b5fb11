import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { ClassId } from '@/base/enums';
import { t } from '@/base/strings';
import { agent as selectAgent } from '@/domain/agents/selectors';
import { Agent } from '@/models/agent';
import type { ISRL } from '@/models/isrl';
import { User } from '@/models/user';
import type { AppState } from '@/runtime/store/state';
import { Keyboard } from '@/ui/keyboard/CvnKeyboardProvider';
import type { TextClass } from '@/ui/text/textClasses';
import { MentionChip } from './MentionChip';
import { openProfile } from './openProfile';

const MENTION_CHARACTER = '@';

interface Props {
  agent?: Agent | null;
  /** Finds the agent in the directory when none is given. */
  agentIsrl?: ISRL | null;
  /** The message's own text for an agent that nobody knows. */
  agentName?: string;
  disablePress?: boolean;
  onPress?: (pressed: { agent?: Agent }) => void;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  textClass?: TextClass;
}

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
  const known = useSelector((state: AppState) => given ?? selectAgent(state, { isrl: agentIsrl }));
  const agent = known ?? undefined;
  const isrl = agent?.isrl ?? agentIsrl;
  const text = agent
    ? MENTION_CHARACTER + nameOf(agent, isrl?.classId)
    : agentName || MENTION_CHARACTER + t('unknown');

  const press = () => {
    onPress?.({ agent });
    Keyboard.dismiss();
    // Whoever hides goes by a negative number.
    if (isrl?.classId === ClassId.USER && (isrl.objectId ?? 0) >= 0)
      openProfile(isrl.objectId, text.replace(MENTION_CHARACTER, ''));
  };

  return (
    <MentionChip
      disabled={disablePress}
      onPress={press}
      style={style}
      textStyle={textStyle}
      textClass={textClass}
    >
      {text}
    </MentionChip>
  );
};
