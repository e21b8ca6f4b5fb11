import { call, delay, put, race, type SagaGenerator, select, spawn } from 'typed-redux-saga';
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

function* openOverTabs(link: string) {
  if (yield* call(canOpenNow)) yield* call(openIncomingLink, link);
}

/** On a line that hangs the tabs open first, and the link is followed anew from there. */
function* openLink(text: string): SagaGenerator<boolean> {
  const link = yield* call(followShortLink, text);
  if (!link) {
    yield* spawn(openOverTabs, text);
    return false;
  }
  const hash = extractCaseHash(link);
  if (!hash) {
    const failure = new Error('Initialization failed to extract launchData');
    captureException(failure, { launchData: text, level: 'warning' });
    return false;
  }
  const payload = {
    hash,
    enterMethod: ITEM_ENTER_METHOD.URL_LINK,
    resetWithRouteNames: routesBelow(),
    params: getAllUrlParams(link),
  };
  const { isOpen, late } = yield* race({
    isOpen: call(getAndProcessInstructionMessage, { payload }),
    late: delay(SHORT_HTTP_TIMEOUT),
  });
  if (late) yield* spawn(openOverTabs, link);
  return Boolean(isOpen);
}

/** Opens, once, what the app was started for. Gives whether something is open now. */
export function* handleLaunchData() {
  const data = yield* select(launchData);
  if (!data) {
    yield* put({ type: kvoActionTypes.NO_LAUNCH_INSTRUCTION_MESSAGE });
    return false;
  }
  const text = typeof data === 'string' ? data : JSON.stringify(data);
  hideJoinToken(text);
  let isOpen = false;
  try {
    const message = readInstruction(text);
    isOpen = message ? yield* call(openMessage, text, message) : yield* call(openLink, text);
  } catch (error) {
    captureException(error);
  }
  if (!isOpen) yield* put({ type: kvoActionTypes.INVALID_LAUNCH_INSTRUCTION_MESSAGE });
  yield* put(appInfoLaunchActions.setLaunchData(null));
  return isOpen;
}
