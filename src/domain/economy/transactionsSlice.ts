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

/** What is new on the first page belongs before the others: a purchase is looked for where the latest ones stand. */
const add = (
  { transactions = [], offset, limit, moreDataToLoad }: TransactionPage,
  stored: Transaction[] = [],
): SingleEconomyState => {
  const storedIds = new Set(stored.map(({ id }) => id));
  const added = transactions.filter(({ id }) => !storedIds.has(id));
  const isFirstPage = offset === transactions.length;
  const all = isFirstPage ? [...added, ...stored] : [...stored, ...added];
  return {
    transactions: added.length ? all : stored,
    offset,
    limit,
    moreDataToLoad,
  };
};

export const economyReducer = (state = INITIAL_ECONOMY_STATE, action: UnknownAction): EconomyState => {
  if (!transactionActions.setAgentTransactions.match(action)) return state;
  const key = getEconomyKey(action.payload);
  return { ...state, [key]: add(action.payload, state[key]?.transactions) };
};
