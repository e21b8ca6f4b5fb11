import { useStore } from 'react-redux';
import { formEnded, formKept } from '@/runtime/forms/actions';
import { keptForm } from '@/runtime/forms/selectors';
import type { AppState } from '@/runtime/store/state';
import { useStateAndRef } from '@/ui/hooks/state';

/** One for all, so that two cards in which nothing was chosen hold the same. */
const EMPTY = {};

/**
 * What was typed and chosen in a card. Whoever presses beside it, or is led elsewhere, finds it there again when the card
 * opens for the same thing. Codes and payment cards have no place here.
 */
export const useKeptForm = <Fields extends object>(about: string) => {
  const { dispatch, getState } = useStore<AppState>();
  const [held, setHeld, latest] = useStateAndRef((keptForm(getState(), about) ?? EMPTY) as Partial<Fields>);
  return {
    held,
    /** For whoever goes on in the same turn. */
    latest,
    hold: (change: Partial<Fields>) => {
      setHeld({ ...latest.current, ...change });
      dispatch(formKept(about, latest.current));
    },
    /** For a form that was sent or given up. It still shows that, as it may have yet to slide away. */
    end: () => void dispatch(formEnded(about, latest.current)),
  };
};
