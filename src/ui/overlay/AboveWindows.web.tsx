import type { ReactNode } from 'react';

/** What lies above the app's screens lies above its dialogs, too. */
export const AboveWindows = ({ children }: { children: ReactNode }) => children;
