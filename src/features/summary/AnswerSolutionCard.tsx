import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { insightSelectors } from '@/domain/insights/selectors';
import { insightSocketTypes } from '@/domain/insights/socketTypes';
import type { Question } from '@/models/question';
import { RequestStatus } from '@/models/score';
import { Icon, IconType } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { GoalProgress } from './GoalProgress';
import { type OfCase, useOfCase } from './hooks';
import { LoadingBars } from './LoadingBars';
import { cardStyle, SIDE_MARGIN } from './sectionStyles';
import { TextLink } from './TextLink';
import { useCorrectAnswer } from './useCorrectAnswer';

export interface AnswerListeners {
  onCorrectAnswerLoaded?(): void;
  /** The question's solutions have arrived. */
  closeSubmitCaseModal?(): void;
}

interface Props extends OfCase, AnswerListeners {
  question: Question;
  openAnswersScreen(): void;
}

const useWhenItBecomes = (isSo: boolean, wasSoAtFirst: boolean, listener?: () => void) => {
  const wasSo = useRef(wasSoAtFirst);
  useEffect(() => {
    if (isSo && !wasSo.current) listener?.();
    wasSo.current = isSo;
  }, [isSo, listener]);
};

export const AnswerSolutionCard = ({
  contextIsrl,
  question,
  openAnswersScreen,
  onCorrectAnswerLoaded,
  closeSubmitCaseModal,
}: Props) => {
  const styles = useStyles(createStyles);
  const { green } = useTheme().colors;
  const solutions = useOfCase(insightSelectors.solutionsForQuestionIdV2, { contextIsrl, question });
  const requestType = insightSocketTypes.REQUEST_TYPES.GET_QUESTION_SOLUTIONS;
  const status = useOfCase(insightSelectors.statusForQuestionRequest, { contextIsrl, question, requestType });
  const answer = useCorrectAnswer(contextIsrl, solutions);
  const hasSolutions = Boolean(solutions?.length);
  useWhenItBecomes(hasSolutions, hasSolutions, closeSubmitCaseModal);
  useWhenItBecomes(Boolean(answer), false, onCorrectAnswerLoaded);

  return (
    <View style={styles.section}>
      <View style={styles.card}>
        <View style={styles.heading}>
          <Icon type={IconType.CHECK} iconSize={20} color={green} />
          <Text role="heading" aria-level={2} type={TextClass.p4} isBold style={styles.capitals}>
            {t('answers_is_correct')}
          </Text>
        </View>
        {answer && hasSolutions && status !== RequestStatus.FAILURE ? (
          <>
            <Text type={TextClass.h4} isBold useGradient>
              {answer.term}
            </Text>
            <Text type={TextClass.p3}>{answer.description}</Text>
            <TextLink title={t('answers_view_all')} isBold onPress={openAnswersScreen} />
          </>
        ) : (
          <LoadingBars heights={[30, 18, 18, 18]} lastWidth={125} />
        )}
      </View>
      <GoalProgress contextIsrl={contextIsrl} />
    </View>
  );
};

const createStyles = (theme: Theme) =>
  ({
    section: { marginTop: spacingScale[7], marginHorizontal: SIDE_MARGIN },
    card: { ...cardStyle(theme), gap: spacingScale[3] },
    heading: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[2] },
    capitals: { flexShrink: 1, textTransform: 'uppercase' },
  }) as const;
