/*
 * Checks which word before the cursor counts as triggered, and where its trigger stands.
 */
import { _getMatchingTriggerText } from './triggers';

// Without a cursor the whole text counts; "a@b" fails because its word begins with "a".
it.each([
  ['hi @jo', 6, ['jo', 3]],
  ['hi @jo', 4, ['', 3]],
  ['hi @jo', undefined, ['jo', 3]],
  ['x\n@', 3, ['', 2]],
  ['@jo', 0, undefined],
  ['a@b', 3, undefined],
  ['@jo ', 4, undefined],
])('finds in %j with the cursor at %s: %j', (text, start, expected) => {
  const match = _getMatchingTriggerText(text, ['@'], start === undefined ? undefined : { start, end: start });
  expect(match && [match.triggerText, match.triggerTextIndex]).toEqual(expected);
});
