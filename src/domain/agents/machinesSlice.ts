/*
 * Keeps the known machines by id and merges newer records into them. Records without news leave
 * the state object itself unchanged, so selectors built on it need not compute again.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import type { Machine } from '@/models/machine';
import { setMachines } from './actions';
import { isAsNew } from './groupsSlice';

/** By machine id. */
export type MachinesState = Record<string, Machine>;

declare module '@/runtime/store/state' {
  interface AppState {
    MACHINE?: MachinesState;
  }
}

export const INITIAL_MACHINES_STATE: MachinesState = {};

/**
 * Drops undefined fields so that a partial record can't wipe stored ones: { name: 'A', id: 7 }
 * merged with { name: undefined, id: 7 } keeps 'A'. A null is kept and does overwrite.
 */
const given = (machine: Machine): Machine =>
  Object.fromEntries(
    Object.entries(machine).filter(([, value]) => value !== undefined),
  ) as unknown as Machine;

export const machinesReducer = (state = INITIAL_MACHINES_STATE, action: UnknownAction): MachinesState => {
  if (!setMachines.match(action)) return state;
  // A machine passes unless both dates are known and the stored one is the same or later; a record
  // without a date is therefore merged.
  const newer = action.payload.machines.filter(
    (machine) => machine.id !== undefined && !isAsNew(state[machine.id], machine),
  );
  if (!newer.length) return state;
  const merged = newer.map((machine) => [machine.id, { ...state[machine.id ?? ''], ...given(machine) }]);
  return { ...state, ...Object.fromEntries(merged) };
};
