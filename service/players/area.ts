/*
 * Connects the simulated experts, machines and colleagues to what other areas tell. A posted
 * message goes to both answerers, and each decides for itself whether to respond.
 */
import type { Area } from '../router';
import { answerQuestion } from './ais';
import { answerMention } from './colleague';
import { fillOrder } from './experts';

/** The other side of a chat. */
export const players: Area = {
  routes: [],
  on: {
    expertsOrdered: fillOrder,
    messagePosted(service, { item }) {
      answerQuestion(service, item);
      answerMention(service, item);
    },
  },
};
