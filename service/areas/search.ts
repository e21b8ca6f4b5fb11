import { randomUUID } from 'node:crypto';
import { type Area, get, PAGE, pageOf, post, put } from '../router';
import { TERMS } from '../seed/terms';
import type { Fields } from '../shape';
import { caseFor } from './cases/rights';
import { findHits } from './itemHits';
import { matches } from './tags';

/** One page of hits, in the form of the result sets that the search service gives. */
function resultSet<Hit>(query: string, hits: Hit[], part: Fields<typeof PAGE>) {
  const { limit = 20, offset = 0 } = part;
  return {
    hits: pageOf(hits, part),
    page: Math.floor(offset / limit),
    nbHits: hits.length,
    nbPages: Math.ceil(hits.length / limit),
    hitsPerPage: limit,
    processingTimeMS: 1,
    query,
    params: '',
  };
}

const wordsOf = (text: string) =>
  text
    .normalize('NFD')
    .toLowerCase()
    .replace(/\p{M}|'s\b/gu, '')
    .split(/[^\p{L}\d]+/u)
    .filter(Boolean);

/** How well a name fits: it is what was typed, begins with it, or has a word for each word typed. */
function fitOf(name: string[], typed: string[]) {
  const [whole, wanted] = [name.join(' '), typed.join(' ')];
  if (whole === wanted) return 3;
  if (whole.startsWith(wanted)) return 2;
  return typed.every((part) => name.some((word) => word.startsWith(part))) ? 1 : 0;
}

const NAMED_TERMS = TERMS.map((term) => ({ term, names: [term.name, ...term.aliases].map(wordsOf) }));

/** The terms that fit, the best first; with `inject`, what was typed is offered when none does. */
function findTerms(query: string, inject: boolean | undefined) {
  const typed = wordsOf(query);
  if (typed.length === 0) return [];
  const hits = NAMED_TERMS.map(({ term, names }) => ({
    term,
    // A term's own name counts a little more than its other names.
    fit: Math.max(...names.map((name, place) => fitOf(name, typed) - (place > 0 ? 0.5 : 0))),
  }))
    .filter(({ fit }) => fit > 0)
    .sort((a, b) => b.fit - a.fit)
    .map(({ term }) => term);
  return inject && hits.length === 0 ? [{ id: null, name: query.trim() }] : hits;
}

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
          filters: 'any?',
          session_id: 'text?',
          size: 'count?',
          inject_query: 'boolean?',
        },
      },
      ({ body }) =>
        findTerms(body.query, body.inject_query)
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
