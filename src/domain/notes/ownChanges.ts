import { stepsOfNote } from '@/domain/items/ownSteps';

export const ownTitle = (noteUuid?: string | null) => ({ of: stepsOfNote(noteUuid), key: 'title' });
export const ownFindings = (noteUuid?: string | null) => ({ of: stepsOfNote(noteUuid), key: 'findings' });

/** Two states of the document that only the editor's page understands. */
export interface NoteChanges {
  before: unknown;
  after: unknown;
  /** What the page has sent by now, and nobody knows whether it has arrived. */
  sent?: unknown;
}
