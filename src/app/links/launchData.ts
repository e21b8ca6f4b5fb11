import { call, delay, put, race, type SagaGenerator, select } from 'typed-redux-saga';
import { hasTwoPanes } from '@/base/device/panes';
import { ITEM_ENTER_METHOD } from '@/base/enums';
import { captureException } from '@/base/reports';
import { getAllUrlParams } from '@/base/urls';
import { InstructionMessage } from '@/models/instructionMessage';
import { DEFAULT_LOGGED_IN_ROUTE_NAME, NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { appInfoLaunchActions } from '@/runtime/appInfo/actions';
import { launchData } from '@/runtime/appInfo/selectors';
import { kvoActionTypes } from '@/runtime/links/actions';
import { extractCaseHash, followShortLink, hideJoinToken } from '@/runtime/links/links';
import { SHORT_HTTP_TIMEOUT } from '@/runtime/requests/callWithRetry';
import { getAndProcessInstructionMessage, openIncomingLink, processInstructionMessage } from './process';
import { canOpenNow } from './reachable';

/** What lies below a case that was opened from outside. */
export const routesBelow = () => [
  hasTwoPanes() ? NAVIGATOR_ROUTE_NAMES.SPLASH_SCREEN : DEFAULT_LOGGED_IN_ROUTE_NAME,
];

/** Messages come as JSON, links as they are. */
const readInstruction = (text: string): InstructionMessage | null => {
  try {
    const data = JSON.parse(text);
    return data && typeof data === 'object' ? InstructionMessage.fromApiData(data) : null;
  } catch {
    return null;
  }
};

function* openMessage(text: string, instructionMessage: InstructionMessage) {
  const payload = {
    hash: instructionMessage.itemHash || extractCaseHash(text),
    instructionMessage,
    enterMethod: ITEM_ENTER_METHOD.PUSH_NOTIFICATION,
    resetWithRouteNames: routesBelow(),
  };
  return yield* call(processInstructionMessage, { payload });
}

interface Outcome {
  isOpen?: boolean;
  /** On a line that hangs the tabs open first, and the link is followed anew from there. */
  isLate?: boolean;
}

function* openLink(text: string): SagaGenerator<Outcome> {
  const link = yield* call(followShortLink, text);
  if (!link) return { isLate: true };
  const hash = extractCaseHash(link);
  if (!hash) {
    const failure = new Error('Initialization failed to extract launchData');
    captureException(failure, { launchData: text, level: 'warning' });
    return {};
  }
  const payload = {
    hash,
    enterMethod: ITEM_ENTER_METHOD.URL_LINK,
    resetWithRouteNames: routesBelow(),
    params: getAllUrlParams(link),
  };
  return yield* race({
    isOpen: call(getAndProcessInstructionMessage, { payload }),
    isLate: delay(SHORT_HTTP_TIMEOUT),
  });
}

const textOf = (data: unknown) => (typeof data === 'string' ? data : JSON.stringify(data));

/** Opens, once, what the app was started for. Gives whether something is open now. */
export function* handleLaunchData() {
  const data = yield* select(launchData);
  if (!data) {
    yield* put({ type: kvoActionTypes.NO_LAUNCH_INSTRUCTION_MESSAGE });
    return false;
  }
  const text = textOf(data);
  hideJoinToken(text);
  let outcome: Outcome = {};
  try {
    const message = readInstruction(text);
    outcome = message ? { isOpen: yield* call(openMessage, text, message) } : yield* call(openLink, text);
  } catch (error) {
    captureException(error);
  }
  const { isOpen = false, isLate } = outcome;
  if (!isOpen) yield* put({ type: kvoActionTypes.INVALID_LAUNCH_INSTRUCTION_MESSAGE });
  // Another one may have come meanwhile.
  if (!isLate && (yield* select(launchData)) === data) yield* put(appInfoLaunchActions.setLaunchData(null));
  return isOpen;
}

/** Opens over the first screen what the launch came too early or too late for. */
export function* openLaunchData() {
  const data = yield* select(launchData);
  if (!data || !(yield* select(canOpenNow))) return;
  yield* put(appInfoLaunchActions.setLaunchData(null));
  const text = textOf(data);
  const message = readInstruction(text);
  if (message) yield* call(openMessage, text, message);
  else yield* call(openIncomingLink, text);
}
