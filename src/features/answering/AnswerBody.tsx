/*
 * Holds two parts of the answer card: the editable list of terms and the scrolling text of the
 * synthesis. Neither keeps any state of its own. The list shows what the answer's owner passes in
 * and hands every edit back through setList, while the synthesis just renders its text as
 * markdown.
 */
import { ScrollView, View } from 'react-native';
import { t } from '@/base/strings';
import { EntityNameInputWidget } from '@/features/terms/EntityNameInputWidget';
import { AnswerTypesEnum, type Question } from '@/models/question';
import { useScrollStop } from '@/ui/hooks/useScrollStop';
import { EditableListType } from '@/ui/list/editableListTypes';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useStyles } from '@/ui/theme/useTheme';
import { answerStyles } from './answerStyles';
import type { Answer } from './useAnswer';

interface ListProps extends Pick<Answer, 'list' | 'setList'> {
  question?: Question;
  isInsightCase: boolean;
}

export const AnswerList = ({ list, setList, question, isInsightCase }: ListProps) => {
  const styles = useStyles(answerStyles);
  // A selection question changes the list's type and keeps its rows to a single line, even in an
  // insight case.
  const isSelection = question?.answerType?.type === AnswerTypesEnum.SELECTION;
  // Names and metadata go back in one call, since the metadata is keyed by the names' client ids.
  // A question with options asks for an "other" term, one without asks for answers.
  return (
    <View style={styles.listBlock}>
      <EntityNameInputWidget
        {...list}
        type={isSelection ? EditableListType.SELECTION : EditableListType.ORDERED}
        multiline={isInsightCase && !isSelection}
        blurOnSubmit
        placeholder={t(question?.answerType?.options.length ? 'other' : 'answers_add')}
        editableListInputStyle={styles.listRow}
        onUpdateEntityNamesAndMetadata={(update) =>
          setList({
            entityNames: update.updatedEntityNames,
            entityNameClientIdToMetadataMap: update.updatedEntityNameClientIdToMetadataMap,
          })
        }
      />
    </View>
  );
};

/** What the collective thinks so far, for the solver to comment on. */
export const CoreSynthesis = ({ text }: { text: string }) => (
  <ScrollView {...useScrollStop('height')} style={useStyles(answerStyles).synthesis}>
    <Text type={TextClass.p4} enableParsingData enableMarkdownParsing selectable>
      {text}
    </Text>
  </ScrollView>
);
