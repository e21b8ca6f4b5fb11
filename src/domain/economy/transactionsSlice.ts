import type { UnknownAction } from '@reduxjs/toolkit';
import type { Transaction } from '@/models/economy';
import { isrlUtils } from '@/models/isrl';
import { type TransactionFilter, type TransactionPage, transactionActions } from './actions';

/** The transactions of one filter, as far as they have been fetched. */
interface SingleEconomyState {
  transactions: Transaction[];
  offset?: number;
  limit?: number;
  moreDataToLoad?: boolean;
}

type EconomyState = Record<string, SingleEconomyState>;

declare module '@/runtime/store/state' {
  interface AppState {
    ECONOMY?: EconomyState;
  }
}

export const ALL = 'ALL';

export const INITIAL_SINGLE_ECONOMY_STATE: SingleEconomyState = {
  transactions: [],
  offset: 0,
  limit: 10,
  moreDataToLoad: true,
};
export const INITIAL_ECONOMY_STATE: EconomyState = { [ALL]: INITIAL_SINGLE_ECONOMY_STATE };

/** The key under which the transactions of a filter are kept. */
export const getEconomyKey = ({
  startTime,
  endTime,
  reason,
  contextIsrl,
  economicPeriodId,
}: TransactionFilter = {}): string => {
  const parts = [startTime, endTime, reason, isrlUtils.toString(contextIsrl), economicPeriodId].map((part) =>
    String(part ?? ''),
  );
  return parts.some(Boolean) ? parts.join('-') : ALL;
};

/**
 * What is new on the first page belongs before the others, and the next page follows them all. Where it knows none of
 * them, nobody knows what lies between.
 */
const add = (
  { transactions = [], offset, limit, moreDataToLoad }: TransactionPage,
  stored: Transaction[] = [],
): SingleEconomyState => {
  const storedIds = new Set(stored.map(({ id }) => id));
  const added = transactions.filter(({ id }) => !storedIds.has(id));
  const paging = { limit, moreDataToLoad };
  if (offset !== transactions.length || transactions.length === 0)
    return { ...paging, offset, transactions: added.length > 0 ? [...stored, ...added] : stored };
  const all = added.length < transactions.length ? [...added, ...stored] : transactions;
  return { ...paging, offset: all.length, transactions: all };
};

export const economyReducer = (state = INITIAL_ECONOMY_STATE, action: UnknownAction): EconomyState => {
  if (!transactionActions.setAgentTransactions.match(action)) return state;
  const key = getEconomyKey(action.payload);
  return { ...state, [key]: add(action.payload, state[key]?.transactions) };
};
