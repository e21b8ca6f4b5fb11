/*
 * Ties the chats to the rest of the service: it joins their routes, relays typing events and keeps
 * messages in step with cases, notes, questions and answers. The handlers under on receive what
 * other areas report and mostly work through the functions of posting. They share the maps that
 * seed creates. Among these, places links each message that moved to a new case with its copies,
 * so that a deleted question can be removed from several chats.
 */
import type { Happenings } from '../../happenings';
import { isrlText, readIsrl } from '../../isrl';
import type { Area, SocketEvent } from '../../router';
import type { Service } from '../../service';
import { readFields, recordOf } from '../../shape';
import { shownAs, withMentionsFor } from '../cases/members';
import { saveNote } from '../cases/notes';
import { type Case, isCommunity, isTraining, now } from '../cases/records';
import { caseOfChatFor, hasRole, rankOf } from '../cases/rights';
import { isCalledBy } from '../cases/title';
import { type Question, questionsOf } from '../insights/records';
import type { User } from '../users';
import { showFindings } from './findings';
import { plantTalk } from './plant';
import {
  announce,
  announceTyping,
  askForRefresh,
  changeMessage,
  postMessage,
  removeMessage,
  STARTED_TYPING,
  STOPPED_TYPING,
  tellOfChange,
} from './posting';
import { instructionOn, isAbout, messageAsking, messagesAsking, showInsight } from './questions';
import { reactionRoutes } from './reactionRoutes';
import { readRoutes } from './readRoutes';
import { addItem, type ChatItem, parentOf, shows, talkOf, threadOf } from './records';
import { findingsTold, stillSaid } from './said';
import { caseOfChat } from './shown';
import { writeRoutes } from './writeRoutes';

/**
 * Makes one handler per event name, so starting and stopping to type share the same code.
 */
const relay =
  (event: string): SocketEvent =>
  ({ service, state, me, data }) => {
    const { chat_uuid } = readFields(
      { chat_uuid: 'text', context_isrl: 'text?', agent_name: 'text?' },
      data,
      'event',
    );
    // Called for the right 'A_C' and not for its result, and so it stands before the others are
    // told.
    caseOfChatFor(state, me, chat_uuid, 'A_C');
    announceTyping(service, chat_uuid, me.isrl, event);
    // The sender waits for this, and says nothing more until it comes.
    return { chat_uuid };
  };

/** The new case begins with the chosen items and their answers, one thread of them. Hidden members stay behind. */
function takeOver(service: Service, { from, item: to, by, chatItemIds }: Happenings['caseMoved']) {
  const { state } = service;
  // Maps an original to its copy, so that an answer can find the copy of what it stands below.
  // undefined is never set as a key, so a message without a parent finds nothing.
  const copies = new Map<ChatItem | undefined, ChatItem>();
  let first: ChatItem | undefined;
  // Works in one pass, which relies on a message coming before its answers.
  for (const item of talkOf(state, from.chat_uuid).messages) {
    const above = copies.get(parentOf(state, item));
    const isHidden = shownAs(state, from, by, item.created_by_isrl).isrl !== item.created_by_isrl;
    // Answers to a copied message go along without being chosen. If a message is left out, its
    // answers have nothing above them and come along only if they were chosen themselves.
    if (isHidden || item.deleted_at || !(above || chatItemIds.includes(item.id))) continue;
    const { message, media, instruction_messages } = withMentionsFor(from, by, item);
    // The JSON round trip gives the copy its own instructions and points them at the new case.
    // Without a copied parent, a message goes into the thread of the first copy, which itself gets
    // none.
    const copy = addItem(state, to.chat_uuid, item.created_by_isrl, {
      message,
      media,
      instruction_messages: JSON.parse(JSON.stringify(instruction_messages).replaceAll(from.isrl, to.isrl)),
      parent_id: (above ?? (first && threadOf(state, first)))?.id,
      created_at: item.created_at,
    });
    copies.set(item, copy);
    first ??= copy;
    // Each place maps to the full list. If a was copied to b, and b is now copied to c, then a, b
    // and c all lead to [a, b, c].
    const places = [...(state.places.get(item) ?? [item]), copy];
    for (const place of places) state.places.set(place, places);
  }
}

/** Nobody is to pay for these questions any more, wherever they stand. */
function endRequests(service: Service, questions: Question[]) {
  const ended = questions.map(({ isrl }) => isrl);
  // Covers all chats and not just that of the case, because a moved question may be asked in
  // several.
  for (const message of service.state.chatItems.values()) {
    const left = message.instruction_messages.filter(
      ({ instruction_type, data }) =>
        instruction_type !== 'REQUEST_EXPERTS' || !ended.includes(`${recordOf(data).question_isrl}`),
    );
    // Filtering can only shorten the list, so an equal length means that nothing was removed and
    // the message is left alone.
    if (left.length < message.instruction_messages.length)
      changeMessage(service, message, { instruction_messages: left });
  }
}

/** A case is often called by its question, and so is a link to it. */
function removeFromTitle(service: Service, question: Question, by: User) {
  const { note } = question.item;
  // A title that doesn't come from the question stays, and then the links stay, too.
  if (!isCalledBy(note.title, question.title)) return;
  saveNote(service, by, note, { title: '' });
  for (const message of service.state.chatItems.values())
    if (shows(message, 'SHOW_CASE_DEFAULT_PAGE') && isAbout(message, question))
      removeMessage(service, message);
}

/** Above an answer stands the question that was answered: one that has answers is asked anew when it changes. */
function followQuestion(service: Service, { question, before, by }: Happenings['questionChanged']) {
  const { state } = service;
  const asked = messagesAsking(state, question);
  const newest = asked.at(-1);
  // A question that no message asks has nothing here to update.
  if (!newest) return;
  // Comes before the comparison of titles, as a deletion need not change the title.
  if (question.status === 'DEL') {
    removeFromTitle(service, question, by);
    endRequests(service, [question]);
    // Takes the copies in other chats along; a message that never moved has no entry in places and
    // stands for itself.
    for (const message of asked.flatMap((one) => state.places.get(one) ?? one))
      removeMessage(service, message);
    return;
  }
  // Changes that leave the wording alone, such as one of status, end here.
  if (question.title === before) return;
  const message = question.title;
  const { messages } = talkOf(state, newest.chat_uuid);
  // Only messages after the newest asking count, since earlier answers belong to an earlier
  // wording.
  const isAnswered = messages.slice(messages.indexOf(newest) + 1).some((one) => isAbout(one, question));
  // Without an answer the message is edited in place. Otherwise the new wording is posted beside
  // the old one, which keeps its answers.
  if (!isAnswered) return changeMessage(service, newest, { message, edited_at: now() });
  // A request for experts that still stands in the talk is repeated with the new message.
  const isOpen = messages.some((one) => shows(one, 'REQUEST_EXPERTS') && isAbout(one, question));
  postMessage(service, newest.chat_uuid, by.isrl, {
    threadWith: newest,
    message,
    instruction_messages: [
      // Without the order, which the AIs have fulfilled.
      instructionOn(question, 'SHOW_QUESTION', { note_isrl: question.note_isrl }),
      ...(isOpen ? [instructionOn(question, 'REQUEST_EXPERTS')] : []),
    ],
  });
}

/** The message above its answers. A question that was written in the editor gets one with the first of them. */
const askInChat = (service: Service, question: Question) =>
  messageAsking(service.state, question) ??
  postMessage(service, question.item.chat_uuid, isrlText('user', question.item.creator_id), {
    message: question.title,
    instruction_messages: [instructionOn(question, 'SHOW_QUESTION')],
  });

/** Who talks in a case has to know who reads it. */
const tellThose = (service: Service, { item }: { item: Case }) => tellOfChange(service, item);
const tellOfMember = (service: Service, { item, member }: Happenings['memberChanged']) => {
  // Solvers come and go.
  if (rankOf(member.role) > rankOf('S')) tellOfChange(service, item);
};

export const chats: Area = {
  seed(state) {
    state.chatItems = new Map();
    state.reactions = new Map();
    state.talks = new Map();
    state.places = new Map();
  },
  plant: plantTalk,
  routes: [...readRoutes, ...writeRoutes, ...reactionRoutes],
  events: { [STARTED_TYPING]: relay(STARTED_TYPING), [STOPPED_TYPING]: relay(STOPPED_TYPING) },
  on: {
    expertsOrdered: (service, { item }) => endRequests(service, questionsOf(service.state, item.uuid)),
    caseCreated: (service, { item, by }) => showFindings(service, item, by),
    noteSaved: (service, { item, by }) => showFindings(service, item, by),
    // Replies by replacing facts.findings. In a side note, everybody but its creator gets what is
    // still said in the chat. In the main note of a case that is no training, readers without the
    // role 'COL' get the findings as told by the chat. Otherwise the findings stay as they came.
    findingsRead({ state }, facts) {
      const { item, note, reader, findings } = facts;
      if (note !== item.note) {
        // The braces around this test matter: without them the else below would belong to it.
        if (note.creator_id !== reader.id) facts.findings = stillSaid(state, item, findings);
      } else if (!isTraining(item) && !hasRole(item, reader, 'COL'))
        facts.findings = findingsTold(state, item);
    },
    // showFindings comes last, when the copied messages are already in the new chat.
    caseMoved(service, facts) {
      talkOf(service.state, facts.item.chat_uuid).from = facts.from;
      takeOver(service, facts);
      showFindings(service, facts.item, facts.by);
    },
    answerChanged(service, { item, insight }) {
      const telling = talkOf(service.state, item.chat_uuid).messages.find(({ instruction_messages }) =>
        instruction_messages.some(({ data }) => recordOf(data).insight_isrl === insight.isrl),
      );
      // The message refers to the insight by its isrl, so none of its own fields has to change.
      if (telling) changeMessage(service, telling, {});
    },
    caseStatusChanged: tellThose,
    caseRetitled: tellThose,
    questionChanged(service, facts) {
      tellOfChange(service, facts.question.item);
      followQuestion(service, facts);
    },
    memberAdded: tellOfMember,
    // tellOfMember would stay silent about an 'S', so those get a small event of their own that
    // carries nothing but the isrl of the case.
    memberChanged(service, facts) {
      const { chat_uuid, isrl } = facts.item;
      if (facts.member.role !== 'S') return tellOfMember(service, facts);
      // Who has hidden their name matters to those who talk, but not to those who are still solving.
      announce(service, chat_uuid, 'chat/refresh_item', () => ({ result: { item_isrl: isrl } }));
    },
    memberRemoved: tellOfMember,
    // Whoever asked the community reads the experts' answers in the chat. The AIs post their own.
    answerFinalized(service, { item, agentIsrl, insight }) {
      // askInChat returns the message that asks the question, or posts it, so the answer has a
      // parent to stand below.
      if (isCommunity(item) && readIsrl(agentIsrl).kind === 'user')
        postMessage(service, item.chat_uuid, agentIsrl, {
          parent_id: askInChat(service, insight.answer.question).id,
          instruction_messages: [showInsight(insight)],
        });
    },
  },
  commands: {
    'POST /control/chat-refresh'(service, input) {
      const { chat_uuid } = readFields({ chat_uuid: 'text' }, input, 'request');
      askForRefresh(service, caseOfChat(service.state, chat_uuid));
      return {};
    },
  },
};
