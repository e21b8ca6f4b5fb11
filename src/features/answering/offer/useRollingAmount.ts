/*
 * Turns an offer's amount into a value, a duration and an end flag for a rolling number. A first
 * timer holds the amount at 0 for a second; after that each offer record starts a short sequence
 * of state changes.
 */
import { useEffect, useRef, useState } from 'react';
import { getNumberWithEqualDigits } from '@/base/numbers';
import type { Offer } from '@/models/offer';

const FIRST_REVEAL_DELAY = 1000;
const ROLL_DURATION = 250;
const SPIN_DURATION = ROLL_DURATION / 2;

/** The amount rolls in after a moment, and again with each new offer: once around where it stays the same. */
export const useRollingAmount = (offer: Offer) => {
  const [isRevealed, setIsRevealed] = useState(false);
  const [roll, setRoll] = useState({ value: 0, duration: ROLL_DURATION, hasEnded: false });
  // A ref, since remembering the last amount must not cause a render. It is undefined at first, so
  // the first amount always rolls in plainly.
  const shown = useRef<number>(undefined);

  useEffect(() => {
    const timer = setTimeout(() => setIsRevealed(true), FIRST_REVEAL_DELAY);
    return () => clearTimeout(timer);
  }, []);

  useEffect(() => {
    if (!isRevealed) return;
    const value = Number(offer.amount) || 0;
    const spins = shown.current === value;
    shown.current = value;
    const duration = spins ? SPIN_DURATION : ROLL_DURATION;
    // For a first amount of 50 the value is 50 at once and the roll ends at 250 ms. If the next
    // offer is also 50, the value goes to what getNumberWithEqualDigits returns, back to 50 at 125
    // ms, and ends at 250 ms. A falsy result falls back to the amount.
    setRoll({ value: (spins && getNumberWithEqualDigits(value)) || value, duration, hasEnded: false });
    const timers = [
      setTimeout(() => setRoll({ value, duration, hasEnded: false }), SPIN_DURATION),
      setTimeout(() => setRoll({ value, duration: ROLL_DURATION, hasEnded: true }), ROLL_DURATION),
    ];
    // A newer offer cancels the pending steps, so an older amount cannot overwrite it.
    return () => timers.forEach(clearTimeout);
  }, [offer, isRevealed]);

  return roll;
};
