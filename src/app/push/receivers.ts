import type { UnknownAction } from '@reduxjs/toolkit';
import { captureException } from '@/base/reports';
import { parseAndStoreChatItemFromNotification } from '@/domain/chats/pushIntake';

/** What comes with a pushed message; each entry is a text that holds JSON. */
export type PushData = Readonly<Record<string, unknown>>;
type Dispatch = (action: UnknownAction) => unknown;

/**
 * What features take out of a message as soon as it arrives, so that it is there before anybody looks.
 * Where the message leads the user is not their business.
 */
export const pushReceivers: ((data: PushData, dispatch: Dispatch) => void)[] = [
  parseAndStoreChatItemFromNotification,
];

export const handToReceivers = (data: PushData, dispatch: Dispatch) => {
  for (const receive of pushReceivers) {
    try {
      receive(data, dispatch);
    } catch (error) {
      captureException(error);
    }
  }
};
