/*
 * Tests the searches from the dispatched action to the callback, against a served app and a
 * signed-in store. Two helpers wrap the callbacks in promises, so that a test can await an answer.
 * The control calls of the service add cases, cause a fault and read the log of requests.
 */
import { serveApp, startSignedIn } from '../../../service/testApp';
import { type ItemSearch, searchActions } from './actions';
import { AlgoliaEntityResult, type AlgoliaItemResult } from './results';

const service = await serveApp();
/**
 * Replaced before each test, while the service is shared by the whole file.
 */
let store: Awaited<ReturnType<typeof startSignedIn>>;
beforeEach(async () => {
  store = await startSignedIn(service);
});

/**
 * Resolves on success only. A search that fails, or that a newer one overtakes during the pause,
 * leaves this promise pending.
 */
const findTerms = (query: string) =>
  new Promise<(string | undefined)[]>((resolve) => {
    store.dispatch(
      searchActions.search({
        query,
        ResultModel: AlgoliaEntityResult,
        successCallback: ({ result }) => resolve(result.flatMap(({ hits }) => hits.map(({ text }) => text))),
      }),
    );
  });

test.each([
  ['PE', 'Pulmonary embolism'],
  ['pulm emb', 'Pulmonary embolism'],
  ["crohn's", 'Crohn disease'],
  ['guillain barre', 'Guillain-Barré syndrome'],
  ['Zebra fever', 'Zebra fever'],
])('typing "%s" offers %s first', async (typed, term) => {
  // The last row expects the typed text itself, which injectQuery asks for and which is true
  // unless the caller says otherwise.
  expect((await findTerms(typed))[0]).toBe(term);
});

test('of quick keystrokes only the last is sent', async () => {
  // Not awaited, because the next search overtakes it and its callback is never called.
  findTerms('g');
  await findTerms('go');
  const log: { path?: string; query: object }[] = await service.control('GET', 'log');
  // The log holds the query as text, so the default limit of 5 appears as '5' and true as 'true'.
  // An unset offset is not sent at all.
  expect(log.filter(({ path }) => path?.endsWith('/ontology/')).map(({ query }) => query)).toEqual([
    { q: 'go', limit: '5', inject_query: 'true' },
  ]);
});

/**
 * Both callbacks resolve the promise, so a failure arrives as an answer with errors and does not
 * hang the test.
 */
const findItems = (search: ItemSearch) =>
  new Promise<{ result?: AlgoliaItemResult[]; id?: unknown }>((resolve) => {
    store.dispatch(
      searchActions.searchItem({ ...search, successCallback: resolve, failureCallback: resolve }),
    );
  });

test('a search of cases finds neither private ones nor findings that are still to be revealed', async () => {
  await service.control('POST', 'cases', { title: 'Quokka bite', findings: ['Swollen', 'Wombat hair'] });
  await service.control('POST', 'cases', { title: 'Quokka draft', status: 'DR' });
  const titles = async (query: string) =>
    (await findItems({ query })).result?.flatMap(({ hits }) => hits.map(({ title }) => title));
  expect(await titles('quokka')).toEqual(['Quokka bite']);
  // The word stands in the second finding of a public case, so a match here would give away what a
  // solver has yet to uncover.
  expect(await titles('wombat')).toEqual([]);
});

test('packs are found, unless their index is excluded', async () => {
  await service.control('POST', 'cases', { title: 'Bite', pack: 'Quokka week' });
  const hits = async (indexFilters?: string[]) =>
    (await findItems({ query: 'quokka', indexFilters })).result?.flatMap((set) => set.hits);
  expect(await hits()).toMatchObject([{ itemType: 'PA', title: 'Quokka week' }]);
  // The sign before the name excludes that index.
  expect(await hits(['¬packs'])).toEqual([]);
});

test('a failed search of cases says which one it was', async () => {
  // Drops the reply to the item request, so that the failure path runs and must hand the id back.
  await service.control('POST', 'fault', { match: 'GET /api/v2/item/', drop: true });
  expect(await findItems({ query: 'a', id: 4 })).toMatchObject({ id: 4, errors: [expect.anything()] });
});
