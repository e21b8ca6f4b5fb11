import { randomUUID } from 'node:crypto';
import { comparable } from '@/base/comparable';
import { type Area, get, PAGE, pageOf, post, put } from '../router';
import { TERMS } from '../seed/terms';
import { type Fields, type JsonRecord, oneOf, readFields } from '../shape';
import { caseFor } from './cases/rights';
import { findHits } from './itemHits';
import { matches } from './tags';

/** One page of hits, in the form of the result sets that the search service gives. */
function resultSet<Hit>(query: string, hits: Hit[], part: Fields<typeof PAGE>) {
  const [limit, offset] = [part.limit || 20, part.offset ?? 0];
  return {
    hits: pageOf(hits, { limit, offset }),
    page: Math.floor(offset / limit),
    nbHits: hits.length,
    nbPages: Math.ceil(hits.length / limit),
    hitsPerPage: limit,
    processingTimeMS: 1,
    query,
    params: '',
  };
}

export const wordsOf = (text: string) =>
  comparable(text)
    .replace(/'s\b/g, '')
    .split(/[^\p{L}\d]+/u)
    .filter(Boolean);

/** British spellings and a closing "s" make no difference: "haemorrhage", "Crohns". */
const stemsOf = (text: string) => wordsOf(text).map((word) => word.replace(/[ao](?=e)|(?<=\w{4})s$/g, ''));

/** How well a name fits: it is what was typed, begins with it, or has a word for each word typed. */
function fitOf(name: string[], typed: string[]) {
  if (name.join('') === typed.join('')) return 3;
  if (name.join(' ').startsWith(typed.join(' '))) return 2;
  return typed.every((part) => name.some((word) => word.startsWith(part))) ? 1 : 0;
}

const NAMED_TERMS = TERMS.map((term) => ({ term, names: [term.name, ...term.aliases].map(stemsOf) }));

/** The terms that fit, the best first; with `inject`, what was typed is offered when none does. */
function findTerms(query: string, inject?: boolean, onlyDiagnoses?: boolean) {
  const typed = stemsOf(query);
  if (typed.length === 0) return [];
  const hits = NAMED_TERMS.map(({ term, names }) => ({
    term,
    // A term's own name counts a little more than its other names.
    fit: Math.max(...names.map((name, place) => fitOf(name, typed) - (place > 0 ? 0.5 : 0))),
  }))
    .filter(({ term, fit }) => fit > 0 && (!onlyDiagnoses || term.kind === 'diagnosis'))
    .sort((a, b) => b.fit - a.fit)
    .map(({ term }) => term);
  return inject && hits.length === 0 ? [{ id: null, name: query.trim() }] : hits;
}

/** The one filter of the older search that narrows it. */
const ONLY_DIAGNOSES = '5a353bd3-b41c-5e18-a088-c40fe13d0cfe';

/** No screen filters items or users, so no filter of them is known. */
const refuseFilters = (filters: JsonRecord = {}) => readFields({}, filters, 'filter');

const SEARCH = '/api/v2';

export const search: Area = {
  seed(state) {
    state.chosenCounts = new Map();
  },
  routes: [
    get(`${SEARCH}/ontology/`, { query: { ...PAGE, q: 'text?', inject_query: 'boolean?' } }, ({ query }) => {
      const hits = findTerms(query.q ?? '', query.inject_query).map(({ id, name }) => ({
        id,
        concept_id: id,
        name,
        text: name,
      }));
      return [resultSet(query.q ?? '', hits, query)];
    }),
    get(
      `${SEARCH}/item/`,
      {
        query: {
          ...PAGE,
          q: 'text?',
          include_members: 'boolean?',
          filters: 'record?',
          index_filters: 'texts?',
        },
      },
      ({ state, me, query }) => {
        refuseFilters(query.filters);
        const { q = '', index_filters: wanted = [] } = query;
        const allowed = wanted.filter((name) => !name.startsWith('¬'));
        const isAsked = (index: string) =>
          !wanted.includes(`¬${index}`) && (allowed.length === 0 || allowed.includes(index));
        return Object.entries(findHits(state, me, q))
          .filter(([index]) => isAsked(index))
          .map(([index, hits]) => {
            const set = resultSet(q, hits, query);
            return { ...set, index, hits: set.hits.map((write) => write()) };
          });
      },
    ),
    put(`${SEARCH}/item/increase_count/`, { body: { item_isrl: 'text' } }, ({ state, me, body }) => {
      const { uuid } = caseFor(state, me, body.item_isrl);
      state.chosenCounts.set(uuid, (state.chosenCounts.get(uuid) ?? 0) + 1);
      return true;
    }),
    get(
      `${SEARCH}/user/`,
      { query: { ...PAGE, q: 'text?', search_type: 'text?', filters: 'record?', is_cvn_user: 'boolean?' } },
      ({ state, query }) => {
        refuseFilters(query.filters);
        oneOf(['A', 'U'], query.search_type ?? 'A', 'kind of search for users');
        const hits = [...state.users.values()]
          .filter(({ full_name, date_joined }) => date_joined && matches(full_name, query.q ?? ''))
          .map((user) => ({
            id: user.id,
            isrl: user.isrl,
            name: user.full_name,
            full_name: user.full_name,
            description: user.about,
            institution: user.current_affiliation?.association.name ?? '',
            // Others' addresses and numbers are theirs to give.
            emails: '',
            phone_numbers: '',
          }));
        return [resultSet(query.q ?? '', hits, query)];
      },
    ),
    post(
      '/api/v1/search/ontology/ridad.json',
      {
        body: {
          query: 'text',
          filters: 'texts?',
          session_id: 'text?',
          size: 'count?',
          inject_query: 'boolean?',
        },
      },
      ({ body }) =>
        findTerms(body.query, body.inject_query, body.filters?.includes(ONLY_DIAGNOSES))
          .slice(0, body.size ?? 20)
          .map(({ id, name }, rank) => ({
            rank,
            score: 1 / (rank + 1),
            result_uuid: randomUUID(),
            preview: { name },
            content: { semantic_content: { uuid: id, description_data: { text: name } } },
          })),
    ),
  ],
};
