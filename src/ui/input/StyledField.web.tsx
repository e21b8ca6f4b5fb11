import { useImperativeHandle, useRef } from 'react';
import { TextInput as NativeTextInput, StyleSheet, type TextStyle, View } from 'react-native';
import { isTouched } from '@/ui/keyboard/isTouched';
import { useTheme } from '@/ui/theme/useTheme';
import { FieldMirror } from './FieldMirror.web';
import { keepCaret } from './keepCaret';
import type { StyledFieldProps } from './StyledField';
import { useSelectionReports } from './useSelectionReports.web';

export type { StyledFieldProps };

export const setFieldProps = (field: NativeTextInput | null, props: object) => {
  const { text, selection } = props as { text?: string; selection?: { start: number; end?: number } };
  const element = field as unknown as HTMLInputElement | null;
  if (!element) return;
  if (text !== undefined) element.value = text;
  if (selection) element.setSelectionRange(selection.start, selection.end ?? selection.start);
};

/** Phones zoom into a page whose focused field has smaller letters, and stay there. */
const MIN_TOUCH_FONT_SIZE = 16;

/**
 * A browser's field knows one style and does not grow. So a field of several lines or with styled text stands
 * over a copy of its text: the copy gives the height, and shows the styles through a field with clear letters.
 */
export const StyledField = ({
  ref,
  text,
  markups,
  mayHaveSpans,
  textType: _textType,
  boldness: _boldness,
  textStyle,
  boxStyle,
  scrollEnabled,
  submitBehavior,
  ...given
}: StyledFieldProps) => {
  const rest = {
    ...given,
    // The toolkit's field for browsers knows only the older form, and presses by another name.
    ...(submitBehavior && { blurOnSubmit: submitBehavior === 'blurAndSubmit' }),
    ...(given.onPress && { onClick: given.onPress }),
  };
  const { colors } = useTheme();
  const mirror = useRef<HTMLElement>(null);
  const field = useRef<NativeTextInput>(null);
  useImperativeHandle(ref, () => field.current as NativeTextInput);
  useSelectionReports(field, rest.onSelectionChange);
  const { fontSize = MIN_TOUCH_FONT_SIZE } = StyleSheet.flatten([textStyle, boxStyle]);
  const letters: TextStyle = { fontSize: isTouched() ? Math.max(fontSize, MIN_TOUCH_FONT_SIZE) : fontSize };
  const fieldStyle = [ring, { outlineColor: colors.blue }, textStyle, boxStyle, letters];
  const onChange: StyledFieldProps['onChange'] = (event) => {
    // Whoever gives spans knows better where the caret belongs.
    if (!rest.selection && !markups)
      keepCaret(event.target as unknown as HTMLInputElement, event.nativeEvent as unknown as Event);
    rest.onChange?.(event);
  };

  if (!rest.multiline && !markups && !mayHaveSpans) {
    return <NativeTextInput {...rest} ref={field} onChange={onChange} value={text} style={fieldStyle} />;
  }

  const scrolls = scrollEnabled !== false;
  return (
    <View style={stack}>
      <FieldMirror
        ref={mirror}
        text={text || rest.placeholder || ''}
        markups={markups}
        isMultiline={rest.multiline}
        style={[textStyle, boxStyle, letters]}
      />
      <NativeTextInput
        {...rest}
        ref={field}
        numberOfLines={rest.numberOfLines ?? 1}
        value={text}
        onChange={onChange}
        onScroll={(event) => {
          const { scrollTop, scrollLeft } = event.target as unknown as HTMLElement;
          mirror.current?.scrollTo(scrollLeft, scrollTop);
          rest.onScroll?.(event);
        }}
        style={[fieldStyle, layer, !scrolls && still, markups && clearLetters(colors.primaryText)]}
      />
    </View>
  );
};

const css = (style: Record<string, string | number>) => style as TextStyle;

const ring = css({ outlineOffset: 3, borderRadius: 2 });
const stack = css({ display: 'grid', flexGrow: 1, flexShrink: 1, minHeight: 0 });
const layer = css({ gridArea: '1 / 1', minWidth: 0 });
const still = css({ overflow: 'hidden' });
// A scrollbar would break the lines of the field elsewhere than those of the copy.
const clearLetters = (caretColor: string) =>
  css({ color: 'transparent', caretColor, scrollbarWidth: 'none' });
