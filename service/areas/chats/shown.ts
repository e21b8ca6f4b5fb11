import { found } from '../../refusal';
import type { State } from '../../state';
import { creatorShownAs, shownAs } from '../cases/members';
import type { Case } from '../cases/records';
import type { User } from '../users';
import { type ChatItem, parentOf, type Reaction, talkOf } from './records';

type Reader = Pick<User, 'id'>;

export const caseOfChat = (state: State, chatUuid: string) => found(state.casesByChat.get(chatUuid), 'Chat');

function authorShownTo(state: State, { chat_uuid, created_by_isrl }: ChatItem | Reaction, reader: Reader) {
  const { isrl, name, image_url, is_anonymous } = shownAs(
    state,
    caseOfChat(state, chat_uuid),
    reader,
    created_by_isrl,
  );
  return { created_by_isrl: isrl, created_by_name: name, created_by_image_url: image_url, is_anonymous };
}

export const reactionShownTo = (state: State, reaction: Reaction, reader: Reader) => ({
  ...reaction,
  ...authorShownTo(state, reaction, reader),
});

export const shownTo = (state: State, item: ChatItem, reader: Reader) => ({
  ...item,
  ...authorShownTo(state, item, reader),
  reactions: item.reactions.map((reaction) => reactionShownTo(state, reaction, reader)),
});

/** An item that was threaded with another is told of together with that one and their thread. */
export function shownWithThread(state: State, item: ChatItem, sibling: ChatItem | undefined, reader: Reader) {
  const thread = sibling && parentOf(state, item);
  return {
    ...shownTo(state, item, reader),
    ...(thread && { parent: shownTo(state, thread, reader), sibling: shownTo(state, sibling, reader) }),
  };
}

export const chatShownTo = (state: State, item: Case, reader: Reader) => {
  const creator = creatorShownAs(state, item, reader);
  return {
    id: item.chat_uuid,
    hash: `chat${item.hash}`,
    context_isrl: item.isrl,
    name: item.note.title,
    audience: item.audience,
    primary: true,
    created_by_isrl: creator.isrl,
    is_anonymous: creator.is_anonymous,
    created_at: item.created_at,
    updated_at: item.updated_at,
    latest_refresh_needed: talkOf(state, item.chat_uuid).refreshNeededAt ?? item.created_at,
  };
};
