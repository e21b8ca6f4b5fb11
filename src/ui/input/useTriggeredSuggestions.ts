import { useEffect, useRef, useState } from 'react';
import { createUuid } from '@/base/device/uuid';
import { getFirstNonEmptyStringFromList } from '@/base/text';
import type { TextSelection } from '@/base/textDiff';
import { Content } from '@/models/content';
import { _getMatchingTriggerText, type AutocompleteTrigger, type TriggerMatch } from './triggers';

/** Any record with a name to show. */
export interface Suggestion {
  clientGeneratedUuid?: string;
  fullName?: string;
  title?: string;
  text?: string;
  name?: string;
}

export type FetchAutocompleteResults<Result> = (args: {
  trigger: AutocompleteTrigger;
  query: string;
  successCallback(answer: { result?: readonly Result[] | null }): void;
}) => void;

interface Offer<Result> {
  match: TriggerMatch;
  results: readonly Result[];
  /** One for each result. */
  rows: Content[];
}

/** Long enough for the selection that follows an edit to arrive. */
const SCAN_DELAY = 30;

const _getContentForResult = ({ clientGeneratedUuid, fullName, title, text, name }: Suggestion) =>
  Content.fromJS({
    clientGeneratedUuid: clientGeneratedUuid || createUuid(),
    text: getFirstNonEmptyStringFromList([fullName, title, text, name]),
  });

/** Looks for a trigger before the cursor at each pause in the typing, and holds what is offered for it. */
export const useTriggeredSuggestions = <Result extends Suggestion>(
  triggers: readonly AutocompleteTrigger[],
  fetchResults?: FetchAutocompleteResults<Result>,
) => {
  const [offer, setOffer] = useState<Offer<Result>>();
  const selection = useRef<TextSelection>(undefined);
  const scan = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(scan.current), []);

  const drop = () => {
    clearTimeout(scan.current);
    scan.current = undefined;
    setOffer(undefined);
  };

  const onText = (text: string) => {
    drop();
    const timer = setTimeout(() => {
      const match = _getMatchingTriggerText(text, triggers, selection.current);
      if (!match) return;
      fetchResults?.({
        trigger: match.trigger,
        query: match.triggerText,
        successCallback: ({ result }) => {
          // An answer for an earlier text would put its pick in the wrong place.
          if (scan.current !== timer) return;
          setOffer(
            result?.length ? { match, results: result, rows: result.map(_getContentForResult) } : undefined,
          );
        },
      });
    }, SCAN_DELAY);
    scan.current = timer;
  };

  const onSelection = (next: TextSelection) => {
    selection.current = next;
  };

  return { offer, drop, onText, onSelection };
};
