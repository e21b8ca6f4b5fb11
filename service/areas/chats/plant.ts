/*
 * Fills a case's chat with messages that look as if they had been written over time. For a
 * community case it first derives an opening from the stored findings, questions, answers and
 * syntheses, so those must be in the state before the talk is planted; then it adds the written
 * talk with its replies and reactions. Both parts draw on one clock, which spaces messages in the
 * order they are added. Messages go in through addItem, without the announcement that postMessage
 * makes.
 */
import { randomUUID } from 'node:crypto';
import { isrlText } from '../../isrl';
import type { WrittenCase, WrittenMessage } from '../../seed/writtenCase';
import type { JsonRecord } from '../../shape';
import type { State } from '../../state';
import { DEFAULT_AI } from '../cases/members';
import { isrlOfAuthor } from '../cases/plant';
import { type Case, isCommunity, touch } from '../cases/records';
import { caseOfUuid } from '../cases/rights';
import { finalAnswersTo } from '../insights/collective';
import { finalInsightOf, questionsOf } from '../insights/records';
import { synthesisRecord } from '../insights/wire';
import { mediaRecords } from '../media';
import { messageOf } from './findings';
import { instructionOn, showInsight, showSynthesis } from './questions';
import { addItem, addReaction, type ChatItem, shows, talkOf, threadOf } from './records';

const SHORTEST_PAUSE = 1000;
const LONGEST_PAUSE = 11 * 60 * 1000;

/**
 * Counts replies at every depth, since each takes a moment of its own: a message with one reply
 * that itself has one reply gives 3.
 */
const count = (talk: WrittenMessage[] = []): number =>
  talk.reduce((sum, { replies }) => sum + 1 + count(replies), 0);

/** Gives one moment after the other, from the case's beginning on, and none in the future. */
function createClock(beginning: string, moments: number) {
  // The extra share keeps the last moment one pause before now: 5 moments for a case begun an hour
  // ago stand 10 minutes apart, the last 10 minutes ago.
  const evenPause = (Date.now() - Date.parse(beginning)) / (moments + 1);
  const pause = Math.min(LONGEST_PAUSE, Math.max(SHORTEST_PAUSE, evenPause));
  // With the shortest pause the moments may not fit after the beginning, so the start moves back.
  // For 3 moments and a case begun 2 seconds ago, they fall 3, 2 and 1 seconds ago.
  let time = Math.min(Date.parse(beginning), Date.now() - pause * (moments + 1));
  return () => {
    time += pause;
    return new Date(time).toISOString();
  };
}

interface Opening extends Partial<ChatItem> {
  created_by_isrl: string;
  findingId?: string;
}

const mediaMap = (media: JsonRecord[]) => Object.fromEntries(media.map((file) => [`${file.id}`, file]));

/** As if it had been asked in the chat, where its members read it: findings, each question, its answers, its synthesis. */
function openingOf(state: State, item: Case): Opening[] {
  const created_by_isrl = isrlText('user', item.creator_id);
  const findings = item.note.findings.map((finding) => ({
    created_by_isrl,
    findingId: finding.id,
    ...messageOf(finding),
  }));
  const questions = questionsOf(state, item.uuid).flatMap((question): Opening[] => [
    {
      created_by_isrl,
      message: question.title,
      instruction_messages: [
        instructionOn(question, 'SHOW_QUESTION', { question: { title: question.title } }),
      ],
    },
    ...finalAnswersTo(question)
      .flatMap((answer) => finalInsightOf(answer) ?? [])
      .map((insight) => ({
        created_by_isrl: insight.answer.solve.agent_isrl,
        instruction_messages: [showInsight(insight)],
      })),
    ...(question.synthesis
      ? [
          {
            created_by_isrl: DEFAULT_AI,
            message: synthesisRecord(question, question.synthesis).text,
            instruction_messages: showSynthesis(question),
          },
        ]
      : []),
  ]);
  return [...findings, ...questions];
}

/** Answers stand below their question, and all else in one thread. */
function plantOpening(state: State, chatUuid: string, opening: Opening[], nextMoment: () => string) {
  let last: ChatItem | undefined;
  for (const { findingId, ...fields } of opening) {
    const created_at = nextMoment();
    const isAnswer = shows(fields, 'SHOW_INSIGHT');
    // The very first message has no parent and so stands at the top level.
    const parent = last && (isAnswer ? last : threadOf(state, last, created_at));
    const item = addItem(state, chatUuid, fields.created_by_isrl, {
      ...fields,
      parent_id: parent?.id,
      created_at,
    });
    // An answer never becomes the last message, so several answers in a row share their question
    // as parent, and the synthesis after them continues from the question.
    if (!isAnswer) last = item;
    // Lets showFindings and noteFinding match this message to its finding; without it, later
    // changes to either would not reach the other.
    if (findingId) talkOf(state, chatUuid).findings.set(findingId, item);
  }
}

/** Replies to a message of the top level make a thread with it; replies to those are nested. */
export function plantTalk(state: State, { talk = [] }: WrittenCase, caseUuid: string) {
  const itsCase = caseOfUuid(state, caseUuid);
  const opening = isCommunity(itsCase) ? openingOf(state, itsCase) : [];
  // The number must equal the calls of nextMoment, or the last messages could land in the future.
  // Reactions and threads reuse their message's moment and don't count.
  const nextMoment = createClock(itsCase.created_at, opening.length + count(talk));
  plantOpening(state, itsCase.chat_uuid, opening, nextMoment);

  const write = (written: WrittenMessage, parentAt: (at: string) => ChatItem | undefined) => {
    const at = nextMoment();
    const item = addItem(state, itsCase.chat_uuid, isrlOfAuthor(written.by), {
      message: written.text,
      media: mediaMap(mediaRecords(written.files)),
      parent_id: parentAt(at)?.id,
      created_at: at,
    });
    for (const [userId, reaction] of written.reactions ?? []) {
      const fields = {
        created_by_isrl: isrlText('user', userId),
        client_generated_id: randomUUID(),
        reaction,
      };
      addReaction(state, item, fields, at);
    }
    touch(itsCase, at);
    const isFirst = item.parent_id === null;
    for (const reply of written.replies ?? [])
      write(reply, (when) => (isFirst ? threadOf(state, item, when) : item));
  };
  // Replies are written before the next message of the top level, so their moments come earlier
  // than its own.
  for (const written of talk) write(written, () => undefined);
}
