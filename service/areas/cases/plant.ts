/*
 * Turns a written description of a case into records in the state, and builds such a description
 * from the looser input of a command. The command fills in defaults, hands the result to the
 * service under a fresh uuid and reads the case back by that uuid, so it has to be in the state by
 * then. Planting goes straight to the state: case first, then its note, then its members, and none
 * of these steps tells the other areas.
 */
import { randomUUID } from 'node:crypto';
import { isrlText } from '../../isrl';
import { malformed } from '../../refusal';
import type { Command } from '../../router';
import { fixedUuid } from '../../seed/ids';
import { specialtyNamed } from '../../seed/specialties';
import { TAG_CME } from '../../seed/tagIds';
import type { Author, WrittenCase, WrittenMessage, WrittenQuestion } from '../../seed/writtenCase';
import { isRecord, type Json, type JsonRecord } from '../../shape';
import type { State } from '../../state';
import { mediaRecords } from '../media';
import { DEFAULT_AI, enrol } from './members';
import { addCase, type Finding } from './records';
import { caseOfUuid } from './rights';

const DAY = 24 * 60 * 60 * 1000;

export const isrlOfAuthor = (author: Author) =>
  typeof author === 'number' ? isrlText('user', author) : isrlText('machine', Number(author.slice(3)));

/**
 * An open discussion ("O" with type "D") stays private, while "O" with any other type is public.
 */
const isPublic = ({ type, status }: WrittenCase) =>
  ['PUB', 'APPR', 'CL'].includes(status) || (status === 'O' && type !== 'D');

export function plantCase(state: State, written: WrittenCase, uuid: string) {
  const created_at = new Date(Date.now() - written.daysAgo * DAY).toISOString();
  // When the case is not public, the spread adds nothing, and the defaults of `addCase` stay:
  // private and never published.
  const item = addCase(state, {
    uuid,
    item_type: written.type,
    status: written.status,
    creator_id: written.creatorId,
    tag_ids: [
      ...(written.specialties ?? []).map((name) => specialtyNamed(name).id),
      ...(written.givesCme ? [TAG_CME] : []),
    ],
    created_at,
    ...(isPublic(written) && { audience: 'PUB', published_at: created_at }),
  });

  // The note's uuid has to lead the id, since `readFindings` gives a new id to any record without
  // that prefix. A place such as "0.1" is the second detail of the first finding.
  const line = (place: string, text: string, files?: string[]): Finding => ({
    id: `${item.note.uuid}:${fixedUuid(`finding ${uuid} ${place}`)}`,
    text,
    media: mediaRecords(files),
    nodes: [],
  });
  item.note.title = written.title;
  item.note.findings = (written.findings ?? []).map(({ text, details = [], files }, place) => ({
    ...line(`${place}`, text, files),
    nodes: details.map((detail, below) => line(`${place}.${below}`, detail)),
  }));

  const add = (author: Author, role: string, is_anonymous = false) =>
    enrol(state, item, isrlOfAuthor(author), role, { created_at, is_anonymous });
  // The creator comes first because `enrol` leaves existing members as they are: named again
  // below, they keep "CR" and their anonymity.
  add(written.creatorId, 'CR', written.isAnonymous);
  for (const [userId, role] of written.members ?? []) add(userId, role);
  if (written.type !== 'TC') enrol(state, item, DEFAULT_AI, 'COM', { created_at, is_default: true });
  // Comes last, so that "S" goes only to those who answer without being members yet.
  for (const { by } of (written.questions ?? []).flatMap(({ answers = [] }) => answers)) add(by, 'S');
}

const SENTENCE = 'The picture has not changed since yesterday, so I would repeat the test before we decide. ';

/** Of mixed lengths; every tenth answers the one before it. */
function madeUpTalk(count: number, authors: number[]): WrittenMessage[] {
  const talk: WrittenMessage[] = [];
  for (let number = 1; number <= count; number += 1) {
    // Message 3 gets the sentence three times, message 6 six times and message 7 none, as 7 % 7 is
    // 0.
    const text = `Message ${number}. ${SENTENCE.repeat([0, 1, 0, 3, 0, 0, 6][number % 7] ?? 0)}`.trim();
    const message = { by: authors[number % authors.length] ?? 0, text };
    const before = talk.at(-1);
    // A reply is not pushed, so message 11 follows 9 at the top level, and a count of 20 gives 18
    // entries.
    if (before && number % 10 === 0) before.replies = [message];
    else talk.push(message);
  }
  return talk;
}

const listOf = <T>(list: Json | undefined, read: (entry: Json) => unknown) =>
  (Array.isArray(list) ? list.map(read) : []) as T[];

const readQuestion = ({ solution, ask_for_rationale, ...others }: JsonRecord) => ({
  ...(solution !== undefined && { accepted: [solution] }),
  ...(ask_for_rationale !== undefined && { askForRationale: ask_for_rationale }),
  ...others,
});

/** Takes the short forms below, and every field of a written case under its own name. */
export const makeCase: Command = (service, input) => {
  const { item_type, creator_id, members, findings, questions, offer, messages, ...others } = input;
  if (typeof others.title !== 'string') throw malformed('Missing field', 'A case needs a "title".');
  // `others` is spread last, so a `status` or `creatorId` given under its own name beats the
  // default.
  const written = {
    type: item_type ?? 'TC',
    status: (item_type ?? others.type) === 'D' ? 'DR' : 'PUB',
    daysAgo: 0,
    creatorId: creator_id ?? 43,
    members: listOf(members, (entry) => (isRecord(entry) ? [entry.user_id, entry.role ?? 'S'] : entry)),
    findings: listOf(findings, (entry) => (isRecord(entry) ? entry : { text: entry })),
    questions: listOf<WrittenQuestion>(questions, (entry) => readQuestion(entry as JsonRecord)),
    ...(isRecord(offer) && {
      offer: { amount: offer.amount, timeToFulfill: offer.time_to_fulfill ?? offer.timeToFulfill },
    }),
    ...others,
  } as WrittenCase;
  if (typeof messages === 'number')
    written.talk = madeUpTalk(messages, [written.creatorId, ...(written.members ?? []).map(([id]) => id)]);

  const uuid = randomUUID();
  service.plant(written, uuid);
  const { isrl, hash, chat_uuid, note } = caseOfUuid(service.state, uuid);
  return { uuid, isrl, hash, chat_uuid, note_uuid: note.uuid };
};
