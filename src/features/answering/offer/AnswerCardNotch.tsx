/*
 * Chooses what sits on top of the answer card from two store values, the solving step and the
 * offer for the item. Both selectors run before the choice, so the order of hooks stays the same
 * whichever branch is taken.
 */
import { useSelector } from 'react-redux';
import { offerSelectors } from '@/domain/offers/selectors';
import { solveStep } from '@/domain/solving/selectors';
import type { ISRL } from '@/models/isrl';
import { SolveStep } from '@/models/solveStep';
import type { AppState } from '@/runtime/store/state';
import { CardViewNotch } from '@/ui/card/CardViewNotch';
import { CardViewOfferNotch } from './CardViewOfferNotch';
import { OfferCard } from './OfferCard';

/** The only reader of the offer, which is a new record every second while its time runs. */
export const AnswerCardNotch = ({ itemIsrl }: { itemIsrl: ISRL }) => {
  const step = useSelector((state: AppState) => solveStep(state, { itemIsrl }));
  const offer = useSelector((state: AppState) => offerSelectors.getOfferForContextIsrl(state, { itemIsrl }));

  // The title is left out here; OfferCard would show it by default.
  if (offer && step === SolveStep.GET_STARTED) {
    return <OfferCard activeOffer={offer} contextIsrl={itemIsrl} showTitleText={false} />;
  }
  if (offer && step === SolveStep.QUESTION_ANSWER) {
    return <CardViewOfferNotch activeOffer={offer} contextIsrl={itemIsrl} withDefaultNotch />;
  }
  // Reached without an offer, and also with one when the step is neither of the two above.
  return <CardViewNotch withDefaultNotch />;
};
