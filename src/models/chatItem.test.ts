/*
 * Tests how chat items and their instruction messages are built from a service's data, and what
 * the helpers of `ChatItem` read from the result. Most expectations concern derived values: the
 * identifier, the content type, the digest of the instructions and the sorted media. The second
 * group fixes which source wins when an instruction message names its item or its impact in
 * several places.
 */
import { ChatItem } from './chatItem';
import { InstructionMessage } from './instructionMessage';
import { isrlUtils } from './isrl';

const ISRL_TEXT = 'CAEQARgtIKwC';
const instruction = (instruction_type: string, data: object = {}) => ({ instruction_type, data });

describe('chat items', () => {
  it('is known by the service’s id, or else by its own', () => {
    // The id 300 alone is enough, as `getIsrl` makes the identifier from it. Both items below have
    // no id and get the same shorter text, so only `clientGeneratedId` tells them apart.
    expect(isrlUtils.toString(ChatItem.fromApiData({ id: 300 }).isrl)).toBe(ISRL_TEXT);
    const [a, b] = [ChatItem.fromJS({}), ChatItem.fromJS({})];
    expect(isrlUtils.toString(a.isrl)).toBe('CAEQARgt');
    expect(a.clientGeneratedId).not.toBe(b.clientGeneratedId);
    // Building a record again must not give it a new id of its own.
    expect(ChatItem.fromJS(a).clientGeneratedId).toBe(a.clientGeneratedId);
  });

  // In the first row the finding wins although the question comes first, so the order of the
  // instructions doesn't decide.
  test.each([
    [['SHOW_QUESTION', 'SHOW_FINDING'], 'FINDING'],
    [['SHOW_SYNTHESIS'], 'SYNTHESIS'],
    [['SHOW_INSIGHT', 'SHOW_CASE_DEFAULT_PAGE'], 'ITEM'],
    [['REQUEST_EXPERTS'], 'MESSAGE'],
    [[], 'MESSAGE'],
  ])('that carries %j shows a %s', (types, contentType) => {
    // The `content_type` that is sent here must have no effect: `postProcess` replaces it with the
    // derived one.
    const item = ChatItem.fromApiData({
      content_type: 'QUESTION',
      instruction_messages: types.map((type) => instruction(type)),
    });
    expect(item.contentType).toBe(contentType);
  });

  it('gathers what its instructions point at', () => {
    // The digest is taken off the item, which shows that the helpers below read the instructions
    // themselves. The first instruction has no `data`, and they have to get past it.
    const { processedInstMsgData, ...item } = ChatItem.fromApiData({
      instruction_messages: [
        { instruction_type: 'SHOW_HOME_PAGE' },
        instruction('SHOW_SYNTHESIS', { question_isrl_string: ISRL_TEXT }),
        instruction('SHOW_FINDING', { finding_id: 'f1', note_isrl: ISRL_TEXT }),
        instruction('SHOW_QUESTION', { order: { expected_price: 4 } }),
      ],
    });
    expect(isrlUtils.toString(processedInstMsgData?.questionIsrl)).toBe(ISRL_TEXT);
    expect(processedInstMsgData?.findingId).toBe('f1');
    expect(ChatItem.getExpectedCost(item)).toBe(4);
    expect(ChatItem.getFindingIds(item)).toEqual(['f1']);
    expect(ChatItem.getNoteIsrls(item)?.map(isrlUtils.toString)).toEqual([ISRL_TEXT]);
  });

  it('takes nothing but a text for one, as what is drawn in its place would end the chat', () => {
    // Both fields default to undefined, so they are checked only because the model names them in
    // `texts`.
    const item = ChatItem.fromApiData({ message: { en: 'Stop heparin' }, created_by_name: ['Kofi'] });
    expect(item).toMatchObject({ message: undefined, createdByName: undefined });
  });

  it('keeps no content once deleted', () => {
    const deleted = ChatItem.fromApiData({
      deleted_at: '2024-05-06T10:20:00+00:00',
      message: 'Chest pain',
      media: { a: { original: 'a.jpg' } },
    });
    expect(deleted).toMatchObject({ message: undefined, media: undefined, mediaItems: [] });
  });

  it('lists its uploaded media by position', () => {
    const media = {
      a: { original: 'a', pos: 2 },
      b: { src: 'b', pos: 0 },
      c: { local_url: 'c', pos: 1 },
      d: { remote_url: 'd', pos: 1 },
    };
    const item = ChatItem.fromApiData({ media });
    // `c` has only a `local_url` and so no `original`, which keeps it out of this list though it
    // stays in `media`. The others follow their positions 0, 1 and 2.
    expect(item.mediaItems?.map(({ original }) => original)).toEqual(['b', 'd', 'a']);
    expect(Object.keys(ChatItem.deleteMedia(item, 'a') ?? {})).toEqual(['b', 'c', 'd']);
  });

  it('leaves the items around it behind when it is sent on', () => {
    const grandparent = { id: 1 };
    const item = ChatItem.fromJS({
      id: 3,
      fromPushNotification: true,
      parent: { id: 2, parent: grandparent },
      sibling: { id: 4 },
    });
    // The parent was given without the flag and takes it over from the item.
    expect(item.parent?.fromPushNotification).toBe(true);
    const clean = ChatItem.cleanForSerialization(item);
    expect(clean.parent?.id).toBe(2);
    // One level of parent is kept, so item 2 stays and item 1 goes.
    expect(clean.parent).not.toHaveProperty('parent');
    expect(clean).not.toHaveProperty('sibling');
    expect(ChatItem.cleanForSerialization(item, { removeParent: true })).not.toHaveProperty('parent');
    expect(ChatItem.cleanForSerialization(null)).toBeNull();
  });
});

describe('instruction messages', () => {
  const caseIsrl = isrlUtils.toString(
    isrlUtils.create({ version: 1, serviceId: 3, classId: 128, objectUuid: '0a1b' }),
  );

  // Each row can be answered from one source or from two; where there are two, the message's own
  // item goes before the one in `data`, and that one before the context.
  test.each([
    ['the case at the top', { data: { top_level_item_id: '0a1b' } }, caseIsrl],
    [
      'the item before the context',
      { data: { context_isrl_string: caseIsrl, item_isrl_string: ISRL_TEXT } },
      ISRL_TEXT,
    ],
    ['its own item first', { item_isrl: caseIsrl, data: { item_isrl: ISRL_TEXT } }, caseIsrl],
    ['an item in a record', { item_isrl: { __structural_type__: 'ISRL', isrl_text: ISRL_TEXT } }, ISRL_TEXT],
  ])('finds %s', (_case, message, itemIsrl) => {
    const read = InstructionMessage.fromApiData(message);
    expect(isrlUtils.toString(read.itemIsrl)).toBe(itemIsrl);
    expect(read.itemIsrlStr).toBe(itemIsrl);
  });

  // An impact of 0 counts as missing, so the second row falls back to the text 3 in `data` and
  // gives the number 3.
  test.each([
    [{ impact: '12.5', data: { impact: 3 } }, 12.5],
    [{ impact: 0, data: { impact: '3' } }, 3],
    [{}, undefined],
  ])('reads the Impact of %o as %s', (message, impact) => {
    expect(InstructionMessage.fromApiData(message).impact).toBe(impact);
  });
});
