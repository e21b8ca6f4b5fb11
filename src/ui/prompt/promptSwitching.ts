/*
 * Moves a router from one card to another and keeps the history, the current prompt and the
 * overrides, which the host draws after each change. A switch hides the card in view, changes the
 * history, waits for the gap, makes the target current and then shows it. Each of these steps may
 * come late, so the switch under way and the card that is coming are marked by object identity,
 * and a late callback whose mark was replaced does nothing.
 */
import type { CardViewHandle } from '@/ui/card/cardProps';
import type { PromptDeclaration, PromptRouterHandle, PropOverrides, SwitchOptions } from './promptTypes';

/** Between one card's leaving and the next one's coming, in ms. */
const SWITCH_GAP = 100;

interface PromptState {
  history: readonly string[];
  current?: string;
  overrides: Readonly<Record<string, PropOverrides | undefined>>;
}

export const NO_PROMPTS: PromptState = { history: [], overrides: {} };

interface PromptHost {
  declarationOf(name: string): PromptDeclaration | undefined;
  cardOf(name: string): CardViewHandle | undefined;
  settings(): { defaultPrompt?: string | null; shouldShowOnMount: boolean };
  draw(state: PromptState): void;
}

/** The steps from one card to the next. Where switches overlap, the newest one takes over. */
export const createPromptSwitching = (host: PromptHost) => {
  let state = NO_PROMPTS;
  /** The switch under way. */
  let pending: { target?: string; timer?: ReturnType<typeof setTimeout> } | undefined;
  /** A card that was asked to show has no height for a while, and is not hidden for all that. */
  let coming: object | undefined;

  // The local state changes before the host draws, so the next step and the handle's getters read
  // new values without waiting for a render.
  const set = (change: Partial<PromptState>) => {
    state = { ...state, ...change };
    host.draw(state);
  };
  const declarationOf = (name?: string) => (name ? host.declarationOf(name) : undefined);
  const isRefused = (name?: string) => declarationOf(name)?.shouldShow?.() === false;
  // Undefined in the gap between cards, and also when a reset history no longer holds the current
  // prompt.
  const card = () =>
    state.current && state.history.includes(state.current) ? host.cardOf(state.current) : undefined;

  // Clearing the timer is not enough while a card is still hiding; its callback then finds another
  // pending switch, or none, and stops.
  const abandon = () => {
    clearTimeout(pending?.timer);
    pending = undefined;
  };

  const show = (callback?: () => void) => {
    const name = state.current;
    if (!declarationOf(name) || isRefused(name)) return;
    declarationOf(name)?.onWillShow?.();
    // A fresh object for each call: if a later show or hide replaces it, this call's completion
    // reports nothing.
    const wish = {};
    coming = card() && wish;
    card()?.show(() => {
      if (coming !== wish) return;
      coming = undefined;
      declarationOf(name)?.onDidShow?.();
      callback?.();
    });
  };

  // Without a card the callback never comes, so a switch goes through here only when a card is in
  // view.
  const hide = (callback?: () => void) => {
    const name = state.current;
    coming = undefined;
    declarationOf(name)?.onWillHide?.();
    card()?.hide(() => {
      declarationOf(name)?.onDidHide?.();
      callback?.();
    });
  };

  const switchPrompt = (target: string | undefined, history: string[], options: SwitchOptions = {}) => {
    if (isRefused(target)) return;
    const isInView = Boolean(card() && (coming || !card()?.isCompletelyHidden()));

    // The target is already current. If it was leaving for another prompt, that switch is dropped
    // and the card is shown again; if it is about to show, nothing more is needed. If it is simply
    // in view, nothing happens and onDidShow is not called.
    if (target && target === state.current && state.history.includes(target)) {
      const wasLeaving = Boolean(pending && pending.target !== target);
      if (pending && !wasLeaving) return;
      abandon();
      if (wasLeaving || !isInView) show(options.onDidShow);
      return;
    }

    abandon();
    // The identity of this object tells later steps whether their switch is still the newest.
    const run: NonNullable<typeof pending> = { target };
    pending = run;
    if (target && options.propOverrides) {
      set({ overrides: { ...state.overrides, [target]: options.propOverrides } });
    }

    const arrive = () => {
      set({ current: target });
      // The card's own option wins over the router's. When it says no, the prompt becomes current
      // but stays hidden until it is asked to show.
      const showsNow =
        declarationOf(target)?.cardOptions?.shouldShowOnMount ?? host.settings().shouldShowOnMount;
      if (!target || !showsNow) return abandon();
      // Even with no delay this waits for a later turn, so the host can draw the new state before
      // its card is looked up.
      run.timer = setTimeout(() => {
        abandon();
        show(options.onDidShow);
      });
    };
    const leave = () => {
      if (pending !== run) return;
      coming = undefined;
      // Only now, after the old card has left: going back from A, B to A drops B, which would
      // otherwise vanish in mid-slide.
      set({ history });
      options.onWillShow?.();
      // Asked again because onWillShow may itself have started another switch.
      if (pending !== run) return;
      set({ current: undefined });
      run.timer = setTimeout(arrive, SWITCH_GAP);
    };
    if (isInView) hide(leave);
    else leave();
  };

  const switchTo: PromptRouterHandle['switchTo'] = ({ prompt, ...options }) => {
    // Asked for twice before it has come, a prompt still stands in the history once.
    const isRepeated = pending?.target === prompt && state.history.at(-1) === prompt;
    const history = prompt && !isRepeated ? [...state.history, prompt] : [...state.history];
    switchPrompt(prompt || undefined, history, options);
  };

  const handle: PromptRouterHandle = {
    get curPrompt() {
      return state.current;
    },
    get prevPrompt() {
      return state.history.at(-2);
    },
    get history() {
      return state.history;
    },
    show,
    hide,
    switchTo,
    switchToDefault: (options) => switchTo({ ...options, prompt: host.settings().defaultPrompt }),
    switchToPrev: ({ useDefaultIfNone = true, from, ...options } = {}) => {
      // A late answer is ignored when another prompt is current or a switch is already under way.
      if (from && (pending || from !== state.current)) return;
      const previous = state.history.at(-2);
      // From A, B, A the target is B and the history becomes A, B: going back shortens it and adds
      // no entry.
      if (previous) return switchPrompt(previous, state.history.slice(0, -1), options);
      const fallback = (useDefaultIfNone && host.settings().defaultPrompt) || undefined;
      switchPrompt(fallback, fallback ? [fallback] : [], options);
    },
    // Leaves the current prompt as it is; no card is hidden or shown here.
    resetHistory: ({ defaultPromptHistory = [] } = {}) => set({ history: defaultPromptHistory }),

    moveToPosition: (move) => card()?.moveToPosition(move),
    animateToPreviousPosition: () => card()?.animateToPreviousPosition(),
    // With no current card the handle answers as for a hidden one: hidden, height 0, no notch, not
    // draggable.
    isCompletelyHidden: () => card()?.isCompletelyHidden() ?? true,
    getDesiredMaxHeight: () => card()?.getDesiredMaxHeight() ?? 0,
    hasNotch: () => card()?.hasNotch() ?? false,
    isDraggable: () => card()?.isDraggable() ?? false,
  };

  // Kept apart from the handle for the owner, which can cancel a waiting switch when it goes away.
  return { handle, abandon };
};
