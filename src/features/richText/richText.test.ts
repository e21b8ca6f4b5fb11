/*
 * Runs a mention pick and the splitting of a finding on markup text and compares the markup that
 * comes out. Each case is read with readRichText first, so parsing and writing back are exercised
 * along with the edit.
 */
import { Agent } from '@/models/agent';
import { joinFinding, splitFinding } from './finding';
import { readRichText, withMention } from './richText';

const pick = { selectedResult: Agent.fromJS({ fullName: 'John Smith' }), trigger: '@' } as const;
const mention = '<agent isrl="" ovh="">@John Smith</agent>';

it.each([
  ['ab @john', 3, 'jo', [], `ab ${mention} hn`],
  [`@ ${mention}`, 0, '', [], `${mention}  ${mention}`],
  ['<b>ab @j</b>', 3, 'j', ['b'], `<b>ab ${mention} </b>`],
])('writes a mention into %j', (before, triggerTextIndex, triggerText, activeTags, after) => {
  const picked = { ...pick, triggerTextIndex, triggerText };
  expect(withMention(readRichText(before), picked, activeTags)?.message).toBe(after);
});

it.each([
  ['T\nB1\nB2', 'T', 'B1\nB2'],
  ['\nx', '', 'x'],
  ['T', 'T', ''],
  ['<b>T\nB</b>', '<b>T</b>', '<b>B</b>'],
])('takes the finding %j apart and puts it together', (message, ...parts) => {
  const { title, body } = splitFinding(readRichText(message));
  expect([title.message, body.message]).toEqual(parts);
  // Compared as plaintext, since a tag that spanned the line break comes back as two.
  expect(readRichText(joinFinding(...parts)).plaintext).toBe(readRichText(message).plaintext);
});
