import type { UnknownAction } from '@reduxjs/toolkit';
import { createContext } from 'react';
import type { ServiceError } from '@/base/apiErrors';
import type { PropOverrides } from '@/ui/prompt/promptTypes';
import type { CasePrompt } from './casePrompts';

/** A failed call that the workspace may be able to repair, by fetching new prices or by selling Impact. */
export interface CaseWorkspaceError extends ServiceError {
  /** The Impact that the failed step needed. */
  impactCost?: number;
  /** Called, or dispatched, once the failure is repaired. */
  retryActionOrFn?: UnknownAction | (() => void);
  /** After a purchase: closes every card, instead of going back to the one before. */
  dismissAllPromptsOnHandled?: boolean;
  /** After a purchase a toast shows, unless this is false. */
  showToastOnHandled?: boolean;
  toastDescOnHandled?: string;
}

export interface CaseWorkspaceValue {
  /** The failures that wait for repair. */
  errors?: CaseWorkspaceError[];
  /** Replaces the whole list; each new list is examined once. */
  setErrors(errors?: CaseWorkspaceError[]): void;
  setPrompt(prompt: CasePrompt, propOverrides?: PropOverrides): void;
}

/** What a workspace hands to whoever opened it, once its chat is there. */
export type OnWorkspaceLoad = (workspace: { setChildrenErrors: CaseWorkspaceValue['setErrors'] }) => void;

/** Chats and order forms also stand outside a workspace, where nobody repairs anything. */
export const CaseWorkspaceContext = createContext<CaseWorkspaceValue>({
  setErrors: () => {},
  setPrompt: () => {},
});
