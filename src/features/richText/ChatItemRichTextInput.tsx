/*
 * Joins a text field that shows plaintext with the object from useRichText that keeps the content
 * and the active tags. Typing, selecting and picking a mention pass through that object first, and
 * its answer decides whether the caller is told. The handle works on the same object, so typing
 * and changes from outside share one state. Changes of message, content and tags go out through
 * effects, whichever way they came about.
 */
import { type Ref, type RefObject, useImperativeHandle, useRef, useState } from 'react';
import type { Agent } from '@/models/agent';
import type { ISRL } from '@/models/isrl';
import type { CvnMarkup } from '@/models/markup/tags';
import { useChangeEffect } from '@/ui/hooks/refs';
import { AutoCapitalize, type TextInputHandle } from '@/ui/input/TextInput';
import {
  TextInputWithTriggeredAutocomplete,
  type TextInputWithTriggeredAutocompleteProps,
} from '@/ui/input/TextInputWithTriggeredAutocomplete';
import { createRichTextHandle, type RichTextInputHandle, type RichTextToolbar } from './handle';
import { richText } from './richText';
import { useMentionSearch } from './useMentionSearch';
import { useRichText } from './useRichText';

export interface ChatItemRichTextInputProps
  extends Omit<TextInputWithTriggeredAutocompleteProps<Agent>, 'ref' | 'value'> {
  ref?: Ref<RichTextInputHandle>;
  toolbarRef?: RefObject<RichTextToolbar | null>;
  /** The case whose members can be mentioned. */
  contextIsrl?: ISRL | null;
  /** Read at the start only, like `markupMetadata`: later changes go through the handle. */
  plaintext?: string;
  onChangeMessage?(message: string): void;
  onChangePlaintextAndMarkupMetadata?(plaintext: string, markupMetadata: CvnMarkup[]): void;
  onChangeActiveRichTextXmlTags?(tags: string[]): void;
}

/** The field for the text of a chat item, with formatting and mentions. */
export const ChatItemRichTextInput = ({
  ref,
  toolbarRef,
  contextIsrl,
  plaintext,
  markupMetadata,
  onChangeText,
  onSelectionChange,
  onChangeMessage,
  onChangePlaintextAndMarkupMetadata,
  onChangeActiveRichTextXmlTags,
  onAutocomplete,
  ...rest
}: ChatItemRichTextInputProps) => {
  const field = useRef<TextInputHandle>(null);
  const [initial] = useState(() => richText(plaintext, markupMetadata));
  const text = useRichText(initial, field);
  const searchMentions = useMentionSearch(contextIsrl);

  // biome-ignore lint/correctness/useExhaustiveDependencies: everything that it calls only reads refs and sets state
  useImperativeHandle(
    ref,
    () =>
      createRichTextHandle(
        {
          focus: () => field.current?.focus(),
          blur: () => field.current?.blur(),
          isFocused: () => field.current?.isFocused() ?? false,
          setNativeProps: (props) => field.current?.setNativeProps(props),
          // Plaintext here; the message goes out through onChangeMessage.
          getValue: () => text.read().plaintext,
          clear: () => text.replace(richText()),
          setPlaintextAndMarkupMetadata: (next, spans) => text.replace(richText(next ?? '', spans)),
          setSelection: text.hold,
          // Only the end of the range counts: the override places a cursor and marks nothing.
          setManualSelectionOverride: ({ end }) => text.placeCaret(end),
          setActiveRichTextXmlTags: text.setActiveTags,
        },
        text.read,
      ),
    [],
  );

  useChangeEffect(text.content.message, (message) => onChangeMessage?.(message));
  useChangeEffect(text.content, (next) =>
    onChangePlaintextAndMarkupMetadata?.(next.plaintext, next.markupMetadata),
  );
  // The toolbar is told of the tags directly, so it can follow without the caller passing them on.
  useChangeEffect(text.activeTags, (tags) => {
    onChangeActiveRichTextXmlTags?.(tags);
    toolbarRef?.current?.setActiveRichTextXmlTags(tags);
  });

  // The caller's props can replace the settings above them, mention search included, but not the
  // ref, the content and the three handlers below, which keep the field and its text in step.
  return (
    <TextInputWithTriggeredAutocomplete
      multiline
      autoExpand
      autoCorrect
      autoCapitalize={AutoCapitalize.SENTENCES}
      fetchAutocompleteResults={searchMentions}
      {...rest}
      ref={field}
      value={text.content.plaintext}
      markupMetadata={text.content.markupMetadata}
      onChangeText={(typed) => {
        // Undefined means that there is nothing to tell. Otherwise the caller gets what `type`
        // gives back, not the raw string of the field.
        const taken = text.type(typed);
        if (taken !== undefined) onChangeText?.(taken);
      }}
      onSelectionChange={(event) => {
        // The text takes in the selection first; the caller hears of it only when `select` agrees.
        if (text.select(event.nativeEvent.selection)) onSelectionChange?.(event);
      }}
      onAutocomplete={(pick) => {
        if (text.mention(pick)) onAutocomplete?.(pick);
      }}
    />
  );
};
