/*
 * Connects an answer row to the store: it adds the current user, the respondents by id and the
 * rationales taken from the garnish, and passes the other props on unchanged.
 */
import { useSelector } from 'react-redux';
import { insightSelectors } from '@/domain/insights/selectors';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { useOfCase } from '../hooks';
import { InsightAndRationales, type InsightAndRationalesProps } from './InsightAndRationales';
import { rationalesOf } from './rules';

/**
 * The omitted props are filled in here, except `isExpanded`: callers can't set it, so these rows
 * start closed.
 */
type Props = Omit<InsightAndRationalesProps, 'isExpanded' | 'rationales' | 'userIdToObject' | 'user'>;

/** One of the collective's answers, with the people and reasons behind it. */
export const CollectiveOpinionInsightElement = (props: Props) => {
  const { contextIsrl, garnish } = props;
  const user = useSelector(myUserSelectors.getUser);
  const respondents = useOfCase(insightSelectors.collectiveOpinionsUserIdsToUserSummaryData, { contextIsrl });
  return (
    <InsightAndRationales
      {...props}
      rationales={rationalesOf(garnish)}
      userIdToObject={respondents}
      user={user}
    />
  );
};
