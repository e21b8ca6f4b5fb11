/*
 * Turns incoming instruction messages into models that carry the case, its hashes, the impact and
 * the role at the top level, even if the sender put them only inside the data. Two hooks do this:
 * one fills each identifier of the data from its text twin, the other lifts values from the data
 * to the message. Both hand on raw values, and the field constructors turn these into identifiers
 * and models.
 */
import { ClassId, InstructionType } from '@/base/enums';
import { BaseModel } from './baseModel';
import type { Incoming } from './incoming';
import { Insight } from './insight';
import { type ISRL, isrlUtils } from './isrl';
import { createItemIsrl } from './itemIsrl';
import { Order } from './order';
import { Question } from './question';
import { Rationale } from './rationale';
import { QuestionSynthesis } from './synthesis';

/** The objects that an instruction is about. */
export interface InstructionMessageData {
  modelName?: string;
  contextIsrl?: ISRL | null;
  findingId?: string | null;
  impact?: number | string;
  insightIsrl?: ISRL | null;
  insight?: Insight | null;
  rationaleIsrl?: ISRL | null;
  rationale?: Rationale | null;
  itemHash?: string | null;
  itemIsrl?: ISRL | null;
  noteIsrl?: ISRL | null;
  orderIsrl?: ISRL | null;
  questionIsrl?: ISRL | null;
  synthesisIsrl?: ISRL | null;
  role?: string | null;
  /**
   * Serves as the message's `itemShortHash` when that has none.
   */
  shortCode?: string | null;
  topLevelItemId?: string | null;
  /** The chat items that a question is asked about. */
  selectedChatItemIds?: number[] | null;
  order?: Order | null;
  question?: Question | null;
  synthesis?: QuestionSynthesis | null;
  /**
   * Not among `DATA_ISRLS`, so no constructor is set for it and a text is allowed here.
   */
  transactionIsrl?: ISRL | string | null;
}

/**
 * This list drives both the constructors and the fallback to the text twins, so a name added here
 * gets both. Its default is listed separately below.
 */
const DATA_ISRLS = [
  'contextIsrl',
  'insightIsrl',
  'rationaleIsrl',
  'itemIsrl',
  'noteIsrl',
  'orderIsrl',
  'questionIsrl',
  'synthesisIsrl',
] as const;

export const InstructionMessageData = BaseModel<InstructionMessageData>(
  {
    ...Object.fromEntries(DATA_ISRLS.map((field) => [field, isrlUtils.fromAny])),
    insight: Insight.fromJS,
    rationale: Rationale.fromJS,
    order: Order.fromJS,
    question: Question.fromJS,
    synthesis: QuestionSynthesis.fromJS,
  },
  {
    contextIsrl: null,
    findingId: null,
    impact: undefined,
    insightIsrl: null,
    insight: undefined,
    rationaleIsrl: null,
    rationale: undefined,
    itemHash: null,
    itemIsrl: null,
    noteIsrl: null,
    orderIsrl: null,
    questionIsrl: null,
    synthesisIsrl: null,
    role: null,
    shortCode: null,
    topLevelItemId: null,
    selectedChatItemIds: null,
  },
  'InstructionMessageData',
  {
    // A missing or null `contextIsrl` gives way to `contextIsrlString`, and so on for each listed
    // field.
    preProcess: (data) => ({
      ...data,
      ...Object.fromEntries(DATA_ISRLS.map((field) => [field, data[field] || data[`${field}String`]])),
    }),
  },
);

/** Tells the client what to show, or do, about an object. */
export interface InstructionMessage {
  modelName?: string;
  data?: InstructionMessageData | null;
  /** The case that the instruction concerns. */
  itemIsrl?: ISRL | null;
  /** The same as the case screen's parameter. */
  itemIsrlStr?: string;
  itemHash?: string;
  itemShortHash?: string;
  topLevelItemId?: string;
  impact?: number;
  instructionType?: InstructionType;
  version?: number | string;
  role?: string;
}

/**
 * The message's own impact wins unless it is missing, unreadable or 0, because NaN and 0 both fall
 * through. An own 0 with "15" in the data gives 15, and an own "12.5" gives 12.5.
 */
const readImpact = (own?: number | string, inData?: number | string): number | undefined =>
  Number.parseFloat(String(own)) || (inData ? Number.parseFloat(String(inData)) : undefined);

const preProcess = (message: Incoming<InstructionMessage>): Incoming<InstructionMessage> => {
  // The data may still be raw here, so the text twins are looked up again below instead of relying
  // on the data's own hook.
  const data: Incoming = message.data ?? {};
  const topLevelItemId = message.topLevelItemId || data.topLevelItemId;
  // The order matters: the case named outright comes first, then the context, and only then an
  // identifier built from the top-level uuid. That last one is made as text, so `itemIsrlStr` can
  // take it over unchanged.
  const itemIsrl =
    message.itemIsrl ||
    data.itemIsrl ||
    data.itemIsrlString ||
    data.contextIsrl ||
    data.contextIsrlString ||
    (topLevelItemId ? isrlUtils.toString(createItemIsrl(ClassId.ITEM, topLevelItemId)) : undefined);
  // The message is spread first so that the resolved values replace its own.
  return {
    ...message,
    topLevelItemId,
    itemIsrl,
    // A route's parameter is a text; the services also send identifiers as records.
    itemIsrlStr:
      message.itemIsrlStr ||
      (typeof itemIsrl === 'string'
        ? itemIsrl
        : isrlUtils.toString(isrlUtils.fromAny(itemIsrl)) || undefined),
    itemHash: message.itemHash || data.itemHash,
    itemShortHash: message.itemShortHash || data.shortCode,
    impact: readImpact(message.impact, data.impact),
    role: message.role || data.role,
  };
};

export const InstructionMessage = {
  ...BaseModel<InstructionMessage>(
    { data: InstructionMessageData.fromJS, itemIsrl: isrlUtils.fromAny },
    {
      data: undefined,
      itemIsrl: undefined,
      itemIsrlStr: undefined,
      itemHash: undefined,
      itemShortHash: undefined,
      topLevelItemId: undefined,
      impact: undefined,
      instructionType: undefined,
      version: undefined,
    },
    'InstructionMessage',
    { preProcess },
  ),
  // A missing message, or one of another type, gives false.
  isNavigationInstructionMessage: (message?: Partial<InstructionMessage> | null): boolean =>
    message?.instructionType === InstructionType.SHOW_CASE_DEFAULT_PAGE,
};
