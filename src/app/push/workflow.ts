/*
 * Decides what a pushed message does once it has arrived. The provider dispatches receivePush, and
 * the saga reads the instruction, tracks the opening, hands the data to the receivers and then
 * either shows a card or opens the target. Both ways first ask whether the app can follow now. If
 * not, the instruction text is put aside as launch data.
 */
import { createAction } from '@reduxjs/toolkit';
import { delay, put, select, spawn } from 'typed-redux-saga';
import { APP_OPEN_METHOD, type APP_STATE_OPEN_OPTIONS, setAppOpenMethod } from '@/base/analytics';
import { APP_OPEN_VIA_PUSH_NOTIFICATION } from '@/base/analyticsEvents';
import type { PushArrival } from '@/base/device/events';
import { ITEM_ENTER_METHOD } from '@/base/enums';
import { captureException } from '@/base/reports';
import { InstructionMessage } from '@/models/instructionMessage';
import { AppEnterMethod, appInfoLaunchActions } from '@/runtime/appInfo/actions';
import { trackOpening } from '@/runtime/appInfo/trackOpening';
import { loggedIn } from '@/runtime/auth/selectors';
import { kvoActions } from '@/runtime/links/actions';
import { storeDispatch } from '@/runtime/store/handles';
import { every, type Watcher } from '@/runtime/watchers';
import { routesBelow } from '../links/launchData';
import { canOpenNow, isInside } from '../links/reachable';
import { isBlocked } from './blocklist';
import { type MessageTexts, showMessageToast } from './messageToast';
import { handToReceivers, type PushData } from './receivers';

interface PushMessage {
  data?: PushData | null;
  notification?: MessageTexts | null;
}

type OpenState = (typeof APP_STATE_OPEN_OPTIONS)[keyof typeof APP_STATE_OPEN_OPTIONS];

/** `openState` tells where the app was when the message came, or was opened. */
export const receivePush = createAction(
  'PUSH:RECEIVE',
  ({ message, how }: PushArrival, openState: OpenState) => ({
    payload: { message: message as PushMessage | null, how, openState },
  }),
);

/** The system tells of these before the screens are ready to follow. In milliseconds. */
const SETTLE_TIME = 1000;
const SETTLES: readonly PushArrival['how'][] = ['initial', 'pressed'];

/**
 * An absent, empty or non-text value counts as no instruction, so callers need to test for
 * undefined alone.
 */
const instructionTextOf = ({ data }: PushMessage) => {
  const text = data?.instruction_message;
  return typeof text === 'string' && text ? text : undefined;
};

/**
 * Text that cannot be parsed is reported and then treated like a message that leads nowhere, so
 * the receivers still get their data.
 */
const readInstruction = (message: PushMessage): InstructionMessage | undefined => {
  const text = instructionTextOf(message);
  if (!text) return undefined;
  try {
    return InstructionMessage.fromApiData(JSON.parse(text));
  } catch {
    captureException(new Error('Bad instruction message data'), { data: message.data });
    return undefined;
  }
};

/**
 * The short code steps in when itemHash is null or undefined. An empty itemHash would be kept,
 * because ?? does not skip it.
 */
const hashOf = (instruction?: InstructionMessage) =>
  instruction?.data?.itemHash ?? instruction?.data?.shortCode;

/** For when the user is in, at last. What is kept already is not given up for a message that leads nowhere. */
function* keepForLater(message: PushMessage) {
  const text = instructionTextOf(message);
  if (text) yield* put(appInfoLaunchActions.setLaunchData(text));
}

function* open(message: PushMessage, instructionMessage?: InstructionMessage) {
  if (!(yield* select(canOpenNow))) return yield* keepForLater(message);
  yield* put(
    kvoActions.processInstructionMessage({
      hash: hashOf(instructionMessage),
      instructionMessage,
      enterMethod: ITEM_ENTER_METHOD.PUSH_NOTIFICATION,
      resetWithRouteNames: routesBelow(),
    }),
  );
}

function* show(message: PushMessage, instructionMessage?: InstructionMessage) {
  if (!(yield* select(isInside))) return yield* keepForLater(message);
  if (isBlocked(instructionMessage?.itemIsrl)) return;
  const enterMethod = ITEM_ENTER_METHOD.TOAST_NOTIFICATION;
  // The press comes long after this saga has ended, so it dispatches through the store handle and
  // not with put. Without resetWithRouteNames the screens the user has open stay below.
  const follow = () => {
    const hash = hashOf(instructionMessage);
    storeDispatch(kvoActions.processInstructionMessage({ hash, instructionMessage, enterMethod }));
  };
  // Without an instruction this passes undefined, and the card can be read but not pressed.
  showMessageToast(message.notification ?? {}, instructionMessage && follow);
}

function* _receivePush({ payload: { message, how, openState } }: ReturnType<typeof receivePush>) {
  if (!message) return;
  // Set before the wait below, so that it is already known during the settle time.
  if (how === 'pressed') yield* put(appInfoLaunchActions.setAppEnterMethod(AppEnterMethod.PUSH));
  if (SETTLES.includes(how)) yield* delay(SETTLE_TIME);

  setAppOpenMethod(APP_OPEN_METHOD.PUSH_NOTIFICATION);
  const instruction = readInstruction(message);
  // Where it leads, but not what it says: that is between colleagues, and may be about a patient.
  yield* spawn(trackOpening, APP_OPEN_VIA_PUSH_NOTIFICATION, {
    app_state: openState,
    logged_in: yield* select(loggedIn),
    message: { data: { instruction_message: instruction } },
  });
  // Comes before the navigation, so that a chat item is in the store by the time its case opens.
  // Errors of receivers are caught there and do not stop the message from leading on.
  handToReceivers(message.data ?? {}, storeDispatch);
  // 'initial', 'opened' and 'pressed' all mean that the user chose the message, so it opens at
  // once. In the foreground the user is asked first, by a card.
  yield* how === 'foreground' ? show(message, instruction) : open(message, instruction);
}

export const pushSagas: Watcher[] = [every(receivePush.type, _receivePush)];
