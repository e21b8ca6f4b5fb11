/*
 * Builds the entries of a chat from what the service sent or the client stored, and offers helpers
 * that read them. Data first passes `preProcess`, which fills in an id and empties deleted items,
 * then the defaults and converters of `BaseModel`, and last `postProcess`, which derives the
 * identifier, the media list and the content type and builds the related items. Derived fields are
 * worked out anew at each building, so a change to `media` or `instructionMessages` shows in them
 * only once the item has been through `fromJS` again.
 */
import { DateTime } from '@/base/dateTime';
import { createUuid } from '@/base/device/uuid';
import { ClassId, type Code, InstructionType, ServiceId } from '@/base/enums';
import { BaseModel } from './baseModel';
import {
  type ChatItemContentType_Client,
  contentTypeOf,
  digestInstructionMessages,
  type ProcessedInstMsgData,
} from './chatItemDigest';
import type { Incoming } from './incoming';
import { InstructionMessage } from './instructionMessage';
import { type ISRL, isrlUtils } from './isrl';
import { MEDIA_SORT_COMPARATOR, MediaItem } from './media';
import { ChatItemReaction } from './reaction';

export { ChatItemContentType_Client } from './chatItemDigest';

export const ChatItemStatus = {
  DELIVERED: 'DELIVERED',
  FAILED: 'FAILED',
  NONE: 'NONE',
  SENDING: 'SENDING',
  SENT: 'SENT',
} as const;
export type ChatItemStatus = Code<typeof ChatItemStatus>;

/** Whether it, or its last change, is still being sent. */
export const isUnderWay = ({ status }: { status?: unknown }) => status === ChatItemStatus.SENDING;

export const ChatItemType = { NORMAL: 'N', BOT: 'B', THREAD: 'T' } as const;
export type ChatItemType = Code<typeof ChatItemType>;

/** The chat service's codes. The client derives its own content type instead. */
export const ChatItemContentType = {
  MESSAGE: 'M',
  INSIGHT: 'IN',
  ITEM: 'IT',
  FINDING: 'F',
  QUESTION: 'Q',
  SYNTHESIS: 'SY',
} as const;

/** Where a chat's list stands. */
export const POSITIONS_IN_PARENT_VIEW = { TOP: 1, MIDDLE: 2, BOTTOM: 3 } as const;
export type POSITIONS_IN_PARENT_VIEW = Code<typeof POSITIONS_IN_PARENT_VIEW>;

/** One entry of a chat. */
export interface ChatItem {
  modelName?: string;
  /** Missing until the service has stored the item. */
  id?: number;
  /**
   * Made from `id` when the data brings none.
   */
  isrl?: ISRL | null;
  /** Stays with the item for life; items that weren't sent yet share one `isrl`, so key by this. */
  clientGeneratedId?: string;
  chatItemType?: ChatItemType;
  /**
   * Whatever the data says here is replaced by what the instructions yield.
   */
  contentType?: ChatItemContentType_Client;
  chatUuid?: string;
  /**
   * This and `sibling` have no converter: `postProcess` builds them, as they may take over
   * `fromPushNotification`.
   */
  parent?: ChatItem | null;
  sibling?: ChatItem | null;
  createdAt?: DateTime | null;
  createdByIsrl?: ISRL | null;
  createdByImageUrl?: string;
  createdByName?: string;
  editedAt?: DateTime | null;
  archivedAt?: DateTime | null;
  deletedAt?: DateTime | null;
  /**
   * Emptied on building when `deletedAt` is set, as are `media` and `message`.
   */
  instructionMessages?: InstructionMessage[] | null;
  isAnonymous?: boolean;
  media?: Record<string, MediaItem> | null;
  /** In message markup. */
  message?: string | null;
  parentId?: number | null;
  permission?: string;
  status?: ChatItemStatus;
  /** Why it, or its last change, could not be sent. */
  failure?: string | null;
  sentToAgentIsrl?: ISRL | null;
  reactions?: ChatItemReaction[] | null;
  depth?: number;
  updatedAt?: DateTime | null;
  /**
   * Data without it gets the time at which this module was loaded, the same for all such items.
   */
  updatedLastInReducer?: DateTime | null;
  /**
   * Has no converter, so the entries stay as they came; the same goes for `responseTo`.
   */
  children?: ChatItem[];
  numChildren?: number;
  numChildrenHidden?: number;
  hideChildren?: boolean;
  fromPushNotification?: boolean;
  responseTo?: ChatItem | null;
  isResponsePlaceholder?: boolean;
  parentClientGeneratedId?: string;
  /** Changes when the item's view has to be drawn anew. */
  rerenderKey?: string;
  /**
   * Those of `media` that have an `original`, in the order of `MEDIA_SORT_COMPARATOR`.
   */
  mediaItems?: MediaItem[];
  sortDate?: DateTime | null;
  processedInstMsgData?: ProcessedInstMsgData;
  latestChatReactionUpdate?: DateTime | null;
  isFirstThreadSibling?: boolean;
  isLastThreadSibling?: boolean;
}

type MaybeItem = Partial<ChatItem> | null | undefined;

/**
 * An `isrl` that is already there wins over one made from `id`. Before the service has given an
 * id, the result is the same for every item.
 */
const getIsrl = (item: MaybeItem): ISRL | undefined =>
  item
    ? item.isrl ||
      isrlUtils.create({
        version: 1,
        serviceId: ServiceId.CHAT,
        classId: ClassId.CHAT_ITEM,
        objectId: item.id,
      })
    : undefined;

/**
 * Makes a converter for lists whose default is undefined, which the list check in `BaseModel`
 * passes by. Anything but an array becomes undefined, while an empty list stays an empty list.
 */
const listOf =
  <Entry>(fromJSList: (list: Incoming<Entry>[]) => Entry[]) =>
  (value: unknown): Entry[] | undefined =>
    Array.isArray(value) ? fromJSList(value) : undefined;

/**
 * Runs before the defaults, so fields may be missing here and dates are still in the form in which
 * they came. The changes have to follow `...data` to win over it: for a deleted item the explicit
 * undefined is what removes a message that was sent along. An existing `clientGeneratedId` is
 * kept, or views keyed by it would lose their item at each rebuilding.
 */
const preProcess = (data: Incoming<ChatItem>): Incoming<ChatItem> => ({
  ...data,
  clientGeneratedId: data.clientGeneratedId || createUuid(),
  sentToAgentIsrl: data.sentToAgentIsrl || data.sentToAgentIsrlString,
  // Told, and not just missing: a held copy may be of a time when the item was in the archive.
  archivedAt: data.archivedAt ?? null,
  ...(data.deletedAt && { instructionMessages: undefined, media: undefined, message: undefined }),
});

/**
 * Building a relative runs `postProcess` on it too, which builds its own relatives, and so on up
 * the chain. The chain has to end: items that point at each other in a ring would recurse until
 * the stack runs out.
 */
const relative = (item: ChatItem, data?: ChatItem | null): ChatItem | null | undefined => {
  // Null and undefined stay distinct, as they came.
  if (!data) return data;
  const built = ChatItemModel.fromJS(data);
  return item.fromPushNotification ? { ...built, fromPushNotification: true } : built;
};

/**
 * Gets the record after conversion, so the instructions are records by now and the dates are
 * `DateTime`s. The derived fields follow `...item` and thereby replace stored values of the same
 * name.
 */
const postProcess = (item: ChatItem): ChatItem => {
  // Worked out once and used twice, since the content type is read from this digest.
  const processedInstMsgData = digestInstructionMessages(item.instructionMessages);
  return {
    ...item,
    isrl: getIsrl(item),
    parent: relative(item, item.parent),
    sibling: relative(item, item.sibling),
    mediaItems: Object.values(item.media ?? {})
      .filter(({ original }) => original)
      .sort(MEDIA_SORT_COMPARATOR),
    processedInstMsgData,
    contentType: contentTypeOf(processedInstMsgData),
  };
};

/**
 * The functions above refer to this constant before it is set, which works because they run only
 * when a record is built.
 */
const ChatItemModel = BaseModel<ChatItem>(
  {
    isrl: isrlUtils.fromAny,
    createdAt: DateTime.fromAny,
    createdByIsrl: isrlUtils.fromAny,
    editedAt: DateTime.fromAny,
    archivedAt: DateTime.fromAny,
    deletedAt: DateTime.fromAny,
    instructionMessages: listOf(InstructionMessage.fromJSList),
    media: MediaItem.fromApiDataMap,
    sentToAgentIsrl: isrlUtils.fromAny,
    reactions: listOf(ChatItemReaction.fromJSList),
    updatedAt: DateTime.fromAny,
    updatedLastInReducer: DateTime.fromAny,
    sortDate: DateTime.fromAny,
    latestChatReactionUpdate: DateTime.fromAny,
  },
  {
    id: undefined,
    isrl: undefined,
    clientGeneratedId: undefined,
    chatItemType: undefined,
    contentType: undefined,
    chatUuid: undefined,
    parent: undefined,
    sibling: undefined,
    createdAt: undefined,
    createdByIsrl: undefined,
    createdByImageUrl: undefined,
    createdByName: undefined,
    editedAt: undefined,
    archivedAt: undefined,
    deletedAt: undefined,
    instructionMessages: undefined,
    isAnonymous: undefined,
    media: undefined,
    message: undefined,
    parentId: undefined,
    permission: undefined,
    status: ChatItemStatus.NONE,
    failure: undefined,
    sentToAgentIsrl: undefined,
    reactions: undefined,
    depth: undefined,
    updatedAt: undefined,
    updatedLastInReducer: new DateTime(),
    children: undefined,
    numChildren: undefined,
    numChildrenHidden: undefined,
    hideChildren: undefined,
    fromPushNotification: false,
    responseTo: undefined,
    isResponsePlaceholder: undefined,
    parentClientGeneratedId: undefined,
    rerenderKey: undefined,
    mediaItems: undefined,
    sortDate: undefined,
    processedInstMsgData: undefined,
  },
  'ChatItem',
  { preProcess, postProcess, texts: ['message', 'createdByName', 'createdByImageUrl'] },
);

/**
 * Takes the keys out altogether instead of setting them to undefined. The copy is shallow, and
 * `responseTo` stays in it.
 */
const withoutRelatives = ({ parent, sibling, children, ...item }: ChatItem): ChatItem => item;

/** The item without the items around it, which would otherwise be stored and reported over and over. */
const cleanForSerialization = <Item extends ChatItem | null | undefined>(
  item: Item,
  { removeParent = false }: { removeParent?: boolean } = {},
): Item => {
  if (!item) return item;
  const alone = withoutRelatives(item);
  // Item 3 with parent 2, whose parent is 1, keeps 2 but loses 1. Without a parent the key remains
  // and holds undefined; with `removeParent` there is no such key.
  return (
    removeParent ? alone : { ...alone, parent: item.parent ? withoutRelatives(item.parent) : undefined }
  ) as Item;
};

/**
 * Undefined for an item without instructions, so callers have to go on with `?.`.
 */
const instructionsOfType = (item: ChatItem, type: InstructionType): InstructionMessage[] | undefined =>
  item.instructionMessages?.filter(({ instructionType }) => instructionType === type);

export const ChatItem = {
  ...ChatItemModel,
  getIsrl,
  cleanForSerialization,
  // Only the first question counts: prices of 4 and 6 give 4. A missing item, question or price
  // gives 0.
  getExpectedCost: (item?: ChatItem | null): number =>
    (item && instructionsOfType(item, InstructionType.SHOW_QUESTION)?.[0]?.data?.order?.expectedPrice) || 0,
  // Returns a new map and leaves the item as it is; the caller has to put the result in place. An
  // unknown key gives a copy with all entries.
  deleteMedia: (item: ChatItem, key: string): ChatItem['media'] => {
    if (!item.media) return item.media;
    const { [key]: _, ...others } = item.media;
    return others;
  },
  // A missing item counts as anonymous, while an item that doesn't say gives undefined.
  isChatItemAnonymous: (item?: ChatItem | null): boolean | undefined => (item ? item.isAnonymous : true),
  // An instruction that names no insight leaves an undefined entry in the list. The list is empty
  // without an item, but undefined for an item without instructions.
  getInsightIsrls: (item?: ChatItem | null) =>
    item ? instructionsOfType(item, InstructionType.SHOW_INSIGHT)?.map(({ data }) => data?.insightIsrl) : [],
  getFindingIds: (item?: ChatItem | null) =>
    item ? instructionsOfType(item, InstructionType.SHOW_FINDING)?.map(({ data }) => data?.findingId) : [],
  // Looks through instructions of every type, unlike the two above, and drops those without a
  // note.
  getNoteIsrls: (item?: ChatItem | null): ISRL[] | undefined =>
    item ? item.instructionMessages?.flatMap(({ data }) => data?.noteIsrl ?? []) : [],
};
