/*
 * Works out which findings of a case a solver is shown. A completed solve shows the full list;
 * otherwise the base is the first finding, or the full list where a setting says so. Once the
 * solve has begun, the stored answers to the questions add what they had seen, and a submitted one
 * adds the next finding in order. The code reads the store state and changes nothing.
 */
import { itemSettingSelectors } from '@/domain/access/selectors';
import { insightSelectors } from '@/domain/insights/selectors';
import type { Insight } from '@/models/insight';
import type { ISRL } from '@/models/isrl';
import { SolveStep } from '@/models/solveStep';
import type { AppState } from '@/runtime/store/state';
import { findingIds, solveStep, storedAnswer } from './selectors';

export const getNextObservationIdToReveal = ({
  observationIds,
  revealedObservationIds,
}: {
  observationIds?: readonly string[];
  revealedObservationIds?: readonly string[];
}) => observationIds?.find((id) => !revealedObservationIds?.includes(id));

type Attempt = Pick<Insight, 'observationIds' | 'submittedAt'>;

/** What the solver had seen, from the latest attempt at each question. Sending one revealed one more finding. */
export const findingsSeen = (
  observationIds: string[],
  initial: string[],
  attempts: (Attempt | undefined)[],
) => {
  // Carried over from one attempt to the next, so the finding that a later submission adds lies
  // beyond those of earlier questions. With findings a, b, c and a submitted attempt that had seen
  // a, the list becomes a, b; an attempt without submittedAt adds just its own ids.
  const seen: string[] = [];
  for (const attempt of attempts) {
    seen.push(...(attempt?.observationIds ?? []));
    const next =
      attempt?.submittedAt && getNextObservationIdToReveal({ observationIds, revealedObservationIds: seen });
    if (next) seen.push(next);
  }
  // The set drops duplicates and keeps the order, with the initial findings in front.
  return [...new Set([...initial, ...seen])];
};

/** The findings that a solver who enters the case now is shown. */
export const findingsAtEntry = (state: AppState, itemIsrl: ISRL): string[] => {
  const all = findingIds(state, { itemIsrl });
  const step = solveStep(state, { itemIsrl });
  if (step === SolveStep.SOLVE_COMPLETED) return all;
  // For a case without findings the slice is an empty list, not an error.
  const initial = itemSettingSelectors.revealAllFindingsInitially(state, { itemIsrl })
    ? all
    : all.slice(0, 1);
  if (step === SolveStep.GET_STARTED) return initial;
  const attempts = insightSelectors
    .questionsForContextIsrl(state, { contextIsrl: itemIsrl })
    .map(({ id: questionId }) => storedAnswer(state, { itemIsrl, questionId }).insight);
  return findingsSeen(all, initial, attempts);
};
