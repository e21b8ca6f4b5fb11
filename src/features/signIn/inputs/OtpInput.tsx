import { type Ref, useCallback, useEffect, useImperativeHandle, useRef } from 'react';
import { Platform, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { onDeviceEvent } from '@/base/device/events';
import { spacingScale } from '@/base/spacing';
import { fill, t } from '@/base/strings';
import { useSyncedRef } from '@/ui/hooks/refs';
import { useStateAndRef, useSyncedStateAndRef } from '@/ui/hooks/state';
import {
  KeyboardType,
  NativeKeyEvent,
  TextInput,
  type TextInputHandle,
  type TextInputProps,
} from '@/ui/input/TextInput';

export interface OtpInputHandle {
  focus(): void;
  blur(): void;
  /** One character per box, a blank for an empty one. */
  getValue(): string;
  setValue(text: string): void;
  /** After a failed try. The code stays to be corrected, but what is typed into the first box begins a new one. */
  startOver(): void;
}

interface OtpInputProps extends Omit<TextInputProps, 'ref' | 'value' | 'onChangeText' | 'style'> {
  ref?: Ref<OtpInputHandle>;
  value?: string;
  numInputs?: number;
  /** Hears of each new code, without the blanks at its ends. */
  onChangeText?(code: string): void;
  style?: StyleProp<ViewStyle>;
  textInputStyle?: StyleProp<ViewStyle>;
  textInputFocusedStyle?: StyleProp<ViewStyle>;
}

/** In a browser, Tab moves the focus by itself, and out of the code after the last box. */
const HANDLES_TAB = Platform.OS !== 'web';

const { BACKSPACE, TAB, ARROW_LEFT, ARROW_UP, ARROW_RIGHT, ARROW_DOWN } = NativeKeyEvent;
const FORWARD: readonly string[] = HANDLES_TAB ? [TAB, ARROW_RIGHT, ARROW_DOWN] : [ARROW_RIGHT, ARROW_DOWN];
const BACK: readonly string[] = [ARROW_LEFT, ARROW_UP];

/** The code after box `index` of `length` took a new text, which may hold several characters or none. */
const replaceAt = (code: string, index: number, text: string, length: number) => {
  const filled = code.padEnd(length);
  return (filled.slice(0, index) + text + filled.slice(index + 1)).slice(0, length).padEnd(length);
};

const findCode = (text: string, length: number) =>
  new RegExp(`(?<!\\d)\\d{${length}}(?!\\d)`).exec(text)?.[0];

/** A whole code in what a box has taken, which may stand before or behind the character that it held. */
const findPasted = (text: string, held: string, length: number) =>
  [text, text.startsWith(held) && text.slice(1), text.endsWith(held) && text.slice(0, -1)]
    .map((pasted) => pasted && findCode(pasted, length))
    .find(Boolean);

/** A digit that was typed beside the one that a box holds takes its place. */
const withoutHeld = (typed: string, held: string) => (typed.length === 2 ? typed.replace(held, '') : typed);

/** A row of boxes for the characters of a one-time code. */
export const OtpInput = ({
  ref,
  value: givenValue = '',
  numInputs = 6,
  onChangeText,
  style,
  textInputStyle,
  textInputFocusedStyle,
  ...rest
}: OtpInputProps) => {
  const [value, setValue, valueRef] = useSyncedStateAndRef(givenValue);
  const [focusIndex, setFocusIndex, focusIndexRef] = useStateAndRef(0);
  const boxes = useRef<(TextInputHandle | null)[]>([]);
  const hasFailed = useRef(false);
  const latestOnChangeText = useSyncedRef(onChangeText);

  useEffect(() => boxes.current[focusIndex]?.focus(), [focusIndex]);

  useEffect(() => {
    const report = setTimeout(() => latestOnChangeText.current?.(value.trim()));
    return () => clearTimeout(report);
  }, [value, latestOnChangeText]);

  // Whoever gives the code that stands there once more means it: the first try may never have arrived.
  const give = useCallback(
    (code: string) =>
      code === valueRef.current ? latestOnChangeText.current?.(code.trim()) : setValue(code),
    [valueRef, latestOnChangeText, setValue],
  );

  useEffect(
    () => onDeviceEvent('sms', (message) => give(findCode(message, numInputs) ?? '')),
    [numInputs, give],
  );

  useImperativeHandle(
    ref,
    () => ({
      focus: () => boxes.current[focusIndexRef.current]?.focus(),
      blur: () => boxes.current[focusIndexRef.current]?.blur(),
      getValue: () => valueRef.current,
      setValue,
      startOver: () => {
        hasFailed.current = true;
        boxes.current[0]?.focus();
      },
    }),
    [focusIndexRef, valueRef, setValue],
  );

  const type = (index: number, text: string) => {
    const characters = text.replace(/[\s-]/g, '');
    if (text && !characters) return;
    const held = valueRef.current.padEnd(numInputs).charAt(index);
    const pasted = findPasted(text, held, numInputs) || findPasted(characters, held, numInputs);
    const typed = withoutHeld(characters, held);
    // Typed over a complete code, each digit would make another complete one, which would be sent.
    const before = hasFailed.current && index === 0 ? '' : valueRef.current;
    hasFailed.current = false;
    give(pasted || replaceAt(before, index, typed, numInputs));
    setFocusIndex(Math.min(index + (pasted || typed).length, numInputs - 1));
  };

  const press = (index: number, key: string) => {
    if (key === BACKSPACE && !valueRef.current.charAt(index).trim()) return Math.max(index - 1, 0);
    if (FORWARD.includes(key)) return (index + 1) % numInputs;
    if (BACK.includes(key)) return (index - 1 + numInputs) % numInputs;
    return undefined;
  };

  return (
    <View style={[styles.row, style]}>
      {Array.from({ length: numInputs }, (_, index) => {
        const character = value.charAt(index).trim();
        return (
          <TextInput
            // biome-ignore lint/suspicious/noArrayIndexKey: a box is its position
            key={index}
            aria-label={fill(t('digit_of_code'), { '%d': index + 1, '%n': numInputs })}
            autoComplete={index === 0 ? 'one-time-code' : 'off'}
            textContentType="oneTimeCode"
            keyboardType={KeyboardType.NUMBER}
            selectTextOnFocus={character !== ''}
            {...rest}
            ref={(box) => {
              boxes.current[index] = box;
            }}
            value={character}
            onChangeText={(text) => type(index, text)}
            onFocus={(event) => {
              setFocusIndex(index);
              rest.onFocus?.(event);
            }}
            onKeyPress={(event) => {
              const { key } = event.nativeEvent;
              const next = press(index, key);
              // A box reports no change when its digit is typed again.
              if (key === character) {
                event.preventDefault();
                type(index, key);
              } else if (next !== undefined) {
                // Else the box that gets the focus would handle the key, too.
                event.preventDefault();
                setFocusIndex(next);
              }
              rest.onKeyPress?.(event);
            }}
            customStyle={[styles.character, rest.customStyle]}
            style={[styles.box, textInputStyle, index === focusIndex && textInputFocusedStyle]}
          />
        );
      })}
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: spacingScale[2] },
  box: { flex: 1 },
  character: { textAlign: 'center', width: '100%' },
});
