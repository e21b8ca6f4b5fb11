/*
 * Lists the accepted answers to a question as numbered rows and marks those that the user also
 * gave. The route's parameters name the case and question and bring the user's final answer;
 * `AllAnswers` selects the accepted solutions, and `AnswersList` matches the two by their text.
 * The list keeps its rows steady when new answers arrive during reading. Leaving the screen calls
 * the `refreshSuggestions` parameter, if there is one.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { comparable } from '@/base/comparable';
import { numberToOrdinal, numberToOrdinalMixed } from '@/base/ordinals';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { insightSelectors } from '@/domain/insights/selectors';
import type { InsightElement } from '@/models/insight';
import type { SuggestionsStatus } from '@/models/question';
import { QuestionAnswerStatus, type QuestionSolution } from '@/models/questionSolution';
import type { User } from '@/models/user';
import { generalSelectors } from '@/runtime/general/selectors';
import { ImageStarYellow } from '@/ui/background/pictures';
import { useStableCallback } from '@/ui/hooks/useStableCallback';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { type OfCase, useOfCase } from './hooks';
import { ReadingColumn, ReadingPage } from './ReadingPage';

interface Answers extends OfCase {
  questionId?: number;
  /** The user's final answer, in their order. */
  finalInsightElements?: InsightElement[];
}

interface Params extends Answers {
  /** The screen was left. */
  refreshSuggestions?(): void;
  currentUser?: User | null;
  suggestionsStatus?: SuggestionsStatus;
}

declare module '@/navigation/params' {
  interface RouteParams {
    ViewAnswersScreen: Params;
  }
}

/**
 * One shared empty list, so that a missing selection doesn't create a new array on each render.
 */
const NONE: QuestionSolution[] = [];

const ChoiceMark = ({ rank }: { rank: number }) => {
  const { placeholder } = useTheme().colors;
  // Ranks from 100 on go through the mixed form of the ordinal, smaller ones through the plain
  // form.
  const ordinal = rank < 100 ? numberToOrdinal(rank) : numberToOrdinalMixed(rank);
  return (
    <View style={styles.mark}>
      <ImageStarYellow style={styles.star} />
      <Text type={TextClass.p5} style={{ color: placeholder }}>
        {`${t('answers_your')} ${ordinal} ${t('answers_choice')}`}
      </Text>
    </View>
  );
};

const AnswersList = ({ answers, own }: { answers: QuestionSolution[]; own: InsightElement[] }) => {
  // Rows may go while somebody reads, but none comes between them.
  const [{ rows, count }, setShown] = useState({ rows: answers, count: answers.length });
  // State is set during rendering, so React renders again at once with the new rows. Storing the
  // new count is what ends this: it makes the condition false the next time. For example, going
  // from 10 answers to 8 takes over the 8, and going on to 9 keeps those 8 rows and only notes the
  // 9. A change that leaves the length alone isn't noticed here.
  if (answers.length !== count)
    setShown({ rows: answers.length < count ? answers : rows, count: answers.length });

  return rows.map(({ id, questionId, term }, at) => {
    // Both texts go through `comparable`, so they are matched in that form and not letter by
    // letter. `findIndex` gives -1 for an answer the user didn't name, which becomes rank 0 and
    // shows no mark; a match at index 2 becomes rank 3.
    const rank = own.findIndex(({ title }) => comparable(title) === comparable(term)) + 1;
    return (
      <View key={`${questionId}=${id}`} style={styles.row}>
        {rank > 0 && <ChoiceMark rank={rank} />}
        <Text type={TextClass.p3}>{`${at + 1}. ${term}`}</Text>
      </View>
    );
  });
};

const AllAnswers = ({ contextIsrl, questionId, finalInsightElements = [] }: Answers) => {
  const status = QuestionAnswerStatus.ACCEPTED;
  const accepted = useOfCase(insightSelectors.solutionsForQuestionIdV2, { contextIsrl, questionId, status });
  // Passed on as the bottom inset, so the last rows can be scrolled clear of that height.
  const cardHeight = useSelector(generalSelectors.cardHeight);
  return (
    <ReadingColumn bottomInset={cardHeight}>
      <Text role="heading" aria-level={1} type={TextClass.h4}>
        {t('answers')}
      </Text>
      <AnswersList answers={accepted ?? NONE} own={finalInsightElements} />
    </ReadingColumn>
  );
};

/** All answers that count as right, each with the rank that the user gave it. */
export const ViewAnswersScreen = ({ route: { params } }: { route: { params: Params } }) => {
  // The effect does nothing on arrival and returns `onLeave` as its cleanup. This relies on the
  // callback keeping its identity: a new function on each render would make React run the cleanup
  // while the screen is still open.
  const onLeave = useStableCallback(() => params.refreshSuggestions?.());
  useEffect(() => onLeave, [onLeave]);
  return (
    <ReadingPage>
      <AllAnswers
        contextIsrl={params.contextIsrl}
        questionId={params.questionId}
        finalInsightElements={params.finalInsightElements}
      />
    </ReadingPage>
  );
};

const styles = StyleSheet.create({
  row: { gap: spacingScale.tiny },
  mark: { flexDirection: 'row', alignItems: 'center', gap: spacingScale.tiny },
  star: { width: 12, height: 12 },
});
