/*
 * Turns what was written into a ChatItem, either new or based on an existing one. The content type
 * first decides on an instruction message, which is then combined with the message and the media.
 * An edited item keeps its other fields, while a new one gets its chat, author, times and a
 * sending status here.
 */
import { DateTime } from '@/base/dateTime';
import { InstructionType } from '@/base/enums';
import type { MediaMap } from '@/domain/media/actions';
import { ChatItem, ChatItemContentType_Client, ChatItemStatus } from '@/models/chatItem';
import type { ChatItemSelection } from '@/models/chatItemSelection';
import { InstructionMessage } from '@/models/instructionMessage';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { contextItemsOf } from './questionContext';

export interface Written {
  userIsrl?: ISRL | null;
  userAnonymity?: boolean;
  contextIsrl?: ISRL | null;
  chatUuid?: string | null;
  chatItemContentType?: ChatItemContentType_Client;
  message: string;
  media: MediaMap;
  /** The note that was made of a question's context. */
  noteIsrl?: ISRL;
  /**
   * Only the first id is used; with an empty list a finding gets no instruction.
   */
  noteFindingIds?: (string | null | undefined)[];
  selectedChatItems?: readonly ChatItemSelection[];
  existingChatItem?: ChatItem | null;
  queryPrice?: number;
  numMachinesDesired?: number;
}

/**
 * The old question data is spread first, so unknown fields survive an edit while those below
 * replace theirs. A missing note is written as null, which also clears an earlier one. Context
 * items without an id drop out: ids 'a', undefined and 'b' become ['a', 'b'].
 */
const questionData = (written: Written) => {
  const noteIsrl = written.noteIsrl ? isrlUtils.toString(written.noteIsrl) : null;
  return {
    ...written.existingChatItem?.processedInstMsgData?.questionInstMsg?.data,
    noteIsrl,
    question: { noteIsrl, title: written.message },
    order: { expectedPrice: written.queryPrice, numMachinesDesired: written.numMachinesDesired },
    selectedChatItemIds: contextItemsOf(written.selectedChatItems).flatMap(({ id }) => id ?? []),
  };
};

/** What makes an item a finding or a question; a plain message has none. */
const instructionFor = (written: Written): InstructionMessage | undefined => {
  const { chatItemContentType: mode, noteFindingIds, noteIsrl } = written;
  const instruction = (instructionType: InstructionType, data: object) =>
    InstructionMessage.fromJS({
      instructionType,
      contextIsrl: isrlUtils.toString(written.contextIsrl),
      data,
    });
  if (mode === ChatItemContentType_Client.QUESTION) {
    return instruction(InstructionType.SHOW_QUESTION, questionData(written));
  }
  if (mode !== ChatItemContentType_Client.FINDING || !noteFindingIds?.length) return undefined;
  return instruction(InstructionType.SHOW_FINDING, { findingId: noteFindingIds[0], noteIsrl });
};

/** A new item that is ready to be sent, or a copy of the edited one with its new content. */
export const createOrUpdateChatItem = (written: Written): ChatItem => {
  const { existingChatItem, message, media } = written;
  const instruction = instructionFor(written);
  // Drops the old instruction of the same type, so that editing a question replaces its
  // SHOW_QUESTION instead of adding a second one.
  const kept = existingChatItem?.instructionMessages?.filter(
    ({ instructionType }) => instructionType !== instruction?.instructionType,
  );
  // Without a new instruction the list becomes empty, and the kept ones go too.
  const content = { message, media, instructionMessages: instruction ? [...(kept ?? []), instruction] : [] };
  // `content` is spread last so that it overrides the old message, media and instructions. The
  // chat, user and anonymity in `written` are not applied to an edited item.
  if (existingChatItem)
    return ChatItem.fromJS({ ...ChatItem.cleanForSerialization(existingChatItem), ...content });
  return ChatItem.fromJS({
    ...content,
    chatUuid: written.chatUuid ?? undefined,
    createdAt: new DateTime(),
    updatedAt: new DateTime(),
    createdByIsrl: isrlUtils.toString(written.userIsrl),
    status: ChatItemStatus.SENDING,
    isAnonymous: written.userAnonymity,
  });
};
