import { itemSelectors, itemSettingSelectors } from '@/domain/access/selectors';
import { groupActions } from '@/domain/agents/actions';
import { caseActions } from '@/domain/cases/actions';
import { chatActions } from '@/domain/chats/actions';
import { chatSelectors } from '@/domain/chats/selectors';
import { goalActions, impactSummaryActions, leaderboardActions } from '@/domain/economy/actions';
import * as economySelectors from '@/domain/economy/selectors';
import { homeActions } from '@/domain/home/actions';
import { inboxActions } from '@/domain/inbox/actions';
import { inboxSelectors } from '@/domain/inbox/selectors';
import { insightActions } from '@/domain/insights/actions';
import { insightSelectors } from '@/domain/insights/selectors';
import { myUserActions } from '@/domain/myUser/actions';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { noteSelectors } from '@/domain/notes/selectors';
import { orderActions } from '@/domain/orders/actions';
import { orderSelectors } from '@/domain/orders/selectors';
import { isrlUtils } from '@/models/isrl';
import { isRecord, type Json } from '../../service/shape';
import { serveApp, startSignedIn } from '../../service/testApp';

const reported = vi.hoisted(() => vi.fn<(error: unknown) => void>());
vi.mock('@/base/reports', async (original) => ({
  ...(await original<object>()),
  captureException: reported,
}));

const service = await serveApp();

const readUserFrom = async (body: Json) => {
  const store = await startSignedIn(service);
  await service.control('POST', 'fault', { match: 'GET /apps/cases/api/v2/users/-1', body });
  const outcome = await new Promise((resolve) => {
    store.dispatch(myUserActions.getUser({ successCallback: resolve, failureCallback: resolve }));
  });
  return { outcome, id: myUserSelectors.id(store.getState()) };
};

test.each<[string, Json, object]>([
  [
    'an error whose title is a record gets a title that can be shown',
    { errors: [{ title: { en: 'No' }, desc: 'Not now.' }] },
    { errors: [{ title: 'Request errored out', desc: 'Not now.' }] },
  ],
  [
    'what is no list or text is an empty one',
    { user: { id: 7, emails: 5, affiliations: 'none', first_name: { en: 'Maya' }, last_name: 7 } },
    { user: { emails: [], affiliations: [], firstName: '', lastName: '7' } },
  ],
  ['a user without an id is a failed call', { user: { full_name: 'Nobody' } }, { errors: [{}] }],
])('%s', async (_, body, outcome) => {
  expect(await readUserFrom(body)).toMatchObject({ outcome, id: 7 });
});

const SELECTORS: object[] = [
  itemSelectors,
  itemSettingSelectors,
  chatSelectors,
  insightSelectors,
  noteSelectors,
  orderSelectors,
  inboxSelectors,
  myUserSelectors,
  economySelectors.goalSelectors,
  economySelectors.leaderboardSelectors,
  economySelectors.transactionSelectors,
];
type Read = (state: unknown, of: object) => unknown;

describe('null counts as missing in every record', () => {
  /** Puts null in the place of about every fifteenth value. */
  const withNulls = (value: Json, random: () => number): Json => {
    if (random() < 1 / 15) return null;
    if (Array.isArray(value)) return value.map((entry) => withNulls(entry, random));
    if (!isRecord(value)) return value;
    return Object.fromEntries(Object.entries(value).map(([key, entry]) => [key, withNulls(entry, random)]));
  };

  const randomFrom = (seed: number) => () => {
    seed = (seed * 48271) % 2147483647;
    return seed / 2147483647;
  };

  test.each([1, 2, 3, 4])(
    'random nulls, drawn from the seed %i, end no workflow and no selector',
    async (seed) => {
      const random = randomFrom(seed * 7919);
      const {
        isrl,
        chat_uuid: chatUuid,
        note_uuid: noteUuid,
      } = await service.control('POST', 'cases', {
        title: 'Chest pain',
        item_type: 'CC',
        members: [[7, 'COL']],
        findings: ['A rub'],
        questions: [{ title: 'Diagnosis?', answers: [{ by: 40, terms: ['Reflux'] }], synthesis: 'Reflux.' }],
        messages: 20,
      });
      const itemIsrl = isrlUtils.fromString(isrl as string);
      const contextIsrl = itemIsrl;
      const { dispatch, getState } = await startSignedIn(service);
      const send = fetch;
      const underWay = new Set<Promise<unknown>>();
      vi.stubGlobal('fetch', (url: string, options?: RequestInit) => {
        const answer = send(url, options).then(async (response) => {
          const { result, ...envelope } = await response.json();
          return Response.json({ ...envelope, result: result && withNulls(result, random) });
        });
        underWay.add(answer);
        const end = () => underWay.delete(answer);
        answer.then(end, end);
        return answer;
      });
      onTestFinished(() => void vi.stubGlobal('fetch', send));
      const faults: unknown[] = [];
      reported.mockImplementation((error) => error instanceof TypeError && faults.push(error.stack));

      const of = { itemIsrl, contextIsrl, chatUuid, noteUuid };
      for (let round = 0; round < 10; round += 1) {
        const questionId = insightSelectors.questionsForContextIsrl(getState(), of)[0]?.id;
        for (const request of [
          myUserActions.getUser(),
          caseActions.enterCase({ itemIsrl, sagasUuid: `${round}`, refreshData: true }),
          chatActions.initializeChat({ chatUuid, options: {} }),
          insightActions.getCollective(contextIsrl, questionId),
          insightActions.getQuestionSolutions(contextIsrl, questionId),
          inboxActions.getCurrentInboxFeed(),
          homeActions.getHomeProjectFeed(),
          orderActions.getOrderPricing(),
          impactSummaryActions.getImpactSummaryData(),
          leaderboardActions.getLeaderboards(),
          goalActions.getGoalDefinitions(myUserSelectors.isrl(getState())),
          groupActions.getMyGroups(),
        ])
          dispatch(request);
        await vi.waitFor(() => expect(underWay.size).toBe(0), { interval: 5 });
        for (const selectors of SELECTORS)
          for (const select of Object.values(selectors)) (select as Read)(getState(), { ...of, questionId });
      }
      expect(faults).toEqual([]);
    },
  );
});
