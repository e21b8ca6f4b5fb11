import { randomUUID } from 'node:crypto';
import { isrlText } from '../isrl';
import { HERE, SHORT_LINKS } from '../origin';
import { found } from '../refusal';
import { type Area, get, Redirect } from '../router';
import type { Case } from '../seed/cases';
import type { JsonRecord } from '../shape';
import type { State } from '../state';
import { caseFor } from './cases';

declare module '../state' {
  interface State {
    /** Short code → the whole link. */
    shortLinks: Map<string, string>;
    /** Tokens in links that let somebody join a case who is no member, and their cases. */
    joinTokens: Map<string, string>;
  }
}

/** Takes its reader to a case, from a link, a push or a list. */
export const instructionFor = (item: Case) => ({
  instruction_type: 'SHOW_CASE_DEFAULT_PAGE',
  top_level_item_id: item.uuid,
  item_isrl: item.isrl,
  item_isrl_str: item.isrl,
  impact: null,
  version: 1,
  data: { item_hash: item.hash, short_code: item.hash, top_level_item_id: item.uuid, item_isrl: item.isrl },
});

const caseOfHash = (state: State, hash: string): Case =>
  found(
    [...state.cases.values()].find((item) => item.hash === hash),
    'Case',
  );

const asTexts = (params: JsonRecord | undefined) =>
  Object.entries(params ?? {}).map(([name, value]): [string, string] => [name, `${value}`]);

export const links: Area = {
  seed(state) {
    state.shortLinks = new Map();
    state.joinTokens = new Map();
  },
  routes: [
    get('/i/{hash}.json', {}, ({ state, me, params }) => {
      const item = caseOfHash(state, params.hash);
      return instructionFor(caseFor(state, me, item.isrl));
    }),
    get(
      '/kvou/api/v1/url',
      {
        query: { hash: 'text?', isrl: 'text?', expiring: 'boolean?', shorten: 'boolean?', params: 'record?' },
      },
      ({ state, me, query }) => {
        const isrl = query.isrl ?? isrlText('case', caseOfHash(state, query.hash ?? '').uuid);
        const item = caseFor(state, me, isrl);
        const params = new URLSearchParams(asTexts(query.params));
        if (query.expiring) {
          const token = randomUUID();
          state.joinTokens.set(token, item.uuid);
          params.set('et', token);
        }
        const link = `${HERE}/o/${item.hash}${params.size > 0 ? `?${params}` : ''}`;
        if (!query.shorten) return link;
        const code = `s${randomUUID().slice(0, 7)}`;
        state.shortLinks.set(code, link);
        return `${SHORT_LINKS}/${code}`;
      },
    ),
    get(
      '/kvou/api/v1/isrl/',
      { query: { isrl: 'text', get_short: 'boolean?' } },
      ({ state, me, query }) => caseFor(state, me, query.isrl).hash,
    ),
    get(
      '/{short}',
      { open: true },
      ({ state, params }) => new Redirect(found(state.shortLinks.get(params.short), 'Link')),
    ),
  ],
};
