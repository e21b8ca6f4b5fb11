/*
 * Keeps a short, flat record of a person and converts it from and to a full `User`. Data for a
 * summary first goes through `preProcess`, which brings alternative field names together. The way
 * through a summary and back loses detail, as it keeps few fields.
 */
import { CvnPilotStatus } from '@/base/enums';
import { BaseModel, type Converters } from './baseModel';
import type { Incoming } from './incoming';
import { ROLE } from './roles';
import { User } from './user';

/** The few facts about a user that lists of many people carry. */
export interface UserSummaryData {
  modelName?: string;
  id?: number;
  name?: string;
  fullName?: string;
  mediaUrl?: string;
  /** The initials that stand in for a missing photo. */
  mediaAltText?: string;
  /** The role's text, not its code. */
  role?: string;
  association?: string;
  specialty?: string;
  hasJoinedPilot?: boolean;
  /**
   * Has no default below and is not filled by `fromUser`; `toUser` passes it on just where it is
   * set.
   */
  isAnonymous?: boolean;
}

export const UserSummaryDataFields: UserSummaryData = {
  id: undefined,
  name: undefined,
  fullName: undefined,
  mediaUrl: undefined,
  mediaAltText: undefined,
  role: undefined,
  association: undefined,
  specialty: undefined,
  hasJoinedPilot: undefined,
};
export const UserSummaryDataFieldConstructors: Converters<UserSummaryData> = {};

/**
 * Accepts `imageUrl` and `imageAltText` as second names, and makes both names equal: `{ fullName:
 * 'Ann' }` gives "Ann" for each, and `name` wins where they differ. The spread must stay first, or
 * the incoming values would overwrite the merged ones.
 */
export const preProcess = <Data extends Incoming<UserSummaryData>>(data: Data): Data => {
  const name = data.name || data.fullName;
  return {
    ...data,
    name,
    fullName: name,
    mediaUrl: data.mediaUrl || data.imageUrl,
    mediaAltText: data.mediaAltText || data.imageAltText,
  };
};

const UserSummaryDataModel = BaseModel<UserSummaryData>(
  UserSummaryDataFieldConstructors,
  UserSummaryDataFields,
  'UserSummaryData',
  { preProcess },
);

export const UserSummaryData = {
  ...UserSummaryDataModel,
  // Without a name, the initials serve as one. A missing `hasJoinedPilot` counts as false and
  // gives `CAN_JOIN`. The role's text is turned back into its code, and a text without a code is
  // kept as it is.
  toUser: (summary: UserSummaryData): User =>
    User.fromJS({
      fullName: summary.name || summary.fullName || summary.mediaAltText,
      id: summary.id,
      cvnPilotStatus: summary.hasJoinedPilot ? CvnPilotStatus.JOINED : CvnPilotStatus.CAN_JOIN,
      profilePhoto: { originalUrl: summary.mediaUrl, thumbUrl: summary.mediaUrl },
      currentAffiliation: {
        association: { name: summary.association },
        role: ROLE.getAPIValue(summary.role) ?? summary.role,
      },
      specialty: summary.specialty,
      ...(summary.isAnonymous !== undefined && { isAnonymous: summary.isAnonymous }),
    }),
  // Without a user the result is still a record, with `hasJoinedPilot` false. A role that has no
  // display text is passed on as its code.
  fromUser: (user?: User | null): UserSummaryData => {
    const role = user?.currentAffiliation?.role;
    const name = user?.fullName || user?.professionalName;
    return UserSummaryDataModel.fromJS({
      id: user?.id,
      name,
      fullName: name,
      mediaUrl: user?.profilePhoto?.originalUrl || user?.profilePhoto?.thumbUrl || undefined,
      mediaAltText: user ? User.getInitials(user) : undefined,
      role: ROLE.getDisplayValue(role) ?? role ?? undefined,
      association: user?.currentAffiliation?.association?.name,
      specialty: user?.specialty,
      hasJoinedPilot: user?.cvnPilotStatus === CvnPilotStatus.JOINED,
    });
  },
};
