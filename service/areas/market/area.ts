import type { Area } from '../../router';
import { benefitRoutes, plantBenefit } from './benefits';
import { giftRoutes } from './gifts';
import { goalEvents } from './goals';
import { orderRoutes, plantOrder, questionListeners } from './orders';

/** What Impact is spent on and bought with: experts, AIs, gifts and cards; and the goals of those who earn it. */
export const market: Area = {
  seed(state) {
    state.benefits = new Map();
    state.giftTotals = new Map();
    state.goals = new Map();
  },
  plant(state, written, caseUuid) {
    plantOrder(state, written, caseUuid);
    plantBenefit(state, written.status, caseUuid);
  },
  routes: [...orderRoutes, ...benefitRoutes, ...giftRoutes],
  events: goalEvents,
  on: questionListeners,
};
