import { createSelector } from '@reduxjs/toolkit';
import type { InstructionMessage } from '@/models/instructionMessage';
import type { NodeTree, Note, SlateNode } from '@/models/note';
import { stepNamed, withOwnEdit } from '@/runtime/steps/slice';
import type { AppState } from '@/runtime/store/state';
import { type NoteChanges, ownFindings, ownTitle } from './ownChanges';
import { getNoteKey } from './slice';

interface OfNote {
  noteUuid?: string | null;
}
interface AtFinding {
  instMsg?: InstructionMessage | null;
}

const NO_IDS: string[] = [];

const getNote = (state: AppState, { noteUuid }: OfNote): Note | undefined =>
  (noteUuid && state.NOTE?.[getNoteKey(noteUuid)]) || undefined;

const observationIdsForNote = (state: AppState, of: OfNote): string[] =>
  getNote(state, of)?.observationIds ?? NO_IDS;

const simpleJsonForNote = (state: AppState, of: OfNote): NodeTree | undefined =>
  getNote(state, of)?.simpleJson ?? undefined;

/** The document holds the title first, then the findings. */
const findings = (state: AppState, of: OfNote): SlateNode[] | undefined => {
  const tree = simpleJsonForNote(state, of);
  return Array.isArray(tree) ? (tree[1] as SlateNode[] | undefined) : undefined;
};

const getFindingIdForInstMsg = ({ instMsg }: AtFinding): string | undefined =>
  instMsg?.data?.findingId || undefined;

const findingsJsonForInstMsg = createSelector(
  [findings, (_state: AppState, { instMsg }: OfNote & AtFinding) => getFindingIdForInstMsg({ instMsg })],
  (nodes, findingId): SlateNode[] | null | undefined => {
    if (!findingId) return undefined;
    const found = Array.isArray(nodes) ? nodes.filter(({ id }) => id === findingId) : [];
    return found.length ? found : null;
  },
);

export const noteSelectors = {
  getNote,
  observationIdsForNote,
  hasFindings: (state: AppState, of: OfNote): boolean => observationIdsForNote(state, of).length > 0,
  simpleJsonForNote,
  /** As it was written here. */
  titleForNote: (state: AppState, of: OfNote): string =>
    withOwnEdit(state, ownTitle(of.noteUuid), getNote(state, of)?.title?.trim() ?? ''),
  findings,
  /** What an earlier page of the editor could not store, and only the next one can show. */
  refusedChanges: (state: AppState, { noteUuid }: OfNote): NoteChanges | undefined => {
    const step = stepNamed(state, ownFindings(noteUuid));
    return step?.stage === 'refused' ? { before: step.from, after: step.to } : undefined;
  },
  getFindingIdForInstMsg,
  findingsJsonForInstMsg,
};
