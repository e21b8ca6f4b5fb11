import { maskSecrets } from './secrets';

test.each([
  [{ code: '123456' }, { code: '[hidden]' }],
  [{ code: 123456 }, { code: '[hidden]' }],
  ['{"code":"123456"} /verify?code=654321', '{"code":"[hidden]"} /verify?code=[hidden]'],
  ['sent Bearer a1.b2-c3 twice', 'sent Bearer [hidden] twice'],
  ['Authorization: Bearer a1.b2', 'Authorization: [hidden] [hidden]'],
  ['card_number=4242 4242 4242 4242 or 3782-822463-10005', 'card_number=[hidden] or [hidden]'],
  ['to zoë.núñez@clínica.example', 'to [hidden]'],
  ['/find?q=zo%C3%AB%40clinic.example&n=2', '/find?q=[hidden]&n=2'],
])('%j is hidden', (given, masked) => {
  expect(maskSecrets(given)).toEqual(masked);
});

test('codes of errors, dates and identifiers stay readable', () => {
  const harmless = {
    code: 'CVN-ERR-6',
    text: '2024-05-06 1715000000000 12345678-1234-4234-8234-123456789012',
  };
  expect(maskSecrets(harmless)).toEqual(harmless);
});
