/*
 * Fills an order for experts with made-up users, who answer the case's open questions one at a
 * time and are paid for it. Each turn is a timer that looks at the case afresh, picks an expert,
 * counts and books the answer, and then either schedules the next turn or concludes. Concluding
 * posts a synthesis for each open question and asks for a refresh of the case.
 */
import { DEFAULT_AI } from '../areas/cases/members';
import type { Case } from '../areas/cases/records';
import { hasRole } from '../areas/cases/rights';
import { askForRefresh, postMessage } from '../areas/chats/posting';
import { instructionOn, messageAsking } from '../areas/chats/questions';
import { groupsOf } from '../areas/directory';
import { book, SYSTEM_ID } from '../areas/economy/ledger';
import { amountPerExpert, countAcceptance, countFulfilment, hasFreePlace } from '../areas/economy/orders';
import { solveAs } from '../areas/insights/answering';
import { openQuestionsOf, solveOf } from '../areas/insights/records';
import type { User } from '../areas/users';
import type { Happenings } from '../happenings';
import { userWithPhone } from '../identifiers';
import type { Service } from '../service';
import { sampleAnswer, synthesize } from './samples';

const ANSWERING_TIME = 2500;
/** Below it are the people as whom one signs in to try things. */
const FIRST_MADE_UP_ID = 40;

/** Nobody answers in the name of a real person, nor of one who has a part in the case already. */
function nextExpert({ state, offers }: Service, item: Case, groupIds: number[]) {
  // Real are those who hold a token and those whose phone number was offered a code, even before
  // they sign in. An offer without a user adds undefined, which equals no id.
  const real = new Set([
    ...state.tokens.values(),
    ...offers.map(({ phoneNumber }) => userWithPhone(state, phoneNumber)?.id),
  ]);
  // An order that names no groups is open to everyone; otherwise one shared group is enough.
  const isAsked = (user: User) =>
    groupIds.length === 0 || groupsOf(state, user).some(({ id }) => groupIds.includes(id));
  // Takes the first fit in the order of the map. The solveOf check passes over those who have
  // already answered, so that the next turn finds someone else.
  return [...state.users.values()].find(
    (user) =>
      user.id >= FIRST_MADE_UP_ID &&
      user.is_licensed &&
      !real.has(user.id) &&
      isAsked(user) &&
      !hasRole(item, user, 'V') &&
      !solveOf(state, item.uuid, user.id),
  );
}

function conclude(service: Service, item: Case) {
  for (const question of openQuestionsOf(service.state, item.uuid))
    postMessage(service, item.chat_uuid, DEFAULT_AI, {
      threadWith: messageAsking(service.state, question),
      message: synthesize(service, question),
      instruction_messages: [instructionOn(question, 'SHOW_SYNTHESIS')],
    });
  askForRefresh(service, item);
}

/** One expert after the other answers and is paid, until the panel is full or there are no more of them. */
export function fillOrder(service: Service, ordered: Happenings['expertsOrdered']) {
  const { item, order, groupIds } = ordered;
  service.players.later(ANSWERING_TIME, () => {
    const { state } = service;
    const hasQuestion = openQuestionsOf(state, item.uuid).length > 0;
    // The case may have changed during the wait. If it has no open question or one of these
    // statuses, the turns end here without a synthesis.
    if (!hasQuestion || ['DEL', 'CL', 'DR'].includes(item.status)) return;
    const expert = nextExpert(service, item, groupIds);
    // Running out of experts is no failure: the synthesis is made from the answers there are.
    if (!expert || !hasFreePlace(order)) return conclude(service, item);
    countAcceptance(order);
    countFulfilment(order);
    // The number of fulfilled offers is read after the counting above, so it differs from turn to
    // turn and can vary the sample answer.
    solveAs(service, item, expert.id, (question) => sampleAnswer(question, order.num_offers_fulfilled));
    book(state, {
      from: SYSTEM_ID,
      to: expert.id,
      amount: amountPerExpert(order),
      reason: 'SIS',
      caseUuid: item.uuid,
    });
    // Reads the status after this turn's counting. While it stays 'A', turns follow at 2500, 5000
    // and 7500 ms, each scheduled only when the one before is done.
    if (order.status === 'A') fillOrder(service, ordered);
    else conclude(service, item);
  });
}
