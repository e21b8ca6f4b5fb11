/*
 * Describes the pages of hits that the searches for terms, items and people return, and builds
 * models from the raw data. Each result model hands its hits to the matching hit model, which
 * converts nested values such as dates and fills in defaults. The three result models share one
 * set of paging defaults, so they differ in their hits and, for items, in the index they name.
 */
import { DateTime } from '@/base/dateTime';
import { type Code, ITEM_STATUS_ENUM, ITEM_TYPE_ENUM } from '@/base/enums';
import type { Agent } from '@/models/agent';
import { createAgentsFromJsDataList } from '@/models/agentFactory';
import { BaseModel } from '@/models/baseModel';
import { EntityNameBase, type IEntityName } from '@/models/entityName';
import { type ISRL, isrlUtils } from '@/models/isrl';

/** One page of the hits of one index. */
export interface ResultSet<Hit> {
  modelName?: string;
  hits: Hit[];
  page: number;
  nbHits: number;
  nbPages: number;
  hitsPerPage: number;
  processingTimeMS: number;
  query: string;
  params: string;
}

/**
 * Spread into the defaults of all three result models. A paging field added to ResultSet needs its
 * default here, or each model would have to supply its own.
 */
const AlgoliaSearchResultFields = {
  page: 0,
  nbHits: 0,
  nbPages: 0,
  hitsPerPage: 0,
  processingTimeMS: 0,
  query: '',
  params: '',
};

// Terms

export interface EntityHit extends IEntityName {
  _highlightResult: object;
}
/**
 * The constant and the interface share a name on purpose: the interface types a hit, and the
 * constant builds one.
 */
const EntityHit = EntityNameBase<EntityHit>({}, { _highlightResult: {} }, 'EntityHit');

export type AlgoliaEntityResult = ResultSet<EntityHit>;
export const AlgoliaEntityResult = BaseModel<AlgoliaEntityResult>(
  { hits: EntityHit.fromJSList },
  { ...AlgoliaSearchResultFields, hits: [] },
  'AlgoliaEntityResult',
);

// Cases and chats

export const AlgoliaItemResultIndex = {
  ITEMS_FULL: 'items_full',
  ITEMS_LIMITED: 'items_limited',
  CHATS: 'chats',
  CHATS_OPEN: 'chats_open',
  PACKS: 'packs',
} as const;
export type AlgoliaItemResultIndex = Code<typeof AlgoliaItemResultIndex>;

export interface ItemHit {
  modelName?: string;
  id?: string | number;
  isrl?: ISRL | null;
  createdByIsrl?: ISRL | null;
  itemType: ITEM_TYPE_ENUM;
  itemStatus: ITEM_STATUS_ENUM;
  tagUuids: string[];
  tagNames: string[];
  title: string;
  bodyText: string;
  numCollaborators: number;
  numMembers: number;
  observations: unknown[];
  collaborators?: Agent[];
  updatedAt?: DateTime | null;
  publishedAt?: DateTime | null;
  _highlightResult: object;
}

/**
 * Spreads the model into a plain object so that the date helper can sit beside its builders. A hit
 * that lacks a type or a status counts as a teaching case in draft.
 */
export const ItemHit = {
  ...BaseModel<ItemHit>(
    {
      isrl: isrlUtils.fromAny,
      createdByIsrl: isrlUtils.fromAny,
      collaborators: createAgentsFromJsDataList,
      updatedAt: DateTime.fromAny,
      publishedAt: DateTime.fromAny,
    },
    {
      itemType: ITEM_TYPE_ENUM.TEACHING_CASE,
      itemStatus: ITEM_STATUS_ENUM.DRAFT,
      tagUuids: [],
      tagNames: [],
      title: '',
      bodyText: '',
      numCollaborators: 0,
      numMembers: 0,
      observations: [],
      collaborators: [],
      _highlightResult: {},
    },
    'ItemHit',
  ),
  // The publication date wins even over a later update. The update date serves hits without one,
  // and a hit with neither gives null or undefined.
  date: (hit: ItemHit) => hit.publishedAt || hit.updatedAt,
};

export interface AlgoliaItemResult extends ResultSet<ItemHit> {
  /**
   * Names the index that the page of hits came from, and is null when the data names none.
   */
  index: AlgoliaItemResultIndex | null;
}
export const AlgoliaItemResult = BaseModel<AlgoliaItemResult>(
  { hits: ItemHit.fromJSList },
  { ...AlgoliaSearchResultFields, hits: [], index: null },
  'AlgoliaItemResult',
);

// People

export const UserSearchType = { ALL: 'A', CONTACTS: 'C', GROUPS: 'G', USERS: 'U', SYSTEM: 'S' } as const;
/**
 * These letters travel to the service as search_type, so changing a value changes the request.
 */
export type UserSearchType = Code<typeof UserSearchType>;

export interface UserHit {
  modelName?: string;
  id?: number;
  isrl?: ISRL | null;
  clientGeneratedUuid: string;
  name: string;
  fullName: string;
  description: string;
  institution: string;
  emails: { email: string }[];
  phoneNumbers: string[];
}

/**
 * Missing text gives a list with one empty string, not an empty list, because that is how split
 * treats empty text. A list of strings passes through too, since String joins it with commas
 * first.
 */
const splitAtCommas = (text: unknown) => String(text ?? '').split(',');

const UserHit = BaseModel<UserHit>(
  { isrl: isrlUtils.fromAny },
  {
    clientGeneratedUuid: '',
    name: '',
    fullName: '',
    description: '',
    institution: '',
    emails: [],
    phoneNumbers: [],
  },
  'UserHit',
  {
    // Reshapes the raw hit into what UserHit declares: 'x,y' in emails becomes two objects, with
    // email 'x' and email 'y', while phone numbers stay bare strings. A hit without a full name
    // shows its name instead.
    preProcess: (hit) => ({
      ...hit,
      fullName: hit.fullName || hit.name || '',
      emails: splitAtCommas(hit.emails).map((email) => ({ email })),
      phoneNumbers: splitAtCommas(hit.phoneNumbers),
    }),
  },
);

export type AlgoliaUserResult = ResultSet<UserHit>;
export const AlgoliaUserResult = BaseModel<AlgoliaUserResult>(
  { hits: UserHit.fromJSList },
  { ...AlgoliaSearchResultFields, hits: [] },
  'AlgoliaUserResult',
);
