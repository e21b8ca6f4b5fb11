import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect } from 'react';
import { isInSight } from '@/navigation/sight';
import { nextByArrow } from '@/ui/press/arrowKeys';
import { LayerLevel, type LayerOptions } from './layers';
import { useSyncedRef } from './refs';

interface Layer {
  level: LayerLevel;
  container?: HTMLElement;
  isTypingAid?: boolean;
  /** Where the focus was when the layer opened, and where it was before the layers below it, the latest first. */
  openers: readonly HTMLElement[];
  /** In ms since the page began. Who was typing when the layer came still types on, and means the field. */
  deafUntil: number;
  isScreenInSight(): boolean;
  hasWayOut(): boolean;
  onEscape(): boolean;
}

/** The topmost last. */
const layers: Layer[] = [];

/** What lies on a screen that another one covers leaves the keys to that one. */
const isDisplayed = ({ container, isScreenInSight }: Layer) =>
  container ? (container.checkVisibility?.() ?? true) : isScreenInSight();

const topmost = (isWanted: (layer: Layer) => boolean) =>
  layers.findLast((layer) => isWanted(layer) && isDisplayed(layer));

/** What the browser's back button has to leave, or to answer, before it leads on. */
const findOpenLayer = () => {
  const top = topmost(({ isTypingAid }) => !isTypingAid);
  return top && (top.hasWayOut() || top.level === LayerLevel.ALERT) ? top : undefined;
};

export const isLayerOpen = () => findOpenLayer() !== undefined;

/**
 * For the browser's back button: it must neither leave a menu standing over another screen, nor pass by what a dialog
 * does as it closes. Gives whether there was something to leave, or to answer first.
 */
export const leaveTopLayer = () => findOpenLayer()?.onEscape() ?? false;

const listeners = new Set<() => void>();

/** Calls after each opening and closing. Gives how to stop that. */
export const onLayerChange = (listener: () => void) => {
  listeners.add(listener);
  return () => void listeners.delete(listener);
};

const FOCUSABLE = 'a[href],button,input,select,textarea,[tabindex]';

const MENU = '[role="menu"]';

const stopsOf = (container: Element) =>
  Array.from(container.querySelectorAll<HTMLElement>(FOCUSABLE)).filter(
    (element) => element.tabIndex >= 0 && !element.matches(':disabled,[aria-disabled="true"]'),
  );

const keepTabInside = (event: KeyboardEvent, container: HTMLElement) => {
  const stops = stopsOf(container);
  const [first, last] = [stops[0], stops.at(-1)];
  const leaves = event.shiftKey
    ? document.activeElement === first || document.activeElement === container
    : document.activeElement === last;
  if (first && last && !leaves) return;
  event.preventDefault();
  (event.shiftKey ? last : first)?.focus();
};

const stepInMenu = (event: KeyboardEvent, menu: Element) => {
  const entries = stopsOf(menu);
  // Before the first step the focus is on the menu itself.
  const isOnEntry = entries.some((entry) => entry === document.activeElement);
  const start = event.key === 'ArrowUp' ? entries[0] : entries.at(-1);
  const next = nextByArrow(entries, (isOnEntry && document.activeElement) || start, event.key);
  if (!next) return;
  event.preventDefault();
  next.focus();
};

const TYPING_PAUSE = 500;

/** In ms. A blank presses the button that has the focus, and words come more slowly than letters. */
const WORD_PAUSE = 3000;

/** In ms, since the last key, until which one still belongs to the text. A letter always does, unless it is a shortcut. */
const pauseBefore = ({ key, ctrlKey, metaKey }: KeyboardEvent) => {
  if (key === ' ') return WORD_PAUSE;
  return key.length === 1 && !ctrlKey && !metaKey ? Number.POSITIVE_INFINITY : 0;
};

const isTypedIntoNothing = (event: KeyboardEvent) => {
  const layer = topmost(({ container }) => Boolean(container));
  const now = performance.now();
  if (!layer?.deafUntil || now >= layer.deafUntil + pauseBefore(event)) return false;
  if (event.key !== ' ') layer.deafUntil = now + TYPING_PAUSE;
  return true;
};

/** By the mouse or a finger, since the last key. */
let pressed: Node | undefined;
const onMouseDown = ({ target }: MouseEvent) => {
  pressed = target instanceof Node ? target : undefined;
};

const onKeyDown = (event: KeyboardEvent) => {
  pressed = undefined;
  if (isTypedIntoNothing(event)) {
    event.preventDefault();
    event.stopPropagation();
    return;
  }
  if (event.isComposing) return;
  if (event.key === 'Escape' && topmost(() => true)?.onEscape()) {
    event.preventDefault();
    event.stopPropagation();
  }
  const container = topmost((layer) => Boolean(layer.container))?.container;
  if (container && event.key === 'Tab') keepTabInside(event, container);
  const menu = container?.matches(MENU) ? container : container?.querySelector(MENU);
  if (menu) stepInMenu(event, menu);
};

export const isField = (element: Element | null) =>
  Boolean(element?.matches('input,textarea,[contenteditable="true"]'));

const answersIn = (container: HTMLElement) =>
  container.matches('[role="alertdialog"]') ? [...container.querySelectorAll('button')] : [];

/** A question that comes by itself while somebody types would be answered unread. */
const interruptsTyping = (container: HTMLElement) =>
  isField(document.activeElement) && answersIn(container).length > 1;

/**
 * An alert is answered at once, by Enter too; other dialogs are read first. One that interrupts offers its main button,
 * the last one, which goes on with what was being done.
 */
const enter = (container: HTMLElement, interrupts = false) => {
  const answer = answersIn(container).at(interrupts ? -1 : 0);
  (answer ?? container).focus({ preventScroll: true });
};

const onFocusIn = ({ target }: FocusEvent) => {
  const top = topmost((layer) => Boolean(layer.container));
  const container = top?.container;
  if (!container || !(target instanceof Element) || container.contains(target)) return;
  // What can be pressed is not covered: a card leaves the header and the other pane free.
  if (pressed && target.contains(pressed)) return;
  // Dialogs of libraries look after themselves.
  const dialog = target.closest<HTMLElement>('[aria-modal="true"]');
  if (dialog && !layers.some((layer) => layer.container === dialog)) return;
  // A control that is given the focus while a menu still fades gets it when that is gone.
  if (target instanceof HTMLElement && target.tabIndex >= 0) top.openers = [target, ...top.openers];
  enter(container);
};

const open = (layer: Layer) => {
  if (layers.length === 0) {
    document.addEventListener('keydown', onKeyDown, true);
    document.addEventListener('focusin', onFocusIn);
    document.addEventListener('mousedown', onMouseDown, true);
  }
  const above = layers.findIndex(({ level }) => level > layer.level);
  layers.splice(above < 0 ? layers.length : above, 0, layer);
  for (const listener of listeners) listener();
};

const close = (layer: Layer) => {
  layers.splice(layers.indexOf(layer), 1);
  for (const listener of listeners) listener();
  if (layers.length > 0) return;
  document.removeEventListener('keydown', onKeyDown, true);
  document.removeEventListener('focusin', onFocusIn);
  document.removeEventListener('mousedown', onMouseDown, true);
};

/** Where the focus may go back to from what opens now, the best place first. */
export const findOpeners = () => {
  const focused = document.activeElement;
  const earlier = topmost((layer) => Boolean(layer.container))?.openers ?? [];
  return focused instanceof HTMLElement && focused !== document.body ? [focused, ...earlier] : earlier;
};

const takesFocus = (element: HTMLElement) => {
  element.focus({ preventScroll: true });
  return document.activeElement === element;
};

/** The views around an element that can hold the focus, the nearest first. */
const surroundingsOf = (element?: HTMLElement): HTMLElement[] => {
  const around = element?.parentElement?.closest<HTMLElement>('[tabindex]');
  return around ? [around, ...surroundingsOf(around)] : [];
};

const takeFocus = (container: HTMLElement, layer: Layer) => {
  // For a menu that removes the row which opened it.
  const surroundings = surroundingsOf(layer.openers[0]);
  if (!container.contains(document.activeElement)) enter(container, layer.deafUntil > 0);
  return () => {
    const now = document.activeElement;
    const wasInside = !now || now === document.body || container.contains(now);
    // A menu is gone by the time that the dialog closes which it opened.
    const isAnyLeft = layer.openers.some(({ isConnected }) => isConnected);
    if (wasInside) (isAnyLeft ? layer.openers : surroundings).find(takesFocus);
  };
};

/** For screen readers. Phones do it by themselves for a modal view, and browsers only for some of the readers. */
const hideWhatLiesBehind = (container: HTMLElement) => {
  const beside = container.matches('[aria-modal="true"]')
    ? [...(container.parentElement?.children ?? [])]
    : [];
  const behind = beside
    .slice(0, beside.indexOf(container))
    .filter((element) => !element.hasAttribute('aria-hidden'));
  for (const element of behind) element.setAttribute('aria-hidden', 'true');
  return () => {
    for (const element of behind) element.removeAttribute('aria-hidden');
  };
};

export const useLayer = ({
  isActive = true,
  level = LayerLevel.SCREEN,
  container,
  isTypingAid,
  onEscape,
}: LayerOptions) => {
  const latest = useSyncedRef({ onEscape, screen: useContext(NavigationContext) });
  useEffect(() => {
    if (!isActive) return;
    const element = (container?.current ?? undefined) as HTMLElement | undefined;
    const openers = findOpeners();
    const layer: Layer = {
      level,
      container: element,
      isTypingAid,
      openers,
      deafUntil: element && interruptsTyping(element) ? performance.now() + TYPING_PAUSE : 0,
      isScreenInSight: () => !latest.current.screen || isInSight(latest.current.screen),
      hasWayOut: () => latest.current.onEscape !== undefined,
      onEscape: () => {
        latest.current.onEscape?.();
        return latest.current.onEscape !== undefined || level !== LayerLevel.SCREEN;
      },
    };
    open(layer);
    const isOnTop = topmost(({ container: other }) => Boolean(other)) === layer;
    const giveBackFocus = element && isOnTop ? takeFocus(element, layer) : undefined;
    const showAgain = element && hideWhatLiesBehind(element);
    return () => {
      close(layer);
      showAgain?.();
      giveBackFocus?.();
    };
  }, [isActive, level, container, isTypingAid, latest]);
};
