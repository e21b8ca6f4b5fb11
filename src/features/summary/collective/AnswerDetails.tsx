/*
 * Shows the details of one collective answer: its score against the maximum, the number of
 * explanations, a report control, the labels merged into it and, if allowed, a link to merge it.
 * Score, maximum and merged labels are derived from the element by the shared rules. Reporting
 * goes through the store, which also tells whether a report prompt is open.
 */
import { View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { insightReportActions } from '@/domain/insights/actions';
import { insightReportSelectors } from '@/domain/insights/selectors';
import type { Element } from '@/models/collective';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { Icon, IconType } from '@/ui/icons/Icon';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { ScoreComponent, ScoreType } from '@/ui/score/ScoreComponent';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { TextLink } from '../TextLink';
import { maximumOf, mergedLabelsOf, scoreOf } from './rules';

interface Props {
  element: Element;
  /**
   * At 0 the icon and the count are left out; 1 takes the singular word and larger counts the
   * plural.
   */
  explanationCount: number;
  /**
   * Its absence means that merging isn't offered, and the link is left out.
   */
  onMerge?(): void;
}

/** What an opened row says of its answer, above the explanations. */
export const AnswerDetails = ({ element, explanationCount, onMerge }: Props) => {
  const dispatch = useDispatch();
  const styles = useStyles(createStyles);
  const { gray2, disabled } = useTheme().colors;
  // This flag is shared by the whole store and not tied to one answer. While the prompt is open,
  // the report control is disabled and greyed in each opened row, so no second request replaces
  // the first.
  const isReporting = useSelector(insightReportSelectors.showReportPrompt);
  const reportColor = isReporting ? disabled : gray2;
  const merged = mergedLabelsOf(element);
  // The label and the insight elements go along because the prompt isn't drawn here and has to
  // learn from the store which answer is meant.
  const report = () =>
    dispatch(insightReportActions.setInsightReportRequest(true, element.label, element.insightElements));

  // A fragment, so that the pieces become direct children of the row's column and take their
  // spacing from its gap.
  return (
    <>
      <View style={styles.line}>
        <ScoreComponent scoreType={ScoreType.SVG} score={scoreOf(element)} maxScore={maximumOf(element)} />
        {explanationCount > 0 && (
          <View style={styles.fact}>
            <Icon type={IconType.COMMENT} color={gray2} strokeWidth={1} />
            <Text type={TextClass.p5} isBold style={{ color: gray2 }}>
              {`${explanationCount} ${t(explanationCount === 1 ? 'explanation' : 'explanations')}`}
            </Text>
          </View>
        )}
        <CvnPressableOpacity
          disabled={isReporting}
          hitSlop={LARGE_HIT_SLOP}
          onPress={report}
          style={styles.fact}
        >
          <Icon type={IconType.FLAG} iconSize={14} color={reportColor} />
          <Text type={TextClass.p5} isBold style={{ color: reportColor }}>
            {t('report_label')}
          </Text>
        </CvnPressableOpacity>
      </View>
      {merged.length > 0 && (
        <Text type={TextClass.p5} style={styles.merged}>
          {`${t('case_merged_with')}: ${merged.join(', ')}`}
        </Text>
      )}
      {onMerge && <TextLink type={TextClass.p5} isBold title={t('case_merge_answer')} onPress={onMerge} />}
    </>
  );
};

/**
 * The first line may wrap, so the score, the count and the report control move below one another
 * where the width is short.
 */
const createStyles = ({ colors }: Theme) =>
  ({
    line: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      justifyContent: 'space-between',
      gap: spacingScale[2],
    },
    fact: { flexDirection: 'row', alignItems: 'center', gap: spacingScale.tiny },
    merged: { paddingTop: spacingScale[2], borderTopWidth: 1, borderTopColor: colors.line },
  }) as const;
