import type { RichTextInputHandle } from '@/features/richText/handle';
import { getUpdatedPlaintextAndMarkupsForSelectionAndTag } from '@/models/markup/edit';
import { LIST_XML_TAG_SET, MessageXmlTagAttrs } from '@/models/markup/tags';

/** Switches a tag over the selection, or at a bare cursor for what is typed next. */
export const toggleFormatting = (input: RichTextInputHandle, tag: string) => {
  const {
    plaintext,
    markupMetadata,
    activeRichTextXmlTags: activeTags,
    selection = { start: 0, end: 0 },
  } = input;
  const isList = LIST_XML_TAG_SET.has(tag);
  if (!isList && selection.start === selection.end) {
    const others = activeTags.filter((active) => active !== tag);
    input.setActiveRichTextXmlTags(others.length < activeTags.length ? others : [...activeTags, tag]);
    return;
  }
  const { updatedPlaintext, updatedMarkupMetadata } = getUpdatedPlaintextAndMarkupsForSelectionAndTag({
    plaintext,
    markupMetadata,
    selection,
    tag,
    tagAttributes: isList ? { [MessageXmlTagAttrs.DEPTH]: 1 } : undefined,
    activeTags,
  });
  input.setPlaintextAndMarkupMetadata(updatedPlaintext, updatedMarkupMetadata);
  // Bullets come and go before the cursor, which stays with its letters.
  const end = Math.max(selection.end + updatedPlaintext.length - plaintext.length, 0);
  input.setManualSelectionOverride({ start: Math.min(selection.start, end), end });
};
