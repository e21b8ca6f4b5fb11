import { isrlText } from '../../isrl';
import { Refusal } from '../../refusal';
import type { Service } from '../../service';
import { isRecord, type Json, type JsonRecord } from '../../shape';
import type { Case } from '../cases/records';
import { addQuestion, type Insight } from '../insights/records';
import type { User } from '../users';

declare module '../../happenings' {
  interface Happenings {
    /** Told before anything is stored. The market refuses, or calls `ask`, charges and fills in `orderIsrl`. */
    questionOrdered: {
      user: User;
      caseUuid: string;
      order: { expected_price: number; num_machines_desired: number };
      /** Makes the question, and gives its identifier. */
      ask(): string;
      orderIsrl?: string;
    };
    /** After each AI's answer, and once more with `isComplete`. */
    questionAnswered: { orderIsrl: string; isComplete: boolean };
  }
}

export const recordOf = (value: Json | undefined): JsonRecord => (isRecord(value) ? value : {});

export const questionIn = (instructions: JsonRecord[] = []) =>
  instructions.find(({ instruction_type }) => instruction_type === 'SHOW_QUESTION');

/** The instructions of a new message. Where they hold a question, that is made and paid for, and named in them. */
export function withQuestionAsked(service: Service, item: Case, user: User, instructions: JsonRecord[] = []) {
  const asking = questionIn(instructions);
  if (!asking) return instructions;
  const data = recordOf(asking.data);
  const { title } = recordOf(data.question);
  const { expected_price, num_machines_desired } = recordOf(data.order);
  if (
    typeof title !== 'string' ||
    typeof expected_price !== 'number' ||
    typeof num_machines_desired !== 'number'
  )
    throw new Refusal('Missing field', 'A question needs a title, a price and a number of AIs.');

  let question_isrl = '';
  const facts = {
    user,
    caseUuid: item.uuid,
    order: { expected_price, num_machines_desired },
    orderIsrl: '',
    ask() {
      const note_isrl = typeof data.note_isrl === 'string' ? data.note_isrl : null;
      // It stays open to experts until its case is published.
      const status = item.status === 'DR' ? 'IP' : 'F';
      question_isrl = addQuestion(service.state, item, {
        title,
        creator_isrl: user.isrl,
        note_isrl,
        status,
      }).isrl;
      return question_isrl;
    },
  };
  service.tell('questionOrdered', facts);
  const asked = {
    ...asking,
    data: { ...data, item_isrl: item.isrl, question_isrl, order_isrl: facts.orderIsrl },
  };
  return instructions.map((instruction) => (instruction === asking ? asked : instruction));
}

/** Points at an answer without telling it: not everybody who may read the chat may read the answers yet. */
export function showInsight({ isrl, answer: { question, rationales } }: Insight, more: JsonRecord = {}) {
  return {
    instruction_type: 'SHOW_INSIGHT',
    data: {
      item_isrl: question.item.isrl,
      question_isrl: question.isrl,
      insight_isrl: isrl,
      rationale_isrl: rationales[0] ? isrlText('rationale', rationales[0].id) : null,
      ...more,
    },
  };
}
