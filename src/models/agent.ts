/*
 * Holds what all kinds of agents share: field defaults, converters, the steps around reading a
 * record, and the naming and contact lookups. `AgentBase` merges these with the parts of one kind
 * and hands them to `BaseModel`. The lookups accept partial or absent agents, so they also work on
 * data that never went through a model.
 */
import { DateTime } from '@/base/dateTime';
import { createUuid } from '@/base/device/uuid';
import { CvnPilotStatus, ServiceId } from '@/base/enums';
import { t } from '@/base/strings';
import { getInitials as getInitialsOfText } from '@/base/text';
import { BaseModel, type Converters, type ModelOptions } from './baseModel';
import type { Incoming } from './incoming';
import { type ISRL, isrlUtils } from './isrl';

export const AGENT_MODEL_NAME = 'Agent';
export const USER_MODEL_NAME = 'User';
export const GROUP_MODEL_NAME = 'Group';
export const MACHINE_MODEL_NAME = 'Machine';

export const PhoneStatus = { NOT_VERIFIED: 'NV', VERIFIED: 'V', DELETED: 'D' } as const;
export type PhoneStatus = (typeof PhoneStatus)[keyof typeof PhoneStatus];

/** Which name to show; PRO says something for users only. */
export const AgentNameType = {
  DEFAULT: 'default',
  FULL: 'full',
  FIRST: 'first',
  LAST: 'last',
  PRO: 'pro',
} as const;
export type AgentNameType = (typeof AgentNameType)[keyof typeof AgentNameType];

export interface IEmail {
  email: string;
  primary?: boolean;
  verified?: boolean;
}

export interface IPhone {
  phoneNumber: string;
  primary?: boolean;
  status?: PhoneStatus;
}

/** What users, contacts, groups and machines have in common. */
export interface IAgent {
  modelName?: string;
  clientGeneratedUuid?: string;
  id?: number;
  isrl?: ISRL | null;
  hash: string;
  emails: IEmail[];
  firstName: string;
  fullName: string;
  lastName: string;
  phoneNumbers: IPhone[];
  cvnPilotStatus: CvnPilotStatus;
  availableNow: boolean;
  isLicensed: boolean;
  updatedAt?: DateTime | null;
  retrievedAt?: DateTime | null;
  isAnonymous?: boolean;
}
export type Agent = IAgent;

export const AgentFields: IAgent = {
  clientGeneratedUuid: undefined,
  id: undefined,
  isrl: undefined,
  hash: '',
  emails: [],
  firstName: '',
  fullName: '',
  lastName: '',
  phoneNumbers: [],
  cvnPilotStatus: CvnPilotStatus.CANNOT_JOIN,
  availableNow: false,
  isLicensed: false,
  updatedAt: undefined,
  retrievedAt: undefined,
  isAnonymous: undefined,
};

/**
 * Identifiers and dates may arrive in several forms; these bring them to one when a record is
 * read.
 */
export const AgentFieldConstructors: Converters<IAgent> = {
  isrl: isrlUtils.fromAny,
  updatedAt: DateTime.fromAny,
  retrievedAt: DateTime.fromAny,
};

/**
 * Fills the gaps before a record is built. An existing uuid and retrieval time are kept, so a
 * record read back from storage stays the same, while data without a uuid gets a new one at each
 * reading. The full name falls back to `name`, then to first and last name; the trim turns 'Bo '
 * into 'Bo' when there is no last name.
 */
export const preProcess = <Data extends Incoming<IAgent>>(data: Data): Data => ({
  ...data,
  clientGeneratedUuid: data.clientGeneratedUuid || createUuid(),
  retrievedAt: data.retrievedAt || new DateTime(),
  fullName: (data.fullName || data.name || `${data.firstName || ''} ${data.lastName || ''}`).trim(),
});

/**
 * Changes nothing. In `AgentBase` the steps of a kind are spread after these two, so a kind that
 * brings its own `preProcess` replaces the shared one and has to call it to keep the uuid and full
 * name.
 */
export const postProcess = <Fields>(agent: Fields): Fields => agent;

/** Makes the record model of one kind of agent: all that agents share, with the given parts on top. */
export const AgentBase = <Fields extends IAgent>(
  converters: Converters<Fields>,
  defaults: Omit<Fields, keyof IAgent> & Partial<IAgent>,
  modelName: string,
  steps?: ModelOptions<Fields>,
) =>
  BaseModel<Fields>(
    { ...AgentFieldConstructors, ...converters } as Converters<Fields>,
    { ...AgentFields, ...defaults } as unknown as Fields,
    modelName,
    { preProcess, postProcess, ...steps },
  );

/** The identifier of an agent of the core service. Zeros are given, since they count in its text form. */
export const createAgentIsrl = (classId: number, objectId?: number): ISRL =>
  isrlUtils.create({ version: 1, serviceId: ServiceId.CORE, classId, objectId });

/**
 * Drops absent and blank names before joining, so no stray spaces remain: null and ' Li ' give
 * 'Li'.
 */
export const joinNames = (...names: (string | null | undefined)[]): string =>
  names
    .map((name) => name?.trim())
    .filter(Boolean)
    .join(' ');

type MaybeAgent = Partial<IAgent> | null | undefined;

/**
 * Without a first name, takes the first word of the full name: 'Night Shift Team' gives 'Night'.
 */
export const getFirstName = (agent: MaybeAgent): string =>
  agent?.firstName || agent?.fullName?.trim().split(/\s+/)[0] || '';

/**
 * Takes the last word of the full name as fallback. A single word such as 'Bo' therefore serves as
 * both first and last name.
 */
export const getLastName = (agent: MaybeAgent): string =>
  agent?.lastName || agent?.fullName?.trim().split(/\s+/).at(-1) || '';

const getDefaultName = (agent: MaybeAgent): string =>
  agent?.fullName || joinNames(agent?.firstName, agent?.lastName);

/**
 * Types without an entry, DEFAULT and PRO, fall through to `getDefaultName` in `getPreferredName`.
 */
const NAME_OF_TYPE: Partial<Record<AgentNameType, (agent: MaybeAgent) => string>> = {
  [AgentNameType.FULL]: (agent) => agent?.fullName || '',
  [AgentNameType.FIRST]: getFirstName,
  [AgentNameType.LAST]: getLastName,
};

/**
 * The trim comes before the `||`, so a name of spaces alone also ends up as the anonymous text.
 */
const getPreferredName = ({
  agent,
  type = AgentNameType.DEFAULT,
}: {
  agent: MaybeAgent;
  type?: AgentNameType;
}): string => (NAME_OF_TYPE[type] ?? getDefaultName)(agent).trim() || t('anonymous');

/** A verified primary number, or else simply the first one. */
const getPrimaryPhone = (agent: MaybeAgent, verifiedOnly = false): IPhone | undefined => {
  const isVerified = ({ status }: IPhone) => status === PhoneStatus.VERIFIED;
  // Filtering first means that the fallback to the first phone obeys `verifiedOnly` too.
  const phones = (agent?.phoneNumbers ?? []).filter((phone) => !verifiedOnly || isVerified(phone));
  // An unverified primary number gets no preference: with a verified '2' listed before an
  // unverified primary '1', the result is '2'. With '1' listed first it would be '1'.
  return phones.find((phone) => phone.primary && isVerified(phone)) ?? phones[0];
};

/**
 * Unlike phones, a primary address wins whether or not it is verified.
 */
const getPrimaryEmail = (agent: MaybeAgent): IEmail | undefined =>
  agent?.emails?.find(({ primary }) => primary) ?? agent?.emails?.[0];

export const agentOperations = {
  hasJoinedPilot: (agent: MaybeAgent): boolean => agent?.cvnPilotStatus === CvnPilotStatus.JOINED,
  canJoinPilot: (agent: MaybeAgent): boolean => agent?.cvnPilotStatus === CvnPilotStatus.CAN_JOIN,
  // A full name of spaces counts as missing here, so the initials then come from the first and
  // last name.
  getInitials: (agent: MaybeAgent): string =>
    getInitialsOfText(agent?.fullName?.trim() || joinNames(agent?.firstName, agent?.lastName)) ?? '',
  // Judges the primary address only; a verified secondary one does not help.
  isEmailVerified: (agent: MaybeAgent): boolean => Boolean(getPrimaryEmail(agent)?.verified),
  getPrimaryPhone,
  getPrimaryPhoneString: (agent: MaybeAgent): string => getPrimaryPhone(agent)?.phoneNumber ?? '',
  getPrimaryVerifiedPhoneString: (agent: MaybeAgent): string =>
    getPrimaryPhone(agent, true)?.phoneNumber ?? '',
  getPrimaryEmail,
  getPrimaryEmailString: (agent: MaybeAgent): string => getPrimaryEmail(agent)?.email ?? '',
  getPreferredName,
};

/**
 * The model's members are spread last and would win over an operation of the same name.
 */
export const Agent = {
  ...agentOperations,
  ...AgentBase<IAgent>({}, {}, AGENT_MODEL_NAME),
};
