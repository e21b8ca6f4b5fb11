import { type RefObject, useLayoutEffect, useRef } from 'react';
import { Platform } from 'react-native';
import { arraysAreEqual } from '@/base/arrays';
import type { TextSelection } from '@/base/textDiff';
import type { Agent } from '@/models/agent';
import { getActiveTagsForSelection } from '@/models/markup/selection';
import { useStateAndRef } from '@/ui/hooks/state';
import type { TextInputHandle } from '@/ui/input/TextInput';
import type { AutocompletePick } from '@/ui/input/triggers';
import { edited, mentionText, type RichText, withMention } from './richText';

/**
 * A browser's field puts its cursor at the end of a text that it is given. A phone's keeps it as far from the end as
 * it was, and could take a new place while it still has the old text.
 */
const LOSES_CARET = Platform.OS === 'web';

const caretAt = (position: number): TextSelection => ({ start: position, end: position });

/** Keeps a field's text, spans, selection and active tags in step. Each operation sees the one before at once. */
export const useRichText = (initial: RichText, field: RefObject<TextInputHandle | null>) => {
  const [content, setContent, contentRef] = useStateAndRef(initial);
  const [activeTags, setTags, tagsRef] = useStateAndRef<string[]>([]);
  const selection = useRef<TextSelection>(undefined);
  /** Where the cursor belongs, until it has been put there. */
  const dueCaret = useRef(LOSES_CARET && initial.plaintext ? caretAt(initial.plaintext.length) : undefined);
  const drawn = useRef(initial);

  const moveCaret = () => {
    if (dueCaret.current) field.current?.setNativeProps({ selection: dueCaret.current });
    dueCaret.current = undefined;
  };
  useLayoutEffect(() => {
    if (!LOSES_CARET && drawn.current.plaintext !== content.plaintext) dueCaret.current = undefined;
    drawn.current = content;
    moveCaret();
  });

  const setActiveTags = (tags: string[]) => {
    if (!arraysAreEqual(tags, tagsRef.current)) setTags(tags);
  };

  const hold = (next: TextSelection) => {
    selection.current = next;
  };

  const follow = (next: TextSelection) => {
    hold(next);
    setActiveTags(
      getActiveTagsForSelection({ markupMetadata: contentRef.current.markupMetadata, selection: next }),
    );
  };

  const placeCaret = (position: number) => {
    dueCaret.current = caretAt(position);
    follow(dueCaret.current);
    if (drawn.current === contentRef.current) moveCaret();
  };

  return {
    content,
    activeTags,
    read: () => ({
      ...contentRef.current,
      selection: selection.current,
      activeRichTextXmlTags: tagsRef.current,
    }),
    setActiveTags,
    hold,
    placeCaret,

    replace: (next: RichText) => {
      const isOtherText = next.plaintext !== contentRef.current.plaintext;
      setContent(next);
      if (isOtherText) placeCaret(next.plaintext.length);
    },

    /** Gives the text that came of it; nothing where there was no change. */
    type: (typed: string): string | undefined => {
      const before = contentRef.current;
      if (typed === before.plaintext) return undefined;
      const next = edited(before, typed, tagsRef.current, selection.current);
      const behindCaret = before.plaintext.length - (selection.current?.end ?? before.plaintext.length);
      setContent(next);
      if (next.plaintext !== typed) placeCaret(next.plaintext.length - behindCaret);
      return next.plaintext;
    },

    /** Tells whether the selection is another one. */
    select: (next: TextSelection): boolean => {
      if (next.start === selection.current?.start && next.end === selection.current.end) return false;
      follow(next);
      return true;
    },

    /** Tells whether the pick was written. */
    mention: (pick: AutocompletePick<Agent>): boolean => {
      const next = withMention(contentRef.current, pick, tagsRef.current);
      if (!next) return false;
      setContent(next);
      placeCaret(pick.triggerTextIndex + mentionText(pick).length);
      return true;
    },
  };
};
