import { useSelector, useStore } from 'react-redux';
import { formEnded, formFilledIn, keptForm } from '@/runtime/steps/forms';
import type { AppState } from '@/runtime/store/state';

const NOTHING = {};

/**
 * What was typed and chosen in a card. Whoever presses beside it, or is led elsewhere, finds it there again when the card
 * opens for the same thing.
 */
export const useKeptForm = <Fields extends object>(about: string) => {
  const { dispatch, getState } = useStore<AppState>();
  const form = useSelector((state: AppState) => keptForm(state, about));
  return {
    held: (form?.to ?? NOTHING) as Partial<Fields>,
    hold: (change: Partial<Fields>) =>
      void dispatch(formFilledIn(about, { ...(keptForm(getState(), about)?.to as object), ...change })),
    /** For a form that was sent or given up. Whatever was filled in after this drawing stays. */
    end: () => void (form && dispatch(formEnded(form))),
  };
};
