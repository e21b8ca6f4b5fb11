/*
 * Checks that `restOn` can focus a plain div and clears a caret placed in it.
 */
import { restOn } from './moveKeyboard.web';

test('the caret does not stay with a box on which the focus rests', () => {
  const box = document.body.appendChild(document.createElement('div'));
  getSelection()?.collapse(box, 0);
  restOn(box);
  expect([document.activeElement, getSelection()?.rangeCount]).toEqual([box, 0]);
});
