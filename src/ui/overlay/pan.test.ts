/*
 * Checks the arithmetic of a drag and the decision at its release, without any rendering. The
 * helper chains the three functions: the gesture gives a progress, the progress and speed decide
 * on hiding, and then the trigger is named.
 */
import { calcPanAnimValue, getTriggerFromPanGesture, type PanGesture, shouldPanHideView } from './pan';
import { SuperimposedViewAnimation, SuperimposedViewHideTrigger as Trigger } from './vocabulary';

const surroundings = {
  viewSize: { width: 200, height: 60 },
  offset: { top: 700, left: 24 },
  windowSize: { width: 390, height: 800 },
};

const release = (
  movement: Partial<PanGesture>,
  hiding: { hideTrigger: number; animation?: SuperimposedViewAnimation },
) => {
  // The touch position matters when a view is pulled against its way out, as it sets the
  // stiffness.
  const gesture = { dx: 0, dy: 0, vx: 0, vy: 0, moveX: 100, moveY: 700, ...movement };
  const value = calcPanAnimValue({ gesture, ...hiding, ...surroundings });
  const hides = shouldPanHideView({
    gesture,
    newAnimatedValue: value,
    hideTriggerConfig: { velocityThreshold: 0.65 },
    ...hiding,
  });
  // False for a view that stays, otherwise the trigger, so one column of the table covers both.
  return { value, hides: hides && getTriggerFromPanGesture({ gesture, ...hiding }) };
};

const toast = { hideTrigger: Trigger.DEFAULT, animation: SuperimposedViewAnimation.SLIDE_BOTTOM };
const banner = { hideTrigger: Trigger.DEFAULT, animation: SuperimposedViewAnimation.SLIDE_TOP };
const swipedLeft = { hideTrigger: Trigger.VIEW_SWIPE_LEFT };

// The toast has 800 - 700 = 100 points to go, so 35 reach the limit of 0.65 exactly. The banner
// goes from 700 to -60, which is 760.
test.each([
  ['far enough down', { dy: 35 }, toast, 0.65, Trigger.VIEW_SWIPE_DOWN],
  ['not far enough', { dy: 34 }, toast, 0.66, false],
  ['a little, but fast', { dy: 5, vy: 0.65 }, toast, 0.95, Trigger.VIEW_SWIPE_DOWN],
  ['up, ending in a flick down', { dy: -5, vy: 0.65 }, toast, 1 + 5 / 900, false],
  ['up to the top edge', { dy: -300 }, banner, 1 - 300 / 760, Trigger.VIEW_SWIPE_UP],
  ['down from the top edge: stiffer', { dy: 140, moveY: 700 }, banner, 1.1, false],
  ['left out of view', { dx: -224 }, swipedLeft, 0, Trigger.VIEW_SWIPE_LEFT],
  ['right, against its edge', { dx: 20, vx: 2 }, swipedLeft, 1.1, false],
])('a view dragged %s', (_name, movement, hiding, value, hides) => {
  const result = release(movement, hiding);
  expect(result.value).toBeCloseTo(value);
  expect(result.hides).toBe(hides);
});
