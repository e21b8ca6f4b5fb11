/*
 * Carries typing signals in both directions. Start and stop requests made here are emitted to the
 * socket with failures ignored, while responses about other people become a mark in the store.
 * Start and stop responses share one keyed watcher, so the newest event about a typist in a chat
 * replaces the run that is still waiting.
 */
import { delay, put, select } from 'typed-redux-saga';
import type { RequestTypes } from '@/base/requestTypes';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { isrlUtils } from '@/models/isrl';
import { emitSingle } from '@/runtime/socket/emit';
import type { SocketAction } from '@/runtime/socket/receivers';
import { leading, takeLatestWithKey, type Watcher } from '@/runtime/watchers';
import { chatActions, chatActionTypes } from './actions';
import { getUnknownAgents } from './authors';
import { REQUEST_TYPES } from './socketTypes';

const { AGENT_STARTED_TYPING, AGENT_STOPPED_TYPING } = chatActionTypes;
/**
 * In milliseconds: a mark that no further event renews goes after 15 seconds.
 */
const TYPING_TIMEOUT = 15000;

const announcing = (family: RequestTypes, event: string) =>
  function* announceTyping(action: ReturnType<typeof chatActions.agentStartedTyping>) {
    const { chatUuid, contextIsrl, agentName } = action.payload;
    yield* emitSingle(action, family, { ignoreFailure: true }, event, {
      chat_uuid: chatUuid,
      context_isrl: isrlUtils.toString(contextIsrl),
      agent_name: agentName,
    });
  };

/** The mark also goes by itself: somebody whose line broke never says that they have stopped. */
function* markTyping({ type, payload: { extra } }: SocketAction) {
  const agentIsrl = isrlUtils.fromAny(extra.agent_isrl);
  // Without a readable identifier there is nobody to mark, and the user's own typing isn't shown
  // to them.
  if (!agentIsrl || isrlUtils.isEqual(agentIsrl, yield* select(myUserSelectors.isrl))) return;
  const mark = (isTyping: boolean) =>
    put(chatActions.setAgentIsTyping({ chatUuid: String(extra.chat_uuid), agentIsrl, isTyping }));
  if (type === AGENT_STARTED_TYPING.RESPONSE) {
    // The mark comes before the lookup of the name, so it doesn't wait for it. The countdown
    // starts once the lookup has returned.
    yield* mark(true);
    yield* getUnknownAgents([agentIsrl]);
    yield* delay(TYPING_TIMEOUT);
  }
  // A stop gets here at once, a start only after the delay. A newer start cancels the waiting run
  // first, so somebody who types on keeps the mark.
  yield* mark(false);
}

/**
 * Both parts are needed: one person typing in two chats has two separate countdowns. Chat `a` and
 * agent `b` give `a-b`.
 */
const typistKey = (extra: unknown) => {
  const { chat_uuid, agent_isrl } = extra as SocketAction['payload']['extra'];
  return `${chat_uuid}-${agent_isrl}`;
};

export const typingSagas: Watcher[] = [
  leading(AGENT_STARTED_TYPING.REQUEST, announcing(AGENT_STARTED_TYPING, REQUEST_TYPES.AGENT_STARTED_TYPING)),
  leading(AGENT_STOPPED_TYPING.REQUEST, announcing(AGENT_STOPPED_TYPING, REQUEST_TYPES.AGENT_STOPPED_TYPING)),
  takeLatestWithKey(
    [AGENT_STARTED_TYPING.RESPONSE, AGENT_STOPPED_TYPING.RESPONSE],
    markTyping,
    'extra',
    typistKey,
  ),
];
