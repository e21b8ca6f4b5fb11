import { hasTwoPanes } from '@/base/device/panes';
import { isField } from '@/ui/hooks/useLayer.web';
import type { OpenerPlace } from './openerPlace';

/** Where the control stands that has just been pressed. In a wide window, the bottom may be far away from it. */
export const findOpenerPlace = (): OpenerPlace | undefined => {
  const pressed = document.activeElement;
  if (!hasTwoPanes() || !pressed || pressed === document.body || isField(pressed)) return undefined;
  return pressed.getBoundingClientRect();
};
