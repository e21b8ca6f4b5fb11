import { useEffect, useState } from 'react';
import { catchLostFocus } from './useFocusNet';
import { findOpeners } from './useLayer.web';

export const useFocusReturn = () => {
  // Found before a field of the new screen takes the focus. Held weakly, or each case that is replaced by the
  // next would stay in memory.
  const [openers] = useState(() => findOpeners().map((opener) => new WeakRef(opener)));
  useEffect(
    () => () => {
      setTimeout(() => {
        for (const opener of openers) catchLostFocus(opener.deref());
      });
    },
    [openers],
  );
};
