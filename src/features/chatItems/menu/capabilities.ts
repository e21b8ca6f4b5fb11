/*
 * Turns an item, the user's standing in the case and the feature flags into one answer per action.
 * It keeps no state and asks no store, so equal arguments give equal answers. The button row reads
 * single answers, and the full menu filters its table of entries by the same keys.
 */
import { ClassId } from '@/base/enums';
import {
  ChatItem,
  ChatItemStatus,
  ChatItemType,
  ChatItemContentType_Client as ContentType,
} from '@/models/chatItem';
import type { NoteInteractions } from '../chatItemProps';
import type { Flags } from '../contentProps';
import type { ItemFacts } from '../useItemFacts';

/**
 * Derived from the returned object, so a key added or renamed there is checked at once in the
 * menu's table.
 */
export type Capabilities = ReturnType<typeof capabilitiesOf>;

/** What the user can do to an item. */
export const capabilitiesOf = (item: ChatItem, facts: ItemFacts, flags: Flags, notes?: NoteInteractions) => {
  const { isMine, isCollaborator, isManager, isTraining, isClosed } = facts;
  const { contentType, processedInstMsgData: digest } = item;
  // A missing id counts as 0 and so as not sent; only ids from 1 upwards pass.
  const isSent = (item.id ?? 0) > 0;
  const isLive = !item.deletedAt;
  const isBot = item.chatItemType === ChatItemType.BOT;
  const isInsight = contentType === ContentType.INSIGHT;
  const isInstructed = Boolean(item.instructionMessages?.length);
  const isOthersInsight = isInsight && !isMine && isLive && isSent;
  // What was never sent stands on this device alone.
  const mayRemove = (isMine || isManager) && !isInsight && !(isSent && isClosed);
  // Decides copying for an item with instructions: a message or a finding can still be copied,
  // while an insight needs a findingId in its processed data and the note editor flag off.
  const hasOwnText = !isInsight && contentType !== ContentType.ITEM;

  // For one's own message in a closed case, id 1 makes mayRemove false, so neither delete nor
  // archive is offered. Without an id mayRemove is true: delete is offered, but archive still asks
  // for isSent.
  return {
    hasMenu: isLive && !isBot,
    seeReactions: isSent && !isBot && isLive,
    react: isSent && !isBot && isLive && !isClosed,
    reply: isSent && !isBot && !isClosed,
    share: isSent && isLive,
    copy:
      isLive &&
      (!isInstructed || hasOwnText || (!flags.CHAT_INPUT_NOTE_EDITOR && Boolean(digest?.findingId))),
    edit:
      isLive &&
      isSent &&
      !isClosed &&
      (contentType === ContentType.FINDING ? isCollaborator : contentType === ContentType.MESSAGE && isMine),
    // The edit that failed may be one that the service will never take.
    revert: isLive && isSent && item.status === ChatItemStatus.FAILED,
    gift:
      isOthersInsight && item.createdByIsrl?.classId === ClassId.USER && !ChatItem.isChatItemAnonymous(item),
    report: isOthersInsight && flags.CHAT_ITEM_REPORT,
    delete: isLive && mayRemove,
    archive: isSent && mayRemove,
    archiveThread:
      isSent &&
      mayRemove &&
      isManager &&
      item.parent?.chatItemType === ChatItemType.THREAD &&
      Boolean(item.isFirstThreadSibling),
    convertToItem: flags.CHAT_ITEM_CONVERT_TO_ITEM && isSent && !isClosed && !isTraining && !isInstructed,
    convertToNote:
      flags.CHAT_INPUT_NOTE && isSent && !isClosed && Boolean(notes?.addNewFinding) && !isInstructed,
    // Other instructions name a case too, but lead nowhere.
    viewItem: Boolean(digest?.itemInstMsg && digest.itemIsrl),
    showContextualItems: Boolean(digest?.questionInstMsg?.data?.noteIsrl),
  };
};
