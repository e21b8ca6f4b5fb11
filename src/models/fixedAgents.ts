import { ClassId, ServiceId } from '@/base/enums';
import { isrlUtils } from './isrl';

// Zeros are given, since they count in the text of an identifier.
const coreAgent = (classId: ClassId, objectId: number) =>
  isrlUtils.create({ version: 1, serviceId: ServiceId.CORE, classId, objectId });

export const CVN_SYSTEM_USER_AGENT_ISRL = coreAgent(ClassId.USER, 1);
export const CVN_INSTITUTION_USER_AGENT_ISRL = coreAgent(ClassId.USER, 2);
export const CVN_AI_AGENT_ISRL = coreAgent(ClassId.MACHINE, 1);
export const CVN_GROUP_AGENT_ISRL = coreAgent(ClassId.GROUP, 1);
