/*
 * Runs the profile searches and counts against a test service, with a fresh signed-in store before
 * each test. Faults are ordered from the service through `control`, then actions are dispatched
 * and the outcome is read through selectors, the service's log or the progress counter. Several
 * tests depend on time, because searches wait for a pause in typing.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { TAG_UUID_MEDICINE } from '@/base/constants';
import { ClassId } from '@/base/enums';
import { createAgentIsrl } from '@/models/agent';
import { isrlUtils } from '@/models/isrl';
import { Specialty } from '@/models/tag';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { profileActions } from './actions';
import { profileSelectors } from './selectors';

const service = await serveApp();
/**
 * Filled in by `beforeEach`, so helpers must read it when they are called and not while the file
 * loads.
 */
let store: Awaited<ReturnType<typeof startSignedIn>>;

beforeEach(async () => {
  store = await startSignedIn(service);
});

const SPECIALTIES = 'GET /apps/cases/api/v3/specialties.json';
const STATS = 'GET /market/api/v1/agent/';
const SUMMARY = 'GET /economy/api/v1/transaction/agent/summary/';

const state = () => store.getState();
const progress = () => state().PROGRESS?.main.progressBarCounter;
const specialties = () => profileSelectors.getSpecialtySearchResults(state()).map(({ text }) => text);
const institutions = () => profileSelectors.getAssociationSearchResults(state()).map(({ name }) => name);
const stats = (userId: number) => profileSelectors.getBasicStats(state(), { userId });
const sleep = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/**
 * Gives the queries of the logged calls whose path has this ending, in the order of the log.
 */
const queriesTo = async (path: string) => {
  const log: { path: string; query: Record<string, unknown> }[] = await service.control('GET', 'log');
  return log.filter((call) => call.path.endsWith(path)).map(({ query }) => query);
};

test('while somebody types, only what stands there at the pause is searched for', async () => {
  const { searchAssociationsRequest } = profileActions;
  for (const text of ['r', 'ri', 'riv']) store.dispatch(searchAssociationsRequest(text));
  await vi.waitFor(() => expect(institutions()).not.toEqual([]));
  // A single entry proves that 'r' and 'ri' were never sent.
  expect(await queriesTo('/search/associations/')).toEqual([expect.objectContaining({ q: 'riv' })]);

  store.dispatch(searchAssociationsRequest('no such place'));
  await vi.waitFor(() => expect(institutions()).toEqual(['Other / not listed']));
});

/**
 * `withIds()` is an empty selection, while `withIds(undefined)` is one specialty without an id;
 * the table below expects different addresses for the two.
 */
const withIds = (...ids: (string | undefined)[]) => ids.map((id) => Specialty.fromJS({ id, text: 'Any' }));

test.each([
  ['nothing', withIds(), 'limit=100&offset=0&query=card'],
  ['one', withIds(TAG_UUID_MEDICINE), `limit=100&offset=0&query=card&selected[]=${TAG_UUID_MEDICINE}`],
  ['one that has no id', withIds('a', undefined), 'limit=100&offset=0&query=card&selected[]=a'],
  ['nothing that has an id', withIds(undefined), 'limit=100&offset=0&query=card&selected[]='],
])('a search for specialties says what was chosen: %s', async (_name, selected, query) => {
  // The spy only watches: the real `fetch` still runs, and the address is read from its arguments.
  const sent = vi.spyOn(globalThis, 'fetch');
  store.dispatch(profileActions.searchSpecialtiesRequest('card', selected));
  const address = await vi.waitFor(
    () =>
      sent.mock.calls.map(([url]) => String(url)).find((url) => url.includes('specialties.json')) ??
      expect.fail(),
  );
  sent.mockRestore();
  expect(decodeURIComponent(address.split('?')[1] ?? '')).toBe(query);
});

test('a late answer does not replace a newer one, and a failed search leaves what was found', async () => {
  const search = (text: string) =>
    store.dispatch(profileActions.searchSpecialtiesRequest(text, withIds(TAG_UUID_MEDICINE)));
  await service.control('POST', 'fault', { match: SPECIALTIES, delay_ms: 400 });
  search('derma');
  // Long enough for 'derma' to be sent; without the pause the next search would replace it before
  // it went out.
  await sleep(150);
  search('cardiology');
  await vi.waitFor(() => expect(specialties()).toContain('Cardiology'));
  // Kept to compare the object itself further down.
  const [found] = profileSelectors.getSpecialtySearchResults(state());
  // The delayed answer is due by now: 150 ms and 400 ms have passed since 'derma' was asked for,
  // more than its delay of 400 ms.
  await sleep(400);
  expect(specialties()).toContain('Cardiology');

  await service.control('POST', 'fault', { match: SPECIALTIES, errors: [{ title: 'Busy' }] });
  search('derma');
  await sleep(200);
  expect(specialties()).toContain('Cardiology');

  // What is found again needn't be drawn again.
  search('cardio');
  await sleep(200);
  // `toContain` compares by identity, so an equal but newly made specialty would fail here.
  expect(profileSelectors.getSpecialtySearchResults(state())).toContain(found);

  // Without a fault the same search does replace the list, so the checks above did not pass merely
  // because answers were ignored.
  search('derma');
  await vi.waitFor(() => expect(specialties()).toContain('Dermatology'));
  expect(specialties()).not.toContain('Cardiology');
});

test('profiles opened one after the other each get their counts, also one that is opened again while they hang', async () => {
  const ofSeven = STATS + isrlUtils.toString(createAgentIsrl(ClassId.USER, 7));
  // The counts of user 7 hang, while those of user 8 are answered.
  await service.control('POST', 'fault', { match: ofSeven, hang: true });
  for (const userId of [7, 8]) store.dispatch(profileActions.getInfoForProfile({ userId }));
  const counts = { helped: expect.any(Number), created: expect.any(Number) };
  await vi.waitFor(() => expect(stats(8)).toEqual(counts));
  // Both requests must have reached the service first, so that the next one for user 7 is truly a
  // repeat.
  await vi.waitFor(async () => expect(await queriesTo('/stats')).toHaveLength(2));
  store.dispatch(profileActions.getBasicStats(7));
  await vi.waitFor(() => expect(stats(7)).toEqual(counts));
  // Two for user 7 and one for user 8: the hanging request did not block the repeat.
  expect(await queriesTo('/stats')).toHaveLength(3);
  // The abandoned request must give back its share of the counter too, or the bar would stay.
  await vi.waitFor(() => expect(progress()).toBe(0));
});

/**
 * `expect.fail()` throws while there is no dialog, which makes `waitFor` try again.
 */
const dialog = () => vi.waitFor(() => state().ERROR?.error ?? expect.fail());

// The results are functions because they must read the state after the retry, from the store of
// the running test.
test.each<[string, () => UnknownAction, () => unknown]>([
  [STATS, () => profileActions.getBasicStats(7), () => stats(7)?.created],
  [SUMMARY, () => profileActions.getImpactStats(), () => profileSelectors.getImpactStats(state()).impact],
])('refused counts are told of, and can be tried again: %s', async (match, request, result) => {
  await service.control('POST', 'fault', { match, errors: [{ title: 'Busy' }] });
  store.dispatch(request());
  const { title, buttons } = await dialog();
  expect([title, ...buttons.map((button) => button.title)]).toEqual([
    'Some info failed to load',
    'Okay',
    'Retry',
  ]);
  expect(progress()).toBe(0);
  // The second button is 'Retry', as checked above.
  buttons[1]?.onPress?.();
  await vi.waitFor(() => expect(result()).toEqual(expect.any(Number)));
  expect(state().ERROR?.error).toBeFalsy();
});

test('counts that are renewed in the background, and refused, disturb nobody', async () => {
  await service.control('POST', 'fault', { match: STATS, errors: [{ title: 'Busy' }] });
  store.dispatch(profileActions.getBasicStats(7, true));
  // Read straight after the dispatch, with no wait: a fetch in the foreground would show 1 here,
  // as in the last test.
  expect(progress()).toBe(0);
  // The fault matches the counts of any user, so the request for user 7 has to arrive before the
  // one for user 8 is sent.
  await vi.waitFor(async () => expect(await queriesTo('/stats')).toHaveLength(1));
  // The dialog would come a moment after the answer.
  store.dispatch(profileActions.getBasicStats(8));
  await vi.waitFor(() => expect(stats(8)).toBeDefined());
  expect(state().ERROR?.error).toBeFalsy();
});

test('a lost connection takes the progress bar with it', async () => {
  await service.control('POST', 'fault', { match: STATS, drop: true });
  store.dispatch(profileActions.getBasicStats(7));
  // The bar is up at once; without this check, the 0 below could mean that it never showed.
  expect(progress()).toBe(1);
  await vi.waitFor(() => expect(progress()).toBe(0));
});
