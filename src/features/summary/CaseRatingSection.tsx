/*
 * Lets the user rate a case on a five-step scale. RatingComponent gets the scale and any rating
 * from the store, and reports a choice to rate, which builds a finalized Rating, dispatches it and
 * tracks the click. The service's reply comes back through a callback that can undo the choice.
 */
import { StyleSheet } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { CASE_RATING } from '@/base/analyticsEvents';
import { INSIGHT_STATUS_ENUM, RATING_ENUM } from '@/base/enums';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { insightActions } from '@/domain/insights/actions';
import { insightSelectors } from '@/domain/insights/selectors';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { isrlUtils } from '@/models/isrl';
import { Rating } from '@/models/rating';
import { showFailure } from '@/ui/overlay/failures';
import { SafeView } from '@/ui/section/SafeView';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { type OfCase, useOfCase } from './hooks';
import { RatingComponent } from './RatingComponent';
import { SIDE_MARGIN } from './sectionStyles';

/**
 * Runs from worst to best. The titles, colours and codes are mapped from it into three separate
 * arrays that belong together by position, so a new step goes in here as one entry. The colours
 * are names looked up in the current theme.
 */
const SCALE = [
  { code: RATING_ENUM.DISPUTE, title: 'case_rating_one', color: 'red' },
  { code: RATING_ENUM.NEEDS_WORK, title: 'case_rating_two', color: 'orangeLighter' },
  { code: RATING_ENUM.GOOD, title: 'case_rating_three', color: 'yellow' },
  { code: RATING_ENUM.GREAT, title: 'case_rating_four', color: 'green' },
  { code: RATING_ENUM.SUPERB, title: 'case_rating_five', color: 'blue' },
] as const;

export const CaseRatingSection = ({ contextIsrl }: OfCase) => {
  const dispatch = useDispatch();
  const { colors } = useTheme();
  const existingRating = useOfCase(insightSelectors.rating, { contextIsrl });
  const createdByIsrl = useSelector(myUserSelectors.isrl);

  // takeBack comes from the rating component along with the chosen code. It is kept for the reply,
  // since the request is still open when this function returns.
  const rate = (code: RATING_ENUM, takeBack: () => void) => {
    const rating = Rating.fromJS({
      contextIsrl,
      createdByIsrl,
      enum: code,
      status: INSIGHT_STATUS_ENUM.FINALIZED,
    });
    dispatch(
      insightActions.submitRating(contextIsrl, rating, ({ errors }) => {
        // The choice is withdrawn before the message appears, so the two do not contradict each
        // other.
        takeBack();
        showFailure(errors);
      }),
    );
    // Tracked right after the dispatch, without waiting for the reply: it counts presses, not
    // stored ratings.
    track(CASE_RATING, ANALYTICS_ACTION_EVENTS.CLICKED, {
      context_isrl_string: isrlUtils.toString(contextIsrl),
      rating_enum: code,
    });
  };

  return (
    <SafeView style={styles.section}>
      <Text role="heading" aria-level={2} type={TextClass.h6} isBold>
        {t('case_rate_title')}
      </Text>
      <RatingComponent
        aria-label={t('case_rate_title')}
        ratingTitles={SCALE.map(({ title }) => t(title))}
        ratingColors={SCALE.map(({ color }) => colors[color])}
        ratingEnums={SCALE.map(({ code }) => code)}
        existingRating={existingRating}
        onRatingSelected={rate}
      />
    </SafeView>
  );
};

const styles = StyleSheet.create({
  section: { gap: spacingScale[3], marginTop: spacingScale.large, marginHorizontal: SIDE_MARGIN },
});
