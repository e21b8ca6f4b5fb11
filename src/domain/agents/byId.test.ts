/*
 * Runs user and group requests through the store of a signed-in client against one served test
 * service, and checks what comes back. Answers are read in two ways: through the callbacks of a
 * request, or through the selectors once the store has been filled. The service is shared by all
 * tests, while the store is made anew before each one, so records stored by one test do not reach
 * the next through it.
 */
import { DateTime } from '@/base/dateTime';
import { User } from '@/models/user';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { type GetUserForId, groupActions, userActions } from './actions';
import { groupMembers, myGroups, usersForIds } from './selectors';

const service = await serveApp();
let store: Awaited<ReturnType<typeof startSignedIn>>;
beforeEach(async () => {
  store = await startSignedIn(service);
});

/**
 * Turns the callbacks into one awaited text. A promise settles once, so 'failed' is the outcome
 * only when alwaysCallback comes without a success before it.
 */
const nameOf = (request: GetUserForId) =>
  new Promise((resolve) => {
    store.dispatch(
      userActions.getUserForId({
        ...request,
        successCallback: ({ user }) => resolve(user.fullName),
        alwaysCallback: () => resolve('failed'),
      }),
    );
  });

// Records stay fresh for three days: at 2 days the stored name is used, at 4 days the service is
// asked. Even an empty expandFields list goes to the service, as an empty array is truthy. The id
// -2 lies below OWN_USER_ID and is refused without a call.
test.each<[number, GetUserForId, string]>([
  [2, {}, 'Stored'],
  [4, {}, 'Arjun Mehta'],
  [2, { forceUpdate: true }, 'Arjun Mehta'],
  [2, { expandFields: [] }, 'Arjun Mehta'],
  [2, { id: -2 }, 'failed'],
])('a user stored as of %i days ago, asked for with %j', async (days, request, name) => {
  const updatedAt = DateTime.fromAny(new Date(Date.now() - days * 86_400_000).toISOString());
  store.dispatch(userActions.updateUser(User.fromJS({ id: 54, fullName: 'Stored', updatedAt })));
  // The row is spread after id 54, so a row with its own id replaces it.
  expect(await nameOf({ id: 54, ...request })).toBe(name);
});

// Requests are told apart by user id, so a request for 42 must not cancel the one for 41.
test('two users asked for at once both arrive', async () => {
  expect(await Promise.all([nameOf({ id: 41 }), nameOf({ id: 42 })])).toEqual([
    'Kofi Mensah',
    'Lucia Ferrante',
  ]);
});

test('of several users, only those that are missing are fetched', async () => {
  store.dispatch(userActions.updateUser(User.fromJS({ id: 54, fullName: 'Stored' })));
  // User 54 is stored without a date, which the single lookup would treat as stale. The lookup of
  // several takes any stored record, so only 50 is fetched.
  const userIds = [54, 50];
  await new Promise<void>((alwaysCallback) =>
    store.dispatch(userActions.getUsersForIds({ ids: userIds, alwaysCallback })),
  );
  const names = usersForIds(store.getState(), { userIds }).map(({ fullName }) => fullName);
  expect(names).toEqual(['Stored', 'Oskar Brandt']);
});

test('a profile that is opened again does not wait for the call that hung', async () => {
  const match = 'GET /apps/cases/api/v2/users/41';
  await service.control('POST', 'fault', { match, hang: true });
  const first = nameOf({ id: 41 });
  // The second request may start only after the first has reached the service, or it could meet
  // the hang itself. The slice drops 'GET ' and leaves the path to look for in the log.
  await vi.waitFor(async () =>
    expect(JSON.stringify(await service.control('GET', 'log'))).toContain(match.slice(4)),
  );
  expect(await Promise.all([first, nameOf({ id: 41 })])).toEqual(['failed', 'Kofi Mensah']);
  // The abandoned request must also take back its progress bar; otherwise the counter would stay
  // at 1.
  expect(store.getState().PROGRESS?.main.progressBarCounter).toBe(0);
});

test('groups come with their members', async () => {
  store.dispatch(groupActions.getMyGroups());
  store.dispatch(groupActions.getGroupById(2, true));
  store.dispatch(groupActions.getGroupById(4, true));
  await vi.waitFor(() => {
    const state = store.getState();
    // Group 4 is loaded as well but is missing here, because only groups marked as the user's own
    // are listed.
    expect(myGroups(state).map(({ id }) => id)).toEqual([1, 2, 3]);
    const names = (groupId: number) => groupMembers(state, { groupId }).map((member) => member?.firstName);
    expect(names(2)).toEqual(['Maya', 'Kofi', 'Amara', 'Tomas']);
    expect(names(4)).toEqual(['Lucia', 'Hanna', 'Grace', 'Leila', 'Dmitri']);
  });
});
