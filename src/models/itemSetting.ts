/*
 * Holds the settings of a case and answers questions about its type, status and tags. Small
 * factories make the predicates from codes, and all of these accept a missing setting. What a case
 * shows or asks for follows from two groups of types, insight cases and training cases, so moving
 * a type from one group to the other changes several answers at once.
 */
import { TAG_UUID_CME } from '@/base/constants';
import { DateTime } from '@/base/dateTime';
import { AUDIENCE_ENUM, ClassId, ITEM_STATUS_ENUM, ITEM_TYPE_ENUM } from '@/base/enums';
import { type StringKey, t } from '@/base/strings';
import { stripDashes } from '@/base/text';
import { createAgentIsrl } from './agent';
import { BaseModel } from './baseModel';
import type { ISRL } from './isrl';
import { createItemIsrl } from './itemIsrl';
import { Tag } from './tag';

/** What kind of case it is, and how far it has come. */
export interface ItemSetting {
  modelName?: string;
  id?: number;
  /** A code of `AUDIENCE_ENUM`. */
  audience: string;
  createdAt?: DateTime | null;
  /**
   * The user's id, from which `createdByIsrl` makes an agent identifier.
   */
  createdById: number;
  isAnonymous: boolean;
  itemClassId: number;
  /**
   * The uuid from which `itemIsrl` is made; without it there is no identifier.
   */
  itemObjectId?: string | null;
  /** A code of `ITEM_TYPE_ENUM`. */
  itemType?: string | null;
  notificationsMuted: boolean;
  publishedAt?: DateTime | null;
  /** A code of `ITEM_STATUS_ENUM`. */
  status: string;
  /**
   * The tag predicates do not look here but at `tagUuids`.
   */
  tags: Tag[];
  /** Without dashes. */
  tagUuids: string[];
  updatedAt?: DateTime | null;
}

/**
 * Tags are matched as exact text against uuids without dashes, so the constant has to lose its
 * dashes first.
 */
const CME_TAG = stripDashes(TAG_UUID_CME);
/**
 * Has to stay without dashes, for the same reason.
 */
const COVID_TAG = '8adcf6e4233c4f07bf0cd89b660fc203';

/**
 * The keys mostly follow the codes, but a disputed case is shown as having changes requested.
 */
const STATUS_KEYS: Record<string, StringKey> = {
  [ITEM_STATUS_ENUM.DRAFT]: 'draft',
  [ITEM_STATUS_ENUM.SUBMITTED]: 'submitted',
  [ITEM_STATUS_ENUM.IN_REVIEW]: 'in_review',
  [ITEM_STATUS_ENUM.APPROVED]: 'approved',
  [ITEM_STATUS_ENUM.DISPUTED]: 'changes_requested',
  [ITEM_STATUS_ENUM.PUBLISHED]: 'published',
  [ITEM_STATUS_ENUM.OPEN]: 'open',
  [ITEM_STATUS_ENUM.CLOSED]: 'closed',
  [ITEM_STATUS_ENUM.DELETED]: 'deleted',
};

/**
 * A type that has no entry here falls back to the general key in `getItemTypeTagName`.
 */
const TYPE_KEYS: Record<string, StringKey> = {
  [ITEM_TYPE_ENUM.MORNING_REPORT]: 'item_type_tag_case_vlm',
  [ITEM_TYPE_ENUM.TEACHING_CASE]: 'item_type_tag_case_teaching',
  [ITEM_TYPE_ENUM.PATIENT_CASE]: 'item_type_tag_case_patient',
  [ITEM_TYPE_ENUM.COMMUNITY_CASE]: 'item_type_tag_case_community',
  [ITEM_TYPE_ENUM.DISCUSSION]: 'item_type_tag_case_discussion',
  [ITEM_TYPE_ENUM.NOTE]: 'item_type_tag_case_note',
  [ITEM_TYPE_ENUM.CHAT]: 'item_type_tag_case_chat',
  [ITEM_TYPE_ENUM.PACK]: 'item_type_tag_case_pack',
};

/**
 * Lets callers ask about a setting that is partly filled, or not there at all.
 */
type MaybeSetting = Partial<ItemSetting> | null | undefined;

/**
 * Takes the codes first and returns the predicate, which is true when the setting's type is any
 * one of them.
 */
const hasType =
  (...types: string[]) =>
  (setting: MaybeSetting): boolean =>
    types.includes(setting?.itemType ?? '');

const hasStatus =
  (...statuses: string[]) =>
  (setting: MaybeSetting): boolean =>
    statuses.includes(setting?.status ?? '');

/**
 * False when there is no setting or no list of tags.
 */
const hasTag =
  (tagUuid: string) =>
  (setting: MaybeSetting): boolean =>
    setting?.tagUuids?.includes(tagUuid) ?? false;

/**
 * The two groups share no type, so a case is never both.
 */
const isInsightCase = hasType(ITEM_TYPE_ENUM.COMMUNITY_CASE, ITEM_TYPE_ENUM.PATIENT_CASE);
const isTrainingCase = hasType(ITEM_TYPE_ENUM.TEACHING_CASE, ITEM_TYPE_ENUM.MORNING_REPORT);
/**
 * True for the four types of both groups. A discussion, note, chat or pack is in neither, so it
 * gets no questions.
 */
const isSolvable = (setting: MaybeSetting) => isInsightCase(setting) || isTrainingCase(setting);

/**
 * The model's functions are spread first, so a helper below would replace one of the same name.
 */
export const ItemSetting = {
  ...BaseModel<ItemSetting>(
    {
      createdAt: DateTime.fromAny,
      publishedAt: DateTime.fromAny,
      tags: Tag.fromApiDataList,
      updatedAt: DateTime.fromAny,
    },
    {
      id: undefined,
      audience: AUDIENCE_ENUM.PRIVATE,
      createdAt: undefined,
      createdById: -1,
      isAnonymous: false,
      itemClassId: -1,
      itemObjectId: undefined,
      itemType: undefined,
      notificationsMuted: false,
      publishedAt: undefined,
      status: ITEM_STATUS_ENUM.DRAFT,
      tags: [],
      tagUuids: [],
      updatedAt: undefined,
    },
    'ItemSetting',
  ),
  itemIsrl: (setting: MaybeSetting): ISRL | undefined =>
    setting?.itemObjectId ? createItemIsrl(ClassId.ITEM, setting.itemObjectId) : undefined,
  createdByIsrl: (setting: MaybeSetting): ISRL | undefined =>
    setting?.createdById ? createAgentIsrl(ClassId.USER, setting.createdById) : undefined,
  // The table holds keys, not texts, so the translation is looked up on each call and not once at
  // loading.
  getStatusString: (setting: MaybeSetting): string => {
    const key = STATUS_KEYS[setting?.status ?? ''];
    return key ? t(key) : '';
  },
  // A discussion gives 'item_type_tag_case_discussion'; a setting whose type is missing or unknown
  // gives 'item_type_tag_case'. Without a setting nothing is translated.
  getItemTypeTagName: (setting: MaybeSetting): string =>
    setting ? t(TYPE_KEYS[setting.itemType ?? ''] ?? 'item_type_tag_case') : '',

  isCommunityCase: hasType(ITEM_TYPE_ENUM.COMMUNITY_CASE),
  isPatientCase: hasType(ITEM_TYPE_ENUM.PATIENT_CASE),
  isInsightCase,
  isTeachingCase: hasType(ITEM_TYPE_ENUM.TEACHING_CASE),
  isMorningReportCase: hasType(ITEM_TYPE_ENUM.MORNING_REPORT),
  isTrainingCase,
  isDiscussion: hasType(ITEM_TYPE_ENUM.DISCUSSION),
  // Only the public audience counts; any other, or a missing setting, gives false.
  sharedPublicly: (setting: MaybeSetting): boolean => setting?.audience === AUDIENCE_ENUM.PUBLIC,
  // Shares its name with the field it reads: the field is on the record, this function on the
  // model.
  isAnonymous: (setting: MaybeSetting): boolean => Boolean(setting?.isAnonymous),

  isDraft: hasStatus(ITEM_STATUS_ENUM.DRAFT),
  isSubmitted: hasStatus(ITEM_STATUS_ENUM.SUBMITTED),
  isInReview: hasStatus(ITEM_STATUS_ENUM.IN_REVIEW),
  isDisputed: hasStatus(ITEM_STATUS_ENUM.DISPUTED),
  isApproved: hasStatus(ITEM_STATUS_ENUM.APPROVED),
  isClosed: hasStatus(ITEM_STATUS_ENUM.CLOSED),
  isPublished: hasStatus(ITEM_STATUS_ENUM.PUBLISHED),
  isOpen: hasStatus(ITEM_STATUS_ENUM.OPEN),
  isOpenOrPublished: hasStatus(ITEM_STATUS_ENUM.OPEN, ITEM_STATUS_ENUM.PUBLISHED),

  isCmeCase: hasTag(CME_TAG),
  isCovidCase: hasTag(COVID_TAG),

  showGoals: isTrainingCase,
  showRating: isTrainingCase,
  showScore: isTrainingCase,
  shouldGetContextInsights: isSolvable,
  shouldHaveQuestions: isSolvable,
  allowMultipleQuestions: isSolvable,
  requireRationaleForAnswers: isInsightCase,
  // Not simply the opposite of `isTrainingCase`: a missing setting is false in both. A discussion
  // gives true, a teaching case false, and a setting without a type true.
  revealAllFindingsInitially: (setting: MaybeSetting): boolean =>
    Boolean(setting) && !isTrainingCase(setting),
  askForAnswersDuringCreate: isTrainingCase,
};
