// Requests that few screens make, or none yet: nothing else would show that the service no longer takes them.
import { itemMembershipActions } from '@/domain/access/actions';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { giftActions, membershipActions } from '@/domain/economy/actions';
import { inboxActions } from '@/domain/inbox/actions';
import { inboxSelectors } from '@/domain/inbox/selectors';
import { insightActions } from '@/domain/insights/actions';
import { scoreActionTypes } from '@/domain/insights/actionTypes';
import { insightSelectors } from '@/domain/insights/selectors';
import { myUserActions } from '@/domain/myUser/actions';
import type { ContextInsight } from '@/models/contextInsight';
import { isrlUtils } from '@/models/isrl';
import type { JsonRecord } from '../../service/shape';
import { serveApp, startSignedIn } from '../../service/testApp';

/**
 * One service for all tests here: what a test creates stays there for those after it.
 */
const service = await serveApp();
const TITLE = 'A hot toe';

/**
 * Dispatching does not tell when the answer is in, so the tests read again every 10 ms until the
 * value fits or the time is up. It takes a function, since a plain value would never change.
 */
const eventually = <Value>(read: () => Value) => expect.poll(read, { interval: 10 });

const makeCase = (fields: JsonRecord) => service.control('POST', 'cases', { title: TITLE, ...fields });

/**
 * Makes the case first, then signs in the app. The same record goes by two names in `of`, because
 * some selectors and actions ask for itemIsrl and others for contextIsrl. The token is from a
 * separate sign-in of user 7, for calls that go to the service without passing through the app.
 */
async function withCase(fields: JsonRecord) {
  const { isrl, uuid } = await makeCase(fields);
  const itemIsrl = isrlUtils.fromString(isrl as string);
  const of = { itemIsrl, contextIsrl: itemIsrl };
  return { ...(await startSignedIn(service)), isrl, uuid, of, token: await service.signIn({ id: 7 }) };
}

test('the setting of an item is fetched and changed', async () => {
  const { dispatch, getState, uuid, of } = await withCase({ item_type: 'CC', status: 'DR', creator_id: 7 });
  const audience = () => itemSettingSelectors.itemSetting(getState(), of)?.audience;
  dispatch(itemMembershipActions.getItemSetting(uuid));
  // Waiting for the fetched value first makes sure that the later 'PUB' is due to the update.
  await eventually(audience).toBe('PRIV');
  dispatch(itemMembershipActions.updateItemSetting({ audience: 'PUB' }, uuid));
  await eventually(audience).toBe('PUB');
});

test('the inbox tells its unread count and a title, and goes on under its filters', async () => {
  const talk = { item_type: 'D', members: [{ user_id: 7, role: 'COM' }], talk: [{ by: 43, text: 'News?' }] };
  const { dispatch, getState, of } = await withCase(talk);
  // With the one from withCase this makes 25, five more than the first page of 20 holds.
  await Promise.all(Array.from({ length: 24 }, () => makeCase(talk)));
  // Reads the name anew on each call, so the checks follow whichever feed is current once the
  // filters are set.
  const feed = () => ({ feedName: inboxSelectors.currentFeedName(getState()) });

  dispatch(inboxActions.getInboxUnreadCount({}));
  // A lower bound, because the service is shared and may hold more for this user than the 25 made
  // here.
  await eventually(() => inboxSelectors.numUnread(getState(), feed())).toBeGreaterThanOrEqual(25);
  // Both callbacks resolve. A failure then shows up as a wrong value in the comparison, instead of
  // leaving the test to hang.
  const told = await new Promise((tell) =>
    dispatch(inboxActions.getInboxItemTitle({ ...of, successCallback: tell, failureCallback: tell })),
  );
  expect(told).toEqual({ title: TITLE });

  const listed = () => inboxSelectors.items(getState(), feed())?.length;
  dispatch(inboxActions.setCurrentInboxFeedFilters({ search_query: TITLE }));
  dispatch(inboxActions.getCurrentInboxFeed());
  await eventually(listed).toBe(20);
  // Asked for after the first 20 have arrived, since it goes on from there: 20 and the remaining 5
  // give 25.
  dispatch(inboxActions.getCurrentInboxFeedMore());
  await eventually(listed).toBe(25);
});

test('a solve is handed in by its record, and taken back', async () => {
  const { dispatch, getState, uuid, of } = await withCase({});
  const solve = () => insightSelectors.contextInsightForContextIsrl(getState(), of);
  dispatch(insightActions.getOrCreateContextInsight(of.contextIsrl));
  // The update below sends the whole record with a changed status, so the record must have come
  // back with its id first.
  await eventually(() => solve()?.id).toBeTruthy();
  dispatch(
    insightActions.updateContextInsight(of.contextIsrl, { ...solve(), status: 'F' } as ContextInsight),
  );
  await eventually(() => solve()?.status).toBe('F');

  dispatch(insightActions.deleteContextInsight(of.contextIsrl));
  // Looks into the service itself, as the app could drop its own copy without the service knowing.
  // The entry of the case must still exist and be empty: a missing one would give undefined, not
  // 0.
  await eventually(() => service.getState().solvesOfCase.get(uuid)?.size).toBe(0);
});

test('an answer is put forward as a solution, and votes from another device are fetched', async () => {
  const question = { title: 'Diagnosis?', solution: 'Gout', answers: [{ by: 7, terms: ['Podagra'] }] };
  const { dispatch, getState, of, token } = await withCase({ questions: [question] });
  const answers = () => insightSelectors.questionInsightsForContextIsrl(getState(), of);
  dispatch(insightActions.getOrCreateContextInsight(of.contextIsrl));
  await eventually(answers).toHaveLength(1);
  // Two different ids: `id` belongs to the user's answer and is put forward, `questionId` to the
  // question and is used in the paths.
  const { id, questionId } = answers()[0] ?? {};
  const path = `/api/v1/question/${questionId}`;

  dispatch(insightActions.createQuestionSolution(of.contextIsrl, id));
  // Asked of the service directly, so the list shows that the answer was stored there next to the
  // solution given with the question.
  await eventually(() => service.call('GET', `${path}/solutions/`, undefined, token)).toMatchObject({
    result: [{ term: 'Gout' }, { term: 'Podagra' }],
  });

  const merge_vote_dicts = [{ term_1: 'Gout', term_2: 'Podagra', relationship: 'TFC' }];
  // Posted past the app, so its store can learn of the vote solely through the fetch that follows.
  // On the way term_1 becomes term1.
  await service.call('POST', `${path}/merge_votes/`, { merge_vote_dicts }, token);
  dispatch(insightActions.getMergeVotes(of.contextIsrl, questionId));
  await eventually(() => insightSelectors.mergeVotes(getState(), of)).toMatchObject([
    { term1: 'Gout', term2: 'Podagra' },
  ]);
});

test('the gifts made in a case are summed', async () => {
  const { dispatch, getState, isrl, of, token } = await withCase({});
  const colleague = await service.control('POST', 'users', { id: 12 });
  // 2 and 3 go to the same colleague in the same case, and the total of 5 is kept under the case,
  // not under the receiver.
  for (const amount of [2, 3]) {
    const gift = { amount, context_isrl: isrl, message: '', is_anonymous: false };
    await service.call('POST', `/market/api/v1/gift/agent/${colleague.isrl}/`, gift, token);
  }
  dispatch(giftActions.getGiftTotalForContextIsrl(of));
  // Compares the whole slice, so a total for some other case would fail it too.
  await eventually(() => getState().GIFT).toEqual({ [isrl]: { total: 5 } });
});

test.each([
  ['/feedback', () => myUserActions.createUserFeedback('Too many taps.')],
  ['/membership/', () => membershipActions.fetchAgentMembershipDataRequestAction()],
  [
    '/potential/',
    (payload: object) => ({ type: scoreActionTypes.GET_SOLVE_SCORE_POTENTIAL.REQUEST, payload }),
  ],
])('the service takes the call to %s, of whose answer nothing is kept', async (path, request) => {
  const { dispatch, of } = await withCase({});
  // Taken after the sign-in and before the stub, so the stub passes calls on to the fetch the app
  // was using and not to itself. The same one is put back at the end.
  const send = fetch;
  const answer = new Promise((resolve) => {
    vi.stubGlobal('fetch', async (url: string, options?: RequestInit) => {
      const response = await send(url, options);
      // A body can be read once. The clone is read here and the original is left for the app.
      if (url.includes(path)) resolve(response.clone().json());
      return response;
    });
  });
  onTestFinished(() => void vi.stubGlobal('fetch', send));
  dispatch(request(of));
  // anything() accepts all but null and undefined, so the answer needs some result and an empty
  // list of errors.
  expect(await answer).toMatchObject({ result: expect.anything(), errors: [] });
});
