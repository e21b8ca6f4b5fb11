import type { Code } from '@/base/enums';
import type { TextSelection } from '@/base/textDiff';

export const AutocompleteTrigger = { AT: '@' } as const;
export type AutocompleteTrigger = Code<typeof AutocompleteTrigger>;

export interface TriggerMatch {
  trigger: AutocompleteTrigger;
  /** What stands between the trigger and the cursor. */
  triggerText: string;
  /** Where the trigger stands. */
  triggerTextIndex: number;
}

export interface AutocompletePick<Result> extends TriggerMatch {
  selectedResult: Result;
}

const WORD_BREAKS = ' \n\r';

/** The word before the cursor, if it begins with a trigger. */
export const _getMatchingTriggerText = (
  text: string,
  triggers: readonly AutocompleteTrigger[],
  selection?: TextSelection,
): TriggerMatch | undefined => {
  const end = Math.min(selection?.start ?? text.length, text.length);
  let start = end;
  while (start > 0 && !WORD_BREAKS.includes(text.charAt(start - 1))) start -= 1;
  const word = text.slice(start, end);
  const trigger = triggers.find((character) => character === word[0]);
  return trigger && { trigger, triggerText: word.slice(trigger.length), triggerTextIndex: start };
};
