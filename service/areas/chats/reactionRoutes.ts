/*
 * Adds, changes and deletes reactions to chat messages. All three routes look up a stored record,
 * have `openCaseFor` check the caller against the case of its chat, and end in `tell`, which
 * announces the result and returns the caller's own view of it. Deleting is a change that sets
 * `deleted`, so it runs through `changeOwn` just as an edit does.
 */
import { found } from '../../refusal';
import { type Call, del, post, put } from '../../router';
import { notAllowed } from '../cases/rights';
import { announce } from './posting';
import { addReaction, changeReaction, type Reaction } from './records';
import { reactionShownTo } from './shown';
import { openCaseFor } from './writeRoutes';

/** By its id, or by its client id. */
const REACTION = '/api/v2/reaction/{key}/';

type Caller = Pick<Call, 'service' | 'state' | 'me'>;

function tell({ service, state, me }: Caller, event: string, reaction: Reaction) {
  // Built by a function of the reader, because the author of one reaction may be shown differently
  // to different readers.
  announce(service, reaction.chat_uuid, event, (reader) => ({
    result: reactionShownTo(state, reaction, reader),
    client_generated_id: reaction.client_generated_id,
  }));
  return reactionShownTo(state, reaction, me);
}

function changeOwn(call: Caller & { params: { key: string } }, event: string, fields: Partial<Reaction>) {
  const { state, me, params } = call;
  const reaction = found(
    state.reactions.get(params.key) ?? state.reactions.get(`${me.isrl} ${params.key}`),
    'Reaction',
  );
  // The path names no chat, so the chat to check comes from the reaction itself.
  openCaseFor(state, me, reaction.chat_uuid, 'A_C');
  if (reaction.created_by_isrl !== me.isrl) throw notAllowed('Only its author may change this.');
  changeReaction(state, reaction, fields);
  return tell(call, event, reaction);
}

export const reactionRoutes = [
  post(
    '/api/v2/messages/{id}/reaction/',
    { body: { data: { client_generated_id: 'text', chat_item_id: 'number', reaction: 'text' } } },
    (call) => {
      const { state, me, params } = call;
      const { client_generated_id, reaction } = call.body.data;
      const item = found(state.chatItems.get(Number(params.id)), 'Message');
      openCaseFor(state, me, item.chat_uuid, 'A_C');
      // The same reaction by the same member is not added twice: the one that stands is announced
      // and returned again. Deleted ones have left `item.reactions`, so reacting anew after a
      // deletion makes a new record.
      const known = item.reactions.find(
        (one) => one.created_by_isrl === me.isrl && one.reaction === reaction,
      );
      return tell(
        call,
        'chat/created_chat_item_reaction',
        known ?? addReaction(state, item, { created_by_isrl: me.isrl, client_generated_id, reaction }),
      );
    },
  ),
  put(REACTION, { body: { data: { reaction: 'text' } } }, (call) =>
    changeOwn(call, 'chat/updated_chat_item_reaction', call.body.data),
  ),
  del(REACTION, {}, (call) => changeOwn(call, 'chat/deleted_chat_item_reaction', { deleted: true })),
];
