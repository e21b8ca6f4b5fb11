/*
 * Turns raw data into the record of the right agent kind. The class is read from the data, looked
 * up in a table of models, and the chosen model does the reading; anything unlisted becomes a
 * plain agent.
 */
import { ClassId } from '@/base/enums';
import { Agent, type IAgent } from './agent';
import { readEach } from './baseModel';
import { Group } from './group';
import type { Incoming } from './incoming';
import { isrlUtils } from './isrl';
import { Machine } from './machine';
import { User } from './user';

type AgentModel = Pick<typeof Agent, 'fromJS' | 'fromApiData'>;

const MODEL_OF_CLASS = new Map<number, AgentModel>([
  [ClassId.USER, User],
  [ClassId.GROUP, Group],
  [ClassId.MACHINE, Machine],
]);

/**
 * An identifier decides alone: if it cannot be read, `classId` is not consulted.
 */
const classOf = (data: Incoming): number | undefined => {
  if (data.isrl) return isrlUtils.fromAny(data.isrl)?.classId;
  // A class without an id is not trusted to tell the kind, and an id of 0 counts as none.
  return data.id || data.objectId ? data.classId : undefined;
};

/**
 * Uses `??` because 0 is a real class, that of users; -1 matches no entry.
 */
const modelFor = (data: Incoming): AgentModel => MODEL_OF_CLASS.get(classOf(data) ?? -1) ?? Agent;

type List = readonly Incoming[] | null | undefined;

/** The record that the agent's class calls for. */
export const createAgentFromJsData = (data: Incoming): IAgent => modelFor(data).fromJS(data);
export const createAgentsFromJsDataList = (list: List) => readEach(list, createAgentFromJsData);

export const createAgentFromApiData = (data: Incoming): IAgent => modelFor(data).fromApiData(data);
export const createAgentsFromApiDataList = (list: List) => readEach(list, createAgentFromApiData);
