// The records that the app sends hold all of their fields. These read the ones that it may set.

import { isRecord, type Json, type JsonRecord, oneOf, pick } from '../../shape';
import type { Question } from './records';
import type { InsightFields, RationaleFields, TermFields } from './writing';

export function readQuestion(dict: JsonRecord): Partial<Question> {
  const fields = pick(
    {
      client_generated_uuid: 'text?',
      title: 'text?',
      position: 'count?',
      status: 'text?',
      answer_type: 'record?',
      ask_for_rationale: 'boolean?',
      note_isrl: 'text?',
    },
    dict,
  );
  // Called only to refuse an unknown status; its result is not needed. A missing or empty status
  // is not checked.
  if (fields.status) oneOf(['D', 'IP', 'F', 'DEL'], fields.status, 'status of a question');
  return fields;
}

/**
 * The uuid is required here, while `readQuestion` can do without one.
 */
export const readInsight = (dict: JsonRecord): InsightFields =>
  pick(
    {
      client_generated_uuid: 'text',
      final_answer: 'boolean?',
      observation_ids: 'texts?',
      submitted_at: 'time?',
    },
    dict,
  );

/**
 * Fills in what may be missing, since a `Term` always holds both fields: not deleted, and no
 * ontology record.
 */
export const readTerm = (dict: JsonRecord): TermFields => {
  const {
    deleted = false,
    ontological_json = null,
    ...term
  } = pick(
    {
      client_generated_uuid: 'text',
      title: 'text',
      position: 'count',
      deleted: 'boolean?',
      ontological_json: 'record?',
    },
    dict,
  );
  return { ...term, deleted, ontological_json };
};

/**
 * Without a list the result is undefined, which callers can tell from an empty list of terms.
 * Entries that are not records are skipped, not refused.
 */
export const readTerms = (dicts: Json | undefined) =>
  Array.isArray(dicts) ? dicts.filter(isRecord).map(readTerm) : undefined;

export function readRationale(dict: JsonRecord): RationaleFields {
  const { text, teaching_point, ...fields } = pick(
    { text: 'text?', teaching_point: 'text?', position: 'count?', entity: 'record?' },
    dict,
  );
  // A teaching point may bring its words under either name. An empty `text` still wins over
  // `teaching_point`, as only a missing one falls through. The result always has a text, so a
  // change sent without one empties it.
  return { ...fields, text: text ?? teaching_point ?? '' };
}
