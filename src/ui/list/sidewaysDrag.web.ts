import type { GestureResponderEvent, ViewStyle } from 'react-native';

/** The browser goes on scrolling the list, and leaves sideways drags to the row. */
export const pansUpAndDown = { touchAction: 'pan-y pinch-zoom' } as ViewStyle;

/** Whether a sideways drag that begins here selects text with the mouse, or scrolls something inside the row. */
export const isMeantForContent = ({ nativeEvent, target, currentTarget }: GestureResponderEvent) => {
  const isByMouse = String((nativeEvent as { type?: string }).type).startsWith('mouse');
  const row: unknown = currentTarget;
  for (let at = target as unknown as Element | null; at && at !== row; at = at.parentElement) {
    const { userSelect, overflowX } = getComputedStyle(at);
    if (at.matches('input,textarea')) return true;
    if (isByMouse ? userSelect === 'text' : overflowX === 'auto' && at.scrollWidth > at.clientWidth)
      return true;
  }
  return false;
};

export const dropSelection = () => window.getSelection()?.removeAllRanges();

/** A mouse that lets go after a drag clicks whatever it has dragged along. */
export const swallowClick = () => {
  const swallow = (event: Event) => event.stopPropagation();
  window.addEventListener('click', swallow, true);
  setTimeout(() => window.removeEventListener('click', swallow, true));
};
