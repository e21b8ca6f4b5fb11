/** The Impact that a solver is offered for one case. */
export interface Offer {
  id?: number;
  amount?: number | string;
  /** In seconds: 0 when the time is over, below 0 when there is no limit. */
  timeToAccept?: number;
  /** In seconds. */
  timeToFulfill?: number;
  /** In milliseconds; counted down on the device. */
  timeToFulfillLeft?: number;
  timeRemaining?: number;
  /** The order for experts that pays for it, where there is one. */
  order?: { numFulfilledOffersRequested?: number | null; numOffersFulfilled?: number | null } | null;
}
