// What people do in their first ten minutes, each step through each way in which a call can go wrong.
import type { UnknownAction } from '@reduxjs/toolkit';
import { itemMembershipActions } from '@/domain/access/actions';
import { caseActions } from '@/domain/cases/actions';
import { chatActions } from '@/domain/chats/actions';
import { chatSelectors } from '@/domain/chats/selectors';
import { giftActions } from '@/domain/economy/actions';
import { insightActions } from '@/domain/insights/actions';
import { insightSelectors } from '@/domain/insights/selectors';
import { itemActions } from '@/domain/items/actions';
import { orderActions } from '@/domain/orders/actions';
import { solveActions } from '@/domain/solving/actions';
import { storedAnswer } from '@/domain/solving/selectors';
import { createOrUpdateChatItem, type Written } from '@/features/composer/createOrUpdateChatItem';
import { ChatItemContentType_Client, ChatItemStatus } from '@/models/chatItem';
import { Insight } from '@/models/insight';
import { isrlUtils } from '@/models/isrl';
import { User } from '@/models/user';
import { messagesOf } from '../../service/areas/chats/records';
import { balanceOf } from '../../service/areas/economy/ledger';
import { insightStatusOf } from '../../service/areas/insights/records';
import { isrlText } from '../../service/isrl';
import type { JsonRecord } from '../../service/shape';
import { serveApp, startSignedIn } from '../../service/testApp';

const service = await serveApp();
let store: Awaited<ReturnType<typeof startSignedIn>>;

const ME = 7;
const COLLEAGUE = User.fromJS({ id: 46, isrl: isrlText('user', 46) });

beforeEach(async () => {
  await service.control('POST', 'players', { do: 'hold' });
  await service.control('POST', 'impact', { user_id: ME, net: 100 });
  store = await startSignedIn(service);
});

type Request = (callbacks: object) => UnknownAction;

/** Ends only when the screen that asked is let go. */
const outcomeOf = (request: Request) =>
  new Promise<'done' | 'told' | 'untold'>((resolve) => {
    let outcome: 'done' | 'told' | 'untold' = 'untold';
    const hear = (heard: typeof outcome) => () => {
      outcome = heard;
    };
    store.dispatch(
      request({
        successCallback: hear('done'),
        failureCallback: hear('told'),
        alwaysCallback: () => resolve(outcome),
      }),
    );
  });

const makeCase = async (fields: JsonRecord = {}) => {
  const made: Record<'uuid' | 'isrl' | 'chat_uuid' | 'note_uuid', string> = await service.control(
    'POST',
    'cases',
    {
      title: 'Chest pain',
      findings: ['A rub'],
      questions: [{ title: 'Diagnosis?', solution: 'Pericarditis' }],
      ...fields,
    },
  );
  const itemIsrl = isrlUtils.fromString(made.isrl);
  return { ...made, itemIsrl, visit: { itemIsrl, sagasUuid: made.uuid } };
};
type Made = Awaited<ReturnType<typeof makeCase>>;

const enterOwnCase = async () => {
  const made = await makeCase({ item_type: 'CC', status: 'DR', creator_id: ME });
  await outcomeOf((callbacks) => caseActions.enterCase({ ...made.visit, ...callbacks }));
  return made;
};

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
    const questionId = insightSelectors.questionsForContextIsrl(store.getState(), {
      contextIsrl: itemIsrl,
    })[0]?.id;
    const { questionInsight } = storedAnswer(store.getState(), { itemIsrl, questionId });
    return insightActions.updateQuestionInsightWithFinalInsightAndRationales({
      contextIsrl: itemIsrl,
      questionInsight: questionInsight as never,
      finalInsight: Insight.fromJS({
        clientGeneratedUuid: crypto.randomUUID(),
        questionInsightId: questionInsight?.id,
        submittedAt: new Date().toISOString(),
        insightElements: [{ title: 'Pericarditis', clientGeneratedUuid: crypto.randomUUID() }],
      }),
      rationales: [],
      ...callbacks,
    });
  };

const solvedUpTo = async (...steps: ((made: Made) => Request)[]) => {
  const made = await makeCase();
  for (const step of steps) expect(await outcomeOf(step(made))).toBe('done');
  return made;
};

interface Step {
  /** The method and the beginning of the path of the call that goes wrong. */
  call: string;
  request: Request;
  /** Without it, the same request once more. */
  again?: Request;
  /** How often the service holds what the step makes. */
  count?: () => number;
  /** Whether what was typed is still there after a failure. */
  isKept?: () => boolean;
  /** Its answer has no shape that could be wrong. */
  takesAnyResult?: true;
}

const timesMoved = (amount: number) => () => (balanceOf(service.getState(), ME) - 100) / amount + 0;

const writing = (fields: Partial<Written>) => async (): Promise<Step> => {
  const { chat_uuid: chatUuid, itemIsrl } = await enterOwnCase();
  const message = 'K <3.5: what now?';
  const newChatItem = createOrUpdateChatItem({
    chatUuid,
    contextIsrl: itemIsrl,
    message,
    media: {},
    userIsrl: isrlUtils.fromString(isrlText('user', ME)),
    ...fields,
  });
  const held = () =>
    chatSelectors.chatItemForId(store.getState(), {
      chatUuid,
      clientGeneratedId: newChatItem.clientGeneratedId,
    });
  return {
    call: `POST /api/v2/${chatUuid}/messages`,
    request: (callbacks) => chatActions.createNewChatItem({ chatUuid, newChatItem, ...callbacks }),
    again: (callbacks) =>
      chatActions.resendChatItem({ chatUuid, resendChatItem: held() ?? newChatItem, ...callbacks }),
    count: () => messagesOf(service.getState(), chatUuid).filter((item) => item.message === message).length,
    isKept: () => held()?.message === message && held()?.status === ChatItemStatus.FAILED,
  };
};

const beginning = (wanted: object) => async (): Promise<Step> => {
  const before = service.getState().cases.size;
  return {
    call: 'GET /api/v1/',
    request: (callbacks) => itemActions.getOrCreateItem({ ...wanted, createIfNone: true, ...callbacks }),
    count: () => service.getState().cases.size - before,
  };
};

const STEPS: Record<string, () => Promise<Step>> = {
  async 'opening a case'() {
    const made = await solvedUpTo();
    return { call: `GET /api/v1/128/${made.uuid}/item_structure`, request: entering(made) };
  },
  async 'fetching its findings'() {
    const made = await solvedUpTo();
    return { call: `GET /api/v1/${made.note_uuid}`, request: entering(made) };
  },
  async starting() {
    const made = await solvedUpTo(entering);
    return { call: 'GET /api/v1/context/', request: starting(made) };
  },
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
      count: () => Number(insightStatusOf(service.getState(), made.uuid, ME) === 'F'),
    };
  },
  'beginning a discussion': beginning({ collaboratingAgentIsrls: [COLLEAGUE.isrl] }),
  'beginning a case with a question': beginning({ initialNoteData: { title: 'K <3.5: what now?' } }),
  'writing a message': writing({}),
  'asking the AIs': writing({
    chatItemContentType: ChatItemContentType_Client.QUESTION,
    numMachinesDesired: 1,
    queryPrice: 2,
  }),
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
      count: () =>
        service
          .getState()
          .cases.get(uuid)
          ?.members.filter(({ agent_id }) => agent_id === COLLEAGUE.id).length ?? 0,
    };
  },
  async 'requesting experts'() {
    const order = {
      contextIsrl: (await enterOwnCase()).itemIsrl,
      price: 40,
      numFulfilledOffersRequested: 2,
      finalizeOrder: true,
    };
    return {
      call: 'POST /market/api/v1/context/',
      request: (callbacks) => orderActions.initializeOrder({ ...order, ...callbacks }),
      count: timesMoved(-40),
    };
  },
  async 'buying Impact'() {
    const purchase =
      (stripeSourceToken: string): Request =>
      (callbacks) =>
        orderActions.purchaseImpact({ amount: 50, expectedPrice: 5, stripeSourceToken, ...callbacks });
    return {
      call: 'POST /market/api/v1/impact/order',
      request: purchase('tok_one'),
      again: purchase('tok_two'),
      count: timesMoved(50),
      takesAnyResult: true,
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
      request: (callbacks) => giftActions.postGift({ ...gift, ...callbacks }),
      again: (callbacks) => giftActions.postGift({ ...gift, message: 'Thank you', ...callbacks }),
      count: timesMoved(-5),
    };
  },
};

/** Sets a fault up, and gives how to end it. */
type Fault = (call: string) => Promise<() => unknown>;

const served =
  (how: JsonRecord): Fault =>
  async (match) => {
    await service.control('POST', 'fault', { match, ...how });
    return () => service.control('POST', 'fault', {});
  };

const WRONG_SHAPE = served({ body: { result: 'Welcome, guest', errors: [] } });

const FAULTS: Record<string, Fault> = {
  refused: served({ errors: [{ title: 'Refused', desc: 'Not now.', level: 'error' }] }),
  'answered with nothing': served({ body: { result: null, errors: [] } }),
  'answered by the login page of a hotspot': served({ body: '<html>Welcome, guest</html>' }),
  'answered in the wrong shape': WRONG_SHAPE,
  'cut off': served({ drop: true }),
  async offline() {
    const online = fetch;
    vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')));
    return () => vi.stubGlobal('fetch', online);
  },
};

describe.each(Object.entries(STEPS))('%s', { timeout: 30_000 }, (_, prepare) => {
  test('delayed, it is done once', async () => {
    const { call, request, count } = await prepare();
    await served({ delay_ms: 200 })(call);
    expect(await outcomeOf(request)).toBe('done');
    expect(count?.() ?? 1).toBe(1);
  });

  test.each(Object.entries(FAULTS))('%s, that is told, and a second try does it', async (_how, setUp) => {
    const { call, request, again = request, count, isKept, takesAnyResult } = await prepare();
    if (takesAnyResult && setUp === WRONG_SHAPE) return;
    const end = await setUp(call);
    const outcome = await outcomeOf(request);
    await end();
    expect([outcome, count?.() ?? 0, isKept?.() ?? true]).toEqual(['told', 0, true]);
    expect(await outcomeOf(again)).toBe('done');
    expect(count?.() ?? 1).toBe(1);
  });

  test('carried out but its answer lost, it is not done twice', async () => {
    const { call, request, again = request, count } = await prepare();
    await served({ lose_answer: true })(call);
    expect(await outcomeOf(request)).toBe('told');
    expect(await outcomeOf(again)).toBe('done');
    expect(count?.() ?? 1).toBe(1);
  });
});
