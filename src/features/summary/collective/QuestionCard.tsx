/*
 * Draws what a group made of one question, as one or two cards. The opinion, the synthesis, the
 * request status and the reader's part in the case are read from the store through useOfCase, and
 * loading bars stand in until an opinion exists. After that the synthesis card and the answers
 * card are decided separately, so either, both or a failure note can appear. Both cards carry the
 * same row of respondents, and only the button beside it differs.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { insightSelectors } from '@/domain/insights/selectors';
import { insightSocketTypes } from '@/domain/insights/socketTypes';
import type { Question } from '@/models/question';
import { RequestStatus } from '@/models/score';
import { Button } from '@/ui/button/Button';
import { ButtonClass } from '@/ui/button/buttonClasses';
import { alertOkay } from '@/ui/overlay/failures';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { type OfCase, useOfCase } from '../hooks';
import { LoadingBars, NotLoaded } from '../LoadingBars';
import { openForEditing } from '../openForEditing';
import { cardStyle } from '../sectionStyles';
import { AnswerRows } from './AnswerRows';
import { Respondents } from './Respondents';
import { SynthesisText } from './SynthesisText';

interface Props extends OfCase {
  question: Question;
  questionIndex: number;
  showEdit?: boolean;
  toggleEdit?(questionIndex: number): void;
}

const FooterButton = (props: { title: string; onPress(): void }) => (
  <Button {...props} type={ButtonClass.BORDERED} textClass={TextClass.p4} />
);

/** The collective's synthesis of one question, its answers, and who gave them. */
export const QuestionCard = ({ contextIsrl, question, questionIndex, showEdit, toggleEdit }: Props) => {
  const styles = useStyles(createStyles);
  const of = { contextIsrl, questionId: question.id };
  const opinion = useOfCase(insightSelectors.collectiveOpinionForQuestionId, of);
  const synthesis = useOfCase(insightSelectors.synthesisForQuestion, of);
  const requestType = insightSocketTypes.REQUEST_TYPES.GET_COLLECTIVE;
  // The request type is part of the lookup, because the status wanted here is that of fetching the
  // collective.
  const status = useOfCase(insightSelectors.statusForQuestionRequest, { ...of, requestType });
  const isInsightCase = useOfCase(itemSettingSelectors.isInsightCase, of);
  const isCreator = useOfCase(itemSettingSelectors.isCreator, of);
  const hasFailed = status === RequestStatus.FAILURE;
  // This return must stay below the hooks, since React needs the same hooks in the same order on
  // each render. A failure without an opinion goes to the bars; a failure with an opinion at hand
  // is handled further down, where a synthesis can still be shown.
  if (!opinion) return <LoadingBars heights={[12, 12, 12]} hasFailed={hasFailed} />;

  const amend = () => {
    // toggleEdit is optional, so the button can appear with no editor behind it. Pressing it then
    // explains this in an alert instead of doing nothing.
    if (toggleEdit) toggleEdit(questionIndex);
    else alertOkay(t('amend_unavailable_modal_title'), t('amend_unavailable_modal_body'));
  };
  // Whatever is not an insight case counts as a training case, and openForEditing answers those
  // with an alert.
  const openWorkspace = () => openForEditing({ contextIsrl, isTrainingCase: !isInsightCase });

  const amendButton = showEdit && <FooterButton title={t('answer_edit_your_answer')} onPress={amend} />;
  /** The creator has no answer to update, but may change the choices. */
  const buttonFor = (title?: string) =>
    isCreator ? title && <FooterButton title={title} onPress={openWorkspace} /> : amendButton;

  // Stays undefined while the opinion has no data, which Respondents words as loading, unlike an
  // empty list.
  const respondents = opinion.data?.collaborators;
  const withRespondents = (button: ReactNode) => (
    <View style={styles.respondents}>
      <Respondents contextIsrl={contextIsrl} respondents={respondents} />
      {button}
    </View>
  );

  // Missing data and an empty list both count as unanswered. If there are no answer choices
  // either, the waiting text is shown; with 2 choices and no respondents, AnswerRows is drawn and
  // the creator gets the button to update them.
  const isUnanswered = !respondents?.length;
  // Only an insight case with synthesis text hides its answers. A training case with such text
  // shows both cards, and so does an insight case whose synthesis has no text.
  const showAnswers = !(isInsightCase && synthesis?.text);
  return (
    <View style={styles.column}>
      {synthesis && (
        <View style={styles.card}>
          {withRespondents(amendButton)}
          {synthesis.text ? <SynthesisText text={synthesis.text} /> : null}
        </View>
      )}
      {showAnswers && hasFailed && <NotLoaded />}
      {showAnswers &&
        !hasFailed &&
        (isUnanswered && !question.answerType?.options.length ? (
          <View style={styles.card}>
            <Text type={TextClass.p3} style={styles.waiting}>
              {t('answer_waiting_for_responses')}
            </Text>
            {withRespondents(showEdit && buttonFor(t('answers_add_answer_choices')))}
          </View>
        ) : (
          <View style={styles.card}>
            <AnswerRows
              contextIsrl={contextIsrl}
              questionId={question.id}
              opinion={opinion}
              isInsightCase={isInsightCase}
            />
            {withRespondents(buttonFor(isUnanswered ? t('answers_update_answer_choices') : undefined))}
          </View>
        ))}
    </View>
  );
};

const createStyles = (theme: Theme) =>
  ({
    column: { gap: spacingScale[2], marginTop: spacingScale.tiny },
    card: { ...cardStyle(theme), gap: spacingScale[5] },
    respondents: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      justifyContent: 'space-between',
      gap: spacingScale[2],
    },
    waiting: { fontStyle: 'italic', color: theme.colors.placeholder },
  }) as const;
