import { get, post, put } from '../../router';
import { noteFor, noteRecord, readFindings, saveNote } from './notes';
import { caseOfUuid } from './rights';

const NOTE = '/api/v1/{uuid}';

export const noteRoutes = [
  get(NOTE, {}, ({ service, state, me, params }) =>
    noteRecord(service, me, noteFor(state, me, params.uuid, 'read')),
  ),
  post(`${NOTE}/title/`, { body: { title: 'text' } }, ({ service, state, me, params, body }) => {
    const note = noteFor(state, me, params.uuid, 'edit');
    // The app sends the title whenever its field is left; that alone is no news for the other members.
    if (body.title !== note.title) {
      saveNote(service, me, note, body);
      service.tell('caseRetitled', { item: caseOfUuid(state, note.case_uuid) });
    }
    return noteRecord(service, me, note);
  }),
  post(
    `${NOTE}/finding/`,
    { body: { finding: { title: 'text?', entities: 'records?' } } },
    ({ service, state, me, params, body }) => {
      const note = noteFor(state, me, params.uuid, 'edit');
      saveNote(service, me, note, {
        findings: [...note.findings, ...readFindings(note, body.finding.entities)],
      });
      return noteRecord(service, me, note);
    },
  ),
  // The editor's document is kept in the form in which it is read, so there is nothing left to work out.
  put(
    `${NOTE}/process_slate/`,
    { body: { case_id: 'text', expand_fields: 'texts?', process_json: 'boolean?' } },
    ({ service, state, me, params }) => noteRecord(service, me, noteFor(state, me, params.uuid, 'read')),
  ),
];
