import { runSaga } from 'redux-saga';
import { InsightData } from '@/models/insightData';
import { Note } from '@/models/note';
import type { AppState } from '@/runtime/store/state';
import { waitTilStoresAreUpdatedForContextAndNote } from './waits';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

test('the answers to a case and a note, as far as they are asked for', async () => {
  const state: AppState = {};
  const wait = (contextIsrl?: string, noteUuid?: string) =>
    runSaga(
      { getState: () => state },
      waitTilStoresAreUpdatedForContextAndNote,
      contextIsrl,
      noteUuid,
    ).toPromise();
  expect(await wait()).toEqual({});
  const both = wait('CASE', 'n1');
  state.INSIGHT = { CASE: InsightData.fromJS({ contextInsight: { id: 5 } }) };
  await vi.advanceTimersByTimeAsync(20);
  state.NOTE = { n1: Note.fromJS({ title: 'Fever' }) };
  await vi.advanceTimersByTimeAsync(20);
  expect(await both).toMatchObject({ contextInsight: { id: 5 }, note: { title: 'Fever' } });
});
