import { randomUUID } from 'node:crypto';
import { TAG_PATTERN } from '@/models/markup/scan';
import { SUPPORTED_PARSING_XML_TAGS } from '@/models/markup/tags';
import { isrlText } from '../../isrl';
import { found } from '../../refusal';
import type { Service } from '../../service';
import { isRecord, type Json, type JsonRecord } from '../../shape';
import type { State } from '../../state';
import type { User } from '../users';
import { withMentionsFor } from './members';
import { type Case, type Finding, type Note, now, touch } from './records';
import { type Action, caseOfUuid, check, may } from './rights';

const isBlank = ({ text, media, nodes }: Finding): boolean =>
  !text.trim() && media.length === 0 && nodes.every(isBlank);

/** Without the empty lines that an editor leaves. */
export const written = (findings: Finding[]) => findings.filter((finding) => !isBlank(finding));

export const allLines = (findings: Finding[]): Finding[] =>
  written(findings).flatMap((finding) => [finding, ...allLines(finding.nodes)]);

/** In the order in which solving reveals them. */
export const observationIds = ({ findings }: Pick<Note, 'findings'>): string[] =>
  written(findings).map(({ id }) => id);

/** The text of the first `count` findings, or of all, as lists and searches show it. */
export const textOf = ({ findings }: Note, count?: number): string =>
  allLines(written(findings).slice(0, count))
    .map(({ text }) => text.trim())
    .filter(Boolean)
    .join(' ');

export const mediaOf = ({ findings }: Pick<Note, 'findings'>, count?: number): JsonRecord[] =>
  allLines(written(findings).slice(0, count)).flatMap(({ media }) => media);

const recordsIn = (list: Json | undefined) => (Array.isArray(list) ? list.filter(isRecord) : []);

/** Findings of a note, from records with any of `id`, `text` (or `title`), `media` and `nodes`. */
export const readFindings = (note: Note, entities: Json | undefined): Finding[] =>
  recordsIn(entities).map(({ id, text, title, media, nodes }) => ({
    id: typeof id === 'string' && id.startsWith(`${note.uuid}:`) ? id : `${note.uuid}:${randomUUID()}`,
    text: [text, title].find((value) => typeof value === 'string') ?? '',
    media: recordsIn(media),
    nodes: readFindings(note, nodes),
  }));

/** A side note may also be changed by whoever attached it. */
const editAction = (item: Case, note: Note, user: User): Action =>
  note !== item.note && note.creator_id === user.id ? 'A_C' : 'E_N';

/** The note, or a refusal when the user may not read or edit it. */
export function noteFor(state: State, user: User, uuid: string, purpose: 'read' | 'edit'): Note {
  const note = found(state.notes.get(uuid), 'Note');
  const item = caseOfUuid(state, note.case_uuid);
  check(item, user, purpose === 'read' ? 'V_N' : editAction(item, note, user));
  return note;
}

export function saveNote(
  service: Service,
  by: User,
  note: Note,
  change: Partial<Pick<Note, 'title' | 'findings'>>,
) {
  const item = caseOfUuid(service.state, note.case_uuid);
  Object.assign(note, change, { updated_at: now() });
  touch(item);
  if (note === item.note) service.tell('noteSaved', { item, by });
}

export const escapeMarkup = (text: string) =>
  text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;');

/** As the app reads it: "BP <90/60, pulse >120" and "seen on <date>" hold no markup. */
export const plainTextOf = (markup: string) =>
  markup
    .replace(TAG_PATTERN, (tag, _slash, name: string) =>
      SUPPORTED_PARSING_XML_TAGS.includes(name) ? '' : tag,
    )
    .replaceAll('&lt;', '<')
    .replaceAll('&gt;', '>')
    .replaceAll('&amp;', '&');

const nodesOf = (findings: Finding[], type: 'entity' | 'li'): object[] =>
  written(findings).map(({ id, text, media, nodes }) => ({
    type,
    id,
    text: escapeMarkup(text),
    media,
    nodes: nodesOf(nodes, 'li'),
  }));

/** A note as the calls send it. */
export function noteRecord(service: Service, reader: User, note: Note) {
  const item = caseOfUuid(service.state, note.case_uuid);
  const read = { item, note, reader, findings: note.findings };
  service.tell('findingsRead', read);
  const { uuid } = note;
  const { title, findings } = withMentionsFor(item, reader, { title: note.title, findings: read.findings });
  return {
    id: uuid,
    isrl: isrlText('note', uuid),
    context_isrl: item.isrl,
    top_level_item_id: item.uuid,
    hash: item.hash,
    chat_uuid: item.chat_uuid,
    primary: note === item.note,
    editable: may(item, reader, editAction(item, note, reader)),
    title,
    value: { title, findings },
    simple_json: [
      { type: 'title', id: `${uuid}:title`, text: escapeMarkup(title), media: [], nodes: [] },
      nodesOf(findings, 'entity'),
    ],
    observation_ids: observationIds({ findings }),
    created_at: note.created_at,
    updated_at: note.updated_at,
    published_at: item.published_at,
  };
}
