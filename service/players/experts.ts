import type { Case } from '../areas/cases/records';
import { askForRefresh } from '../areas/chats/posting';
import { book, SYSTEM_ID } from '../areas/economy/ledger';
import {
  amountPerExpert,
  countAcceptance,
  countFulfilment,
  hasFreePlace,
  type Order,
} from '../areas/economy/orders';
import { setSynthesis, solveAs } from '../areas/insights/answering';
import { openQuestionsOf, solveOf } from '../areas/insights/records';
import type { Service } from '../service';

const ANSWERING_TIME = 2500;
/** Below it are the people as whom one signs in to try things; nobody answers in their name. */
const FIRST_MADE_UP_ID = 40;

const nextExpert = ({ state }: Service, { uuid, creator_id }: Case) =>
  [...state.users.values()].find(
    ({ id, is_licensed }) =>
      id >= FIRST_MADE_UP_ID && is_licensed && id !== creator_id && !solveOf(state, uuid, id),
  );

/** One expert after the other answers and is paid, until the panel is full or there are no more of them. */
export function fillOrder(service: Service, item: Case, order: Order) {
  service.players.later(ANSWERING_TIME, () => {
    const { state } = service;
    const expert = nextExpert(service, item);
    if (!expert || !hasFreePlace(order) || item.status === 'DEL') return;
    countAcceptance(order);
    countFulfilment(order);
    solveAs(service, item, expert.id);
    book(state, {
      from: SYSTEM_ID,
      to: expert.id,
      amount: amountPerExpert(order),
      reason: 'SIS',
      caseUuid: item.uuid,
    });
    if (order.status === 'A') return fillOrder(service, item, order);
    for (const question of openQuestionsOf(state, item.uuid)) setSynthesis(service, question);
    askForRefresh(service, item);
  });
}
