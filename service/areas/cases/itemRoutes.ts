/*
 * Serves the routes that find, create, copy and move cases, and the one that adds further notes.
 * Creating, copying and moving all pass through createItem, which reads its input, stores the
 * case, enrols its members and then tells the rest of the service. Copying and moving afterwards
 * fill the new case from the old one and announce that as a happening of its own. The routes
 * answer with a record made for the caller, except where nothing was found or only the new note
 * was asked for.
 */
import { randomUUID } from 'node:crypto';
import type { Happenings } from '../../happenings';
import { readIsrlOf } from '../../isrl';
import { Refusal } from '../../refusal';
import { type Call, get, Nothing, post } from '../../router';
import { isRecord, type Json, type JsonRecord, oneOf } from '../../shape';
import type { State } from '../../state';
import { readTagIds } from '../tags';
import type { User } from '../users';
import { DEFAULT_AI, enrol, keepHidden, readAgent, unmask } from './members';
import { readFindings, saveNote } from './notes';
import { addCase, addNote, type Case, type Finding, isRetold, type Note, TYPES } from './records';
import { caseOfUuid, casesOf, check, hasRole, notAllowed } from './rights';
import { itemRecord, NOTE_CLASS, noteChild } from './wire';

export const ITEM = '/api/v1/128/{uuid}';

const NEW_ITEM = {
  item_type: 'text?',
  auto_add_default_agents: 'boolean?',
  initial_collaborators: 'texts?',
  initial_anonymity: 'boolean?',
  tag_uuids: 'texts?',
} as const;

/**
 * All fields are optional, since the callers fill in different ones. The note data may be any JSON
 * because fillNote passes over what is no record.
 */
interface NewItem {
  item_type?: string;
  auto_add_default_agents?: boolean;
  initial_collaborators?: string[];
  initial_anonymity?: boolean;
  tag_uuids?: string[];
  initial_note_data?: Json;
  initial_questions?: JsonRecord[];
}

/**
 * A record replaces both title and findings, so one without a title empties the title. Anything
 * else leaves the note as it is.
 */
function fillNote(note: Note, data: Json | undefined) {
  if (!isRecord(data)) return;
  note.title = typeof data.title === 'string' ? data.title : '';
  note.findings = readFindings(note, data.entities);
}

export function createItem(
  { service, state, me }: Pick<Call, 'service' | 'state' | 'me'>,
  fields: NewItem,
): Case {
  // All is read before anything is made, so that a refusal leaves nothing behind.
  const collaborators = (fields.initial_collaborators ?? []).map((isrl) => ({
    ...readAgent(state, unmask(state, isrl)),
    // Whoever was known only as anonymous stays so.
    is_anonymous: unmask(state, isrl) !== isrl,
  }));
  // The kind falls back to 'D', and the caller becomes the creator whatever the fields say.
  const item = addCase(state, {
    item_type: oneOf(TYPES, fields.item_type ?? 'D', 'kind of item'),
    creator_id: me.id,
    tag_ids: readTagIds(state, fields.tag_uuids ?? []),
  });
  fillNote(item.note, fields.initial_note_data);
  const hideAll = fields.initial_anonymity ?? false;
  enrol(state, item, me.isrl, 'CR', { is_anonymous: hideAll });
  for (const { kind, member_isrl, is_anonymous } of collaborators)
    enrol(state, item, member_isrl, kind === 'machine' ? 'COM' : 'COL', {
      is_anonymous: kind === 'user' && (is_anonymous || hideAll),
    });
  // The is_default mark lets findItem leave this agent out when it compares the people of an item.
  if (fields.auto_add_default_agents) enrol(state, item, DEFAULT_AI, 'COM', { is_default: true });
  // Told last, so that listeners meet a case whose note and members are already in place.
  service.tell('caseCreated', { item, by: me, questions: fields.initial_questions ?? [] });
  return item;
}

/**
 * Gives one text for the same people in whatever order and however often they are named: b, a, b
 * becomes 'a,b', and the default agent is dropped.
 */
const companyOf = (isrls: string[]) =>
  [...new Set(isrls)]
    .filter((isrl) => isrl !== DEFAULT_AI)
    .sort()
    .join();

/** The latest private item of that kind with just these members. One with a hidden member would give them away. */
function findItem(state: State, me: User, others: string[], type: string): Case | undefined {
  // The caller is added because members include them, while the request names only the others. The
  // comparison is for equality, so a discussion of three is not found when a fourth person is
  // named.
  const wanted = companyOf([me.isrl, ...others]);
  return casesOf(state, me)
    .filter(({ item_type, audience }) => item_type === type && audience === 'PRIV')
    .filter(({ members }) => members.every((one) => !one.is_anonymous || one.member_isrl === me.isrl))
    .filter(
      ({ members }) =>
        companyOf(members.flatMap((one) => (one.is_default ? [] : one.member_isrl))) === wanted,
    )
    .sort((a, b) => b.updated_at.localeCompare(a.updated_at))[0];
}

/**
 * Every finding, nested ones too, gets a fresh id that begins with the uuid of the receiving note,
 * so ids of the two notes never coincide. The other fields are copied shallowly: objects within
 * them stay shared with the source.
 */
const copyFindings = (findings: Finding[], note: Note): Finding[] =>
  findings.map((finding) => ({
    ...finding,
    id: `${note.uuid}:${randomUUID()}`,
    nodes: copyFindings(finding.nodes, note),
  }));

const idsOf = (kind: 'question' | 'chatItem', isrls: string[] = []) =>
  isrls.map((isrl) => Number(readIsrlOf(kind, isrl)));

export const itemRoutes = [
  get(
    '/api/v1/',
    {
      query: {
        collaborating_agents: 'texts?',
        create_if_none: 'boolean?',
        item_type: 'text?',
        auto_add_default_agents: 'boolean?',
        initial_note_data: 'record?',
      },
    },
    (call) => {
      const { state, me, query } = call;
      const { collaborating_agents: others = [], item_type = 'D' } = query;
      // Without named collaborators there is no search: the request either creates a new item or,
      // without create_if_none, answers with nothing.
      const known = others.length > 0 ? findItem(state, me, others, item_type) : undefined;
      if (!known && !query.create_if_none) return new Nothing();
      return itemRecord(state, me, known ?? createItem(call, { ...query, initial_collaborators: others }));
    },
  ),
  post(
    '/api/v1/',
    {
      body: {
        ...NEW_ITEM,
        include_fields: 'texts?',
        initial_note_data: 'any?',
        initial_questions: 'records?',
      },
    },
    (call) => itemRecord(call.state, call.me, createItem(call, call.body)),
  ),
  get(
    `${ITEM}/item_structure`,
    // The app names `only_primary` without a value; it gets all children.
    { query: { only_primary: 'text?', expand_fields: 'texts?' } },
    ({ state, me, params }) => itemRecord(state, me, caseOfUuid(state, params.uuid)),
  ),
  post(
    `${ITEM}/`,
    {
      body: {
        child_class_id: 'number',
        initial_note_data: 'record?',
        return_only_new_item: 'boolean?',
        primary: 'boolean?',
      },
    },
    ({ state, me, params, body }) => {
      const item = check(caseOfUuid(state, params.uuid), me, 'A_C');
      // Refused before addNote runs, so that an unsupported kind of child leaves no note behind.
      if (body.child_class_id !== NOTE_CLASS || body.primary)
        throw new Refusal('Not possible', 'Only further notes can be added to an item.');
      const note = addNote(state, { uuid: randomUUID(), case_uuid: item.uuid, creator_id: me.id });
      fillNote(note, body.initial_note_data);
      item.side_notes.push(note);
      return body.return_only_new_item ? noteChild(item, note) : itemRecord(state, me, item);
    },
  ),
  post(`${ITEM}/copy`, {}, (call) => {
    const { service, state, me, params } = call;
    const from = check(caseOfUuid(state, params.uuid), me);
    // A copy holds the accepted answers, which a solver must not get this way.
    if (!hasRole(from, me, 'COL') && !me.is_staff) throw notAllowed('Only its authors may copy a case.');
    // Members are not carried over. Copying a case with three collaborators gives one with the
    // caller alone, plus the default agent if the source had a default member.
    const item = createItem(call, {
      item_type: from.item_type,
      tag_uuids: from.tag_ids,
      auto_add_default_agents: from.members.some(({ is_default }) => is_default),
    });
    saveNote(service, me, item.note, {
      title: from.note.title,
      findings: copyFindings(from.note.findings, item.note),
    });
    // Comes after the note is saved, so listeners see the copy with its title and findings.
    service.tell('caseCopied', { from, item, by: me });
    return itemRecord(state, me, item);
  }),
  post(
    `${ITEM}/move`,
    {
      body: {
        ...NEW_ITEM,
        dest_item_isrl: 'text?',
        initial_title: 'text?',
        note_isrls: 'texts?',
        question_isrls: 'texts?',
        chat_item_isrls: 'texts?',
        publish_event: 'boolean?',
        options: 'record?',
      },
    },
    (call) => {
      const { service, state, me, params, body } = call;
      // What moves takes its answers along, and is gone from here.
      const from = check(caseOfUuid(state, params.uuid), me, 'E_I');
      // Refused before caseMoving is told, while nothing has been touched yet.
      if (body.dest_item_isrl) throw new Refusal('Not possible', 'Things can only be moved into a new item.');
      const questionIds = idsOf('question', body.question_isrls);
      const chatItemIds = idsOf('chatItem', body.chat_item_isrls);
      const noteUuids = (body.note_isrls ?? []).map((isrl) => readIsrlOf('note', isrl));
      // Only side notes of this very case can move; an id that belongs elsewhere is passed over
      // silently.
      const notes = from.side_notes.filter(({ uuid }) => noteUuids.includes(uuid));
      // A listener answers by setting movedTo on this object. It is read right after the call, so
      // a listener has to set it before tell returns.
      const moving: Happenings['caseMoving'] = { from, questionIds };
      service.tell('caseMoving', moving);
      // Whoever tries again after an order that failed goes on with the case that was made for it.
      if (moving.movedTo) return itemRecord(state, me, check(moving.movedTo, me, 'P_I'));
      // The new case starts with a title only; findings of the moved notes are copied into its
      // main note below, unless isRetold holds for the source.
      const item = createItem(call, { ...body, initial_note_data: { title: body.initial_title ?? '' } });
      // The question's pictures, and the messages that it referred to.
      if (!isRetold(from))
        item.note.findings = copyFindings(
          notes.flatMap(({ findings }) => findings),
          item.note,
        );
      // The notes themselves move, not copies. Their case_uuid, the old list and the new list must
      // change together, so that each note belongs to one case only.
      for (const note of notes) note.case_uuid = item.uuid;
      from.side_notes = from.side_notes.filter((note) => !notes.includes(note));
      item.side_notes = notes;
      // Told once both cases hold their final notes, so that listeners can move the questions and
      // chat items between them.
      service.tell('caseMoved', { from, item, by: me, questionIds, chatItemIds });
      keepHidden(from, item, me);
      return itemRecord(state, me, item);
    },
  ),
];
