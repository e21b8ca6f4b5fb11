/*
 * Checks that the browser's id is stored by the first call and read back by the second.
 */
import { fetchUniqueId } from './info';

afterEach(() => vi.restoreAllMocks());

test('a browser keeps its name, and one that may keep nothing has none', async () => {
  const id = await fetchUniqueId();
  expect(id).toBeTruthy();
  expect(await fetchUniqueId()).toBe(id);

  // The getter itself throws, so even reaching for `localStorage` must stay inside the `try`.
  vi.spyOn(globalThis, 'localStorage', 'get').mockImplementation(() => {
    throw new DOMException('Access is denied for this document.', 'SecurityError');
  });
  expect(await fetchUniqueId()).toBeNull();
});
