/*
 * Checks how parameters are written into a query and read back from an address, and which
 * addresses count as the services' own.
 */
import { rootUrl } from './settings';
import { getAllUrlParams, isServiceUrl, serializeUrlParams } from './urls';

test.each<[string, Parameters<typeof serializeUrlParams>, string]>([
  ['nothing', [{}], '?'],
  [
    'lists and records as JSON',
    [{ tags: ['a', 'b'], filter: { x: 1 } }, { stringifyObjValues: true }],
    '?tags%5B%5D=a&tags%5B%5D=b&filter=%7B%22x%22%3A1%7D',
  ],
  ['records spread', [{ filter: { x: 1, y: [true] } }], '?filter%5Bx%5D=1&filter%5By%5D%5B%5D=true'],
  ['an empty list', [{ ids: [] }], '?ids%5B%5D='],
  ['null as JSON', [{ a: null }, { stringifyObjValues: true }], '?a=null'],
  ['absent values left out', [{ a: undefined, b: 'x y' }, { prependQueryString: false }], 'b=x%20y'],
])('writes %s', (_what, args, query) => {
  expect(serializeUrlParams(...args)).toBe(query);
});

// Names are lowercased while values stay encoded, and a repeated name turns into a list. The index
// 4000000000 is cut to the list's length, 1, so 'q' lands right behind 'p'.
test.each([
  ['x', {}],
  ['x?A=1&b&c[]=2&c[]=3#frag', { a: '1', b: true, c: ['2', '3'] }],
  ['x?a=1&a=2&a=3', { a: ['1', '2', '3'] }],
  ['x?a&a=2', { a: [true, '2'] }],
  ['x?a=1&a[]=2', { a: ['1', '2'] }],
  ['x?a=&a=5', { a: '5' }],
  ['x?a=b%20c=d?e=f', { a: 'b%20c' }],
  ['x?a[0]=p&a[4000000000]=q', { a: ['p', 'q'] }],
])('reads %s', (url, params) => {
  expect({ ...getAllUrlParams(url) }).toEqual(params);
});

test('a name in a link reaches no further than the parameters', () => {
  // On an ordinary object, assigning to `__proto__` would not create a key of that name.
  const params = getAllUrlParams('x?__proto__=bad&constructor=1');
  expect(Object.keys(params)).toEqual(['__proto__', 'constructor']);
  expect(({} as Record<string, unknown>).bad).toBeUndefined();
});

// Origins are compared whole, so a longer host, another port or another scheme is refused. The
// rows need a rootUrl with http and a port, or the replacements would change nothing.
test.each([
  [`${rootUrl}/apps/cases`, true],
  [`${rootUrl}.evil.example/apps`, false],
  [rootUrl.replace(/:\d+$/, ':1'), false],
  [rootUrl.replace('http:', 'https:'), false],
  ['/relative', false],
])('whether %s is one of the services: %s', (url, answer) => {
  expect(isServiceUrl(url)).toBe(answer);
});
