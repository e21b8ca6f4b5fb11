import { chatRoom } from '../../rooms';
import type { Service } from '../../service';
import { shownAs } from '../cases/members';
import { type Case, now, touch } from '../cases/records';
import { may } from '../cases/rights';
import type { User } from '../users';
import { addItem, type ChatItem, changeItem, emptied, talkOf, threadOf } from './records';
import { caseOfChat, shownTo, shownWithThread } from './shown';

declare module '../../happenings' {
  interface Happenings {
    /** Not told of threads, nor of planted messages. */
    messagePosted: { item: ChatItem; caseUuid: string };
  }
}

/** Tells everybody who has the chat open, and may still read it, each in their own version. */
export function announce(
  { state, sockets }: Service,
  chatUuid: string,
  event: string,
  fieldsFor: (reader: User) => object | undefined,
) {
  sockets?.emitToRoom(chatRoom(chatUuid), event, (userId) => {
    const reader = state.users.get(userId);
    const fields = reader && may(caseOfChat(state, chatUuid), reader, 'V_IC') ? fieldsFor(reader) : undefined;
    return fields && { chat_uuid: chatUuid, ...fields };
  });
}

/** With `threadWith` the message follows that one in its thread. */
export function postMessage(
  service: Service,
  chatUuid: string,
  authorIsrl: string,
  { threadWith, ...fields }: Partial<ChatItem> & { threadWith?: ChatItem },
): ChatItem {
  const { state } = service;
  const itsCase = caseOfChat(state, chatUuid);
  const parent_id = threadWith ? threadOf(state, threadWith).id : fields.parent_id;
  const item = addItem(state, chatUuid, authorIsrl, { ...fields, parent_id });
  touch(itsCase);
  announce(service, chatUuid, 'chat/created_chat_item', (reader) => ({
    result: shownWithThread(state, item, threadWith, reader),
    client_generated_id: item.client_generated_id,
  }));
  service.tell('messagePosted', { item, caseUuid: itsCase.uuid });
  return item;
}

export function changeMessage(
  service: Service,
  item: ChatItem,
  fields: Partial<ChatItem>,
  event = 'chat/updated_chat_item',
) {
  changeItem(service.state, item, fields);
  announce(service, item.chat_uuid, event, (reader) => ({
    result: shownTo(service.state, item, reader),
    client_generated_id: item.client_generated_id,
  }));
}

export const removeMessage = (service: Service, item: ChatItem) =>
  changeMessage(service, item, emptied(), 'chat/deleted_chat_item');

/** Has every client load the chat anew: those in its room at once, the others when they next open it. */
export function askForRefresh(service: Service, { chat_uuid, isrl }: Case) {
  talkOf(service.state, chat_uuid).refreshNeededAt = now();
  announce(service, chat_uuid, 'chat/refresh_item', () => ({ result: { chat_uuid, item_isrl: isrl } }));
}

const changed = new Set<Case>();

/**
 * Has everybody who has the case open take it anew, once for all that one call changes; also whoever may not read it
 * now, and those who are just solving it.
 */
export function tellOfChange({ state, sockets }: Service, item: Case) {
  if (changed.has(item)) return;
  changed.add(item);
  setImmediate(() => {
    changed.delete(item);
    const news = { result: { item_isrl: item.isrl } };
    sockets?.emitToRoom(chatRoom(item.chat_uuid), 'chat/refresh_item', news);
    for (const { user_id, status } of state.solvesOfCase.get(item.uuid)?.values() ?? [])
      if (user_id && status === 'IP') sockets?.emitToUser(user_id, 'chat/refresh_item', news);
  });
}

export function announceTyping(service: Service, chatUuid: string, typistIsrl: string, event: string) {
  announce(service, chatUuid, event, (reader) =>
    reader.isrl === typistIsrl
      ? undefined
      : { agent_isrl: shownAs(service.state, caseOfChat(service.state, chatUuid), reader, typistIsrl).isrl },
  );
}

export const STARTED_TYPING = 'chat/agent_started_typing_v2';
export const STOPPED_TYPING = 'chat/agent_stopped_typing_v2';
