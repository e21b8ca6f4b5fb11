// A finding stands in the note, where solvers read it, and in the chat, where everybody else does.
import type { Service } from '../../service';
import { recordOf } from '../../shape';
import { ANYBODY, withMentionsFor } from '../cases/members';
import { allLines, plainTextOf, readFindings, saveNote, written } from '../cases/notes';
import { type Case, type Finding, isTraining } from '../cases/records';
import { may } from '../cases/rights';
import type { User } from '../users';
import { changeMessage, postMessage, removeMessage } from './posting';
import { questionIn } from './questions';
import { type ChatItem, talkOf } from './records';
import { caseOfChat } from './shown';

const BULLET = '• ';

export const messageOf = (finding: Finding) => {
  const [title = '', ...details] = allLines([finding]).map(({ text }) => text);
  return {
    message: [title, ...details.map((detail) => BULLET + detail)].join('\n'),
    media: Object.fromEntries(
      allLines([finding]).flatMap(({ media }) => media.map((file) => [`${file.id}`, file])),
    ),
  };
};

/** Without formatting, which a note doesn't keep. */
export const linesOf = ({ message }: Pick<ChatItem, 'message'>) =>
  plainTextOf(message)
    .split('\n')
    .map((line) => (line.startsWith(BULLET) ? line.slice(BULLET.length) : line).trim())
    .filter(Boolean);

export const filesOf = (item: Pick<ChatItem, 'media'>) =>
  Object.values(item.media).map((file) => `${recordOf(file).id}`);

export const outlineOf = (item: Pick<ChatItem, 'message' | 'media'>) =>
  JSON.stringify([linesOf(item), filesOf(item).sort()]);

/** An order brings the pictures of its questions. They are told with those, for as long as they stand in the chat. */
function withoutAsked(findings: Finding[], messages: ChatItem[]) {
  const asked = messages.filter((message) => questionIn(message.instruction_messages)).flatMap(filesOf);
  return findings.filter(
    ({ text, media }) => text || media.length === 0 || !media.every(({ id }) => asked.includes(`${id}`)),
  );
}

/** Brings the chat up to date with the note. Solvers of a training case learn of its findings one by one instead. */
export function showFindings(service: Service, itsCase: Case, author: User) {
  if (isTraining(itsCase)) return;
  const { findings: items, messages } = talkOf(service.state, itsCase.chat_uuid);
  itsCase.note.findings = withoutAsked(itsCase.note.findings, messages);
  const findings = written(itsCase.note.findings);
  for (const finding of findings) {
    const content = messageOf(finding);
    const isSame = (item: ChatItem) => !item.deleted_at && outlineOf(item) === outlineOf(content);
    const item = items.get(finding.id);
    if (item) {
      if (!item.deleted_at && !isSame(item)) changeMessage(service, item, content);
    } else if (!messages.some((one) => isSame(one) && ![...items.values()].includes(one))) {
      items.set(finding.id, postMessage(service, itsCase.chat_uuid, author.isrl, content));
    }
  }
  for (const [id, item] of items) {
    if (!item.deleted_at && !findings.some((finding) => finding.id === id)) removeMessage(service, item);
  }
}

/** Brings the note up to date with a message of the chat that is a finding, or has just been made into one. */
export function noteFinding(service: Service, item: ChatItem, by: User) {
  const itsCase = caseOfChat(service.state, item.chat_uuid);
  const { findings: items } = talkOf(service.state, item.chat_uuid);
  const named = item.instruction_messages.find(({ instruction_type }) => instruction_type === 'SHOW_FINDING');
  const id = [...items].find(([, one]) => one === item)?.[0] ?? recordOf(named?.data).finding_id;
  if (typeof id !== 'string' || !may(itsCase, by, 'E_N')) return;

  const { note } = itsCase;
  // A note keeps no mentions, just their words, which nobody could hide later.
  const [text = '', ...details] = linesOf(withMentionsFor(itsCase, ANYBODY, item));
  const known = note.findings.find((finding) => finding.id === id);
  const nodes = details.map((detail, place) => ({ id: known?.nodes[place]?.id ?? null, text: detail }));
  const isGone = item.deleted_at || (!text && Object.keys(item.media).length === 0);
  const [changed] = isGone ? [] : readFindings(note, [{ id, text, nodes, media: Object.values(item.media) }]);
  if (changed) items.set(changed.id, item);
  const others = note.findings.flatMap((finding) => (finding === known ? (changed ?? []) : finding));
  saveNote(service, by, note, { findings: changed && !known ? [...others, changed] : others });
}
