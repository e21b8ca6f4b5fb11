/*
 * Tests which callbacks `settle` runs for each kind of outcome and in what order, what happens
 * when one of them throws, and that the types keep failure callbacks in their place.
 */
import { type FailureFirst, type OnFailure, type SuccessFirst, settle } from './callbacks';

const title = 'Too late';

test.each([
  ['a result', { result: 7, errors: [] }, ['success 7', 'always']],
  ['errors beside a result', { result: 7, errors: [{ title }] }, ['failure Too late', 'always']],
  ['no outcome, as somebody else has signed in', null, ['always']],
])('%s', (_what, outcome, expected) => {
  const heard: string[] = [];
  settle(outcome, {
    successCallback: (result: number) => heard.push(`success ${result}`),
    failureCallback: ([error]) => heard.push(`failure ${error?.title}`),
    alwaysCallback: () => heard.push('always'),
  });
  expect(heard).toEqual(expected);
});

test('a caller that stumbles over its answer hears no second one, but the end', () => {
  const failureCallback = vi.fn();
  const alwaysCallback = vi.fn();
  const successCallback = () => {
    // The throw is caught around this one callback, so `alwaysCallback` still gets its turn.
    throw new Error('The screen is gone');
  };
  settle({ result: 1 }, { successCallback, failureCallback, alwaysCallback });
  expect(failureCallback).not.toHaveBeenCalled();
  expect(alwaysCallback).toHaveBeenCalledOnce();
});

test('a callback for failures fits only where it belongs', () => {
  // These are checked by the compiler; at run time they assert nothing.
  expectTypeOf<[OnFailure]>().toExtend<FailureFirst>();
  expectTypeOf<[OnFailure]>().not.toExtend<SuccessFirst>();
  // An unmarked function lacks what `onFailure` adds to the type.
  expectTypeOf<[() => void]>().not.toExtend<FailureFirst>();
});
