/*
 * Draws 500 identifiers into a set, which drops repeats, then checks each one's form.
 */
import { createUuid } from './uuid';

it('makes a new identifier of version 4 each time', () => {
  const made = new Set(Array.from({ length: 500 }, createUuid));
  expect(made.size).toBe(500);
  for (const uuid of made) {
    expect(uuid).toMatch(/^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/);
  }
});
