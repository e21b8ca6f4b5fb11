import type { ReactNode } from 'react';
import { ScrollArea } from '@/ui/section/ScrollArea';

/** The text of a dialog. A long one scrolls, also by keyboard, so that the buttons stay in view. */
export const DialogText = ({ children }: { children: ReactNode }) => <ScrollArea>{children}</ScrollArea>;
