import { useRef, useState } from 'react';
import { formatFloat } from '@/base/text';
import { parseAndNormalizeFloat } from '@/base/typedNumbers';
import type { NumberChange } from '@/ui/input/FormattedNumberInput';
import type { NumberText } from '@/ui/input/numberText';

const ABOVE_THE_LEAST = 25;
/** In ms: longer than a press takes, shorter than reading a new total does. */
const TIME_TO_NOTICE = 1000;

const written = (amount: number): NumberText => ({
  parsedFloat: amount,
  formattedFloat: formatFloat(amount),
});

/**
 * What each expert is offered: what was `chosen`, or else somewhat more than the least. Nobody has chosen what the field
 * has made of a lower one, so the next visit, which may find other prices, doesn't start from that.
 */
export const useOffer = (
  minPrice: number,
  chosen: NumberText | undefined,
  choose: (offer: NumberText) => void,
) => {
  const [proposed] = useState(() => written(minPrice + ABOVE_THE_LEAST));
  const [raised, setRaised] = useState<NumberText>();
  const { parsedFloat: amount, formattedFloat: text } = raised ?? chosen ?? proposed;
  const raisedAt = useRef(Number.NEGATIVE_INFINITY);
  const change = (offer: NumberText) => {
    setRaised(undefined);
    choose(offer);
  };

  return {
    amount,
    text,
    onChangeText: ({ text: typed, formattedFloat, parsedFloat }: NumberChange) => {
      const offer = { formattedFloat, parsedFloat };
      const isRaised = (parsedFloat ?? 0) > parseAndNormalizeFloat(typed);
      if (!isRaised) return change(offer);
      raisedAt.current = performance.now();
      setRaised(offer);
    },
    add: (step: number) => change(written(Math.max((amount ?? 0) + step, minPrice))),
    /**
     * The field raises a low offer when the focus leaves it, which the press on Post makes it do. That press must
     * not pay a price that nobody has seen.
     */
    seenAmount: () => (performance.now() - raisedAt.current < TIME_TO_NOTICE ? undefined : amount),
  };
};

export type Offer = ReturnType<typeof useOffer>;
