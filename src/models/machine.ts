/*
 * Builds machines on the shared agent model and gives each an identifier, keeping the one it has
 * or else making one from its id.
 */
import { ClassId } from '@/base/enums';
import { AgentBase, agentOperations, createAgentIsrl, type IAgent, MACHINE_MODEL_NAME } from './agent';
import { preProcess } from './group';
import type { ISRL } from './isrl';

/** An automated agent that answers in chats. */
export interface IMachine extends IAgent {
  description: string;
  /** Address of its picture. */
  mediaUrl: string;
}
export type Machine = IMachine;

const getIsrl = (machine?: Partial<IMachine> | null): ISRL | undefined =>
  machine ? machine.isrl || createAgentIsrl(ClassId.MACHINE, machine.id) : undefined;

/**
 * Returns a copy, so the machine passed in stays unchanged.
 */
export const postProcess = (machine: IMachine): IMachine => ({ ...machine, isrl: getIsrl(machine) });

/**
 * `getIsrl` comes last to replace any function of that name spread before it.
 */
export const Machine = {
  ...agentOperations,
  ...AgentBase<IMachine>({}, { description: '', mediaUrl: '' }, MACHINE_MODEL_NAME, {
    preProcess,
    postProcess,
  }),
  getIsrl,
};
