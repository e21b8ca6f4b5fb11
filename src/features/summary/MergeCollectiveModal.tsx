/*
 * Offers the other answers of a collective opinion as a list to tick, and turns each ticked one
 * into a merge vote against the chosen answer. The list is derived from the route's opinion on
 * every render; only the ticks are state. Both buttons leave through close, which is handed what
 * to do: post the votes, or just track the cancel.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { MERGE_COLLECTIVE_MODAL_CANCEL, MERGE_COLLECTIVE_MODAL_SUBMIT } from '@/base/analyticsEvents';
import { AccuracyState, MergeVoteStatus, Relationship } from '@/base/enums';
import { spacingScale } from '@/base/spacing';
import { fill, t } from '@/base/strings';
import { insightActions } from '@/domain/insights/actions';
import { myUserSelectors } from '@/domain/myUser/selectors';
import type { CollectiveOpinion } from '@/models/collective';
import { MergeVote } from '@/models/mergeVote';
import { CvnOverlay } from '@/ui/dialog/CvnOverlay';
import { PrimarySecondaryCTARow } from '@/ui/dialog/PrimarySecondaryCTARow';
import { type DialogRoute, useClosing } from '@/ui/dialog/useClosing';
import { Tickable } from '@/ui/press/Tickable';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { CvnCheckBox } from '@/ui/widgets/CvnCheckBox';
import type { OfCase } from './hooks';

interface Params extends OfCase {
  questionId?: number;
  opinion: CollectiveOpinion;
  /** The answer into which the others are to be merged. */
  initialAnswerIdx: number;
}

/**
 * Adds this route's params to the app-wide RouteParams type by declaration merging, so the entry
 * stays next to the modal it describes.
 */
declare module '@/navigation/params' {
  interface RouteParams {
    MergeCollectiveModal: Params;
  }
}

const { CLICKED } = ANALYTICS_ACTION_EVENTS;

/** Lets the user tick the answers that mean the same as one of them. */
export const MergeCollectiveModal = ({
  navigation,
  route,
}: DialogRoute<Params> & { route: { params: Params } }) => {
  const { contextIsrl, questionId, opinion, initialAnswerIdx } = route.params;
  const dispatch = useDispatch();
  const createdByIsrl = useSelector(myUserSelectors.isrlStr);
  const close = useClosing(navigation);
  // Holds ids from others below, not positions in the full list of labels.
  const [ticked, setTicked] = useState<number[]>([]);

  // An opinion without data gives an empty list, so the modal opens with nothing to tick.
  const labels = opinion.data?.elements.map(({ label }) => label) ?? [];
  const term1 = labels[initialAnswerIdx] ?? '';
  // The chosen answer is removed by its label, so any other entry with the very same label goes
  // too. Ids are given after that: with A, B, C and B chosen, A gets 0 and C gets 1. They stay
  // valid as long as the opinion and the chosen index do not change.
  const others = labels
    .filter((label) => label !== term1)
    .map((label, id) => ({ id, label, isOn: ticked.includes(id) }));

  const post = () => {
    track(MERGE_COLLECTIVE_MODAL_SUBMIT, CLICKED);
    // What all votes share; each ticked label then adds its own term2.
    const vote = {
      questionId,
      term1,
      createdByIsrl,
      relationship: Relationship.TRUE_FOR_THIS_CASE,
      accuracy: AccuracyState.CORRECT,
      status: MergeVoteStatus.SUGGESTED,
    };
    // Votes follow the order of the list, not the order of ticking. With nothing ticked the array
    // is empty, and it is dispatched all the same.
    const votes = others
      .filter(({ isOn }) => isOn)
      .map(({ label }) => MergeVote.fromJS({ ...vote, term2: label }));
    dispatch(insightActions.postMergeVotes(contextIsrl, questionId, votes));
  };

  return (
    <CvnOverlay aria-label={t('case_merge_answer')} overlayStyle={styles.box}>
      <Text role="heading" aria-level={2} type={TextClass.h5} isBold>
        {t('case_merge_answer')}
      </Text>
      <Text type={TextClass.p3} numberOfLines={5} style={styles.fixed}>
        {fill(t('case_merge_answer_subtitle'), { '%s': term1 })}
      </Text>
      <ScrollView persistentScrollbar>
        {others.map(({ id, label, isOn }) => (
          <Tickable
            key={id}
            isOn={isOn}
            onPress={() => setTicked(isOn ? ticked.filter((one) => one !== id) : [...ticked, id])}
            style={styles.row}
          >
            <CvnCheckBox isOn={isOn} />
            <Text type={TextClass.p4} isBold={isOn} style={styles.label}>
              {label}
            </Text>
          </Tickable>
        ))}
      </ScrollView>
      <PrimarySecondaryCTARow
        widths="even"
        primaryProps={{ title: t('submit'), onPress: () => close(post) }}
        secondaryProps={{
          title: t('cancel'),
          onPress: () => close(() => track(MERGE_COLLECTIVE_MODAL_CANCEL, CLICKED)),
        }}
        style={styles.fixed}
      />
    </CvnOverlay>
  );
};

/**
 * The minimum width takes over where the parent is narrower than 384, as 75% of 384 is 288. The
 * fixed parts neither grow nor shrink, so when the height runs short it is the list that gives way
 * and scrolls.
 */
const styles = StyleSheet.create({
  // On the smallest phones it takes more than its share, or no word would fit.
  box: {
    width: '75%',
    minWidth: 288,
    maxHeight: '54%',
    minHeight: 300,
    marginHorizontal: 0,
    gap: spacingScale[3],
  },
  fixed: { flexGrow: 0, flexShrink: 0 },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[3], paddingVertical: spacingScale[2] },
  label: { flex: 1, minWidth: 0 },
});
