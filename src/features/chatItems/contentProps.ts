import type { ReactNode, Ref } from 'react';
import type { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import type { ChatItemContentHandle, ChatItemViewProps } from './chatItemProps';
import type { ChatItemInteractionType } from './interactions';
import type { ItemFacts } from './useItemFacts';

export type Flags = ReturnType<typeof useFeatureFlags>;

/** Tells the chat what was done to this item. */
export type Report = (interactionType: ChatItemInteractionType) => void;

/** What is edited in place. */
export type InlineHandle = Pick<ChatItemContentHandle, 'media' | 'setMedia' | 'getInput'>;

/** What `ChatItemView` hands to the view of an item's content: its own properties, and what it has found out. */
export interface ContentProps extends Omit<ChatItemViewProps, 'ref'> {
  ref?: Ref<InlineHandle>;
  facts: ItemFacts;
  flags: Flags;
  report: Report;
  /** False in a chat that the user may only read. */
  isWritable: boolean;
  /** The row of buttons at the end of the header. */
  menu?: ReactNode;
  showMenu(): void;
  quotedParent?: ReactNode;
}
