import { Refusal } from '../refusal';
import { type Area, get, PAGE, pageOf, post, V2, V3 } from '../router';
import { fixedUuid } from '../seed/ids';
import { INSTITUTIONS } from '../seed/institutions';
import { SPECIALTIES } from '../seed/specialties';
import { seedTags, type Tag } from '../seed/tags';

declare module '../state' {
  interface State {
    tags: Tag[];
  }
}

// Tag ids travel with and without dashes.
export const plainId = (id: string): string => id.replaceAll('-', '').toLowerCase();

/** Whether a search for `query` finds the text. */
export const matches = (text: string, query = '') => text.toLowerCase().includes(query.trim().toLowerCase());

export const tags: Area = {
  seed(state) {
    state.tags = seedTags();
  },
  routes: [
    get(`${V3}/tags`, { query: { q: 'text?', ids: 'texts?' } }, ({ state, query }) => {
      const ids = query.ids?.map(plainId);
      return state.tags
        .filter((tag) => (ids ? ids.includes(plainId(tag.id)) : matches(tag.name, query.q)))
        .slice(0, 50);
    }),
    post(`${V3}/tags`, { body: { client_generated_uuid: 'text', name: 'text' } }, ({ state, body }) => {
      const name = body.name.trim();
      if (!name) throw new Refusal('Nothing entered', 'Please enter a name.');
      const known = state.tags.find((tag) => tag.name.toLowerCase() === name.toLowerCase());
      const tag: Tag = known ?? {
        id: fixedUuid(`tag ${name.toLowerCase()}`),
        name,
        type: 'UN',
        parent_id: null,
        icon: null,
        hide_by_default: false,
        spotlight: false,
      };
      if (!known) state.tags.push(tag);
      return { ...tag, client_generated_uuid: body.client_generated_uuid };
    }),
    // The chosen ones open what lies under them; without the medicine tag the topics for everybody show.
    get(`${V3}/specialties.json`, { query: { ...PAGE, query: 'text?', selected: 'texts?' } }, ({ query }) => {
      const selected = new Set((query.selected ?? []).map(plainId));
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
        INSTITUTIONS.filter(
          ({ name, abbreviation }) => matches(name, query.q) || matches(abbreviation, query.q),
        ),
        query,
      ),
    ),
  ],
};
