/*
 * Shows two rich text fields behind one handle and one set of callbacks that speak of a single
 * text with a line break between the parts. A change in either field leads to reading both,
 * joining them and telling the caller; a text set through the handle is split and written to both.
 * Positions are converted the same two ways: the caller counts from the start of the whole text,
 * each field from its own start.
 */
import { type ReactNode, useImperativeHandle, useRef, useState } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';
import type { TextSelection } from '@/base/textDiff';
import { useChangeEffect } from '@/ui/hooks/refs';
import { useStateAndRef } from '@/ui/hooks/state';
import { ChatItemRichTextInput, type ChatItemRichTextInputProps } from './ChatItemRichTextInput';
import { joinFinding, splitFinding } from './finding';
import { createRichTextHandle, type RichTextInputHandle } from './handle';
import { type RichText, readRichText, richText } from './richText';

interface Props
  extends Omit<ChatItemRichTextInputProps, 'plaintext' | 'markupMetadata' | 'onScroll'>,
    Pick<ScrollViewProps, 'contentContainerStyle' | 'onScroll'> {
  /** Read at the start only. */
  message: string;
  /** That of the title, a line break, and that of the body. */
  placeholder: string;
  titleProps?: ChatItemRichTextInputProps;
  /** Puts the two fields into a layout of the caller's own. */
  arrange?(title: ReactNode, body: ReactNode): ReactNode;
}

type Part = 'title' | 'body';

/**
 * Moves a selection between a field's own count and that of the whole, without going below zero:
 * start 2 and end 7 moved by -5 give 0 and 2.
 */
const shifted = ({ start, end }: TextSelection, by: number) => ({
  start: Math.max(start + by, 0),
  end: Math.max(end + by, 0),
});

/** A title over a body, which to the caller are one field with one text. */
export const ChatItemFindingRichTextInput = ({
  ref,
  message: initialMessage,
  placeholder,
  titleProps,
  arrange,
  style,
  contentContainerStyle,
  scrollEnabled,
  onScroll,
  autoFocus,
  onChangeMessage,
  onChangeText,
  onChangePlaintextAndMarkupMetadata,
  onChangeActiveRichTextXmlTags,
  ...shared
}: Props) => {
  const title = useRef<RichTextInputHandle>(null);
  const body = useRef<RichTextInputHandle>(null);
  const focused = useRef<Part>(undefined);
  // Counted in the whole text, line break included, not in the field that has the focus.
  const selection = useRef<TextSelection>(undefined);
  // Follows the fields and does not drive them: after the start it is set only from what they
  // hold, when either one has changed.
  const [whole, setWhole] = useState(() => readRichText(initialMessage));
  const [initial] = useState(() => splitFinding(whole));
  const [activeTags, setActiveTags, activeTagsRef] = useStateAndRef<string[]>([]);
  const [titlePlaceholder, ...bodyPlaceholder] = placeholder.split('\n');

  const fieldOf = (part?: Part) => part && { title, body }[part].current;
  // The plus one is the line break: after the title "Gout", 4 long, position 0 of the body is
  // position 5 of the whole.
  const offsetOf = (part?: Part) => (part === 'body' ? (title.current?.plaintext.length ?? 0) + 1 : 0);
  const readWhole = () => readRichText(joinFinding(title.current?.message, body.current?.message));
  const write = (next: RichText) => {
    for (const [part, { plaintext, markupMetadata }] of Object.entries(splitFinding(next))) {
      fieldOf(part as Part)?.setPlaintextAndMarkupMetadata(plaintext, markupMetadata);
    }
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: everything that it calls only reads refs and sets state
  useImperativeHandle(
    ref,
    () =>
      createRichTextHandle(
        {
          focus: () => title.current?.focus(),
          blur: () => {
            title.current?.blur();
            body.current?.blur();
          },
          isFocused: () => focused.current !== undefined,
          setNativeProps: (props) => fieldOf(focused.current ?? 'title')?.setNativeProps(props),
          getValue: () => readWhole().message,
          clear: () => write(richText()),
          setPlaintextAndMarkupMetadata: (plaintext, spans) => write(richText(plaintext ?? '', spans)),
          setSelection: (next) => {
            selection.current = next;
          },
          // Without focus there is no field to place a cursor in. Otherwise the cursor goes to the
          // end of the range: with a title of length 4 and the body focused, end 9 becomes 4 in
          // the body.
          setManualSelectionOverride: (next) => {
            if (!focused.current) return;
            selection.current = { start: next.end, end: next.end };
            fieldOf(focused.current)?.setManualSelectionOverride(shifted(next, -offsetOf(focused.current)));
          },
          setActiveRichTextXmlTags: (tags) => {
            setActiveTags(tags);
            title.current?.setActiveRichTextXmlTags(tags);
            body.current?.setActiveRichTextXmlTags(tags);
          },
        },
        () => ({
          ...readWhole(),
          selection: selection.current,
          // Only the field with the cursor knows the formatting there: without it, none could be taken off.
          activeRichTextXmlTags: fieldOf(focused.current)?.activeRichTextXmlTags ?? activeTagsRef.current,
        }),
      ),
    [],
  );

  // Formatting changes the message but not the plaintext, so making a word bold is told through
  // onChangeMessage and not through onChangeText.
  useChangeEffect(whole.message, (message) => onChangeMessage?.(message));
  useChangeEffect(whole.plaintext, (plaintext) => onChangeText?.(plaintext));
  useChangeEffect(activeTags, (tags) => onChangeActiveRichTextXmlTags?.(tags));
  useChangeEffect(whole, (next) => onChangePlaintextAndMarkupMetadata?.(next.plaintext, next.markupMetadata));

  const propsOf = (part: Part): ChatItemRichTextInputProps => ({
    ...shared,
    plaintext: initial[part].plaintext,
    markupMetadata: initial[part].markupMetadata,
    scrollEnabled: false,
    // Reads both fields afresh instead of using the message handed in, which is only one part.
    onChangeMessage: () => setWhole(readWhole()),
    onSelectionChange: (event) => {
      selection.current = shifted(event.nativeEvent.selection, offsetOf(part));
      shared.onSelectionChange?.(event);
    },
    onAutocomplete: (pick) =>
      shared.onAutocomplete?.({ ...pick, triggerTextIndex: pick.triggerTextIndex + offsetOf(part) }),
    onFocus: (event) => {
      // Read before it is overwritten: if the other field still counts as focused, the cursor only
      // moved over, and the caller has already had its onFocus.
      const hadFocus = focused.current;
      const kept = fieldOf(part)?.selection;
      focused.current = part;
      // A field that gets the cursor back where it was tells of no selection.
      selection.current = shifted(kept ?? { start: 0, end: 0 }, offsetOf(part));
      if (!hadFocus) shared.onFocus?.(event);
    },
    onBlur: (event) => {
      // When the other field took the focus first, this blur is out of date and must neither clear
      // the focus nor reach the caller.
      if (focused.current !== part) return;
      focused.current = undefined;
      shared.onBlur?.(event);
    },
  });

  // titleProps come after the shared props, so a handler in them, such as onFocus or
  // onSelectionChange, replaces the bookkeeping of propsOf. The submit behaviour comes last and
  // stays: it leads on to the body.
  const titleField = (
    <ChatItemRichTextInput
      {...propsOf('title')}
      ref={title}
      aria-label={titlePlaceholder}
      placeholder={titlePlaceholder}
      autoFocus={autoFocus}
      isBold
      {...titleProps}
      submitBehavior="blurAndSubmit"
      onSubmitEditing={(event) => {
        body.current?.focus();
        shared.onSubmitEditing?.(event);
      }}
    />
  );
  const bodyField = (
    <ChatItemRichTextInput
      {...propsOf('body')}
      ref={body}
      aria-label={bodyPlaceholder[0]}
      placeholder={bodyPlaceholder.join('\n')}
    />
  );
  if (arrange) return arrange(titleField, bodyField);

  return (
    <ScrollView
      keyboardShouldPersistTaps="always"
      {...{ style, contentContainerStyle, scrollEnabled, onScroll }}
    >
      {titleField}
      {bodyField}
    </ScrollView>
  );
};
