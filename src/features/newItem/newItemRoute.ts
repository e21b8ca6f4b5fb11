/*
 * Declares what a new-item screen can be opened with and registers that one shape for three
 * routes. Each field is optional, so a route can also be opened with an empty object.
 */
import type { ShareContent } from '@/base/device/shareContent';
import type { NewItemMode } from '@/base/enums';
import type { ChatItemContentType_Client } from '@/models/chatItem';

export interface NewItemParams {
  mode?: NewItemMode;
  chatInputDefaultChatItemContentType?: ChatItemContentType_Client;
  /** Opens the composer's list of modes, once. */
  chatInputDefaultShowTooltip?: boolean;
  defaultShowSearchCreateToField?: boolean;
  defaultFocusOnSearchCreateToField?: boolean;
  /**
   * Null and empty count as nothing shared. A new value while a message is being written is added
   * to it on a new line.
   */
  defaultInputText?: string | null;
  /** From another app. */
  sharedFile?: { urlOrigin: string; extension?: string };
  /** What the share bar passes on. */
  attachedItemLink?: string;
  attachedShareContent?: ShareContent;
}

/**
 * Merges into the existing interface. That works only because this file has imports and exports of
 * its own, which make it a module.
 */
declare module '@/navigation/params' {
  interface RouteParams {
    NewItemScreen: NewItemParams;
    NewItemScreenModal: NewItemParams;
    NewItemScreenTransparentModal: NewItemParams;
  }
}
