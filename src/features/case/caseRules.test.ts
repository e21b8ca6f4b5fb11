/*
 * Checks the pure rules of a case as tables: which card it falls back to, whether it opens as the
 * workspace, and at which question a solver goes on. The first two tables spread a few facts over
 * one shared newcomer, so a row states just what differs from that.
 */
import { _getDefaultPrompt, _getInitialQuestionIdx, showsWorkspace } from './caseRules';

/**
 * A solver of a training case who has not begun. Changing a value here changes the meaning of the
 * rows below that do not set it themselves.
 */
const newcomer = {
  step: 'GET_STARTED',
  itemType: 'TRAINING_CASE',
  isViewerOrHigher: false,
  mayViewComments: true,
  awaitsBenefit: false,
  isSolverFromPack: false,
  isDraft: false,
  isOpenedForEditing: false,
} as const;
const solved = { step: 'SOLVE_COMPLETED' } as const;
const community = { itemType: 'INSIGHT_CASE' } as const;
const bereft = { step: 'QUESTION_ANSWER', isQuestionGone: true } as const;
const viewer = { isViewerOrHigher: true };

test.each([
  [{}, 'ANSWER'],
  [solved, 'NEXT'],
  [{ ...solved, ...community }, 'CHAT'],
  [viewer, 'CHAT'],
  [{ ...viewer, mayViewComments: false }, 'NEXT'],
  [{ ...viewer, awaitsBenefit: true }, 'BENEFIT'],
  [{ isSolverFromPack: true }, 'PACK'],
  [{ isSolverFromPack: true, step: 'QUESTION_ANSWER' } as const, 'ANSWER'],
  [{ isSolverFromPack: true, ...solved }, 'PACK'],
  // Not the chat, in which they would hear nobody yet.
  [{ ...bereft, ...community }, 'NEXT'],
  [{ ...bereft, isSolverFromPack: true }, 'PACK'],
])('the card for %j is %s', (facts, prompt) => {
  expect(_getDefaultPrompt({ ...newcomer, ...facts })).toBe(prompt);
});

// A solved training case stays on its page even for a viewer. Only a draft or an opening for
// editing moves it to the workspace.
test.each([
  [community, false],
  [{ ...community, ...solved }, true],
  [{ ...community, ...viewer }, true],
  [{ ...solved, ...viewer }, false],
  [{ ...viewer, isDraft: true }, true],
  [{ ...viewer, isOpenedForEditing: true }, true],
])('%j opens the workspace: %s', (facts, expected) => {
  expect(showsWorkspace({ ...newcomer, ...facts })).toBe(expected);
});

// The expected number is a position, not an id. In the first row ids 1 and 2 are handed in and 3
// has no answer, so the result is 2. In the second all are handed in, the search gives -1, and the
// rule raises that to 0.
test.each([
  [{ 1: 'F', 2: 'C', 4: 'F' }, 2],
  [{ 1: 'F', 2: 'F', 3: 'F', 4: 'F' }, 0],
  // Question 0 is one that solvers are not shown.
  [{ 0: 'IP', 1: 'F', 2: 'IP' }, 1],
])('with the answers %j a solver goes on at question %i', (statuses, index) => {
  const answers = Object.entries(statuses).map(([id, status]) => ({
    questionId: Number(id),
    status: status as 'F',
  }));
  expect(
    _getInitialQuestionIdx(
      [1, 2, 3, 4].map((id) => ({ id })),
      answers,
    ),
  ).toBe(index);
});
