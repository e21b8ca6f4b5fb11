/*
 * Wraps a `TextInput` in a tooltip that lists suggestions for the word being typed. Text and
 * selection changes feed `useTriggeredSuggestions`, whose offer counts only while the field has
 * the focus. The offer opens the list, steers the keys and fills the accessibility props. A pick
 * closes the list and goes to `onAutocomplete`, as the field never changes the text itself. The
 * measured caret line tells how far down the list stands.
 */
import { useEffect, useId, useRef, useState } from 'react';
import { type TextInputKeyPressEvent, View } from 'react-native';
import { useChangeEffect } from '@/ui/hooks/refs';
import { useComponentSize } from '@/ui/hooks/sizes';
import { useLayer } from '@/ui/hooks/useLayer';
import { isTouched } from '@/ui/keyboard/isTouched';
import { useIsKeyboardShowing } from '@/ui/keyboard/useIsKeyboardShowing';
import type { CvnTooltipHandle } from '@/ui/tooltip/CvnTooltip';
import { AutocompleteTooltip, suggestionId } from './AutocompleteTooltip';
import { keystrokeOf } from './keys';
import { NativeKeyEvent, TextInput, type TextInputProps } from './TextInput';
import { type AutocompletePick, AutocompleteTrigger } from './triggers';
import { useCaretLine } from './useCaretLine';
import {
  type FetchAutocompleteResults,
  type Suggestion,
  useTriggeredSuggestions,
} from './useTriggeredSuggestions';

export interface TextInputWithTriggeredAutocompleteProps<Result> extends TextInputProps {
  triggers?: readonly AutocompleteTrigger[];
  fetchAutocompleteResults?: FetchAutocompleteResults<Result>;
  /** The text is the caller's to change. */
  onAutocomplete?(pick: AutocompletePick<Result>): void;
}

const DEFAULT_TRIGGERS = [AutocompleteTrigger.AT];

/** Lists suggestions at the cursor's line while the word before the cursor begins with a trigger. */
export const TextInputWithTriggeredAutocomplete = <Result extends Suggestion>({
  triggers = DEFAULT_TRIGGERS,
  fetchAutocompleteResults,
  onAutocomplete,
  ...field
}: TextInputWithTriggeredAutocompleteProps<Result>) => {
  const tooltip = useRef<CvnTooltipHandle>(null);
  const listId = useId();
  const [isFocused, setIsFocused] = useState(false);
  const [activeIndex, setActiveIndex] = useState(0);
  // Where the selection starts. The text up to here is what `useCaretLine` measures.
  const [cursor, setCursor] = useState(0);
  const [size, onLayout] = useComponentSize();
  const { isKeyboardShowing } = useIsKeyboardShowing();
  const suggestions = useTriggeredSuggestions(triggers, fetchAutocompleteResults);
  const caretLine = useCaretLine(field, field.value?.slice(0, cursor) ?? '', size.height);
  // All that follows reads this and not `suggestions.offer`, so that a field without the focus
  // neither shows a list nor takes keys for it.
  const offer = isFocused ? suggestions.offer : undefined;

  useEffect(() => {
    if (offer) tooltip.current?.show();
    else tooltip.current?.hide();
  }, [offer]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the keyboard moves the field away from the list
  useEffect(() => tooltip.current?.hide(), [isKeyboardShowing]);

  // A text that is sent leaves an empty field, which keeps the focus.
  useChangeEffect(field.value, (value) => value || suggestions.drop());

  useLayer({ isActive: Boolean(offer), isTypingAid: true, onEscape: suggestions.drop });

  // An index without a result, such as the -1 of a row that is no longer offered, just closes the
  // list. Rows and results have to keep the same order, since one index serves both.
  const pick = (index: number) => {
    const selectedResult = offer?.results[index];
    suggestions.drop();
    if (offer && selectedResult) onAutocomplete?.({ ...offer.match, selectedResult });
  };

  const steerList = (event: TextInputKeyPressEvent) => {
    const stroke = keystrokeOf(event);
    // With Shift held, Enter, Tab and the arrows keep their usual meaning. `keystrokeOf` gives
    // nothing for a key that composes a character or was already dealt with.
    if (!offer || !stroke || stroke.shiftKey) return;
    const count = offer.rows.length;
    const acts: Record<string, (() => void) | undefined> = {
      // Both arrows wrap around. Of 3 rows, down from the last gives (2 + 1) % 3 = 0, and up from
      // the first gives (0 + 3 - 1) % 3 = 2. Without the added `count`, up would end at -1, as `%`
      // keeps the sign.
      [NativeKeyEvent.ARROW_DOWN]: () => setActiveIndex((activeIndex + 1) % count),
      [NativeKeyEvent.ARROW_UP]: () => setActiveIndex((activeIndex + count - 1) % count),
      [NativeKeyEvent.ENTER]: () => pick(activeIndex),
      [NativeKeyEvent.TAB]: () => pick(activeIndex),
    };
    const act = acts[stroke.key];
    if (!act) return;
    // Only for keys that steer the list; letters must still reach the field. Otherwise Enter would
    // also break the line or submit, and Tab would move the focus away.
    event.preventDefault();
    act();
  };

  // Known to browsers only.
  const withList = {
    'aria-autocomplete': 'list',
    'aria-controls': offer && listId,
    'aria-activedescendant': offer && suggestionId(listId, activeIndex),
  } as TextInputProps;

  // The handlers below stand after `{...field}` and so replace the caller's own, which is why each
  // has to call that one too. `withList` stands before it, so there the caller's props win.
  return (
    <View onLayout={onLayout}>
      <AutocompleteTooltip
        ref={tooltip}
        listId={listId}
        autocompleteContents={offer?.rows}
        activeIndex={isTouched() ? undefined : activeIndex}
        onAutocompleteSelect={({ selectedContent }) => pick(offer?.rows.indexOf(selectedContent) ?? -1)}
        onHide={() => setActiveIndex(0)}
        useOverlay={false}
        tooltipViewStyle={{ width: size.width }}
        tooltipViewExtraOffset={{ top: caretLine.top }}
      >
        <TextInput
          {...withList}
          {...field}
          onChangeText={(text) => {
            field.onChangeText?.(text);
            suggestions.onText(text);
          }}
          onSelectionChange={(event) => {
            field.onSelectionChange?.(event);
            suggestions.onSelection(event.nativeEvent.selection);
            setCursor(event.nativeEvent.selection.start);
          }}
          onKeyPress={(event) => {
            // Under a finger, Return is a line break whatever is offered.
            if (!isTouched()) steerList(event);
            // Called after the list had its turn, so the caller can tell from `isDefaultPrevented`
            // that a key was used up.
            field.onKeyPress?.(event);
          }}
          onFocus={(event) => {
            setIsFocused(true);
            field.onFocus?.(event);
          }}
          onBlur={(event) => {
            setIsFocused(false);
            suggestions.drop();
            field.onBlur?.(event);
          }}
          onSubmitEditing={(event) => {
            suggestions.drop();
            field.onSubmitEditing?.(event);
          }}
        />
      </AutocompleteTooltip>
      {isFocused && field.multiline && caretLine.copies}
    </View>
  );
};
