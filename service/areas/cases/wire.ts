// Cases, their settings and their members as the calls send them to one reader.
import { isrlText } from '../../isrl';
import type { State } from '../../state';
import { agentFor } from '../directory';
import { plainId, tagOf } from '../tags';
import type { User } from '../users';
import { ANONYMOUS, creatorShownAs, isHiddenFrom, shownId } from './members';
import type { Case, Member, Note } from './records';
import { allowedActions, isHeldBy, isOwn, maySee, membershipOf } from './rights';

const ITEM_CLASS = 128;
export const NOTE_CLASS = 48;
const CHAT_CLASS = 44;
/**
 * Indexed by the kind of a member: a 'machine' goes out with class_id 212.
 */
const AGENT_CLASSES = { user: 0, group: 47, machine: 212 };

/**
 * An id without a tag is dropped, so this list can be shorter than tag_uuids in the same setting
 * record.
 */
export const tagsOf = (state: State, item: Case) => item.tag_ids.flatMap((id) => tagOf(state, id) ?? []);

/** The record of a member, or one that stands for whoever is anonymous; nothing for an account that is gone. */
export function agentOf(state: State, reader: User, member: Member, fields?: string[]): object | null {
  // Hiding is tested first, because agentFor is given the real member_isrl.
  if (!isHiddenFrom(member, reader)) return agentFor(state, reader, member.member_isrl, fields);
  // The shown id serves as id and also inside the isrl, so that neither gives the real account
  // away.
  const id = shownId(member, reader);
  return { id, isrl: isrlText(member.kind, id), full_name: ANONYMOUS, is_anonymous: true };
}

/**
 * A membership as one reader may see it. object_id goes through shownId, and the mute is told to
 * its owner alone: for others it reads false, whatever is stored.
 */
export const membershipRecord = (item: Case, member: Member, reader: User) => ({
  id: member.id,
  item_class_id: ITEM_CLASS,
  item_object_id: item.uuid,
  class_id: AGENT_CLASSES[member.kind],
  object_id: shownId(member, reader),
  role: member.role,
  status: member.status,
  is_member: isHeldBy(member, reader),
  is_anonymous: member.is_anonymous,
  notifications_muted: isOwn(member, reader) && member.notifications_muted,
  created_at: member.created_at,
});

/**
 * Depends on the reader as well as the case: the creator may be shown as anonymous, and
 * notifications_muted is the reader's own, false without a membership.
 */
export function settingRecord(state: State, reader: User, item: Case) {
  const creator = creatorShownAs(state, item, reader);
  return {
    item_class_id: ITEM_CLASS,
    item_object_id: item.uuid,
    item_type: item.item_type,
    status: item.status,
    audience: item.audience,
    created_by_id: creator.id,
    is_anonymous: creator.is_anonymous,
    notifications_muted: membershipOf(item, reader)?.notifications_muted ?? false,
    tag_uuids: item.tag_ids.map(plainId),
    tags: tagsOf(state, item),
    created_at: item.created_at,
    updated_at: item.updated_at,
    published_at: item.published_at,
  };
}

/**
 * primary compares identity, so the note passed in has to be the stored object and not a copy of
 * it.
 */
export const noteChild = (item: Case, note: Note) => ({
  class_id: NOTE_CLASS,
  object_id: note.uuid,
  primary: note === item.note,
  created_at: note.created_at,
});

export function itemRecord(state: State, reader: User, item: Case) {
  const { uuid, item_type, status } = item;
  // Built before the test of access, because the short and the full record both begin with it.
  const head = { class_id: ITEM_CLASS, object_id: uuid, allowed_actions: allowedActions(item, reader) };
  // Just enough for the app to tell that it may not enter, and in which role a link would let it.
  if (!maySee(item, reader)) return { ...head, item_setting: { item_object_id: uuid, item_type, status } };
  // The main note comes before the side notes, so the first child with NOTE_CLASS is the primary
  // one.
  return {
    ...head,
    hash: item.hash,
    item_setting: settingRecord(state, reader, item),
    item_memberships: item.members.map((member) => membershipRecord(item, member, reader)),
    children: [
      { class_id: CHAT_CLASS, object_id: item.chat_uuid, primary: true, created_at: item.created_at },
      ...[item.note, ...item.side_notes].map((note) => noteChild(item, note)),
    ],
    created_at: item.created_at,
    updated_at: item.updated_at,
  };
}
