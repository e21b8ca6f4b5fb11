/*
 * Turns typed text into pills: finished ones come from `contents`, and the text in progress is
 * held here as `entry`. Return, blur and the handle's `submit` meet in `finish`, which empties the
 * entry and passes the trimmed text to `onCreateContent`; the pill appears once the caller adds it
 * to `contents`. With `onSubmitEntry` given, `finish` does nothing. A chosen suggestion skips
 * `finish` and goes to `onAutocompleteContent`.
 */
import { type ComponentType, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { Content } from '@/models/content';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { useSyncedRef } from '@/ui/hooks/refs';
import { useStateAndRef } from '@/ui/hooks/state';
import { Icon, IconType } from '@/ui/icons/Icon';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { TestId } from '@/ui/testId';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_MAX } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { ContentInput, type ContentInputProps } from './ContentInput';
import { PillText } from './PillText';
import { KeyboardType, type TextInputHandle, type TextInputProps } from './TextInput';

export interface ContentPillInputHandle extends TextInputHandle {
  /** What is being typed. */
  readonly value: Content;
  /** Makes a pill of it. */
  submit(): void;
}

/**
 * What an `InputType` can count on; one that needs more, such as `fetchAutocompleteContents`, has
 * to be wrapped with it filled in.
 */
type EntryProps = ContentInputProps & {
  onAutocomplete?(args: { autocompletedContent: Content }): void;
};

/**
 * The text, focus and blur are handled inside, so `value`, `onFocus` and `onBlur` are left out;
 * `onInputFocus` and `onInputBlur` tell of the latter two without an event.
 */
export interface ContentPillInputWidgetProps
  extends Omit<TextInputProps, 'ref' | 'value' | 'onFocus' | 'onBlur'> {
  ref?: Ref<ContentPillInputHandle>;
  InputType?: ComponentType<EntryProps>;
  contents?: readonly Content[];
  onCreateContent?(args: { content: Content }): void;
  onDeleteContent?(args: { content: Content }): void;
  onAutocompleteContent?(args: { autocompletedContent: Content }): void;
  onInputFocus?(): void;
  onInputBlur?(): void;
  inputStyle?: StyleProp<ViewStyle>;
  inputTextStyle?: StyleProp<TextStyle>;
  displayTextClass?: TextClass;
  uppercasePillText?: boolean;
  /** Gets what Return ends, in place of a new pill; the text then stays until `clear`. */
  onSubmitEntry?(args: { content: Content }): void;
}

const newEntry = () => Content.fromJS({ text: '' });

/** A row of pills with a field at its end, whose finished text becomes the next pill. */
export const ContentPillInputWidget = ({
  ref,
  InputType = ContentInput,
  contents = [],
  onCreateContent,
  onDeleteContent,
  onAutocompleteContent,
  placeholder = t('content_pill_placeholder').toUpperCase(),
  onInputFocus,
  onInputBlur,
  inputStyle,
  inputTextStyle,
  displayTextClass = TextClass.p4,
  style,
  uppercasePillText = true,
  onSubmitEntry,
  ...rest
}: ContentPillInputWidgetProps) => {
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const field = useRef<TextInputHandle>(null);
  // `useState(newEntry)[0]` builds the first entry once, where a plain call would build one at
  // every render. The handle and the blur read `entryRef`.
  const [entry, setEntry, entryRef] = useStateAndRef(useState(newEntry)[0]);
  // The handle below keeps the `finish` of the first render, which reaches the caller's present
  // callbacks through this ref.
  const latest = useSyncedRef({ onCreateContent, onSubmitEntry });

  const finish = (content: Content) => {
    const text = content.text?.trim();
    // Text of spaces alone makes no pill and also stays in the field, as the entry is not
    // replaced.
    if (!text || latest.current.onSubmitEntry) return;
    // With the entry replaced, a blur that follows Return finds no text to make a second pill of.
    setEntry(newEntry());
    latest.current.onCreateContent?.({ content: { ...content, text } });
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: all that it calls reads refs
  useImperativeHandle(ref, () => {
    const input = field.current as TextInputHandle;
    // Copies the field's members as they are at mount; those listed after it win, so `clear` here
    // stands in for the field's own.
    return {
      ...input,
      // A getter, because the handle is built once: a plain property would hold the first entry
      // for good.
      get value() {
        return entryRef.current;
      },
      clear: () => {
        input.clear();
        // The state must be emptied along with the field, since the next render gives the field
        // `entry` again.
        setEntry(newEntry());
      },
      // Does nothing while `onSubmitEntry` is given: only Return reaches that callback.
      submit: () => finish(entryRef.current),
    };
  }, []);

  return (
    <View style={[styles.row, style]}>
      {contents.map((content) => (
        <View key={content.clientGeneratedUuid ?? content.id} style={styles.pill}>
          <PillText text={content.text} type={displayTextClass} isUppercase={uppercasePillText} />
          <CvnPressableOpacity
            aria-label={`${t('delete')} ${content.text}`}
            hitSlop={LARGE_HIT_SLOP}
            onPress={() => onDeleteContent?.({ content })}
          >
            <Icon type={IconType.CLOSE} iconSize={10} />
          </CvnPressableOpacity>
        </View>
      ))}
      <InputType
        aria-label={placeholder}
        keyboardType={KeyboardType.DEFAULT}
        autoCorrect
        {...rest}
        ref={field}
        content={entry}
        placeholder={placeholder}
        textType={TextClass.p4}
        testID={`${TestId.INPUT}-ContentPillInputWidget`}
        submitBehavior={entry.text ? 'submit' : 'blurAndSubmit'}
        onEdit={({ updatedContent }) => setEntry({ ...updatedContent, text: updatedContent.text ?? '' })}
        onSubmit={({ updatedContent }) => {
          // Called for blank text too, which `finish` would turn away.
          onSubmitEntry?.({ content: updatedContent });
          finish(updatedContent);
        }}
        onAutocomplete={({ autocompletedContent }) => {
          onAutocompleteContent?.({ autocompletedContent });
          // The typed beginning, say "te", is dropped for the chosen record, so that a later blur
          // makes no pill of it.
          setEntry(newEntry());
        }}
        onFocus={() => onInputFocus?.()}
        onBlur={() => {
          // Text left in the field becomes a pill, and the caller hears of that before the blur.
          finish(entryRef.current);
          onInputBlur?.();
        }}
        customStyle={[styles.field, rest.customStyle]}
        textStyle={inputTextStyle}
        style={[styles.entry, { borderColor: colors.placeholder }, inputStyle]}
      />
      {/* For fingers only: whoever uses the keyboard reaches the field itself. */}
      <View
        aria-hidden
        onStartShouldSetResponder={() => true}
        onResponderRelease={() => field.current?.focus()}
        style={styles.rest}
      />
    </View>
  );
};

/**
 * Shared by the pills and the entry. `maxWidth` holds a long pill to the width of the row, so that
 * its text scrolls.
 */
const outline = {
  borderWidth: 1,
  borderRadius: BORDER_RADIUS_MAX,
  maxWidth: '100%',
} as const;

const getStyles = ({ colors }: Theme) => ({
  row: {
    flexDirection: 'row' as const,
    flexWrap: 'wrap' as const,
    columnGap: spacingScale[2],
    rowGap: spacingScale[1],
  },
  pill: {
    ...outline,
    flexDirection: 'row' as const,
    alignItems: 'center' as const,
    gap: spacingScale[2],
    paddingHorizontal: spacingScale[3],
    paddingVertical: spacingScale[1],
    borderColor: colors.primaryBackgroundInverse,
  },
  entry: outline,
  field: {
    minWidth: 88,
    maxWidth: '100%' as const,
    paddingHorizontal: spacingScale[3],
    paddingVertical: spacingScale[1],
    borderRadius: BORDER_RADIUS_MAX,
    outlineOffset: 0,
  },
  rest: { flexGrow: 1, minWidth: spacingScale[4] },
});
