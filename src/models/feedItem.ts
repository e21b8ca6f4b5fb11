/*
 * Turns the differing descriptions of a case into one FeedItem record. preProcess picks a value
 * for each field from the row, its extras, the inbox item and the user's interaction, and the
 * converters handed to BaseModel build dates, ISRLs, agents and nested models from what it
 * returns. A field's own name is tried before its substitutes, itemType excepted, so an item read
 * back from storage can take the same path as a fresh row. The item's clientGeneratedUuid is made
 * only when none came along.
 */
import { DateTime } from '@/base/dateTime';
import { createUuid } from '@/base/device/uuid';
import { INSIGHT_STATUS_ENUM } from '@/base/enums';
import type { IAgent } from './agent';
import { createAgentsFromJsDataList } from './agentFactory';
import { BaseModel } from './baseModel';
import type { Incoming } from './incoming';
import { InstructionMessage } from './instructionMessage';
import { type ISRL, isrlUtils } from './isrl';
import { RidadSemantic } from './semantic';
import { Tag } from './tag';
import { User } from './user';

/** A picture of a case. */
export interface FeedItemMedia {
  modelName?: string;
  clientGeneratedUuid?: string;
  /**
   * Derived from origUrl when none is given; it stays undefined if that name does not follow the
   * pattern.
   */
  thumbUrl?: string;
  origUrl?: string;
}

/** The services keep the thumbnail beside the original, under a name that tells. */
const thumbnailOf = (origUrl: string): string | undefined => {
  // The last occurrence counts, so a folder with the same marker in its name is left alone. For
  // '/media/img/chest_original.jpg' the marker starts at 16 and the ending at 26, which gives
  // '/media/img/chest_thumbnail.jpg'.
  const end = origUrl.lastIndexOf('_original.');
  // Without the marker lastIndexOf gives -1, and slicing from there would build a wrong name.
  return end < 0
    ? undefined
    : `${origUrl.slice(0, end)}_thumbnail.${origUrl.slice(end + '_original.'.length)}`;
};

export const FeedItemMedia = BaseModel<FeedItemMedia>(
  {},
  { clientGeneratedUuid: undefined, thumbUrl: undefined, origUrl: undefined },
  'FeedItemMedia',
  {
    // A thumbnail that came with the data wins over the derived one. A picture without an original
    // is searched as an empty text, which has no marker and so gives no thumbnail.
    preProcess: (data) => ({
      ...data,
      clientGeneratedUuid: createUuid(),
      thumbUrl: data.thumbUrl || thumbnailOf(data.origUrl ?? ''),
    }),
  },
);

/** One case of a feed. */
export interface FeedItem {
  modelName?: string;
  id?: number | string;
  itemIsrl?: ISRL | null;
  /**
   * Kept when the data has one, so the entry can be recognised again after it was stored.
   */
  clientGeneratedUuid?: string;
  itemType?: string;
  itemStatus?: string;
  /** How far the user's own answer is: a code of `INSIGHT_STATUS_ENUM`. */
  insightStatus?: string;
  membershipRole?: string;
  /**
   * Stands in for createdAt, and for updatedAt when the interaction and the inbox item have none
   * either.
   */
  date?: DateTime | null;
  createdAt?: DateTime | null;
  updatedAt?: DateTime | null;
  /**
   * 0 when no source gives a number, so 0 may also mean unknown.
   */
  numSolves?: number;
  numSolvesRequested?: number;
  numMachines?: number;
  titleText?: string;
  bodyText?: string;
  questionText?: string;
  synthesisText?: string;
  /** Followed when the entry is opened. */
  instMsg?: InstructionMessage | null;
  creator?: User | null;
  creatorInstMsg?: InstructionMessage | null;
  media?: FeedItemMedia[];
  tags?: Tag[];
  answerOptions?: RidadSemantic[];
  interactionStartedAt?: DateTime | null;
  interactionFinalizedAt?: DateTime | null;
  members?: IAgent[];
  collaborators?: IAgent[];
  isCreatorAnonymous?: boolean;
  recommendationId?: number | string;
  /**
   * Independent of isUnread, which is not derived from it; a count of 0 is kept.
   */
  unreadCount?: number;
  isUnread?: boolean;
  cmeRedeemedAt?: DateTime | null;
  cmeCertsGeneratedAt?: DateTime[];
}

/**
 * Gathers the creator from fields spread over the extras and the row. It yields an object even
 * when nothing is known, then with an empty name and picture. The row's group name stands in for
 * the association, and the row's own picture for the creator's.
 */
const creatorOf = (row: Incoming, extras: Incoming): Incoming => ({
  id: extras.creatorId || row.imageInstructionMessage?.data?.userId,
  classId: extras.creatorClassId ?? 0,
  fullName: extras.creatorName || '',
  currentAffiliation: { association: { name: extras.creatorAssociation || row.groupName } },
  cvnPilotStatus: extras.creatorCvnPilotStatus,
  profilePhoto: {
    originalUrl: extras.creatorMediaUrl || extras.creatorImageUrl || row.mediaUrl || row.imageUrl || '',
  },
});

/**
 * Brings a member to the fields that agents are built from; a field not named here is lost. {
 * objectId: 5, name: 'Ward 4', imageUrl: '/w4.jpg' } gets id 5, 'Ward 4' as both full and
 * professional name, and '/w4.jpg' as its picture. Values already under the final names win, so a
 * stored member keeps them.
 */
const agentData = (member: Incoming): Incoming => {
  const { classId, isrl, cvnPilotStatus, firstName } = member;
  const picture = member.mediaUrl || member.imageUrl || '';
  return {
    id: member.id || member.objectId,
    classId,
    isrl,
    cvnPilotStatus,
    firstName,
    fullName: member.fullName ?? member.name,
    professionalName: member.professionalName ?? member.name,
    profilePhoto: member.profilePhoto ?? { originalUrl: picture },
    photoOriginal: member.photoOriginal ?? picture,
    mediaUrl: member.mediaUrl ?? (member.imageUrl || ''),
  };
};

/**
 * Null entries are left out, while a missing list stays undefined rather than becoming an empty
 * one.
 */
const agentDataList = (members?: (Incoming | null)[] | null) =>
  members?.flatMap((member) => (member ? agentData(member) : []));

const textOf = (label: string | { text: string }) => (typeof label === 'string' ? label : label.text);

/**
 * The end outranks the start, so a finalized case without a start time still counts as finalized.
 * With neither time there is no status.
 */
const progressOf = (startedAt: unknown, finalizedAt: unknown): string | undefined => {
  if (finalizedAt) return INSIGHT_STATUS_ENUM.FINALIZED;
  return startedAt ? INSIGHT_STATUS_ENUM.IN_PROGRESS : undefined;
};

/**
 * A positive count of unread messages decides first, even if a read time exists. Otherwise one
 * read time in any of the three sources makes the item read, and with none it is unread. A missing
 * count compares as false.
 */
const isUnreadIn = (row: Incoming, inboxItem: Incoming, interaction: Incoming): boolean =>
  interaction.totalUnread > 0 || !(interaction.readAt || inboxItem.readAt || row.readAt);

/** The services describe a case as a row, as an inbox item and as a user's part in one; any mix may come. */
const preProcess = (data: Incoming<FeedItem>): Incoming => {
  // The two messages are taken out of the row because the record holds them as instMsg and
  // creatorInstMsg. creatorOf therefore gets the whole data: it may need the user id inside the
  // image message.
  const { instructionMessage, imageInstructionMessage, ...row }: Incoming = data;
  // Empty objects stand in for missing parts, so the fields below can be read without checks.
  const extras: Incoming = row.extras ?? {};
  const inboxItem: Incoming = row.inboxItem ?? {};
  const interaction: Incoming = row.inboxItemInteraction ?? {};
  const pointsAt: Incoming = instructionMessage?.data ?? {};
  // Needed twice, as fields of the record and as the basis of the status when no source names one.
  const interactionStartedAt = row.interactionStartedAt || extras.interactionStartedAt;
  const interactionFinalizedAt = row.interactionFinalizedAt || extras.interactionFinalizedAt;
  // The row is spread first so that the chosen values below replace its own. Where 0 or false is a
  // real answer, as for id, numSolves, unreadCount and isUnread, the choice uses ?? and stops
  // there: an inbox item with numSolves 0 beats a row with numSolvers 3. Elsewhere || also passes
  // over empty texts. itemTypeNew goes before itemType.
  return {
    ...row,
    id: row.id ?? row.data ?? inboxItem.id ?? interaction.inboxItemId,
    clientGeneratedUuid: row.clientGeneratedUuid || createUuid(),
    itemIsrl:
      row.itemIsrl ||
      pointsAt.contextIsrl ||
      pointsAt.itemIsrl ||
      pointsAt.itemIsrlString ||
      pointsAt.contextIsrlString,
    itemType: row.itemTypeNew || row.itemType,
    createdAt: row.createdAt || row.date,
    updatedAt: row.updatedAt || interaction.updatedAt || inboxItem.updatedAt || row.date,
    numSolves: row.numSolves ?? inboxItem.numSolves ?? row.numSolvers ?? 0,
    numSolvesRequested: row.numSolvesRequested || extras.numSolvesRequested || 0,
    interactionStartedAt,
    interactionFinalizedAt,
    membershipRole: row.membershipRole || interaction.membershipRole,
    titleText: row.titleText || row.label || '',
    bodyText:
      row.bodyText ||
      extras.message ||
      inboxItem.latestMessage ||
      inboxItem.bodyText ||
      (row.bodyLabels ?? []).map(textOf).join(' '),
    questionText: row.questionText || extras.questionText || inboxItem.questionText,
    synthesisText: row.synthesisText || extras.synthesisText || inboxItem.synthesisText,
    instMsg: row.instMsg || instructionMessage,
    insightStatus:
      row.insightStatus ||
      interaction.insightStatus ||
      progressOf(interactionStartedAt, interactionFinalizedAt),
    creator: row.creator || creatorOf(data, extras),
    creatorInstMsg: row.creatorInstMsg || imageInstructionMessage,
    media: row.media || extras.media || extras.images?.map((origUrl: string) => ({ origUrl })),
    tags: row.tags || extras.tags,
    answerOptions: row.answerOptions || extras.answerOptions,
    members: agentDataList(row.members),
    collaborators: agentDataList(row.collaborators),
    isCreatorAnonymous: row.isCreatorAnonymous || extras.isCreatorAnonymous,
    recommendationId: row.recommendationId || extras.recommendationId,
    unreadCount: row.unreadCount ?? inboxItem.unreadCount,
    isUnread: row.isUnread ?? inboxItem.isUnread ?? isUnreadIn(row, inboxItem, interaction),
    cmeRedeemedAt: row.cmeRedeemedAt || inboxItem.cmeRedeemedAt || extras.cmeRedeemedAt,
    cmeCertsGeneratedAt:
      row.cmeCertsGeneratedAt || inboxItem.cmeCertsGeneratedAt || extras.cmeCertsGeneratedAt,
  };
};

/**
 * The converters see what preProcess returned, not the raw row, so a new field needs its source
 * there, its converter here if it is no plain value, and a default in the second list.
 */
export const FeedItem = BaseModel<FeedItem>(
  {
    itemIsrl: isrlUtils.fromAny,
    date: DateTime.fromAny,
    createdAt: DateTime.fromAny,
    updatedAt: DateTime.fromAny,
    interactionStartedAt: DateTime.fromAny,
    interactionFinalizedAt: DateTime.fromAny,
    cmeRedeemedAt: DateTime.fromAny,
    // Times that cannot be read are left out, so the list may be shorter than the one received.
    cmeCertsGeneratedAt: (times: unknown[]) => times.flatMap((time) => DateTime.fromAny(time) ?? []),
    instMsg: InstructionMessage.fromJS,
    creatorInstMsg: InstructionMessage.fromJS,
    creator: User.fromJS,
    media: FeedItemMedia.fromJSList,
    tags: Tag.fromJSList,
    answerOptions: RidadSemantic.fromJSList,
    members: createAgentsFromJsDataList,
    collaborators: createAgentsFromJsDataList,
  },
  {
    id: undefined,
    itemIsrl: undefined,
    clientGeneratedUuid: undefined,
    itemType: undefined,
    itemStatus: undefined,
    insightStatus: undefined,
    membershipRole: undefined,
    date: undefined,
    createdAt: undefined,
    updatedAt: undefined,
    numSolves: undefined,
    numSolvesRequested: undefined,
    numMachines: undefined,
    titleText: undefined,
    bodyText: undefined,
    questionText: undefined,
    synthesisText: undefined,
    instMsg: undefined,
    creator: undefined,
    creatorInstMsg: undefined,
    media: undefined,
    tags: undefined,
    answerOptions: undefined,
    interactionStartedAt: undefined,
    interactionFinalizedAt: undefined,
    members: undefined,
    collaborators: undefined,
    isCreatorAnonymous: undefined,
    recommendationId: undefined,
    unreadCount: undefined,
    isUnread: undefined,
    cmeRedeemedAt: undefined,
    cmeCertsGeneratedAt: undefined,
  },
  'FeedItem',
  { preProcess },
);
