import type { ReactNode } from 'react';

export interface EntranceProps {
  children: ReactNode;
  /** It comes without a movement. */
  isStill?: boolean;
}

/** The system's own stacks move their screens themselves. */
export const Entrance = ({ children }: EntranceProps) => children;
