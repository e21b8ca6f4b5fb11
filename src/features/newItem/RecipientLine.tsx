/*
 * Draws a text field at the end of a scrolling row of pills and turns key presses in it into
 * removals. The parent owns the text, the recipients and the field's ref; the marked pill is the
 * state kept here. Typing, leaving the field and removing somebody clear the mark, so a later
 * backspace starts again with marking.
 */
import { type RefObject, useRef, useState } from 'react';
import { Platform, type ScrollView, StyleSheet } from 'react-native';
import { t } from '@/base/strings';
import { AgentPillList } from '@/features/agents/AgentPillList';
import type { Agent } from '@/models/agent';
import { NativeKeyEvent, TextInput, type TextInputHandle, type TextInputProps } from '@/ui/input/TextInput';

interface Props extends Pick<TextInputProps, 'placeholder' | 'autoFocus' | 'onBlur' | 'readOnly'> {
  field: RefObject<TextInputHandle | null>;
  recipients: readonly Agent[];
  text: string;
  onChangeText(text: string): void;
  onFocus(): void;
  onRemove(agent: Agent): void;
}

/** The recipients as pills, and behind them the field. Backspace first marks the last one, then removes it. */
export const RecipientLine = ({ field, recipients, text, onChangeText, onRemove, ...input }: Props) => {
  const strip = useRef<ScrollView>(null);
  const [marked, setMarked] = useState<Agent>();
  // Android tells of a key when the text has changed already.
  const textAtLastKey = useRef<string>(undefined);

  // The focus goes back to the field, since a press on a pill's close icon may have taken it away.
  const remove = (agent: Agent) => {
    setMarked(undefined);
    onRemove(agent);
    field.current?.focus();
  };

  const onKeyPress: TextInputProps['onKeyPress'] = (event) => {
    // With "a" in the field on Android, the first backspace arrives when text is already "", but
    // the last key saw "a", so nothing is marked. The next backspace finds "" and marks the last
    // pill.
    const before = Platform.OS === 'android' ? textAtLastKey.current : text;
    textAtLastKey.current = text;
    if (event.nativeEvent.key !== NativeKeyEvent.BACKSPACE) return;
    if (marked) {
      // Keeps the key from also deleting in the field.
      event.preventDefault();
      remove(marked);
    } else if (before === '') setMarked(recipients.at(-1));
  };

  return (
    <AgentPillList
      ref={strip}
      agents={recipients}
      highlightedAgents={marked && [marked]}
      showCloseIcon
      onCloseIconPress={({ agent }) => remove(agent)}
      onAgentPress={({ agent }) => {
        // A tap marks a pill and a second tap unmarks it; the focus lets backspace act on it.
        field.current?.focus();
        setMarked(agent === marked ? undefined : agent);
      }}
      onContentSizeChange={() => strip.current?.scrollToEnd({ animated: false })}
      style={styles.strip}
      contentContainerStyle={styles.content}
      listFooterComponent={
        <TextInput
          {...input}
          ref={field}
          aria-label={t('to')}
          value={text}
          selectTextOnFocus
          autoCorrect={false}
          onKeyPress={onKeyPress}
          onChangeText={(typed) => {
            setMarked(undefined);
            onChangeText(typed);
          }}
          onBlur={(event) => {
            setMarked(undefined);
            input.onBlur?.(event);
          }}
          style={styles.field}
        />
      }
    />
  );
};

const styles = StyleSheet.create({
  strip: { flexGrow: 1, flexShrink: 1, flexBasis: 0 },
  content: { flexGrow: 1 },
  // The margin is for the focus ring, which the strip would cut off.
  field: { flexGrow: 1, width: 180, marginHorizontal: 4 },
});
