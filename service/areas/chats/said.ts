// Whoever has yet to answer a case doesn't read its chat. What was said there of the patient stands among the findings
// for them. It is read anew each time: what is corrected or deleted is so for everybody.
import { readIsrl } from '../../isrl';
import type { State } from '../../state';
import { ANYBODY, withMentionsFor } from '../cases/members';
import { written } from '../cases/notes';
import { type Case, type Finding, isRetold } from '../cases/records';
import { hasRole } from '../cases/rights';
import { openQuestionsOf } from '../insights/records';
import { filesOf, linesOf, messageOf, outlineOf } from './findings';
import { isAbout, questionIn } from './questions';
import { type ChatItem, parentOf, talkOf } from './records';

/**
 * Whoever is let into a draft tells of the patient. Once it is posted, experts talk there, too; and what is older than the
 * case came along with its question.
 */
const isByAuthor = ({ created_at, created_by_isrl }: ChatItem, item: Case) => {
  const { kind, id } = readIsrl(created_by_isrl);
  const isOfDraft = created_at >= item.created_at && created_at <= (item.published_at ?? '');
  return kind === 'user' && (isOfDraft || hasRole(item, { id: Number(id) }, 'COL'));
};

/** Taken out of the draft, alone or with all around it. What is archived after the posting only tidies the chat up. */
const wasLeftOut = (state: State, message: ChatItem | undefined, postedAt: string | null): boolean =>
  message !== undefined &&
  ((message.archived_at !== null && message.archived_at <= (postedAt ?? '')) ||
    wasLeftOut(state, parentOf(state, message), postedAt));

/** Without answers, and without what only points elsewhere. */
function saidIn(state: State, item: Case, until: string) {
  const questions = openQuestionsOf(state, item.uuid);
  return talkOf(state, item.chat_uuid).messages.filter(
    (message) =>
      message.created_at <= until &&
      !message.deleted_at &&
      (message.instruction_messages.length === 0 || questionIn(message.instruction_messages)) &&
      (isByAuthor(message, item) || questions.some((question) => isAbout(message, question))) &&
      !wasLeftOut(state, message, item.published_at),
  );
}

const asFinding = (item: Case, message: ChatItem): Finding => {
  const [text = '', ...details] = linesOf(withMentionsFor(item, ANYBODY, message));
  const id = `${item.note.uuid}:${message.client_generated_id}`;
  const nodes = details.map((detail, place) => ({
    id: `${id}:${place}`,
    text: detail,
    media: [],
    nodes: [],
  }));
  return { id, text, media: Object.values(message.media) as Finding['media'], nodes };
};

const isAskedIn = (state: State, item: Case, message: ChatItem) =>
  [...(state.questionsOfCase.get(item.uuid) ?? [])].some((question) => isAbout(message, question));

/** What was told of the patient where the case's question was asked first. */
function toldBefore(state: State, item: Case): Finding[] {
  const { from } = talkOf(state, item.chat_uuid);
  if (!from || !isRetold(from)) return [];
  const said = saidIn(state, from, item.created_at).filter((message) => !isAskedIn(state, item, message));
  return [
    ...toldBefore(state, from),
    ...from.note.findings,
    ...said.map((message) => asFinding(from, message)),
  ];
}

/** All that those read as findings who don't write the case, each thing once. */
export function findingsTold(state: State, item: Case): Finding[] {
  const said = saidIn(state, item, item.published_at ?? '').map((message) =>
    // Its questions have a place of their own.
    asFinding(item, isAskedIn(state, item, message) ? { ...message, message: '' } : message),
  );
  const told = new Set<string>();
  return written([...toldBefore(state, item), ...item.note.findings, ...said]).filter((finding) => {
    const outline = outlineOf(messageOf(finding));
    return !told.has(outline) && told.add(outline);
  });
}

/** What a question took along for the AIs, as far as it still stands in the chat. */
export function stillSaid(state: State, item: Case, findings: Finding[]): Finding[] {
  const { from, messages } = talkOf(state, item.chat_uuid);
  const said = [...messages, ...(from ? talkOf(state, from.chat_uuid).messages : [])];
  const words = said.map((message) => JSON.stringify(linesOf(message)));
  const files = said.flatMap(filesOf);
  return findings
    .filter(({ text }) => !text || words.includes(JSON.stringify(linesOf({ message: text }))))
    .map((finding) => ({ ...finding, media: finding.media.filter(({ id }) => files.includes(`${id}`)) }));
}
