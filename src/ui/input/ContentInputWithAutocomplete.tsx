/*
 * Couples a record's field with a list of suggestions. An edit goes to the caller first and then
 * to `fetchAutocompleteContents`; the answer lands in `suggestions`, from which an effect shows or
 * hides the tooltip. The arrow keys move `activeIndex`, and Return or a press on a row ends in
 * `select`. Blur, submission, Escape and selection go through `close`, which also outdates
 * requests still under way.
 */
import { useEffect, useId, useRef, useState } from 'react';
import { Platform } from 'react-native';
import type { Content } from '@/models/content';
import { useLayer } from '@/ui/hooks/useLayer';
import { useIsKeyboardShowing } from '@/ui/keyboard/useIsKeyboardShowing';
import type { CvnTooltipHandle } from '@/ui/tooltip/CvnTooltip';
import { AutocompleteTooltip, suggestionId } from './AutocompleteTooltip';
import { ContentInput, type ContentInputProps } from './ContentInput';
import { NativeKeyEvent, type TextInputProps } from './TextInput';

export interface ContentInputWithAutocompleteProps extends ContentInputProps {
  fetchAutocompleteContents(args: {
    contentToAutocomplete: Content;
    successCallback(args: { result?: readonly Content[] | null }): void;
  }): void;
  onAutocomplete?(args: { autocompletedContent: Content }): void;
}

/**
 * An index before the first row: `suggestions[-1]` is undefined, so Return is then left to the
 * field, and one step down gives 0.
 */
const NONE = -1;

/** Asks for suggestions on every edit, and lists them while the field has the focus. */
export const ContentInputWithAutocomplete = ({
  fetchAutocompleteContents,
  onAutocomplete,
  onFocus,
  onBlur,
  onEdit,
  onSubmit,
  onKeyPress,
  ...rest
}: ContentInputWithAutocompleteProps) => {
  const tooltip = useRef<CvnTooltipHandle>(null);
  const isFocused = useRef(false);
  // Counts edits and closings. It is a ref because a late answer must compare with the present
  // count, not with that of the render it was asked in.
  const lastEdit = useRef(0);
  const [suggestions, setSuggestions] = useState<readonly Content[]>();
  const [activeIndex, setActiveIndex] = useState(NONE);
  const { isKeyboardShowing } = useIsKeyboardShowing();
  const listId = useId();
  // Some of it is known to browsers only.
  const asCombobox = {
    role: 'combobox',
    'aria-autocomplete': 'list',
    'aria-controls': listId,
    'aria-expanded': Boolean(suggestions?.length),
    'aria-activedescendant': activeIndex === NONE ? undefined : suggestionId(listId, activeIndex),
  } as TextInputProps;

  const showSuggestions = (found?: readonly Content[]) => {
    setSuggestions(found);
    // The old index could mean another suggestion in the new list, or lie past its end.
    setActiveIndex(NONE);
  };

  const close = () => {
    // Answers on their way belong to a text that is done with.
    lastEdit.current += 1;
    tooltip.current?.hide();
    showSuggestions(undefined);
  };

  // On phones the list's overlay hears of it. Escape must not close the card or dialog around the field instead.
  useLayer({
    isActive: Platform.OS === 'web' && Boolean(suggestions?.length),
    isTypingAid: true,
    onEscape: close,
  });

  // Waits for the render that has the new rows. A new array runs it even if the suggestions are
  // the same, so the next edit can reopen a list that the keyboard's change has hidden.
  useEffect(() => {
    if (!isFocused.current) return;
    if (suggestions?.length) tooltip.current?.show();
    else tooltip.current?.hide();
  }, [suggestions]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the keyboard moves the field away from the list
  useEffect(() => tooltip.current?.hide(), [isKeyboardShowing]);

  const select = (autocompletedContent: Content) => {
    close();
    onAutocomplete?.({ autocompletedContent });
  };

  return (
    <AutocompleteTooltip
      ref={tooltip}
      autocompleteContents={suggestions}
      activeIndex={activeIndex}
      listId={listId}
      onAutocompleteSelect={({ selectedContent }) => select(selectedContent)}
    >
      <ContentInput
        {...asCombobox}
        autoComplete="off"
        {...rest}
        onFocus={(event) => {
          isFocused.current = true;
          onFocus?.(event);
        }}
        onBlur={(event) => {
          isFocused.current = false;
          close();
          onBlur?.(event);
        }}
        onEdit={({ updatedContent }) => {
          onEdit?.({ updatedContent });
          lastEdit.current += 1;
          // Kept for the callback: with edits 4 and 5 both under way, the answer to 4 finds the
          // count at 5 and is dropped, whichever comes first.
          const edit = lastEdit.current;
          fetchAutocompleteContents({
            contentToAutocomplete: updatedContent,
            successCallback: ({ result }) => {
              if (edit === lastEdit.current) showSuggestions(result ?? []);
            },
          });
        }}
        onSubmit={({ updatedContent }) => {
          close();
          onSubmit?.({ updatedContent });
        }}
        onKeyPress={(event) => {
          onKeyPress?.(event);
          if (!suggestions?.length || !tooltip.current?.isVisible()) return;
          const { key } = event.nativeEvent;
          const active = suggestions[activeIndex];
          // With three suggestions, Down leads from -1 through 0, 1 and 2 back to 0, while Up
          // stops at -1, where no row is active.
          if (key === NativeKeyEvent.ARROW_DOWN) setActiveIndex((activeIndex + 1) % suggestions.length);
          else if (key === NativeKeyEvent.ARROW_UP) setActiveIndex(Math.max(activeIndex - 1, NONE));
          else if (key === NativeKeyEvent.ENTER && active) select(active);
          else return;
          // Only keys that the list has used get here, so that a browser does not also move the
          // caret with them.
          event.preventDefault();
        }}
      />
    </AutocompleteTooltip>
  );
};
