/*
 * Turns the raw collective opinion into what the summary shows: scores and their upper bound,
 * ranked answers, ordered rationales, merged labels and the wording for respondents and solvers.
 * The functions are pure apart from looking up strings, and they accept the gaps that the models
 * allow, such as missing elements or an absent order.
 */
import { zip } from '@/base/arrays';
import { t } from '@/base/strings';
import type { CollectiveOpinion, Element, Garnish } from '@/models/collective';
import { byPosition } from '@/models/insightOrder';
import type { Order } from '@/models/order';
import type { Rationale } from '@/models/rationale';
import type { UserSummaryData } from '@/models/userSummary';

export const MAX_PHOTOS = 5;
const MAX_SPECIALTY_LENGTH = 40;

export const scoreOf = ({ score, value }: Element) => score || value || 0;

/**
 * The bound is never below the score, so a share of it can't exceed the whole. Without a maxScore,
 * 0.9 is measured against 1, but 3 against 3.
 */
export const maximumOf = (element: Element) => Math.max(element.maxScore || 1, scoreOf(element));

/** Each answer with its notes, and with a ranking that equal scores in a row share. */
export function rankedAnswers({ data, garnishes }: CollectiveOpinion) {
  let defaultListRanking = -1;
  // Lies below any score of 0 or more, so the first answer kept gets ranking 0.
  let previous = -1;
  return zip(data?.elements ?? [], garnishes).flatMap(([element, garnish]) => {
    // Elements and garnishes are paired by position. A pair lacking either half is skipped before
    // the ranking is touched, so it leaves no gap.
    if (!element || !garnish) return [];
    // Only neighbours are compared: 0.9, 0.9, 0.7 gives 0, 0, 1, but 0.9, 0.7, 0.9 would give 0,
    // 1, 2.
    if (scoreOf(element) !== previous) defaultListRanking += 1;
    previous = scoreOf(element);
    return { element, garnish, defaultListRanking };
  });
}

/**
 * Flattens the lists of all users into one and drops empty entries before byPosition puts them in
 * order.
 */
export const rationalesOf = ({ userIdToRationales }: Garnish): Rationale[] =>
  byPosition(
    Object.values(userIdToRationales ?? {})
      .flat()
      .filter(Boolean),
  );

export const mergedLabelsOf = ({ label, subelements }: Element) =>
  (subelements ?? []).map((merged) => merged.label).filter((merged) => merged !== label);

type Counts = Pick<Order, 'numFulfilledOffersRequested' | 'numOffersFulfilled'>;

/** "3 of 5 respondents" while an order is being filled, else "4 respondents". */
export function respondentsText(respondents: readonly unknown[] | null | undefined, order?: Counts): string {
  // An order's count is used even when it is 0; the list's length matters only without one.
  const count = order?.numOffersFulfilled ?? respondents?.length ?? 0;
  const requested = order?.numFulfilledOffersRequested ?? 0;
  const isPartial = count < requested;
  // The noun agrees with the last number shown, hence "0 of 1 respondent" but "3 of 5
  // respondents".
  const word = t((isPartial ? requested : count) === 1 ? 'respondent' : 'respondents');
  if (!respondents) return `${t('loading')} ${word}${t('ellipses')}`;
  return isPartial ? `${count} ${t('of').toLowerCase()} ${requested} ${word}` : `${count} ${word}`;
}

/**
 * Absent parts are filtered out, so no stray bullet remains, and an undefined solver gives an
 * empty string. The default covers only an undefined specialty; the optional chaining is there for
 * null.
 */
export const describeSolver = ({ specialty = '', association }: UserSummaryData = {}) =>
  [
    specialty?.length > MAX_SPECIALTY_LENGTH ? `${specialty.slice(0, MAX_SPECIALTY_LENGTH)}...` : specialty,
    association,
  ]
    .filter(Boolean)
    .join(' • ');
