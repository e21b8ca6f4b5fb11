import { USER_LOGOUT } from '@/runtime/auth/actions';
import { ownSteps } from '@/runtime/steps/slice';
import { specialtyNamed } from '../../../service/seed/specialties';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { recommendationActions } from './actions';
import { recommendationSelectors } from './selectors';

const service = await serveApp();

test('of two choices of specialties made in a hurry the last one holds', async () => {
  const store = await startSignedIn(service);
  const held = () => recommendationSelectors.filterPreference(store.getState());
  await service.control('POST', 'fault', { match: 'PUT /api/v1/filter-preference', delay_ms: 200 });
  for (const id of ['5a353bd3b41c5e18a088c40fe13d0cfe', '6b464ce4c52d4f29b199d51fe24e1dff'])
    store.dispatch(
      recommendationActions.sendFilterPreferenceUpdates({ filterPreference: held(), tags: [{ id }] }),
    );
  // The number is the service's.
  const chosen = { id: expect.toSatisfy((id) => id > 0), tagUuids: ['6b464ce4c52d4f29b199d51fe24e1dff'] };
  await vi.waitFor(() => expect(held()).toMatchObject(chosen));
  // What is still on its way would reach the next test.
  await vi.waitFor(() => expect(ownSteps(store.getState())).toEqual({}));
});

test('what was ticked and unticked before the earlier choice had come changes it, and the rest stays', async () => {
  const choose = async (ids: string[], tagUuids: string[] = []) => {
    const store = await startSignedIn(service);
    const [filterPreference, tags] = [{ tagUuids }, ids.map((id) => ({ id }))];
    await new Promise<unknown>((successCallback) =>
      store.dispatch(
        recommendationActions.sendFilterPreferenceUpdates({ filterPreference, tags, successCallback }),
      ),
    );
    return recommendationSelectors.filterPreference(store.getState())?.tagUuids;
  };
  const [first, second] = ['5a353bd3b41c5e18a088c40fe13d0cfe', '6b464ce4c52d4f29b199d51fe24e1dff'] as const;
  await choose([first]);
  expect(await choose([second])).toEqual([first, second]);
  expect(await choose([], [first])).toEqual([second]);
});

test('only a changed choice of specialties asks for new cases, which are of these', async () => {
  const store = await startSignedIn(service);
  const { id } = specialtyNamed('Urology');
  const { uuid } = await service.control('POST', 'cases', {
    title: 'Stones',
    questions: [{ title: 'Cause?' }],
    specialties: ['Urology'],
  });
  const choose = (before: string[]) =>
    new Promise<unknown>((successCallback) =>
      store.dispatch(
        recommendationActions.sendFilterPreferenceUpdates({
          ...{ filterPreference: { tagUuids: before }, tags: [{ id }] },
          successCallback,
        }),
      ),
    );
  await choose([]);
  const held = () => recommendationSelectors.recommendations(store.getState());
  await vi.waitFor(() => expect(held()).toMatchObject([{ itemInfoId: uuid }]));
  await choose([id]);
  const calls: { path?: string }[] = await service.control('GET', 'log');
  expect(calls.filter(({ path }) => path?.includes('get-next-recommendations'))).toHaveLength(1);
});

test('cases of an earlier choice of specialties that come late give way to those of the last one', async () => {
  const store = await startSignedIn(service);
  const uuids = new Map<string, string>();
  for (const title of ['Urology', 'Cardiology']) {
    const made = { title, questions: [{ title: 'Cause?' }], specialties: [title] };
    uuids.set(title, (await service.control('POST', 'cases', made)).uuid);
  }
  let arrive = () => {};
  const late = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  const send = globalThis.fetch;
  const fetch = vi.spyOn(globalThis, 'fetch').mockImplementation(async (url, options) => {
    const answer = await send(url, options);
    if (String(url).includes('get-next-recommendations')) await late;
    return answer;
  });
  onTestFinished(() => void fetch.mockRestore());
  for (const title of uuids.keys())
    await new Promise<unknown>((successCallback) =>
      store.dispatch(
        recommendationActions.sendFilterPreferenceUpdates({
          filterPreference: recommendationSelectors.filterPreference(store.getState()),
          tags: [{ id: specialtyNamed(title).id }],
          successCallback,
        }),
      ),
    );
  arrive();
  const held = () => recommendationSelectors.recommendations(store.getState());
  await vi.waitFor(() => expect(held()).not.toEqual([]));
  expect(held()?.map(({ itemInfoId }) => itemInfoId)).toContain(uuids.get('Cardiology'));
});

test('a choice that the service refuses is told of', async () => {
  const store = await startSignedIn(service);
  const errors = [{ title: 'Not today', desc: 'Please come back later.' }];
  await service.control('POST', 'fault', { match: 'PUT /api/v1/filter-preference', errors });
  const tags = [{ id: '5a353bd3b41c5e18a088c40fe13d0cfe' }];
  const failure = new Promise((failureCallback) =>
    store.dispatch(recommendationActions.sendFilterPreferenceUpdates({ tags, failureCallback })),
  );
  expect(await failure).toMatchObject(errors);
});

test('a choice that is saved by the logout itself is not left to the next user', async () => {
  const store = await startSignedIn(service);
  store.dispatch({ type: USER_LOGOUT.SUCCESS });
  const tags = [{ id: '5a353bd3b41c5e18a088c40fe13d0cfe' }];
  store.dispatch(recommendationActions.sendFilterPreferenceUpdates({ filterPreference: null, tags }));
  expect(recommendationSelectors.filterPreference(store.getState())).toBeFalsy();
});
