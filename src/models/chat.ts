import { DateTime } from '@/base/dateTime';
import { BaseModel } from './baseModel';
import { ChatItem, type ChatItemContentType_Client, POSITIONS_IN_PARENT_VIEW } from './chatItem';
import type { ChatItemSelection } from './chatItemSelection';
import { type ISRL, isrlUtils } from './isrl';

/** The chat service's record of one chat. */
export interface Chat {
  modelName?: string;
  audience?: string;
  /** The case that the chat belongs to. */
  contextIsrl?: ISRL | null;
  createdAt?: DateTime | null;
  createdByIsrl?: ISRL | null;
  hash?: string;
  id?: number | string;
  isAnonymous?: boolean;
  name?: string;
  permission?: string;
  updatedAt?: DateTime | null;
  primary?: boolean;
  /** The last time at which the service asked for the chat to be loaded anew. */
  latestRefreshNeeded?: DateTime | null;
}

export const Chat = BaseModel<Chat>(
  {
    contextIsrl: isrlUtils.fromAny,
    createdAt: DateTime.fromAny,
    createdByIsrl: isrlUtils.fromAny,
    updatedAt: DateTime.fromAny,
    latestRefreshNeeded: DateTime.fromAny,
  },
  {
    audience: undefined,
    contextIsrl: undefined,
    createdAt: undefined,
    createdByIsrl: undefined,
    hash: undefined,
    id: undefined,
    isAnonymous: undefined,
    name: undefined,
    permission: undefined,
    updatedAt: undefined,
    primary: undefined,
    latestRefreshNeeded: undefined,
  },
  'Chat',
);

/** Whom a new message goes to, as identifiers: an item that is there already, or people. */
export interface Addressee {
  recipients: readonly string[];
  itemIsrl?: string | null;
}

/** What the author of a half-written item has chosen for it. */
export interface DraftChoices {
  /** Its items are nothing but their ids: they are read when they are needed. */
  selection: readonly ChatItemSelection[];
  numMachinesDesired: number;
  addressee?: Addressee;
}

/** All that the client knows of one chat. */
export interface ChatData {
  modelName?: string;
  chat?: Chat | null;
  chatHash?: string | null;
  chatUuid?: string | null;
  items: ChatItem[];
  updatedAt?: DateTime | null;
  /** Changes with every change of a persisted field. */
  updatedLastInReducer?: DateTime | null;
  /** In the order in which they started typing. */
  isTypingAgentIsrls: ISRL[];
  draftChatItem?: ChatItem | null;
  draftChatMessage?: string | null;
  draftNoteFindingId?: string | null;
  draftChatItemContentType?: ChatItemContentType_Client | null;
  draftChoices?: DraftChoices | null;
  newItemsCount: number;
  chatViewPosition: POSITIONS_IN_PARENT_VIEW;
  /** Changes when the chat's screen has to start over. */
  renderKey?: string | null;
  /** When the last complete load began; the next one asks only for what changed since. */
  chatItemsLastRetrievedAt?: DateTime | null;
}

export const CHAT_DATA_FIELDS_TO_NOT_PERSIST = [
  'newItemsCount',
  'chatViewPosition',
  'isTypingAgentIsrls',
  'renderKey',
] as const satisfies (keyof ChatData)[];

export const ChatDataFieldConstructors = {
  chat: Chat.fromJS,
  items: ChatItem.fromJSList,
  updatedAt: DateTime.fromAny,
  updatedLastInReducer: DateTime.fromAny,
  isTypingAgentIsrls: (isrls: unknown[]): ISRL[] => isrls.flatMap((isrl) => isrlUtils.fromAny(isrl) ?? []),
  chatItemsLastRetrievedAt: DateTime.fromAny,
};

export const ChatData = BaseModel<ChatData>(
  ChatDataFieldConstructors,
  {
    chat: undefined,
    chatHash: undefined,
    chatUuid: undefined,
    items: [],
    updatedAt: undefined,
    updatedLastInReducer: undefined,
    isTypingAgentIsrls: [],
    draftChatItem: undefined,
    draftChatMessage: '',
    draftNoteFindingId: undefined,
    draftChatItemContentType: undefined,
    draftChoices: undefined,
    newItemsCount: 0,
    chatViewPosition: POSITIONS_IN_PARENT_VIEW.MIDDLE,
    renderKey: undefined,
  },
  'ChatData',
  {
    preProcess: (data) => {
      const now = new DateTime();
      return { updatedAt: now, updatedLastInReducer: now, items: [], isTypingAgentIsrls: [], ...data };
    },
  },
);
