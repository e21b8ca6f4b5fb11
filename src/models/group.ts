import { ClassId, MEMBERSHIP_ROLE, MEMBERSHIP_STATUS } from '@/base/enums';
import {
  AgentBase,
  agentOperations,
  preProcess as agentPreProcess,
  createAgentIsrl,
  GROUP_MODEL_NAME,
  type IAgent,
} from './agent';
import { BaseModel } from './baseModel';
import type { Incoming } from './incoming';
import type { ISRL } from './isrl';
import { grants, roleChecks } from './roleRanking';

/** The services' names of a group's fields, and the keys of group requests. */
export const API_FIELDS = {
  DESCRIPTION: 'description',
  EXPAND_FIELDS: 'expand_fields',
  HASH: 'hash',
  ID: 'id',
  INCLUDE_FIELDS: 'include_fields',
  IS_MEMBER: 'is_member',
  MEMBERS: 'members',
  NAME: 'name',
  PHOTO_ORIGINAL: 'photo_original',
  PROFILE_PHOTO: 'profile_photo',
  UUID: 'uuid',
} as const;

export interface GroupMembership {
  modelName?: string;
  /** Class and object id of the agent who is the member. */
  classId: number;
  objectId: number;
  groupId: number;
  id: number;
  isMember?: boolean;
  role: string;
  status: string;
  type: string;
}

export const GroupMembershipFields: GroupMembership = {
  classId: -1,
  objectId: -1,
  groupId: -1,
  id: -1,
  isMember: undefined,
  role: MEMBERSHIP_ROLE.VIEWER,
  status: MEMBERSHIP_STATUS.INVITED,
  type: '',
};

/** Groups give no right by the roles of managers and commenters: `isManager` asks for the former. */
const PERMISSION_ROLES: readonly string[] = [
  MEMBERSHIP_ROLE.VIEWER,
  MEMBERSHIP_ROLE.SOLVER,
  MEMBERSHIP_ROLE.COLLABORATOR,
  MEMBERSHIP_ROLE.REVIEWER,
  MEMBERSHIP_ROLE.ADMIN,
  MEMBERSHIP_ROLE.CREATOR,
];

export const GroupMembership = {
  ...BaseModel<GroupMembership>({}, GroupMembershipFields, 'GroupMembership'),
  ...roleChecks,
  hasRolePermission: (membership: GroupMembership | null | undefined, role: string): boolean =>
    PERMISSION_ROLES.includes(role) && grants(role)(membership),
};

/** An agent that stands for several users. */
export interface IGroup extends IAgent {
  description: string;
  uuid: string;
  isMember?: boolean;
  members: GroupMembership[];
  photoOriginal: string;
}
export type Group = IGroup;

const getIsrl = (group?: Partial<IGroup> | null): ISRL | undefined =>
  group ? group.isrl || createAgentIsrl(ClassId.GROUP, group.id) : undefined;

/** Groups and machines have one `name`; it stands in when no full name is left after trimming. */
export const preProcess = <Data extends Incoming<IAgent>>(data: Data): Data => {
  const agent = agentPreProcess(data);
  return { ...agent, fullName: agent.fullName || data.name || '' };
};

export const postProcess = (group: IGroup): IGroup => ({ ...group, isrl: getIsrl(group) });

export const Group = {
  ...agentOperations,
  ...AgentBase<IGroup>(
    { members: GroupMembership.fromJSList },
    { description: '', uuid: '', isMember: undefined, members: [], photoOriginal: '' },
    GROUP_MODEL_NAME,
    { preProcess, postProcess },
  ),
  getIsrl,
};
