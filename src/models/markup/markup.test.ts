/*
 * Runs the markup modules on literal messages and compares exact texts, tags and positions. Data
 * goes round in a circle: tagged text is read into plaintext plus elements, an edit or a
 * formatting button changes these, and some cases write them back as tags to show that nothing was
 * lost. Small helpers turn compact rows into full calls and shorten the results to strings.
 * Positions are counted by hand in UTF-16 units of the plaintext, so changing a sample text means
 * recounting its numbers. The cases share only constants and helpers, so they can run in any
 * order.
 */
import { growth } from '../../../bench/growth';
import { calcDiffAndUpdateMarkupMetadata, getUpdatedPlaintextAndMarkupsForSelectionAndTag } from './edit';
import { getHtmlFromMarkdown, replaceSupportedHtmlWithXml } from './markdown';
import { getPlaintextAndMetadataFromXmlString, stripXml } from './parse';
import { getRawXmlString, processMessageXml } from './rawValues';
import { getActiveTagsForSelection } from './selection';
import type { CvnMarkup, TagAttributes } from './tags';
import { createAgentXmlTag, createImpactXmlTag, metadataToXmlString } from './write';

const span = (tag: string, startPos: number, length: number, attributes?: TagAttributes): CvnMarkup => ({
  tag,
  startPos,
  length,
  ...(attributes && { attributes }),
});

/**
 * Shortens a reading to the plaintext followed by "tag start length" for each element, in the
 * order of the opening tags. The root comes first because `includeRootTag` is not given.
 */
const read = (xmlString: string) => {
  const { plaintext, metadata } = getPlaintextAndMetadataFromXmlString({ xmlString });
  return [plaintext, ...metadata.map(({ tag, startPos, length }) => `${tag} ${startPos} ${length}`)];
};

describe('messages', () => {
  // In the first row "Take " takes 5 units, so `b` starts at 5 and covers the 7 units of "two
  // now", while `i` starts 4 later at 9. In the last row `<b>` finds no closing partner and stays
  // in the text, so its 3 characters count and `i` starts at 10.
  it.each([
    ['Take <b>two <i>now</i></b> please', 'Take two now please', 'xml 0 19', 'b 5 7', 'i 9 3'],
    ['<u>a</u><s>b</s>', 'ab', 'xml 0 2', 'u 0 1', 's 1 1'],
    ['<b></b>', '', 'xml 0 0', 'b 0 0'],
    ['', '', 'xml 0 0'],
    // What clinicians write is no markup.
    ['K <3.5, Na >150', 'K <3.5, Na >150', 'xml 0 15'],
    ['if a <b and c> d & e <', 'if a <b and c> d & e <', 'xml 0 22'],
    ['<b>no end <i>it</i>', '<b>no end it', 'xml 0 12', 'i 10 2'],
  ])('reads and writes back %j', (message, ...expected) => {
    expect(read(message)).toEqual(expected);
    const { plaintext, metadata } = getPlaintextAndMetadataFromXmlString({ xmlString: message });
    // The metadata still holds the root here, so this also demands that the writer puts no `<xml>`
    // around the message.
    expect(metadataToXmlString({ plaintext, metadataArray: metadata })).toBe(message);
  });

  it('keeps what only looks like a tag, and drops the styles of elements that cross', () => {
    // An unknown name such as `low` stays as text, whereas a typed `<xml>` pair is removed without
    // becoming an element. The root that is listed is the one the reader adds over all 13 units.
    expect(read('pulse <low> <xml>c</xml>')).toEqual(['pulse <low> c', 'xml 0 13']);
    expect(stripXml({ xmlString: 'pulse <low> <b>today</b>' })).toBe('pulse <low> today');
    // `</b>` arrives while `i` is the innermost open element, so the two cross. The reader then
    // gives up all metadata, even the root, and only the text is left.
    expect(read('<b>a<i>b</b>c</i>')).toEqual(['abc']);
  });

  it('keeps the attributes of mentions and amounts', () => {
    // The amount goes in as a number and the flag as a boolean, but both come back as strings,
    // since attributes are read from the written text.
    const message = `${createAgentXmlTag({ text: '@Ann', isrl: 'CAEQABgAIAE=', ovh: '' })} got ${createImpactXmlTag({ amount: 25, noGradient: true })}`;
    expect(message).toBe(
      '<agent isrl="CAEQABgAIAE=" ovh="">@Ann</agent> got <impact amount="25" no-gradient="true">25 Impact</impact>',
    );
    const { plaintext, metadata } = getPlaintextAndMetadataFromXmlString({
      xmlString: message,
      includeRootTag: false,
    });
    expect(plaintext).toBe('@Ann got 25 Impact');
    expect(metadata).toEqual([
      span('agent', 0, 4, { isrl: 'CAEQABgAIAE=', ovh: '' }),
      span('impact', 9, 9, { amount: '25', 'no-gradient': 'true' }),
    ]);
    expect(stripXml({ xmlString: message })).toBe(plaintext);
  });

  it('writes elements that outgrew each other so that they can be read again', () => {
    // The ranges 0 to 5 and 3 to 6 overlap without nesting. Written naively they would cross and
    // lose all styles on reading, so `i` has to be cut at 5, where `b` ends.
    const xml = metadataToXmlString({
      plaintext: 'abcdef',
      metadataArray: [span('b', 0, 5), span('i', 3, 3)],
    });
    expect(xml).toBe('<b>abc<i>de</i></b><i>f</i>');
  });

  it('reads Markdown, but leaves lists and the message tags as they were typed', () => {
    // The empty line must survive the way through `<p>` elements, and "<" and "&" must come back
    // from the character references that the Markdown step writes for them.
    const markdown = 'A **bold** *one*\n\n- K < 3.5 & more\n- <agent isrl="x" ovh="">@A</agent>';
    expect(replaceSupportedHtmlWithXml({ htmlString: getHtmlFromMarkdown({ markdown }) })).toBe(
      'A <b>bold</b> <i>one</i>\n\n- K < 3.5 & more\n- <agent isrl="x" ovh="">@A</agent>',
    );
  });

  // Two stars in one row could pair up as emphasis. In "12*10^9/L, then 15*10^9/L" each star
  // stands between a word character and a digit, so it is escaped before parsing and printed as a
  // plain star.
  it.each([
    '# NOF',
    'WBC 12*10^9/L, then 15*10^9/L',
    'HLA-B*57:01 or HLA-B*58:01',
    'Amoxicillin 500mg*BD, 250mg*TDS',
    '> 65 years',
    'Fever\n---',
    '`CRP`',
    '[1]: https://www.who.int',
    '[WHO](https://www.who.int)',
    '<b>\n3*4*5 cm</b>',
  ])('shows what Markdown would make of %j, but nobody draws, as it was typed', (markdown) =>
    expect(getHtmlFromMarkdown({ markdown })).toBe(`<p>${markdown}</p>`),
  );

  it('reads hostile texts in time proportional to their length', () => {
    const units = ['<b>', '<b x="', '</i>', '<a x="" ', '<b><i></b></i>', '<'];
    // This `read` hides the helper of the same name. `repeat` cuts a fractional count down to a
    // whole one, so the texts may be a few characters shorter than `length`.
    const read = (length: number) =>
      units.map((unit) =>
        getPlaintextAndMetadataFromXmlString({ xmlString: unit.repeat(length / unit.length) }),
      );
    expect(growth(read, 5_000)).toBeLessThan(24);
  });
});

it('puts elements back into a text that was changed around them', () => {
  const first = processMessageXml({
    newMessageXml: 'Ask <agent isrl="x" ovh="">@Ann</agent> and <b>Bo</b>',
    curMessage: '',
    curMarkupMetadata: [],
  });
  expect(first.newMessage).toBe('Ask @Ann and Bo');
  const second = processMessageXml({
    newMessageXml: 'Do ask @Ann and B',
    curMessage: first.newMessage,
    curMarkupMetadata: first.newMarkupMetadata,
  });
  expect(getRawXmlString({ markupMetadata: second.newMarkupMetadata, inputString: second.newMessage })).toBe(
    'Do ask <agent isrl="x" ovh="">@Ann</agent> and B',
  );
});

/**
 * The words start at 0, 5, 9 and 13, and the whole text has 19 units. The positions in the cases
 * below rest on this.
 */
const PLAIN = 'Take two now please';

/** Puts `typed` in place of the units from `start` to `end`. */
const edit = (
  text: string,
  [start, end, typed]: [number, number, string],
  markups: CvnMarkup[],
  activeTags: string[] = [],
) =>
  calcDiffAndUpdateMarkupMetadata({
    oldPlaintext: text,
    newPlaintext: text.slice(0, start) + typed + text.slice(end),
    markupMetadata: markups,
    activeTags,
    selection: { start, end },
  });

describe('edits', () => {
  // Each row gives the replaced range with the typed text, the active tags, and what becomes of
  // bold on "two", 5 to 8. Right at the end the active tags decide: "X" typed at 8 makes the
  // length 4 with `b` active and leaves it 3 without. A line break there is not taken in even when
  // `b` is active.
  it.each<[string, [number, number, string], string[], CvnMarkup[]]>([
    ['inside', [6, 6, 'X'], ['b'], [span('b', 5, 4)]],
    ['at the start', [5, 5, 'X'], [], [span('b', 6, 3)]],
    ['at the end, still bold', [8, 8, 'X'], ['b'], [span('b', 5, 4)]],
    ['at the end, no longer bold', [8, 8, 'X'], [], [span('b', 5, 3)]],
    ['elsewhere with another tag', [13, 13, 'X'], ['i'], [span('b', 5, 3), span('i', 13, 1)]],
    ['a line break at the end', [8, 8, '\n'], ['b'], [span('b', 5, 3)]],
    ['a removal inside', [6, 7, ''], ['b'], [span('b', 5, 2)]],
    ['a removal over the end', [6, 10, ''], [], [span('b', 5, 1)]],
    ['a removal over the start', [3, 6, ''], [], [span('b', 3, 2)]],
    ['a removal of all of it', [4, 9, ''], [], []],
  ])('keeps bold on its letters: %s', (_, change, activeTags, expected) => {
    expect(edit(PLAIN, change, [span('b', 5, 3)], activeTags).updatedMarkups).toEqual(expected);
  });

  it('follows a word that is replaced before it, and the length of the whole text', () => {
    // Three units give way to one, so everything behind moves back by 2 and the root shrinks from
    // 19 to 17.
    const { updatedMarkups } = edit(PLAIN, [5, 8, 'X'], [span('xml', 0, 19), span('b', 9, 3)]);
    expect(updatedMarkups).toEqual([span('xml', 0, 17), span('b', 7, 3)]);
  });

  it.each<[string, [number, number, string], CvnMarkup[]]>([
    ['inside', [4, 4, 'X'], []],
    ['a removal inside', [4, 5, ''], []],
    ['before', [3, 3, 'X'], [span('agent', 4, 3)]],
    ['behind', [6, 6, 'X'], [span('agent', 3, 3)]],
  ])('ends a mention only when it is changed itself: %s', (_, change, expected) => {
    // `agent` is active in every row, which shows that even an active tag does not stretch a
    // mention over text typed at its edge.
    expect(edit('hi Lab ok', change, [span('agent', 3, 3)], ['agent']).updatedMarkups).toEqual(expected);
  });

  it.each<[string, string, number, string, CvnMarkup]>([
    ['typed before', '@Ann', 0, '@@Ann', span('agent', 1, 4)],
    ['deleted before', '@@Ann', 1, '@Ann', span('agent', 0, 4)],
  ])('keeps a mention when its own first letter is %s it', (_, old, cursor, text, expected) => {
    const { updatedMarkups } = calcDiffAndUpdateMarkupMetadata({
      oldPlaintext: old,
      newPlaintext: text,
      markupMetadata: [span('agent', old.length - 4, 4)],
      activeTags: [],
      selection: { start: cursor, end: cursor },
    });
    expect(updatedMarkups).toEqual([expected]);
  });

  it('continues a list on the next line', () => {
    const depth = { depth: 1 };
    const { updatedPlaintext, updatedMarkups } = edit(
      '• milk',
      [6, 6, '\n'],
      [span('liu', 0, 6, depth)],
      ['liu'],
    );
    // The new line gets its own bullet and its own element with the same depth. The line break at
    // 6 belongs to neither element, so the second one starts at 7.
    expect(updatedPlaintext).toBe('• milk\n• ');
    expect(updatedMarkups).toEqual([span('liu', 0, 6, depth), span('liu', 7, 2, depth)]);
  });
});

const press = (
  text: string,
  [start, end]: [number, number],
  tag: string,
  markups: CvnMarkup[],
  isActive = false,
) => {
  const { updatedPlaintext, updatedMarkupMetadata } = getUpdatedPlaintextAndMarkupsForSelectionAndTag({
    plaintext: text,
    markupMetadata: markups,
    selection: { start, end },
    tag,
    activeTags: isActive ? [tag] : [],
  });
  return [
    updatedPlaintext,
    ...updatedMarkupMetadata.map((markup) => `${markup.tag} ${markup.startPos} ${markup.length}`),
  ];
};

describe('formatting buttons', () => {
  it('switch a tag on and off over the selection', () => {
    expect(press(PLAIN, [5, 8], 'b', [])).toEqual([PLAIN, 'b 5 3']);
    // Taking 7 to 10 out of bold over 5 to 12 leaves a piece on either side.
    expect(press(PLAIN, [7, 10], 'b', [span('b', 5, 7)], true)).toEqual([PLAIN, 'b 5 2', 'b 10 2']);
    // Only the two ends are bold, so the tag is not active and the press fills the gap, giving one
    // element instead of three.
    expect(press(PLAIN, [0, 6], 'b', [span('b', 0, 2), span('b', 4, 2)])).toEqual([PLAIN, 'b 0 6']);
    expect(press(PLAIN, [6, 6], 'b', [span('b', 5, 3)])).toEqual([PLAIN, 'b 5 3']);
  });

  it('never cut a mention in two', () => {
    // The selection ends inside the mention at 3 to 6, so it is widened to 6 and bold encloses the
    // whole mention.
    expect(press('hi Lab ok', [0, 4], 'b', [span('agent', 3, 3)])).toEqual([
      'hi Lab ok',
      'b 0 6',
      'agent 3 3',
    ]);
  });

  it('put bullets before whole lines, and take them away again', () => {
    expect(press('a\nb', [0, 0], 'liu', [])).toEqual(['• a\nb', 'liu 0 3']);
    // Each bullet adds 2 units, so bold on "a" moves from 1 to 3 and does not cover the bullet.
    expect(press('\na\nb', [1, 4], 'liu', [span('b', 1, 1)])).toEqual([
      '\n• a\n• b',
      'liu 1 3',
      'b 3 1',
      'liu 5 3',
    ]);
    expect(press('• a\n• b', [1, 5], 'liu', [span('liu', 0, 3), span('liu', 4, 3)], true)).toEqual(['a\nb']);
  });

  it('light up for the tags that typed text would take', () => {
    const bold = [span('xml', 0, 19), span('b', 5, 3)];
    const active = (start: number, end: number, markupMetadata = bold) =>
      getActiveTagsForSelection({ markupMetadata, selection: { start, end } });
    // A tag reaches typed text from just behind its start up to and including its end: not at 5,
    // but at 6 and 8, and no longer at 9.
    expect([5, 6, 8, 9].map((cursor) => active(cursor, cursor))).toEqual([[], ['b'], ['b'], []]);
    expect(active(0, 4, [span('b', 0, 2), span('b', 2, 2)])).toEqual(['b']);
    // Position 4 lies before the bold word, so the selection is not covered throughout.
    expect(active(4, 7)).toEqual([]);
  });
});

describe('a selected range that is replaced', () => {
  const ann = (name: string) => `<agent isrl="${name}" ovh="">@${name}</agent>`;

  it.each([
    [
      'takes its own mention along',
      `${ann('Ann Lee')} ${ann('Ann Lee Park')}`,
      0,
      9,
      '',
      ann('Ann Lee Park'),
    ],
    ['takes its own formatting along', 'give <s>5 mg</s> 5 mg/kg', 5, 10, '', 'give 5 mg/kg'],
    ['leaves what stands behind it as it is', 'ab <b>ab</b>', 0, 3, 'a', 'a<b>ab</b>'],
  ])('%s', (_, xmlString, start, end, typed, expected) => {
    const { plaintext, metadata } = getPlaintextAndMetadataFromXmlString({ xmlString });
    const { updatedPlaintext, updatedMarkups } = calcDiffAndUpdateMarkupMetadata({
      oldPlaintext: plaintext,
      newPlaintext: plaintext.slice(0, start) + typed + plaintext.slice(end),
      markupMetadata: metadata,
      activeTags: [],
      selection: { start, end },
    });
    expect(metadataToXmlString({ plaintext: updatedPlaintext, metadataArray: updatedMarkups })).toBe(
      expected,
    );
  });
});
