import type { ReactNode, Ref } from 'react';
import type { ScrollViewProps, StyleProp, ViewStyle } from 'react-native';
import type { ChatItemViewHandle } from '@/features/chatItems/chatItemProps';
import type { ChatBodyHandle, ChatHandle } from '@/features/chatItems/chatNode';
import type { ChatItemInteraction } from '@/features/chatItems/interactions';
import type { ChatInputHandle, ChatInputProps } from '@/features/composer/types';
import type { ChatItem } from '@/models/chatItem';
import type { ISRL } from '@/models/isrl';

export type BodyHandle = ChatBodyHandle<ChatItemViewHandle>;

export interface ChatViewHandle extends ChatHandle {
  /** None while a `customChatBody` shows. */
  getChatBody(): BodyHandle | null;
  /** None while the case is closed. */
  getChatInput(): ChatInputHandle | null;
}

export type Interaction = ChatItemInteraction & { insightIsrl?: ISRL | null };

type MaybeId = string | null | undefined;

export interface ChatViewProps {
  ref?: Ref<ChatViewHandle>;
  chatUuid?: string | null;
  /** The case whose chat this is. */
  contextIsrl?: ISRL | null;
  /** For a chat that does not exist yet: the key of its draft. Anybody may then write. */
  customDraftUuid?: string;
  /** In place of the list. */
  customChatBody?: ReactNode;
  autoFocus?: boolean;
  keyboardShouldPersistTaps?: ScrollViewProps['keyboardShouldPersistTaps'];
  disableChatInput?: boolean;
  /** The item to scroll to and to highlight, as soon as it is loaded. */
  chatItemIdToNavigateTo?: number | null;
  noteInteractions?: {
    /** Gives the new finding's id. */
    addNewFinding?: false | ((text: string, media: ChatItem['media']) => MaybeId | Promise<MaybeId>);
  };
  /** These two are told after the chat has done its own part. */
  onChatItemInteraction?(interaction: Interaction): void;
  onChatInputSubmit?: ChatInputProps['onSubmit'];
  onInputFocus?(): void;
  onChatInputSizeChange?: ChatInputProps['onSizeChange'];
  onChatInputMessageChange?: ChatInputProps['onChangeMessage'];
  onChatInputChatItemContentTypeChange?: ChatInputProps['onChatItemContentTypeChange'];
  chatInputStyle?: StyleProp<ViewStyle>;
  chatInputScrollViewContentContainerStyle?: StyleProp<ViewStyle>;
  chatInputDefaultChatItemContentType?: ChatInputProps['defaultChatItemContentType'];
  chatInputChatItemContentTypeToggleOverrides?: ChatInputProps['chatItemContentTypeToggleOverrides'];
  chatInputCustomInput?: ReactNode;
  chatInputDefaultMessage?: string;
  chatInputAddressee?: ChatInputProps['addressee'];
  chatInputSelectTextOnFocus?: boolean;
  style?: StyleProp<ViewStyle>;
  /** Drawn after the chat. */
  children?: ReactNode;
}
