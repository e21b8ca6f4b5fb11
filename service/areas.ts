import { cases } from './areas/cases/area';
import { chats } from './areas/chats/area';
import { cme } from './areas/cme';
import { directory } from './areas/directory';
import { economy } from './areas/economy/routes';
import { feeds } from './areas/feeds/area';
import { inbox } from './areas/inbox';
import { insights } from './areas/insights/area';
import { links } from './areas/links';
import { market } from './areas/market/area';
import { media } from './areas/media';
import { offers } from './areas/offers';
import { packs } from './areas/packs';
import { pages } from './areas/pages';
import { preferences } from './areas/preferences';
import { preparedPages } from './areas/preparedPages';
import { recommendations } from './areas/recommendations';
import { search } from './areas/search';
import { signIn } from './areas/signIn';
import { tags } from './areas/tags';
import { users } from './areas/users';
import { versions } from './areas/versions';
import { editorPage } from './editorPage/area';
import { players } from './players/area';
import type { Area } from './router';

/** Each area of the service is one file; a later one may build on the state that an earlier one has seeded. */
export const areas: Area[] = [
  users,
  signIn,
  preferences,
  versions,
  media,
  tags,
  directory,
  economy,
  cases,
  insights,
  chats,
  market,
  offers,
  cme,
  packs,
  inbox,
  recommendations,
  feeds,
  links,
  search,
  pages,
  editorPage,
  preparedPages,
  players,
];
