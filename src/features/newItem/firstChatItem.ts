import { truncateToWord } from '@/base/text';
import { chatActions } from '@/domain/chats/actions';
import { createMediaNote } from '@/domain/chats/mediaNote';
import { chatSelectors } from '@/domain/chats/selectors';
import { creation, type Sender } from '@/features/chat/creation';
import { ChatItem, ChatItemStatus } from '@/models/chatItem';
import type { ISRL } from '@/models/isrl';
import { showFailure } from '@/ui/overlay/failures';

const TITLE_LENGTH = 80;
/** For the chat's first load, which does not come where the user has left the case at once. */
const PATIENCE = 8000;

export const _cleanQueryForTitle = ({ query }: { query: string }) => {
  const [firstLine = ''] = query.split('\n');
  return truncateToWord(firstLine.trim().replace(/\s{2,}/g, ' '), TITLE_LENGTH).trim();
};

/** Media go into a note first. Where that can't be made the item stands as failed, and can be sent again. */
const post = (sender: Sender, itemIsrl: ISRL, item: ChatItem) => {
  const { store, chatUuid } = sender;
  const { clientGeneratedId } = item;
  // It may have been deleted meanwhile, or have gone with the login.
  const isWanted = () => {
    const held = chatSelectors.chatItemForId(store.getState(), { chatUuid, clientGeneratedId });
    return Boolean(held && !held.deletedAt);
  };
  const send = (newChatItem: ChatItem) => {
    const request = creation(sender, { resendChatItem: newChatItem });
    if (isWanted()) store.dispatch(chatActions.createNewChatItem({ ...request, newChatItem }));
  };

  if (Object.keys(item.media ?? {}).length === 0 || !isWanted()) return send(item);
  let hasNote = false;
  store.dispatch(
    createMediaNote(itemIsrl, item, {
      onMade: (whole) => {
        hasNote = true;
        send(whole);
      },
      failureCallback: ({ errors }) => showFailure(errors),
      alwaysCallback: () => {
        if (hasNote) return;
        store.dispatch(
          chatActions.updateItem(chatUuid, { clientGeneratedId, status: ChatItemStatus.FAILED }),
        );
      },
    }),
  );
};

const whenLoaded = ({ store, chatUuid }: Sender, then: () => void) => {
  const isLoaded = () => chatSelectors.isChatAlreadyInitialized(store.getState(), { chatUuid });
  if (isLoaded()) return then();
  const go = () => {
    clearTimeout(timer);
    unsubscribe();
    then();
  };
  const timer = setTimeout(go, PATIENCE);
  const unsubscribe = store.subscribe(() => isLoaded() && go());
};

interface FirstItem {
  itemIsrl: ISRL;
  chatItem: ChatItem;
  /** The chat is about to be loaded. A page that is on its way would replace what is posted before it arrives. */
  opensChat: boolean;
}

/** The item stands in its chat at once: from here on no reload or failure can lose it. */
export const postFirstChatItem = (sender: Sender, { itemIsrl, chatItem, opensChat }: FirstItem) => {
  const { store, chatUuid } = sender;
  const item = ChatItem.fromJS({ ...chatItem, chatUuid, status: ChatItemStatus.SENDING });
  store.dispatch(chatActions.appendOrUpdateItem(chatUuid, item));
  if (!opensChat) return post(sender, itemIsrl, item);
  store.dispatch(chatActions.joinRoom(chatUuid));
  whenLoaded(sender, () => post(sender, itemIsrl, item));
};
