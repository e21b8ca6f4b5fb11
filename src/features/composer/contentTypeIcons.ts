/*
 * Maps each content type that can be written to the icon, the sizes and the translated label that
 * stand for it.
 */
import { type StringKey, t } from '@/base/strings';
import { ChatItemContentType_Client } from '@/models/chatItem';
import { IconType } from '@/ui/icons/iconTypes';

export interface ChatItemContentTypeIconSpec {
  type: IconType;
  iconSize: number;
  strokeWidth: number;
  text: string;
}

/**
 * `t` runs when the module loads, so each label is fixed from then on. The stroke is 2 unless
 * given; search passes 2.2.
 */
const spec = (type: IconType, text: StringKey, strokeWidth = 2): ChatItemContentTypeIconSpec => ({
  type,
  iconSize: 13,
  strokeWidth,
  text: t(text),
});

/** How each thing that can be written looks in a choice, in the order of the choice. */
export const CHAT_ITEM_CONTENT_TYPE_TO_ICON_SPECS = {
  [ChatItemContentType_Client.MESSAGE]: spec(IconType.CHAT, 'chat'),
  [ChatItemContentType_Client.FINDING]: spec(IconType.NOTE, 'note'),
  [ChatItemContentType_Client.QUESTION]: spec(IconType.STARS, 'ask'),
  [ChatItemContentType_Client.SEARCH]: spec(IconType.SEARCH, 'search', 2.2),
};

/**
 * Taken from the keys of the table, so adding an entry there widens this type as well.
 */
export type WritableType = keyof typeof CHAT_ITEM_CONTENT_TYPE_TO_ICON_SPECS;
