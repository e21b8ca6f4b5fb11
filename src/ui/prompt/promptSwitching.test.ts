/*
 * Runs the switching logic without React, against a fake host whose cards take 300 ms to slide.
 * The host keeps the last drawn state, the set of cards in view and a log of callbacks. Tests
 * start switches, let the fake timers run out, then compare the history with what is visible,
 * since overlapping switches must still end with one card.
 */
import type { CardViewHandle } from '@/ui/card/cardProps';
import { createPromptSwitching, NO_PROMPTS } from './promptSwitching';
import type { PromptDeclaration } from './promptTypes';

const SLIDE = 300;

/** Cards that take their time, and a log of all that the router calls. */
const setUp = (declared: Record<string, Partial<PromptDeclaration>> = {}, defaultPrompt?: string) => {
  const log: string[] = [];
  const inView = new Set<string>();
  let state = NO_PROMPTS;
  const note = (text: string) => () => void log.push(text);
  // The change and the callback both come only after the slide, so a leaving card counts as in
  // view until then.
  const slide = (change: () => void) => (done?: () => void) =>
    setTimeout(() => {
      change();
      done?.();
    }, SLIDE);

  const { handle } = createPromptSwitching({
    declarationOf: (name) => ({
      name,
      onWillShow: note(`${name} will show`),
      onDidShow: note(`${name} shown`),
      onWillHide: note(`${name} will hide`),
      onDidHide: note(`${name} hidden`),
      ...declared[name],
    }),
    cardOf: (name) =>
      ({
        show: slide(() => inView.add(name)),
        hide: slide(() => inView.delete(name)),
        // A card still sliding in reports itself hidden here, which makes the switching rely on
        // its own note that the card is coming.
        isCompletelyHidden: () => !inView.has(name),
      }) as unknown as CardViewHandle,
    settings: () => ({ defaultPrompt, shouldShowOnMount: true }),
    draw: (next) => {
      state = next;
    },
  });
  // Lets each switch finish before the next and then empties the log, so a test sees only its own
  // calls.
  const visit = (...prompts: string[]) => {
    for (const prompt of prompts) {
      handle.switchTo({ prompt });
      vi.runAllTimers();
    }
    log.length = 0;
  };
  // Counts only cards that the history still holds, because the router draws no others.
  const settled = () => {
    vi.runAllTimers();
    return { history: state.history, shown: [...inView].filter((name) => state.history.includes(name)) };
  };
  return { router: handle, log, note, visit, settled, overrides: () => state.overrides };
};

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

test('one card has left before the next one comes', () => {
  const { router, log, note, visit, settled } = setUp();
  visit('A');
  router.switchTo({ prompt: 'B', onWillShow: note('asked'), onDidShow: note('done') });
  expect(settled()).toEqual({ history: ['A', 'B'], shown: ['B'] });
  expect(log).toEqual(['A will hide', 'A hidden', 'asked', 'B will show', 'B shown', 'done']);
});

// With no earlier prompt the default D becomes the whole history, unless that is turned off. The
// last row changes nothing, because A asks to go back while B is current.
test.each([
  [['A', 'B'], {}, ['A']],
  [['A', 'B', 'A'], {}, ['A', 'B']],
  [['A'], {}, ['D']],
  [['A'], { useDefaultIfNone: false }, []],
  [['A', 'B'], { from: 'B' }, ['A']],
  [['A', 'B'], { from: 'A' }, ['A', 'B']],
])('going back from %j with %j leaves %j', (visited, options, history) => {
  const { router, visit, settled } = setUp({}, 'D');
  visit(...visited);
  router.switchToPrev(options);
  expect(settled()).toEqual({ history, shown: history.slice(-1) });
});

test('a prompt that refuses, or is in view already, changes nothing; a hidden one comes back', () => {
  const { router, log, note, visit, settled } = setUp({ B: { shouldShow: () => false } });
  visit('A');
  router.switchTo({ prompt: 'B', onWillShow: note('asked') });
  router.switchTo({ prompt: 'A', onDidShow: note('done') });
  // The log stays empty: a refused prompt does not even make the current card leave, and a card
  // already in view does not report being shown again.
  expect([settled(), log]).toEqual([{ history: ['A'], shown: ['A'] }, []]);
  router.hide();
  expect(settled().shown).toEqual([]);
  router.switchTo({ prompt: 'A' });
  expect(settled()).toEqual({ history: ['A'], shown: ['A'] });
});

// A slides out until 300 ms, the gap lasts until 400, then B slides in. So 0 and 50 fall into the
// leaving, 350 into the gap, 402 and 500 into the coming.
test.each([0, 50, 350, 402, 500])(
  'of two switches %i ms apart the later one alone is left in view',
  (apart) => {
    for (const last of ['A', 'B', 'C']) {
      const { router, visit, settled } = setUp();
      visit('A');
      router.switchTo({ prompt: 'B' });
      vi.advanceTimersByTime(apart);
      router.switchTo({ prompt: last });
      const { history, shown } = settled();
      expect([router.curPrompt, history.at(-1), shown]).toEqual([last, last, [last]]);
      // Asking for B twice must not put it into the history twice in a row.
      expect(history.at(-2)).not.toBe(last);
    }
  },
);

test.each(['A', 'B'])('a fresh history holds only %s, and shows it', (prompt) => {
  const { router, visit, settled } = setUp();
  visit('C', 'A');
  // A is still the current prompt but no longer in the history, so asking for it has to run a full
  // switch.
  router.resetHistory();
  router.switchTo({ prompt });
  expect(settled()).toEqual({ history: [prompt], shown: [prompt] });
});

test('overrides stay with their prompt until others replace them', () => {
  const { router, visit, overrides } = setUp();
  router.switchTo({ prompt: 'A', propOverrides: { amount: 1, title: 'x' } });
  visit('B', 'A', 'B');
  // Switches that bring no overrides leave the stored ones alone.
  expect(overrides().A).toEqual({ amount: 1, title: 'x' });
  router.switchToPrev({ propOverrides: { amount: 2 } });
  // The new object replaces the old one whole; the title is gone, not merged in.
  expect(overrides().A).toEqual({ amount: 2 });
});
