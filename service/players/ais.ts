import { addMember, DEFAULT_AI } from '../areas/cases/members';
import { changeMessage, postMessage } from '../areas/chats/posting';
import { questionIn, recordOf, showInsight } from '../areas/chats/questions';
import type { ChatItem } from '../areas/chats/records';
import { recordAnswer, sampleAnswer, setSynthesis } from '../areas/insights/answering';
import { termsOf } from '../areas/insights/records';
import { readIsrlOf } from '../isrl';
import { found } from '../refusal';
import type { Service } from '../service';

const FIRST_SIGN = 200;
const THINKING_TIME = 900;
const DISCLAIMER = 'This is a sample of the local service, and no medical opinion.';

/** A synthesis is announced, one AI after the other answers below the question, and then the synthesis is written. */
export function answerQuestion(service: Service, asking: ChatItem) {
  const { question_isrl, order_isrl, order } = recordOf(questionIn(asking.instruction_messages)?.data);
  if (typeof question_isrl !== 'string' || typeof order_isrl !== 'string') return;
  const { state, players } = service;
  const question = found(state.questions.get(Number(readIsrlOf('question', question_isrl))), 'Question');
  const machines = [...state.machines.values()].slice(0, Number(recordOf(order).num_machines_desired));
  const instruction = (instruction_type: string) => ({
    instruction_type,
    data: { item_isrl: question.item.isrl, question_isrl, order_isrl },
  });

  let synthesis: ChatItem | undefined;
  players.later(FIRST_SIGN, () => {
    synthesis = postMessage(service, asking.chat_uuid, DEFAULT_AI, {
      threadWith: asking,
      instruction_messages: [instruction('SHOW_SYNTHESIS')],
    });
  });

  machines.forEach(({ isrl }, turn) => {
    players.later(THINKING_TIME * (turn + 1), () => {
      addMember(service, question.item, isrl, 'COM', { is_default: true });
      const insight = recordAnswer(service, question, isrl, sampleAnswer(question, turn));
      const insight_elements = termsOf(insight).map(({ id, title, position }) => ({ id, title, position }));
      const rationale = { text: insight.answer.rationales[0]?.text ?? DISCLAIMER };
      service.tell('questionAnswered', { orderIsrl: order_isrl, isComplete: false });
      postMessage(service, asking.chat_uuid, isrl, {
        parent_id: asking.id,
        instruction_messages: [showInsight(insight, { insight: { insight_elements }, rationale })],
      });
    });
  });

  players.later(THINKING_TIME * (machines.length + 1), () => {
    service.tell('questionAnswered', { orderIsrl: order_isrl, isComplete: true });
    changeMessage(service, found(synthesis, 'Synthesis'), {
      message: `${setSynthesis(service, question)}\n\n${DISCLAIMER}`,
      instruction_messages: ['SHOW_SYNTHESIS', 'ASK_FOLLOW_UP', 'REQUEST_EXPERTS'].map(instruction),
    });
  });
}
