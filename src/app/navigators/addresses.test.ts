import { pathOfState, placeOfPath } from './addresses';

const stateWith = (name: string, params?: object) => ({
  routes: [{ name: 'RootStack', state: { index: 0, routes: [{ name, params }, { name: 'Hidden' }] } }],
});

test.each([
  ['WelcomeScreen', undefined, '/'],
  ['TrainingTab', undefined, '/training'],
  ['CaseScreenReplace', { itemIsrlStr: 'Ab-_C', token: 'secret' }, '/case/Ab-_C'],
  ['CaseScreen', { itemIsrlStr: 'Ab', packIsrlStr: 'Cd' }, '/case/Ab/pack/Cd'],
  ['VerificationCodeScreenSignIn', { userId: 7, code: '123456' }, '/verification-code-screen-sign-in'],
])('%s with %o has the address %s', (name, params, path) => {
  expect(pathOfState(stateWith(name, params))).toBe(path);
});

test.each([
  ['/training?panes=2', { name: 'TrainingTab' }],
  ['/case/Ab-_C', { name: 'CaseScreen', params: { itemIsrlStr: 'Ab-_C' } }],
  [
    '/case/Ab/pack/Cd',
    {
      name: 'CaseScreen',
      params: { itemIsrlStr: 'Ab', packIsrlStr: 'Cd', itemEnterMethod: 'pack' },
      below: { name: 'PackScreen', params: { packIsrlStr: 'Cd' } },
    },
  ],
  ['/person/5', { name: 'ProfileScreenModal', params: { userId: 5 } }],
  ['/case/%zz', { name: 'CaseScreen', params: { itemIsrlStr: '%zz' } }],
  ['/case', undefined],
  ['/logout', undefined],
  ['/o/hash', undefined],
])('a reload at %s returns to %o', (path, place) => {
  expect(placeOfPath(path)).toEqual(place);
});
