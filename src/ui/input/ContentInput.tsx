/*
 * Shows the text of a record and reports edits as copies of it with the new text; it keeps no
 * state, so the caller has to pass the copy back as `content`.
 */
import type { Content } from '@/models/content';
import { TextInput, type TextInputProps } from './TextInput';

export interface ContentInputProps extends Omit<TextInputProps, 'value'> {
  content: Content;
  onEdit?(args: { updatedContent: Content }): void;
  onSubmit?(args: { updatedContent: Content }): void;
}

/** Edits the text of a record. */
export const ContentInput = ({ content, onEdit, onSubmit, ...rest }: ContentInputProps) => (
  <TextInput
    {...rest}
    value={content.text ?? ''}
    onChangeText={(text) => {
      rest.onChangeText?.(text);
      onEdit?.({ updatedContent: { ...content, text } });
    }}
    onSubmitEditing={(event) => {
      rest.onSubmitEditing?.(event);
      // Only submission trims: " hi " reaches `onEdit` as typed, but `onSubmit` as "hi".
      const text = (event.nativeEvent.text ?? '').trim();
      onSubmit?.({ updatedContent: { ...content, text } });
    }}
  />
);
