/*
 * Brings one chat's items into the store and keeps them current. A load either starts from the
 * newest page or asks for what changed since the last complete load, then fetches parents that the
 * tree lacks, and lets the session take up the result. Requests are dispatched actions whose
 * callbacks become promises, with undefined for failure. Phase, waiting load and progress flag
 * belong to one loader, while the abandoned requests are shared between loaders.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { DateTime } from '@/base/dateTime';
import { captureException } from '@/base/reports';
import { t } from '@/base/strings';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { chatActions } from '@/domain/chats/actions';
import {
  Chronology,
  changedSince,
  DEFAULT_CHAT_ITEMS_LIMIT,
  FIELD_VALUES,
  FIELDS,
  GET_MORE_CHAT_ITEM_FILTER_FIELDS,
} from '@/domain/chats/query';
import type { GetMoreChatItems } from '@/domain/chats/requests';
import { chatSelectors } from '@/domain/chats/selectors';
import { myUserSelectors } from '@/domain/myUser/selectors';
import type { ChatItem } from '@/models/chatItem';
import { hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import { showError } from '@/ui/overlay/failures';
import { scrollToOldest } from './scrolling';
import type { ChatSession } from './session';

/**
 * Depth counts from 0 and this value still passes, so one loop can send 101 requests before it
 * gives up.
 */
const MAX_CHAT_ITEM_LOAD_DEPTH = 100;
const BUSY_PAUSE = 200;
const LATEST_FIRST = [FIELD_VALUES.ORDER_BY_LIST_UPDATED_AT];
const WITH_REACTIONS = ['reactions'];

/** Before whatever a service may tell of. */
const BEGINNING = new DateTime(0);

/**
 * Items without updatedAt are passed over, and an empty page gives back the date passed in, so the
 * result never moves backwards.
 */
const latestChangeOf = (items: readonly ChatItem[], before: DateTime) =>
  items.reduce((latest, { updatedAt }) => (updatedAt && updatedAt > latest ? updatedAt : latest), before);

type Listening = Pick<GetMoreChatItems, 'successCallback' | 'alwaysCallback' | 'signal'>;

/** By chat. What a view had asked for when it was left may still come, but holds up nobody who opens the chat again. */
const abandoned = new Map<string, AbortController>();

/** Gets a chat's items into the store, page by page, and one load at a time. */
export const createChatLoader = (session: ChatSession) => {
  const { store, chatUuid, select, ofCase } = session;
  const { dispatch } = store;
  let phase: 'new' | 'loading' | 'complete' | 'failed' | 'stopped' = 'new';
  let waiting: { reinitialize: boolean } | undefined;
  let showsProgress = false;
  let isStartingOver = false;
  const requests = new AbortController();

  /** Gives the items that came; nothing after a failure. */
  const ask = (request: (callbacks: Listening) => UnknownAction) =>
    new Promise<ChatItem[] | undefined>((resolve) => {
      // After a stop no request goes out, and the undefined ends the paging loops as a failure
      // does.
      if (phase === 'stopped') return resolve(undefined);
      abandoned.get(chatUuid)?.abort();
      abandoned.delete(chatUuid);
      dispatch(
        request({
          signal: requests.signal,
          // A promise settles once, so an alwaysCallback that follows this success cannot replace
          // the items with undefined.
          successCallback: ({ chatItems }) => resolve(chatItems),
          // A request that ends without a word had to give way to another view's.
          alwaysCallback: (end) =>
            end ? resolve(undefined) : setTimeout(() => resolve(ask(request)), BUSY_PAUSE),
        }),
      );
    });

  const askForPage = (offset: number, filters: Record<string, unknown>) => {
    const order = { orderByList: LATEST_FIRST, chronology: Chronology.REVERSE };
    const options = {
      offset,
      limit: DEFAULT_CHAT_ITEMS_LIMIT,
      filters,
      expandFields: WITH_REACTIONS,
      ...order,
    };
    return ask((callbacks) => chatActions.getMoreChatItems({ chatUuid, options, ...callbacks }));
  };

  // Giving true also sends a report and shows an error, so a loop may ask only when another step
  // is really due.
  const isTooDeep = (_depth: number, complaint: string) => {
    if (_depth <= MAX_CHAT_ITEM_LOAD_DEPTH) return false;
    captureException(new Error(complaint), {
      _depth,
      contextIsrl: ofCase().itemIsrl,
      chatUuid,
      userId: myUserSelectors.id(store.getState()),
      numChatItems: select(chatSelectors.chatItems).length,
    });
    showError(t('max_chat_item_load_depth_reached_title'), t('max_chat_item_load_depth_reached_desc'));
    return true;
  };

  /** Gives the latest change that the service told of, on these pages or before; nothing without reaching the end. */
  const loadPages = async (from: number, before: DateTime, filters: Record<string, unknown> = {}) => {
    let latest = before;
    for (let offset = from, depth = 0; !isTooDeep(depth, 'Load new chat item depth reached.'); depth += 1) {
      const items = await askForPage(offset, filters);
      if (!items) return undefined;
      latest = latestChangeOf(items, latest);
      // A page below the limit is the last. Were the limit 50, 120 items would come as 50, 50 and
      // 20 at offsets 0, 50 and 100, while exactly 100 would take a third, empty page to show the
      // end.
      if (items.length < DEFAULT_CHAT_ITEMS_LIMIT) return latest;
      offset += items.length;
    }
    return undefined;
  };

  const loadMissingParents = async () => {
    session.takeUpItems(false);
    // Reads the tree, so the new pages have to be taken up first. The array is a fresh one, which
    // splice uses up batch by batch.
    const ids = session.tree.missingParentIds();
    for (
      let depth = 0;
      ids.length > 0 && !isTooDeep(depth, 'Load missing chat item depth reached.');
      depth += 1
    ) {
      const batch = ids.splice(0, DEFAULT_CHAT_ITEMS_LIMIT);
      if ((await askForPage(0, { [GET_MORE_CHAT_ITEM_FILTER_FIELDS.CHAT_ITEM_IDS]: batch })) === undefined)
        return;
    }
  };

  const catchUp = () => {
    dispatch(
      chatActions.getChat({
        chatUuid,
        options: { includeFields: ['latest_refresh_needed'], expandFields: [] },
      }),
    );
    const since = select(chatSelectors.chatItemsLastRetrievedAt);
    // Without a time everything is paged through again. Otherwise since is also the least that can
    // come back, so a catch-up that finds nothing new still gives a date and counts as a success.
    return since ? loadPages(0, since, changedSince(since)) : loadPages(0, BEGINNING);
  };

  const initialize = async () => {
    const isFirstLook = !select(chatSelectors.isChatAlreadyInitialized);
    const options = {
      [FIELDS.LIMIT]: DEFAULT_CHAT_ITEMS_LIMIT,
      chat_item_expand_fields: WITH_REACTIONS,
      [FIELDS.ORDER_BY_LIST_REVERSE]: true,
      [FIELDS.ORDER_BY_LIST]: LATEST_FIRST,
    };
    const items = await ask(({ successCallback, ...listening }) =>
      chatActions.initializeChat({
        ...listening,
        chatUuid,
        options,
        successCallback: (loaded) => {
          // The list is down to one page. Should the rest not come, the next load must not take it for whole.
          dispatch(chatActions.setLastChatItemsRetrievedAt(chatUuid, null));
          successCallback?.(loaded);
        },
      }),
    );
    if (!items) return undefined;
    // Somebody who comes to help with a case reads its chat from the beginning.
    const { isInsightCase, isCollaboratorOrHigher } = itemSettingSelectors;
    const appState = store.getState();
    if (isFirstLook && isInsightCase(appState, ofCase()) && !isCollaboratorOrHigher(appState, ofCase())) {
      scrollToOldest(session);
    }
    const latest = latestChangeOf(items, BEGINNING);
    return items.length < DEFAULT_CHAT_ITEMS_LIMIT ? latest : loadPages(items.length, latest);
  };

  const showProgress = (shows: boolean) => {
    // Dispatches only on a change, so that showing and hiding stay in pairs.
    if (shows !== showsProgress) dispatch(shows ? showProgressBar() : hideProgressBar());
    showsProgress = shows;
  };

  const run = async (reinitialize: boolean) => {
    const latest = await (!reinitialize && select(chatSelectors.isChatAlreadyInitialized)
      ? catchUp()
      : initialize());
    // What changes while the pages come in may slip between two of them, but is later than all that they hold.
    if (latest) dispatch(chatActions.setLastChatItemsRetrievedAt(chatUuid, latest));
    await loadMissingParents();
    // An empty chat gives BEGINNING, an object and so truthy, and counts as whole. Parents that
    // could not be loaded do not make the load fail.
    return Boolean(latest);
  };

  const load = async ({ reinitialize = false } = {}): Promise<void> => {
    if (!chatUuid || phase === 'stopped') return;
    if (phase === 'loading') {
      // One slot stands for all calls that come during a load, and a wish to reinitialize outlives
      // later calls without it. Their promises resolve at once, not when the waiting load is done.
      waiting = { reinitialize: reinitialize || Boolean(waiting?.reinitialize) };
      return;
    }
    // Has to come before the phase changes, since the first load shows no progress bar and later
    // ones do.
    showProgress(phase !== 'new');
    phase = 'loading';
    isStartingOver = reinitialize;
    const isWhole = await run(reinitialize);
    isStartingOver = false;
    // The view may have stopped the loader during the wait, and that phase must stand.
    if (phase !== 'loading') return;
    phase = isWhole ? 'complete' : 'failed';
    session.takeUpItems(isWhole);
    const next = waiting;
    waiting = undefined;
    // The session's state is set after the last waiting load. The slot is emptied before, or that
    // load would repeat itself.
    if (next) return load(next);
    showProgress(false);
    session.state.set({ refreshing: false, isFirstLoad: false, hasFailed: !isWhole });
  };

  return {
    load,
    isLoading: () => phase === 'loading',
    isStartingOver: () => isStartingOver,
    isComplete: () => phase === 'complete',
    hasFailed: () => phase === 'failed',
    stop() {
      // Looks at the phase before it is overwritten. The request runs on until the next one for
      // this chat aborts it.
      if (phase === 'loading') abandoned.set(chatUuid, requests);
      phase = 'stopped';
      showProgress(false);
    },
  };
};
