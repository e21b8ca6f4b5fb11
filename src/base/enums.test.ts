/*
 * Checks the tables' lookups in both directions and the texts shown for membership roles.
 */
import { ClassId, getEnumKeys, getEnumValues, MEMBERSHIP_ROLE_TO_NAME, ServiceId } from './enums';

it('lists names in the order of their definition, without the way back from numbers', () => {
  const names = getEnumKeys(ClassId);
  expect([names.length, names[0], names.at(-1)]).toEqual([19, 'USER', 'MACHINE']);
  expect(getEnumValues(ServiceId)).toEqual([0, 1, 2, 3, 4, 5, 9]);
});

it('leads from a number back to its name, and from nothing else', () => {
  // 46 lies between two codes in use; a gap gives undefined, not a neighbour's name.
  expect([ClassId[212], ClassId[46]]).toEqual(['MACHINE', undefined]);
  expect('constructor' in ClassId).toBe(false);
});

it('names the roles', () => {
  expect([MEMBERSHIP_ROLE_TO_NAME.COL, MEMBERSHIP_ROLE_TO_NAME.X]).toEqual(['Collaborator', undefined]);
});
