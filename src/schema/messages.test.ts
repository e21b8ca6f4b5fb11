/*
 * Pins down how the generated message classes turn into bytes, plain records and JSON text, and
 * back, by comparing them with literal expected values. Wire data is spelled as spaced hex: one
 * helper parses it for decoding, the other encodes a message through the serializer and prints it
 * the same way. Most byte checks therefore compare strings, and a decoded message is often encoded
 * again to prove that nothing was lost, set fields with empty values included. The later groups
 * cover validation and conversion of records, the behaviour of message instances, and the renaming
 * of fields in JSON.
 */
import { cvn, google } from './generated/all';
import { cvn as first } from './generated/base';
import { cvnProto, loadCvnProto, protoFunctools } from './protoFunctools';

const { serialization } = protoFunctools;
const { User } = cvn.identity.user;
const { Group } = cvn.identity.group;
const { TemplateContainer, TemplateTreeNode, CursorPosition } = cvn.item.note.template;
const { VersionedEntity } = cvn.ontology.entity.versioned;
const { Concept, Semantic } = cvn.ontology.ridad.v1;
const { SearchResponse } = cvn.search.response;
const { SearchResult, BaseSearchContent } = cvn.search.result;

/**
 * Splitting '' gives one empty piece, which the filter removes, so '' becomes an array of length
 * zero and not a single byte.
 */
const bytes = (hex: string) =>
  Uint8Array.from(hex.split(' ').filter(Boolean), (pair) => Number.parseInt(pair, 16));
/**
 * The serializer finds the class through `message.constructor`, so this needs a message instance;
 * a plain record won't do. Padding keeps two digits for each byte, so the output can be compared
 * with the literals and fed back to `bytes`.
 */
const hex = (message: object) =>
  Array.from(serialization.toBytes(message), (byte) => byte.toString(16).padStart(2, '0').toUpperCase()).join(
    ' ',
  );

describe('bytes', () => {
  // A tag is the field number times 8 plus the wire type: 1A is 26, field 3 with a length in
  // front, and 7D is 125, field 15 as four bytes. Numbers above 127 take several bytes, low seven
  // bits first: 300 becomes AC 02. A field that was given is written even when it is zero or
  // empty; one left out isn't.
  it.each([
    [
      'zero in a field that was given',
      cvn.base.ISRL.create({ version: 1, serviceId: 0, classId: 0, objectId: 1 }),
      '08 01 10 00 18 00 20 01',
    ],
    ['the same with the fields left out', cvn.base.ISRL.create({ version: 1, objectId: 1 }), '08 01 20 01'],
    ['an empty text that was given', Group.create({ name: '' }), '1A 00'],
    ['nothing', new Group(), ''],
    [
      'an enumeration and floats',
      User.create({ gender: 0, impactLevel: 1.5, totalImpact: 2, impactTitle: '' }),
      '38 00 7D 00 00 C0 3F 85 01 00 00 00 40 8A 01 00',
    ],
    ['a packed list', CursorPosition.create({ path: [1, 300], contentIndex: 0 }), '0A 03 01 AC 02 10 00'],
    ['a map', TemplateTreeNode.create({ data: { a: 'b' } }), '12 06 0A 01 61 12 01 62'],
    [
      'a sparse enumeration and a lone member',
      TemplateTreeNode.create({ contentType: 150, text: '' }),
      '18 96 01 22 00',
    ],
    ['raw bytes', TemplateContainer.fromObject({ thumbnail: 'AAEC' }), 'BA 06 03 00 01 02'],
    ['raw bytes from an empty text', TemplateContainer.fromObject({ thumbnail: '' }), 'BA 06 00'],
    ['raw bytes from an empty list', TemplateContainer.fromObject({ thumbnail: [] }), ''],
    ['required fields that were never given', new Concept(), '12 00 1A 00'],
    ['messages without fields', Semantic.create({ inferred: {}, membershipData: {} }), '5A 00 A2 01 00'],
    ['high field numbers', SearchResult.create({ ovh: '', loggingUrl: 'a' }), 'A2 06 00 C2 0C 01 61'],
    ['a nested empty message', VersionedEntity.create({ v2: {} }), '12 00'],
  ])('writes %s', (_, message, expected) => {
    expect(hex(message)).toBe(expected);
    // The rows hold different classes; the cast only gives `decode` a type to be called by.
    const type = message.constructor as typeof Group;
    // The second pass shows that decoding also remembers which fields were present. A zero read as
    // merely unset would vanish from these bytes.
    expect(hex(type.decode(serialization.toBytes(message)))).toBe(expected);
  });

  it('reads lists packed or one by one, and maps in any order', () => {
    // Here the tag is 08, one number per entry, repeated; the packed form above uses 0A with a
    // length. The reader has to take both for the same field.
    expect(CursorPosition.decode(bytes('08 01 08 AC 02')).path).toEqual([1, 300]);
    // Within a map entry the key is field 1 and the value field 2. The value comes first here, so
    // the entry can be stored only after all of it is read.
    expect(TemplateTreeNode.decode(bytes('12 06 12 01 62 0A 01 61')).data).toEqual({ a: 'b' });
    // An entry without a value still counts and gets the default of the value's type.
    expect(TemplateTreeNode.decode(bytes('12 03 0A 01 61')).data).toEqual({ a: '' });
  });

  it('keeps a number that has no name in its enumeration', () => {
    const user = User.decode(bytes('38 09'));
    expect(hex(user)).toBe('38 09');
    // Without the `enums` option `toObject` hands over the raw 9, and `verify` is stricter than
    // `decode`: it rejects a number without a name.
    expect(User.verify(User.toObject(user))).toBe('gender: enum value expected');
    expect(User.toObject(user, { enums: String }).gender).toBeUndefined();
  });

  it('keeps a key of any name in a map', () => {
    // The entry is 14 bytes long: 11 for the nine-letter key with its tag and length, 3 for the
    // value.
    const node = TemplateTreeNode.decode(bytes('12 0E 0A 09 5F 5F 70 72 6F 74 6F 5F 5F 12 01 62'));
    // Assigning a string to `__proto__` on an ordinary object does nothing, so the entry has to
    // become a property of its own. Comparing entries avoids an object literal, where that key
    // would have the same special meaning.
    expect(Object.entries(node.data)).toEqual([['__proto__', 'b']]);
    expect(hex(node)).toBe('12 0E 0A 09 5F 5F 70 72 6F 74 6F 5F 5F 12 01 62');
  });

  it('drops the fields it does not know', () => {
    // Field 9 appears as a varint (48), eight bytes (49), a group from 4B to 4C and four bytes
    // (4D). The name stands last, so it is found only if every skip ends on the right byte.
    const group = Group.decode(bytes('48 07 49 00 00 00 00 00 00 00 00 4B 08 01 4C 4D 00 00 00 00 1A 01 61'));
    expect(group.name).toBe('a');
    expect(hex(group)).toBe('1A 01 61');
  });

  // In the first row the length promises 5 bytes and one follows. In the last, 4F is 79, field 9
  // with wire type 7, which the format doesn't define.
  it.each([
    ['a length past the end', Group, '1A 05 61'],
    ['a field that breaks off', Group, '08'],
    ['a fixed field that breaks off', User, '7D 00 00'],
    ['an unknown field that breaks off', Group, '49 00 00'],
    ['an unknown kind of field', Group, '4F 00'],
  ])('refuses %s', (_, type, input) => {
    expect(() => type.decode(bytes(input))).toThrow();
  });

  it('names the first required field that is missing', () => {
    // Presence counts, not content: field 3 is here with no text, and only the absent field 2 is
    // reported.
    expect(() => Concept.decode(bytes('1A 00'))).toThrow("missing required 'manifoldCoordinateUuid'");
    expect(() => Concept.decode(bytes('12 00'))).toThrow("missing required 'fqn'");
    // AA 01 is 170, field 21, holding an empty message. The missing field belongs to that inner
    // message, so the error comes from the nested decoder.
    expect(() => Semantic.decode(bytes('AA 01 00'))).toThrow("missing required 'string'");
  });

  it('refuses messages nested without end', () => {
    let nested: InstanceType<typeof TemplateTreeNode> = new TemplateTreeNode();
    // 99 wraps around the first node make 100 levels, which must still be readable.
    for (let depth = 0; depth < 99; depth++) nested = TemplateTreeNode.create({ children: [nested] });
    const input = serialization.toBytes(nested);
    expect(hex(TemplateTreeNode.decode(input))).toBe(hex(nested));
    // Each step puts the bytes so far into field 1, `children`, of a new node. This builds the 200
    // levels directly as bytes, without creating messages.
    const endless = Array.from({ length: 200 }).reduce<number[]>((inner) => {
      // A length of 128 or more needs a second byte: 128 becomes 80 01. Two bytes reach up to
      // 16383, and the finished input is only 536 bytes long.
      const length = inner.length < 128 ? [inner.length] : [(inner.length & 127) | 128, inner.length >> 7];
      return [0x0a, ...length, ...inner];
    }, []);
    expect(() => TemplateTreeNode.decode(Uint8Array.from(endless))).toThrow();
  });

  it('finds the text of a search hit and writes the answer back as it was', () => {
    // Each length covers all that is nested in it: 0D is 13 bytes of result, 0B is 11 of content,
    // then 8, 5 and the 3 letters of the text. C2 06 is the tag of field 104, B2 01 that of field
    // 22.
    const input = '12 0D 32 0B C2 06 08 B2 01 05 0A 03 66 6C 75';
    const answer = SearchResponse.decode(bytes(input));
    expect(answer.result[0]?.content?.semanticContent?.descriptionData?.text).toBe('flu');
    expect(hex(answer)).toBe(input);
  });

  it('puts the length in front where it is asked to', () => {
    const { Role } = cvn.identity.details;
    // The leading 2 counts the bytes of the message and not itself.
    expect([...Role.encodeDelimited({ roleName: '' }).finish()]).toEqual([2, 0x0a, 0]);
    expect(Role.decodeDelimited(bytes('02 0A 00'))).toEqual(Role.create({ roleName: '' }));
  });
});

describe('plain records', () => {
  // `verify` returns the path of the first problem, without list indexes, or null when there is
  // none. Two members of a oneof are reported before the second one's content is looked at: `v3:
  // {}` alone fails for its missing field, but next to a valid `v1` the clash wins.
  it.each([
    ['v1.name: string expected', VersionedEntity, { v1: { name: 5 }, v3: {} }],
    ['version: multiple values', VersionedEntity, { v1: {}, v3: {} }],
    ['v3.manifoldCoordinateUuid: string expected', VersionedEntity, { v3: {} }],
    ['members.isrl.version: integer expected', Group, { members: [{ isrl: { version: 1.5 } }] }],
    ['members: array expected', Group, { members: {} }],
    ['gender: enum value expected', User, { gender: 'MALE' }],
    ['impactLevel: number expected', User, { impactLevel: '1' }],
    ['idType: multiple values', cvn.base.ISRL, { objectId: 1, objectUuid: 'a' }],
    ['data: string{k:string} expected', TemplateTreeNode, { data: { a: 1 } }],
    ['contentType: enum value expected', TemplateTreeNode, { contentType: 101 }],
    ['path: integer[] expected', CursorPosition, { path: ['1'] }],
    ['thumbnail: buffer expected', TemplateContainer, { thumbnail: 5 }],
    ['object expected', Group, null],
    [null, Group, { name: 'a', members: [], photo: {} }],
  ])('are checked: %s', (problem, type, record) => {
    expect(type.verify(record as object)).toBe(problem);
  });

  // Names must match exactly. 'constructor' is listed because a plain property lookup would find
  // the inherited one.
  it.each([
    ['MALE', 1],
    [1, 1],
    ['male', undefined],
    ['1', undefined],
    ['constructor', undefined],
    [9, undefined],
    [true, undefined],
  ])('take the gender %s as %s', (gender, expected) => {
    // `toObject` lists only what was set, so undefined means that the value was dropped. Reading
    // `gender` from the message would give its default instead.
    expect(User.toObject(User.fromObject({ gender })).gender).toBe(expected);
  });

  it('turn numbers into the range of their field', () => {
    const { ISRL, ObjectViewHash } = cvn.base;
    // Signed fields wrap at 32 bits and lose their fraction toward zero.
    expect(ISRL.fromObject({ version: 2 ** 31, objectId: -2.9 })).toMatchObject({
      version: -(2 ** 31),
      objectId: -2,
    });
    expect(ISRL.fromObject({ version: '1', objectUuid: 7 })).toMatchObject({ version: 1, objectUuid: '7' });
    // `cpVersion` is unsigned, so -1 wraps to 4294967295. The name 'ZUROR' becomes 2, while the
    // state 7 is dropped.
    expect(ObjectViewHash.fromObject({ cpVersion: -1, app: 'ZUROR', state: 7 })).toEqual(
      ObjectViewHash.create({ cpVersion: 2 ** 32 - 1, app: 2 }),
    );
  });

  it('are refused where a record or a list is missing', () => {
    const name = '.cvn.identity.group.Group.members';
    // 0 is passed over like a missing list; `true` in the next line is not.
    expect(Group.fromObject({ members: 0 }).members).toEqual([]);
    expect(() => Group.fromObject({ members: true })).toThrow(`${name}: array expected`);
    expect(() => Group.fromObject({ members: [1] })).toThrow(`${name}: object expected`);
    expect(() => Group.fromObject({ photo: 'a' })).toThrow(
      '.cvn.identity.group.Group.photo: object expected',
    );
    // A space, the URL alphabet and padding in the middle are each refused.
    for (const thumbnail of ['AA EC', 'AA-_', 'AAE=C'])
      expect(() => TemplateContainer.fromObject({ thumbnail })).toThrow();
  });

  it('show what is set, and the rest when asked', () => {
    const entity = VersionedEntity.create({ v2: {} });
    expect(VersionedEntity.toObject(entity, { oneofs: true })).toEqual({ v2: {}, version: 'v2' });
    // Members of a oneof get no default here, since showing one would suggest that it was chosen.
    expect(VersionedEntity.toObject(new VersionedEntity(), { defaults: true, oneofs: true })).toEqual({});
    expect(Group.toObject(new Group(), { defaults: true })).toEqual({
      isrl: null,
      updatedAt: null,
      name: '',
      description: '',
      photo: null,
      members: [],
      ovhs: [],
    });
    expect(User.toObject(new User(), { defaults: true, enums: String }).gender).toBe('UNKNOWN');
  });
});

describe('message objects', () => {
  it('read unset fields as their default, members of a oneof too', () => {
    const isrl = cvn.base.ISRL.create({ version: 1 });
    expect([isrl.objectId, isrl.objectUuid, isrl.idType]).toEqual([0, '', undefined]);
    expect([new Group().photo, new Group().name]).toEqual([null, '']);
  });

  it('keep only the chosen member of a oneof', () => {
    const content = BaseSearchContent.create({ userContent: {}, groupContent: {} });
    // Assigning a member's name to the oneof clears the other members, here `groupContent`.
    content.details = 'userContent';
    expect(Object.keys(BaseSearchContent.toObject(content))).toEqual(['userContent']);
  });

  it('share one identifier class, whichever part of the schema was loaded first', () => {
    expect(cvn.base).toBe(first.base);
    expect(cvnProto).toBe(cvn);
    const isrl = first.base.ISRL.create({ version: 1 });
    // `fromObject` returns a value as it is when it is already an instance of the field's class.
    // Getting the same object back thus shows that both imports use one `ISRL` class; with two, it
    // would be converted into a copy.
    expect(Group.fromObject({ isrl }).isrl).toBe(isrl);
    expect(google.protobuf.NullValue.NULL_VALUE).toBe(0);
  });
});

describe('JSON', () => {
  // Only capitals gain an underscore and only an underscore before a letter is removed, so
  // `multiLevel_1Icd_10` survives both ways. Keys inside `data` and `fields` stay untouched, but
  // field names below them are renamed: `someKey` stays, `stringValue` changes. Long numbers and
  // infinity become text.
  it.each([
    [
      cvn.ontology.entity.metadata.EntityMapping,
      { icd_10Cm: ['A00'], ccs: { multiLevel_1Icd_10: ['1'], singleCategoryIcd_10: ['2'] }, rxAui: ['3'] },
      '{"ccs":{"single_category_icd_10":["2"],"multi_level_1_icd_10":["1"]},"icd_10_cm":["A00"],"rx_aui":["3"]}',
    ],
    [
      TemplateContainer,
      { tree: { data: { someKey: 'a', other_key: 'b' } }, thumbnail: 'AAEC' },
      '{"tree":{"data":{"someKey":"a","other_key":"b"}},"thumbnail":"AAEC"}',
    ],
    [
      BaseSearchContent,
      { jsonContent: { fields: { someKey: { stringValue: 'a' } } } },
      '{"json_content":{"fields":{"someKey":{"string_value":"a"}}}}',
    ],
    [
      User,
      { updatedAt: { seconds: 1700000000, nanos: 5 } },
      '{"updated_at":{"seconds":"1700000000","nanos":5}}',
    ],
    [User, { totalImpact: Number.POSITIVE_INFINITY }, '{"total_impact":"Infinity"}'],
  ])('loses nothing on the way there and back', (type, record, text) => {
    const message = type.fromObject(record);
    expect(serialization.toJSON(message)).toBe(text);
    // Passing only the type returns a reader that waits for the text. Comparing bytes also catches
    // a field that changed between set and unset.
    expect(hex(serialization.fromJSON<object>(type as never)(text))).toBe(hex(message));
  });
});

test('the packages that come later join those of the start', async () => {
  // Being the same object, a reference to `cvnProto` taken at the start also reaches the packages
  // loaded later.
  expect(await loadCvnProto()).toBe(cvnProto);
});
