/*
 * Builds the ISRLs of agents with fixed ids once, at module load; id 1 occurs under three classes,
 * so class and id count together.
 */
import { ClassId } from '@/base/enums';
import { createAgentIsrl } from './agent';

export const CVN_SYSTEM_USER_AGENT_ISRL = createAgentIsrl(ClassId.USER, 1);
export const CVN_INSTITUTION_USER_AGENT_ISRL = createAgentIsrl(ClassId.USER, 2);
export const CVN_AI_AGENT_ISRL = createAgentIsrl(ClassId.MACHINE, 1);
export const CVN_GROUP_AGENT_ISRL = createAgentIsrl(ClassId.GROUP, 1);

/** Users who stand for the service itself. */
export const RESERVED_USER_IDS: ReadonlySet<number> = new Set([1, 2, 3, 5]);
