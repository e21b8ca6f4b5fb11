/*
 * Opens a member's profile if that member is a user and not anonymous; for others, opening does
 * nothing.
 */
import { ClassId } from '@/base/enums';
import { openProfile } from '@/features/agents/openProfile';
import { Agent } from '@/models/agent';

export const hasProfile = ({ agent }: { agent: Agent }) =>
  agent.isrl?.classId === ClassId.USER && !agent.isAnonymous;

export const openMemberProfile = ({ agent }: { agent: Agent }) => {
  if (hasProfile({ agent })) openProfile(agent.id, Agent.getPreferredName({ agent }));
};
