/*
 * Leads a user into a case, making it first if asked, and tells the caller through the callbacks
 * of the entry. The structure is loaded first because the rights in it decide whether the note and
 * the insight may be fetched; those two are then awaited together. Each step hands back an item, a
 * `Failure` or null, and `enterCaseHelper` alone turns these into a report and callbacks.
 * `loadCase` and `askForAccess` call each other: a user without rights who holds a token joins and
 * goes through the load once more, now without the token, so the loop ends after one extra round.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { call, delay, put, race, type SagaGenerator, select } from 'typed-redux-saga';
import {
  errorToApiResponseError,
  isUnanswered,
  NoConnectivityError,
  type ServiceError,
} from '@/base/apiErrors';
import { ItemActionEnum, MEMBERSHIP_ROLE, MEMBERSHIP_STATUS } from '@/base/enums';
import { captureException } from '@/base/reports';
import { type StringKey, t } from '@/base/strings';
import { itemMembershipActions } from '@/domain/access/actions';
import { itemSelectors, itemSettingSelectors } from '@/domain/access/selectors';
import { feedActions } from '@/domain/feeds/actions';
import { feedSelectors } from '@/domain/feeds/selectors';
import { inboxSelectors } from '@/domain/inbox/selectors';
import { insightActions } from '@/domain/insights/actions';
import { insightActionTypes } from '@/domain/insights/actionTypes';
import { contextInsightForContextIsrl } from '@/domain/insights/selectors';
import { itemActions } from '@/domain/items/actions';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { noteActionTypes } from '@/domain/notes/actions';
import { loadPrimaryNote } from '@/domain/notes/primaryNote';
import { ovhActions } from '@/domain/shortLinks/actions';
import { hashForTopLevelItem } from '@/domain/shortLinks/selectors';
import { type AnyIsrl, type ISRL, isrlUtils } from '@/models/isrl';
import { getNoteUuidsFromItemStructure, Item } from '@/models/item';
import { ItemSetting } from '@/models/itemSetting';
import { fail, settle, succeed } from '@/runtime/callbacks';
import { askAndListen, askAndWait, awaitAll, takeOutcome } from '@/runtime/requests/ask';
import { checkInternetConnectionHelper } from '@/runtime/requests/connectivityCheck';
import { verifyConnectionRequest } from '@/runtime/socket/actions';
import { outlineAction } from '@/runtime/store/handles';
import type { Entry } from './actions';
import { showNoPermissionAlert } from './steps';
import { waitTilStoresAreUpdatedForContextAndNote } from './waits';

interface Entering extends Entry {
  /** The request that led here. */
  action: UnknownAction;
  /** Of a try to join that got no answer. */
  joinErrors?: ServiceError[];
}

/** Why an entry failed: for the report, and for the user where the failed call brought no errors of its own. */
interface Failure {
  report: string;
  text: StringKey;
  errors?: ServiceError[];
}

/** Null ends the entry quietly. */
type Step<Result> = SagaGenerator<Result | Failure | null>;

/**
 * Tells a failure from an item by the key `report` alone, so an item must never carry a property
 * of that name.
 */
const isFailure = (outcome: object): outcome is Failure => 'report' in outcome;

/** In ms. The case can be read already: a join that hangs need not hold it back. */
const JOIN_PATIENCE = 3000;

const NO_ITEM = 'case_get_item_generic_error_title';
const { PREVIEW_INSIGHT, VIEW_INSIGHT, EDIT_INSIGHT, VIEW_NOTE } = ItemActionEnum;

function* createCase({
  createNewItemType,
  createNewItemTitle: title,
  autoAddDefaultAgents,
}: Entering): Step<Item> {
  const heard = yield* askAndListen<{ item: Item }>((callbacks) =>
    itemActions.createItem({
      itemType: createNewItemType,
      autoAddDefaultAgents,
      initialNoteData: title ? { title } : false,
      ...callbacks,
    }),
  );
  if (!heard) return null;
  const failure = { report: 'Failed to create new case', text: 'case_new_item_generic_error_title' } as const;
  const item = heard.result?.item;
  // An answer without an object id counts as failed even if it lists no errors. The user then sees
  // the message behind `text`.
  return item?.objectId ? item : { ...failure, errors: heard.errors };
}

/**
 * Answers from the store where it can. A stored item with at least one allowed action is returned
 * without a call; one with none is asked for again, as is any item when `refresh` is set.
 */
function* loadStructure(itemIsrl: ISRL, refresh?: boolean): Step<Item> {
  const stored = yield* select(itemSelectors.itemForId, { itemIsrl });
  // A refusal counts for the visit that met it: the user may have been let in since.
  if (stored?.allowedActions.length && !refresh) return stored;
  const heard = yield* askAndListen<{ item: Item }>((callbacks) =>
    itemActions.getItem({ itemIsrl, ...callbacks }),
  );
  if (!heard) return null;
  const item = heard.result?.item;
  const failure = { report: '`enterCaseHelper` get item failure.', text: NO_ITEM } as const;
  return item?.objectId ? item : { ...failure, errors: heard.errors };
}

/**
 * Takes the memberships from the item but the role from the store, so it is right only after the
 * structure has been loaded and stored. Both must hold: an item without memberships has no authors
 * here.
 */
function* isAuthorOf(item: Item, itemIsrl: ISRL) {
  const mayEdit = yield* select(itemSettingSelectors.isCollaboratorOrHigher, { itemIsrl });
  return item.itemMemberships.length > 0 && Boolean(mayEdit);
}

/** Whoever is an author no longer must not go on with the creator's answers. */
function* isInsightStored(item: Item, itemIsrl: ISRL) {
  const stored = yield* select(contextInsightForContextIsrl, { contextIsrl: itemIsrl });
  // An author may use whatever record is stored, and so may anyone if the record names no creator.
  // Others may use only their own: if user 41 made the record and user 7 has lost the role, the
  // answer is false and a preview gets fetched.
  if (!stored?.createdByIsrl || (yield* isAuthorOf(item, itemIsrl))) return Boolean(stored);
  return isrlUtils.isEqual(stored.createdByIsrl, yield* select(myUserSelectors.isrl));
}

/** The authors get their own record, everybody else a preview of theirs. Nothing for one who may have neither. */
function* insightFetch(item: Item, itemIsrl: ISRL) {
  const isAuthor = yield* isAuthorOf(item, itemIsrl);
  const maySolve = [PREVIEW_INSIGHT, VIEW_INSIGHT, EDIT_INSIGHT].some((code) =>
    item.allowedActions.includes(code),
  );
  if (!isAuthor && !maySolve) return undefined;
  // The comparison of isrls at the end keeps this wait from taking the answer meant for another
  // case that is being entered at the same time.
  return () =>
    askAndWait<{ contextIsrl?: AnyIsrl }>(
      isAuthor
        ? insightActions.getCreatorContextInsight(itemIsrl, true)
        : insightActions.getContextInsight(itemIsrl, true),
      isAuthor ? insightActionTypes.GET_CREATOR_CONTEXT_INSIGHT : insightActionTypes.GET_CONTEXT_INSIGHT,
      ({ contextIsrl }) => isrlUtils.isEqual(contextIsrl, itemIsrl),
    );
}

function* join(itemIsrl: ISRL, membershipRole?: string | null, expiringToken?: string) {
  const memberObjectId = (yield* select(myUserSelectors.id)) as number;
  return yield* askAndListen((callbacks) =>
    itemMembershipActions.joinItem({
      topLevelObjectId: itemIsrl.objectUuid ?? '',
      memberObjectId,
      membershipRole: membershipRole ?? undefined,
      expiringToken,
      ...callbacks,
    }),
  );
}

/**
 * Feed entries are removed by their own id, which can differ from feed to feed, so the case is
 * looked up in each one. Feeds that don't hold it are left as they are.
 */
function* takeOffLists(itemIsrl: ISRL) {
  for (const feedName of yield* select(feedSelectors.getAllFeedNames)) {
    const entry = yield* select(inboxSelectors.itemForIsrl, { feedName, itemIsrl });
    if (entry) yield* put(feedActions.removeFeedItem(feedName, { id: entry.id }));
  }
}

/**
 * Decides what happens to a user who may not read the case. With a token they join and the case is
 * loaded again; without one they are refused, or get the errors of a join that had no answer.
 */
function* askForAccess(entry: Entering, itemIsrl: ISRL): Step<Item> {
  if (!entry.expiringToken) {
    const refusal = '`enterCaseHelper` not allowed to get note or context insight';
    // A bad line is no lack of rights.
    if (entry.joinErrors) return { report: refusal, text: NO_ITEM, errors: entry.joinErrors };
    yield* report(entry, itemIsrl, refusal);
    yield* put(itemMembershipActions.deleteAuthData(itemIsrl.objectUuid ?? ''));
    yield* takeOffLists(itemIsrl);
    // An entry without `isShown` counts as shown.
    if (entry.isShown?.() ?? true) yield* showNoPermissionAlert({ itemIsrl });
    // Null and not a failure, because the user has already been told.
    return null;
  }
  // The setting that this reads was stored by the load that led here.
  const isDraft = yield* select(itemSettingSelectors.isDraft, { itemIsrl });
  const joined = yield* join(
    itemIsrl,
    isDraft ? MEMBERSHIP_ROLE.COLLABORATOR : MEMBERSHIP_ROLE.COMMENTER,
    entry.expiringToken,
  );
  // Only errors of an unanswered join are passed on. A join that the service refused leaves this
  // undefined, so the second round ends in the permission dialog.
  const joinErrors = joined?.errors && isUnanswered(joined.errors) ? joined.errors : undefined;
  // The new entry leaves out the token, which is what stops a further join. The refresh is needed
  // because the stored structure dates from before the join.
  return yield* loadCase({ action: entry.action, refreshData: true, joinErrors }, itemIsrl);
}

function* loadCase(entry: Entering, itemIsrl: ISRL): Step<Item> {
  const { refreshData } = entry;
  const ofCase = { contextIsrl: itemIsrl };
  yield* put(verifyConnectionRequest());
  const item = yield* loadStructure(itemIsrl, refreshData);
  if (!item || isFailure(item)) return item;

  const hasInsights = ItemSetting.shouldGetContextInsights(item.itemSetting);
  // A refresh fetches the insight even if one is stored. Otherwise it is fetched only if the store
  // has none that this user may go on with.
  const needsInsight = hasInsights && (refreshData || !(yield* isInsightStored(item, itemIsrl)));
  // Undefined can mean that no fetch is needed or that none is allowed. The check below reads
  // `needsInsight` as well to tell the two apart.
  const fetchInsight = needsInsight ? yield* insightFetch(item, itemIsrl) : undefined;
  const mayReadNote = item.allowedActions.includes(VIEW_NOTE);
  // A discussion has no insight to miss: whoever may not read its note may not enter it.
  if (!mayReadNote && !fetchInsight && (needsInsight || !hasInsights))
    return yield* askForAccess(entry, itemIsrl);

  const [noteUuid] = getNoteUuidsFromItemStructure(item);
  if (mayReadNote && !(yield* loadPrimaryNote({ item, itemIsrl, refreshNote: refreshData }))) {
    return {
      report: "`enterCaseHelper` loadNote can't get note id from item.",
      text: 'case_get_item_note_id_error_title',
    };
  }
  // Listens for this one uuid, since the notes of other cases may arrive in the meantime.
  const awaitNote = () =>
    takeOutcome<{ noteUuid: string }>(noteActionTypes.GET_NOTE, (about) => about.noteUuid === noteUuid);
  // Runs the waits side by side, and errors from either one fail the entry.
  const heard = yield* awaitAll([
    ...(mayReadNote ? [awaitNote] : []),
    ...(fetchInsight ? [fetchInsight] : []),
  ]);
  if (!heard) return null;
  if (heard.errors) {
    return {
      report: '`enterCaseHelper` unable to get note or context insight.',
      text: 'case_get_note_insight_error_title',
      errors: heard.errors,
    };
  }

  // For an item without insights the first argument is `false` in place of the isrl.
  const { note, contextInsight } = yield* waitTilStoresAreUpdatedForContextAndNote(
    hasInsights && itemIsrl,
    noteUuid,
  );
  // An answer that came without errors can still have brought nothing usable, so the stored values
  // are checked before the entry counts as a success.
  if (!note?.value)
    return { report: '`enterCaseHelper` got an invalid Note.', text: 'case_note_value_error_title' };
  if (hasInsights && !contextInsight) {
    return {
      report: '`enterCaseHelper` was not able to get ContextInsight.',
      text: 'case_context_insight_value_error_title',
    };
  }

  // Whoever has begun to solve is a member, and whoever comes by invitation accepts it.
  const membership = yield* select(itemSettingSelectors.myItemMembership, ofCase);
  // A record with no id, or no record at all, counts as 0 and so as not begun.
  const hasBegun = (contextInsight?.id ?? 0) > 0;
  // An invited user joins with the role of the invitation, and an active member does not join
  // again. Without a membership, an insight with id 12 leads to a join and one with id 0 does not.
  // The outcome is not looked at, since the case is loaded by now; after 3000 ms the race cancels
  // the wait.
  if (membership ? membership.status === MEMBERSHIP_STATUS.INVITED : hasBegun)
    yield* race({ joined: call(join, itemIsrl, membership?.role), late: delay(JOIN_PATIENCE) });

  // Put without waiting, so the hash may reach the store some time after the entry has succeeded.
  if (!(yield* select(hashForTopLevelItem, ofCase))) yield* put(ovhActions.getOrCreateOvh(itemIsrl, true));
  return item;
}

function* report(entry: Entering, itemIsrl: AnyIsrl, text: string, errors?: ServiceError[]) {
  const { action, createNewItem, createNewItemType, refreshData } = entry;
  captureException(new Error(text), {
    userId: yield* select(myUserSelectors.id),
    action: outlineAction(action),
    createNewItem,
    createNewItemType,
    refreshData,
    isrl: isrlUtils.toString(itemIsrl),
    errors,
    level: 'warning',
  });
}

const asErrors = (error: Error) => [errorToApiResponseError(error) as ServiceError];

/**
 * Brings a case's structure, members, setting, answer record and note into the store; a new case is made first.
 * Gives nothing when the login has changed, or when the user was told that they may not enter.
 */
export function* enterCaseHelper(
  entry: Entering,
): SagaGenerator<{ result?: Item; errors: ServiceError[] } | undefined> {
  // Passes the isrl of a new case along with the errors, so the caller knows that the case exists
  // although loading it failed.
  const failWith = (errors: ServiceError[], newItemIsrl?: ISRL) => {
    fail(entry, { errors, newItemIsrl });
    return { errors };
  };
  // Checked only where a call is certain to follow. An entry that can be served from the store
  // gets by without a connection.
  if (
    (entry.refreshData || entry.createNewItemType) &&
    !(yield* checkInternetConnectionHelper(entry.action))
  ) {
    return failWith(asErrors(new NoConnectivityError(enterCaseHelper, entry.action.type)));
  }

  const created = entry.createNewItem ? yield* createCase(entry) : undefined;
  const newItemIsrl = created && !isFailure(created) ? Item.isrl(created) : undefined;
  const itemIsrl = entry.createNewItem ? newItemIsrl : entry.itemIsrl;
  const noCase: Failure = { report: 'No ISRL supplied to get existing case', text: NO_ITEM };
  // If making the case failed or ended quietly there is no isrl, and that outcome is passed on. An
  // entry that was to open an existing case but names none gives `noCase`.
  const outcome = itemIsrl ? yield* loadCase(entry, itemIsrl) : entry.createNewItem ? created : noCase;

  // A quiet end: neither success nor failure is called, just the final callback, so that a waiting
  // screen can stop waiting.
  if (!outcome) return void settle(null, { alwaysCallback: entry.alwaysCallback });
  if (isFailure(outcome)) {
    yield* report(entry, itemIsrl, outcome.report, outcome.errors);
    // The service's own errors come first. An empty list counts as none, so `errors: []` turns
    // into one error with the translated text.
    const errors = outcome.errors?.length ? outcome.errors : asErrors(new Error(t(outcome.text)));
    return failWith(errors, newItemIsrl);
  }
  succeed(entry, { newItemIsrl });
  return { result: outcome, errors: [] };
}
