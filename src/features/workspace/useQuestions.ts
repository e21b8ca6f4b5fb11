import { useEffect, useEffectEvent, useState } from 'react';
import { useSelector, useStore } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS } from '@/base/analytics';
import { CREATE_CASE_ANSWER_CHOICES, CREATE_CASE_QUESTION } from '@/base/analyticsEvents';
import type { ServiceError } from '@/base/apiErrors';
import { insightActions } from '@/domain/insights/actions';
import { insightSelectors } from '@/domain/insights/selectors';
import type { ISRL } from '@/models/isrl';
import type { Question } from '@/models/question';
import type { RidadSemantic } from '@/models/semantic';
import { onFailure } from '@/runtime/callbacks';
import { onceOnline } from '@/runtime/store/onceOnline';
import type { AppState } from '@/runtime/store/state';
import { useStateAndRef } from '@/ui/hooks/state';
import { showFailure } from '@/ui/overlay/failures';
import { useWorkspaceTrack } from './analytics';
import { _areAnswerOptionsEquivalent } from './answerOptions';
import { changesIn, newQuestion, tidied, withOptions } from './questionRules';

export const keyOf = ({ clientGeneratedUuid }: Question) => clientGeneratedUuid ?? '';

/**
 * The questions of a case as they are edited. An edit lies over the stored question until the service has taken it;
 * the saves of one question go out one after another, so that a late answer cannot bring an older one back.
 */
export const useQuestions = (contextIsrl: ISRL) => {
  const store = useStore<AppState>();
  const trackEvent = useWorkspaceTrack(contextIsrl);
  const storedIn = (state: AppState) => insightSelectors.questionsForContextIsrl(state, { contextIsrl });
  const stored = useSelector(storedIn);
  const [edits, setEdits, latestEdits] = useStateAndRef<Record<string, Question>>({});
  const [underWay] = useState(() => new Set<string>());
  /** What each edit began from, and later what the service has got of it. */
  const [known] = useState(() => new Map<string, Partial<Question>>());
  // It has the uuid that the real question will have, so its field stays while the service makes that.
  const [placeholder] = useState(() => newQuestion(contextIsrl, 0));

  const storedNow = (key: string) => storedIn(store.getState())?.find((question) => keyOf(question) === key);
  const latest = (question: Question) =>
    latestEdits.current[keyOf(question)] ?? storedNow(keyOf(question)) ?? question;

  const send = (question: Question) => {
    const key = keyOf(question);
    if (underWay.has(key)) return;
    underWay.add(key);
    const id = question.id ?? storedNow(key)?.id;
    const request = id ? insightActions.updateQuestion : insightActions.createQuestionAndQuestionInsight;
    const forget = () => {
      known.set(key, question);
      const { [key]: edit, ...others } = latestEdits.current;
      if (edit === question) setEdits(others);
    };
    const sendNewer = () => {
      underWay.delete(key);
      const edit = latestEdits.current[key];
      // The workflow that has just ended takes the next request only a moment later.
      if (edit && edit !== question) setTimeout(() => send(latest(edit)));
    };
    const fail = (errors: ServiceError[]) => {
      // It may have arrived all the same, so that taking it back is a change, too.
      const doubtful = Object.fromEntries(Object.keys(changed).map((field) => [field, undefined]));
      known.set(key, { ...known.get(key), ...doubtful });
      showFailure(errors);
      onceOnline(sendUnsaved);
    };
    const sent = tidied(question);
    const changed = id ? { ...changesIn(sent, known.get(key)), clientGeneratedUuid: key, id } : sent;
    store.dispatch(request(contextIsrl, changed as Question, forget, onFailure(fail), sendNewer));
  };

  // An edit whose save has failed is held nowhere but here, also when the workspace has been left.
  const sendUnsaved = () => {
    for (const edit of Object.values(latestEdits.current)) send(edit);
  };
  const leave = useEffectEvent(sendUnsaved);
  useEffect(() => () => leave(), []);

  const save = (question: Question) => {
    const key = keyOf(question);
    const stored = storedNow(key);
    if (!latestEdits.current[key] && stored) {
      if (Object.keys(changesIn(question, stored)).length === 0) return;
      known.set(key, stored);
    }
    setEdits({ ...latestEdits.current, [key]: question });
    send(question);
  };

  const isStored = (key: string) => stored?.some((question) => keyOf(question) === key);
  const questions = [
    ...(stored ?? []).map((question) => edits[keyOf(question)] ?? question),
    // The service has yet to make these. Whoever added them writes on meanwhile.
    ...Object.values(edits).filter((edit) => !edit.id && !isStored(keyOf(edit))),
  ].sort((a, b) => (a.position ?? 0) - (b.position ?? 0));
  return {
    questions,
    /** Whether the service has made them all. */
    areMade: questions.every((question) => isStored(keyOf(question))),
    /** Stands in the list while the case has no question. */
    placeholder: questions.length === 0 ? placeholder : undefined,
    create: save,
    setTitle: (question: Question, title: string) => {
      save({ ...latest(question), title });
      trackEvent(CREATE_CASE_QUESTION, ANALYTICS_ACTION_EVENTS.UPDATED, { title });
    },
    setOptions: (question: Question, options: RidadSemantic[]) => {
      if (_areAnswerOptionsEquivalent(options, latest(question).answerType?.options)) return;
      save(withOptions(latest(question), options));
      trackEvent(CREATE_CASE_ANSWER_CHOICES, ANALYTICS_ACTION_EVENTS.UPDATED);
    },
    saveAll: () => {
      for (const question of questions) save(tidied(latest(question), true));
    },
  };
};

export type Questions = ReturnType<typeof useQuestions>;
