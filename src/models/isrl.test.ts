/*
 * Pins down the text form of identifiers and the ways `isrlUtils` reads, prints and compares them.
 * The expected texts are written out literally, so a change in the encoding shows up here even if
 * reading and writing still agree with each other.
 */
import { ClassId, ServiceId } from '@/base/enums';
import { toCamelKeys } from '@/base/keyCase';
import {
  CVN_AI_AGENT_ISRL,
  CVN_GROUP_AGENT_ISRL,
  CVN_INSTITUTION_USER_AGENT_ISRL,
  CVN_SYSTEM_USER_AGENT_ISRL,
} from './fixedAgents';
import { type IsrlFields, isrlUtils } from './isrl';

/**
 * These can be taken out of the object because none of them uses `this`.
 */
const { create, toString: toText, fromString, fromAny, toBytes, isEqual, contains } = isrlUtils;
/**
 * The id 300 is above 127, so it needs two bytes as a protobuf varint, which a smaller id would
 * not test.
 */
const chatItem = { version: 1, serviceId: ServiceId.CHAT, classId: ClassId.CHAT_ITEM, objectId: 300 };
const CHAT_ITEM_TEXT = 'CAEQARgtIKwC';

describe('the text of an identifier', () => {
  // The first two rows differ only in that a service and class of 0 are given or left out, and
  // their texts differ too: 0 is written, an absent field is not.
  it.each<[string, IsrlFields]>([
    ['CAEQABgAIAE=', { version: 1, serviceId: 0, classId: 0, objectId: 1 }],
    ['CAEgAQ==', { version: 1, objectId: 1 }],
    [CHAT_ITEM_TEXT, chatItem],
    ['CAEQARgt', { ...chatItem, objectId: undefined }],
    ['CAEg____________AQ==', { version: 1, objectId: -1 }],
    [
      'CAEQAxiAASoEMGExYg==',
      { version: 1, serviceId: ServiceId.ITEM, classId: ClassId.ITEM, objectUuid: '0a1b' },
    ],
    ['KgA=', { objectUuid: '' }],
  ])('is %s', (text, fields) => {
    expect(toText(fields)).toBe(text);
    expect(toText(create(fields))).toBe(text);
    // A round trip must keep a 0 apart from an absent field, or the text would change.
    expect(toText(fromString(text))).toBe(text);
  });

  it('names the fixed agents', () => {
    const agents = [
      CVN_SYSTEM_USER_AGENT_ISRL,
      CVN_INSTITUTION_USER_AGENT_ISRL,
      CVN_AI_AGENT_ISRL,
      CVN_GROUP_AGENT_ISRL,
    ];
    expect(agents.map(toText)).toEqual(['CAEQABgAIAE=', 'CAEQABgAIAI=', 'CAEQABjUASAB', 'CAEQABgvIAE=']);
  });
});

describe('reading identifiers', () => {
  it('takes every form in which they come', () => {
    const isrl = create(chatItem);
    // An `ISRL` comes back as the same object, not as a copy; the other forms below need only be
    // equal to it.
    expect(fromAny(isrl)).toBe(isrl);
    // JSON leaves a plain object without the class, so `fromAny` has to rebuild the identifier.
    const stored = JSON.parse(JSON.stringify(isrl));
    const structured = { __structural_type__: 1, isrl_text: CHAT_ITEM_TEXT };
    for (const form of [CHAT_ITEM_TEXT, chatItem, stored, structured, toCamelKeys(structured)])
      expect(fromAny(form)).toEqual(isrl);
  });

  it('takes nothing for nothing', () => {
    for (const nothing of [null, undefined, '', 0, false] as const) {
      expect([fromAny(nothing), fromString(nothing), toBytes(nothing), toText(nothing)]).toEqual([
        null,
        null,
        null,
        '',
      ]);
    }
    // 300 and true are neither text nor object, so they are turned away before any decoding.
    expect([fromAny(300), fromAny(true), fromAny({ __structural_type__: 1, isrl_text: '' })]).toEqual([
      null,
      null,
      null,
    ]);
  });

  it('accepts a text that lost its "=" on the way, and no other damage', () => {
    expect(toText(fromString('CAEgAQ'))).toBe('CAEgAQ==');
    // `fromString` throws on each of these, while `fromAny` catches the error and gives null.
    for (const damaged of ['CAEQABgAI E=', 'CAEQABgAIAE+', 'CAEQA', 'CAEQARgtIKw=', 'KgVh']) {
      expect(() => fromString(damaged)).toThrow();
      expect(fromAny(damaged)).toBeNull();
    }
  });

  it('drops fields that it does not know', () => {
    // A text is decoded and encoded again on its way to bytes, which is where an unknown field is
    // lost.
    expect([...(toBytes('CAE4BQ==') ?? [])]).toEqual([8, 1]);
  });
});

describe('comparing identifiers', () => {
  it('goes by their texts', () => {
    expect(isEqual(CHAT_ITEM_TEXT, create(chatItem))).toBe(true);
    expect(isEqual(null, '')).toBe(true);
    // The agent has a service and class of 0, the other identifier has none, so they are not equal
    // despite the same id.
    expect(isEqual({ version: 1, objectId: 1 }, CVN_SYSTEM_USER_AGENT_ISRL)).toBe(false);
  });

  it('finds one in a list, whatever its form', () => {
    expect(contains([CHAT_ITEM_TEXT], chatItem)).toBe(true);
    expect(contains([CVN_AI_AGENT_ISRL], chatItem)).toBe(false);
    expect(contains(null, chatItem)).toBe(false);
  });
});
