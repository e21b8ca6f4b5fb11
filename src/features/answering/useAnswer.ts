/*
 * Holds the answer being written, as a term list, a reply text and an explanation, and keeps it in
 * step with the store. It starts from the stored answer; edits stay in local state until saveDraft
 * writes them, after a pause or at unmount. Drafts and the final sending share build, which joins
 * the local text to what the store holds at that moment. The difference lies in the flag for the
 * submission time.
 */
import { useEffect, useState } from 'react';
import { useSelector, useStore } from 'react-redux';
import { arraysAreEqual } from '@/base/arrays';
import { insightActions } from '@/domain/insights/actions';
import { insightSelectors } from '@/domain/insights/selectors';
import { solveStep, storedAnswer } from '@/domain/solving/selectors';
import type { EntityNameList } from '@/features/terms/entityNameList';
import type { InsightElement } from '@/models/insight';
import type { ISRL } from '@/models/isrl';
import type { Question } from '@/models/question';
import { SolveStep } from '@/models/solveStep';
import type { AppState } from '@/runtime/store/state';
import { useSyncedRef } from '@/ui/hooks/refs';
import {
  _generateInitialEntityNameListFromOptionsAndInsight,
  _generateLatestInsight,
  _generateLatestRationale,
  listOfReply,
} from './answerBuilders';
import { optionsOf } from './answerRules';

/** A page that is closed or reloaded gives no time to save, so drafts are written at each pause in typing. */
const DRAFT_DELAY = 250;

/**
 * Reduces terms to comparable strings of id and title, so two lists count as equal when these
 * match, whatever else their elements carry. A missing list is treated as empty.
 */
const termKeys = (elements?: readonly InsightElement[] | null) =>
  (elements ?? []).map(({ title, ontologicalJson }) => `${ontologicalJson?.id ?? ''} ${title}`);

interface Options {
  itemIsrl: ISRL;
  question?: Question;
  isReply: boolean;
  isStarted: boolean;
  revealedCount: number;
}

/** The answer to one question while it is written. It begins as it was left, and is kept on the device. */
export const useAnswer = ({ itemIsrl, question, isReply, isStarted, revealedCount }: Options) => {
  const store = useStore<AppState>();
  const questionId = question?.id;
  const lastKnown = useSelector((state: AppState) =>
    insightSelectors.questionInsightForQuestionId(state, { contextIsrl: itemIsrl, questionId }),
  );
  // Reads the store at the time of the call and not from the last render, so a late save compares
  // with the current state.
  const readStored = () => storedAnswer(store.getState(), { itemIsrl, questionId, lastKnown });
  // The lazy state reads the store once, at mount. Later changes there do not replace what is
  // being typed.
  const [start] = useState(readStored);
  const listWith = (insightElements?: readonly InsightElement[]) =>
    _generateInitialEntityNameListFromOptionsAndInsight({
      answerOptions: question?.answerType?.options,
      insightElements,
    });
  const [list, setList] = useState<EntityNameList>(() => listWith(start.elements));
  // A reply is held as text with one title per line. Both forms are filled from the same elements,
  // whichever of them is in use.
  const [reply, setReply] = useState(() => start.elements.map(({ title }) => title).join('\n'));
  const options = optionsOf(question);
  const [asked, setAsked] = useState({ options, isReply });
  // Its author may change how it is answered at any time, which must not interrupt whoever writes.
  if (options !== asked.options || isReply !== asked.isReply) {
    // What was written is read in the old form, by asked.isReply, since that is where the text
    // still is. It is then put into both forms: two reply lines become two terms for the list, and
    // the other way round. Updating asked in the same pass makes the condition false on the next
    // render and so ends the loop.
    const written = _generateLatestInsight(asked.isReply ? listOfReply(reply) : list).insightElements ?? [];
    setAsked({ options, isReply });
    setList(listWith(written));
    setReply(written.map(({ title }) => title).join('\n'));
  }
  const [explanation, setExplanation] = useState(start.explanation);

  const build = (setSubmittedAt: boolean) => {
    const stored = readStored();
    const { insight, questionInsight } = stored;
    // Taken from the store at build time, so the insight lists the findings revealed by now.
    const revealedObservationIds = insightSelectors.revealedObservationIds(store.getState(), {
      contextIsrl: itemIsrl,
    });
    const terms = isReply ? listOfReply(reply) : list;
    return {
      stored,
      insight: _generateLatestInsight({
        ...terms,
        insight,
        questionInsight,
        revealedObservationIds,
        setSubmittedAt,
      }),
      rationale: _generateLatestRationale({ question, questionInsight, localExplanation: explanation }),
    };
  };

  const saveDraft = useSyncedRef(() => {
    // The timer or the unmount can fire after the step has moved on; nothing is written then.
    if (solveStep(store.getState(), { itemIsrl }) !== SolveStep.QUESTION_ANSWER) return;
    const { stored, insight, rationale } = build(false);
    // Without a stored question insight there is no id to withdraw the answer by, so no part of
    // the draft is saved.
    if (!stored.questionInsight) return;
    // A draft also tells how many findings its writer has seen.
    const isBehind =
      stored.insight?.clientGeneratedUuid === insight.clientGeneratedUuid &&
      !arraysAreEqual(stored.insight?.observationIds, insight.observationIds);
    // Terms and explanation are compared with the store, so a pause without changes dispatches
    // nothing, including the first run after mounting.
    const hasNewTerms = !arraysAreEqual(termKeys(stored.elements), termKeys(insight.insightElements));
    const hasNewReason = rationale.text !== stored.explanation;
    if (isBehind || hasNewTerms) store.dispatch(insightActions.setInsightLocal(itemIsrl, insight));
    if (hasNewReason)
      store.dispatch(insightActions.setRationalesLocal({ contextIsrl: itemIsrl, rationales: [rationale] }));
    // Changed terms or a changed reason withdraw the answer. Having seen another finding, with the
    // same words as before, saves the insight and leaves the answer standing.
    if (hasNewTerms || hasNewReason)
      store.dispatch(insightActions.withdrawAnswer(itemIsrl, stored.questionInsight.id));
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: each of them is part of the draft
  useEffect(() => {
    // Each change clears the previous timer, so saving waits until 250 ms have passed without one.
    const timer = setTimeout(() => saveDraft.current(), DRAFT_DELAY);
    return () => clearTimeout(timer);
  }, [list, reply, explanation, isStarted, revealedCount, saveDraft]);
  // Leaving within the delay clears the timer above, so this last save keeps the final keystrokes.
  // It reads the ref at unmount and not when the effect was set up.
  useEffect(() => () => saveDraft.current(), [saveDraft]);

  return { list, setList, reply, setReply, explanation, setExplanation, buildToSend: () => build(true) };
};

export type Answer = ReturnType<typeof useAnswer>;
