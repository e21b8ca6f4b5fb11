import type { ReactNode } from 'react';
import type { TextClass } from './textClasses';

/** Browsers put a component inside a text on the text's line by themselves. */
export const InlineImpactValueRenderWrapper = ({ children }: { type?: TextClass; children: ReactNode }) =>
  children;
