import type { Ref } from 'react';
import {
  TextInput as NativeTextInput,
  type StyleProp,
  StyleSheet,
  type TextInputProps,
  type TextStyle,
} from 'react-native';
import type { CvnMarkup } from '@/models/markup/tags';
import { Text } from '@/ui/text/Text';
import type { TextClass } from '@/ui/text/textClasses';

export interface StyledFieldProps extends Omit<TextInputProps, 'value' | 'defaultValue' | 'style'> {
  ref: Ref<NativeTextInput>;
  text: string;
  /** Spans of the text, drawn as styled runs of it. */
  markups?: CvnMarkup[];
  /** Also while there are none: a browser's field that changed its build for the first span would lose the focus. */
  mayHaveSpans?: boolean;
  textType: TextClass;
  boldness: number;
  textStyle: StyleProp<TextStyle>;
  /** Height limits and the caller's own style, laid over the text style. */
  boxStyle: StyleProp<TextStyle>;
}

/** A selection is no property that a drawn field would follow. */
export const setFieldProps = (
  field: NativeTextInput | null,
  { selection, ...props }: { selection?: { start: number; end?: number } },
) => {
  if (selection) field?.setSelection(selection.start, selection.end ?? selection.start);
  else field?.setNativeProps(props);
};

/** An editable text that shows its markup. */
export const StyledField = ({
  text,
  markups,
  mayHaveSpans,
  textType,
  boldness,
  textStyle,
  boxStyle,
  ...rest
}: StyledFieldProps) => {
  const style = [rest.multiline && styles.several, textStyle, boxStyle];
  // Only what it is given as its value does a phone's field put back when the caller refuses an edit.
  if (!markups && !mayHaveSpans) return <NativeTextInput {...rest} value={text} style={style} />;
  return (
    <NativeTextInput {...rest} style={style}>
      {markups ? (
        <Text
          type={textType}
          boldness={boldness}
          style={textStyle}
          value={text}
          markupMetadata={markups}
          useComponentForMetadataRender={false}
        />
      ) : (
        <Text type={textType} boldness={boldness} style={textStyle}>
          {text}
        </Text>
      )}
    </NativeTextInput>
  );
};

const styles = StyleSheet.create({
  // Android would put the first line into the middle of a high field.
  several: { textAlignVertical: 'top' },
});
