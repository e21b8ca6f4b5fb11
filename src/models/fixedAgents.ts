import { ClassId } from '@/base/enums';
import { createAgentIsrl } from './agent';

export const CVN_SYSTEM_USER_AGENT_ISRL = createAgentIsrl(ClassId.USER, 1);
export const CVN_INSTITUTION_USER_AGENT_ISRL = createAgentIsrl(ClassId.USER, 2);
export const CVN_AI_AGENT_ISRL = createAgentIsrl(ClassId.MACHINE, 1);
export const CVN_GROUP_AGENT_ISRL = createAgentIsrl(ClassId.GROUP, 1);
