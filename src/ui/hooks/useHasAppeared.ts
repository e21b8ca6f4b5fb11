import { useDeferredValue } from 'react';

/** False in the frame in which a row appears: what only mouse, keyboard and screen readers meet doesn't hold it up. */
export const useHasAppeared = () => useDeferredValue(true, false);
