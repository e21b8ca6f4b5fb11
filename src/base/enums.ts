/*
 * Holds the app's fixed codes and the types that go with them. Numeric tables pass through
 * `withNames`, which lets a number lead back to its name; `namedAfterThemselves` builds tables
 * whose codes equal their names; the rest are plain constant objects. Many tables share their name
 * with a type, the union of their codes, so one import serves for values and for checking. Texts
 * for users are fetched through `t` once, while the module loads.
 */
import { t } from '@/base/strings';

/** The codes of a table, for use as a type beside the table of the same name. */
export type Code<Table> = Table[keyof Table];

/** The same for tables of numbers, which also lead from a number back to its name. */
export type NumberCode<Table> = Table[Exclude<keyof Table, number>];

/** Adds the way back from a number to its name, as links and logs need it. */
export const withNames = <const Table extends Readonly<Record<string, number>>>(
  table: Table,
): Table & { readonly [code: number]: string | undefined } => {
  // `fromEntries` turns the numbers into text keys, so `[0, 'CORE']` becomes `'0': 'CORE'`, which
  // `ServiceId[0]` finds. If two names had the same number, the later one would win the way back.
  const names = Object.entries(table).map(([name, code]) => [code, name]);
  // Without a prototype, a lookup by foreign text such as `'constructor'` finds nothing inherited.
  // The given table itself stays as it was.
  return Object.assign(Object.create(null), table, Object.fromEntries(names));
};

/**
 * The const type parameter keeps each name as a literal, so `UploadStatus.ERROR` has the type
 * `'ERROR'` and not just `string`. The cast is needed because `Object.fromEntries` forgets which
 * value goes with which key.
 */
export const namedAfterThemselves = <const Name extends string>(...names: Name[]) =>
  Object.fromEntries(names.map((name) => [name, name])) as { readonly [Key in Name]: Key };

/** The names of a table in the order of their definition; numbers that lead back to names don't count. */
export const getEnumKeys = <Table extends object>(table: Table) =>
  Object.keys(table).filter((key) => Number.isNaN(Number(key))) as Extract<keyof Table, string>[];

/**
 * Going by the names leaves out the names that a numeric table also holds as values: `ServiceId`
 * gives 0 to 5 and 9, but no `'CORE'`.
 */
export const getEnumValues = <Table extends object>(table: Table) =>
  getEnumKeys(table).map((name) => table[name]);

// Identifiers

export const ClassId = withNames({
  USER: 0,
  CHAT: 44,
  CHAT_ITEM: 45,
  NOTE: 48,
  ITEM: 128,
  ITEM_MEMBERSHIP: 135,
  ITEM_SETTING: 136,
  CONTEXT_INSIGHT: 140,
  QUESTION_INSIGHT: 139,
  QUESTION: 142,
  INSIGHT: 138,
  INSIGHT_ELEMENT: 137,
  TEACHING_POINT: 141,
  ORDER: 193,
  TAG: 199,
  GROUP: 47,
  CONTACT: 57,
  PACK: 204,
  MACHINE: 212,
});
/**
 * `NumberCode` leaves out the number index; with `Code` the union would also take in `string |
 * undefined`, and any text would pass as a class.
 */
export type ClassId = NumberCode<typeof ClassId>;

/**
 * Names recur from `ClassId` with other numbers: `CHAT` is 1 here and 44 there, `ITEM` 3 and 128.
 * The type checker can't tell the two kinds apart where a number is in both tables, as 0 is.
 */
export const ServiceId = withNames({
  CORE: 0,
  CHAT: 1,
  ZUROR: 2,
  ITEM: 3,
  AUTHORIZATION: 4,
  INSIGHT: 5,
  MARKET: 9,
});
export type ServiceId = NumberCode<typeof ServiceId>;

export const AppName = { ZUROR: 'CS', COVID_INSIGHTS: 'CI', INSIGHTS: 'IN' } as const;

// Users, payments and the economy

export const CvnPilotStatus = {
  CANNOT_JOIN: 'N',
  CAN_JOIN: 'CJ',
  REQUESTED: 'R',
  JOINED: 'J',
  PASSED: 'P',
} as const;
export type CvnPilotStatus = Code<typeof CvnPilotStatus>;

export const Currency = { IMPACT: 'IMP', USD: 'USD' } as const;
export type Currency = Code<typeof Currency>;

export const TIME_INTERVAL_UNIT = { HOUR: 'H', DAY: 'D', WEEK: 'W', MONTH: 'M', YEAR: 'Y' } as const;
export type TIME_INTERVAL_UNIT = Code<typeof TIME_INTERVAL_UNIT>;

// Items and memberships

export const ITEM_TYPE_ENUM = {
  MORNING_REPORT: 'MR',
  PATIENT_CASE: 'PC',
  TEACHING_CASE: 'TC',
  COMMUNITY_CASE: 'CC',
  DISCUSSION: 'D',
  PACK: 'PA',
  NOTE: 'NO',
  CHAT: 'CH',
} as const;
export type ITEM_TYPE_ENUM = Code<typeof ITEM_TYPE_ENUM>;

/**
 * Its codes are the full names, so `DISCUSSION` is `'DISCUSSION'` here but `'D'` in
 * `ITEM_TYPE_ENUM`; a comparison across the two never matches.
 */
export const ItemType_Client = namedAfterThemselves('INSIGHT_CASE', 'TRAINING_CASE', 'DISCUSSION', 'UNKNOWN');
export type ItemType_Client = Code<typeof ItemType_Client>;

/**
 * The same word has other codes in `INSIGHT_STATUS_ENUM`: a draft is `'DR'` here and `'D'` there,
 * closed is `'CL'` and `'C'`. Only `'DEL'` is common to both.
 */
export const ITEM_STATUS_ENUM = {
  DRAFT: 'DR',
  SUBMITTED: 'SUB',
  IN_REVIEW: 'IR',
  DISPUTED: 'DISP',
  APPROVED: 'APPR',
  PUBLISHED: 'PUB',
  CLOSED: 'CL',
  DELETED: 'DEL',
  OPEN: 'O',
} as const;
export type ITEM_STATUS_ENUM = Code<typeof ITEM_STATUS_ENUM>;

export const AUDIENCE_ENUM = { PRIVATE: 'PRIV', PUBLIC: 'PUB' } as const;
export type AUDIENCE_ENUM = Code<typeof AUDIENCE_ENUM>;

/**
 * A new role also needs its place in `MEMBERSHIP_ROLE_PRIORITY` and a text in
 * `MEMBERSHIP_ROLE_TO_NAME`. The types of those two don't ask for completeness, so a forgotten
 * entry shows up only while the app runs.
 */
export const MEMBERSHIP_ROLE = {
  ADMIN: 'A',
  COLLABORATOR: 'COL',
  COMMENTER: 'COM',
  CREATOR: 'CR',
  MANAGER: 'M',
  REVIEWER: 'R',
  SOLVER: 'S',
  VIEWER: 'V',
} as const;
export type MEMBERSHIP_ROLE = Code<typeof MEMBERSHIP_ROLE>;

/** From the least to the most privileged. A role that is missing here holds no right at all. */
export const MEMBERSHIP_ROLE_PRIORITY: readonly MEMBERSHIP_ROLE[] = [
  MEMBERSHIP_ROLE.SOLVER,
  MEMBERSHIP_ROLE.VIEWER,
  MEMBERSHIP_ROLE.COMMENTER,
  MEMBERSHIP_ROLE.COLLABORATOR,
  MEMBERSHIP_ROLE.MANAGER,
  MEMBERSHIP_ROLE.REVIEWER,
  MEMBERSHIP_ROLE.ADMIN,
  MEMBERSHIP_ROLE.CREATOR,
];

/**
 * Looked up by code, not by name: `'COL'` gives a text, `'COLLABORATOR'` gives undefined. The wide
 * key type admits codes that aren't in the table, so callers have to handle a missing text.
 */
export const MEMBERSHIP_ROLE_TO_NAME: Readonly<Record<string, string | undefined>> = {
  [MEMBERSHIP_ROLE.ADMIN]: t('membership_role_admin'),
  [MEMBERSHIP_ROLE.COLLABORATOR]: t('membership_role_collaborator'),
  [MEMBERSHIP_ROLE.COMMENTER]: t('membership_role_commenter'),
  [MEMBERSHIP_ROLE.CREATOR]: t('membership_role_creator'),
  [MEMBERSHIP_ROLE.MANAGER]: t('membership_role_manager'),
  [MEMBERSHIP_ROLE.REVIEWER]: t('membership_role_reviewer'),
  [MEMBERSHIP_ROLE.SOLVER]: t('membership_role_solver'),
  [MEMBERSHIP_ROLE.VIEWER]: t('membership_role_viewer'),
};

/**
 * `'I'` is invited and `'IA'` inactive. `'A'` is active here but admin in `MEMBERSHIP_ROLE`, so a
 * code says nothing without its table.
 */
export const MEMBERSHIP_STATUS = {
  ACTIVE: 'A',
  ALUMNUS: 'AL',
  BLOCKED: 'B',
  INACTIVE: 'IA',
  INVITED: 'I',
} as const;
export type MEMBERSHIP_STATUS = Code<typeof MEMBERSHIP_STATUS>;

export const MEMBERSHIP_SOURCE = { DIRECT_INVITE: 'DI', PROJECT_FEED: 'PF' } as const;
export type MEMBERSHIP_SOURCE = Code<typeof MEMBERSHIP_SOURCE>;

/** What the services allow the signed-in user to do with an item. */
export const ItemActionEnum = {
  VIEW_ITEM: 'V_I',
  EDIT_ITEM: 'E_I',
  EDIT_ITEM_METADATA: 'E_IM',
  DELETE_ITEM: 'D_I',
  PUBLISH_ITEM: 'P_I',
  UNPUBLISH_ITEM: 'UP_I',
  VIEW_ITEM_MEMBERS: 'V_M',
  INVITE_ITEM_MEMBERS: 'I_M',
  ADD_ITEM_MEMBERS: 'A_M',
  UPDATE_ITEM_MEMBERS: 'U_M',
  REMOVE_ITEM_MEMBERS: 'R_M',
  ACCEPT_INVITE_TO_ITEM: 'AC_IN',
  ADD_EGO_MEMBER: 'A_EM',
  UPDATE_EGO_MEMBER: 'U_EM',
  REMOVE_EGO_MEMBER: 'R_EM',
  VIEW_COMMENTS: 'V_IC',
  ADD_COMMENT: 'A_C',
  UPDATE_COMMENT: 'U_C',
  DELETE_COMMENT: 'D_C',
  VIEW_NOTE: 'V_N',
  EDIT_NOTE: 'E_N',
  PREVIEW_INSIGHT: 'P_IN',
  VIEW_INSIGHT: 'V_IN',
  EDIT_INSIGHT: 'E_IN',
  VIEW_COLLECTIVE: 'V_C',
} as const;
/**
 * Codes have to be compared whole, because some begin others: `'P_I'` publishes an item, `'P_IN'`
 * previews an insight, and `'E_I'` begins both `'E_IM'` and `'E_IN'`.
 */
export type ItemActionEnum = Code<typeof ItemActionEnum>;

export const CASE_SOURCE = { ROUTING: 'ROU', RECOMMENDATIONS: 'REC', SHARE: 'SHR', UNKNOWN: 'UNK' } as const;
export type CASE_SOURCE = Code<typeof CASE_SOURCE>;

/** How the user reached a case; only the analytics service hears of it. */
export const ITEM_ENTER_METHOD = {
  CME: 'cme',
  FEED: 'feed',
  INBOX: 'inbox',
  CHAT_ITEM: 'chat_item',
  PACK: 'pack',
  RECOMMENDATION: 'recommendation',
  ROUTING: 'routing',
  SHARE: 'share',
  SKIP: 'skip',
  PUSH_NOTIFICATION: 'push_notification',
  URL_LINK: 'url_link',
  NEW_ITEM: 'new_item',
  SEARCH: 'search',
  TOAST_NOTIFICATION: 'toast_notification',
} as const;
export type ITEM_ENTER_METHOD = Code<typeof ITEM_ENTER_METHOD>;

export const InstructionType = namedAfterThemselves(
  'SHOW_HOME_PAGE',
  'SHOW_PATIENT_CASE_DEFAULT_PAGE',
  'SHOW_CASE_CREATE_PAGE',
  'SHOW_CASE_DEFAULT_PAGE',
  'SHOW_USER_PREFERENCES',
  'REQUIRE_AUTHENTICATION',
  'SHOW_INSIGHT',
  'SHOW_FINDING',
  'SHOW_QUESTION',
  'SHOW_PACK',
  'SHOW_SYNTHESIS',
  'SHOW_TRANSACTION',
  'REQUEST_EXPERTS',
  'ASK_FOLLOW_UP',
  'JUMP_TO_SYNTHESIS',
);
export type InstructionType = Code<typeof InstructionType>;

// Insights, ratings and merge votes

export const INSIGHT_STATUS_ENUM = {
  DRAFT: 'D',
  VIEWED: 'V',
  IN_PROGRESS: 'IP',
  CLOSED: 'C',
  DELETED: 'DEL',
  TO_BE_MERGED: 'M',
  FINALIZED: 'F',
  ASK_FOR_RATIONALE: 'RAT',
  FAILED: 'FA',
} as const;
export type INSIGHT_STATUS_ENUM = Code<typeof INSIGHT_STATUS_ENUM>;

/**
 * Only these two states have a text; the others give undefined.
 */
export const INSIGHT_STATUS_ENUM_NAME_MAP: Readonly<Record<string, string | undefined>> = {
  [INSIGHT_STATUS_ENUM.IN_PROGRESS]: t('in_progress'),
  [INSIGHT_STATUS_ENUM.FINALIZED]: t('solved'),
};

/** From the lowest to the highest, as the rating prompt offers them. */
export const RATING_ENUM = { DISPUTE: 'D', NEEDS_WORK: 'NW', GOOD: 'G', GREAT: 'GR', SUPERB: 'S' } as const;
/**
 * The ranking lies in the table's order alone. Sorted as text, the codes would run D, G, GR, NW, S
 * and put `NEEDS_WORK` above `GREAT`.
 */
export type RATING_ENUM = Code<typeof RATING_ENUM>;

export const Relationship = {
  SYNONYM: 'SYN',
  ABBREVIATION: 'AB',
  ALTERNATE_SPELLING: 'ALT',
  MISSPELLING: 'MSP',
  TRUE_FOR_THIS_CASE: 'TFC',
  SINGULAR_PLURAL: 'SIPL',
  OTHER: 'OTH',
} as const;
export type Relationship = Code<typeof Relationship>;

export const AccuracyState = { CORRECT: 'C', INCORRECT: 'IC', UNKNOWN: 'U' } as const;
export type AccuracyState = Code<typeof AccuracyState>;

export const MergeVoteStatus = { ACCEPTED: 'A', REJECTED: 'R', SUGGESTED: 'S' } as const;
export type MergeVoteStatus = Code<typeof MergeVoteStatus>;

export const TOOLTIP_TRIGGER = withNames({
  CASE_LOADED: 1,
  FIRST_DIAGNOSIS_ADDED: 2,
  SECOND_FINDING_REVEALED: 3,
  FINAL_FINDING_REVEALED: 4,
});

// Chat

export const ChatReaction = {
  DISLIKE: '\u{1F44E}',
  HAHA: '\u{1F923}',
  LIKE: '\u{1F44D}',
  LOVE: '\u2764\uFE0F',
  QUESTION: '\u2753',
  WOW: '\u2757',
  ANGRY: '\u{1F620}',
  SAD: '\u{1F625}',
} as const;

/** What the reaction picker offers at once; any other emoji may follow from its full chooser. */
export const ReactionItems = [
  ChatReaction.LOVE,
  ChatReaction.LIKE,
  ChatReaction.DISLIKE,
  ChatReaction.HAHA,
  ChatReaction.WOW,
  ChatReaction.QUESTION,
] as const;

export const CHAT_ITEM_TYPE_ENUM = { NORMAL: 'N', BOT: 'B', THREAD: 'T' } as const;

// Preferences

export const PREFERENCE_TYPE = {
  NOTIFICATION: 'notification',
  NOTIFICATION_GROUP: 'notificationGroup',
} as const;
export type PREFERENCE_TYPE = Code<typeof PREFERENCE_TYPE>;

/**
 * The first code is 0, so a plain truth test would take it for a missing one.
 */
export const NOTIFICATION_PREFERENCE_OBJECT_IDS = withNames({
  ANY_REASON_PUSH: 0,
  MORNING_REPORT_PUSH: 10,
  GOALS_REMINDER_PUSH: 11,
});

// Client state

export const LoadingStatus = namedAfterThemselves(
  'LOADING',
  'LOADING_MORE',
  'DONE_NO_OP',
  'DONE_FAILURE',
  'DONE_SUCCESS',
);
export type LoadingStatus = Code<typeof LoadingStatus>;

export const UploadStatus = namedAfterThemselves('STARTED', 'SUCCESS', 'ERROR');
export type UploadStatus = Code<typeof UploadStatus>;

export const NewItemMode = namedAfterThemselves('DEFAULT', 'SEARCH', 'SHARE');
export type NewItemMode = Code<typeof NewItemMode>;

export const ThemeOption = { DARK: 'dark', LIGHT: 'light' } as const;
export type ThemeOption = Code<typeof ThemeOption>;
