import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useState } from 'react';
import { useDispatch } from 'react-redux';
import { setCardDoneAnimatingIn, setCardHeight } from '@/runtime/general/actions';

/** The card that reported last. The app knows one height: a card that leaves must not wipe another's. */
let lastReporter: object | undefined;

/** Tells the screens behind the cards how much of them is covered. */
export const useCardReports = () => {
  const dispatch = useDispatch();
  const navigation = useContext(NavigationContext);

  const [reports] = useState(() => {
    const known = { height: 0, isIn: false };
    const send = () => {
      lastReporter = known;
      dispatch(setCardHeight(known.height));
    };
    return {
      height: (height: number) => {
        known.height = height;
        send();
      },
      arrival: (isIn: boolean) => {
        known.isIn = isIn;
        lastReporter = known;
        dispatch(setCardDoneAnimatingIn(isIn));
      },
      departure: () => {
        known.height = 0;
        known.isIn = false;
        if (lastReporter !== known) return;
        send();
        dispatch(setCardDoneAnimatingIn(false));
      },
      /** Another screen's card may have reported since. */
      again: () => {
        if (!known.isIn || lastReporter === known) return;
        send();
        dispatch(setCardDoneAnimatingIn(true));
      },
    };
  });

  useEffect(() => navigation?.addListener('focus', reports.again), [navigation, reports]);
  return reports;
};

export type CardReports = ReturnType<typeof useCardReports>;
