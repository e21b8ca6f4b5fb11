// What people do in their first ten minutes, each step through each way in which a call can go wrong.
import type { UnknownAction } from '@reduxjs/toolkit';
import { initialize } from '@/base/analytics';
import type { ServiceError } from '@/base/apiErrors';
import { onDeviceEvent } from '@/base/device/events';
import { Currency } from '@/base/enums';
import { itemMembershipActions } from '@/domain/access/actions';
import { caseActions } from '@/domain/cases/actions';
import { chatActions } from '@/domain/chats/actions';
import { chatSelectors } from '@/domain/chats/selectors';
import { cmeActions } from '@/domain/cme/actions';
import { type Found, giftActions, impactSummaryActions } from '@/domain/economy/actions';
import { getImpactNet } from '@/domain/economy/selectors';
import { insightActions } from '@/domain/insights/actions';
import { insightSelectors } from '@/domain/insights/selectors';
import { itemActions } from '@/domain/items/actions';
import { orderActions } from '@/domain/orders/actions';
import { solveActions } from '@/domain/solving/actions';
import { storedAnswer } from '@/domain/solving/selectors';
import { creation } from '@/features/chat/creation';
import { createOrUpdateChatItem, type Written } from '@/features/composer/createOrUpdateChatItem';
import { ChatItemContentType_Client, ChatItemStatus } from '@/models/chatItem';
import { CmeCredit } from '@/models/cme';
import { Insight } from '@/models/insight';
import { isrlUtils } from '@/models/isrl';
import { User } from '@/models/user';
import type { Callbacks } from '@/runtime/callbacks';
import { StoreSingletons } from '@/runtime/store/handles';
import { messagesOf } from '../../service/areas/chats/records';
import { balanceOf } from '../../service/areas/economy/ledger';
import { insightStatusOf } from '../../service/areas/insights/records';
import { isrlText } from '../../service/isrl';
import type { JsonRecord } from '../../service/shape';
import { serveApp, startAgain, startSignedIn } from '../../service/testApp';

const service = await serveApp();
/**
 * Replaced before each test and by `restart`, so helpers must read it at the moment of use and not
 * hold on to an older one.
 */
let store: Awaited<ReturnType<typeof startSignedIn>>;

const ME = 7;
/** Whatever people write, or the service says of it, is about her. */
const PATIENT = 'Mrs Smith';
const COLLEAGUE = User.fromJS({ id: 46, isrl: isrlText('user', 46) });

beforeEach(async () => {
  // What the store of the test before still has to write is not for this one to restore.
  StoreSingletons.persistor?.pause();
  await service.control('POST', 'players', { do: 'hold' });
  // Enough for any single payment below, the dearest of which takes 40. It is set before the app
  // signs in.
  await service.control('POST', 'impact', { user_id: ME, net: 100 });
  store = await startSignedIn(service);
});

/**
 * Filled by the two listeners below, which are registered once for the whole file, and emptied
 * after each test.
 */
const told: unknown[] = [];
onDeviceEvent('report', (report) => void told.push(report));
onDeviceEvent('analytics', (event) => void told.push(event));
initialize(`${ME}`, 'session');

afterEach(() => {
  // `splice(0)` takes everything out while it reads, so that a test answers only for its own
  // reports.
  expect(JSON.stringify(told.splice(0)), 'no text about a patient leaves with a report').not.toContain(
    'Smith',
  );
});

/**
 * A function and not a finished action, so that the same wish can be dispatched again with new
 * callbacks.
 */
type Request = (callbacks: object) => UnknownAction;

/** Ends only when the screen that asked is let go. What was paid now, screens take off the shown balance at once. */
const outcomeOf = (request: Request, payment = 0) =>
  new Promise<'done' | 'told' | 'untold'>((resolve) => {
    // Stays 'untold' if the request ends with neither success nor failure, which no test accepts.
    // If `alwaysCallback` never comes, the promise stays open and the test runs into its time
    // limit.
    let outcome: 'done' | 'told' | 'untold' = 'untold';
    store.dispatch(
      request({
        // The screen's part of the booking: with a payment of -40, a shown balance of 100 becomes
        // 60. If the app reports `wasFound`, the payment was made by an earlier try, and nothing
        // is taken off here.
        successCallback: (found?: Found) => {
          outcome = 'done';
          if (payment && !found?.wasFound)
            store.dispatch(impactSummaryActions.incrementImpactSummaryData(payment));
        },
        failureCallback: () => {
          outcome = 'told';
        },
        alwaysCallback: () => resolve(outcome),
      }),
    );
  });

/**
 * Makes a case directly at the service, past the app. `fields` come last and replace the defaults.
 * The patient's name is in the title, the finding and the question, so that a report quoting any
 * of them is caught by the check after each test.
 */
const makeCase = async (fields: JsonRecord = {}) => {
  const made: Record<'uuid' | 'isrl' | 'chat_uuid' | 'note_uuid', string> = await service.control(
    'POST',
    'cases',
    {
      title: PATIENT,
      findings: [`${PATIENT} has a rub`],
      questions: [{ title: `What has ${PATIENT}?`, solution: 'Pericarditis' }],
      ...fields,
    },
  );
  const itemIsrl = isrlUtils.fromString(made.isrl);
  return { ...made, itemIsrl, visit: { itemIsrl, sagasUuid: made.uuid } };
};
type Made = Awaited<ReturnType<typeof makeCase>>;

/**
 * The case belongs to the user, and is entered so that the store knows it before a step works on
 * it.
 */
const enterOwnCase = async () => {
  const made = await makeCase({ item_type: 'CC', status: 'DR', creator_id: ME });
  await outcomeOf((callbacks) => caseActions.enterCase({ ...made.visit, ...callbacks }));
  return made;
};

/**
 * This and the next three take the case first and the callbacks later. That is the form
 * `solvedUpTo` needs, because its case doesn't exist yet when the steps are listed.
 */
const entering =
  ({ visit }: Made): Request =>
  (callbacks) =>
    solveActions.enterSolveCase({ ...visit, ...callbacks });
const starting =
  ({ itemIsrl }: Made): Request =>
  (callbacks) =>
    solveActions.startSolveCase({ itemIsrl, ...callbacks });
const finishing =
  ({ itemIsrl }: Made): Request =>
  (callbacks) =>
    solveActions.finishSolveCase({ itemIsrl, ...callbacks });
const answering =
  ({ itemIsrl }: Made): Request =>
  (callbacks) => {
    // Read when the request is dispatched, not when it is built: the question is in the store only
    // once the case was entered.
    const questionId = insightSelectors.questionsForContextIsrl(store.getState(), {
      contextIsrl: itemIsrl,
    })[0]?.id;
    const { questionInsight } = storedAnswer(store.getState(), { itemIsrl, questionId });
    // Each try draws new uuids, so a second one can't be known by them as a repeat of the first.
    // The tests still expect a single final answer.
    return insightActions.updateQuestionInsightWithFinalInsightAndRationales({
      contextIsrl: itemIsrl,
      questionInsight: questionInsight as never,
      finalInsight: Insight.fromJS({
        clientGeneratedUuid: crypto.randomUUID(),
        questionInsightId: questionInsight?.id,
        submittedAt: new Date().toISOString(),
        insightElements: [{ title: `What ${PATIENT} had before`, clientGeneratedUuid: crypto.randomUUID() }],
      }),
      rationales: [],
      ...callbacks,
    });
  };

/**
 * Runs the steps in the order given, each on what the one before has left, and stops the test at
 * the first that isn't done. Without steps it only makes the case.
 */
const solvedUpTo = async (...steps: ((made: Made) => Request)[]) => {
  const made = await makeCase();
  for (const step of steps) expect(await outcomeOf(step(made))).toBe('done');
  return made;
};

/**
 * One thing a person does, with what the tests need to break it, repeat it and check it. `request`
 * and `again` may be called several times. Where `count` or `isKept` is missing, most checks put
 * in the value they expect, so the step passes on its outcome alone.
 */
interface Step {
  /** The method and the beginning of the path of the call that goes wrong. */
  call: string;
  request: Request;
  /** Without it, the same request once more. */
  again?: Request;
  /** The call by which the app finds out what became of it after a lost answer. */
  look?: string;
  /** How often the service holds what the step makes. */
  count?: () => number;
  /** Whether what was typed is still there after a failure. */
  isKept?: () => boolean;
  /** Answers that are a success to it, because they hold no errors. */
  isDoneBy?: Fault[];
  /** By how much the screen changes the balance. */
  payment?: number;
}

/**
 * Must be called before the payment, as it notes the balance at once. From 100 to 60 with an
 * amount of -40 gives 1, and down to 20 gives 2. An unmoved balance gives 0 / -40, which is -0;
 * adding 0 makes it a plain 0, since `toBe` and `toEqual` tell the two apart.
 */
const timesMoved = (amount: number) => {
  const before = balanceOf(service.getState(), ME);
  return () => Math.round((balanceOf(service.getState(), ME) - before) / amount) + 0;
};

/**
 * Prepares a message whose client id is drawn once, so that every later try is about the same
 * item. `fields` can turn it into a question with a price.
 */
const writing = (fields: Partial<Written>) => async (): Promise<Step> => {
  const { chat_uuid: chatUuid, itemIsrl } = await enterOwnCase();
  const message = `${PATIENT}, K <3.5: what now?`;
  const newChatItem = createOrUpdateChatItem({
    chatUuid,
    contextIsrl: itemIsrl,
    message,
    media: {},
    userIsrl: isrlUtils.fromString(isrlText('user', ME)),
    ...fields,
  });
  // Looks the item up anew at each call, and so finds it in the new store after a restart, too.
  const held = () =>
    chatSelectors.chatItemForId(store.getState(), {
      chatUuid,
      clientGeneratedId: newChatItem.clientGeneratedId,
    });
  /** The chat books the price by itself. */
  const booked = ({ successCallback, failureCallback, ...callbacks }: Callbacks<void, unknown>) => {
    // Built anew for each try, so that the booking goes to the current store. The chat's own
    // callbacks run before those of the test; `alwaysCallback` passes through unchanged. Because
    // the booking happens here, the step has no `payment`, which would take the price off twice.
    const sender = { store, chatUuid, setErrors: () => undefined };
    const booking = creation(sender, { resendChatItem: newChatItem });
    return {
      ...callbacks,
      successCallback: (found: Found) => {
        booking.successCallback(found);
        successCallback?.();
      },
      failureCallback: (failure: { errors: ServiceError[] }) => {
        booking.failureCallback(failure);
        failureCallback?.(failure);
      },
    };
  };
  return {
    call: `POST /api/v2/${chatUuid}/messages`,
    request: (callbacks) => chatActions.createNewChatItem({ chatUuid, newChatItem, ...booked(callbacks) }),
    // Sends what the store still holds of the message, or the first item if it holds none.
    again: (callbacks) =>
      chatActions.resendChatItem({ chatUuid, resendChatItem: held() ?? newChatItem, ...booked(callbacks) }),
    count: () => messagesOf(service.getState(), chatUuid).filter((item) => item.message === message).length,
    isKept: () => held()?.message === message && held()?.status === ChatItemStatus.FAILED,
  };
};

/**
 * Counts the cases that were added at the service since the preparation. With `createIfNone`,
 * asking for a case also makes one, so a repeated request could leave two.
 */
const beginning = (wanted: object) => async (): Promise<Step> => {
  const before = service.getState().cases.size;
  return {
    call: 'GET /api/v1/',
    request: (callbacks) => itemActions.getOrCreateItem({ ...wanted, createIfNone: true, ...callbacks }),
    count: () => service.getState().cases.size - before,
  };
};

const making =
  (call: (made: Made) => string, request: (made: Made) => Request) => async (): Promise<Step> => {
    const made = await enterOwnCase();
    // Noted after the user's own case was made, so that this one isn't counted.
    const before = service.getState().cases.size;
    return {
      call: call(made),
      request: request(made),
      count: () => service.getState().cases.size - before,
    };
  };

/**
 * Each entry is a function, because its records have to be made within the test, after
 * `beforeEach` has set up the store.
 */
type Steps = Record<string, () => Promise<Step>>;

const STEPS: Steps = {
  async 'opening a case'() {
    const made = await solvedUpTo();
    return { call: `GET /api/v1/128/${made.uuid}/item_structure`, request: entering(made) };
  },
  // The same request as above, but another of its calls goes wrong: the one for the note.
  async 'fetching its findings'() {
    const made = await solvedUpTo();
    return { call: `GET /api/v1/${made.note_uuid}`, request: entering(made) };
  },
  async starting() {
    const made = await solvedUpTo(entering);
    return { call: 'GET /api/v1/context/', request: starting(made) };
  },
  'writing a message': writing({}),
  async 'inviting a colleague'() {
    const { uuid, itemIsrl } = await enterOwnCase();
    return {
      call: `POST /api/v1/128/${uuid}/members`,
      request: (callbacks) =>
        itemMembershipActions.inviteMembers({
          itemIsrl,
          invitedMembers: [COLLEAGUE],
          role: 'COM',
          ...callbacks,
        }),
      // Counts entries and not people, so a colleague added twice gives 2. A case that isn't there
      // gives 0.
      count: () =>
        service
          .getState()
          .cases.get(uuid)
          ?.members.filter(({ agent_id }) => agent_id === COLLEAGUE.id).length ?? 0,
    };
  },
};

/**
 * Each of these needs the solve to have come a certain way, which `solvedUpTo` does before any
 * fault is set.
 */
const SOLVES: Steps = {
  async answering() {
    const made = await solvedUpTo(entering, starting);
    const insights = () =>
      [...service.getState().answers.values()]
        .filter(({ solve }) => solve.item.uuid === made.uuid && solve.user_id === ME)
        .flatMap((answer) => answer.insights);
    return {
      call: 'POST /api/v1/question_insight/',
      request: answering(made),
      count: () => insights().filter(({ final_answer }) => final_answer).length,
    };
  },
  async finishing() {
    const made = await solvedUpTo(entering, starting, answering);
    return {
      call: 'POST /api/v1/context/',
      request: finishing(made),
      // A status can't hold twice, so this is 0 or 1: it shows whether the solve was finished, not
      // how often.
      count: () => Number(insightStatusOf(service.getState(), made.uuid, ME) === 'F'),
    };
  },
};

const NEW_CASES: Steps = {
  'beginning a discussion': beginning({ collaboratingAgentIsrls: [COLLEAGUE.isrl] }),
  'beginning a case with a question': beginning({ initialNoteData: { title: `${PATIENT}: what now?` } }),
  'making a case': making(
    () => 'POST /api/v1/',
    () => (callbacks) => itemActions.createItem({ itemType: 'CC', ...callbacks }),
  ),
  'making a question into a case': making(
    ({ uuid }) => `POST /api/v1/128/${uuid}/move`,
    ({ itemIsrl }) =>
      (callbacks) =>
        itemActions.moveSubItems({ itemIsrl, itemType: 'CC', initialTitle: PATIENT, ...callbacks }),
  ),
  'copying a case': making(
    ({ uuid }) => `POST /api/v1/128/${uuid}/copy`,
    ({ itemIsrl }) =>
      (callbacks) =>
        itemActions.copyItem({ itemIsrl, ...callbacks }),
  ),
};

/**
 * The call that reads the ledger. Payments that name it as their `look` use it to find out whether
 * a lost try was booked.
 */
const BOOKS = 'GET /economy/api/v1/transaction/agent/';

let sizeOfPurchase = 50;

/**
 * `NOTHING` and `WRONG_SHAPE` are declared further down. They can be used here only because these
 * functions run with the tests, when the whole module has been evaluated.
 */
const PAYMENTS: Steps = {
  'asking the AIs': writing({
    chatItemContentType: ChatItemContentType_Client.QUESTION,
    numMachinesDesired: 1,
    queryPrice: 2,
  }),
  async 'requesting experts'() {
    const order = {
      contextIsrl: (await enterOwnCase()).itemIsrl,
      price: 40,
      numFulfilledOffersRequested: 2,
      finalizeOrder: true,
    };
    return {
      call: 'POST /market/api/v1/context/',
      look: BOOKS,
      request: (callbacks) => orderActions.initializeOrder({ ...order, ...callbacks }),
      count: timesMoved(-40),
      payment: -40,
      isDoneBy: [NOTHING],
    };
  },
  async 'buying Impact'() {
    // Two of one size within seconds would be one and its second try.
    sizeOfPurchase += 1;
    // Copied, since the shared counter moves on with the next purchase while the closures below
    // still need this size. The first purchase is of 51, at a price of 5.1.
    const amount = sizeOfPurchase;
    return {
      call: 'POST /market/api/v1/impact/order',
      look: BOOKS,
      request: (callbacks) =>
        orderActions.purchaseImpact({
          amount,
          expectedPrice: amount / 10,
          stripeSourceToken: `tok_${crypto.randomUUID()}`,
          ...callbacks,
        }),
      count: timesMoved(amount),
      payment: amount,
      isDoneBy: [NOTHING, WRONG_SHAPE],
    };
  },
  async 'redeeming a credit'() {
    const questions = [{ title: 'Diagnosis?', answers: [{ by: ME, terms: ['Pericarditis'] }] }];
    const { isrl: contextIsrl } = await makeCase({ givesCme: true, questions });
    const survey = {
      ...{ improvedReasoning: true, improvedAwareness: false, improvedApproach: false, noImprovement: false },
      cmeCredit: CmeCredit.fromJS({ creditType: 'C1', credits: 1 }),
      expectedPrice: 30,
      currency: Currency.IMPACT,
    };
    // It has no `payment`, so `outcomeOf` leaves the shown balance alone. The ledger still has to
    // move by -30, which `count` checks.
    return {
      call: 'POST /cases/api/v1/cme_credit',
      look: 'GET /cases/api/v1/cme_credit',
      request: (callbacks) => cmeActions.submitCmeSurvey({ contextIsrl, ...survey, ...callbacks }),
      count: timesMoved(-30),
    };
  },
  async 'giving Impact'() {
    const gift = {
      amount: 5,
      gifteeIsrl: isrlText('user', 43),
      contextIsrl: (await makeCase()).isrl,
      message: '',
    };
    return {
      call: 'POST /market/api/v1/gift/',
      look: BOOKS,
      request: (callbacks) => giftActions.postGift({ ...gift, ...callbacks }),
      // The second try carries another message than the first, and is still expected to count as
      // the same gift.
      again: (callbacks) => giftActions.postGift({ ...gift, message: `For ${PATIENT}`, ...callbacks }),
      count: timesMoved(-5),
      payment: -5,
    };
  },
};

/** Sets a fault up, and gives how to end it. */
type Fault = (call: string) => Promise<() => unknown>;

/**
 * Sets a fault at the service for the calls that match, and gives back a function that clears it
 * by posting an empty one.
 */
const served =
  (how: JsonRecord): Fault =>
  async (match) => {
    await service.control('POST', 'fault', { match, ...how });
    return () => service.control('POST', 'fault', {});
  };

/**
 * Kept as one object because `isDoneBy` is searched by identity: a second `served` with the same
 * body would not be found there.
 */
const NOTHING = served({ body: { result: null, errors: [] } });
const WRONG_SHAPE = served({ body: { result: `Welcome, ${PATIENT}`, errors: [] } });

const FAULTS: Record<string, Fault> = {
  refused: served({ errors: [{ title: 'Refused', desc: `Not now: ${PATIENT}`, level: 'error' }] }),
  'answered with nothing': NOTHING,
  'answered by the login page of a hotspot': served({ body: '<html>Welcome, guest</html>' }),
  'answered in the wrong shape': WRONG_SHAPE,
  'cut off': served({ drop: true }),
  // Ignores the call it is given: while it lasts, every `fetch` fails and not just the one of the
  // step. Ending it puts back the function that stood there before.
  async offline() {
    const online = fetch;
    vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')));
    return () => vi.stubGlobal('fetch', online);
  },
};

const restart = async () => {
  store = await startAgain();
};

/** The first try has no answer, and the app can't find out what became of it, either. */
const tryInVain = async (
  { call, look, request, payment }: Step,
  setUp: Fault = served({ lose_answer: true }),
) => {
  // The step must be prepared already, or the fault could hit the calls of the preparation.
  const end = await setUp(call);
  // Without this, a step with a `look` would find its payment in the books and end as 'done' at
  // the first try.
  if (look) await served({ errors: [{ title: 'Down' }], times: 2 })(look);
  expect(await outcomeOf(request, payment)).toBe('told');
  await end();
};

/**
 * To the app both look alike, as no answer comes. At the service the first has been carried out
 * and the second has not, so the next try must find the one and do the other.
 */
const FIRST_FAULTS: Record<string, Fault> = {
  'carried out but its answer lost': served({ lose_answer: true }),
  'cut off': served({ drop: true }),
};

const SECOND_FAULTS: Record<string, Fault> = {
  refused: served({ errors: [{ title: 'Refused', desc: `Not now: ${PATIENT}`, level: 'error' }] }),
  'answered by a gateway': served({ body: { message: 'Bad gateway' } }),
  async 'offline, and the app started anew'(call) {
    const end = await FAULTS.offline?.(call);
    // The network has to be back before the app starts anew, because the start comes after `end`
    // and talks to the service again.
    return async () => {
      await end?.();
      await restart();
    };
  },
};

/**
 * Two first faults with three second ones give six pairs. As tuples, they fill both places in the
 * title of the test.
 */
const TRIED_IN_VAIN = Object.keys(FIRST_FAULTS).flatMap((first) =>
  Object.keys(SECOND_FAULTS).map((then) => [first, then] as const),
);

describe.each(Object.entries({ ...STEPS, ...SOLVES, ...NEW_CASES, ...PAYMENTS }))('%s', (_, prepare) => {
  test('delayed, it is done once', async () => {
    const { call, request, count } = await prepare();
    // Set only after `prepare`, which may itself make calls to the same path. The other tests keep
    // this order, too.
    await served({ delay_ms: 200 })(call);
    expect(await outcomeOf(request)).toBe('done');
    expect(count?.() ?? 1).toBe(1);
  });

  test.each(Object.entries(FAULTS))('%s, that is told, and a second try does it', async (_how, setUp) => {
    const { call, request, again = request, count, isKept, isDoneBy } = await prepare();
    const end = await setUp(call);
    const outcome = await outcomeOf(request);
    await end();
    // Such an answer holds no errors, so the step takes it for a success, and there is no failure
    // to check or to repeat.
    if (isDoneBy?.includes(setUp)) return expect(outcome).toBe('done');
    // The three are compared together, so that a failing test shows all of them: it was told, the
    // service holds nothing, and the typed text is still there.
    expect([outcome, count?.() ?? 0, isKept?.() ?? true]).toEqual(['told', 0, true]);
    expect(await outcomeOf(again)).toBe('done');
    expect(count?.() ?? 1).toBe(1);
  });

  test('carried out but its answer lost, it is not done twice', async () => {
    const step = await prepare();
    await tryInVain(step);
    expect(await outcomeOf(step.again ?? step.request)).toBe('done');
    expect(step.count?.() ?? 1).toBe(1);
  });
});

describe.each(Object.entries({ ...NEW_CASES, ...PAYMENTS }))('%s', (_, prepare) => {
  test.each(TRIED_IN_VAIN)('%s, then %s: a third try gets it once', async (first, then) => {
    const step = await prepare();
    const { call, request, again = request, count, payment } = step;
    // Loads the shown balance, without which the comparison at the end would have nothing to start
    // from.
    await outcomeOf(impactSummaryActions.getImpactSummaryData);
    await tryInVain(step, FIRST_FAULTS[first]);
    const end = await SECOND_FAULTS[then]?.(call);
    const second = await outcomeOf(again, payment);
    await end?.();
    // The second try may succeed in spite of its fault, for instance when the books already show
    // the payment. A further try would then be a new wish and would count as 2.
    if (second !== 'done') expect(await outcomeOf(again, payment)).toBe('done');
    expect(count?.()).toBe(1);
    // Waits, because the shown balance may settle only after the request has ended.
    await vi.waitFor(() => expect(getImpactNet(store.getState())).toBe(balanceOf(service.getState(), ME)));
  });
});

test.each(Object.entries(PAYMENTS))(
  '%s again first looks whether it was paid already',
  async (_, prepare) => {
    const step = await prepare();
    const { call, request, again = request } = step;
    await tryInVain(step);
    expect(await outcomeOf(again)).toBe('done');
    const log: JsonRecord[] = await service.control('GET', 'log');
    // The lost first try is in the log already, so a second one that paid again without looking
    // would make it two.
    expect(log.filter(({ method, path }) => `${method} ${path}`.startsWith(call))).toHaveLength(1);
  },
);

test.each(Object.entries(PAYMENTS))('%s is no failure where its answer alone is lost', async (_, prepare) => {
  const { call, look, request, count } = await prepare();
  await served({ lose_answer: true })(call);
  // With a `look`, the app clears up the lost answer within the same request. Without one it can
  // only tell of a failure, although the service has carried the step out once.
  expect([await outcomeOf(request), count?.()]).toEqual([look ? 'done' : 'told', 1]);
});

/** The same numbers for the same seed. */
const createDice = (seed: number) => {
  // The state stays below 2 ** 31, so the quotient is below 1 and the index within the list. Seed
  // 1 gives 1103527590, a quotient of about 0.514, which picks index 5 of 11 sides. The product
  // can exceed what a number holds exactly, but it is rounded the same way every time.
  let state = seed;
  return <Side>(sides: readonly Side[]): Side => {
    state = (state * 1103515245 + 12345) % 2 ** 31;
    return sides[Math.floor((state / 2 ** 31) * sides.length)] as Side;
  };
};

const WISHES = 300;
/** The same for everybody, so that a failure comes from what has changed. Others are there to be tried. */
const SEED = Number(process.env.SEED ?? 1);

test(`${WISHES} payments, solves and orders over a bad line: books and screen agree (SEED=${SEED})`, async () => {
  const throwDice = createDice(SEED);
  // There is one discussion with the same people, however often it is begun.
  const { 'beginning a discussion': _, ...newCases } = NEW_CASES;
  const steps = Object.entries({ ...PAYMENTS, ...newCases, ...SOLVES });
  const good: [string, Fault] = ['done', async () => () => undefined];
  // Six ways, of which one is no fault at all. The names of the faults differ, so none replaces
  // another when the two records are merged.
  const ways = [good, ...Object.entries({ ...FIRST_FAULTS, ...SECOND_FAULTS })];
  for (let number = 1; number <= WISHES; number += 1) {
    // The balance is put back to 100 before each wish, and then loaded into the store, so that
    // earlier payments can't use it up.
    await service.control('POST', 'impact', { user_id: ME, net: 100 });
    await outcomeOf(impactSummaryActions.getImpactSummaryData);
    const [name, prepare] = throwDice(steps);
    const { call, request, again = request, count, payment } = await prepare();
    const story = [`Wish ${number}, ${name}`];
    let outcome = 'told';
    // The first four tries throw for a fault and the last two have none, so bad luck alone can't
    // keep a wish from being done. The loop ends with the first success, since another try would
    // be a new wish.
    for (let tries = 0; outcome !== 'done' && tries < 6; tries += 1) {
      const [way, setUp] = tries < 4 ? throwDice(ways) : good;
      story.push(way);
      const end = await setUp(call);
      outcome = await outcomeOf(tries ? again : request, payment);
      // Ended after each try, so that the faults of one don't reach into the next.
      await end();
    }
    // `story` names the wish and each way it went, which is what one needs to follow a failure.
    expect([outcome, count?.()], story.join('; ')).toEqual(['done', 1]);
    const agree = () =>
      expect(getImpactNet(store.getState()), story.join('; ')).toBe(balanceOf(service.getState(), ME));
    await vi.waitFor(agree);
  }
}, 600_000);
