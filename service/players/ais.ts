/*
 * Plays the machines that answer a question asked in a chat. All the work is laid out at once as
 * timed steps: a placeholder message, one recorded and posted answer for each machine, then the
 * text that replaces the placeholder. The steps share the `synthesis` variable, so the placeholder
 * has to be posted before the last step runs.
 */
import { addMember, DEFAULT_AI } from '../areas/cases/members';
import { changeMessage, postMessage } from '../areas/chats/posting';
import { instructionOn, questionIn, showInsight, showSynthesis } from '../areas/chats/questions';
import type { ChatItem } from '../areas/chats/records';
import { recordAnswer } from '../areas/insights/answering';
import { termsOf } from '../areas/insights/records';
import { readIsrlOf } from '../isrl';
import { found } from '../refusal';
import type { Service } from '../service';
import { recordOf } from '../shape';
import { DISCLAIMER, sampleAnswer, synthesize } from './samples';

/**
 * Has to stay shorter than THINKING_TIME, so that the announcement stands before the first answer.
 */
const FIRST_SIGN = 200;
const THINKING_TIME = 900;

/** A synthesis is announced, one AI after the other answers below the question, and then the synthesis is written. */
export function answerQuestion(service: Service, asking: ChatItem) {
  const { question_isrl, order_isrl, order } = recordOf(questionIn(asking.instruction_messages)?.data);
  // Every posted message comes through here, and one that asks no question under an order is
  // passed over silently.
  if (typeof question_isrl !== 'string' || typeof order_isrl !== 'string') return;
  const { state, players } = service;
  const question = found(state.questions.get(Number(readIsrlOf('question', question_isrl))), 'Question');
  // A desired number of 3 takes the first three machines; a missing number, or 0, takes one.
  const machines = [...state.machines.values()].slice(0, Number(recordOf(order).num_machines_desired) || 1);

  let synthesis: ChatItem | undefined;
  players.later(FIRST_SIGN, () => {
    synthesis = postMessage(service, asking.chat_uuid, DEFAULT_AI, {
      threadWith: asking,
      instruction_messages: [instructionOn(question, 'SHOW_SYNTHESIS', { order_isrl })],
    });
  });

  // With two machines, the answers come at 900 and 1800 ms and the synthesis at 2700 ms.
  machines.forEach(({ isrl }, turn) => {
    players.later(THINKING_TIME * (turn + 1), () => {
      addMember(service, question.item, isrl, 'COM', { is_default: true });
      const insight = recordAnswer(service, question, isrl, sampleAnswer(question, turn));
      const insight_elements = termsOf(insight).map(({ id, title, position }) => ({ id, title, position }));
      // An answer without a rationale shows the disclaimer in its place.
      const rationale = { text: insight.answer.rationales[0]?.text ?? DISCLAIMER };
      postMessage(service, asking.chat_uuid, isrl, {
        parent_id: asking.id,
        instruction_messages: [showInsight(insight, { insight: { insight_elements }, rationale })],
      });
    });
  });

  players.later(THINKING_TIME * (machines.length + 1), () => {
    service.tell('questionAnswered', { orderIsrl: order_isrl });
    // Changes the message posted by the first step instead of adding another. Without that
    // message, found refuses.
    changeMessage(service, found(synthesis, 'Synthesis'), {
      message: synthesize(service, question),
      instruction_messages: showSynthesis(question, { order_isrl }),
    });
  });
}
