/*
 * Builds links to cases and resolves them again. A case is named in a link by its hash; the url
 * route can add parameters and a join token, and on request stores the whole link under a short
 * code. That code lives only in state.shortLinks, where the open route at the end looks it up and
 * redirects. Seeding replaces the map, which ends all codes given out before.
 */
import { randomUUID } from 'node:crypto';
import { HERE, SHORT_LINKS } from '../origin';
import { found } from '../refusal';
import { type Area, get, Redirect } from '../router';
import type { JsonRecord } from '../shape';
import type { State } from '../state';
import { makeJoinToken } from './cases/invitations';
import type { Case } from './cases/records';
import { caseFor } from './cases/rights';

declare module '../state' {
  interface State {
    /** Short code → the whole link. */
    shortLinks: Map<string, string>;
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

const caseOfHash = (state: State, hash: string): Case => found(state.casesByHash.get(hash), 'Case');

/**
 * URLSearchParams is given pairs of texts, so each value is written out as text: { page: 2 }
 * becomes [['page', '2']]. Without params the list is empty.
 */
const asTexts = (params: JsonRecord | undefined) =>
  Object.entries(params ?? {}).map(([name, value]): [string, string] => [name, `${value}`]);

export const links: Area = {
  seed(state) {
    state.shortLinks = new Map();
  },
  routes: [
    // Says only where the link leads: whether its reader may come in is decided at the case's door.
    get('/i/{hash}.json', {}, ({ state, params }) => instructionFor(caseOfHash(state, params.hash))),
    get(
      '/kvou/api/v1/url',
      {
        query: { hash: 'text?', isrl: 'text?', expiring: 'boolean?', shorten: 'boolean?', params: 'record?' },
      },
      ({ state, me, query }) => {
        const isrl = query.isrl ?? caseOfHash(state, query.hash ?? '').isrl;
        // A case found by its hash passes through caseFor as well, so knowing a hash is not enough
        // to get a link or a token here.
        const item = caseFor(state, me, isrl);
        const params = new URLSearchParams(asTexts(query.params));
        const token = query.expiring && makeJoinToken(state, item, me);
        // set replaces an `et` that came in the caller's params, so the link carries one token at
        // most, the one made here.
        if (token) params.set('et', token);
        // The question mark is left out when there are no parameters, so a plain link ends in the
        // hash.
        const link = `${HERE}/o/${item.hash}${params.size > 0 ? `?${params}` : ''}`;
        if (!query.shorten) return link;
        // An 's' and the first seven hex digits of a random uuid, eight characters in all. Asking
        // again for the same link gives another code, and the earlier one keeps working.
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
