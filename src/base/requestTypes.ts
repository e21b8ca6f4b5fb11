/** Marks the actions that wait in the offline queue while the device has no connection. */
export const QUEUE_WHEN_OFFLINE = '__QUEUE_WHEN_OFFLINE';

export interface RequestTypes {
  readonly REQUEST: string;
  readonly RESPONSE: string;
  readonly SUCCESS: string;
  readonly FAILURE: string;
  readonly NO_OP: string;
}

/** The five action types that announce, answer and close one asynchronous operation. */
export const createRequestTypes = (
  prefix: string,
  { queueWhenOffline = false }: { queueWhenOffline?: boolean } = {},
): RequestTypes => ({
  REQUEST: `${prefix}__REQUEST${queueWhenOffline ? QUEUE_WHEN_OFFLINE : ''}`,
  RESPONSE: `${prefix}__RESPONSE`,
  SUCCESS: `${prefix}__SUCCESS`,
  FAILURE: `${prefix}__FAILURE`,
  NO_OP: `${prefix}__NO_OP`,
});
