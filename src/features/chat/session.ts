import type { Store } from '@reduxjs/toolkit';
import type { RefObject } from 'react';
import { IS_PLATFORM_IOS } from '@/base/settings';
import { chatSelectors } from '@/domain/chats/selectors';
import { isStored } from '@/domain/chats/threads';
import { inboxSelectors } from '@/domain/inbox/selectors';
import type { FeatureFlags } from '@/domain/myUser/featureFlags';
import type { ChatRow } from '@/features/chatItems/chatNode';
import { isReply } from '@/features/composer/questionContext';
import type { ChatInputHandle } from '@/features/composer/types';
import { draftKeyOf, mediaOwnerOf } from '@/features/composer/useDraft';
import type { CaseWorkspaceValue } from '@/features/prompts/CaseWorkspaceContext';
import type { useGetItemShareUrl } from '@/features/sharing/useGetItemShareUrl';
import { ChatItem, isUnderWay } from '@/models/chatItem';
import type { ChatItemSelection } from '@/models/chatItemSelection';
import { isrlUtils } from '@/models/isrl';
import type { AppState } from '@/runtime/store/state';
import { createObservable } from '@/ui/hooks/observable';
import { buildRows, type RowOptions } from './chatRows';
import { createChatTree } from './chatTree';
import type { BodyHandle, ChatViewHandle, ChatViewProps } from './chatViewProps';
import { goneText, hasGone, lookupsIn } from './treeQueries';
import { isChatItemUnread } from './unread';

/** So many rows show at first, and so many more each time that the oldest of them comes near. */
export const NUM_CHAT_ITEMS_TO_SHOW_STEP = IS_PLATFORM_IOS ? 20 : 10;

/** What the view knows at its latest drawing. */
export interface Surroundings extends RowOptions, ReturnType<typeof useGetItemShareUrl> {
  host: ChatViewProps;
  flags: FeatureFlags;
  workspace: CaseWorkspaceValue;
  keyboardAnimationDuration: number;
}

interface ChatState {
  /** The newest first. */
  rows: readonly ChatRow[];
  numChatItemsToShow: number;
  refreshing: boolean;
  /** No load has ended yet. */
  isFirstLoad: boolean;
  /** The last load did not reach its end. */
  hasFailed: boolean;
  editingChatItem: ChatItem | null;
  editingInline: boolean;
  chatItemsSelected: readonly ChatItemSelection[];
}

interface Parts {
  store: Store<AppState>;
  chatUuid: string;
  surroundings: RefObject<Surroundings>;
  body: RefObject<BodyHandle | null>;
  input: RefObject<ChatInputHandle | null>;
}

/** All that the view holds of one chat. Another chat gets another session, so nothing of the last one is left. */
export const createChatSession = (parts: Parts) => {
  const { store, chatUuid, surroundings, body, input } = parts;
  const tree = createChatTree();
  const { customDraftUuid, contextIsrl } = surroundings.current.host;
  const draftKey = draftKeyOf({ customDraftUuid, chatUuid }) ?? chatUuid;

  /**
   * With the items as they are by now. Whoever has begun an answer is told at the press that its message has gone, and
   * answers no other unawares.
   */
  const upToDate = (selected: readonly ChatItemSelection[], isAnswering: boolean) =>
    selected.flatMap((entry) => {
      const { item } = entry;
      const known = tree.find(item)?.item;
      // Nobody else ever gets to see it.
      if (isReply(entry) && !entry.isChosen && known && !isStored(known) && !isUnderWay(known)) return [];
      if (hasGone(tree, item)) {
        if (!isAnswering || !isReply(entry)) return [];
        return item.createdAt ? entry : { ...entry, item: { ...item, message: goneText(tree, item) } };
      }
      // It may have been corrected, or have come only now.
      const now = tree.find(item)?.data ?? item;
      return now === item ? entry : { ...entry, item: now };
    });

  /** A picture alone is an answer, too. */
  const isWriting = () =>
    Boolean(input.current?.getValue()) || chatSelectors.holdsFiles(store.getState(), { chatUuid: draftKey });

  /** What the half-written message refers to. */
  const draftSelection = () => {
    const { selection = [], addressee } =
      chatSelectors.draftChoices(store.getState(), { chatUuid: draftKey }) ?? {};
    // Until its next save, a new message refers to what stands in the conversation that it was for before.
    if (customDraftUuid && !isrlUtils.isEqual(addressee?.itemIsrl, contextIsrl)) return [];
    return upToDate(
      selection.map((entry) => ({ ...entry, item: ChatItem.fromJS(entry.item) })),
      true,
    );
  };

  // A composer of the host's own is for something new.
  const editingChatItem =
    (!customDraftUuid && chatSelectors.interruptedEdit(store.getState(), { chatUuid })) || null;
  const state = createObservable<ChatState>({
    rows: [],
    numChatItemsToShow: NUM_CHAT_ITEMS_TO_SHOW_STEP,
    refreshing: false,
    isFirstLoad: true,
    hasFailed: false,
    editingChatItem,
    editingInline: false,
    // As during every edit: what the half-written message refers to is back after it.
    chatItemsSelected: editingChatItem ? [] : draftSelection(),
  });

  const select = <Value>(selector: (appState: AppState, of: { chatUuid: string }) => Value) =>
    selector(store.getState(), { chatUuid });
  const ofCase = () => ({ itemIsrl: surroundings.current.host.contextIsrl });

  let readUpTo = Number.POSITIVE_INFINITY;

  /** A row that shows goes on showing, and all that is unread shows. */
  const windowOver = (rows: readonly ChatRow[]) => {
    const { rows: before, numChatItemsToShow } = state.get();
    const { userIsrl } = surroundings.current;
    const inboxLastReadAt = inboxSelectors.itemLastReadAt(store.getState(), ofCase());
    const readBefore = readUpTo;
    readUpTo = userIsrl && inboxLastReadAt ? inboxLastReadAt.valueOf() : Number.POSITIVE_INFINITY;
    // What has not changed was looked at before, unless it is to be read once more.
    const suspects = readUpTo < readBefore ? rows : rows.slice(0, tree.arrangement.numRenewed);
    const topUnread = suspects.findLastIndex((chatItem) =>
      isChatItemUnread({ chatItem, userIsrl, inboxLastReadAt }),
    );
    return before
      .slice(0, numChatItemsToShow)
      .reduce(
        (count, row) => Math.max(count, tree.indexOf(tree.find(row)) + 1),
        Math.max(numChatItemsToShow, topUnread + 1),
      );
  };

  const rebuildRows = () => {
    const rows = buildRows(tree, surroundings.current);
    const selected = state.get().chatItemsSelected;
    // What is selected before there is a composer comes from its draft.
    const left = upToDate(selected, !input.current || isWriting());
    const isSame = left.length === selected.length && left.every((entry, place) => entry === selected[place]);
    state.set({
      rows,
      numChatItemsToShow: windowOver(rows),
      chatItemsSelected: isSame ? selected : left,
    });
  };

  const takeUpItems = (isComplete: boolean) => {
    const wasWhole = tree.isWhole();
    const hasChanged = tree.update(select(chatSelectors.chatItems), isComplete);
    if (hasChanged || tree.isWhole() !== wasWhole) rebuildRows();
  };

  const onRowsChange = (listener: () => void) => {
    let told = state.get().rows;
    return state.subscribe(() => {
      if (told === state.get().rows) return;
      told = state.get().rows;
      listener();
    });
  };

  const handle: ChatViewHandle = {
    ...lookupsIn(tree),
    getProcessedChatItems: () => state.get().rows,
    subscribe: onRowsChange,
    getChatBody: () => body.current,
    getChatInput: () => input.current,
  };

  takeUpItems(false);
  return {
    ...parts,
    tree,
    state,
    select,
    /** For the selectors of the chat's case. */
    ofCase,
    mediaOwner: () =>
      mediaOwnerOf({
        ...surroundings.current.host,
        chatUuid,
        editingChatItem: state.get().editingChatItem,
      }),
    selfRef: { current: handle },
    takeUpItems,
    rebuildRows,
    /** Where what is half written here is kept: a new message has a draft beside that of the chat it goes to. */
    draftKey,
    isWriting,
    draftSelection,
    onRowsChange,
    showAtLeast: (count: number) =>
      state.set({ numChatItemsToShow: Math.max(state.get().numChatItemsToShow, count) }),
  };
};

export type ChatSession = ReturnType<typeof createChatSession>;
