import { randomUUID } from 'node:crypto';
import { isrlText } from '../../isrl';
import type { Group } from '../../seed/agents';
import { fixedUuid } from '../../seed/ids';
import { TAG_INSIGHT, TAG_TRAINING } from '../../seed/tagIds';
import type { Service } from '../../service';
import type { JsonRecord } from '../../shape';
import type { State } from '../../state';
import type { User } from '../users';

/** From the lowest to the highest. */
export const ROLES = ['S', 'V', 'COM', 'COL', 'M', 'R', 'A', 'CR'];
export const TYPES = ['TC', 'MR', 'CC', 'PC', 'D', 'NO', 'CH'];
export const STATUSES = ['DR', 'SUB', 'IR', 'DISP', 'APPR', 'PUB', 'O', 'CL', 'DEL'];

export interface Member {
  id: number;
  kind: 'user' | 'group' | 'machine';
  agent_id: number;
  member_isrl: string;
  /** Of a group: everybody in it holds this membership. */
  group?: Group;
  role: string;
  /** Active, or invited and not come yet. */
  status: 'A' | 'I';
  is_anonymous: boolean;
  notifications_muted: boolean;
  /** The AI that every new item gets; nobody chose it. */
  is_default: boolean;
  created_at: string;
}

export interface Finding {
  /** The note's uuid, ":" and a uuid of its own. */
  id: string;
  /** As it was typed. */
  text: string;
  /** Media records. */
  media: JsonRecord[];
  /** The lines that stand indented below it. */
  nodes: Finding[];
}

export interface Note {
  uuid: string;
  case_uuid: string;
  creator_id: number;
  title: string;
  findings: Finding[];
  created_at: string;
  updated_at: string;
}

/** Every top-level item: a case to solve, a discussion, somebody's own note. */
export interface Case {
  uuid: string;
  isrl: string;
  hash: string;
  chat_uuid: string;
  item_type: string;
  status: string;
  /** "PUB" opens it to every member of the service. */
  audience: 'PRIV' | 'PUB';
  creator_id: number;
  tag_ids: string[];
  members: Member[];
  /** Who left while anonymous: what they did here must not come to bear their name. */
  hidden_leavers: Member[];
  /** Holds the title and the findings. */
  note: Note;
  /** What was attached to questions in the chat. */
  side_notes: Note[];
  created_at: string;
  updated_at: string;
  published_at: string | null;
}

declare module '../../state' {
  interface State {
    /** By their uuid, in the order in which they were made. */
    cases: Map<string, Case>;
    casesByChat: Map<string, Case>;
    casesByHash: Map<string, Case>;
    /** The identifier of a user, group or machine → the cases of which it is a member. */
    casesByMember: Map<string, Set<Case>>;
    members: Map<number, Member>;
    notes: Map<string, Note>;
  }
}

declare module '../../happenings' {
  interface Happenings {
    /** Not told of planted cases. `questions` are the records that the creator sent along. */
    caseCreated: { item: Case; by: User; questions: JsonRecord[] };
    /** Follows `caseCreated` of the copy. */
    caseCopied: { from: Case; item: Case; by: User };
    /** Told before anything is made. An area refuses, or names the case to which these questions have moved before. */
    caseMoving: { from: Case; questionIds: number[]; movedTo?: Case };
    /** Follows `caseCreated` of the new case. Only what belongs to `from` may be taken over. */
    caseMoved: { from: Case; item: Case; by: User; questionIds: number[]; chatItemIds: number[] };
    /** The note with the case's findings. */
    noteSaved: { item: Case; by: User };
    /** An area puts in what the reader has to know besides, and takes out what nobody is to read any more. */
    findingsRead: { item: Case; note: Note; reader: User; findings: Finding[] };
    caseStatusChanged: { item: Case; before: string };
    caseRetitled: { item: Case };
    memberAdded: { item: Case; member: Member };
    memberChanged: { item: Case; member: Member };
    memberRemoved: { item: Case; member: Member };
  }
}

export const now = () => new Date().toISOString();

export const isTraining = ({ item_type }: Pick<Case, 'item_type'>) => ['TC', 'MR'].includes(item_type);
export const isCommunity = ({ item_type }: Pick<Case, 'item_type'>) => ['CC', 'PC'].includes(item_type);

/** Whoever answers a question that has moved out of such a case reads what is told there, so no findings go along. */
export const isRetold = (item: Case) => item.audience === 'PUB' && item.status !== 'DEL' && !isTraining(item);

const tagsOfType = (item: Pick<Case, 'item_type'>) => {
  if (isTraining(item)) return [TAG_TRAINING];
  return isCommunity(item) ? [TAG_INSIGHT] : [];
};

export function addNote(state: State, fields: Pick<Note, 'uuid' | 'case_uuid' | 'creator_id'>, at = now()) {
  const note: Note = { ...fields, title: '', findings: [], created_at: at, updated_at: at };
  state.notes.set(note.uuid, note);
  return note;
}

/** A private draft with an empty note and no members yet. */
export function addCase(state: State, fields: Pick<Case, 'item_type' | 'creator_id'> & Partial<Case>): Case {
  const { uuid = randomUUID(), creator_id, created_at = now() } = fields;
  const item: Case = {
    uuid,
    isrl: isrlText('case', uuid),
    hash: `case${state.cases.size + 1}`,
    chat_uuid: fixedUuid(`chat ${uuid}`),
    status: 'DR',
    audience: 'PRIV',
    members: [],
    hidden_leavers: [],
    note: addNote(state, { uuid: fixedUuid(`note ${uuid}`), case_uuid: uuid, creator_id }, created_at),
    side_notes: [],
    created_at,
    updated_at: created_at,
    published_at: null,
    ...fields,
    tag_ids: [...new Set([...tagsOfType(fields), ...(fields.tag_ids ?? [])])],
  };
  state.cases.set(uuid, item);
  state.casesByChat.set(item.chat_uuid, item);
  state.casesByHash.set(item.hash, item);
  return item;
}

export function addTag(item: Case, tagId: string) {
  if (!item.tag_ids.includes(tagId)) item.tag_ids.push(tagId);
}

/** Something has happened in the case: lists order by this time. */
export function touch(item: Case, at = now()) {
  if (at > item.updated_at) item.updated_at = at;
}

export function setStatus(service: Service, item: Case, status: string) {
  const before = item.status;
  if (status === before) return;
  item.status = status;
  touch(item);
  service.tell('caseStatusChanged', { item, before });
}

/** Opens the case to everybody. What has no questions to solve becomes a community case by this. */
export function publish(service: Service, item: Case, status: 'PUB' | 'APPR' = 'PUB') {
  if (!isTraining(item) && !isCommunity(item)) item.item_type = 'CC';
  item.tag_ids = [...new Set([...tagsOfType(item), ...item.tag_ids])];
  item.audience = 'PUB';
  item.published_at ??= now();
  setStatus(service, item, status);
}
