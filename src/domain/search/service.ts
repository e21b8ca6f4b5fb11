/*
 * Sends the search requests and turns their replies into models. The searches in searchApi take
 * the payload of an action, share the same paging parameters and give readReply a mapper for the
 * sets of hits. Those in ontologySearchApi take plain arguments and clean the query text first.
 * Reports of what the user picked return no hits.
 */
import { get, post, put, readReply } from '@/base/http';
import { API_VERSION_PATH, apiUrlSearch } from '@/base/settings';
import type { Incoming } from '@/models/incoming';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import { RidadSemantic } from '@/models/semantic';
import type { ItemSearch, Query, TermSearch, UserSearch } from './actions';
import { SEARCH_BASE_API_URL_V2, SEARCH_ONTOLOGY_API_URL_V2 } from './ontology';
import { AlgoliaItemResult, AlgoliaUserResult, UserSearchType } from './results';

const SEARCH_USER_API_URL = `${SEARCH_BASE_API_URL_V2}/user/`;
const SEARCH_ITEM_API_URL = `${SEARCH_BASE_API_URL_V2}/item/`;
const SELECT_ITEM_API_URL = `${SEARCH_ITEM_API_URL}increase_count/`;

/**
 * Applies to terms alone; the item and user searches send no limit unless the caller sets one.
 */
const TERMS_AT_A_TIME = 5;

/**
 * Renames the query to q and leaves out an offset or limit of 0, as if it had not been given. For
 * example, { query: 'go', offset: 0, limit: 5 } asks for q 'go' and limit 5.
 */
const ask = ({ query, offset, limit }: Query) => ({
  q: query,
  offset: offset || undefined,
  limit: limit || undefined,
});

export const searchApi = {
  // The caller chooses the model of the result, so the same request can feed different kinds of
  // terms.
  search: async ({ query, offset, limit = TERMS_AT_A_TIME, injectQuery, ResultModel }: TermSearch) =>
    readReply(
      await get<Incoming[]>(SEARCH_ONTOLOGY_API_URL_V2, {
        ...ask({ query, offset, limit }),
        inject_query: injectQuery,
      }),
      (sets) => ResultModel.fromApiDataList(sets),
    ),

  // The filters and index filters go out as the caller gave them, and the answer is one result set
  // per index.
  searchItem: async (search: ItemSearch) =>
    readReply(
      await get<Incoming[]>(SEARCH_ITEM_API_URL, {
        ...ask(search),
        include_members: false,
        filters: search.filters,
        index_filters: search.indexFilters,
      }),
      (sets) => AlgoliaItemResult.fromApiDataList(sets),
    ),

  // Looks among all kinds of users unless a type is given. A false isCvnUser is left out, so it
  // does not ask for the opposite.
  searchUser: async (search: UserSearch) =>
    readReply(
      await get<Incoming[]>(SEARCH_USER_API_URL, {
        ...ask(search),
        search_type: search.userSearchType ?? UserSearchType.ALL,
        filters: search.filters,
        is_cvn_user: search.isCvnUser || undefined,
      }),
      (sets) => AlgoliaUserResult.fromApiDataList(sets),
    ),

  logSelectedItem: ({ itemIsrl }: { itemIsrl: AnyIsrl }) =>
    put(SELECT_ITEM_API_URL, { item_isrl: isrlUtils.toString(itemIsrl) }),
};

const plain = (query: string) => query.replace('&nbsp;', ' ');

/** The older search of concepts, and that of any address which a question names. */
export const ontologySearchApi = {
  async ontologySearch(query: string, filters: readonly string[], sessionId?: string, size = 20) {
    const reply = await post<Incoming[]>(`${apiUrlSearch}${API_VERSION_PATH.V1}/search/ontology/ridad.json`, {
      query: plain(query),
      filters,
      session_id: sessionId,
      size,
      inject_query: true,
    });
    // A reply without a result counts as an empty list.
    const hits = RidadSemantic.fromSearchResponseList(reply?.result ?? []);
    // Keeps the first hit of each name and the order of the rest: of the names A, B, A, the third
    // is dropped, because A is first found at place 0.
    return hits.filter((hit, place) => hits.findIndex(({ name }) => name === hit.name) === place);
  },

  // The caller supplies both the address and the mapper, so the shape of the result is the
  // mapper's to decide.
  generalSearch: async <Result>(
    query: string,
    url: string,
    mapper: (sent: Incoming[]) => Result,
    limit = 20,
    offset = 0,
  ) => readReply(await get<Incoming[]>(url, { query: plain(query), limit, offset }), mapper),

  // Nobody waits for this report, and the empty catch keeps its failure from surfacing as an
  // unhandled rejection.
  logSearchResult: (url: string) => void post(url, {}).catch(() => {}),
};
