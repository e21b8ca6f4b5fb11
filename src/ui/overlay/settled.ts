import { createContext, useContext } from 'react';

export const SettledContext = createContext(false);

/** Whether the overlay view around a component has come into sight: before that nothing in it takes the focus. */
export const useIsSettled = () => useContext(SettledContext);
