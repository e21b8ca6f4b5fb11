/*
 * Describes a market order and the codes for its state and kind, and reads orders through
 * `BaseModel`, which is given converters for identifiers and the creation time.
 * `offerAmountForDisplay` stands apart from the record: it cuts "12.9" to 12 and returns NaN when
 * there is no amount.
 */
import { DateTime } from '@/base/dateTime';
import type { Code } from '@/base/enums';
import { BaseModel } from './baseModel';
import { type ISRL, isrlUtils } from './isrl';

/**
 * Codes are unique only within their own table: "D" is a draft here but a discussion in
 * `OrderType`.
 */
export const OrderStatus = { DRAFT: 'D', ACTIVE: 'A', FULFILLED: 'F', DELETED: 'DEL', CLOSED: 'C' } as const;
export type OrderStatus = Code<typeof OrderStatus>;

/** The market's pricing is keyed by these codes. */
export const OrderType = {
  TEACHING_CASE: 'TC',
  PATIENT_CASE: 'PC',
  COMMUNITY_CASE: 'CC',
  MORNING_REPORT: 'MR',
  DISCUSSION: 'D',
  PACK: 'PA',
  QUESTION: 'Q',
  CHAT: 'CH',
  NOTE: 'NO',
  AMA_PRA_CATEGORY_1: 'C1',
  USD: 'USD',
  IMPACT: 'IMP',
} as const;
export type OrderType = Code<typeof OrderType>;

/** The whole-number part of an amount. */
export const offerAmountForDisplay = (amount?: number | string | null): number =>
  Number.parseInt(String(amount), 10);

/** A market order for a question or a case. */
export interface Order {
  modelName?: string;
  expectedPrice?: number;
  numMachinesDesired?: number;
  /** How many answers of experts are asked for. */
  numFulfilledOffersRequested?: number;
  numOffersAccepted?: number;
  /**
   * Together with `numFulfilledOffersRequested` this is the part of an order that an `Offer`
   * carries.
   */
  numOffersFulfilled?: number;
  agentIsrl?: ISRL | null;
  createdAt?: DateTime | null;
  id?: number;
  isrl?: ISRL | null;
  contextIsrl?: ISRL | null;
  price?: number;
  status?: OrderStatus;
  specialtyTagUuids?: string[];
  orderType?: OrderType;
}

/**
 * Fields default to undefined instead of 0, so a price that was not given can be told from a price
 * of zero.
 */
export const Order = BaseModel<Order>(
  {
    agentIsrl: isrlUtils.fromAny,
    createdAt: DateTime.fromAny,
    isrl: isrlUtils.fromAny,
    contextIsrl: isrlUtils.fromAny,
  },
  {
    expectedPrice: undefined,
    numMachinesDesired: undefined,
    numFulfilledOffersRequested: undefined,
    numOffersAccepted: undefined,
    numOffersFulfilled: undefined,
    agentIsrl: undefined,
    createdAt: undefined,
    id: undefined,
    isrl: undefined,
    contextIsrl: undefined,
    price: undefined,
    status: undefined,
    specialtyTagUuids: undefined,
    orderType: undefined,
  },
  'Order',
);
