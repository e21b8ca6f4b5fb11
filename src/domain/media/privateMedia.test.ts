import { addAuthParamsForUrl } from './privateMedia';

vi.mock('@/base/settings', async (original) => ({
  ...(await original<object>()),
  CVN_MARKET_ROOT_URL: 'https://m.example',
}));

test.each([
  ['https://m.example/1.jpg', 'https://m.example/1.jpg?auth_token=T&USER_AGENT=U'],
  ['https://m.example/1.jpg?Size=2', 'https://m.example/1.jpg?size=2&auth_token=T&USER_AGENT=U'],
  ['https://m.example/1.jpg?n=a%20b', 'https://m.example/1.jpg?n=a%20b&auth_token=T&USER_AGENT=U'],
  ['https://x.example/?u=m.example', null],
  ['https://m.example.evil.example/1.jpg', null],
  ['https://m.example@evil.example/1.jpg', null],
  ['http://m.example/1.jpg', null],
  ['', null],
])('%s', (url, withToken) => {
  expect(addAuthParamsForUrl(url, 'T', 'U')).toBe(withToken ?? url);
});
