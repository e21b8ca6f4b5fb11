import { put } from 'typed-redux-saga';
import type { RequestTypes } from '@/base/requestTypes';
import type { InsightPayload } from './slice';

/** How a step ends that got no result: false, or nothing when somebody else has signed in meanwhile. */
export const endOf = (reply: object | null) => (reply ? false : undefined);

export const putSuccess = (family: RequestTypes, payload?: InsightPayload & Record<string, unknown>) =>
  put({ type: family.SUCCESS, payload });

/** An answer counts only when no error came with it. */
export const resultOf = <Result>(reply: { result?: Result | null; errors: unknown[] } | null) =>
  (reply?.errors.length === 0 && reply.result) || undefined;
