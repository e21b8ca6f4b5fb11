/*
 * Runs useCardRules against a hand-made store, navigation and router, and checks which router
 * calls a change of facts brings about. The helper renders the hook with one card on show, and
 * each test then changes facts by rendering again. The router's methods are mocks that move no
 * card, so a test that needs another card on show sets the history itself.
 */
import { NavigationContext } from '@react-navigation/native';
import { act, renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { ClassId, ITEM_ENTER_METHOD } from '@/base/enums';
import { NEEDS_BENEFIT } from '@/domain/economy/benefitSlice';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { createItemIsrl } from '@/models/itemIsrl';
import { SolveStep } from '@/models/solveStep';
import { CVN_NOTIFICATION_PROVIDER_REF } from '@/runtime/push/handle';
import type { AppState } from '@/runtime/store/state';
import { CardPosition } from '@/ui/card/position';
import type { CaseProps } from './caseRoute';
import { useCardRules } from './useCardRules';
import type { CaseFacts } from './useCaseFacts';

const itemIsrl = createItemIsrl(ClassId.ITEM, 'one');
const isrl = createItemIsrl(ClassId.ITEM, 'order');
const navigation = { getState: () => ({}), isFocused: () => true, addListener: () => () => {} };

/**
 * The benefit is still awaited at the start. Were it false, the rule for a benefit already told
 * would run on the first render, and the tests could not tell it from a change.
 */
const NOTHING = { isSolved: false, isQuestionGone: false, needsBenefit: true };

const open = (card: string, facts: Partial<CaseFacts> = {}, route: Partial<CaseProps> = {}) => {
  const order = { order: { isrl } };
  let state = {} as AppState;
  // Subscribing does nothing, so a new state is noticed only when the hook renders again, at which
  // point its selectors call getState.
  const store = { getState: () => state, subscribe: () => () => {}, dispatch: vi.fn() } as never;
  const router = {
    history: [card],
    // Read from the history each time, so replacing the history also changes the current card.
    get curPrompt() {
      return this.history.at(-1);
    },
    resetHistory: vi.fn(),
    switchToDefault: vi.fn(),
    switchTo: vi.fn(),
  };
  const { rerender, result } = renderHook(
    ({ isSolved, isQuestionGone, needsBenefit }) => {
      // The state is built before the hook is called, because its selectors read the store during
      // this same render.
      state = {
        ORDER: { contextIsrlToOrderAndPricing: { [isrlUtils.toString(itemIsrl)]: order } },
        BENEFIT: { [isrlUtils.toString(isrl)]: needsBenefit ? NEEDS_BENEFIT : { benefited: true } },
      } as never;
      const host = { router: { current: router as never }, isFinishing: false, onCmeShown() {} };
      return useCardRules(
        { itemIsrl, ...route },
        { ...host, facts: { ...facts, isSolved } as CaseFacts, isQuestionGone },
      );
    },
    {
      initialProps: NOTHING,
      wrapper: ({ children }) => (
        <Provider store={store}>
          <NavigationContext value={navigation as never}>{children}</NavigationContext>
        </Provider>
      ),
    },
  );
  // A change is laid over the starting facts, not over the previous ones, so whatever it leaves
  // out returns to its start.
  return { router, result, become: (change: Partial<typeof NOTHING>) => rerender({ ...NOTHING, ...change }) };
};

// The last column tells whether the card is left. In the third row the rule for the benefit does
// run, but finds ANSWER on top instead of BENEFIT and leaves the history alone.
test.each([
  ['ANSWER', 'the question was answered on another device', { isSolved: true }, true],
  ['ANSWER', 'the question is gone', { isQuestionGone: true }, true],
  ['ANSWER', 'the benefit was told on another device', { needsBenefit: false }, false],
  ['BENEFIT', 'the benefit was told on another device', { needsBenefit: false }, true],
  ['CHAT', 'the question is gone', { isQuestionGone: true }, false],
])('the card %s, once %s', (card, _when, change, isLeft) => {
  const { router, become } = open(card);
  // Opening a case switches to its default card without a reset, so a reset counted later stems
  // from the change.
  expect(router.resetHistory).not.toHaveBeenCalled();
  become(change);
  expect(router.resetHistory).toHaveBeenCalledTimes(isLeft ? 1 : 0);
});

test.each([
  ['NEXT', {}],
  ['PACK', { itemEnterMethod: ITEM_ENTER_METHOD.PACK }],
])(
  'whoever answers the only question is led to %s when it goes, and back when it is worded anew',
  (card, route) => {
    const { router, result, become } = open(
      'ANSWER',
      { step: SolveStep.QUESTION_ANSWER, isSolver: true },
      route,
    );
    // The step remains QUESTION_ANSWER, yet with the question gone it no longer counts as
    // answering. A solver who came from a pack then falls back to PACK, others to NEXT.
    become({ isQuestionGone: true });
    expect(result.current.defaultPrompt).toBe(card);
    router.history = [card];
    // The opening and the loss of the question have already called this mock. Clearing it lets the
    // last check count just the return to ANSWER.
    router.switchToDefault.mockClear();
    // To read the findings.
    result.current.onPositionChange(CardPosition.Bottom);
    // The card on show is the default and the case is unsolved, so pulling it down counts as
    // reading and brings up no other card.
    expect(router.switchTo).not.toHaveBeenCalled();
    become({ isQuestionGone: false });
    expect(result.current.defaultPrompt).toBe('ANSWER');
    expect(router.switchToDefault).toHaveBeenCalledOnce();
  },
);

// The set stands in for the provider's blocklist and holds the isrl objects themselves, so the
// comparison shows that the entry is this case's.
test('messages about the case are announced unless its chat shows them', () => {
  const silent = new Set();
  CVN_NOTIFICATION_PROVIDER_REF.current = {
    addToBlocklist: (item: { itemIsrl: ISRL }) => silent.add(item.itemIsrl),
    removeFromBlocklist: (item: { itemIsrl: ISRL }) => silent.delete(item.itemIsrl),
  } as never;
  const { result } = open('CHAT');
  // Having CHAT in the router's history silences nothing. The hook learns which card is on show
  // from this callback, and until the first call it knows of none.
  act(() => result.current.onPromptChange('CHAT'));
  expect([...silent]).toEqual([itemIsrl]);
  act(() => result.current.onPromptChange('NEXT'));
  expect([...silent]).toEqual([]);
});
