import { maskMessage, maskSecrets } from './secrets';

test.each([
  ['{"code":"123456"} /verify?code=654321', '{"code":"[hidden]"} /verify?code=[hidden]'],
  ['sent Bearer a1.b2-c3 twice', 'sent Bearer [hidden] twice'],
  ['Authorization: Bearer a1.b2', 'Authorization: [hidden] [hidden]'],
  ['card_number=4242 4242 4242 4242 or 3782-822463-10005', 'card_number=[hidden] or [hidden]'],
  ['to zoë.núñez@clínica.example', 'to [hidden]'],
  ['/find?q=zo%C3%AB%40clinic.example&n=2', '/find?q=[hidden]&n=2'],
  ['2024-05-06 1715000000000 12345678-1234-4234-8234-123456789012', undefined],
  [
    `Cannot use 'in' operator to search for 'id' in Mr Smith`,
    `${"Cannot use 'in' operator to search for 'id' in "}[hidden]`,
  ],
  ["Cannot read properties of undefined (reading 'id')", undefined],
])('the message of an error: %s', (message, masked = message) => {
  expect(maskMessage(message)).toBe(masked);
});

test('an engine that quotes what it could not read gives none of it away', () => {
  for (const text of ['Mr Smith', '{"name":"Smith"', '"Smith', 'undefined']) {
    const read = () => JSON.parse(text);
    expect(read).toThrow();
    try {
      read();
    } catch (error) {
      expect(maskMessage(String(error))).not.toMatch(/Smith/);
    }
  }
});

test.each([
  [
    { code: '123456', phone: 2015550123 },
    { code: '[hidden]', phone: '[hidden]' },
  ],
  [{ code: 123456 }, { code: '[hidden]' }],
  [
    { code: 'CVN-ERR-6', title: 'Mr Smith?', level: 'warning' },
    { code: 'CVN-ERR-6', title: '[hidden]', level: 'warning' },
  ],
  [
    {
      itemIsrlStr: 'CAEQ',
      item_type: 'D',
      count: 5,
      isNew: true,
      message: '',
      name: 'Smith',
      list: ['Smith'],
    },
    {
      itemIsrlStr: 'CAEQ',
      item_type: 'D',
      count: 5,
      isNew: true,
      message: '',
      name: '[hidden]',
      list: ['[hidden]'],
    },
  ],
  [{ url: 'https://a.example/mr-smith/o/AbC12?q=smith' }, { url: 'https://a.example/o/AbC12' }],
  [{ url: 'https://ada:smith@b.example/smith?dia1=smith' }, { url: 'https://b.example' }],
])('%j leaves as %j', (record: object, masked) => {
  expect(maskSecrets(record)).toEqual(masked);
});
