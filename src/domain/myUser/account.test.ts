/*
 * Checks how the signed-in user's record, phone number, account, notification preferences and
 * tutorial hints behave against a running test service. Each test gets a newly signed-in store,
 * dispatches actions and compares the callbacks, the state and the requests the service has
 * logged. The service's control calls make requests fail or slow, and hand out verification codes.
 * Races are made on the app's side instead, by keeping back a reply that the service has already
 * given.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { PREFERENCE_TYPE } from '@/base/enums';
import * as reports from '@/base/reports';
import { TutorialKey, tutorialActions } from '@/domain/tutorial/actions';
import { NotificationPreference } from '@/models/notificationPreference';
import { onFailure } from '@/runtime/callbacks';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { myUserActions } from './actions';
import { myUserSelectors } from './selectors';
import { userApi } from './service';

/**
 * One service is shared by all tests here, while the store is replaced before each of them.
 */
const service = await serveApp();
let store: Awaited<ReturnType<typeof startSignedIn>>;

interface Answers {
  failureCallback: (failure: unknown) => void;
  successCallback: (result?: unknown) => void;
  alwaysCallback: () => void;
}

/** Everything that the caller of a request hears, in order. */
const ask = (request: (answers: Answers) => UnknownAction) =>
  new Promise<unknown[]>((resolve) => {
    // The list is handed over when alwaysCallback runs, so an empty one means that the request
    // ended with neither success nor failure. A request that never calls alwaysCallback leaves the
    // promise open and the test runs into its timeout.
    const heard: unknown[] = [];
    store.dispatch(
      request({
        failureCallback: (failure) => heard.push('failed', failure),
        successCallback: (result) => heard.push('succeeded', result),
        alwaysCallback: () => resolve(heard),
      }),
    );
  });

/**
 * Reads the log anew on each call, so it can be polled inside waitFor. Paths are compared by their
 * end, which lets tests leave out the prefix of the service.
 */
const callsOf = async (method: string, path: string) => {
  const log: { method: string; path: string; query: object; body: object }[] = await service.control(
    'GET',
    'log',
  );
  return log.filter((call) => call.method === method && call.path.endsWith(path));
};

beforeEach(async () => {
  store = await startSignedIn(service);
});

const state = () => store.getState();

test('the own record is read whole, that of others with the fields that everybody may see', async () => {
  expect(myUserSelectors.email(state())).toBe('maya.lindqvist@corvana.example');
  const { result } = await userApi.getUserForId(8);
  expect(result).toMatchObject({ id: 8, fullName: 'Theo Barnes', emails: [] });
  // The own record is asked for under the id -1, not under the user's real id. It goes without a
  // query, whereas another user's request must name the fields it wants.
  const [own, other] = [await callsOf('GET', '/users/-1'), await callsOf('GET', '/users/8')];
  expect(own[0]?.query).toEqual({});
  expect(other[0]?.query).toMatchObject({
    include_fields: expect.arrayContaining(['about', 'cvn_pilot_status']),
  });
});

test('a change is stored as the service has it, and a refused one changes nothing', async () => {
  // The helper `change` is declared further down; that works because test bodies run only after
  // the whole module has been evaluated.
  const rename = (full_name: string) => change({ full_name });
  const [outcome] = await ask(rename('Maya L.'));
  expect(outcome).toBe('succeeded');
  expect(myUserSelectors.fullName(state())).toBe('Maya L.');

  const errors = [{ title: 'No such name' }];
  await service.control('POST', 'fault', { match: 'PUT', errors });
  // The failure arrives here as an object holding the errors. Requests whose callback is wrapped
  // in onFailure, such as the phone ones below, hear the bare list.
  expect(await ask(rename('M'))).toEqual(['failed', { errors }]);
  expect(myUserSelectors.fullName(state())).toBe('Maya L.');
});

/** The next answer of a call arrives only when told to. */
const holdBack = (name: 'getUserForId' | 'updateUserForId' | 'changeUserPhone' | 'verifyUserIdentifier') => {
  const real = userApi[name] as (...asked: unknown[]) => Promise<never>;
  const answered = vi.fn();
  // The executor of a promise runs at once, so by the time this function returns, the placeholder
  // has been replaced by the real resolver.
  let arrive = () => {};
  const arrival = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  // Only the next call is held; later ones go to the real function again. The service is asked
  // right away and just the delivery waits, so the reply shows the state from before anything the
  // test does next. A test has to call arrive, or the held call never finishes.
  vi.spyOn(userApi, name).mockImplementationOnce(async (...asked: unknown[]) => {
    const reply = await real(...asked);
    answered();
    await arrival;
    return reply;
  });
  return { isAnswered: () => vi.waitFor(() => expect(answered).toHaveBeenCalled()), arrive };
};

/**
 * Takes the fields first and the callbacks later, which gives the shape that ask expects.
 */
const change = (userDict: Record<string, unknown>) => (answers: Answers) =>
  myUserActions.updateUser({ userDict, ...answers });

const sendCodeTo = (number: string) => (answers: Answers) =>
  myUserActions.changeUserPhone(
    number,
    onFailure(answers.failureCallback),
    answers.successCallback,
    answers.alwaysCallback,
  );

// Both rows produce a reply that still carries the old name: one by reading the user, the other by
// changing a different field.
test.each([
  ['getUserForId', myUserActions.getUser],
  ['updateUserForId', change({ about: 'On call' })],
] as const)(
  'an answer of %s that was on its way during a change does not take it back',
  async (name, request) => {
    const late = holdBack(name);
    const first = ask(request);
    // The old reply has to exist before the name is changed, or it might already contain the new
    // name and the test would prove nothing.
    await late.isAnswered();
    await ask(change({ full_name: 'Maya L.' }));
    late.arrive();
    await first;
    await vi.waitFor(() => expect(myUserSelectors.fullName(state())).toBe('Maya L.'));
  },
);

const prove = (code: string, phone: string) => (answers: Answers) =>
  myUserActions.verifyUserIdentifier(
    code,
    phone,
    onFailure(answers.failureCallback),
    answers.successCallback,
    answers.alwaysCallback,
  );

// Both steps for the wrong number are kept hanging, first the sending of the code and then its
// verification. The same two steps for the right number must get through meanwhile, and they reach
// the service because each hold covers one call.
test('a corrected phone number is not ignored while the requests for the wrong one hang', async () => {
  const lateCode = holdBack('changeUserPhone');
  const first = ask(sendCodeTo('+12015550998'));
  await lateCode.isAnswered();
  const lateProof = holdBack('verifyUserIdentifier');
  const firstProof = ask(prove('000000', '+12015550998'));
  await lateProof.isAnswered();

  const phone = '+12015550999';
  expect(await ask(sendCodeTo(phone))).toEqual(['succeeded', undefined]);
  // The plus sign has to be encoded, since a query string would otherwise turn it into a space.
  const { code } = await service.control('GET', `code?identifier=${encodeURIComponent(phone)}`);
  expect(await ask(prove(code, phone))).toEqual(['succeeded', undefined]);
  // The overtaken requests end without success or failure, and they do so before their replies are
  // let go below.
  expect([await first, await firstProof]).toEqual([[], []]);
  lateCode.arrive();
  lateProof.arrive();
});

test('a new phone number counts once its code is verified', async () => {
  const phone = '+12015550999';
  expect(await ask(sendCodeTo(phone))).toEqual(['succeeded', undefined]);
  // Sending a code leaves the old number in force; it is replaced only after the right code at the
  // end. A wrong code in between fails without using up the chance to enter the right one.
  expect(myUserSelectors.verifiedPhoneNumber(state())).toBe('+12015550107');
  expect(await ask(prove('000000', phone))).toEqual([
    'failed',
    [expect.objectContaining({ title: 'Incorrect code' })],
  ]);
  const { code } = await service.control('GET', `code?identifier=${encodeURIComponent(phone)}`);
  expect(await ask(prove(code, phone))).toEqual(['succeeded', undefined]);
  expect(myUserSelectors.verifiedPhoneNumber(state())).toBe(phone);
});

test('a deactivation that did nothing is neither a success nor a failure', async () => {
  // A null result with an empty error list is the case in question: only alwaysCallback is heard.
  // The fault covers one request, so the same call succeeds the second time.
  await service.control('POST', 'fault', { match: 'DELETE', body: { result: null, errors: [] } });
  const deactivate = (answers: Answers) =>
    myUserActions.deactivateAccount(
      onFailure(answers.failureCallback),
      answers.successCallback,
      answers.alwaysCallback,
    );
  expect(await ask(deactivate)).toEqual([]);
  expect(await ask(deactivate)).toEqual(['succeeded', undefined]);
});

// Item 5 is in both switches, first on and then off, and ends up off; item 4 is only in the first
// and stays on.
test('of two switches with the same item, the later one decides', () => {
  const switches = [
    { ids: [4, 5], enabled: true },
    { ids: [5], enabled: false },
  ];
  expect(NotificationPreference.transformNotificationPreferencesForUpdateApi(switches)).toEqual({
    4: true,
    5: false,
  });
});

test('preferences that are read while they are being saved are the new ones', async () => {
  const load = ({ successCallback, failureCallback, alwaysCallback }: Answers) =>
    myUserActions.getNotificationPreferences(successCallback, onFailure(failureCallback), alwaysCallback);
  const isAnyOn = () => myUserSelectors.notificationPreferences(state()).some(({ enabled }) => enabled);
  await ask(load);
  expect(isAnyOn()).toBe(true);
  const off = myUserSelectors.notificationPreferences(state()).map((one) => ({ ...one, enabled: false }));
  // The delay keeps the save under way while the preferences are loaded again. The update is
  // deliberately not awaited, so that the load starts before the save has been answered.
  await service.control('POST', 'fault', { match: 'PUT', delay_ms: 200 });
  store.dispatch(myUserActions.updateNotificationPreferences(off));
  await ask(load);
  expect(isAnyOn()).toBe(false);
  // The user's own record follows as well: once everything is off, its group of switched-on items
  // is empty.
  await vi.waitFor(() => expect(myUserSelectors.notificationGroup(state())).toEqual([]));
});

test('one kind of message is switched off and on again, and asked for only when that changes something', async () => {
  const GOALS = 11;
  // An item is on when its id is in the user's group; a user without a group has everything off.
  const isOn = () =>
    myUserSelectors.notificationGroup(state())?.some(({ objectId }) => objectId === GOALS) ?? false;
  const turn = (on: boolean) =>
    store.dispatch(
      myUserActions.changeUserNotificationPreferenceMap(GOALS, on, PREFERENCE_TYPE.NOTIFICATION_GROUP),
    );
  expect(isOn()).toBe(true);
  // Switching on what is already on must cause no request, and must not swallow the switch that
  // follows directly.
  turn(true);
  turn(false);
  await vi.waitFor(() => expect(isOn()).toBe(false));
  // Waits until the progress counter is back at zero, so that the next switch starts with nothing
  // under way.
  await vi.waitFor(() => expect(state().PROGRESS?.main.progressBarCounter).toBe(0));
  turn(true);
  await vi.waitFor(() => expect(isOn()).toBe(true));
  // Three switches led to two changes, off and on again, while the list of items was fetched only
  // once.
  expect(await callsOf('PUT', '/toggleable-preferences')).toHaveLength(2);
  expect(await callsOf('GET', '/preference-items.json')).toHaveLength(1);

  await vi.waitFor(() => expect(state().PROGRESS?.main.progressBarCounter).toBe(0));
  await service.control('POST', 'fault', { match: 'PUT', errors: [{ title: 'No' }] });
  turn(false);
  await vi.waitFor(() => expect(state().ERROR?.error?.title).toContain('trying to update your preferences'));
  // A failed change has to lower the counter too, or the progress bar would stay.
  expect(state().PROGRESS?.main.progressBarCounter).toBe(0);
});

test('switches that are asked for while another is on its way count, too', async () => {
  const [REPORT, GOALS] = [10, 11];
  const turn = (objectId: number, on: boolean) =>
    store.dispatch(
      myUserActions.changeUserNotificationPreferenceMap(objectId, on, PREFERENCE_TYPE.NOTIFICATION_GROUP),
    );
  // This reply was made before any switch, so it still lists both items as they were. It is
  // released after the three changes and must not undo them.
  const late = holdBack('getUserForId');
  const first = ask(myUserActions.getUser);
  await late.isAnswered();
  await service.control('POST', 'fault', { match: 'PUT', delay_ms: 100 });
  // The slowed request makes the later switches arrive while one is still on its way. Item 11 goes
  // off and on again and item 10 goes off, so three requests are due and only item 10 ends up
  // missing.
  turn(GOALS, false);
  turn(REPORT, false);
  turn(GOALS, true);
  await vi.waitFor(async () => expect(await callsOf('PUT', '/toggleable-preferences')).toHaveLength(3));
  late.arrive();
  await first;
  await vi.waitFor(() => expect(state().PROGRESS?.main.progressBarCounter).toBe(0));
  const switched = myUserSelectors.notificationGroup(state())?.map(({ objectId }) => objectId);
  expect(switched).toContain(GOALS);
  expect(switched).not.toContain(REPORT);
});

test('hints seen one right after the other all reach the service', async () => {
  const { HAS_SHOWN_SET_GOALS_MODAL: goals, HAS_SHOWN_IMPACT_HOME_PROMPT: impact } = TutorialKey;
  store.dispatch(tutorialActions.setTutorialViewed(goals, true));
  store.dispatch(tutorialActions.setTutorialViewed(impact, true));
  await vi.waitFor(async () => expect(await callsOf('PUT', '/users/7')).toHaveLength(2));
  const calls = await callsOf('PUT', '/users/7');
  // Each request carries the complete set of hints, not just the new one. The first body has the
  // goals hint alone set to 1; the second has goals and impact, so the later request builds on the
  // earlier hint.
  const flags = (shown: object) => ({
    user: {
      tutorials_completed: {
        has_shown_create_information_modal: [0],
        has_shown_set_goals_modal: [1],
        has_shown_vlm_notification_modal: [0],
        has_shown_impact_home_prompt: [0],
        has_shown_private_ask_tutorial_tooltip: [0],
        ...shown,
      },
    },
  });
  expect(calls.map(({ body }) => body)).toEqual([flags({}), flags({ has_shown_impact_home_prompt: [1] })]);

  // The report is replaced by a function that does nothing, so that the test can see the call
  // without anything being sent.
  const report = vi.spyOn(reports, 'captureException').mockImplementation(() => undefined);
  await service.control('POST', 'fault', { match: 'PUT', errors: [{ title: 'No' }] });
  store.dispatch(tutorialActions.setTutorialViewed(goals, false));
  await vi.waitFor(() =>
    expect(report).toHaveBeenCalledWith(
      new Error('Failed to update user tutorials'),
      expect.objectContaining({ level: 'warning' }),
    ),
  );
  // The hint keeps its new value in the app although the service refused it; the failure is only
  // reported as a warning.
  expect(state().TUTORIAL?.[goals]).toBe(false);
});
