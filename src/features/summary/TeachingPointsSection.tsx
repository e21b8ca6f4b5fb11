/*
 * Shows the teaching points of a case as one card in a titled section, and renders nothing when
 * the selector gives an empty list. The card's display options pass through from the caller.
 */
import { t } from '@/base/strings';
import { insightSelectors } from '@/domain/insights/selectors';
import { InfoSection } from '@/ui/section/InfoSection';
import { SafeView } from '@/ui/section/SafeView';
import { type OfCase, useOfCase } from './hooks';
import { SIDE_MARGIN } from './sectionStyles';
import { TeachingPointCard, type TeachingPointCardOptions } from './teaching/TeachingPointCard';

export const TeachingPointsSection = ({ contextIsrl, ...options }: OfCase & TeachingPointCardOptions) => {
  const teachingPoints = useOfCase(insightSelectors.getTeachingPointsForContextIsrl, { contextIsrl });
  if (teachingPoints.length === 0) return null;
  return (
    <InfoSection title={t('case_teaching_points')}>
      <SafeView style={{ marginHorizontal: SIDE_MARGIN }}>
        <TeachingPointCard {...options} teachingPoints={teachingPoints} />
      </SafeView>
    </InfoSection>
  );
};
