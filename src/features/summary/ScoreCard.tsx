/*
 * Adds up the score summaries of a case per metric and shows one row for each metric that has a
 * score. `useScores` supplies the summaries, `sumsOf` reduces them to capped totals, and
 * `ScoreRow` draws a total with its explanation. A failed load takes the place of the whole card
 * and offers a retry. If the user has suggestions of their own among those passed in, a notice
 * about score updates stands above the rows.
 */
import { View } from 'react-native';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { SCORE_TOOLTIP } from '@/base/analyticsEvents';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { isrlUtils } from '@/models/isrl';
import type { QuestionSolution } from '@/models/questionSolution';
import type { ScoreSummary } from '@/models/score';
import type { User } from '@/models/user';
import { ImageStarGlitter } from '@/ui/background/pictures';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { Icon, IconType } from '@/ui/icons/Icon';
import { TestId } from '@/ui/testId';
import { Text } from '@/ui/text/Text';
import { TEXT_BOLDNESS, TextClass } from '@/ui/text/textClasses';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { CvnTooltip } from '@/ui/tooltip/CvnTooltip';
import type { OfCase } from './hooks';
import { cardStyle, SIDE_MARGIN } from './sectionStyles';
import { TextLink } from './TextLink';
import { useScoreFailure, useScores } from './useScores';

/**
 * The cap for one metric's total, the figure shown after the slash, and the total that earns the
 * star.
 */
const MAX_SCORE = 30;
/** Under the labels that the service gives them. */
const METRICS = [
  { label: 'Accuracy', description: t('score_accuracy_description') },
  { label: 'Efficiency', description: t('score_efficiency_description') },
];

/** Each metric that was scored, over all questions. */
const sumsOf = (scores: ScoreSummary[]) =>
  METRICS.flatMap((metric) => {
    // The elements of all summaries go into one list before the filter, so a metric is summed
    // across questions. A summary without data adds nothing, and elements with a label other than
    // the metric's are left out.
    const parts = scores
      .flatMap(({ data }) => data?.elements ?? [])
      .filter(({ label }) => label === metric.label);
    // Fractions add up to numbers like 0.30000000000000004.
    const sum = Number(parts.reduce((total, { value }) => total + value, 0).toFixed(2));
    // A metric nobody scored returns an empty array, which `flatMap` drops, while one that was
    // scored 0 keeps its row. For example, 18.5 and 14 add up to 32.5 and become 30; 12.1 and
    // 10.25 stay 22.35.
    return parts.length > 0 ? { ...metric, value: Math.min(sum, MAX_SCORE) } : [];
  });

/**
 * The star needs a total of exactly `MAX_SCORE`. That works because `sumsOf` caps the total, so a
 * raw sum of 32.5 earns it too. A negative total hides the figure but leaves the label and the
 * tooltip.
 */
const ScoreRow = ({ contextIsrl, label, description, value }: OfCase & ReturnType<typeof sumsOf>[number]) => {
  const styles = useStyles(createStyles);
  const { grayDarker } = useTheme().colors;
  // Runs when the info icon is pressed, so that the event tells which metric was looked up and in
  // which case.
  const tell = () =>
    track(SCORE_TOOLTIP, ANALYTICS_ACTION_EVENTS.CLICKED, {
      context_isrl_string: isrlUtils.toString(contextIsrl),
      metric: label,
    });
  return (
    <View style={styles.row}>
      <Text type={TextClass.p3} isBold>
        {label}
      </Text>
      <CvnTooltip
        body={description}
        onPress={tell}
        pressableCompProps={{ 'aria-label': description, hitSlop: LARGE_HIT_SLOP }}
      >
        <Icon type={IconType.INFO} color={grayDarker} />
      </CvnTooltip>
      <View style={styles.figures}>
        {value === MAX_SCORE && (
          <View testID={TestId.STAR}>
            <ImageStarGlitter style={styles.star} />
          </View>
        )}
        {value >= 0 && (
          <Text testID={`${label}Score`} type={TextClass.p1} boldness={TEXT_BOLDNESS.MEDIUM}>
            {value}
            <Text type={TextClass.p3}>{` / ${MAX_SCORE}`}</Text>
          </Text>
        )}
      </View>
    </View>
  );
};

interface Props extends OfCase {
  currentUser?: User | null;
  suggestedSolutions?: QuestionSolution[];
  retryGetScore(): void;
}

export const ScoreCard = ({ contextIsrl, currentUser, suggestedSolutions = [], retryGetScore }: Props) => {
  const styles = useStyles(createStyles);
  const sums = sumsOf(useScores(contextIsrl));
  const hasFailed = useScoreFailure(contextIsrl);
  // One suggestion by the current user is enough. The test for `creator` comes first because a
  // suggestion may have none, and reading its id would throw.
  const mayChange = suggestedSolutions.some(({ creator }) => creator && creator.id === currentUser?.id);

  // Failure is checked before the totals, so the retry link shows even when some scores did
  // arrive.
  if (hasFailed) {
    return (
      <View style={styles.card}>
        <Text type={TextClass.p3} style={styles.waiting}>
          {t('try_again_text')}
        </Text>
        <TextLink title={t('retry_now')} onPress={retryGetScore} style={styles.retry} />
      </View>
    );
  }
  // With no totals the card still appears if the user's own suggestions may change the score; it
  // then holds the notice alone.
  if (!mayChange && sums.length === 0) return null;
  return (
    <View style={styles.card}>
      {mayChange && <Text type={TextClass.p3}>{t('score_scores_update')}</Text>}
      {sums.map((sum) => (
        <ScoreRow key={sum.label} contextIsrl={contextIsrl} {...sum} />
      ))}
    </View>
  );
};

const createStyles = (theme: Theme) =>
  ({
    card: { ...cardStyle(theme), gap: spacingScale[3], marginHorizontal: SIDE_MARGIN },
    row: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[2] },
    figures: {
      flex: 1,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'flex-end',
      gap: spacingScale[2],
    },
    star: { width: 24, height: 24 },
    waiting: { fontStyle: 'italic', textAlign: 'center' },
    retry: { alignSelf: 'center' },
  }) as const;
