/*
 * Builds the identifiers that the mock data shares, from a text uuid for items and from a numeric
 * id for users, insights and questions.
 */
import { ClassId, ServiceId } from '@/base/enums';
import { createAgentIsrl } from '@/models/agent';
import { isrlUtils } from '@/models/isrl';

export const itemIsrlOf = (objectUuid: string) =>
  isrlUtils.create({ version: 1, serviceId: ServiceId.ITEM, classId: ClassId.ITEM, objectUuid });

/**
 * Insight and question both have object id 1, so the class alone tells them apart.
 */
const firstOfInsightService = (classId: ClassId) =>
  isrlUtils.create({ version: 1, serviceId: ServiceId.INSIGHT, classId, objectId: 1 });

export const userIsrlOf = (id: number) => createAgentIsrl(ClassId.USER, id);

/** Of a case that no service knows. */
export const contextIsrl = itemIsrlOf('abcd');
export const insightIsrl = firstOfInsightService(ClassId.INSIGHT);
export const questionIsrl = firstOfInsightService(ClassId.QUESTION);
