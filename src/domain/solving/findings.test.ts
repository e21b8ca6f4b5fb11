/*
 * Checks which findings a returning solver sees, given the case's findings, those shown at the
 * start and the attempts so far.
 */
import { DateTime } from '@/base/dateTime';
import { findingsSeen } from './findings';

/**
 * The submission time is what sets a sent attempt apart from a draft.
 */
const sent = (...observationIds: string[]) => ({ observationIds, submittedAt: new DateTime() });

// A sent attempt also uncovers the finding after it: sending 'a' shows 'b'. A draft on 'a' and 'b'
// does not yet show 'c'. The result keeps the order of the case.
test.each([
  ['nothing written', [undefined], 'a'],
  ['a draft', [{ observationIds: ['a', 'b'] }], 'ab'],
  ['an attempt that was sent', [sent('a'), undefined], 'ab'],
  ['findings in another order', [sent('c')], 'ac'],
  ['all of them', [sent('a', 'b', 'c'), sent('a', 'b', 'c')], 'abc'],
])('a solver comes back to what they had seen: %s', (_, attempts, expected) => {
  expect(findingsSeen(['a', 'b', 'c'], ['a'], attempts).join('')).toBe(expected);
});
