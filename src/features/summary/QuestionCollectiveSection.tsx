/*
 * Lists the finalized, non-empty questions of a case, each in a `SafeView` with its title and a
 * `QuestionCard`. Selectors supply the questions and the settings that decide what is shown around
 * each card. Fetching isn't started on render: `reload` runs as the retry function of a question's
 * `SafeView` and asks for that one question again.
 */
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { DateTime } from '@/base/dateTime';
import { ItemActionEnum } from '@/base/enums';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { insightActions } from '@/domain/insights/actions';
import { insightSelectors } from '@/domain/insights/selectors';
import { useTimeText } from '@/ui/hooks/useTimeText';
import { InfoSection } from '@/ui/section/InfoSection';
import { SafeView } from '@/ui/section/SafeView';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { QuestionCard } from './collective/QuestionCard';
import { type OfCase, useOfCase, useReportMissingQuestion } from './hooks';
import { SIDE_MARGIN } from './sectionStyles';

interface Props extends OfCase {
  showEdit?: boolean;
  /** Opens the answer to that question again. */
  toggleEdit?(questionIndex: number): void;
}

/**
 * The time comes from the final insight when there is one, and from the present moment when there
 * is none yet. An insight without `submittedAt` gives no time, so the optional call yields
 * undefined instead of throwing.
 */
const AnsweredAt = ({ contextIsrl }: OfCase) => {
  const insight = useOfCase(insightSelectors.finalInsightForContextIsrl, { contextIsrl });
  const time = useTimeText(() =>
    (insight ? insight.submittedAt : new DateTime())?.getPrettyTimeStringRelativeShortest(),
  );
  return (
    <Text type={TextClass.p4} style={styles.italic}>
      <Text type={TextClass.p4} isBold style={styles.italic}>{`${t('you_answered')}: `}</Text>
      {time}
    </Text>
  );
};

/** What the collective says to each question of a case. The summary's entry fetches it. */
export const QuestionCollectiveSection = ({ contextIsrl, showEdit, toggleEdit }: Props) => {
  const dispatch = useDispatch();
  // All the selectors below are asked about the same case, so they share this argument.
  const of = { contextIsrl };
  // The index that a card and `toggleEdit` get is a position in this filtered list, counted from
  // 0.
  const questions = useOfCase(insightSelectors.finalizedNonEmptyQuestionsForContextIsrl, of);
  const allowedActions = useOfCase(itemSettingSelectors.allowedActions, of);
  const isInsightCase = useOfCase(itemSettingSelectors.isInsightCase, of);
  const isTrainingCase = useOfCase(itemSettingSelectors.isTrainingCase, of);
  const isSolver = useOfCase(itemSettingSelectors.isSolver, of);
  // This has to stand before the early return: with an empty list `questions[0]` is undefined, and
  // that is the case the hook must get to see. React also needs the same hooks to run on each
  // render.
  useReportMissingQuestion('QuestionCollectiveSection', contextIsrl, questions[0]);
  if (questions.length === 0) return null;

  // Without an id the request isn't narrowed to one question. The retry below passes the id of the
  // question whose block failed.
  const reload = (questionId?: number) => {
    // Nothing is requested unless the allowed actions are loaded and include viewing the
    // collective. While they are still undefined, a retry does nothing.
    if (!allowedActions?.includes(ItemActionEnum.VIEW_COLLECTIVE)) return;
    const getCollective = () => dispatch(insightActions.getCollective(contextIsrl, questionId));
    // An insight case asks for the synthesis first and hands the collective request over as its
    // `alwaysCallback`. Other cases have no synthesis step and ask for the collective at once.
    if (isInsightCase)
      dispatch(
        insightActions.getQuestionSynthesis({ contextIsrl, questionId, alwaysCallback: getCollective }),
      );
    else getCollective();
  };

  return (
    <InfoSection animateIn title={t('collective_synthesis')}>
      <View style={styles.blocks}>
        {questions.map((question, index) => (
          <SafeView key={question.id} retryFunction={() => reload(question.id)} style={styles.block}>
            {!(isInsightCase && questions.length === 1) && (
              <Text role="heading" aria-level={3} type={TextClass.p3} isBold>
                {question.title?.trim()}
              </Text>
            )}
            {isTrainingCase && isSolver && <AnsweredAt contextIsrl={contextIsrl} />}
            <QuestionCard
              contextIsrl={contextIsrl}
              question={question}
              questionIndex={index}
              showEdit={showEdit}
              toggleEdit={toggleEdit}
            />
          </SafeView>
        ))}
      </View>
    </InfoSection>
  );
};

const styles = StyleSheet.create({
  blocks: { gap: spacingScale[7], marginHorizontal: SIDE_MARGIN },
  block: { gap: spacingScale[2] },
  italic: { fontStyle: 'italic' },
});
