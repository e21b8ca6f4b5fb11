import { isrlText } from '../../isrl';
import type { Service } from '../../service';
import { type JsonRecord, pick, recordOf } from '../../shape';
import type { State } from '../../state';
import { type Case, isCommunity, isTraining } from '../cases/records';
import { addQuestion, type Insight, isLive, type Question } from '../insights/records';
import type { User } from '../users';
import { type ChatItem, talkOf } from './records';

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
    /** By all of the AIs. */
    questionAnswered: { orderIsrl: string };
  }
}

export const questionIn = (instructions: JsonRecord[] = []) =>
  instructions.find(({ instruction_type }) => instruction_type === 'SHOW_QUESTION');

/** The instructions of a new message. Where they hold a question, that is made and paid for, and named in them. */
export function withQuestionAsked(service: Service, item: Case, user: User, instructions: JsonRecord[] = []) {
  const asking = questionIn(instructions);
  if (!asking) return instructions;
  const data = recordOf(asking.data);
  const { title } = pick({ title: 'text' }, recordOf(data.question));
  const order = pick({ expected_price: 'number', num_machines_desired: 'count' }, recordOf(data.order));

  let question_isrl = '';
  const facts = {
    user,
    caseUuid: item.uuid,
    order,
    orderIsrl: '',
    ask() {
      const note_isrl = typeof data.note_isrl === 'string' ? data.note_isrl : null;
      question_isrl = addQuestion(service.state, item, {
        title,
        creator_isrl: user.isrl,
        note_isrl,
        // Experts can be asked, until it is put to its case's solvers.
        status: 'IP',
        is_aside: item.status !== 'DR' && (isTraining(item) || isCommunity(item)),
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

export const isAbout = ({ deleted_at, instruction_messages }: ChatItem, { isrl }: Question) =>
  !deleted_at && instruction_messages.some(({ data }) => recordOf(data).question_isrl === isrl);

/** Another one each time that its text had changed after it was answered. */
export const messagesAsking = (state: State, question: Question) =>
  talkOf(state, question.item.chat_uuid).messages.filter(
    (message) => isAbout(message, question) && questionIn(message.instruction_messages),
  );

/** The message that asks the question, below which its answers stand. */
export const messageAsking = (state: State, question: Question) => messagesAsking(state, question).at(-1);

export const instructionOn = (question: Question, instruction_type: string, more: JsonRecord = {}) => ({
  instruction_type,
  data: { item_isrl: question.item.isrl, question_isrl: question.isrl, ...more },
});

/** The synthesis, and the buttons below it. */
export const showSynthesis = (question: Question, more?: JsonRecord) =>
  ['SHOW_SYNTHESIS', 'ASK_FOLLOW_UP', ...(isLive(question) ? ['REQUEST_EXPERTS'] : [])].map((type) =>
    instructionOn(question, type, more),
  );

/** Points at an answer without telling it: not everybody who may read the chat may read the answers yet. */
export const showInsight = ({ isrl, answer: { question, rationales } }: Insight, more?: JsonRecord) =>
  instructionOn(question, 'SHOW_INSIGHT', {
    insight_isrl: isrl,
    rationale_isrl: rationales[0] ? isrlText('rationale', rationales[0].id) : null,
    ...more,
  });
