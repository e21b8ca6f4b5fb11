/*
 * Checks that dispatching through the shared handle answers whether a store took the action, and
 * that the report made without one names the payload's fields but not their values.
 */
import * as reports from '@/base/reports';
import { StoreSingletons, storeDispatch } from './handles';

// The handle outlives a test, so a fake store has to be taken out again.
afterEach(() => {
  StoreSingletons.store = null;
});

test('without a store the caller learns that nothing was told, and the report holds no contents', () => {
  const report = vi.spyOn(reports, 'captureException').mockImplementation(() => undefined);
  expect(storeDispatch({ type: 'CHAT:ADD', payload: { message: 'bed 7' } })).toBe(false);
  const [error, extra] = report.mock.calls[0] ?? [];
  expect(error).toEqual(new Error("Dispatching action 'CHAT:ADD' w/o an initialized store."));
  expect(extra).toEqual({ action: { type: 'CHAT:ADD', fields: ['message'] }, level: 'warning' });

  const dispatch = vi.fn();
  StoreSingletons.store = { dispatch } as never;
  expect(storeDispatch({ type: 'CHAT:ADD' })).toBe(true);
  expect(dispatch).toHaveBeenCalledOnce();
});
