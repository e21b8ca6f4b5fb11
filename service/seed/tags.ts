/*
 * Makes the tags of the service: five features with fixed ids, then one tag for each specialty
 * under the same id and parent. A specialty id can therefore be used directly as a tag id, as
 * cases.ts does.
 */
import { SPECIALTIES } from './specialties';
import { TAG_CME, TAG_INSIGHT, TAG_PARTNER, TAG_TRAINING, TAG_VLM } from './tagIds';

export interface Tag {
  id: string;
  name: string;
  /** A specialty, a feature of the app, or anybody's own word. */
  type: 'SP' | 'FT' | 'UN';
  parent_id: string | null;
  icon: string | null;
  hide_by_default: boolean;
  spotlight: boolean;
}

const make = (type: Tag['type'], id: string, name: string, parent_id: string | null = null): Tag => ({
  id,
  name,
  type,
  parent_id,
  icon: null,
  hide_by_default: false,
  spotlight: false,
});

/**
 * Returns new objects at each call.
 */
export const seedTags = (): Tag[] => [
  make('FT', TAG_TRAINING, 'Training case'),
  make('FT', TAG_INSIGHT, 'Insight case'),
  make('FT', TAG_CME, 'CME'),
  make('FT', TAG_VLM, 'Velmora Report'),
  make('FT', TAG_PARTNER, 'Zenlo study'),
  ...SPECIALTIES.map(({ id, text, parent_id }) => make('SP', id, text, parent_id)),
];
