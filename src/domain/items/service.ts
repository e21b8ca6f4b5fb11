/*
 * Asks the item service for cases and turns its answers into `Item` objects. A request goes either
 * to the root, when no case is named in the path, or to `addressOf` an existing case plus a
 * suffix. Identifiers inside lists are sent as text by way of `texts`, and replies are read by
 * `asItem`. The one answer that bypasses it is the null result of `getOrCreateItem`, which is an
 * outcome of its own there.
 */
import { _request, get, postOnce, type Reply, readReply } from '@/base/http';
import { API_VERSION_PATH, CVN_ITEM_ROOT_URL } from '@/base/settings';
import { type AnyIsrl, type ISRL, isrlUtils } from '@/models/isrl';
import { Item } from '@/models/item';
import { Question } from '@/models/question';
import type { CreateItem, CreateSubItem, GetOrCreateItem, MoveSubItems } from './actions';

const ROOT = `${CVN_ITEM_ROOT_URL}${API_VERSION_PATH.V1}/`;

const addressOf = ({ classId, objectUuid }: Pick<ISRL, 'classId' | 'objectUuid'>) =>
  `${ROOT}${classId}/${objectUuid}`;
const asItem = (reply: Reply<object>) => readReply(reply, (sent) => Item.fromApiData(sent));
/**
 * A list that was not given stays undefined, while an empty one is sent as an empty list.
 */
const texts = (isrls?: readonly AnyIsrl[]) => isrls?.map((isrl) => isrlUtils.toString(isrl));

/** The result is null when there is no such item and none was to be made. */
export const getOrCreateItem = async (wanted: GetOrCreateItem) => {
  const note = wanted.initialNoteData || {};
  // Only undefined and null are left out, so a `false` still reaches the service. An empty note
  // counts as not given: `{}` has no keys and yields undefined.
  const query = Object.entries({
    collaborating_agents: texts(wanted.collaboratingAgentIsrls),
    create_if_none: wanted.createIfNone,
    item_type: wanted.itemType || undefined,
    auto_add_default_agents: wanted.autoAddDefaultAgents,
    initial_note_data: Object.keys(note).length > 0 ? JSON.stringify(note) : undefined,
  }).filter(([, value]) => value !== undefined && value !== null);
  // A GET that may create something: with `createIfNone` the filtered query also goes along as
  // `wish`, so equal requests carry an equal text. A plain lookup has none.
  const reply = await _request<object>(ROOT, Object.fromEntries(query), {
    method: 'GET',
    wish: wanted.createIfNone ? JSON.stringify(query) : undefined,
  });
  // Only an explicit null means "no such item". A missing reply or a missing result is left to
  // `asItem`.
  return reply?.result === null ? { result: null, errors: reply.errors } : asItem(reply);
};

export const getItem = async (classId: number, objectUuid: string, params?: { only_primary: string }) =>
  asItem(
    await get(`${addressOf({ classId, objectUuid })}/item_structure`, {
      ...params,
      expand_fields: ['item_setting.tags'],
    }),
  );

export const createItem = async (item: CreateItem) =>
  asItem(
    await postOnce(ROOT, {
      include_fields: ['hash'],
      item_type: item.itemType,
      auto_add_default_agents: item.autoAddDefaultAgents,
      initial_collaborators: texts(item.initialCollaborators),
      initial_anonymity: item.initialAnonymity,
      tag_uuids: item.initialTags?.map(({ id }) => id),
      initial_note_data: item.initialNoteData,
      initial_questions: item.initialQuestions?.map((question) => Question.toJS(question)),
    }),
  );

/**
 * An empty destination text is sent as null. `publishEvent` is on unless the caller passes
 * `false`, which `??` lets through.
 */
export const moveSubItems = async (move: MoveSubItems) =>
  asItem(
    await postOnce(`${addressOf(move.itemIsrl)}/move`, {
      dest_item_isrl: isrlUtils.toString(move.destItemIsrl) || null,
      item_type: move.itemType,
      auto_add_default_agents: move.autoAddDefaultAgents,
      initial_title: move.initialTitle,
      initial_collaborators: texts(move.initialCollaborators),
      initial_anonymity: move.initialAnonymity,
      tag_uuids: move.initialTagIds,
      note_isrls: texts(move.initialNoteIsrls),
      question_isrls: texts(move.initialQuestionIsrls),
      chat_item_isrls: texts(move.initialChatItemIsrls),
      publish_event: move.publishEvent ?? true,
      options: {},
    }),
  );

export const createSubItem = async (child: CreateSubItem) =>
  asItem(
    await postOnce(`${addressOf(child.itemIsrl)}/`, {
      child_class_id: child.childClassId,
      child_object_id: child.childObjectId,
      initial_note_data: child.initialNoteData,
      return_only_new_item: child.returnOnlyNewItem,
      primary: child.primary,
    }),
  );

export const copyItem = async ({ itemIsrl }: { itemIsrl: ISRL }) =>
  asItem(await postOnce(`${addressOf(itemIsrl)}/copy`, {}));
