/*
 * Holds the full menu of an item as a table and shows it in an action sheet. The capabilities
 * filter the table, and the position chosen in the sheet leads back to the entry at the same
 * index. Most entries only name an interaction that is reported to the chat; the others run a
 * function here that dispatches or navigates.
 */
import { ITEM_ENTER_METHOD } from '@/base/enums';
import { type StringKey, t } from '@/base/strings';
import type { ChatItem } from '@/models/chatItem';
import type { ISRL } from '@/models/isrl';
import { MainNavigationService } from '@/navigation/service';
import { kvoActions } from '@/runtime/links/actions';
import { storeDispatch } from '@/runtime/store/handles';
import { showActionSheet } from '@/ui/overlay/ActionSheet';
import type { Report } from '../contentProps';
import type { ChatItemInteractionType } from '../interactions';
import type { Capabilities } from './capabilities';

interface Subject {
  item: ChatItem;
  contextIsrl?: ISRL | null;
  report: Report;
}

const viewItem = ({ item }: Subject) =>
  storeDispatch(
    kvoActions.processInstructionMessage({
      instructionMessage: item.processedInstMsgData?.itemInstMsg,
      enterMethod: ITEM_ENTER_METHOD.CHAT_ITEM,
    }),
  );

/**
 * Needs both the note and the item it belongs to, and does nothing when either is absent.
 */
const showContextualItems = ({ item, contextIsrl }: Subject) => {
  const noteIsrl = item.processedInstMsgData?.questionInstMsg?.data?.noteIsrl;
  if (noteIsrl && contextIsrl)
    MainNavigationService.navigate('NoteScreenModal', { itemIsrl: contextIsrl, noteIsrl });
};

/**
 * The first element is the capability that must hold, the second the text, the third what choosing
 * it does.
 */
type Entry = [
  needs: keyof Capabilities,
  text: StringKey,
  action: ChatItemInteractionType | ((subject: Subject) => void),
];

/**
 * The order here is the order on screen.
 */
const ENTRIES: Entry[] = [
  ['archive', 'archive', 'ARCHIVE'],
  ['archiveThread', 'archive_thread', 'ARCHIVE_THREAD'],
  ['convertToItem', 'turn_into_item', 'TURN_INTO_ITEM'],
  ['convertToNote', 'turn_into_note_finding', 'TURN_INTO_FINDING'],
  ['copy', 'copy_text', 'COPY'],
  ['edit', 'edit', 'EDIT'],
  ['revert', 'revert_to_original_message', 'REVERT'],
  ['gift', 'gift', 'GIFT'],
  ['reply', 'reply', 'REPLY_AUTO'],
  ['share', 'share', 'SHARE'],
  ['viewItem', 'view_item', viewItem],
  ['showContextualItems', 'show_contextual_items', showContextualItems],
  ['report', 'report', 'REPORT'],
  ['delete', 'delete', 'DELETE'],
];

/**
 * hasMenu overrules the rest: a deleted item or one from a bot gets no entries, even if single
 * capabilities hold.
 */
export const entriesOf = (can: Capabilities) => (can.hasMenu ? ENTRIES.filter(([needs]) => can[needs]) : []);

export const showItemMenu = (can: Capabilities, subject: Subject) => {
  const entries = entriesOf(can);
  if (entries.length === 0) return;
  // Cancel is added after the entries, so its index equals their number. At most one entry is
  // dangerous, since report is only for insights and delete never is; with neither, the index is
  // -1.
  showActionSheet(
    {
      options: [...entries.map(([, text]) => t(text)), t('cancel')],
      cancelButtonIndex: entries.length,
      destructiveButtonIndex: entries.findIndex(([needs]) => needs === 'report' || needs === 'delete'),
    },
    (index = entries.length) => {
      // Cancel, or a sheet closed without a choice, gives an index one past the last entry. The
      // action is then undefined and nothing runs.
      const action = entries[index]?.[2];
      if (typeof action === 'string') subject.report(action);
      else action?.(subject);
    },
  );
};
