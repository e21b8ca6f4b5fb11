/*
 * Draws a single chat item, its loading placeholder and a whole conversation. All three stories
 * run on the same chatState and inside one stack. The item and the conversation also share the
 * chat id, the context and the media handler, so a press in either one is reported under the same
 * label.
 */
import { View } from 'react-native';
import { ChatReaction } from '@/base/enums';
import { ChatItemPlaceholder } from '@/features/chat/ChatItemPlaceholder';
import { ChatItemView } from '@/features/chatItems/ChatItemView';
import { ConversationDemo } from '../demos/ConversationDemo';
import { action } from '../kit/actionLog';
import { inOwnStack, storeAndCentring } from '../kit/decorators';
import { Fill } from '../kit/frames';
import type { StoryGroup } from '../kit/story';
import { CHAT_UUID, chatState, conversation, longItemWith, reactionOf } from '../mocks/chat';
import { contextIsrl } from '../mocks/identifiers';

const onMediaPress = action('On image message press');

/**
 * Two reactions of one kind and one of another, so the item has both a repeated and a single
 * reaction to show.
 */
const item = longItemWith([
  reactionOf(8, ChatReaction.LIKE),
  reactionOf(9, ChatReaction.LIKE),
  reactionOf(1, ChatReaction.LOVE),
]);

export const chatItem: StoryGroup = {
  kind: 'ChatItem',
  decorators: [storeAndCentring(chatState), inOwnStack('ChatItem Story')],
  stories: {
    // The minimum height is a share of the parent, so the item may grow past half of it.
    ChatItem: () => (
      <View style={{ width: '100%', minHeight: '50%' }}>
        <ChatItemView
          chatUuid={CHAT_UUID}
          item={item}
          contextIsrl={contextIsrl}
          onImageMessagePress={onMediaPress}
        />
      </View>
    ),
    'Loading ChatItem': () => (
      <View style={{ width: '100%' }}>
        <ChatItemPlaceholder />
      </View>
    ),
    // Wrapped in Fill, unlike the single item, which sets its own width and height.
    ChatItems: () => (
      <Fill>
        <ConversationDemo
          chatUuid={CHAT_UUID}
          contextIsrl={contextIsrl}
          chatItemsProcessed={conversation}
          onChatItemMediaPress={onMediaPress}
        />
      </Fill>
    ),
  },
};
