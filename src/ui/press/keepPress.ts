import type { SyntheticEvent } from 'react';

const keep = (event: SyntheticEvent) => event.stopPropagation();

/** For bare elements of the browser: keeps their presses from the row or message around them. */
export const keepPress = {
  onMouseDown: keep,
  onMouseUp: keep,
  onTouchStart: keep,
  onTouchMove: keep,
  onTouchEnd: keep,
  onTouchCancel: keep,
};
