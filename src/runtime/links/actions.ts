import { createAction } from '@reduxjs/toolkit';
import type { ITEM_ENTER_METHOD } from '@/base/enums';
import { createRequestTypes } from '@/base/requestTypes';
import type { ParsedUrlParams } from '@/base/urls';
import type { InstructionMessage } from '@/models/instructionMessage';
import type { ISRL } from '@/models/isrl';
import type { Callbacks } from '@/runtime/callbacks';

export const kvoActionTypes = {
  NO_LAUNCH_INSTRUCTION_MESSAGE: 'KVO:NO_LAUNCH_INSTRUCTION_MESSAGE',
  INVALID_LAUNCH_INSTRUCTION_MESSAGE: 'KVO:INVALID_LAUNCH_INSTRUCTION_MESSAGE',
  GET_INSTRUCTION_MESSAGE_FOR_HASH: createRequestTypes('KVO:GET_INSTRUCTION_MESSAGE_FOR_HASH'),
  PROCESS_INSTRUCTION_MESSAGE: 'KVO:PROCESS_INSTRUCTION_MESSAGE',
  PROCESS_INSTRUCTION_MESSAGE_DONE: 'KVO:PROCESS_INSTRUCTION_MESSAGE_DONE',
  GET_AND_PROCESS_INSTRUCTION_MESSAGE_FOR_HASH: createRequestTypes(
    'KVO:GET_AND_PROCESS_INSTRUCTION_MESSAGE_FOR_HASH',
  ),
  GET_URL: createRequestTypes('KVO:GET_URL'),
} as const;

/** What a link to a case may carry behind its hash. */
export const KvoParam = {
  /** The chat item to scroll to. */
  CHAT_ITEM_ID: 'ciid',
  /** Lets its holder join the case, so it belongs into no report. */
  EXPIRING_TOKEN: 'et',
} as const;

interface Place {
  /** How the user came to the case. */
  enterMethod?: ITEM_ENTER_METHOD;
  /** Open the target on top of these routes instead of the present ones. */
  resetWithRouteNames?: readonly string[];
  params?: ParsedUrlParams;
}

export interface ProcessInstructionMessage extends Place {
  hash?: string | null;
  instructionMessage?: InstructionMessage | null;
  /** The pack through which the case was reached. */
  packIsrl?: ISRL | null;
}

export interface GetUrl extends Callbacks<{ url: string }> {
  hash?: string;
  isrl?: ISRL | null;
  params?: Record<string, unknown>;
  /** The link lets whoever opens it join the case, for a while. */
  expiring?: boolean;
  shorten?: boolean;
}

export const kvoActions = {
  getInstructionMessageForHash: createAction(
    kvoActionTypes.GET_INSTRUCTION_MESSAGE_FOR_HASH.REQUEST,
    (hash: string) => ({ payload: { hash } }),
  ),
  /** Takes the user to where the message leads. */
  processInstructionMessage: createAction<ProcessInstructionMessage>(
    kvoActionTypes.PROCESS_INSTRUCTION_MESSAGE,
  ),
  /** The same for a link, of which only the hash is known. */
  getAndProcessInstructionMessage: createAction(
    kvoActionTypes.GET_AND_PROCESS_INSTRUCTION_MESSAGE_FOR_HASH.REQUEST,
    (
      hash: string,
      enterMethod?: ITEM_ENTER_METHOD,
      resetWithRouteNames?: readonly string[],
      params?: ParsedUrlParams,
    ) => ({ payload: { enterMethod, hash, resetWithRouteNames, params } }),
  ),
  getUrl: createAction<GetUrl>(kvoActionTypes.GET_URL.REQUEST),
};
