import { HERE } from '../origin';
import { TAG_PARTNER } from './tagIds';

export interface PackFacts {
  /** Of a specialty, a feature, an institution, or anybody's own. */
  type: 'S' | 'F' | 'I' | 'C';
  desc: string;
  categories: string[];
  id?: string;
  /** The feature tag that all its cases carry. */
  tagId?: string;
  post_solve_url?: string;
  /** The picture in its shield. */
  media_url?: string;
}

export const FEATURED = 'Featured';
export const PARTNER_SURVEY = '/partner/survey';

const emblem = (name: string) => `${HERE}/media/img/pack-${name}_original.png`;

/** By their titles. A pack exists from the first case on that names it; one that is not here is a custom pack. */
export const PACK_FACTS: Record<string, PackFacts> = {
  'Patterns worth knowing': {
    type: 'S',
    desc: 'Illness scripts that are easy to miss the first time, and hard to forget afterwards.',
    categories: [FEATURED, 'Internal medicine'],
    media_url: emblem('patterns'),
  },
  'The first hour': {
    type: 'S',
    desc: 'Presentations in which the diagnosis cannot wait for the morning round.',
    categories: [FEATURED, 'Emergency medicine'],
    media_url: emblem('first-hour'),
  },
  // The app knows this pack and its tag by their ids.
  'Zenlo study': {
    type: 'F',
    desc: 'Each case is followed by a short survey of our research partner.',
    categories: ['Research'],
    media_url: emblem('study'),
    id: '40a6369f-64d5-48be-b90b-519ccc69cc1d',
    tagId: TAG_PARTNER,
    post_solve_url: `${HERE}${PARTNER_SURVEY}`,
  },
};
