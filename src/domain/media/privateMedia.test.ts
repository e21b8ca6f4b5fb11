/*
 * Runs `addAuthParamsForUrl` over a table of addresses and checks which of them get the token, and
 * in what exact form. Null in a row means that the address must come back unchanged.
 */
import { addAuthParamsForUrl } from './privateMedia';

// The tested module reads this root while it loads, so the value has to be replaced beforehand;
// the other settings stay real.
vi.mock('@/base/settings', async (original) => ({
  ...(await original<object>()),
  CVN_MARKET_ROOT_URL: 'https://m.example',
}));

// Parameter names come back in lower case, as `Size` shows, and the login is put before the
// fragment.
test.each([
  ['https://m.example/media/1.jpg', 'https://m.example/media/1.jpg?auth_token=T&USER_AGENT=U'],
  ['https://m.example/media/1.jpg?Size=2', 'https://m.example/media/1.jpg?size=2&auth_token=T&USER_AGENT=U'],
  [
    'https://m.example/media/1.jpg?n=a%20b#p',
    'https://m.example/media/1.jpg?n=a%20b&auth_token=T&USER_AGENT=U#p',
  ],
  // Some readers of addresses take what stands before the "@" for a name, and would go to the other host.
  [
    'https://m.example\\media\\@evil.example/1.jpg',
    'https://m.example/media/@evil.example/1.jpg?auth_token=T&USER_AGENT=U',
  ],
  ['https://x.example/media/?u=m.example', null],
  ['https://m.example.evil.example/media/1.jpg', null],
  ['https://m.example@evil.example/media/1.jpg', null],
  ['http://m.example/media/1.jpg', null],
  ['https://m.example/api/v1/?create_if_none=true&f=1.jpg', null],
  ['https://m.example/media/../api/v1/1.jpg', null],
  ['https://m.example/media/..%2Fapi/v1/1.jpg', null],
  ['https://m.example/media/img/..;/..;/api/v1/1.jpg', null],
  ['https://m.example/media/..%3B/api/v1/1.jpg', null],
  ['', null],
])('%s', (url, withToken) => {
  expect(addAuthParamsForUrl(url, 'T', 'U')).toBe(withToken ?? url);
});
