import type { ComponentType, ReactElement } from 'react';
import type { CardViewHandle, CardViewProps } from '@/ui/card/cardProps';

/** Laid over a prompt's own properties, until a later switch to that prompt brings others. */
export type PropOverrides = object;

export type CardOptions = Omit<CardViewProps, 'children' | 'ref'>;

export interface PromptDeclaration<Props extends object = object> {
  name: string;
  comp?: ComponentType<Props> | ReactElement;
  compProps?: Partial<NoInfer<Props>>;
  cardOptions?: CardOptions;
  /** Only `false` refuses. Asked before the switch, and again before the card shows. */
  shouldShow?(): boolean | undefined;
  onWillShow?(): void;
  onDidShow?(): void;
  onWillHide?(): void;
  onDidHide?(): void;
}

export interface SwitchOptions {
  propOverrides?: PropOverrides;
  onWillShow?(): void;
  onDidShow?(): void;
}

/** Also carries the operations of the current prompt's card. */
export interface PromptRouterHandle extends CardViewHandle {
  /** None before the first switch, and in the pause between two cards. */
  readonly curPrompt: string | undefined;
  readonly prevPrompt: string | undefined;
  readonly history: readonly string[];
  /** Without a prompt the current card hides, and no other comes. */
  switchTo(options: SwitchOptions & { prompt?: string | null }): void;
  /** With `from`, only while that prompt shows: its answer may come late, when another card is in use. */
  switchToPrev(options?: SwitchOptions & { useDefaultIfNone?: boolean; from?: string }): void;
  switchToDefault(options?: SwitchOptions): void;
  resetHistory(options?: { defaultPromptHistory?: readonly string[] }): void;
}
