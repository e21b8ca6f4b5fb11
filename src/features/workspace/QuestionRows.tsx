import { type RefObject, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import type { Question } from '@/models/question';
import { TextClass } from '@/ui/text/textClasses';
import { _areAnswerOptionsEquivalent } from './answerOptions';
import { CreateCaseAnswerOptions } from './CreateCaseAnswerOptions';
import { CreateCaseQuestion } from './CreateCaseQuestion';
import { hasTitle } from './questionRules';
import type { Questions } from './useQuestions';

/** Scrolls so that a row's lower edge stands `offset` below the list's. */
export type Reveal = (row: RefObject<View | null>, offset: number) => void;

interface Props {
  questions: Questions;
  question: Question;
  autoFocus: boolean;
  reveal: Reveal;
  setIsDragging(isDragging: boolean): void;
}

/**
 * An editor tells what it holds also when it was left alone, and keeps that for as long as it is open. When it
 * repeats itself, the `newest` value stands, which may be a colleague's.
 */
const useChanges = <Value,>(first: Value, isSame: (a: Value, b: Value) => boolean) => {
  const told = useRef(first);
  return (value: Value, newest: Value) => {
    const isRepeated = isSame(value, told.current);
    told.current = value;
    return isRepeated ? newest : value;
  };
};

/** A question of the case editor, with its choices. */
export const QuestionRows = ({ question, questions, autoFocus, reveal, setIsDragging }: Props) => {
  const choices = useRef<View>(null);
  const isPlaceholder = question === questions.placeholder;
  const { title = '' } = question;
  const options = question.answerType?.options ?? [];
  const titleAfter = useChanges(title, Object.is);
  const optionsAfter = useChanges(options, _areAnswerOptionsEquivalent);
  return (
    <View style={styles.row}>
      <CreateCaseQuestion
        questionTitle={title}
        questionTitlePlaceholder={isPlaceholder ? t('create_case_question_add_new') : undefined}
        textType={TextClass.p3}
        autoFocus={autoFocus}
        onBegin={isPlaceholder ? () => questions.create(question) : undefined}
        onUpdateQuestionTitle={(told) => {
          if (!isPlaceholder) questions.setTitle(question, titleAfter(told, title));
        }}
      />
      {hasTitle(question) && (
        <View ref={choices} style={styles.choices}>
          <CreateCaseAnswerOptions
            showAnswerOptions
            answerOptions={options}
            onUpdateAnswerOptions={(told) => questions.setOptions(question, optionsAfter(told, options))}
            textType={TextClass.p4}
            useShowMoreContentsIndicator={false}
            onDragBegin={() => setIsDragging(true)}
            onDragEnd={() => setIsDragging(false)}
            onInputFocus={({ yOffset }) => reveal(choices, yOffset.bottom - 4 * spacingScale.standard)}
          />
        </View>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  row: { marginHorizontal: spacingScale.standard },
  choices: { marginTop: spacingScale[2] },
});
