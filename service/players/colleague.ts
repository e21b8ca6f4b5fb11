/*
 * Answers messages that mention the AI or a colleague, with a short show of typing first. The
 * mentions are read from the message's markup and checked against the members of the chat's case,
 * and at most one of those mentioned replies. The reply rests on a complaint recognised in the
 * message or the case, or else on a stock sentence.
 */
import { DEFAULT_AI } from '../areas/cases/members';
import type { Case } from '../areas/cases/records';
import { announceTyping, postMessage, STARTED_TYPING } from '../areas/chats/posting';
import type { ChatItem } from '../areas/chats/records';
import { caseOfChat } from '../areas/chats/shown';
import type { Service } from '../service';
import { complaintIn, WHY_UNPREPARED } from './samples';

const READING_TIME = 800;
const TYPING_TIME = 2200;

const ANSWERS = [
  'Thanks for asking me. I will read the findings once more after rounds.',
  'Seen. I would like to know what has been tried so far.',
  'Good question. Let us go through it together this afternoon.',
];

function replyTo({ id, message }: ChatItem, item: Case, isAi: boolean) {
  const complaint = complaintIn(message, item);
  // The message id picks the sentence, so the same message gets the same one: id 7 gives 7 % 3 =
  // 1, the second answer.
  if (!complaint) return isAi ? WHY_UNPREPARED : ANSWERS[id % ANSWERS.length];
  const { name, diagnoses, tests } = complaint;
  return `With ${name}, the top of my list is: ${diagnoses[0]}. I would begin with: ${tests.slice(0, 2).join(', ')}.`;
}

/** Who is mentioned types for a moment and answers: the AI, or a colleague as whom nobody has signed in. */
export function answerMention(service: Service, item: ChatItem) {
  const { state, players } = service;
  const { chat_uuid, message, created_by_isrl } = item;
  // Excluding angle brackets keeps a match within a single tag, so an agent tag without an isrl
  // can't borrow that of the next one.
  const mentioned = [...message.matchAll(/<agent [^<>]*?isrl="([^"]+)"/g)].map(([, isrl]) => isrl);
  if (mentioned.length === 0) return;
  // The values of the tokens are user ids. Someone who has signed in can answer personally and is
  // not spoken for.
  const signedIn = new Set(state.tokens.values());
  const itsCase = caseOfChat(state, chat_uuid);
  const colleague = itsCase.members.find(
    ({ kind, agent_id, member_isrl, is_anonymous, role }) =>
      kind === 'user' &&
      role !== 'V' &&
      // Their answer would tell who they are.
      !is_anonymous &&
      !signedIn.has(agent_id) &&
      member_isrl !== created_by_isrl &&
      mentioned.includes(member_isrl),
  )?.member_isrl;
  // The AI goes first if both are mentioned, and it needs no place among the members. Of several
  // colleagues, the first in the member list answers, not the first mentioned.
  const answerer = mentioned.includes(DEFAULT_AI) ? DEFAULT_AI : colleague;
  if (!answerer) return;

  players.later(READING_TIME, () => announceTyping(service, chat_uuid, answerer, STARTED_TYPING));
  // Both delays count from now, so the answer comes at 3000 ms, 2200 ms after the typing began.
  players.later(READING_TIME + TYPING_TIME, () =>
    postMessage(service, chat_uuid, answerer, {
      threadWith: item,
      message: `${replyTo(item, itsCase, answerer === DEFAULT_AI)} <i>(A sample answer of the local service.)</i>`,
    }),
  );
}
