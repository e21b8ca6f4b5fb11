import type { TextSelection } from '@/base/textDiff';
import type { Agent } from '@/models/agent';
import {
  calcDiffAndUpdateMarkupMetadata,
  getUpdatedPlaintextAndMarkupsForSelectionAndTag,
} from '@/models/markup/edit';
import { getPlaintextAndMetadataFromXmlString } from '@/models/markup/parse';
import { between, isRoot } from '@/models/markup/selection';
import { type CvnMarkup, endOf, XML_PARSER_ROOT_TAG } from '@/models/markup/tags';
import { getXmlTagAndAttributesForAutocompleteResult, metadataToXmlString } from '@/models/markup/write';
import type { AutocompletePick } from '@/ui/input/triggers';

/** What a field holds: a text, the spans over it, and both written as one markup text. */
export interface RichText {
  plaintext: string;
  markupMetadata: CvnMarkup[];
  message: string;
}

/** A field draws only what lies within a span, so the one over the whole text is always there. */
export const richText = (plaintext = '', spans: CvnMarkup[] = []): RichText => {
  const root = { startPos: 0, length: plaintext.length, tag: XML_PARSER_ROOT_TAG };
  const markupMetadata = [root, ...spans.filter((span) => plaintext && !isRoot(span))];
  return {
    plaintext,
    markupMetadata,
    message: metadataToXmlString({ plaintext, metadataArray: markupMetadata }),
  };
};

export const readRichText = (message: string): RichText => {
  const { plaintext, metadata } = getPlaintextAndMetadataFromXmlString({ xmlString: message });
  return richText(plaintext, metadata);
};

export const sliceRichText = (
  { plaintext, markupMetadata }: RichText,
  start: number,
  end = plaintext.length,
) =>
  richText(
    plaintext.slice(start, end),
    markupMetadata
      .map((span) =>
        between(span, Math.max(span.startPos, start) - start, Math.min(endOf(span), end) - start),
      )
      .filter(({ length }) => length > 0),
  );

/** The text after an edit that was made at `selection`; a line break in a list brings its bullet. */
export const edited = (
  before: RichText,
  newPlaintext: string,
  activeTags: string[],
  selection?: TextSelection,
): RichText => {
  if (!newPlaintext) return richText();
  const { updatedPlaintext, updatedMarkups } = calcDiffAndUpdateMarkupMetadata({
    oldPlaintext: before.plaintext,
    newPlaintext,
    markupMetadata: before.markupMetadata,
    activeTags,
    selection,
  });
  return richText(updatedPlaintext, updatedMarkups);
};

export const replaced = (
  before: RichText,
  range: TextSelection,
  inserted: string,
  activeTags: string[] = [],
) =>
  edited(
    before,
    before.plaintext.slice(0, range.start) + inserted + before.plaintext.slice(range.end),
    activeTags,
    range,
  );

/** What a pick writes in place of the trigger and the letters after it. */
export const mentionText = ({ trigger, selectedResult }: AutocompletePick<Agent>) =>
  `${trigger}${selectedResult.fullName} `;

/** Nothing where the picked record is none that can be mentioned. */
export const withMention = (before: RichText, pick: AutocompletePick<Agent>, activeTags: string[]) => {
  const { tag, tagAttributes } = getXmlTagAndAttributesForAutocompleteResult({ result: pick.selectedResult });
  if (!tag) return undefined;
  const start = pick.triggerTextIndex;
  const inserted = mentionText(pick);
  const typed = { start, end: start + pick.trigger.length + pick.triggerText.length };
  const { updatedPlaintext, updatedMarkupMetadata } = getUpdatedPlaintextAndMarkupsForSelectionAndTag({
    ...replaced(before, typed, inserted, activeTags),
    selection: { start, end: start + inserted.length - 1 },
    tag,
    tagAttributes,
    // Among the active tags it would be switched off.
    activeTags: activeTags.filter((active) => active !== tag),
  });
  return richText(updatedPlaintext, updatedMarkupMetadata);
};
