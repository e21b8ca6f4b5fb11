import type { Dispatch } from '@reduxjs/toolkit';

/** What comes with a pushed message; each entry is a text that holds JSON. */
export type PushData = Readonly<Record<string, unknown>>;

/**
 * What features take out of a message as soon as it arrives, so that it is there before anybody looks.
 * Where the message leads the user is not their business.
 */
export const pushReceivers: ((data: PushData, dispatch: Dispatch) => void)[] = [];
