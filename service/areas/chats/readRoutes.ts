/*
 * Serves a chat's head and its messages, a page at a time. The routes first let `caseOfChatFor`
 * settle whether the caller may read the chat, then `pageOf` picks items from the talk's maps and
 * passes them through `shownTo` for that reader. `pageOf` checks no rights itself, so whoever
 * calls it must have done so before.
 */
import { get } from '../../router';
import { type Fields, oneOf, readFields } from '../../shape';
import type { State } from '../../state';
import { caseOfChatFor } from '../cases/rights';
import type { User } from '../users';
import { talkOf } from './records';
import { chatShownTo, shownTo } from './shown';

export const CHAT = '/api/v2/{uuid}';

const PAGE = {
  limit: 'number?',
  offset: 'count?',
  order_by_list: 'texts?',
  reverse: 'boolean?',
  filters: 'record?',
} as const;
const FILTERS = { updated_after: 'time?', chat_item_ids: 'numbers?' } as const;
const PAGE_SIZE = 100;

/** A negative limit gives all that are left. */
function pageOf(state: State, chatUuid: string, reader: User, query: Fields<typeof PAGE>) {
  const { limit = PAGE_SIZE, offset = 0, order_by_list: [order = 'created_at'] = [], reverse } = query;
  oneOf(['created_at', 'updated_at'], order, 'order of messages');
  const { updated_after = '', chat_item_ids } = readFields(FILTERS, query.filters ?? {}, 'field "filters"');
  // Without a list there is no restriction, but an empty list makes an empty set, which lets no
  // item through.
  const ids = chat_item_ids && new Set(chat_item_ids);

  const { items, changes } = talkOf(state, chatUuid);
  // Neither order is sorted here: both rest on the insertion order of the maps, and `noteChange`
  // moves a changed item to the end of `changes`. The spread makes a copy, so reversing it later
  // leaves the talk alone.
  const wanted = [...(order === 'updated_at' ? changes.keys() : items.values())].filter(
    (item) => (changes.get(item) ?? '') >= updated_after && (!ids || ids.has(item.id)),
  );
  // Reversing comes before slicing, so offsets count from the newest then. Offset 20 with limit 50
  // gives places 20 to 69.
  return (reverse ? wanted.reverse() : wanted)
    .slice(offset, limit < 0 ? undefined : offset + limit)
    .map((item) => shownTo(state, item, reader));
}

/**
 * In `/initialize` the chat is built before the page, and so the rights check there runs first.
 */
export const readRoutes = [
  get(CHAT, { query: { include_fields: 'text?', expand_fields: 'text?' } }, ({ state, me, params }) => ({
    chat: chatShownTo(state, caseOfChatFor(state, me, params.uuid), me),
  })),
  get(
    `${CHAT}/initialize`,
    { query: { ...PAGE, chat_item_expand_fields: 'texts?' } },
    ({ state, me, params, query }) => ({
      chat: chatShownTo(state, caseOfChatFor(state, me, params.uuid), me),
      chat_items: pageOf(state, params.uuid, me, query),
    }),
  ),
  get(
    `${CHAT}/messages`,
    { query: { ...PAGE, expand_fields: 'texts?', include_fields: 'texts?' } },
    ({ state, me, params, query }) =>
      pageOf(state, caseOfChatFor(state, me, params.uuid).chat_uuid, me, query),
  ),
];
