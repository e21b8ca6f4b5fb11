import { type Ref, useImperativeHandle, useRef } from 'react';
import {
  type TextInput as NativeTextInput,
  type TextInputProps as NativeTextInputProps,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import type { CvnMarkup } from '@/models/markup/tags';
import { getDefaultBoldnessForIsBold, TextClass, textClassStyles } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { StyledField, setFieldProps } from './StyledField';
import { useFieldText } from './useFieldText';

export const DEFAULT_TEXT_CLASS = TextClass.p3;

/** Key names of key-press events. */
export const NativeKeyEvent = {
  ENTER: 'Enter',
  BACKSPACE: 'Backspace',
  TAB: 'Tab',
  ARROW_RIGHT: 'ArrowRight',
  ARROW_LEFT: 'ArrowLeft',
  ARROW_UP: 'ArrowUp',
  ARROW_DOWN: 'ArrowDown',
} as const;
export type NativeKeyEvent = (typeof NativeKeyEvent)[keyof typeof NativeKeyEvent];

export const KeyboardType = {
  DEFAULT: 'default',
  NUMBER: 'number-pad',
  DECIMAL: 'decimal-pad',
  NUMERIC: 'numeric',
  EMAIL: 'email-address',
  PHONE: 'phone-pad',
  URL: 'url',
} as const;
export type KeyboardType = (typeof KeyboardType)[keyof typeof KeyboardType];

export const ReturnKeyType = {
  DONE: 'done',
  GO: 'go',
  NEXT: 'next',
  SEARCH: 'search',
  SEND: 'send',
} as const;
export type ReturnKeyType = (typeof ReturnKeyType)[keyof typeof ReturnKeyType];

export const AutoCapitalize = {
  NONE: 'none',
  SENTENCES: 'sentences',
  WORDS: 'words',
  CHARACTERS: 'characters',
} as const;
export type AutoCapitalize = (typeof AutoCapitalize)[keyof typeof AutoCapitalize];

type Measuring = Pick<NativeTextInput, 'measure' | 'measureInWindow' | 'measureLayout'>;

export interface TextInputHandle extends Measuring {
  focus(): void;
  blur(): void;
  isFocused(): boolean;
  /** Leaves the caller's own value as it is, and does not call `onChangeText`. */
  clear(): void;
  /** The caller's value as the field last took it; what is typed into a field without one is not told. */
  getValue(): string | null | undefined;
  setNativeProps(props: object): void;
}

export interface TextInputProps extends Omit<NativeTextInputProps, 'value' | 'style' | 'children'> {
  ref?: Ref<TextInputHandle>;
  value?: string | null;
  /** Spans of `value`; text outside of them is not drawn. */
  markupMetadata?: CvnMarkup[];
  /** Off for callers whose value follows the edit later than in the same turn. */
  syncValueWithProp?: boolean;
  /** For a draft that outlasts the screen: links may close that. */
  isKeptElsewhere?: boolean;
  textType?: TextClass;
  /** A `TEXT_BOLDNESS`; `isBold` says what it is when absent. */
  boldness?: number;
  isBold?: boolean;
  textStyle?: StyleProp<TextStyle>;
  minimumHeight?: number;
  maximumHeight?: number;
  /** The field grows with its text beyond `maximumHeight`. */
  autoExpand?: boolean;
  customStyle?: StyleProp<TextStyle>;
  /** Of the container around the field. */
  style?: StyleProp<ViewStyle>;
}

/** The one text field of the app. */
export const TextInput = ({
  ref,
  value,
  defaultValue,
  markupMetadata,
  syncValueWithProp = true,
  isKeptElsewhere,
  onChangeText,
  textType = DEFAULT_TEXT_CLASS,
  isBold = false,
  boldness = getDefaultBoldnessForIsBold(isBold),
  textStyle,
  minimumHeight = 0,
  maximumHeight = 0,
  autoExpand = false,
  customStyle,
  style,
  multiline,
  scrollEnabled = multiline,
  ...rest
}: TextInputProps) => {
  const theme = useTheme();
  const field = useRef<NativeTextInput>(null);
  const { text, heldRef, edit, clear } = useFieldText({
    value,
    defaultValue,
    syncValueWithProp,
    isKeptElsewhere,
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: everything that it calls only reads refs and sets state
  useImperativeHandle(
    ref,
    () => ({
      focus: () => field.current?.focus(),
      blur: () => field.current?.blur(),
      isFocused: () => field.current?.isFocused() ?? false,
      clear,
      getValue: () => heldRef.current,
      measure: (callback) => field.current?.measure(callback),
      measureInWindow: (callback) => field.current?.measureInWindow(callback),
      measureLayout: (...args) => field.current?.measureLayout(...args),
      setNativeProps: (props) => setFieldProps(field.current, props),
    }),
    [],
  );

  // A caller that answers later still holds the spans of the text before the edit.
  const hasSpans = markupMetadata && text !== '' && text === value;

  return (
    <View style={[styles.container, style]}>
      <StyledField
        placeholderTextColor={theme.colors.placeholder}
        keyboardAppearance={theme.key}
        {...rest}
        ref={field}
        text={text}
        markups={hasSpans ? markupMetadata : undefined}
        mayHaveSpans={markupMetadata !== undefined}
        textType={textType}
        boldness={boldness}
        textStyle={[textClassStyles(theme, textType, boldness), styles.text, textStyle]}
        boxStyle={[
          minimumHeight > 0 && { minHeight: minimumHeight },
          !autoExpand && maximumHeight > 0 && { maxHeight: maximumHeight },
          customStyle,
        ]}
        multiline={multiline}
        scrollEnabled={scrollEnabled}
        onChangeText={(typed) => {
          edit(typed);
          onChangeText?.(typed);
        }}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  container: { overflow: 'visible' },
  text: { paddingVertical: 0 },
});
