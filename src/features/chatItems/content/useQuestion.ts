/*
 * Looks up an item's question in the store and requests it when absent, so callers may draw at
 * once and get the question in a later render.
 */
import { useEffect } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { insightActions } from '@/domain/insights/actions';
import { insightSelectors } from '@/domain/insights/selectors';
import type { ChatItem } from '@/models/chatItem';
import type { ISRL } from '@/models/isrl';
import type { AppState } from '@/runtime/store/state';

/** The question that an item is about; fetched when the store doesn't hold it. */
export const useQuestion = ({ processedInstMsgData }: ChatItem, contextIsrl?: ISRL | null) => {
  const dispatch = useDispatch();
  const questionId = processedInstMsgData?.questionIsrl?.objectId;
  const question = useSelector((state: AppState) =>
    questionId ? insightSelectors.questionForId(state, { contextIsrl, questionId }) : undefined,
  );
  // Once the question is stored the condition fails, so its arrival sends no second request. An
  // item without a question id sends none at all.
  useEffect(() => {
    if (questionId && !question) dispatch(insightActions.getQuestion({ questionId }));
  }, [questionId, question, dispatch]);
  return question;
};
