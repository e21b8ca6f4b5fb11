import type { UnknownAction } from '@reduxjs/toolkit';
import { captureException } from '@/base/reports';
import { STORAGE_KEYS, storage } from '@/base/storage';
import { ChatItem } from '@/models/chatItem';
import { chatActions } from './actions';
import { withRelatives } from './threads';

const readItem = (text: unknown) => {
  try {
    return ChatItem.fromApiData({ ...JSON.parse(String(text)), fromPushNotification: true });
  } catch {
    return undefined;
  }
};

/**
 * Puts the item that a pushed message carries into its chat. Where `dispatch` answers false there is no store
 * yet, and the item waits in the encrypted store. Gives whether it could be read; nothing without one.
 */
export const parseAndStoreChatItemFromNotification = (
  data: Readonly<Record<string, unknown>> | null | undefined,
  dispatch: (action: UnknownAction) => unknown,
) => {
  if (!data?.chat_item) return undefined;
  const item = readItem(data.chat_item);
  if (!item?.chatUuid) {
    // The names of the fields only: their texts may tell of a patient.
    captureException(new Error('Bad chat item data'), { fields: Object.keys(data) });
    return false;
  }
  if (dispatch(chatActions.appendOrUpdateItems(item.chatUuid, withRelatives(item))) === false) {
    const key = STORAGE_KEYS.OPTIMISTIC_CHAT_ITEMS_ANDROID;
    storage.setArray(key, [...(storage.getArray(key) ?? []), data.chat_item]);
  }
  return true;
};
