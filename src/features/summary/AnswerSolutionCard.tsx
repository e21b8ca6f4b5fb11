/*
 * Shows the correct answer of a question once its solutions are in, with loading bars in its place
 * until then and the goal's progress below. Solutions come from the store and useCorrectAnswer
 * picks the answer from them. Two listeners learn of the arrivals through useWhenItBecomes, which
 * compares each value with the one before.
 */
import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { insightSelectors } from '@/domain/insights/selectors';
import { insightSocketTypes } from '@/domain/insights/socketTypes';
import type { Question } from '@/models/question';
import { RequestStatus } from '@/models/score';
import { useComponentWidth } from '@/ui/hooks/sizes';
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

/**
 * Calls the listener when isSo turns from false to true, and again if it falls back and rises once
 * more. wasSoAtFirst counts on the first render only: passing the current value keeps silent about
 * what already held at mount, while passing false reports that too.
 */
const useWhenItBecomes = (isSo: boolean, wasSoAtFirst: boolean, listener?: () => void) => {
  const wasSo = useRef(wasSoAtFirst);
  useEffect(() => {
    if (isSo && !wasSo.current) listener?.();
    // Remembered after the check, so a new listener function reruns the effect without a second
    // call for the same change.
    wasSo.current = isSo;
  }, [isSo, listener]);
};

const TERM_SIZES = { most: 32, least: 18 };
/** Of a bold letter, as a part of the font's size, in the widest of our fonts. */
const LETTER_WIDTH = 0.68;

/** Medical words are long: the type gives way before one is broken. */
const CorrectTerm = ({ term }: { term: string }) => {
  const [width, onLayout] = useComponentWidth();
  // Splits at spaces and hyphens, where a line may break, so only the longest unbroken piece has
  // to fit.
  const longest = Math.max(...term.split(/[\s-]/).map(({ length }) => length));
  // With a longest piece of 10 letters, a width of 160 gives 160 / 6.8, so size 23; 300 would give
  // 44 and is held to 32, and 100 would give 14 and is raised to 18. Before the width is measured
  // it counts as infinite, which gives 32.
  const fitting = Math.floor((width || Number.POSITIVE_INFINITY) / (longest * LETTER_WIDTH));
  const fontSize = Math.max(TERM_SIZES.least, Math.min(TERM_SIZES.most, fitting));
  return (
    <View onLayout={onLayout}>
      <Text type={TextClass.h4} isBold useGradient style={{ fontSize }}>
        {term}
      </Text>
    </View>
  );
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
  // Null hides the card altogether, leaving just the goal; undefined keeps it up with the bars.
  const answer = useCorrectAnswer(contextIsrl, solutions);
  const hasFailed = status === RequestStatus.FAILURE;
  const hasSolutions = Boolean(solutions?.length);
  // Solutions already there at mount are no news, so only a later arrival closes the modal.
  useWhenItBecomes(hasSolutions, hasSolutions, closeSubmitCaseModal);
  // An answer that is there at mount is reported as well, because the start value is false.
  useWhenItBecomes(Boolean(answer), false, onCorrectAnswerLoaded);

  return (
    <View style={styles.section}>
      {answer !== null && (
        <View style={styles.card}>
          <View style={styles.heading}>
            <Icon type={IconType.CHECK} iconSize={20} color={green} />
            <Text role="heading" aria-level={2} type={TextClass.p4} isBold style={styles.capitals}>
              {t('answers_is_correct')}
            </Text>
          </View>
          {answer && hasSolutions && !hasFailed ? (
            <>
              <CorrectTerm term={answer.term} />
              {answer.description ? <Text type={TextClass.p3}>{answer.description}</Text> : null}
              <TextLink title={t('answers_view_all')} isBold onPress={openAnswersScreen} />
            </>
          ) : (
            <LoadingBars heights={[30, 18, 18, 18]} lastWidth={125} hasFailed={hasFailed} />
          )}
        </View>
      )}
      <GoalProgress contextIsrl={contextIsrl} />
    </View>
  );
};

const createStyles = (theme: Theme) =>
  ({
    section: { marginHorizontal: SIDE_MARGIN },
    card: { ...cardStyle(theme), gap: spacingScale[3], marginTop: spacingScale[7] },
    heading: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[2] },
    capitals: { flexShrink: 1, textTransform: 'uppercase' },
  }) as const;
