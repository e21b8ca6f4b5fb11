/*
 * Draws a text field with a list of entries above it, from which one is picked by press or by
 * keyboard. The text, the open state and the active row live here, while the entries come from the
 * parent: it hears each text through `onInputChange` and answers with a new `searchTermList`. The
 * arrow keys move only `activeIndex`, and the field points to that row by its id. Picking fills
 * the field with the title and closes the list.
 */
import { useEffect, useId, useRef, useState } from 'react';
import { type FlatList, StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { useStateAndRef } from '@/ui/hooks/state';
import { TextEntryInput, type TextEntryInputProps } from '@/ui/input/TextEntryInput';
import { NativeKeyEvent, type TextInputProps } from '@/ui/input/TextInput';
import { Keyboard } from '@/ui/keyboard/CvnKeyboardProvider';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { getRowId, type SearchEntry, SearchInputResultList } from './SearchInputResultList';

/**
 * These props are left out of the inherited ones because the component sets them itself or, like
 * `onBlur`, gives them another signature.
 */
type OwnedByEntry = 'value' | 'defaultValue' | 'onChangeText' | 'onBlur' | 'onFocus';

export interface SearchInputProps<Data = unknown> extends Omit<TextEntryInputProps, OwnedByEntry> {
  searchTermList?: readonly SearchEntry<Data>[];
  /** The list still answers an earlier text, so Return takes nothing from it unasked. */
  isSearching?: boolean;
  /** Hears of the text at the start and after every change. */
  onInputChange?(text: string): void;
  onSelectResult?(entry: SearchEntry<Data>): void;
  /** The text was changed by hand, and no longer stands for the entry that was picked. */
  onUnselect?(text: string): void;
  onCancelPress?(): void;
  onBlur?(text: string): void;
  initialShowSearchResults?: boolean;
  initialValue?: string;
  showCancelButton?: boolean;
  disabled?: boolean;
}

type KeyPress = Parameters<NonNullable<TextInputProps['onKeyPress']>>[0];

/** A text field with the entries that it finds above it. */
export const SearchInput = <Data,>({
  searchTermList = [],
  isSearching = false,
  onInputChange,
  onSelectResult,
  onUnselect,
  onCancelPress,
  onBlur,
  initialShowSearchResults = false,
  initialValue = '',
  showCancelButton = true,
  disabled = false,
  ...rest
}: SearchInputProps<Data>) => {
  const { blue } = useTheme().colors;
  const [text, setText, textRef] = useStateAndRef(initialValue);
  const [isOpen, setIsOpen] = useState(initialShowSearchResults);
  // -1 means that no row has been reached with the arrow keys.
  const [activeIndex, setActiveIndex] = useState(-1);
  const list = useRef<FlatList<SearchEntry>>(null);
  const listId = useId();
  // Being open isn't enough: a disabled field or an empty list shows nothing. Escape, Return and
  // the accessibility attributes go by this value and not by `isOpen`.
  const isListShown = isOpen && !disabled && searchTermList.length > 0;

  // biome-ignore lint/correctness/useExhaustiveDependencies: told of each text once, whoever listens
  useEffect(() => onInputChange?.(text), [text]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another list starts again at its top
  useEffect(() => {
    // The index belonged to the old list. If it were kept, Return could pick an entry that the
    // user hasn't reached.
    setActiveIndex(-1);
    list.current?.scrollToOffset({ offset: 0, animated: false });
  }, [searchTermList]);

  // The text is set before the keyboard is dismissed, because losing the focus reports the current
  // text to `onBlur`. `onUnselect` isn't called here, as it belongs to typing, but the effect
  // above still reports the title.
  const pick = (entry: SearchEntry<Data>) => {
    setText(entry.title);
    onSelectResult?.(entry);
    Keyboard.dismiss();
    setIsOpen(false);
  };

  const step = (by: number) => {
    const { length } = searchTermList;
    // An arrow key also opens a list again that Escape or a pick had closed.
    setIsOpen(true);
    // Wraps around at both ends. With 5 entries and none active, down gives (-1 + 1 + 5) % 5 = 0,
    // the first; up counts from 0 and gives (0 - 1 + 5) % 5 = 4, the last. Down from 4 gives 10 %
    // 5 = 0. The length is checked because a remainder by zero is NaN.
    if (length > 0) setActiveIndex((index) => (Math.max(index, by < 0 ? 0 : -1) + by + length) % length);
  };

  const onKeyPress = (event: KeyPress) => {
    const { key } = event.nativeEvent;
    if (key === NativeKeyEvent.ARROW_DOWN) step(1);
    else if (key === NativeKeyEvent.ARROW_UP) step(-1);
    else if (key === 'Escape' && isListShown) setIsOpen(false);
    else return;
    // Only handled keys get here. Others keep their usual effect, and so does Escape when no list
    // is shown, which leaves it to whatever surrounds the field.
    event.preventDefault();
    event.stopPropagation();
  };

  return (
    <View style={styles.container}>
      {isListShown && showCancelButton && (
        <CvnPressableOpacity
          onPress={() => {
            // Cancelling closes the list but leaves the typed text as it is.
            Keyboard.dismiss();
            setIsOpen(false);
            onCancelPress?.();
          }}
          style={styles.cancel}
        >
          <Text type={TextClass.p3} isBold style={{ color: blue }}>
            {t('cancel')}
          </Text>
        </CvnPressableOpacity>
      )}
      {isListShown && (
        <SearchInputResultList
          ref={list}
          id={listId}
          aria-label={rest['aria-label'] ?? rest.placeholder}
          data={searchTermList}
          activeIndex={activeIndex}
          onPress={pick as (entry: SearchEntry) => void}
        />
      )}
      <TextEntryInput
        role="combobox"
        aria-expanded={isListShown}
        {...{
          'aria-autocomplete': 'list',
          'aria-controls': isListShown ? listId : undefined,
          'aria-activedescendant':
            isListShown && activeIndex >= 0 ? getRowId(listId, activeIndex) : undefined,
        }}
        autoComplete="off"
        // Somebody who comes to change the value can type at once.
        selectTextOnFocus
        {...rest}
        editable={!disabled}
        value={text}
        onChangeText={(typed) => {
          setIsOpen(true);
          setText(typed);
          onUnselect?.(typed);
        }}
        onKeyPress={onKeyPress}
        submitBehavior="submit"
        onSubmitEditing={() => {
          // With a current list Return takes the first entry when none is active, as -1 becomes 0.
          // While a search runs, -1 stays and finds no entry, so only a row that was reached with
          // the arrow keys can be picked.
          const entry = searchTermList[isSearching ? activeIndex : Math.max(activeIndex, 0)];
          if (isListShown && entry) pick(entry);
        }}
        onFocus={() => setIsOpen(true)}
        onBlur={() => {
          setIsOpen(false);
          onBlur?.(textRef.current);
        }}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  container: { gap: spacingScale[3] },
  cancel: { alignSelf: 'flex-end' },
});
