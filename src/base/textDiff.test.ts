/*
 * Checks the runs between two texts in a short notation: "+X@2" is an added "X" at position 2, "-"
 * marks removed and "=" kept text. The platform is a switch that single tests turn and that is
 * turned back after each.
 */
import { growth } from '../../bench/growth';
import { buildPositionsFromDiff } from './textDiff';

/**
 * Mocks are hoisted above the imports, so the object they use has to be created as early.
 */
const platform = vi.hoisted(() => ({ IS_PLATFORM_IOS: false }));
vi.mock('./settings', async (original) => ({
  ...(await original<object>()),
  // A getter, because the tests change the platform after the module has been loaded.
  get IS_PLATFORM_IOS() {
    return platform.IS_PLATFORM_IOS;
  },
}));

const kindOf = (run: { added?: true; removed?: true }) => (run.added ? '+' : run.removed ? '-' : '=');
const runs = (...args: Parameters<typeof buildPositionsFromDiff>) =>
  buildPositionsFromDiff(...args).diff.map((run) => `${kindOf(run)}${run.value}@${run.position}`);

afterEach(() => {
  platform.IS_PLATFORM_IOS = false;
});

// Removed runs move the position on too: the removed thumb stands at 1, the added one at 3, "b" at
// 5.
it.each([
  ['abc', 'abXc', ['=ab@0', '+X@2', '=c@3']],
  ['abc', 'ac', ['=a@0', '-b@1', '=c@2']],
  ['a two b', 'a X b', ['=a @0', '-two@2', '+X@5', '= b@6']],
  ['a', 'a👍', ['=a@0', '+👍@1']],
  ['a👍b', 'a👎b', ['=a@0', '-👍@1', '+👎@3', '=b@5']],
  ['a cat b', 'X cat Y', ['-a@0', '+X@1', '= cat @2', '-b@7', '+Y@8']],
  ['', 'a', ['+a@0']],
  ['a', 'a', ['=a@0']],
])('tells how "%s" became "%s"', (before, after, expected) => {
  expect(runs(before, after)).toEqual(expected);
});

it('lists where something changed', () => {
  expect(buildPositionsFromDiff('abc', 'abXc').changePositions).toEqual([2]);
});

it('puts a repeated letter at the cursor on iOS only', () => {
  const selection = { start: 1, end: 1 };
  // The common start covers both old letters, so the new one is found at 2 although the cursor is
  // at 1.
  expect(runs('aa', 'aaa', selection)).toContain('+a@2');
  platform.IS_PLATFORM_IOS = true;
  expect(runs('aa', 'aaa', selection)).toContain('+a@1');
});

it('stays quick when a long text is replaced by another', () => {
  const text = (length: number, seed: number) =>
    Array.from({ length }, (_, at) => String.fromCharCode(97 + ((at * at * seed + at) % 26))).join('');
  const replace = (length: number) =>
    buildPositionsFromDiff(`same ${text(length, 3)} end`, `same ${text(length, 7)} end`);
  expect(growth(replace, 20_000)).toBeLessThan(24);
  // However coarse the comparison, kept and added runs must join to the new text.
  const { diff } = replace(20_000);
  expect(
    diff
      .filter((run) => !run.removed)
      .map((run) => run.value)
      .join(''),
  ).toBe(`same ${text(20_000, 7)} end`);
});
