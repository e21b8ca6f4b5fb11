/*
 * Draws the strip under the newest message: either a row with the typists and, behind a feature
 * flag, a refresh button, or a notice of failure with a retry. Button and retry both do no more
 * than set `refreshing` in the session's state, and the strip follows that same state for its
 * spinner. A failure is told only while the chat may be incomplete and no new attempt is running.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { chatSelectors } from '@/domain/chats/selectors';
import { CHAT_ITEM_AGENT_PHOTO_SIZE } from '@/features/chatItems/sizes';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import type { AppState } from '@/runtime/store/state';
import { useObserved } from '@/ui/hooks/observable';
import { Icon, IconType } from '@/ui/icons/Icon';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Spinner } from '@/ui/progress/Spinner';
import { LoadFailure } from '@/ui/section/LoadFailure';
import { commonStyles } from '@/ui/theme/commonStyles';
import { useTheme } from '@/ui/theme/useTheme';
import { ChatItemAgentIsTyping } from './ChatItemAgentIsTyping';
import type { ChatSession } from './session';
import { SIDE_MARGIN } from './threadLines';

/** Who is typing, and the way to load the chat anew. Always as high, so that no row moves when somebody begins. */
export const BelowNewest = ({ session: { chatUuid, state } }: { session: ChatSession }) => {
  const { placeholder, primaryIcon } = useTheme().colors;
  const refreshing = useObserved(state, (chat) => chat.refreshing);
  const refresh = () => state.set({ refreshing: true });
  const { CHAT_BODY_PULL_UP_REFRESH } = useFeatureFlags();
  // Without a word, what has come by now would pass for the whole chat.
  const wasWhole = useSelector((appState: AppState) =>
    Boolean(chatSelectors.chatItemsLastRetrievedAt(appState, { chatUuid })),
  );
  const isEmpty = useObserved(state, ({ rows }) => rows.length === 0);
  // An empty chat counts as partial even after it has been retrieved, so a failed refresh is told
  // there too. A chat that has rows and a retrieval time keeps its usual strip.
  const isPartial = !wasWhole || isEmpty;
  const hasFailed = useObserved(state, (chat) => chat.hasFailed);
  const isFirstLoad = useObserved(state, (chat) => chat.isFirstLoad);
  // The first load of a chat that is already whole runs without a spinner; a refresh that was
  // asked for shows one in either case.
  const isBusy = refreshing || (isFirstLoad && isPartial);
  // A retry sets `refreshing`, which takes this notice away at once. An empty chat passes no text
  // of its own, as there are no messages of which some could be lacking.
  if (hasFailed && isPartial && !refreshing)
    return <LoadFailure text={isEmpty ? undefined : t('chat_not_whole')} onRetry={refresh} />;
  return (
    <View style={styles.row}>
      <ChatItemAgentIsTyping chatUuid={chatUuid} />
      {CHAT_BODY_PULL_UP_REFRESH && (
        <CvnPressableOpacity
          aria-label={t('refresh')}
          aria-busy={isBusy}
          onPress={refresh}
          style={styles.refresh}
        >
          {isBusy ? (
            <Spinner color={primaryIcon} />
          ) : (
            <Icon type={IconType.REFRESH} iconSize={12} color={placeholder} />
          )}
        </CvnPressableOpacity>
      )}
    </View>
  );
};

/**
 * The automatic start margin keeps the refresh button at the end of the row, also when nobody
 * types and the typists draw nothing.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    height: CHAT_ITEM_AGENT_PHOTO_SIZE + spacingScale[2],
    paddingHorizontal: SIDE_MARGIN,
  },
  refresh: {
    ...commonStyles.containerNoFlex,
    marginStart: 'auto',
    width: CHAT_ITEM_AGENT_PHOTO_SIZE,
    height: CHAT_ITEM_AGENT_PHOTO_SIZE,
  },
});
