/*
 * Writes rows as letters and checks which rows in view anchorsFor accepts, with abcdef as the
 * order before and the third column as the order now.
 */
import { anchorsFor } from './anchors';

test.each([
  ['older rows arrive', 'bcd', 'xyabcdef', 'bcd'],
  ['the topmost row in view goes to the end', 'bcd', 'acdefbn', 'cd'],
  ['one of two rows in view does', 'bc', 'acdefbn', 'c'],
  ['the conversation that fills the view does', 'bcd', 'adefbcn', 'bc'],
])('the rows to hold still when %s', (_, inView, now, held) => {
  const isAnchor = anchorsFor([...inView], [...'abcdef'], [...now]);
  expect([...inView].filter(isAnchor).join('')).toBe(held);
});
