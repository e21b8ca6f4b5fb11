import { ClassId, InstructionType } from '@/base/enums';
import { type CreateSubItem, itemActions } from '@/domain/items/actions';
import { ChatItem } from '@/models/chatItem';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { Item } from '@/models/item';

/** The AIs see the media of a question in its note. */
export const lacksNote = ({ media, processedInstMsgData }: ChatItem) => {
  const question = processedInstMsgData?.questionInstMsg;
  return Boolean(question && !question.data?.noteIsrl && Object.keys(media ?? {}).length > 0);
};

/** Asks for a note of the item's media, and hands over the item with a pointer to it. */
export const createMediaNote = (
  itemIsrl: ISRL,
  item: ChatItem,
  {
    onMade,
    ...callbacks
  }: Pick<CreateSubItem, 'failureCallback' | 'alwaysCallback'> & {
    onMade(item: ChatItem): void;
  },
) =>
  itemActions.createSubItem({
    itemIsrl,
    childClassId: ClassId.NOTE,
    primary: false,
    returnOnlyNewItem: true,
    initialNoteData: { title: item.message ?? '', entities: [{ media: Object.values(item.media ?? {}) }] },
    callback: (note) => onMade(pointingAt(item, note)),
    ...callbacks,
  });

const pointingAt = (item: ChatItem, note: Item) => {
  const noteIsrl = isrlUtils.toString(Item.isrl(note));
  const instructionMessages = item.instructionMessages?.map((one) =>
    one.instructionType === InstructionType.SHOW_QUESTION
      ? { ...one, data: { ...one.data, noteIsrl, question: { ...one.data?.question, noteIsrl } } }
      : one,
  );
  return ChatItem.fromJS({ ...item, instructionMessages });
};
