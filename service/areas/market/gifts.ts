/*
 * Moves Impact from one user to another inside a case and keeps a running total for each case.
 * Both routes accept the isrl of a case or of something in it, lead it back to the case and check
 * the caller's access. The refusals come before the charge and the total after it, so a refused
 * gift changes neither.
 */
import { readIsrl, readIsrlOf } from '../../isrl';
import { found, Refusal } from '../../refusal';
import { get, post } from '../../router';
import type { State } from '../../state';
import { shownAs, unmask } from '../cases/members';
import type { Case } from '../cases/records';
import { caseOfUuid, check } from '../cases/rights';
import { caseOfChat } from '../chats/shown';
import { charge, toCents } from '../economy/ledger';
import { MARKET } from './orders';

declare module '../../state' {
  interface State {
    /** By case: the Impact that was gifted in it. */
    giftTotals: Map<string, number>;
  }
}

/** A gift is made for a case, or for something in one. */
function caseAround(state: State, isrl: string): Case {
  // Each kind has its own way to the case: an insight goes through its answer and question, a
  // message through its chat, a note through its case uuid. Anything else has to be the isrl of a
  // case.
  const { kind, id } = readIsrl(isrl);
  if (kind === 'insight') return found(state.insights.get(Number(id)), 'Answer').answer.question.item;
  if (kind === 'question') return found(state.questions.get(Number(id)), 'Question').item;
  if (kind === 'chatItem')
    return caseOfChat(state, found(state.chatItems.get(Number(id)), 'Message').chat_uuid);
  if (kind === 'note') return caseOfUuid(state, found(state.notes.get(`${id}`), 'Note').case_uuid);
  return caseOfUuid(state, `${readIsrlOf('case', isrl)}`);
}

export const giftRoutes = [
  post(
    `${MARKET}/gift/agent/{isrl}/`,
    { body: { amount: 'number', context_isrl: 'text', message: 'text?', is_anonymous: 'boolean?' } },
    ({ state, me, params, body: { amount, context_isrl, message = '', is_anonymous = false } }) => {
      const item = check(caseAround(state, context_isrl), me);
      const { uuid } = item;
      // Someone who is shown as anonymous in the case gives unnamed even without asking for it, or
      // the gift would reveal who they are.
      const isUnnamed = is_anonymous || shownAs(state, item, me, me.isrl).is_anonymous;
      // The path may hold a masked isrl. The real one is needed for the charge, and comparing the
      // two later tells whether the receiver was masked.
      const gifteeIsrl = unmask(state, params.isrl);
      const { kind, id } = readIsrl(gifteeIsrl);
      // Compared after unmasking, so a gift to one's own masked self is refused too.
      if (kind !== 'user' || id === me.id)
        throw new Refusal('Gift not possible', 'Gifts go to other people.');
      if (amount < 1) throw new Refusal('Gift too small', 'The smallest gift is 1 Impact.');
      // `unnamed` lists the ids to be kept out of the books: if 7 gives unnamed to a masked 12 it
      // is [7, 12], and if both are known it is empty.
      charge(state, {
        from: me.id,
        to: found(state.users.get(Number(id)), 'User').id,
        amount,
        reason: 'G',
        caseUuid: uuid,
        unnamed: [...(isUnnamed ? [me.id] : []), ...(gifteeIsrl === params.isrl ? [] : [Number(id)])],
      });
      state.giftTotals.set(uuid, toCents((state.giftTotals.get(uuid) ?? 0) + amount));
      // The receiver goes back exactly as the caller sent it, so a mask is not lifted by making a
      // gift.
      return {
        amount,
        gifter_isrl: me.isrl,
        giftee_isrl: params.isrl,
        context_isrl,
        is_anonymous,
        message,
        transaction_isrl: null,
      };
    },
  ),
  get(
    `${MARKET}/gift/context/{isrl}/total/`,
    {},
    ({ state, me, params }) => state.giftTotals.get(check(caseAround(state, params.isrl), me).uuid) ?? 0,
  ),
];
