import { NavigationContext } from '@react-navigation/native';
import { renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { ClassId } from '@/base/enums';
import { NEEDS_BENEFIT } from '@/domain/economy/benefitSlice';
import { isrlUtils } from '@/models/isrl';
import { createItemIsrl } from '@/models/itemIsrl';
import type { AppState } from '@/runtime/store/state';
import { useCardRules } from './useCardRules';
import type { CaseFacts } from './useCaseFacts';

const itemIsrl = createItemIsrl(ClassId.ITEM, 'one');
const isrl = createItemIsrl(ClassId.ITEM, 'order');
const navigation = { isFocused: () => true, addListener: () => () => {} };

const NOTHING = { isSolved: false, isQuestionGone: false, needsBenefit: true };

test.each([
  ['ANSWER', 'the question was answered on another device', { isSolved: true }, true],
  ['ANSWER', 'the question is gone', { isQuestionGone: true }, true],
  ['ANSWER', 'the benefit was told on another device', { needsBenefit: false }, false],
  ['BENEFIT', 'the benefit was told on another device', { needsBenefit: false }, true],
  ['CHAT', 'the question is gone', { isQuestionGone: true }, false],
])('the card %s, once %s', (card, _when, change, isLeft) => {
  const order = { order: { isrl } };
  let state = {} as AppState;
  const store = { getState: () => state, subscribe: () => () => {}, dispatch: vi.fn() } as never;
  const router = { history: [card], resetHistory: vi.fn(), switchToDefault: vi.fn(), switchTo: vi.fn() };
  const { rerender } = renderHook(
    ({ isSolved, isQuestionGone, needsBenefit }) => {
      state = {
        ORDER: { contextIsrlToOrderAndPricing: { [isrlUtils.toString(itemIsrl)]: order } },
        BENEFIT: { [isrlUtils.toString(isrl)]: needsBenefit ? NEEDS_BENEFIT : { benefited: true } },
      } as never;
      const host = { router: { current: router as never }, isFinishing: false, onCmeShown() {} };
      return useCardRules({ itemIsrl }, { ...host, facts: { isSolved } as CaseFacts, isQuestionGone });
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
  expect(router.resetHistory).not.toHaveBeenCalled();
  rerender({ ...NOTHING, ...change });
  expect(router.resetHistory).toHaveBeenCalledTimes(isLeft ? 1 : 0);
});
