/*
 * Keeps the state of all chats: an action's type picks a rule, the rule gets the entry of the chat
 * named in the payload, and its result replaces that entry. Rules copy by hand and must never
 * write to what they are given. Identity carries meaning throughout: a rule that returns the same
 * entry says that nothing changed, and the reducer then returns the same state. Changes to content
 * also stamp the entry with the time, while passing ones such as typing or the view position do
 * not.
 */
import { createAction, type UnknownAction } from '@reduxjs/toolkit';
import { DateTime } from '@/base/dateTime';
import { createUuid } from '@/base/device/uuid';
import { type Chat, ChatData } from '@/models/chat';
import { type ChatItem, POSITIONS_IN_PARENT_VIEW } from '@/models/chatItem';
import { isrlUtils } from '@/models/isrl';
import type { ChatItemReaction } from '@/models/reaction';
import { chatActions as actions, chatActionTypes } from './actions';
import { byCreation, withCopies, withUnsent } from './mergeItems';
import { isReaction, reactionAdded, reactionChanged, reactionRemoved } from './reactionActions';
import { type ChatsState, getChatKey, INITIAL_CHATS_STATE } from './state';

// Plain copies instead of drafts: a draft would wrap each of thousands of items that a search passes.
type Rule<Payload> = (entry: ChatData, payload: Payload) => ChatData;

/**
 * The payload type is inferred from the action creator alone; match is there for that and is not
 * called. The cast is needed because one map holds rules for different payloads, and the type used
 * as key keeps each rule with its own. Unless makesEntry is set, an action for an unknown chat is
 * ignored.
 */
const on = <Payload>(
  { type }: { type: string; match(action: unknown): action is { payload: Payload } },
  change: Rule<NoInfer<Payload>>,
  { makesEntry = false } = {},
) => [type, { change: change as Rule<unknown>, makesEntry }] as const;

const MAKES_ENTRY = { makesEntry: true };

/**
 * Makes a new object even if the fields are equal, so callers check for a change first. The time
 * is set last and wins over one in the fields.
 */
const stamped = <Held extends ChatData | ChatItem>(held: Held, fields: Partial<Held>): Held => ({
  ...held,
  ...fields,
  updatedLastInReducer: new DateTime(),
});

/**
 * Compares the arrays themselves, not their contents, so a merge that changes nothing has to
 * return the array it was given.
 */
const withItems = (entry: ChatData, items: ChatItem[]) =>
  items === entry.items ? entry : stamped(entry, { items });

const withField = <Field extends keyof ChatData>(entry: ChatData, field: Field, value: ChatData[Field]) =>
  entry[field] === value ? entry : { ...entry, [field]: value };

/**
 * Counts by growth in length, so an updated copy of a held item adds nothing. At BOTTOM, going
 * from 20 items to 23 raises a count of 2 to 5; at another position the count stays 2.
 */
const withMore = (entry: ChatData, items: ChatItem[]) => {
  const isCounted = entry.chatViewPosition === POSITIONS_IN_PARENT_VIEW.BOTTOM;
  const appended = isCounted ? items.length - entry.items.length : 0;
  return withField(withItems(entry, items), 'newItemsCount', entry.newItemsCount + appended);
};

const withMerged = (entry: ChatData, copies: ChatItem[] = [], appends = true) =>
  withMore(entry, withCopies(entry.items, copies, appends));

/**
 * Fields that are undefined are dropped before the spread, as they would otherwise erase known
 * values; null is carried over and does erase. The entry is stamped even when no chat is given.
 */
const withChat = (entry: ChatData, chat?: Chat | null) => {
  const carried = Object.entries(chat ?? {}).filter(([, value]) => value !== undefined);
  return stamped(entry, { chat: chat ? { ...entry.chat, ...Object.fromEntries(carried) } : entry.chat });
};

type ItemIds = { itemId?: number | null; clientGeneratedId?: string | null };

/**
 * Either id is enough, and the first item in the list that fits is taken. Negative ids, which
 * threads known only to this device have, are not compared, so such items are found by
 * clientGeneratedId alone.
 */
const findItem = ({ items }: ChatData, { itemId, clientGeneratedId }: ItemIds) =>
  items.find(
    (item) =>
      (itemId != null && itemId > -1 && item.id === itemId) ||
      (clientGeneratedId && item.clientGeneratedId === clientGeneratedId),
  );

/**
 * The item must be the very object in the entry's list, as findItem returns it; an equal copy
 * would match nothing. Without an item the entry comes back untouched.
 */
const replacing = (entry: ChatData, item: ChatItem | undefined, fields: Partial<ChatItem>) =>
  item
    ? stamped(entry, { items: entry.items.map((one) => (one === item ? stamped(item, fields) : one)) })
    : entry;

/** Newer than what the service had told by then, and older than whatever it tells next: no time of this device would be both. */
const marking = (entry: ChatData, ids: ItemIds, mark: 'archivedAt' | 'deletedAt', isSet: boolean) => {
  const item = findItem(entry, ids);
  // An item last told of at 5000 gets 5001: above the copy already seen, below a later one at
  // 6000. An item without a time stays without.
  const updatedAt = item?.updatedAt && new DateTime(item.updatedAt.valueOf() + 1);
  // Clearing writes null and not undefined, so that the mark is plainly taken away.
  return replacing(entry, item, { [mark]: isSet ? new DateTime() : null, updatedAt });
};

/**
 * Leaves updatedAt alone and notes the time of the reaction in a field of its own. The change also
 * runs when no item is found, on an empty list, and its result is then dropped, so it must have no
 * side effects.
 */
const reacting = (
  entry: ChatData,
  itemId: number | null | undefined,
  change: (reactions: ChatItemReaction[]) => ChatItemReaction[],
) => {
  const item = findItem(entry, { itemId });
  return replacing(entry, item, {
    reactions: change(item?.reactions ?? []),
    latestChatReactionUpdate: new DateTime(),
  });
};

/**
 * The payload type names only the position, but the reducer still needs a chatUuid in the payload
 * to find the chat.
 */
const viewMoved = createAction<Pick<ChatData, 'chatViewPosition'>>(chatActionTypes.UPDATE_CHAT_VIEW_POSITION);

/**
 * One rule for each type: a second one for the same type would replace the first.
 */
const RULES = new Map<string, ReturnType<typeof on>[1]>([
  on(
    actions.setChatData,
    (entry, { chat, items }) => {
      // The hash is taken only with the first chat record; later loads leave chatHash as it is.
      const known = withChat(entry.chat ? entry : { ...entry, chatHash: chat?.hash }, chat);
      // The first load keeps the order in which the items came, later ones are sorted by creation;
      // both keep what is unsent. A load without items changes the chat record only.
      return items
        ? withItems(known, withUnsent(entry.chat ? byCreation(items) : items, entry.items))
        : known;
    },
    MAKES_ENTRY,
  ),
  on(
    actions.updateChatData,
    (entry, { chat, items }) => withChat(withMerged(entry, items), chat),
    MAKES_ENTRY,
  ),
  on(actions.setItems, (entry, { items }) => withItems(entry, withUnsent(byCreation(items), entry.items))),
  on(actions.appendOrUpdateItems, (entry, { items }) => withMerged(entry, items), MAKES_ENTRY),
  on(
    actions.appendItems,
    (entry, { items = [] }) => withMore(entry, [...entry.items, ...items]),
    MAKES_ENTRY,
  ),
  on(actions.updateItem, (entry, { item }) => withMerged(entry, item ? [item] : [], false)),
  on(actions.updateItems, (entry, { items }) => withMerged(entry, items, false)),
  on(actions.archivedItem, (entry, { isArchived, ...ids }) => marking(entry, ids, 'archivedAt', isArchived)),
  on(actions.deletedItem, (entry, { isDeleted, hardDelete, ...ids }) => {
    // A soft delete keeps the item and sets or clears its time; only a hard one takes it out of
    // the list.
    if (!hardDelete) return marking(entry, ids, 'deletedAt', isDeleted);
    const gone = findItem(entry, ids);
    return gone ? stamped(entry, { items: entry.items.filter((item) => item !== gone) }) : entry;
  }),

  on(actions.setAgentIsTyping, (entry, { agentIsrl, isTyping }) => {
    const typing = entry.isTypingAgentIsrls;
    // Repeated typing signals end here, without a new entry.
    if (!agentIsrl || isrlUtils.contains(typing, agentIsrl) === isTyping) return entry;
    const others = typing.filter((isrl) => !isrlUtils.isEqual(isrl, agentIsrl));
    return { ...entry, isTypingAgentIsrls: isTyping ? [...others, agentIsrl] : others };
  }),
  on(actions.resetAgentIsTyping, (entry) =>
    entry.isTypingAgentIsrls.length ? { ...entry, isTypingAgentIsrls: [] } : entry,
  ),
  on(actions.setIsLoadingLatestItems, (entry) => entry, MAKES_ENTRY),
  on(actions.setLastChatItemsRetrievedAt, (entry, { updatedAt }) =>
    stamped(entry, { chatItemsLastRetrievedAt: updatedAt }),
  ),
  on(actions.updateDraft, (entry, draft) => stamped(entry, draft), MAKES_ENTRY),
  on(actions.setNewItemsCount, (entry, { newItemsCount }) =>
    withField(entry, 'newItemsCount', newItemsCount),
  ),
  on(viewMoved, (entry, { chatViewPosition }) => withField(entry, 'chatViewPosition', chatViewPosition)),
  // Where nobody has it open, whoever opens it next loads all of it.
  on(actions.refreshChat, (entry) => ({
    ...entry,
    renderKey: createUuid(),
    chatItemsLastRetrievedAt: null,
  })),

  on(reactionAdded, (entry, { chatItemId, chatItemReaction: added, clientGeneratedId }) =>
    reacting(entry, chatItemId, (reactions) => {
      const isSame = isReaction(added.id, clientGeneratedId || added.clientGeneratedId);
      // Given [x, old, y], the map puts the added reaction in place of old and the spread names it
      // again at the end; the Set drops that second mention, leaving [x, added, y]. With no match
      // it stays at the end.
      return [...new Set([...reactions.map((one) => (isSame(one) ? added : one)), added])];
    }),
  ),
  on(reactionChanged, (entry, { chatItemId, id, clientGeneratedId, reaction }) =>
    reacting(entry, chatItemId, (reactions) =>
      reactions.map((one) => (isReaction(id, clientGeneratedId)(one) ? { ...one, reaction } : one)),
    ),
  ),
  on(reactionRemoved, (entry, { chatItemId, chatItemReactionId, chatItemReactionClientGeneratedId }) => {
    // Without an id there is nothing to remove, and the item's reaction time must not move either.
    if (!chatItemReactionId && !chatItemReactionClientGeneratedId) return entry;
    const isGone = isReaction(chatItemReactionId, chatItemReactionClientGeneratedId);
    return reacting(entry, chatItemId, (reactions) => reactions.filter((one) => !isGone(one)));
  }),
]);

/**
 * Deleting comes before the rules, because it removes the key instead of changing an entry.
 */
export const chatsReducer = (state = INITIAL_CHATS_STATE, action: UnknownAction): ChatsState => {
  if (actions.deleteChatData.match(action)) {
    const { [getChatKey(action.payload.chatUuid)]: gone, ...others } = state;
    return gone ? others : state;
  }
  const rule = RULES.get(action.type);
  const chatUuid = rule && (action.payload as { chatUuid?: string } | undefined)?.chatUuid;
  if (!chatUuid) return state;

  const key = getChatKey(chatUuid);
  // The fresh entry is not in the state yet, so it is stored even if its rule returns it
  // unchanged; setIsLoadingLatestItems makes an entry in just this way.
  const before = state[key] ?? (rule.makesEntry ? ChatData.fromJS({ chatUuid }) : undefined);
  const entry = before && rule.change(before, action.payload);
  return !entry || entry === state[key] ? state : { ...state, [key]: entry };
};
