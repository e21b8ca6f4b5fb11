import { Refusal } from '../../refusal';
import { type Call, del, post, put } from '../../router';
import type { Service } from '../../service';
import type { State } from '../../state';
import { createItem } from '../cases/itemRoutes';
import { ANYBODY, withMentionsFor } from '../cases/members';
import { plainTextOf } from '../cases/notes';
import { type Case, now } from '../cases/records';
import { type Action, caseOfChatFor, hasRole, notAllowed } from '../cases/rights';
import { itemRecord } from '../cases/wire';
import { questionsOf } from '../insights/records';
import type { User } from '../users';
import { noteFinding } from './findings';
import { changeMessage, postMessage, removeMessage, tellOfChange } from './posting';
import { messageAsking, questionIn, withQuestionAsked } from './questions';
import { CHAT } from './readRoutes';
import { type ChatItem, depthBelow, itemIn, parentOf, placesOf, shows, talkOf } from './records';
import { caseOfChat, shownTo, shownWithThread } from './shown';

const MESSAGE = `${CHAT}/messages/{id}/` as const;
const CONTENT = {
  message: 'text?',
  media: 'record?',
  parent_id: 'number?',
  instruction_messages: 'records?',
} as const;
const AUTO_ARCHIVE_AFTER = 10 * 60 * 1000;
const TITLE_LENGTH = 120;

export function openCaseFor(state: State, me: User, chatUuid: string, action: Action): Case {
  const itsCase = caseOfChatFor(state, me, chatUuid, action);
  if (itsCase.status === 'CL') throw new Refusal('This case is closed', 'Its chat can only be read.');
  return itsCase;
}

/** Its author may change an item, and so may whoever has at least the role that `roleFor` names. */
function ownItem(
  { state, me, params }: Pick<Call<typeof MESSAGE>, 'state' | 'me' | 'params'>,
  action: Action,
  roleFor: (item: ChatItem) => string | undefined,
) {
  const itsCase = openCaseFor(state, me, params.uuid, action);
  const item = itemIn(state, params.uuid, Number(params.id));
  const role = roleFor(item);
  const isOwn = item.created_by_isrl === me.isrl && item.chat_item_type !== 'T';
  if (!isOwn && !(role && hasRole(itsCase, me, role))) throw notAllowed('Only its author may change this.');
  return item;
}

/** Whether the item is that one, or stands below it. */
function isWithin(state: State, above: ChatItem, item: ChatItem) {
  let one: ChatItem | undefined = item;
  while (one && one !== above) one = parentOf(state, one);
  return one === above;
}

function placeBelow(state: State, item: ChatItem, parentId: number) {
  const parent = itemIn(state, item.chat_uuid, parentId);
  if (isWithin(state, item, parent)) throw new Refusal('Cannot move', 'A message cannot stand below itself.');
  return { parent_id: parent.id, depth: depthBelow(parent) };
}

/** A question goes with its message, also for those who are to answer it. */
function withdrawQuestions(
  { service, state, me }: Pick<Call, 'service' | 'state' | 'me'>,
  chatUuid: string,
  isTaken: (asking: ChatItem) => boolean,
) {
  for (const question of questionsOf(state, caseOfChat(state, chatUuid).uuid)) {
    const asking = messageAsking(state, question);
    if (!asking || !isTaken(asking)) continue;
    Object.assign(question, { status: 'DEL', updated_at: now() });
    service.tell('questionChanged', { question, before: question.title, by: me });
  }
}

/** Whoever is answering a case reads there what was said before it was posted. */
function tellSolvers(service: Service, item: ChatItem) {
  const itsCase = caseOfChat(service.state, item.chat_uuid);
  if (item.created_at <= (itsCase.published_at ?? '')) tellOfChange(service, itsCase);
}

export const writeRoutes = [
  post(
    `${CHAT}/messages`,
    {
      body: {
        data: { ...CONTENT, client_generated_id: 'text', chat_item_type: 'text?' },
        auto_archive: 'boolean?',
        threaded_sibling_id: 'number?',
      },
    },
    ({ service, state, me, params: { uuid }, body }) => {
      const itsCase = openCaseFor(state, me, uuid, 'A_C');
      const { chat_item_type = 'N', ...content } = body.data;
      const { threaded_sibling_id: siblingId } = body;
      const threadWith = siblingId === undefined ? undefined : itemIn(state, uuid, siblingId);
      if (content.parent_id !== undefined) itemIn(state, uuid, content.parent_id);
      if (chat_item_type !== 'N') throw notAllowed('Members write normal messages only.');
      // A finding that is written in the note has nothing but the instruction that points to it.
      if (
        !content.message?.trim() &&
        !content.instruction_messages?.length &&
        Object.keys(content.media ?? {}).length === 0
      )
        throw new Refusal('Empty message', 'A message needs a text or a picture.');

      // What is sent again after a lost answer must neither stand there twice nor be paid for twice.
      const known = talkOf(state, uuid).items.get(content.client_generated_id);
      if (known && known.created_by_isrl !== me.isrl) throw notAllowed('This message is not yours.');
      const item =
        known ??
        postMessage(service, uuid, me.isrl, {
          ...content,
          threadWith,
          instruction_messages: withQuestionAsked(service, itsCase, me, content.instruction_messages),
          archived_at: body.auto_archive ? new Date(Date.now() + AUTO_ARCHIVE_AFTER).toISOString() : null,
        });
      if (!known) noteFinding(service, item, me);
      return shownWithThread(state, item, threadWith, me);
    },
  ),

  put(MESSAGE, { body: { data: CONTENT } }, (call) => {
    const { service, state, me, body } = call;
    const { parent_id, ...content } = body.data;
    const isEdit = content.message !== undefined || content.media !== undefined;
    // Findings belong to the case, and anybody's message may be made into one.
    const item = ownItem(call, 'U_C', (one) => (!isEdit || shows(one, 'SHOW_FINDING') ? 'COL' : undefined));
    if (item.deleted_at) throw new Refusal('Message not found', 'It has been deleted.');
    const { message, media } = content;
    const edit = isEdit ? { message, media, edited_at: now() } : {};
    const own = { ...content, ...(parent_id !== undefined && placeBelow(state, item, parent_id)), ...edit };
    for (const place of isEdit ? placesOf(state, item, me) : [item]) {
      changeMessage(service, place, place === item ? own : edit);
      noteFinding(service, place, me);
      tellSolvers(service, place);
    }
    return shownTo(state, item, me);
  }),

  del(MESSAGE, {}, (call) => {
    const { service, state, me } = call;
    const deleted = ownItem(call, 'D_C', () => 'M');
    // Whoever tidies up where a question was asked must not take it from the experts of the case that it has moved to.
    for (const item of questionIn(deleted.instruction_messages) ? [deleted] : placesOf(state, deleted, me)) {
      withdrawQuestions(call, item.chat_uuid, (asking) => asking === item);
      // With a question have gone all messages that ask it.
      if (!item.deleted_at) removeMessage(service, item);
      noteFinding(service, item, me);
      tellSolvers(service, item);
    }
    return true;
  }),

  put(`${MESSAGE}archive/`, { body: { is_archived: 'boolean' } }, (call) => {
    const item = ownItem(call, 'U_C', () => 'M');
    const archived_at = call.body.is_archived ? now() : null;
    // All that stands below goes with it. Nobody wants to post that; once it is posted, this only tidies the chat up.
    if (archived_at && caseOfChat(call.state, item.chat_uuid).status === 'DR')
      withdrawQuestions(call, item.chat_uuid, (asking) => isWithin(call.state, item, asking));
    changeMessage(call.service, item, { archived_at }, 'chat/archived_chat_item_v2');
    return true;
  }),

  post(`${MESSAGE}convert-to-item/`, {}, (call) => {
    const { message, media, chat_uuid } = ownItem(call, 'U_C', () => 'COL');
    const text = plainTextOf(withMentionsFor(caseOfChat(call.state, chat_uuid), ANYBODY, message));
    const entities = [{ text, media: Object.values(media) }];
    const item = createItem(call, { initial_note_data: { title: text.slice(0, TITLE_LENGTH), entities } });
    return itemRecord(call.state, call.me, item);
  }),
];
