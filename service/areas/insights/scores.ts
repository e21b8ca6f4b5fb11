import { isrlText } from '../../isrl';
import type { State } from '../../state';
import { observationIds } from '../cases/notes';
import { acceptedOf } from './collective';
import { type Answer, finalInsightOf, type Insight, openQuestionsOf, termKey, termsOf } from './records';

/** Of accuracy and of efficiency, over all questions of a case. */
export const MAX_SCORE = 30;
const LOSS_PER_RANK = 0.2;

/** Accuracy is how high a right term stands in the end; efficiency, how many findings it took to name one. */
function measure(answer: Answer) {
  const accepted = acceptedOf(answer.question).map(({ term }) => termKey(term));
  const rankIn = (insight?: Insight) =>
    termsOf(insight).findIndex(({ title }) => accepted.includes(termKey(title)));
  const rank = rankIn(finalInsightOf(answer));
  if (rank < 0) return undefined;

  const fewestSeen = (insights: Insight[]) =>
    Math.min(...insights.map(({ observation_ids }) => observation_ids.length));
  const seenAtMatch = fewestSeen(answer.insights.filter((insight) => rankIn(insight) >= 0));
  // A later question begins with the findings that the earlier ones have revealed.
  const seenAtStart = fewestSeen(answer.insights);
  const steps = Math.max(observationIds(answer.solve.item.note).length, seenAtMatch) - seenAtStart + 1;
  return {
    rank,
    seenAtMatch,
    accuracy: Math.max(1 - rank * LOSS_PER_RANK, LOSS_PER_RANK),
    efficiency: 1 - (seenAtMatch - seenAtStart) / steps,
  };
}

export function scoreRecord(state: State, answer: Answer) {
  const scored = openQuestionsOf(state, answer.solve.item.uuid).filter(
    (question) => acceptedOf(question).length > 0,
  );
  const points = (share = 0) => Math.round(share * Math.ceil(MAX_SCORE / Math.max(scored.length, 1)));
  const measured = measure(answer);
  const [accuracy, efficiency] = [points(measured?.accuracy), points(measured?.efficiency)];
  return {
    data: {
      elements: [
        { label: 'Accuracy', value: accuracy },
        { label: 'Efficiency', value: efficiency },
      ],
      total: { value: accuracy + efficiency },
      metrics: measured
        ? [
            { label: 'FMI', value: measured.rank },
            { label: 'FMNO', value: measured.seenAtMatch },
          ]
        : [],
    },
    metadata: { item_isrl_string: isrlText('questionInsight', answer.id) },
  };
}
