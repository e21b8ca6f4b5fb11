import { ClassId, ServiceId } from '@/base/enums';
import { type ISRL, isrlUtils } from './isrl';

const SERVICE_OF_CLASS: Record<number, number | undefined> = {
  [ClassId.ITEM]: ServiceId.ITEM,
  [ClassId.CHAT]: ServiceId.CHAT,
  [ClassId.NOTE]: ServiceId.ZUROR,
};

/** The identifier of a case, or of a chat or note under it. */
export const createItemIsrl = (classId: number, objectUuid?: string): ISRL =>
  isrlUtils.create({
    version: 1,
    serviceId: SERVICE_OF_CLASS[classId] ?? ServiceId.CORE,
    classId,
    objectUuid,
  });
