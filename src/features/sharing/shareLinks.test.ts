/*
 * Checks the message that is shared for a case: its words, the title and the link.
 */
import { rootUrl } from '@/base/settings';
import { getShareUrlAndContent, type ShareOptions } from './shareLinks';

/**
 * The emoji, the double space and the punctuation must all vanish from the readable link, but stay
 * in the words.
 */
const TITLE = '🔥 Chest  Pain: 45 y/o!';
const WORDS = 'Take a look at this Corvana item';

test.each<[ShareOptions, string]>([
  [{ params: { ciid: 123 } }, `${WORDS}: ${rootUrl}/o/abc?ciid=123`],
  [{ itemTitle: TITLE, params: {} }, `${WORDS} ("${TITLE}"): ${rootUrl}/o/abc`],
  [{ itemTitle: TITLE, useHumanReadableUrl: true, onlyShareUrl: true }, `${rootUrl}/chest-pain-45-yo/o/abc`],
  [{ itemTitle: '🔥?!', useHumanReadableUrl: true, onlyShareUrl: true }, `${rootUrl}/o/abc`],
  [{ itemUrl: 'https://example.org/s1', shareMessage: 'Help' }, 'Help: https://example.org/s1'],
])('a case shared with %j reads %j', (options, message) => {
  // A title next to the message is the shape for platforms other than iOS.
  expect(getShareUrlAndContent({ itemHash: 'abc', ...options }).shareContent).toEqual({
    title: 'Share',
    message,
  });
});
