/*
 * Sums up the instruction messages of a chat item in one digest, and turns that digest into a
 * single content type. digestInstructionMessages looks up, for each kind of object, the message
 * that shows it and a reference to the object; contentTypeOf then looks at the messages in the
 * digest and ignores the references. A reference found in a message of another type is therefore
 * kept in the digest, but doesn't by itself change the content type.
 */
import { type Code, InstructionType } from '@/base/enums';
import type { InstructionMessage, InstructionMessageData } from './instructionMessage';

/** What a chat item shows, as the client sees it. SEARCH is a mode of the composer only. */
export const ChatItemContentType_Client = {
  MESSAGE: 'MESSAGE',
  FINDING: 'FINDING',
  ITEM: 'ITEM',
  INSIGHT: 'INSIGHT',
  QUESTION: 'QUESTION',
  SYNTHESIS: 'SYNTHESIS',
  SEARCH: 'SEARCH',
  TRANSACTION: 'TRANSACTION',
} as const;
export type ChatItemContentType_Client = Code<typeof ChatItemContentType_Client>;

/** The objects that a chat item's instruction messages point at. */
export interface ProcessedInstMsgData {
  insightIsrl?: InstructionMessageData['insightIsrl'];
  insightInstMsg?: InstructionMessage;
  findingId?: InstructionMessageData['findingId'];
  findingInstMsg?: InstructionMessage;
  itemIsrl?: InstructionMessageData['itemIsrl'];
  itemInstMsg?: InstructionMessage;
  questionIsrl?: InstructionMessageData['questionIsrl'];
  questionInstMsg?: InstructionMessage;
  synthesisIsrl?: InstructionMessageData['synthesisIsrl'];
  synthesisInstMsg?: InstructionMessage;
  transactionIsrl?: InstructionMessageData['transactionIsrl'];
  transactionInstMsg?: InstructionMessage;
}

export const digestInstructionMessages = (messages?: InstructionMessage[] | null): ProcessedInstMsgData => {
  if (!messages?.length) return {};
  // With two messages of one type, the earlier in the list counts.
  const ofType = (type: InstructionType) => messages.find(({ instructionType }) => instructionType === type);
  // Takes the field from the first message, of whatever type, that holds a truthy value there, so
  // an empty text is passed over.
  const inAny = <Field extends keyof InstructionMessageData>(field: Field) =>
    messages.find(({ data }) => data?.[field])?.data?.[field];

  const insightInstMsg = ofType(InstructionType.SHOW_INSIGHT);
  const findingInstMsg = ofType(InstructionType.SHOW_FINDING);
  const itemInstMsg = ofType(InstructionType.SHOW_CASE_DEFAULT_PAGE);
  const questionInstMsg = ofType(InstructionType.SHOW_QUESTION);
  const synthesisInstMsg = ofType(InstructionType.SHOW_SYNTHESIS);
  const transactionInstMsg = ofType(InstructionType.SHOW_TRANSACTION);
  // The message of the matching type has the first say, and the others only fill a gap. A question
  // is also looked for in the synthesis message before the rest: without SHOW_QUESTION, a
  // questionIsrl in SHOW_SYNTHESIS wins over one in an earlier message of another type.
  return {
    insightIsrl: insightInstMsg?.data?.insightIsrl || inAny('insightIsrl'),
    insightInstMsg,
    findingId: findingInstMsg?.data?.findingId || inAny('findingId'),
    findingInstMsg,
    itemIsrl: itemInstMsg?.itemIsrl || inAny('itemIsrl'),
    itemInstMsg,
    questionIsrl:
      questionInstMsg?.data?.questionIsrl || synthesisInstMsg?.data?.questionIsrl || inAny('questionIsrl'),
    questionInstMsg,
    synthesisIsrl: synthesisInstMsg?.data?.synthesisIsrl || inAny('synthesisIsrl'),
    synthesisInstMsg,
    transactionIsrl: transactionInstMsg?.data?.transactionIsrl || inAny('transactionIsrl'),
    transactionInstMsg,
  };
};

/** The first that is there decides what the whole item shows. */
const PRECEDENCE: [keyof ProcessedInstMsgData, ChatItemContentType_Client][] = [
  ['itemInstMsg', ChatItemContentType_Client.ITEM],
  ['findingInstMsg', ChatItemContentType_Client.FINDING],
  ['insightInstMsg', ChatItemContentType_Client.INSIGHT],
  ['questionInstMsg', ChatItemContentType_Client.QUESTION],
  ['synthesisInstMsg', ChatItemContentType_Client.SYNTHESIS],
  ['transactionInstMsg', ChatItemContentType_Client.TRANSACTION],
];

/**
 * A digest with both findingInstMsg and questionInstMsg gives FINDING, as that entry stands higher
 * in the list; an empty digest gives MESSAGE.
 */
export const contentTypeOf = (digest: ProcessedInstMsgData): ChatItemContentType_Client =>
  PRECEDENCE.find(([message]) => digest[message])?.[1] ?? ChatItemContentType_Client.MESSAGE;
