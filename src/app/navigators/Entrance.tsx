import type { ReactNode } from 'react';

/** The system's own stacks move their screens themselves. */
export const Entrance = ({ children }: { children: ReactNode; isStill?: boolean }) => children;
