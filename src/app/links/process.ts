import type { Action } from '@reduxjs/toolkit';
import { call, delay, put, race, type SagaGenerator, select, spawn, take } from 'typed-redux-saga';
import { InstructionType, ITEM_ENTER_METHOD } from '@/base/enums';
import { t } from '@/base/strings';
import { getAllUrlParams } from '@/base/urls';
import { packActions, packActionTypes } from '@/domain/packs/actions';
import { packSelectors } from '@/domain/packs/selectors';
import { ovhActions } from '@/domain/shortLinks/actions';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { hideAndWaitForBootsplashIsHidden } from '@/runtime/bootSplash';
import { ButtonClass } from '@/runtime/errorDialog/buttonClass';
import { showErrorAlert } from '@/runtime/errorDialog/workflow';
import { kvoActions, kvoActionTypes } from '@/runtime/links/actions';
import { findCaseHash, followShortLink } from '@/runtime/links/links';
import { getKvoResponse } from '@/runtime/links/service';
import { getDetailPanel, hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import { callWithRetry, DEFAULT_HTTP_TIMEOUT } from '@/runtime/requests/callWithRetry';
import { waitForAnswers } from './reachable';
import { openTarget, topLevelItemIdOf } from './targets';

function* showLinkError(message: string = t('get_item_generic_error_desc')) {
  const okay = { title: t('okay'), type: ButtonClass.primary, dismissAlertOnPress: true };
  yield* spawn(showErrorAlert, t('kvo_error_title'), message, [okay]);
}

const { GET_PACK } = packActionTypes;

/** The answer to the request for one pack; several may be under way. */
const isAnswerFor = (packIsrl: ISRL) => (action: Action) => {
  if (packActions.setPack.match(action)) return isrlUtils.isEqual(action.payload.pack.isrl, packIsrl);
  if (action.type !== GET_PACK.FAILURE && action.type !== GET_PACK.NO_OP) return false;
  const { payload } = action as { payload?: { action?: { payload?: { packIsrl?: ISRL } } } };
  return isrlUtils.isEqual(payload?.action?.payload?.packIsrl, packIsrl);
};

/** Gives whether the pack is there to be shown. */
function* loadPack(packIsrl?: ISRL | null) {
  if (!packIsrl) return false;
  if (yield* select(packSelectors.getPack, { packIsrl })) return true;
  yield* put(packActions.getPack({ packIsrl }));
  yield* race({ answer: take(isAnswerFor(packIsrl)), late: delay(DEFAULT_HTTP_TIMEOUT) });
  return Boolean(yield* select(packSelectors.getPack, { packIsrl }));
}

/** Whoever has pressed a link sees that it is being followed. */
const withProgress = <Result>(step: () => SagaGenerator<Result>) =>
  // A call of its own: whoever is cancelled during a mere `yield*` goes on once the bar is hidden.
  call(function* (): SagaGenerator<Result> {
    const panel = getDetailPanel();
    yield* put(showProgressBar(panel));
    try {
      return yield* step();
    } finally {
      yield* put(hideProgressBar(panel));
    }
  });

type Process = Pick<ReturnType<typeof kvoActions.processInstructionMessage>, 'payload'>;

/** Takes the user to where the message leads. Gives whether there was anything to open. */
export function* processInstructionMessage({ payload }: Process) {
  const { instructionMessage, hash } = payload;
  const isPack = instructionMessage?.instructionType === InstructionType.SHOW_PACK;
  if (isPack && !(yield* withProgress(() => loadPack(instructionMessage.itemIsrl)))) {
    yield* call(showLinkError);
    return false;
  }
  if (!(yield* call(waitForAnswers))) return false;
  const itemObjectUuid = topLevelItemIdOf(instructionMessage);
  if (itemObjectUuid) yield* put(ovhActions.setOvh(itemObjectUuid, { itemObjectUuid, hash }));

  yield* call(openTarget, payload);
  yield* call(hideAndWaitForBootsplashIsHidden);
  yield* put({ type: kvoActionTypes.PROCESS_INSTRUCTION_MESSAGE_DONE });
  return true;
}

type Fetch = Pick<ReturnType<typeof kvoActions.getInstructionMessageForHash>, 'payload'>;

/** Who asked for it tells of a failure. */
export function* getInstructionMessageForHash({ payload: { hash } }: Fetch) {
  const family = kvoActionTypes.GET_INSTRUCTION_MESSAGE_FOR_HASH;
  return yield* callWithRetry(null, family, { yieldActionOnFailure: false }, getKvoResponse, hash);
}

type FetchAndProcess = Pick<ReturnType<typeof kvoActions.getAndProcessInstructionMessage>, 'payload'>;

/** Opens what a link leads to. Gives whether that worked. */
export function* getAndProcessInstructionMessage({ payload }: FetchAndProcess) {
  const family = kvoActionTypes.GET_AND_PROCESS_INSTRUCTION_MESSAGE_FOR_HASH;
  const reply = yield* withProgress(() => getInstructionMessageForHash({ payload }));
  if (!reply) {
    yield* put({ type: family.NO_OP });
    return false;
  }
  const { result: instructionMessage, errors } = reply;
  if (errors.length > 0 || !instructionMessage) {
    yield* put({ type: family.FAILURE, errors });
    yield* call(showLinkError, errors[0]?.desc);
    return false;
  }
  return yield* call(processInstructionMessage, { payload: { ...payload, instructionMessage } });
}

/** Opens what a link from outside leads to, over what is open already. */
export function* openIncomingLink(url: string) {
  const link = yield* call(followShortLink, url);
  if (!link) return yield* call(showLinkError);
  const hash = findCaseHash(link);
  if (!hash) return;
  const { URL_LINK } = ITEM_ENTER_METHOD;
  yield* put(kvoActions.getAndProcessInstructionMessage(hash, URL_LINK, undefined, getAllUrlParams(link)));
}
