import type { TextSelection } from '@/base/textDiff';
import type { RichTextInputHandle } from '@/features/richText/handle';
import { getUpdatedPlaintextAndMarkupsForSelectionAndTag } from '@/models/markup/edit';
import { LIST_XML_TAG_SET, MessageXmlTagAttrs } from '@/models/markup/tags';

/** Between the lines of a list, and before its bullets, its tag is not among the active ones. */
const isList = (
  { plaintext, markupMetadata }: RichTextInputHandle,
  { start, end }: TextSelection,
  tag: string,
) => {
  const firstLine = plaintext.slice(0, start).lastIndexOf('\n') + 1;
  const breaks = Array.from(plaintext.slice(start, end).matchAll(/\n/g), ({ index }) => start + index + 1);
  return [firstLine, ...breaks].every((line) =>
    markupMetadata.some((markup) => markup.tag === tag && markup.startPos === line),
  );
};

/** Switches a tag over the selection, or at a bare cursor for what is typed next. */
export const toggleFormatting = (input: RichTextInputHandle, tag: string) => {
  const {
    plaintext,
    markupMetadata,
    activeRichTextXmlTags: activeTags,
    selection = { start: 0, end: 0 },
  } = input;
  const isListTag = LIST_XML_TAG_SET.has(tag);
  if (!isListTag && selection.start === selection.end) {
    const others = activeTags.filter((active) => active !== tag);
    input.setActiveRichTextXmlTags(others.length < activeTags.length ? others : [...activeTags, tag]);
    return;
  }
  const { updatedPlaintext, updatedMarkupMetadata } = getUpdatedPlaintextAndMarkupsForSelectionAndTag({
    plaintext,
    markupMetadata,
    selection,
    tag,
    tagAttributes: isListTag ? { [MessageXmlTagAttrs.DEPTH]: 1 } : undefined,
    activeTags: isListTag && isList(input, selection, tag) ? [tag] : activeTags,
  });
  input.setPlaintextAndMarkupMetadata(updatedPlaintext, updatedMarkupMetadata);
  // Bullets come and go before the cursor, which stays with its letters.
  const end = Math.max(selection.end + updatedPlaintext.length - plaintext.length, 0);
  input.setManualSelectionOverride({ start: Math.min(selection.start, end), end });
};
