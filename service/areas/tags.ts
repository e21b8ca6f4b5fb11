/*
 * Serves the tags, specialties and institutions that can be searched. Tags live in the state under
 * their plain ids, and lookups go through `tagOf`, so either spelling of an id finds the same
 * record; the other two come from fixed lists. The searches share `matches`, and the fixed lists
 * are answered in pages.
 */
import { comparable } from '@/base/comparable';
import { found, Refusal } from '../refusal';
import { type Area, get, PAGE, pageOf, post, V2, V3 } from '../router';
import { fixedUuid } from '../seed/ids';
import { INSTITUTIONS, NOT_LISTED } from '../seed/institutions';
import { SPECIALTIES } from '../seed/specialties';
import { seedTags, type Tag } from '../seed/tags';
import type { State } from '../state';

declare module '../state' {
  interface State {
    /** By their ids without dashes. */
    tags: Map<string, Tag>;
  }
}

// Tag ids travel with and without dashes.
export const plainId = (id: string): string => id.replaceAll('-', '').toLowerCase();

export const tagOf = (state: State, id: string) => state.tags.get(plainId(id));

/**
 * The set is built from the stored ids, not from those sent, so a tag named once with dashes and
 * once without counts once.
 */
export const readTagIds = (state: State, ids: string[]): string[] => [
  ...new Set(ids.map((id) => found(tagOf(state, id), 'Tag').id)),
];

/** Whether a search for `query` finds the text. */
export const matches = (text: string, query = '') => comparable(text).includes(comparable(query).trim());

export const tags: Area = {
  seed(state) {
    state.tags = new Map(seedTags().map((tag) => [plainId(tag.id), tag]));
  },
  routes: [
    get(`${V3}/tags`, { query: { q: 'text?', ids: 'texts?' } }, ({ state, query }) => {
      // Ids that no tag has drop out, because `flatMap` flattens the empty array away. An empty
      // `ids` finds nothing; only a call without it searches all tags.
      const named = query.ids?.flatMap((id) => tagOf(state, id) ?? []) ?? [...state.tags.values()];
      return named.filter(({ name }) => matches(name, query.q)).slice(0, 50);
    }),
    post(`${V3}/tags`, { body: { client_generated_uuid: 'text', name: 'text' } }, ({ state, body }) => {
      const name = body.name.trim();
      if (!name) throw new Refusal('Nothing entered', 'Please enter a name.');
      // Names are compared in their `comparable` form, so a name that differs only in what this
      // evens out gets the existing tag back instead of a second one.
      const known = [...state.tags.values()].find((tag) => comparable(tag.name) === comparable(name));
      const tag: Tag = known ?? {
        id: fixedUuid(`tag ${comparable(name)}`),
        name,
        type: 'UN',
        parent_id: null,
        icon: null,
        hide_by_default: false,
        spotlight: false,
      };
      state.tags.set(plainId(tag.id), tag);
      return { ...tag, client_generated_uuid: body.client_generated_uuid };
    }),
    // The chosen ones open what lies under them; without the medicine tag the topics for everybody show.
    get(`${V3}/specialties.json`, { query: { ...PAGE, query: 'text?', selected: 'texts?' } }, ({ query }) => {
      const selected = new Set((query.selected ?? []).map(plainId));
      // Taken by its position, so the medicine tag has to stay first in `SPECIALTIES`.
      const medicine = SPECIALTIES[0];
      const isTopLevel = !medicine || !selected.has(plainId(medicine.id));
      const offered = SPECIALTIES.filter(
        ({ parent_id, text }) =>
          (parent_id === null ? isTopLevel : selected.has(plainId(parent_id))) && matches(text, query.query),
      );
      return pageOf(offered, query);
    }),
    get(`${V2}/search/associations/`, { query: { ...PAGE, q: 'text?' } }, ({ query }) =>
      pageOf(
        [
          ...INSTITUTIONS.filter(
            ({ name, abbreviation }) => matches(name, query.q) || matches(abbreviation, query.q),
          ),
          NOT_LISTED,
        ],
        query,
      ),
    ),
  ],
};
