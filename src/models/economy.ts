/*
 * Describes the economy of Impact: amounts, the chart buckets and totals made of them, and
 * transactions between agents. Incoming amounts are checked one by one, so that a chart gets
 * finite numbers or undefined. A transaction carries a short reason code, which getDescription
 * turns into a text; for orders the text also depends on who is paid and how much.
 */
import { DateTime } from '@/base/dateTime';
import { type Code, TIME_INTERVAL_UNIT } from '@/base/enums';
import { BaseModel } from './baseModel';
import { CVN_INSTITUTION_USER_AGENT_ISRL, CVN_SYSTEM_USER_AGENT_ISRL } from './fixedAgents';
import { type ISRL, isrlUtils } from './isrl';

/**
 * Passed on so that users of the chart data can take the unit of its buckets from here too.
 */
export { TIME_INTERVAL_UNIT };

/** Amounts of Impact: `net` is earned less spent, `sum` is both together. */
export interface ImpactData {
  /**
   * With 50 earned and 20 spent, net is 30 and sum is 70. The four amounts are read separately and
   * none is worked out from the others here, so one may be undefined while the rest are there.
   */
  modelName?: string;
  net?: number;
  sum?: number;
  earned?: number;
  spent?: number;
}

export const ImpactDataFields: ImpactData = {
  net: undefined,
  sum: undefined,
  earned: undefined,
  spent: undefined,
};
/** A chart can't place anything else. */
const readAmount = (sent: unknown) => (Number.isFinite(sent) ? (sent as number) : undefined);
/**
 * Number.isFinite doesn't convert its argument, so a text such as '12' becomes undefined just like
 * NaN, Infinity or null. A real 0 is kept.
 */
export const ImpactDataFieldConstructors = {
  net: readAmount,
  sum: readAmount,
  earned: readAmount,
  spent: readAmount,
};

export const ImpactData = BaseModel<ImpactData>(ImpactDataFieldConstructors, ImpactDataFields, 'ImpactData');

/** One bucket of a chart: the amounts of one `TIME_INTERVAL_UNIT` from its start on. */
export interface ImpactChartDataItem extends ImpactData {
  startDatetime?: DateTime | null;
}

/**
 * Spreads the shared converters and defaults, so a bucket's amounts are checked in the same way as
 * the totals.
 */
export const ImpactChartDataItem = BaseModel<ImpactChartDataItem>(
  { ...ImpactDataFieldConstructors, startDatetime: DateTime.fromAny },
  { ...ImpactDataFields, startDatetime: undefined },
  'ImpactChartDataItem',
);

export interface ImpactSummaryData {
  modelName?: string;
  totals?: ImpactData;
  /** Oldest first. */
  buckets?: ImpactChartDataItem[];
}

export const ImpactSummaryData = BaseModel<ImpactSummaryData>(
  { totals: ImpactData.fromJS, buckets: ImpactChartDataItem.fromJSList },
  { totals: undefined, buckets: undefined },
  'ImpactSummaryData',
);

export const TransactionAssetTypeEnum = {
  CASH_USD: 'C_USD',
  IMPACT: 'I',
  UNIT_CREDIT: 'U_C',
  UNIT_POINT: 'U_P',
  UNIT_IMPACT: 'U_I',
} as const;
export type TransactionAssetTypeEnum = Code<typeof TransactionAssetTypeEnum>;

/**
 * The values are the codes that transactions carry, and they are also the keys of DESCRIPTIONS. A
 * new reason needs an entry there as well, or the Record type no longer compiles.
 */
export const TransactionReasonEnum = {
  TRANSACTION_REVERSAL: 'TR',
  SYSTEM_IMPACT_MINT: 'SIM',
  SYSTEM_IMPACT_CONVERSION: 'SIC',
  DEMANDER_CREDIT_UNIT_ORDER: 'DCUO',
  DEMANDER_CREDIT_UNIT_PAYMENT: 'DCUP',
  DEMANDER_CREDIT_UNIT_CANCEL: 'DCUC',
  DEMANDER_CREDIT_UNIT_REFUND: 'DCUR',
  DEMANDER_CREDIT_UNIT_INITIAL_IMPACT: 'DCUII',
  DEMANDER_CREDIT_UNIT_INTERVAL_IMPACT_YIELD: 'DCUIIY',
  DEMANDER_IMPACT_PURCHASE_ORDER: 'DIPO',
  DEMANDER_IMPACT_PURCHASE_PAYMENT: 'DIPP',
  DEMANDER_IMPACT_PURCHASE_REFUND: 'DIPR',
  SUPPLIER_OFFER_FULFILLMENT: 'SIS',
  DEMANDER_ORDER_PAYMENT: 'DIPE',
  ORDER_CREATION_COST: 'OCC',
  AGENT_COMMUNITY_UNIT_ACTIVATION: 'SCUA',
  AGENT_COMMUNITY_UNIT_DEACTIVATION: 'SCUD',
  PERIOD_FINALIZATION_POINT_REVOCATION: 'PFPR',
  PERIOD_IMPACT_DISTRIBUTION: 'PID',
  PERIOD_IMPACT_DISTRIBUTION_REMAINDER: 'PIDR',
  INSTITUTION_UNIT_HOLDING_THRESHOLD_ACTIVATION: 'IUHTA',
  DEACTIVATED_UNIT_HOLDING_RETIREMENT: 'DUHR',
  REPORTED_INSIGHT_PENALTY: 'RIP',
  SIGNUP_BONUS: 'SB',
  REFERRAL_BONUS: 'RB',
  GIFT: 'G',
  REFUND: 'R',
} as const;
export type TransactionReasonEnum = Code<typeof TransactionReasonEnum>;

/** One movement of Impact or money between two agents. */
export interface Transaction {
  modelName?: string;
  /** In the unit of `assetType`. */
  amount?: number;
  assetType?: TransactionAssetTypeEnum;
  agentOrig?: ISRL | null;
  agentDest?: ISRL | null;
  reason?: TransactionReasonEnum;
  contextIsrl?: ISRL | null;
  economicPeriodId?: number;
  referenceUuid?: string;
  createdAt?: DateTime | null;
  id?: number;
}

/** A payment of more than this to the institution buys CME credit. */
const MOST_PAID_FOR_A_QUERY = 20;

/**
 * Orders share a reason code, so the receiver tells them apart. For the institution the amount
 * decides too: 20 is still 'Ask collective AI query', 21 is 'CME credit order', and a missing
 * amount counts as 0. The amount plays no part for other receivers.
 */
const describeOrder = ({ agentDest, amount = 0 }: Transaction): string => {
  if (isrlUtils.isEqual(agentDest, CVN_INSTITUTION_USER_AGENT_ISRL)) {
    return amount > MOST_PAID_FOR_A_QUERY ? 'CME credit order' : 'Ask collective AI query';
  }
  // Whoever is neither the institution nor the system user falls through to case creation, a
  // missing receiver too if it equals neither.
  return isrlUtils.isEqual(agentDest, CVN_SYSTEM_USER_AGENT_ISRL)
    ? 'Request experts insight order'
    : 'Insight case creation';
};

/**
 * Keyed by code, not by the names in TransactionReasonEnum. Most entries are fixed texts; DIPE and
 * OCC hold a function, which getDescription calls with the transaction.
 */
const DESCRIPTIONS: Record<TransactionReasonEnum, string | typeof describeOrder> = {
  TR: 'Transaction reversal',
  SIM: 'System Impact mint',
  SIC: 'System Impact conversion',
  DCUO: 'Demander Credit Unit order',
  DCUP: 'Demander Credit Unit payment',
  DCUC: 'Demander Credit Unit cancel',
  DCUR: 'Demander Credit Unit refund',
  DCUII: 'Demander Credit Unit initial Impact',
  DCUIIY: 'Demander Credit Unit interval Impact yield',
  DIPO: 'Impact purchase received',
  DIPP: 'Impact purchase payment',
  DIPR: 'Impact purchase refund',
  SIS: 'Solve offer fulfillment',
  DIPE: describeOrder,
  OCC: describeOrder,
  SCUA: 'Agent Community Unit activation',
  SCUD: 'Agent Community Unit deactivation',
  PFPR: 'Period finalization point revocation',
  PID: 'Period Impact distribution',
  PIDR: 'Period Impact distribution remainder',
  IUHTA: 'Institution Unit Holding threshold activation',
  DUHR: 'Deactivated Unit holding retirement',
  RIP: 'Reported Insight penalty',
  SB: 'Signup reward',
  RB: 'Referral bonus',
  G: 'Gift',
  R: 'Refund',
};

export const getDescription = (transaction?: Transaction | null): string => {
  const reason = transaction?.reason;
  // The type doesn't bind what arrives at run time, so a code without an entry gives an empty
  // text. Object.hasOwn keeps out inherited names: 'toString' would otherwise find a function of
  // Object.prototype.
  if (!reason || !Object.hasOwn(DESCRIPTIONS, reason)) return '';
  const description = DESCRIPTIONS[reason];
  // The check on the reason above also rules out a missing transaction, so the function gets a
  // real one.
  return typeof description === 'string' ? description : description(transaction);
};

/**
 * getDescription is added to the model's own operations, so it can be called on the Transaction
 * object or imported by itself.
 */
export const Transaction = {
  ...BaseModel<Transaction>(
    {
      agentOrig: isrlUtils.fromAny,
      agentDest: isrlUtils.fromAny,
      contextIsrl: isrlUtils.fromAny,
      createdAt: DateTime.fromAny,
    },
    {
      amount: undefined,
      assetType: undefined,
      agentOrig: undefined,
      agentDest: undefined,
      reason: undefined,
      contextIsrl: undefined,
      economicPeriodId: undefined,
      referenceUuid: undefined,
      createdAt: undefined,
      id: undefined,
    },
    'Transaction',
  ),
  getDescription,
};
