/*
 * Checks how `useShownUrl` shares, keeps and gives up local copies of pictures. `fetch` and the
 * object URL functions are replaced, and fake timers stand in for the waiting, so the tests can
 * count requests and released copies.
 */
import { act, renderHook } from '@testing-library/react';
import { CVN_MARKET_ROOT_URL } from '@/base/settings';
import { forgetPicture, useShownUrl } from './useShownUrl';

const PICTURE = `${CVN_MARKET_ROOT_URL}/media/img/1.jpg?auth_token=T`;
const COPY = 'blob:1';

const answer = vi.fn<typeof fetch>();
const revoke = vi.fn();

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal(
    'fetch',
    answer.mockReset().mockImplementation(async () => new Response('abc')),
  );
  // All copies get the same address, so a second copy shows in the number of requests and not in
  // what is displayed.
  Object.assign(URL, { createObjectURL: () => COPY, revokeObjectURL: revoke });
});
afterEach(async () => {
  // Pending timers have to run out while they are still the fake ones and the stubs are in place.
  await vi.runAllTimersAsync();
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/**
 * Even with a time of 0 this lets settled promises reach the view.
 */
const pass = (time = 0) => act(() => vi.advanceTimersByTimeAsync(time));

const show = async () => {
  const view = renderHook(() => useShownUrl(PICTURE));
  // Read before the request can settle: a copy seen here was there already.
  const atFirst = view.result.current;
  await pass();
  return { atFirst, shown: () => view.result.current, leave: view.unmount };
};

test('the views of a picture share one copy, also with those that a list takes back soon', async () => {
  const views = [await show(), await show()];
  expect(views.map(({ shown }) => shown())).toEqual([COPY, COPY]);
  for (const { leave } of views) leave();
  // The copy outlives 20 seconds without a view. The next 20 pass while it is shown again, and it
  // is released within 60 seconds after that view has left.
  await pass(20_000);
  const back = await show();
  expect(back.atFirst).toBe(COPY);
  await pass(20_000);
  expect([answer.mock.calls.length, revoke.mock.calls]).toEqual([1, []]);
  back.leave();
  await pass(60_000);
  expect(revoke.mock.calls).toEqual([[COPY]]);
});

test('a picture that may not be read shows from its own address, until it is tried again', async () => {
  // Refuses the first request alone; the second view gets the normal answer.
  answer.mockRejectedValueOnce(new TypeError('Failed to fetch'));
  const refused = await show();
  expect(refused.shown()).toBe(PICTURE);
  refused.leave();
  await pass();
  const again = await show();
  expect(again.shown()).toBe(COPY);
  again.leave();
});

test('a copy that could not be drawn is for nobody who asks next, also while it stands elsewhere', async () => {
  const [broken, elsewhere] = [await show(), await show()];
  forgetPicture(PICTURE);
  broken.leave();
  const again = await show();
  expect([answer.mock.calls.length, again.shown()]).toEqual([2, COPY]);
  elsewhere.leave();
  // The old copy's last view is gone, yet the newer copy must survive: `other` finds it at once,
  // and the count of requests stays at 2.
  await pass(60_000);
  const other = await show();
  expect([answer.mock.calls.length, other.atFirst]).toEqual([2, COPY]);
  again.leave();
  other.leave();
});

test('what nobody waits for any more leaves the line to others', async () => {
  // This request never settles by itself, so the aborted signal can come only from the view's
  // leaving.
  answer.mockReturnValue(new Promise(() => {}));
  const { leave } = await show();
  leave();
  await pass();
  expect(answer.mock.lastCall?.[1]?.signal?.aborted).toBe(true);
});
