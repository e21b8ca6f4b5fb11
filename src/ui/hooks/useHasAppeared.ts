import { useDeferredValue } from 'react';

/** False in the frame in which a row appears, which isn't held up by what nobody meets before pointing at it, or by keyboard. */
export const useHasAppeared = () => useDeferredValue(true, false);
