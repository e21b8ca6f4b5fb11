/*
 * Shows who is typing in a chat as a row of photos with animated dots after them, and draws
 * nothing while nobody types. The store is asked for the identifiers of the typists first and then
 * for the agents behind them.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { shallowEqual, useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { agents } from '@/domain/agents/selectors';
import { chatSelectors } from '@/domain/chats/selectors';
import { AgentPhoto } from '@/features/agents/AgentPhoto';
import { CHAT_ITEM_AGENT_PHOTO_SIZE } from '@/features/chatItems/sizes';
import { isrlUtils } from '@/models/isrl';
import type { AppState } from '@/runtime/store/state';
import { AnimatedDots } from '@/ui/progress/AnimatedDots';
import { useTheme } from '@/ui/theme/useTheme';

/** The photos of those who are typing now. */
export const ChatItemAgentIsTyping = ({
  chatUuid,
  style,
}: {
  chatUuid: string;
  style?: StyleProp<ViewStyle>;
}) => {
  const { primaryIcon } = useTheme().colors;
  // The agents are compared one by one, so a new array with the same members does not draw the row
  // again.
  const typists = useSelector(
    (state: AppState) => agents(state, { isrls: chatSelectors.isTypingAgentIsrls(state, { chatUuid }) }),
    shallowEqual,
  );
  if (typists.length === 0) return null;
  return (
    <View role="group" aria-label={t('chat_typing')} style={[styles.row, style]}>
      {typists.map((agent, place) => (
        <AgentPhoto
          key={isrlUtils.toString(agent.isrl)}
          agent={agent}
          size={CHAT_ITEM_AGENT_PHOTO_SIZE}
          style={place > 0 && styles.overlapping}
        />
      ))}
      <View style={styles.dots}>
        <AnimatedDots dotsCount={3} color={primaryIcon} />
      </View>
    </View>
  );
};

/**
 * Each photo after the first is pulled back over its neighbour by half its size: three photos take
 * up the width of two.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  overlapping: { marginStart: -CHAT_ITEM_AGENT_PHOTO_SIZE / 2 },
  dots: { marginStart: spacingScale[2] },
});
