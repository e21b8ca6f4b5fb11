/*
 * Turns a collective opinion into ranked answer rows. An insight case lists all its answers and
 * lets each be merged, by a long press or by a link in the opened row. Other cases begin with the
 * first few rows and offer a link that switches between these and the full list.
 */
import { useState } from 'react';
import { t } from '@/base/strings';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { type CollectiveOpinion, Data } from '@/models/collective';
import { MainNavigationService } from '@/navigation/service';
import { showActionSheet } from '@/ui/overlay/ActionSheet';
import { TextClass } from '@/ui/text/textClasses';
import type { OfCase } from '../hooks';
import { TextLink } from '../TextLink';
import { CollectiveOpinionInsightElement } from './CollectiveOpinionInsightElement';
import { rankedAnswers } from './rules';

const FIRST_ROWS = 3;
/**
 * The position of the merge entry in the action sheet's options, which must change along with
 * their order. Cancel stands at 1.
 */
const MERGE = 0;

interface Props extends OfCase {
  questionId?: number;
  opinion: CollectiveOpinion;
  /** Its answers are all listed, and can be merged. */
  isInsightCase: boolean;
}

export const AnswerRows = ({ contextIsrl, questionId, opinion, isInsightCase }: Props) => {
  // `isInsightCase` only sets the starting value; a later change of the prop doesn't alter it.
  const [showAll, setShowAll] = useState(isInsightCase);
  const flags = useFeatureFlags({ contextIsrl });
  const count = opinion.data?.elements.length ?? 0;
  // Ranks need the feature flag and more answers than the number of top insights.
  const showRank = flags.COLLECTIVE_RANK_IN_SUMMARY_SECTION && count > Data.numTopInsights(opinion.data);

  // Only the main navigator knows the dialogs, also where there are two panes.
  const merge = (initialAnswerIdx: number) =>
    MainNavigationService.navigate('MergeCollectiveModal', {
      contextIsrl,
      questionId,
      opinion,
      initialAnswerIdx,
    });
  // Merging starts only if the sheet reports the merge entry; cancelling does nothing.
  const offerToMerge = (index: number) =>
    showActionSheet(
      { options: [t('case_merge_answer'), t('cancel')], cancelButtonIndex: 1 },
      (chosen) => chosen === MERGE && merge(index),
    );

  // An undefined end makes `slice` keep everything. Of 5 answers, 3 show at first, together with
  // the link; with 3 or fewer there is no link. Cutting only at the end keeps each index equal to
  // the position in the full ranking, which `merge` passes on.
  const rows = rankedAnswers(opinion).slice(0, showAll ? undefined : FIRST_ROWS);
  return (
    <>
      {rows.map((row, index) => (
        <CollectiveOpinionInsightElement
          // By its label, so that an open row stays open when a new answer moves it.
          key={`${row.element.label} ${rows.slice(0, index).filter(({ element }) => element.label === row.element.label).length}`}
          {...row}
          index={index}
          contextIsrl={contextIsrl}
          showRank={showRank}
          onLongPress={isInsightCase ? offerToMerge : undefined}
          onMerge={isInsightCase ? merge : undefined}
        />
      ))}
      {count > FIRST_ROWS && !isInsightCase && (
        <TextLink
          type={TextClass.p4}
          title={t(showAll ? 'view_fewer_answers' : 'view_all_answers')}
          onPress={() => setShowAll(!showAll)}
        />
      )}
    </>
  );
};
