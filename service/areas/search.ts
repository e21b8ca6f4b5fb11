import { randomUUID } from 'node:crypto';
import { type Area, get, PAGE, pageOf, post, put } from '../router';
import { TERMS } from '../seed/terms';
import type { Fields } from '../shape';
import { textOf } from './cases/notes';
import { caseFor, maySee, membershipOf } from './cases/rights';
import { matches, plainId } from './tags';

declare module '../state' {
  interface State {
    /** Case uuid → how often it was chosen in a search. */
    chosenCounts: Map<string, number>;
  }
}

/** One page of hits, in the form of the result sets that the search service gives. */
function resultSet(query: string, hits: object[], part: Fields<typeof PAGE>) {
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

/** The terms that fit; with `inject`, what was typed comes first when no term is called so. */
function findTerms(query: string, inject: boolean | undefined) {
  const hits = TERMS.filter(({ name }) => matches(name, query));
  const isKnown = hits.some(({ name }) => name.toLowerCase() === query.trim().toLowerCase());
  return inject && query.trim() && !isKnown ? [{ id: null, name: query.trim() }, ...hits] : hits;
}

const SEARCH = '/api/v2';

export const search: Area = {
  seed(state) {
    state.chosenCounts = new Map();
  },
  routes: [
    get(`${SEARCH}/ontology/`, { query: { ...PAGE, q: 'text?', inject_query: 'boolean?' } }, ({ query }) => {
      const hits = findTerms(query.q ?? '', query.inject_query).map(({ id, name }) => ({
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
        const visible = [...state.cases.values()]
          .filter((item) => maySee(item, me) && matches(`${item.note.title} ${textOf(item.note)}`, q))
          .sort((a, b) => (state.chosenCounts.get(b.uuid) ?? 0) - (state.chosenCounts.get(a.uuid) ?? 0));
        const indexes = {
          items_full: visible.filter((item) => membershipOf(item, me)),
          items_limited: visible.filter((item) => !membershipOf(item, me)),
        };
        return Object.entries(indexes)
          .filter(([index]) => isAsked(index))
          .map(([index, items]) => {
            const hits = items.map((item) => {
              const names = item.tag_ids.flatMap((id) => state.tags.find((tag) => tag.id === id)?.name ?? []);
              return {
                id: item.uuid,
                isrl: item.isrl,
                created_by_isrl: state.users.get(item.creator_id)?.isrl ?? null,
                item_type: item.item_type,
                item_status: item.status,
                tag_uuids: item.tag_ids.map(plainId),
                tag_names: names,
                title: item.note.title,
                body_text: textOf(item.note),
                num_members: item.members.length,
                num_collaborators: item.members.length - 1,
                observations: [],
                collaborators: [],
                published_at: item.created_at,
                updated_at: item.updated_at,
              };
            });
            return { ...resultSet(q, hits, query), index };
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
