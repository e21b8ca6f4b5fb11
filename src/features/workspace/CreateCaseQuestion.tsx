import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { t } from '@/base/strings';
import { useStateAndRef } from '@/ui/hooks/state';
import { TextInput, type TextInputProps } from '@/ui/input/TextInput';
import { TestId } from '@/ui/testId';
import { TextClass } from '@/ui/text/textClasses';
import { withoutLineBreaks } from './questionRules';

/** A title: it wraps as it grows, and the return key ends it. */
export const TITLE_FIELD = {
  multiline: true,
  autoExpand: true,
  scrollEnabled: false,
  autoCapitalize: 'sentences',
  returnKeyType: 'done',
  submitBehavior: 'blurAndSubmit',
  // A browser leaves the field on the return key only when somebody listens for it.
  onSubmitEditing: () => {},
} satisfies TextInputProps;

interface Props extends Pick<TextInputProps, 'textType' | 'isBold' | 'textStyle' | 'autoFocus'> {
  /** Read once. */
  questionTitle?: string;
  questionTitlePlaceholder?: string;
  onChangeTitle?(title: string): void;
  /** Whenever the field is left, changed or not. */
  onUpdateQuestionTitle(title: string): void;
  onQuestionFocus?(): void;
  /** The field is pressed, or typed into: the focus alone may only be on its way. */
  onBegin?(): void;
  textBoldness?: number;
  questionTitleInputStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
}

export const CreateCaseQuestion = ({
  questionTitle = '',
  questionTitlePlaceholder = t('create_case_question_title_placeholder'),
  onChangeTitle,
  onUpdateQuestionTitle,
  onQuestionFocus,
  onBegin,
  textType = TextClass.p1,
  textBoldness,
  questionTitleInputStyle,
  style,
  ...field
}: Props) => {
  const [text, setText, latestText] = useStateAndRef(questionTitle);

  return (
    <View testID={TestId.QUESTION_BANNER} style={style}>
      <TextInput
        {...TITLE_FIELD}
        {...field}
        aria-label={t('create_case_question_title_placeholder')}
        value={text}
        placeholder={questionTitlePlaceholder}
        textType={textType}
        boldness={textBoldness}
        customStyle={questionTitleInputStyle}
        onChangeText={(typed) => {
          onBegin?.();
          const title = withoutLineBreaks(typed);
          setText(title);
          onChangeTitle?.(title);
        }}
        onFocus={() => onQuestionFocus?.()}
        onPress={() => onBegin?.()}
        onBlur={() => {
          setText(latestText.current.trim());
          onUpdateQuestionTitle(latestText.current);
        }}
      />
    </View>
  );
};
