/*
 * Shows the dialog that lists who reacted to a chat item, and a single user row. The store state
 * and the chat item are built once at load from the same mock people, with the first reactor
 * signed in.
 */
import { ChatReaction } from '@/base/enums';
import { AgentRow } from '@/features/agents/AgentRow';
import { ChatItemReactionModal } from '@/features/chatItems/reactions/ChatItemReactionModal';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { AsDialog } from '../kit/AsDialog';
import { inOwnStack, storeAndCentring } from '../kit/decorators';
import { StoryRow } from '../kit/StoryRow';
import type { StoryGroup } from '../kit/story';
import { longItemWith, reactionOf } from '../mocks/chat';
import { knowing, reactors, signedInAs, testUser } from '../mocks/people';

const [viewer, product] = reactors;
/**
 * map also passes testUser the index and the array, so further parameters of that function would
 * receive them.
 */
const state = { ...signedInAs(viewer), ...knowing(viewer, product, ...[8, 9, 10].map(testUser)) };

/**
 * Two likes and one dislike, so both kinds of reaction occur and one has more than a single entry.
 */
const chatItem = longItemWith([
  reactionOf(1, ChatReaction.LIKE),
  reactionOf(9, ChatReaction.DISLIKE),
  reactionOf(152, ChatReaction.LIKE),
]);

export const reactionsModal: StoryGroup = {
  kind: 'ChatItemReactionsModal',
  decorators: [storeAndCentring(state), inOwnStack(NAVIGATOR_ROUTE_NAMES.PROFILE_SCREEN)],
  stories: {
    'Main Content': () => (
      <AsDialog
        draw={(navigation) => (
          <ChatItemReactionModal navigation={navigation} route={{ params: { chatItem } }} />
        )}
      />
    ),
    'User Row': () => (
      <StoryRow>
        <AgentRow agent={viewer} style={{ flex: 1 }} />
      </StoryRow>
    ),
  },
};
