import type { View } from 'react-native';
import { DEFAULT_TRANSITION_ANIMATION_DURATION } from '@/base/constants';
import { motionDuration } from './driver';

const running = new WeakMap<Element, Animation[]>();

/** What comes after the bar in the column that both stand in. */
const pageBelow = (bar: Element) => {
  let child: Element | null = bar;
  while (child && !child.nextElementSibling) child = child.parentElement;
  return child?.nextElementSibling;
};

/**
 * Lets a bar along an edge of its column change its height smoothly. To be called right before the change;
 * returns what is to be called once the change has been drawn.
 *
 * The layout changes once. Bar and page then start from where they were seen last and slide to their new
 * places, so that a long list is not laid out anew in every frame.
 */
export const glideBar = (view: View | null, edge: 'top' | 'bottom'): (() => void) => {
  const bar = view as unknown as HTMLElement | null;
  const innerEdge = () => bar?.getBoundingClientRect()[edge === 'top' ? 'bottom' : 'top'] ?? 0;
  const before = innerEdge();
  const duration = motionDuration(DEFAULT_TRANSITION_ANIMATION_DURATION);
  return () => {
    if (!bar?.animate || duration === 0) return;
    for (const animation of running.get(bar) ?? []) animation.cancel();
    const shift = before - innerEdge();
    if (Math.abs(shift) < 1) return;

    const page = edge === 'top' ? pageBelow(bar) : undefined;
    const slide = [{ transform: `translateY(${shift}px)` }, { transform: 'none' }];
    const animations = [bar, page].flatMap(
      (element) => element?.animate(slide, { duration, easing: 'ease-in-out' }) ?? [],
    );
    const isComing = edge === 'top' ? shift < 0 : shift > 0;
    if (isComing) {
      // Until the bar has arrived, the page keeps its size beneath it. Otherwise a gap would show.
      const overlap = { [page ? 'marginBottom' : 'marginTop']: `${-Math.abs(shift)}px` };
      animations.push((page ?? bar).animate([overlap, overlap], { duration }));
    }
    running.set(bar, animations);
  };
};
