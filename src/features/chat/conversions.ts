/*
 * Turns a chat message into a case item or into a finding of a note, and links the message to the
 * result. Both ways end in conclude, which either adds an instruction that opens the result or
 * reports the failure. An item is created by the service and answered through callbacks, while a
 * finding comes from the host, the composer's note editor or a newly generated node id. Only
 * messages that are stored and not deleted are converted, because the link is saved under the
 * message's id.
 */
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { CHAT_MESSAGE_TURN_INTO_FINDING, CHAT_MESSAGE_TURN_INTO_ITEM } from '@/base/analyticsEvents';
import { InstructionType } from '@/base/enums';
import { type StringKey, t } from '@/base/strings';
import { itemSelectors } from '@/domain/access/selectors';
import { chatActions } from '@/domain/chats/actions';
import { chatSelectors } from '@/domain/chats/selectors';
import { isStored } from '@/domain/chats/threads';
import { generateNodeId } from '@/features/notes/generateNodeId';
import type { ChatItem } from '@/models/chatItem';
import { InstructionMessage } from '@/models/instructionMessage';
import { isrlUtils } from '@/models/isrl';
import { Item } from '@/models/item';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { CvnToast, ToastAnimation, ToastHideTrigger, ToastPosition, ToastType } from '@/ui/overlay/CvnToast';
import type { ChatSession } from './session';
import { failureCallbackToast } from './submitting';

interface Conversion {
  analyticsObject: string;
  done: StringKey;
  failed: StringKey;
}

const INTO_ITEM: Conversion = {
  analyticsObject: CHAT_MESSAGE_TURN_INTO_ITEM,
  done: 'turned_into_item',
  failed: 'failed_to_turn_into_item',
};
const INTO_FINDING: Conversion = {
  analyticsObject: CHAT_MESSAGE_TURN_INTO_FINDING,
  done: 'turned_into_note_finding',
  failed: 'failed_to_turn_into_note_finding',
};

/** Lets the item point at what it has become. Without an instruction, nothing has become of it. */
const conclude = (
  { store, chatUuid }: ChatSession,
  item: ChatItem & { id: number },
  { analyticsObject, done, failed }: Conversion,
  instruction?: object,
) => {
  const properties = { chat_uuid: chatUuid, chat_item_id: item.id };
  // The message stays as it is, so the user can try the same conversion again.
  if (!instruction) {
    CvnAlertModal.alert(t(failed), t('create_case_error_subtitle'));
    return track(analyticsObject, ANALYTICS_ACTION_EVENTS.FAILED, properties);
  }
  // It may have become something else meanwhile.
  const { instructionMessages } =
    chatSelectors.chatItemForId(store.getState(), { chatUuid, id: item.id }) ?? item;
  // The update carries the whole list, so it starts from the store's present one. If the message
  // had A when the conversion began and B was added meanwhile, this gives A, B and the new
  // instruction; the captured item would lose B.
  const data = {
    instructionMessages: [...(instructionMessages ?? []), InstructionMessage.fromJS(instruction)],
  };
  // The toast below does not wait for this update. Should it fail, failureCallbackToast is called
  // on its own.
  store.dispatch(
    chatActions.updateChatItem({ chatUuid, itemId: item.id, data, failureCallback: failureCallbackToast }),
  );
  new CvnToast({
    title: t(done),
    type: ToastType.INFO,
    pos: ToastPosition.TOP,
    animation: ToastAnimation.SLIDE,
    hideTrigger: ToastHideTrigger.NONE,
  }).show();
  track(analyticsObject, ANALYTICS_ACTION_EVENTS.SUCCESS, properties);
};

export const turnIntoItem = (session: ChatSession, chatItem: ChatItem) => {
  if (!isStored(chatItem) || chatItem.deletedAt) return;
  session.store.dispatch(
    chatActions.convertToItem({
      chatItemId: chatItem.id,
      chatUuid: session.chatUuid,
      successCallback: ({ item }) => {
        const isrl = Item.isrl(item);
        const itemIsrlStr = isrlUtils.toString(isrl);
        conclude(session, chatItem, INTO_ITEM, {
          instructionType: InstructionType.SHOW_CASE_DEFAULT_PAGE,
          itemIsrlStr,
          data: { contextIsrl: itemIsrlStr, topLevelItemId: isrl?.objectUuid },
        });
      },
      failureCallback: () => conclude(session, chatItem, INTO_ITEM),
    }),
  );
};

/**
 * Gives the id of the new finding, or nothing where no place for it exists, which the caller
 * treats as a failure. CHAT_INPUT_NOTE_EDITOR decides between an editor and the case's first
 * primary note.
 */
const createFinding = async (
  { store, surroundings, input, ofCase }: ChatSession,
  text: string,
  media: ChatItem['media'],
) => {
  const { flags, host } = surroundings.current;
  if (flags.CHAT_INPUT_NOTE_EDITOR) {
    const add = host.noteInteractions?.addNewFinding;
    if (!add) return undefined;
    // The host's editor is there only while it covers the chat.
    const added = await add(text, media);
    // The composer is looked up after the wait, so it is the one mounted now. It is asked only if
    // the host gave null or undefined; otherwise the finding would be added twice.
    return added ?? input.current?.noteEditorRef.current?.addFinding({ entityText: text, media });
  }
  const [noteUuid] = itemSelectors.primaryNoteUuidsForItem(store.getState(), ofCase());
  // Only an id is made here; no finding is written to the note by this function.
  return noteUuid && generateNodeId({ noteUuid });
};

export const turnIntoFinding = async (session: ChatSession, chatItem: ChatItem) => {
  if (!isStored(chatItem) || !chatItem.message || chatItem.deletedAt) return;
  // A rejection becomes undefined, so a host whose editor throws ends in the same alert as a
  // missing id.
  const findingId = await createFinding(session, chatItem.message, chatItem.media).catch(() => undefined);
  const data = { itemIsrl: isrlUtils.toString(session.ofCase().itemIsrl), findingId };
  conclude(
    session,
    chatItem,
    INTO_FINDING,
    findingId ? { instructionType: InstructionType.SHOW_FINDING, data } : undefined,
  );
};
