import { useRef, useState } from 'react';
import { formatFloat } from '@/base/text';
import type { NumberChange } from '@/ui/input/FormattedNumberInput';
import type { NumberText } from '@/ui/input/numberText';
import type { TextInputHandle } from '@/ui/input/TextInput';

const NOTHING: NumberText = { formattedFloat: '' };

const written = (amount?: number): NumberText =>
  amount === undefined ? NOTHING : { parsedFloat: amount, formattedFloat: formatFloat(Math.max(amount, 0)) };

/** What was chosen before, and where to keep what is chosen now. */
interface KeptAmount {
  held: { amount?: number };
  hold(change: { amount?: number }): void;
}

/** An amount that is either one of the presets or typed. What is typed starts as `proposal`, anew with each one. */
export const useAmountChoice = (
  presets: readonly number[],
  firstIndex: number,
  { held, hold }: KeptAmount,
  proposal?: number,
) => {
  const [begun] = useState(held.amount);
  const preset = begun === undefined ? firstIndex : presets.indexOf(begun);
  const [index, setIndex] = useState(preset < 0 ? undefined : preset);
  const [custom, setCustom] = useState({ ...written(preset < 0 ? begun : proposal), proposal });
  const field = useRef<TextInputHandle>(null);
  if (custom.proposal !== proposal) setCustom({ ...written(proposal), proposal });

  return {
    presets,
    index,
    amount: presets[index ?? -1] ?? custom.parsedFloat,
    choose: (chosen: number) => {
      hold({ amount: presets[chosen] });
      setIndex(chosen);
      setCustom({ ...NOTHING, proposal });
      field.current?.blur();
    },
    /** For the field of the typed amount. */
    fieldProps: {
      ref: field,
      value: custom.formattedFloat,
      // The focus alone says nothing: by keyboard, the way on from the presets leads through the field.
      onPress: () => setIndex(undefined),
      onChangeText: ({ formattedFloat, parsedFloat }: NumberChange) => {
        hold({ amount: parsedFloat });
        setIndex(undefined);
        setCustom({ formattedFloat, parsedFloat, proposal });
      },
    },
  };
};

export type AmountChoice = ReturnType<typeof useAmountChoice>;
