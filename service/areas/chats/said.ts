// Whoever has yet to answer a case doesn't read its chat. What was said there of the patient stands among the findings
// for them. It is read anew each time: what is corrected or deleted is so for everybody.
import { readIsrl } from '../../isrl';
import { recordOf } from '../../shape';
import type { State } from '../../state';
import { ANYBODY, withMentionsFor } from '../cases/members';
import { written } from '../cases/notes';
import { type Case, type Finding, isRetold } from '../cases/records';
import { hasRole } from '../cases/rights';
import { openQuestionsOf } from '../insights/records';
import { filesOf, linesOf } from './findings';
import { isAbout, questionIn } from './questions';
import { type ChatItem, parentOf, talkOf } from './records';
import { caseOfChat } from './shown';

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

/**
 * As in the chat: each below what it answers, and a conversation by the latest of these messages in it. One that is not
 * told, such as a late answer of the AIs, would have an old blood pressure follow the new one.
 */
function inThreads(state: State, messages: ChatItem[]): ChatItem[] {
  const latest = new Map<ChatItem, number>();
  for (const message of messages)
    for (let one: ChatItem | undefined = message; one; one = parentOf(state, one))
      latest.set(one, message.id);
  /** Begins with the place of what stands above. */
  const placeOf = (item: ChatItem): string => {
    const above = parentOf(state, item);
    // The messages of a thread keep their own order.
    const own = above?.chat_item_type === 'T' ? item.id : latest.get(item);
    return (above ? placeOf(above) : '') + `${own}`.padStart(9, '0');
  };
  return messages
    .map((message) => ({ message, place: placeOf(message) }))
    .sort((a, b) => a.place.localeCompare(b.place))
    .map(({ message }) => message);
}

/** Without answers, without what only points elsewhere, and without findings, which the note tells. */
function saidIn(state: State, item: Case, until: string, idsAskedAbout: unknown[] = []) {
  const questions = openQuestionsOf(state, item.uuid);
  const { messages, findings } = talkOf(state, item.chat_uuid);
  const noted = new Set(findings.values());
  const said = messages.filter(
    (message) =>
      message.created_at <= until &&
      !message.deleted_at &&
      !noted.has(message) &&
      (message.instruction_messages.length === 0 || questionIn(message.instruction_messages)) &&
      (isByAuthor(message, item) ||
        idsAskedAbout.includes(message.id) ||
        questions.some((question) => isAbout(message, question))) &&
      !wasLeftOut(state, message, item.published_at),
  );
  return inThreads(state, said);
}

const asFinding = (state: State, item: Case, message: ChatItem): Finding => {
  const [text = '', ...details] = linesOf(withMentionsFor(item, ANYBODY, message));
  // What has moved along with a question is the same finding in both places.
  const [first = message] = state.places.get(message) ?? [];
  const id = `${caseOfChat(state, first.chat_uuid).note.uuid}:${first.client_generated_id}`;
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

/** What was told of the patient where the case's question was asked first, and what that is about, whoever wrote it. */
function toldBefore(state: State, item: Case): Finding[] {
  const { from, messages } = talkOf(state, item.chat_uuid);
  if (!from || !isRetold(from)) return [];
  const idsAskedAbout = messages.flatMap(
    ({ instruction_messages }) =>
      recordOf(questionIn(instruction_messages)?.data).selected_chat_item_ids ?? [],
  );
  const said = saidIn(state, from, item.created_at, idsAskedAbout).filter(
    (message) => !isAskedIn(state, item, message),
  );
  return [
    ...toldBefore(state, from),
    ...from.note.findings,
    ...said.map((message) => asFinding(state, from, message)),
  ];
}

/** All that those read as findings who don't write the case. */
export function findingsTold(state: State, item: Case): Finding[] {
  const said = saidIn(state, item, item.published_at ?? '').map((message) =>
    // Its questions have a place of their own.
    asFinding(state, item, isAskedIn(state, item, message) ? { ...message, message: '' } : message),
  );
  const told = [...toldBefore(state, item), ...item.note.findings, ...said];
  return written([...new Map(told.map((finding) => [finding.id, finding])).values()]);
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
